// What the profile offers: another name, and the other sex.
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/NameRules.h"
#include "proto/login.pb.h"
#include "proto/town.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

// Ends the request. The reply carries the refusal twice, as a number in the error and as text in
// the result.
[[noreturn]] void refuseName(int code, const char* result) {
    pb::LeaderNickRenameResp resp;
    resp.set_result(result);
    resp.mutable_error()->set_no(code);
    refuseWith(resp);
}

pb::LeaderNickRenameResp changeName(Role& role, const pb::LeaderNickRenameReq& req) {
    pb::LeaderNickRenameResp resp;
    // Asked again after a lost reply, it costs nothing more.
    if (req.new_nick() == role.nickname()) return resp;
    if (game::validateNameString(req.new_nick()) != game::NameCheck::VALID)
        refuseName(-2, "NICKNAME_ERR");
    // Both checks come before the payment, so a refused name costs nothing. The role's own name
    // has been dealt with above and can't be reported as taken here.
    if (role.world.findNickname(req.new_nick())) refuseName(-1, "NICKNAME_EXIST");
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, game::RENAME_PRICE);
    role.data().set_nickname(req.new_nick());
    return resp;
}

pb::LeaderChangeGenderResp changeSex(Role& role, const pb::LeaderChangeGenderReq& req) {
    require(role.data().marrydata().status() == 0, "Not while you are married.");
    const int64_t leader = role.data().leader().id();
    // Gender 1 asks for a man and any other value for a woman. A female leader is changed by 1,
    // while for a male one 1 changes nothing and takes no diamonds.
    const bool female = game::isFemale(leader);
    pb::LeaderChangeGenderResp resp;
    // Asked again after a lost reply, it isn't undone.
    if (female == (req.gender() == 1)) {
        Trade(role, resp).take(game::ITEM_DIAMOND_ID, role.tables().constants().Marriage_Sex);
        const game::Sex other = female ? game::Sex::MAN : game::Sex::WOMAN;
        // The leader becomes the character whose id withSex gives for the other sex. The power is
        // updated after that, so that it is reckoned for the new character.
        become(role, rowOf<game::CharacterRow>(role.tables(), game::withSex(leader, other)));
        updatePower(role);
    }
    *resp.mutable_leader() = role.data().leader();
    return resp;
}

const Answers profileAnswers{
    {"main.edit.name", changeName},
    {"main.edit.sex", changeSex},
};

}  // namespace

}  // namespace server
