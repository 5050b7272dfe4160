/*
 * Prepares the quick chat strip and the loading panel of a group battle, and turns incoming room
 * messages into speech bubbles. The leader's calling picks five lines, which init hands to the
 * strip and keeps in chats_. A tapped line goes out through BattleFormTeamHandler by its id. What
 * comes back as a room update is looked up in chats_ by showMessage, so init has to fill that list
 * before a bubble can show.
 */
#include "app/module/battle/hud/GroupBattleMediator.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/heroes/Character.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/battle/BattleController.h"
#include "app/module/battle/hud/BattleFormTeamHandler.h"
#include "proto/groupbattle.pb.h"

namespace game::battle {

using namespace engine;
using groupbattle::Chat;

namespace {

constexpr int64_t RUNNER = 10010077;

/// Each calling has five texts of its own.
std::vector<Chat::Line> chatsOf(Job job) {
    constexpr int SMILEYS[][5] = {{33, 38, 1, 18, 57}, {78, 38, 1, 8, 57},  {78, 38, 1, 51, 57},
                                  {78, 38, 1, 21, 57}, {20, 38, 1, 75, 57}, {28, 38, 1, 29, 57}};
    // A calling beyond the six rows falls back to row 0, so the lookup can't leave the table.
    const size_t row = size_t(job) < std::size(SMILEYS) ? size_t(job) : 0;
    std::vector<Chat::Line> lines;
    const std::string says = "groupbattle.calling_" + std::to_string(row) + "_says_";
    // The texts count from 1, because the size is read before the new line goes in: row 2 starts
    // with "groupbattle.calling_2_says_1" and smiley 78.
    for (const int smiley : SMILEYS[row])
        lines.push_back({says + std::to_string(lines.size() + 1), smiley});
    return lines;
}

}  // namespace

void GroupBattleMediator::init() {
    const auto* leader = ixo.data->find<CharacterRow>(ixo.user->leader.id);
    // A leader without a row in the table talks like a GENERAL.
    chats_ = chatsOf(leader ? leader->Job_Type : Job::GENERAL);
    const auto strip =
        make<Chat>([](int, const Chat::Line& line) { BattleFormTeamHandler::sendChat(line.id()); });
    strip->setChats(chats_);
    strip->setPosition(0, (view().height() - strip->height()) / 2);
    view().add(strip);

    const auto runner = loadRole({.id = RUNNER}, Facing::RIGHT, view().get("monster"));
    runner->setIgnoreTimeScale(true);
    runner->play(action::RUN, {.loop = true});
}

void GroupBattleMediator::onEnter() {
    ixo.evt->regist(&view(), BATTLE_FORMTEAM_EVENT, [this](const GroupBattleMoment& moment) {
        const auto& players = moment.notify.loading_list();
        // A player counts as loading until his status is 1, and one such player keeps the panel
        // up. An empty list leaves the panel as it is.
        const auto isLoading = [](const auto& player) { return player.status() != 1; };
        if (!players.empty())
            view().get("loading").setVisible(std::ranges::any_of(players, isLoading));
    });
    ixo.evt->regist(&view(), UPDATE_GROUPBATTLE, [this](const RoomUpdate& update) {
        if (update.notify.has_msg())
            showMessage(update.notify.msg().msg(), int(update.notify.msg().pos()));
    });
}

void GroupBattleMediator::showMessage(int64_t text, int position) const {
    const auto line = std::ranges::find(chats_, text, &Chat::Line::id);
    BattleBaseRole* speaker = scene_.roleList().getTargetByStance(position);
    // A text that isn't in chats_, or a position where nobody stands, shows no bubble.
    if (line == chats_.end() || !speaker) return;
    Chat::showBubble(*line, *speaker, speaker->body().height);
}

}  // namespace game::battle
