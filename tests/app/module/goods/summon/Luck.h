#pragma once

#include "app/Play.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/goods/summon/Options.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"
#include "server/game/Trade.h"

namespace game::summon {

constexpr int64_t NOCTURNE = 10090011, PUDDING = 10010050, WHETSTONE = 163010007, CARD = 180010003,
                  WHISKER = 167100404, TOKEN = 167100405;

/// Verbs for tests and shots of the summons.
template <class Base>
class WithLuck : public Base {
protected:
    void enterWithMoney(const LocalGame::RoleChange& more = {}) {
        this->enterAt(30, [&](server::Role& role) {
            role.data().mutable_wealth()->set_z(500'000);
            role.data().mutable_wealth()->set_diamond(10'000);
            if (more) more(role);
        });
    }
    /// No draw is free for the next five minutes.
    static void freeDrawsTaken(server::Role& role) {
        pb::Summon& state = *role.data().mutable_summon();
        const int64_t next = role.now() + 300;
        state.set_next_orun_time(next);
        state.set_next_diamond_time(next);
        state.set_next_card1_time(next);
        state.set_next_equip1_time(next);
    }
    /// To the first day on which the server lowers a pool's prices.
    void skipToDiscount(SummonKind pool) {
        for (int day = 0; day < 90 && !ixo.user->summon.getDiscount(pool).ten; ++day) {
            this->server.clock.skip(24 * 3600);
            this->enterAgain(freeDrawsTaken);
        }
    }
    /// Closes each large card until the result screen's buttons show; answers how many there were.
    static int watchReveal() {
        int cards = 0;
        while (Base::until(
                   [] { return Base::shows("btn_again") || Base::shows("centerPanel.btn"); }) &&
               !Base::shows("btn_again")) {
            Base::wait(1s);
            if (Base::shows("PetRelationShip")) Base::tap("PetRelationShip.closeButton");
            Base::tap("centerPanel.btn");
            ++cards;
        }
        return cards;
    }
};

}  // namespace game::summon
