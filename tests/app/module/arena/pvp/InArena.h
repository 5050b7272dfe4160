#pragma once

#include "app/config/goods/ItemIds.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/arena/pvp/ladder/PvpLadderCell.h"
#include "proto/cup.pb.h"
#include "proto/server_arena.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/Trade.h"
#include "server/game/arena/Ladder.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "tests/app/Play.h"

namespace game::pvp {

/// What the tests and shots of the arena share.
template <class Base>
class InArena : public Base {
protected:
    using RoleChange = LocalGame::RoleChange;

    /// With a well-grown team and a thousand diamonds; on that rank of the ladder, if any.
    void arrive(int level = 60, int rank = 0, const RoleChange& setUp = {}) {
        this->enterAt(level, [&](server::Role& role) {
            server::fillTeam(role);
            role.data().mutable_wealth()->set_diamond(1000);
            if (rank) server::climbTo(role.world, role.username(), rank);
            if (setUp) setUp(role);
        });
    }
    static PvpData::LadderData& ladder() { return ixo.user->pvp.ladderData; }
    saved::Climber& climber() const { return this->role().template state<saved::Climber>(); }

    /// Through the hub, as after a fight.
    void openLadder() {
        Base::open(PVP, {LADDER});
        ASSERT_TRUE(this->until([] { return Base::shows(PVP_LADDER); }));
        this->wait(0.5s);
    }
    void openCup(std::optional<int> finals = {}) {
        Base::open(PVP, {CUP, finals});
        ASSERT_TRUE(this->until([] { return Base::shows(PVP_CUP); }));
        this->settle();
        this->wait(1s);
    }
    void signUpOnServer() {
        (*this->server.template state<saved::CupEntries>()
              .mutable_days())[this->role().username()] = this->server.clock.dayId() + 1;
    }

    /// The ladder's cards that show with their middle, from the left.
    static std::vector<PvpLadderCell*> cards() {
        const engine::Node& strip = Base::node("targets");
        std::vector<PvpLadderCell*> found;
        for (size_t i = 1; i <= ladder().tag_list.size(); ++i) {
            engine::Node* card = strip.find("cell_" + std::to_string(i));
            if (card && strip.containsScreenPoint(card->screenRect().centre()))
                found.push_back(static_cast<PvpLadderCell*>(card));
        }
        return found;
    }
    /// The last in sight that may be fought.
    static PvpLadderCell& easiest() {
        const auto all = cards();
        return **std::find_if(all.rbegin(), all.rend(),
                              [](const View* card) { return card->get("btn_fight").visible(); });
    }

    /// Up to the result screen.
    void skipReplay() {
        Base::tap("Button_skip");
        ASSERT_TRUE(this->until([] { return Base::shows("BattlePvpWin"); }));
        this->wait(1s);
    }
    void leaveResult(ScreenName to) {
        Base::tap("BattlePvpWin.btn_close");
        ASSERT_TRUE(this->until([to] { return Base::shows(std::string(to)); }));
        this->wait(2s);
    }

    /// The holder of a rank attacks the player.
    server::Duel sufferAttack(int from) {
        return server::duel(this->server, server::holderOf(this->server, from),
                            this->role().username());
    }
};

}  // namespace game::pvp
