#pragma once

#include "app/config/heroes/LeaderIds.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/arena/pvp/Options.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/arena/competition/Seasons.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "tests/app/Play.h"

namespace game::competition {

namespace served = server::competition;

/// What the tests and shots of the competition share. They begin on the last day of a season.
template <class Base>
class InCompetition : public Base {
protected:
    using RoleChange = LocalGame::RoleChange;
    enum Stage { ALONE, CAPTAIN, MEMBER, IN_SEASON };

    /// Ann is a well-grown warrior with a thousand diamonds. Her team "Newts" has so many members,
    /// of whom Bo is the captain unless she is; Cleo is the third.
    void arrive(Stage stage, int members = 3, const RoleChange& setUp = {}, int level = 70) {
        this->enterAt(level, [&](server::Role& ann) {
            server::train(ann, {LEADER}, 1);
            server::updatePower(ann);
            ann.data().mutable_wealth()->set_diamond(1000);
            served::openCompetition(ann.world);
            if (stage != ALONE) {
                std::vector mates{&ann, &stranger("Bo", Job(2)), &stranger("Cleo", Job(3))};
                if (stage == MEMBER) std::swap(mates[0], mates[1]);
                served::Team& newts = served::foundTeam(*mates[0], "Newts");
                for (int i = 1; i < members; ++i) served::admit(newts, *mates[size_t(i)]);
                if (stage == IN_SEASON) served::enterSeason(newts);
            }
            if (setUp) setUp(ann);
        });
    }
    /// A made-up player without a team.
    server::Role& stranger(const std::string& name, Job job) {
        server::Role& role = world().addPlayer(name, 70);
        server::become(role,
                       *world().tables.template find<CharacterRow>(leaderId(job, Sex::WOMAN)));
        server::updatePower(role);
        return role;
    }

    server::World& world() { return this->server; }
    served::Team& newts() { return *served::findTeam(this->role()); }
    server::Role& named(const std::string& nickname) { return *world().findNickname(nickname); }

    /// Through the hub, as after a fight.
    void enterCompetition() {
        Base::open(pvp::PVP, {pvp::COMPETITION});
        rest();
    }
    void rest() {
        this->settle();
        this->wait(0.5s);
    }
    /// Changes the world as another player's request would, and lets its pushes arrive.
    void meanwhile(const std::function<void()>& change) {
        EXPECT_FALSE(world().attempt(change));
        this->wait(0.5s);
    }
    /// From the battle to the season's screen.
    void skipFight() {
        Base::tap("Button_skip");
        ASSERT_TRUE(this->until([] { return Base::shows("BattlePvpWin"); }));
        this->wait(1s);
        Base::tap("BattlePvpWin.btn_close");
        ASSERT_TRUE(this->until([] { return Base::shows(FIGHT_COMPETITION); }));
        this->wait(2s);
    }
};

}  // namespace game::competition
