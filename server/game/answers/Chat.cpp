// Chat. So far only the developers' commands are heard.
#include <charconv>

#include "app/config/ItemIds.h"
#include "proto/social.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"

namespace server {

namespace {

constexpr std::string_view ADD_EXP = "//addexp=";

pb::ChatResp sendChat(Role& role, const pb::ChatReq& req) {
    const std::string& words = req.chat().msg();
    require(words.starts_with(ADD_EXP), "There is no such command.");
    int exp = 0;
    // On missing digits or overflow exp keeps its 0 and is refused below. Text after the digits is
    // ignored, so "//addexp=500x" gives 500.
    std::from_chars(words.data() + ADD_EXP.size(), words.data() + words.size(), exp);
    require(exp > 0, "That is no amount of experience.");
    // No reply is passed to this trade, as the chat's answer is empty.
    Trade(role).give(game::ROLE_EXP_ID, exp);
    return {};
}

const Answers chatAnswers{{"send.chat", sendChat}};

}  // namespace

}  // namespace server
