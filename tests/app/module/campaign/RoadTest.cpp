/*
 * Plays a single role through the campaign in one go, so each part builds on the state that the
 * parts before it have left: the boss victory finds the ruin and makes the later sweep of that
 * stage possible. A hook on the server counts slain monsters all the while. The checks compare
 * that count, the client's own record of progress and what the screens show.
 */
#include "app/config/heroes/TeamRules.h"
#include "app/module/campaign/OnMap.h"
#include "app/module/town/main/InTown.h"
#include "app/services/town/MainService.h"
#include "server/game/Hooks.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace game::campaign {
namespace {

/// The loop of the game, with no screen stood in for.
class Road : public OnMap<InTown<>> {
protected:
    /// From a stage's pop-up through a victory to the map.
    static void fight() {
        tap("btn_battle");
        tap("btn_start_battle");
        // A talk can break into the battle more than once, so the loop hears it out and waits
        // again. It ends when the button of the finished battle shows or the wait runs out.
        while (until([] { return shows("btn_complete") || shows(TALK); }, 180 * 60) && shows(TALK))
            hearTalk();
        wait(3s);
        tap("btn_complete");
        until([] { return shows("BattleFirstReward") || shows(PVE); });
        if (!shows(PVE)) tap("BattleFirstReward.btn_close");
        awaitMap();
    }
};

TEST_F(Road, FromTheTownToABossAChestASweepAndARuinAndBack) {
    enterBefore(50030004, 8, [](server::Role& role) {
        server::setLevel(role, 25);  // too high for these fights to bring another
        // The leader comes first because he is trained with the others but left out of the
        // line-up, which takes the list from its second entry.
        std::vector<int64_t> heroes{LEADER};
        for (const pb::Pet& pet : role.data().pet_list()) heroes.push_back(pet.id());
        server::lineUp(role, {heroes.begin() + 1, heroes.end()});
        server::train(role, heroes, 1);
    });
    int slain = 0;
    const server::Hooks counting{server::OnDeed{[&](server::Role&, const server::Deed& deed) {
        if (deed.kind == server::Deed::MONSTER_SLAIN) slain += int(deed.count);
    }}};
    ixo.ms->setChapter();
    visit(player().campsite);
    tap("go_btn");
    awaitMap();
    ASSERT_EQ(map().getFocusIdx(), (AreaPlace{MILL_HILL, 2}));

    tap(guided("level_4_btn"));
    if (!shows(PVE_BOSS_LEVEL)) hearTalk();
    fight();
    picture("won");
    EXPECT_EQ(ixo.user->pve.passedTimes(50030004), 1);
    EXPECT_TRUE(guided("level_5_btn").shown());
    hearTalk();  // the ruin is found
    // Takes the count of the fight and starts again from zero, so that the sweep below is counted
    // by itself. Both must come to the same number, as a sweep slays what a fight on that stage
    // does.
    const int slainInFight = std::exchange(slain, 0);

    tap(guided("box1"));
    tap("btn_get");
    back();
    tap("PveChest.btn_close");
    EXPECT_EQ(ixo.user->pve.getChestInfo(MILL_HILL), std::vector{10});

    tap(guided("level_4_btn"));
    tap("btn_sweep_once");
    tap("btn_confirm");
    tap("PveBossLevel.btn_close");
    EXPECT_GT(slain, 0);
    EXPECT_EQ(slain, slainInFight);

    tap(guided("ruins1"));
    fight();
    picture("ruin");
    EXPECT_TRUE(shows(PVE_RUIN_LEVEL));
    EXPECT_EQ(timesAsked("pve.ruins.get"), 1);
    // The victory has used one of the first stage's five fights for today, while the second stage
    // still has all of its own.
    EXPECT_EQ(text("cell_1.times"), "4/5");
    EXPECT_EQ(text("lab_times"), "5/5");  // it has gone on to the next stage
    tap("PveRuinLevel.btn_close");

    tap("ui_area.bottom_pannel.btn_camp");
    EXPECT_TRUE(until([] { return shows("go_btn"); }));
}

}  // namespace
}  // namespace game::campaign
