// The shipped story, played in the real town and the real battle.
#include <map>

#include "Reading.h"
#include "Staging.h"
#include "app/config/battle/FirstFights.h"
#include "app/config/campaign/Stage.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/battle/Fights.h"
#include "app/services/town/MainService.h"
#include "server/game/Deeds.h"
#include "server/game/campaign/Stages.h"

namespace game::triggers {
namespace {

// Plays chains of the story to their end as a player would. win() puts the server into the state a
// chain waits for, visit() brings up the town, and readChain() answers whatever the story asks
// until the chain counts as completed.
class Reader : public Reading<Staging> {
protected:
    /// The first steps of a chapter's chains, in the order in which a player meets them.
    static std::vector<const EventRow*> chainsOf(int chapter) {
        std::vector<const EventRow*> chains = Told::story().configure.getCampsiteChains();
        std::erase_if(chains, [&](const EventRow* first) {
            return ixo.data->get<CampRow>(first->campsite()).Camp_ID != chapter;
        });
        // The first chain keeps its place, so a chapter must have at least one. The others go by
        // the stage that sets them off, those without one last: 5, 0, 3 becomes 3, 5, 0. Equal
        // ones keep the order of the table.
        std::stable_sort(chains.begin() + 1, chains.end(), [](auto* a, auto* b) {
            return stageOf(*a) && (!stageOf(*b) || stageOf(*a) < stageOf(*b));
        });
        return chains;
    }
    static int64_t stageOf(const EventRow& first) {
        return first.Trigger ? first.Trigger->completestage : 0;
    }
    /// On the server, with all before it.
    void win(int64_t stage) {
        // 0 stands for a chain that waits for no stage.
        if (!stage) return;
        stage = server::findStage(role(), stage)->id();
        server::skipToStage(role(), stage);
        // Looked up again, since skipping may have changed the role's stages in between. The pass
        // has to be noted before the deed is reported.
        server::findStage(role(), stage)->set_pass_num(1);
        server::report(role(), {server::Deed::STAGE_WON, stage});
    }

    /// The step of this chain that is being played, or 0.
    static int64_t stepOf(int64_t chain) {
        // The chain's first id finds the event, while eventid() tells which of its steps it has
        // come to.
        const auto event = Told::story().getEvent(chain);
        return event && event->isstarted() ? event->eventid() : 0;
    }
    // Takes turns between waiting briefly for the goal and answering the story, for at most 1500
    // turns.
    void readUntil(const std::function<bool()>& done) {
        constexpr int MOST_TURNS = 1500;
        for (int turn = 0; turn < MOST_TURNS; ++turn) {
            if (until(done, 10)) return;
            answer();
        }
        // Thrown because an ASSERT would leave only this helper, and the test would carry on with
        // a story that is stuck.
        throw std::runtime_error("the story stands still");
    }
    void readChain(int64_t chain) {
        constexpr int PICTURED_FRAME = 25;
        std::map<int64_t, int> framesOfStep;
        readUntil([&] {
            const int64_t step = stepOf(chain);
            // Counted separately for each step, so a step is pictured once, at its 25th check; one
            // that passes sooner gets no picture.
            if (step && ++framesOfStep[step] == PICTURED_FRAME) picture(std::to_string(step));
            return progress().getEventCompleted(chain);
        });
    }
    static void expectAFreeTown() {
        wait(1s);
        EXPECT_TRUE(until([] { return story().incampsite; }));
        // The next chain may have begun by itself and rightly holds locks of its own, so the town
        // is only checked when nothing is running.
        if (ixo.ms->hasActiveEvent()) return;
        EXPECT_EQ(locks(), 0);
        EXPECT_FALSE(story().movie || story().lockMasterMove || story().isclosefly);
    }
};

class Chapter : public Reader, public testing::WithParamInterface<int> {};

TEST_P(Chapter, IsToldToItsEnd) {
    // The level at which each chapter is entered, found by chapter - 1: chapter 3 starts at 11. A
    // further chapter needs an entry here.
    constexpr int LEVELS[] = {1, 1, 11, 20, 26, 35, 42, 49, 56, 62, 68, 74, 79, 84, 86, 90};
    const std::vector<const EventRow*> chains = chainsOf(GetParam());
    // A raised role already has events behind it. Those from this chapter's first id on are taken
    // out again, which relies on later chapters having higher ids.
    const auto untold = [&](server::Role& role) {
        auto& told = *role.data().mutable_event_list()->mutable_events();
        const auto isAhead = [&](const pb::GameEvent& chain) {
            return chain.id() >= chains[0]->ID;
        };
        told.erase(std::remove_if(told.begin(), told.end(), isAhead), told.end());
    };
    GetParam() == 1 ? enter() : enterAt(LEVELS[GetParam() - 1], untold);
    visit(chains[0]->campsite());
    for (const EventRow* first : chains) {
        SCOPED_TRACE(first->ID);
        EXPECT_FALSE(progress().getEventCompleted(first->ID));
        if (const int64_t stage = stageOf(*first)) {
            win(stage);
            visit(first->campsite());  // from the battle
        }
        readChain(first->ID);
        expectAFreeTown();
    }
}
// Range leaves out its upper end, hence the + 1.
INSTANTIATE_TEST_SUITE_P(Shipped, Chapter, testing::Range(1, CHAPTER_TABLES + 1));

TEST_F(Reader, WhoQuitsAtEveryStepOfTheFirstChapterGetsEverythingOnce) {
    constexpr int64_t PUDDING = 10010050, FEATHERED_HAT = 171500008;
    enter();
    const int64_t coins = player().zcoin;
    visit();
    for (const EventRow* first : chainsOf(1)) {
        win(stageOf(*first));
        for (const EventRow* step : Told::story().configure.getChain(first->ID)) {
            SCOPED_TRACE(step->ID);
            const auto isOver = [&] { return progress().getEventCompleted(first->ID); };
            // At or beyond the step, because a short one may be over before it is looked at, and
            // the chain may even end.
            readUntil([&] { return stepOf(first->ID) >= step->ID || isOver(); });
            // Leaves only this chain's steps; readChain() below then returns at once.
            if (isOver()) break;
            // Quits while the step is unfinished, so what it gives could be given again on the way
            // back.
            enterAgain();
            visit();
        }
        // Plays what is left after the last return.
        readChain(first->ID);
    }
    // The leader's id carries the calling in front: 12000000 / 1000000 = 12, the mage.
    EXPECT_EQ(ixo.user->leader.id / 1'000'000, 12);
    EXPECT_TRUE(ixo.user->pets.checkInPetList(PUDDING));
    // Exact amounts, here and for the coins below: a reward repeated after one of the returns
    // would show.
    EXPECT_EQ(std::ranges::count_if(role().data().equip_list(),
                                    [](auto& piece) { return piece.id() == FEATHERED_HAT; }),
              1);
    EXPECT_EQ(player().zcoin, coins + 3000);
    EXPECT_TRUE(until([] { return player().campsite == THISTLEDOWN && story().incampsite; }));
}

TEST_F(Reader, ARaisedRoleIsPastTheScenesOfTheStagesBehindIt) {
    enterAt(47);
    EXPECT_TRUE(progress().getEventCompleted(310030001));
    EXPECT_FALSE(progress().getEventCompleted(310020001) ||
                 progress().getEventCompleted(310060001));
}

class ShippedBattle : public battle::Fights<Told>, public testing::WithParamInterface<int64_t> {};

TEST_P(ShippedBattle, PlaysItsScriptAndIsWon) {
    const int64_t script = ixo.data->get<StageRow>(GetParam()).Z_Event.at(0);
    GetParam() == FIRST_FIGHT_STAGE ? enter() : enterWithTeam(7);
    ixo.battle->enter(lineUp(), BattleType::PVE, {.stage = GetParam()});
    // Kept outside the event, which may be gone by the time the battle is decided.
    int64_t played = 0;
    // Also notes the step being played, so it has to be asked throughout the fight, not just at
    // its end.
    const auto isOver = [&] {
        if (const auto event = story().getEvent(script); event && event->isstarted())
            played = event->eventid();
        return !victory.openings.empty() || !defeat.openings.empty();
    };
    // Talks are tapped away between the waits, or the fight would stand still. A defeat ends the
    // loop too and then fails the check for a victory.
    for (int turn = 0; turn < 400 && !until(isOver, 30); ++turn)
        if (shows("ScreenDialog")) tap("ScreenDialog.hit");
    // The last step seen running must be the last of the chain, so a script cut short by the
    // victory fails.
    EXPECT_EQ(played, story().configure.getEnd(script));
    EXPECT_EQ(victory.openings.size(), 1u);
    wait(0.3s);
    EXPECT_EQ(locks(), 0);
}
INSTANTIATE_TEST_SUITE_P(Shipped, ShippedBattle,
                         testing::Values(FIRST_FIGHT_STAGE, 50020005, 50020008));

}  // namespace
}  // namespace game::triggers
