// The first chapters as a newcomer plays them, in the real town, on the real map and in real
// fights.
#include <set>

#include "Reading.h"
#include "app/Guided.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/story/GuideIds.h"
#include "app/manager/BattleSwitch.h"
#include "app/manager/triggers/guides/UITriggerEvent.h"
#include "app/model/GameSettings.h"
#include "app/model/battle/BattleSettings.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/town/main/InTown.h"
#include "app/services/town/MainService.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/story/Story.h"

namespace game::triggers {
namespace {

using namespace GUIDE_ID;

using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;

/// He taps where the hand points, reads on, and takes what he is offered. Where nobody leads him he
/// follows the road: the arrow, the next stage, the fight.
class Newcomer : public Guided<Reading<InTown<>>> {
protected:
    /// Whether he came to that point, in a tolerable time.
    bool plays(const std::function<bool()>& done) {
        // Bounds the loop, so that a player who can't go on fails the test with a picture instead
        // of hanging it.
        constexpr int MOST_TURNS = 15000;
        for (int turn = 0; turn < MOST_TURNS; ++turn) {
            // The wait ends early either because the goal is reached or because a guide wants
            // something. Asking done() again tells the two apart; in the second case a turn
            // follows.
            if (until([&] { return done() || guideAsks(); }, 10) && done()) return true;
            turnOnce();
        }
        picture("stuck");
        return false;
    }
    bool hasWon(int64_t stage) { return server::hasPassed(role(), stage); }
    static bool isTold(int64_t event) { return ixo.user->events.getEventCompleted(event); }

    std::vector<int64_t> led;      ///< the guides that have asked him for something
    std::vector<std::string> own;  ///< what he did by himself
    bool findsAuto = true;         ///< the switch for automatic fighting
    bool quits = false;            ///< once at every step outside of battles

private:
    // One turn, in order of precedence: a guide, then a story or the outcome of a fight, then the
    // switch for automatic fighting, and only after a long idle time the road.
    void turnOnce() {
        if (guideAsks()) return follow();
        // While a guide is at work on the summon screen, answer() must not run: it would close the
        // very screen he is being shown.
        const bool isShownAround = ixo.user->guide.current && shows(summon::SUMMON);
        if (!isShownAround && (answer() || settle())) return void(idle_ = 0);
        // Only turns in which he could have acted count as idle. While the screen is locked the
        // count stays at 0, so a long scene doesn't send him off on his own.
        idle_ = ixo.layers->uiLocks() > 0 ? 0 : idle_ + 1;
        if (idle_ > 3 && findsAuto && fightsByHand()) return tap("Button_auto");
        // walkOn() sets the count back to 0, so he tries the road at the 21st idle turn and then
        // needs another 21.
        if (idle_ > 20) walkOn();
    }
    static bool fightsByHand() {
        // The last condition matters because the button is a switch: once the setting is on, he
        // must not tap it again.
        return TriggerEngine::running().battle.scene() && shows("Button_auto") &&
               node("Button_auto").enabled() && !ixo.trigger->battleStory().isMirrorStage() &&
               ixo.sets->getRole("auto") != "true";
    }
    void follow() {
        idle_ = 0;
        // There is an event to read because turnOnce() comes here only when guideAsks() holds.
        const auto event = TriggerEngine::running().guidehelper.getGuideEvent();
        const int64_t guide = event->eventinfo().Step;
        // insert() tells whether the step is new, so he leaves once at each and plays it after
        // coming back; without the set he would log in for ever. The battle is asked about first,
        // so a step met in a fight isn't marked as left.
        if (quits && !TriggerEngine::running().battle.scene() &&
            quitAt_.insert(event->eventid()).second) {
            enterAgain();
            return visit();
        }
        // Steps of the same guide in a row make one entry, also across a new login. A guide that
        // returns after another one is entered again.
        if (led.empty() || led.back() != guide) led.push_back(guide);
        // Gives the hand time to arrive. The guide may have withdrawn meanwhile, so it is asked
        // again before the tap.
        frames(20);
        if (!guideAsks()) return;
        // The number runs on through all guides, so the pictures sort by the course of the game:
        // the seventh tap, made in guide 501, is 501.7.
        picture(std::to_string(guide) + "." + std::to_string(++step_));
        // Taps the middle of the lit area and not a button by name, so a light in the wrong place
        // gets him nowhere.
        tapAt(light().rect().centre());
        // When he fights by hand, a guide must not point at a skill that can't be used yet.
        if (ixo.sets->getRole("auto") != "true") {
            EXPECT_FALSE(says(ixo.text("battle.skill_not_ready"))) << "after " << guide;
        }
    }
    /// What a fight has brought. Another screen may be coming in over it.
    bool settle() {
        const char* button = result();
        if (!button) return false;
        // After the pause the screen is looked at afresh. If another button has come to the front,
        // this turn taps nothing and the next one deals with it.
        frames(30);
        // A defeat isn't just closed: he would lose the same fight again.
        if (shows("BattleLose"))
            comeBackStronger();
        else if (button == result())
            tap(button);
        return true;
    }
    /// The hand teaches how to grow, but doesn't make him do it.
    void comeBackStronger() {
        // Trains the leader and all pets he owns on the server's role while he is logged out, so
        // the client reads the new strength at the login.
        enterAgain([](server::Role& role) {
            std::vector<int64_t> heroes{server::LEADER};
            for (const pb::Pet& pet : role.data().pet_list()) heroes.push_back(pet.id());
            server::train(role, heroes, 1);
        });
        visit(THISTLEDOWN);
    }
    static const char* result() {
        // The order is the precedence: the first button that shows wins, so a level-up is closed
        // before btn_complete is tapped.
        for (const char* button :
             {"BattleLevelUp.btn_close", "Alert.btn_confirm", "btn_complete",
              "BattleFirstReward.btn_close", "btn_to_step_2", "BattleLose.btn_close", "okButton"})
            if (shows(button)) return button;
        return nullptr;
    }
    void walkOn() {
        idle_ = 0;
        // Whatever he does here goes into own before the tap. A test that expects own to be empty
        // thereby proves that the guides left no gap.
        for (const char* button : {"PveRuinLevel.btn_close", "btn_start_battle", "btn_battle",
                                   "go_btn", "PveChest.btn_close", "PveRuinGlance.btn_close"})
            if (shows(button)) return own.push_back(button), tap(button);
        // Without an open map there is nowhere to walk, and he waits for the next idle spell.
        Controller* map = GuideHelper::subForId(107);
        if (!map) return;
        const auto at = ixo.user->pve.getCurrentProcess();
        // The last two digits of an id are its number within the level above: stage 50020004 gives
        // level_4_btn.
        const std::string chapter = std::to_string(at.chapter),
                          area = std::to_string(at.fortress % 100);
        // From the nearest to the farthest: the stage if its button is there, else its area, else
        // the chapter. Each tap opens one level, and the next call finds the narrower button.
        for (const std::string& button :
             {"level_" + std::to_string(at.stage % 100) + "_btn",
              "area_" + chapter + "_" + area + "_btn", "chapter_" + chapter + "_btn"})
            if (const auto found = map->getGuideButton(button); found.button)
                return own.push_back(button), tap(*found.button);
    }

    int idle_ = 0, step_ = 0;
    std::set<int64_t> quitAt_;
};

TEST_F(Newcomer, WhoQuitsAtEveryStepIsLedOnToHisFirstVictory) {
    quits = true;
    enter();
    visit();
    EXPECT_TRUE(plays([&] { return hasWon(50010001); }));
    // The list must be exact in spite of all the new logins: no guide is skipped, and none starts
    // over after a later one.
    EXPECT_THAT(led, ElementsAre(FIRST_FIGHT, 501, 502, 503, 504));
    EXPECT_THAT(own, IsEmpty());
}

/// In the dream he had no skill yet. Until it is ready, the lesson leaves him all controls; and it
/// doesn't come while his heroes fight by themselves.
TEST_F(Newcomer, LearnsHisSkillWhenHeDreamsAgain) {
    enter([](server::Role& role) {
        server::raise(role, 3);
        role.data().clear_guide_list();
    });
    const auto dream = [] {
        // Goes straight into the fight with his own formation, so no map and no story comes before
        // it.
        ixo.battle->enter(ixo.user->formation.pve.role_list, BattleType::PVE, {.stage = 50010001});
    };
    battleSettings::setFightsByItself(true);
    // The first dream is fought automatically up to its end, and no guide may have asked for
    // anything.
    dream();
    ASSERT_TRUE(plays([] { return shows("btn_complete"); }));
    EXPECT_THAT(led, IsEmpty());

    battleSettings::setFightsByItself(false);
    dream();
    // Otherwise he would reach for the automatic switch after a few idle turns, and the lesson
    // wouldn't come.
    findsAuto = false;
    int freeFrames = 0;
    ASSERT_TRUE(plays([&] {
        // Counts the polls in which the lesson is already there but asks for nothing and holds no
        // lock. More than 60 of them show that he was free to play while the skill got ready.
        const bool waits = TriggerEngine::running().guidehelper.getGuideEvent() && !guideAsks();
        freeFrames += waits && ixo.layers->uiLocks() == 0;
        return isGuideOver(BATTLE_SKILL);
    }));
    EXPECT_THAT(led, ElementsAre(BATTLE_SKILL));
    EXPECT_GT(freeFrames, 60);
}

TEST_F(Newcomer, IsLedThroughTheFirstChapter) {
    enter();
    visit();
    ASSERT_TRUE(plays([] { return isTold(110040001); }));
    // The order is part of the test. Guide 603 is absent because it belongs to a stage off the
    // map, which has a test of its own.
    EXPECT_THAT(led, ElementsAre(FIRST_FIGHT, 501, 502, 503, 504, HAT, SECOND_FIGHT, 601, 602, 604,
                                 FIRST_EGG));
    EXPECT_THAT(own, IsEmpty());
    // When offered a job, he takes the second, and this is the id range it leads to.
    EXPECT_EQ(ixo.user->leader.id / 1'000'000, 12);
    EXPECT_TRUE(ixo.user->pets.checkInPetList(10010050));
}

TEST_F(Newcomer, IsLedThroughTheSecondChapter) {
    // Stands in for the first chapter: its four stories are told, he has a job, and he owns the
    // pet 10010050 that the first chapter brings.
    enter([](server::Role& role) {
        for (const int64_t event : {110010001, 110020001, 110030001, 110040001})
            server::completeChain(role, event);
        server::become(role,
                       server::rowOf<CharacterRow>(role.tables(), leaderId(Job::MAGE, Sex::WOMAN)));
        server::setLevel(role, 3);
        server::Trade(role).give(10010050);
        server::skipToStage(role, 50020001);
    });
    visit(THISTLEDOWN);
    ASSERT_TRUE(plays([] { return isTold(260040001); }));
    // Here he walks part of the way himself and may meet further guides, so neither their order
    // nor extra ones matter.
    EXPECT_THAT(led, IsSupersetOf({ROAD_OF_CHAPTER_2, FIRST_TEAM, STAGE_2, STAGE_3, STAGE_4,
                                   STAR_CHEST, STAGE_5, RUIN}));
}

/// No map leads to these two stages, so the server must be told of them first.
TEST_F(Newcomer, LearnsTheCombosOfFriendsWhomHeMeetsOnNoMap) {
    // The rows are copied, extended and put back as a whole. Both stages join the first area.
    const auto& areas = server.tables.all<FortressRow>();
    std::vector<FortressRow> rows(areas.begin(), areas.end());
    for (const int64_t stage : {50011003, 50011005}) rows[0].STAGE_LIST.push_back(stage);
    server.tables.put<FortressRow>(std::move(rows));
    enter([](server::Role& role) { server::openStage(role, 50011003); });
    ixo.battle->enter(ixo.user->formation.pve.role_list, BattleType::PVE, {.stage = 50011003});
    EXPECT_TRUE(plays([] { return isGuideOver(603); }));
    // Only the first stage was opened at the start; the second is opened between two sessions. led
    // belongs to the test, not to the login, so it holds both lessons in the end.
    enterAgain([](server::Role& role) { server::openStage(role, 50011005); });
    ixo.battle->enter(ixo.user->formation.pve.role_list, BattleType::PVE, {.stage = 50011005});
    EXPECT_TRUE(plays([] { return isGuideOver(605); }));
    EXPECT_THAT(led, ElementsAre(603, 605));
}

TEST_F(Newcomer, IsLedToHisFirstChestAndHisFirstRuin) {
    enter([](server::Role& role) {
        for (const int64_t event : {110010001, 110020001, 110030001, 110040001, 260010001})
            server::completeChain(role, event);
        server::setLevel(role, 12);
        std::vector<int64_t> heroes{10010046, 10050001, 10050007, 10050011};
        // Gives only the pets he lacks, so none is given twice.
        for (const int64_t pet : heroes)
            if (!server::findPet(role, pet)) server::Trade(role).give(pet);
        // The line-up takes the four pets alone. The leader joins the list afterwards, just for
        // the training.
        server::lineUp(role, heroes);
        heroes.push_back(server::LEADER);
        server::train(role, heroes, 1);
        server::skipToStage(role, 50020004);
    });
    visit(THISTLEDOWN);
    ASSERT_TRUE(plays([] { return isGuideOver(STAR_CHEST); }));
    // The braces make a list with the single element 20, not one of twenty elements.
    EXPECT_EQ(ixo.user->pve.getChestInfo(80020001), std::vector{20});
    // Jumps ahead to the ruin. The current guides are cleared, so that none left from the chest
    // stands in the way.
    enterAgain([](server::Role& role) {
        server::skipToStage(role, 50030004);
        server::completeChain(role, 260020001);
        role.data().mutable_guide_list()->clear_current();
    });
    visit(THISTLEDOWN);
    EXPECT_TRUE(plays([] { return isGuideOver(RUIN); }));
    EXPECT_TRUE(isTold(260030001)) << "the story that opens with the ruin comes first";
}

}  // namespace
}  // namespace game::triggers
