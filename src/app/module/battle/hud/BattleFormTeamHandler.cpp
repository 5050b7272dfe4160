/*
 * Each function sends one request to the server through `nets` and passes an empty reply handler,
 * so the caller never learns the outcome from here.
 */
#include "app/module/battle/hud/BattleFormTeamHandler.h"

#include "net/Nets.h"
#include "proto/groupbattle.pb.h"

namespace game::battle::BattleFormTeamHandler {

void sendLoaded() {
    nets.ask("groupbattle.loaded", [](const pb::P2pLoadingFinishResp&) {});
}

void sendSkill(int index, std::optional<combat::Point> aim) {
    pb::P2pTouchReq req;
    req.set_index(index);
    // `mutable_ext()` creates the sub-message, so a skill without an aim leaves `ext` unset.
    if (aim) {
        req.mutable_ext()->set_x(aim->x);
        req.mutable_ext()->set_y(aim->y);
    }
    nets.ask("groupbattle.skill", req, [](const pb::P2pTouchResp&) {});
}

void sendChat(int64_t text) {
    pb::P2pChatReq req;
    req.set_msg(text);
    nets.ask("groupbattle.chat", req, [](const pb::P2pChatResp&) {});
}

}  // namespace game::battle::BattleFormTeamHandler
