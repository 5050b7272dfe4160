#pragma once

#include "app/config/goods/ItemIds.h"
#include "app/model/RoleData.h"
#include "app/module/activity/Festive.h"
#include "app/module/store/vip/Options.h"
#include "server/game/Trade.h"

/// Days of the server's life on which recharges are multiplied.
constexpr int ONE_FOR_ALL_PACKS = 22, ONE_FOR_EACH_PACK = 29;

/// The verbs of a player who pays, for tests and shots.
template <class Base>
class Patron : public Festive<Base> {
protected:
    /// `claimed` are rows of VIP_reward.
    void enterWithScore(int64_t score, const std::vector<int>& claimed = {}) {
        this->enterAt(30, [&](server::Role& role) {
            server::Trade(role).give(game::ITEM_VIP_SCORE_ID, score);
            for (const int id : claimed) role.data().mutable_vip_info()->add_reward_flags(id);
        });
        ixo.center->inGame = ixo.center->checkAutoConnect = true;  // as in the town
    }
    /// Buys the pack in a place of the open store, from 1, and closes what follows.
    void buy(int place) {
        this->tap("priceNode_" + std::to_string(place) + ".priceButton");
        this->wait(3.5s);
        this->tap(this->saying("All right"));
        if (this->shows(game::vip::VIP_UP)) this->tap("VipUp.closeButton");
    }
    /// Taps, lets the server do it, loses the reply with the line, and connects again.
    void tapAndLoseReply(const Hands::Target& button, const std::string& keyword) {
        this->neverAnswer(keyword);
        this->tap(button);
        this->mend();
        this->cutLine();
        this->tap("ConnectAlert.btn_confirm");
        this->wait(4s);
    }
};
