/*
 * Brings a test or picture straight to the hunt's ladder, shop or result without playing the way
 * there. The ladder's state is written to the server's role on entering, the shop's currencies are
 * given before it opens, and the result is built from a real trade on the server.
 */
#pragma once

#include "app/config/goods/ItemIds.h"
#include "app/module/challenge/Challenges.h"
#include "app/module/challenge/hunting/Options.h"

namespace game::hunting {

constexpr int64_t PAW = 165020404, GOLDEN_PAW = 165020405;

/// What tests and shots of the hunt share.
template <class Base>
class OnTheHunt : public challenge::InHub<Base> {
protected:
    void openLadder(int level, int best, int fights = 0) {
        this->enterAt(50, [=](server::Role& role) {
            pb::EdenHunt& hunt = *role.data().mutable_eden_hunt();
            hunt.set_cur_level(level);
            hunt.set_history_max_level(best);
            hunt.set_today_cur_level_calngtms(fights);
        });
        this->open(HUNTING);
    }
    void openShop(int64_t paws, int64_t golden) {
        this->enterAt(50);
        this->give(PAW, paws);
        this->give(GOLDEN_PAW, golden);
        ixo.game->openUIWithId(580000043);
        this->wait(1s);
        this->settle();
    }
    /// The end of a hunt that has brought so much experience.
    void openResult(int64_t exp, std::function<void()> onComplete = {}) {
        const auto resp = std::make_shared<pb::EdenHuntFightResp>();
        server::Trade(this->role(), *resp)
            .give({{ROLE_EXP_ID, exp}, {ITEM_COIN_ID, 500}, {PAW, 5}});
        *resp->mutable_leader() = this->role().data().leader();
        const auto gains = std::make_shared<ResourceSummary>(syncGeneral(resp->rsync()));
        this->open(HUNTING_RESULT,
                   {.data = resp, .gains = gains, .onComplete = std::move(onComplete)});
    }
};

}  // namespace game::hunting
