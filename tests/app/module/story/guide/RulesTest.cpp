/*
 * Checks the rules behind guides mostly without following a hand: how a script becomes a chain of
 * events, when a guide is still needed, when the server offers one and which way the hand turns.
 * Tests of need register scripts, change the player's model directly and ask again. Tests of the
 * server act on role() and use until, because the client's copy follows later.
 */
#include "app/Guided.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/story/GuideIds.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/manager/triggers/guides/GuideCache.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "server/game/Deeds.h"
#include "server/game/campaign/Stages.h"
#include "server/game/story/Story.h"

namespace game::triggers {
namespace {

using namespace GUIDE_ID;

using testing::HasSubstr;
using testing::ThrowsMessage;

class GuideRules : public Guided<> {
protected:
    /// Gives each of these guides a script.
    void scriptsFor(std::initializer_list<int64_t> guides) {
        std::string rows;
        for (const int64_t guide : guides)
            rows += "," + scriptOf(guide, R"({"init": {"ui": 210, "btn": "b"}})");
        // Each row was added with a comma in front, and the first one is cut off here. An empty
        // list would leave nothing to cut and make substr throw, so pass at least one guide.
        guideScripts(rows.substr(1));
    }
    static bool isNeeded(int64_t guide) { return ixo.trigger->check({.id = guide}); }
};

TEST_F(GuideRules, AScriptBecomesOneEventForEachStep) {
    guideScripts(R"({"ID": 601, "Step": 601, "Steps": [
        {"init": {"ui": 4, "btn": "pet", "main": true, "delay": 2}},
        {"next": {"ui": 152, "btn": "py", "weak": true, "rollback": 1, "submit": true}},
        {"clear": {"islocal": true}}]})");
    const auto rows = TriggerEngine::running().configure.getChain(GuideHelper::getStepEvent(601));
    ASSERT_EQ(rows.size(), 3u);
    // The guide's id sits between the leading 8 and the number of the step: guide 601, step 1
    // gives 8601001.
    EXPECT_EQ(rows[0]->ID, 8601001);
    // The script's delay of 2 is not passed on to the u_guide content, where the delay stays 0.
    EXPECT_EQ(rows[0]->CONTENT.find("u_guide")->delay, 0);
    EXPECT_TRUE(ixo.trigger->isMainGuide(601));
    EXPECT_TRUE(!rows[0]->Weak && rows[1]->Weak && !rows[2]->Weak);
    // A rollback names a step counted from 1, and the row holds the event of that step: 1 becomes
    // 8601001. submit is what makes a step reported.
    EXPECT_TRUE(rows[1]->reported() && rows[1]->Rollback == 8601001);
    EXPECT_TRUE(rows[2]->Ignore && rows[2]->LOCAL && !rows[2]->C_Trigger);
    EXPECT_EQ(GuideHelper::getStepEvent(FIRST_FIGHT), 8110001);

    // An unknown option must fail on loading, with a message that names the row, the column, the
    // step and the option. An unknown kind of step fails as well.
    EXPECT_THAT([&] { guideScripts(R"({"ID": 1, "Steps": [{"talk": {"btn": "b"}}]})"); },
                ThrowsMessage<std::exception>(HasSubstr("row 1, Steps: talk has no option btn")));
    EXPECT_ANY_THROW(guideScripts(R"({"ID": 1, "Steps": [{"jump": {}}]})"));
}

TEST_F(GuideRules, AGuideIsNeededUntilThePlayerHasDoneWhatItTeaches) {
    enter();
    scriptsFor(
        {FIRST_TEAM, MAKE_PET, WEAPON, WEAPON_LEVELS, FIRST_TASK, WINGS_FOR_PUDDING, STAR_CHEST});
    auto& weapon = ixo.user->leader.equip_list[Seat::WEAPON];
    weapon.reset();
    // The two guides exclude each other: an empty seat calls for WEAPON, a filled one for
    // WEAPON_LEVELS. Any piece with a guid will do for the second.
    EXPECT_TRUE(isNeeded(WEAPON) && !isNeeded(WEAPON_LEVELS));
    weapon.emplace().guid = 1;
    EXPECT_TRUE(!isNeeded(WEAPON) && isNeeded(WEAPON_LEVELS));

    std::vector<int64_t>& team = ixo.user->formation.pve.role_list;
    // As many places are filled as are open to this leader. A 0 marks an empty place, so clearing
    // just the last one makes the guide needed again.
    team.assign(ixo.user->leader.getActiveCount().open, 10010050);
    EXPECT_FALSE(isNeeded(FIRST_TEAM));
    team.back() = 0;
    EXPECT_TRUE(isNeeded(FIRST_TEAM));

    EXPECT_FALSE(isNeeded(MAKE_PET));
    // The first pet that is not owned yet gets exactly the pieces its row asks for. One such pet
    // is enough to make the guide needed, hence the break.
    for (const int64_t pet : ixo.user->pets.getPetListByType(Job::GENERAL))
        if (!ixo.user->pets.checkInPetList(pet)) {
            give(getChipID(pet), ixo.data->get<CharacterRow>(pet).PIECE);
            break;
        }
    EXPECT_TRUE(isNeeded(MAKE_PET));
    EXPECT_TRUE(isNeeded(WINGS_FOR_PUDDING) && isNeeded(STAR_CHEST) && !isNeeded(FIRST_TASK));
}

TEST_F(GuideRules, SkillsAndTalentsAreTaughtWhileTheyCanRise) {
    enterAt(30);
    scriptsFor({LEADER_SKILL, LEADER_TALENT});
    LeaderData& leader = ixo.user->leader;
    leader.talent_list.clear();
    for (Learned& skill : leader.skill_list) skill.level = 1;
    EXPECT_TRUE(isNeeded(LEADER_SKILL) && isNeeded(LEADER_TALENT));
    // One talent from the first line at level 1 ends the need for LEADER_TALENT. The skills are
    // set to 30, the level the role entered at, which leaves them nothing to rise to.
    leader.talent_list = {{ixo.data->get<Talent_ProjectRow>(leader.id).Lines[1][0].talent, 1}};
    for (Learned& skill : leader.skill_list) skill.level = 30;
    EXPECT_FALSE(isNeeded(LEADER_SKILL) || isNeeded(LEADER_TALENT));
}

TEST_F(GuideRules, AStepOfAStoryMayBringAGuide) {
    scriptsFor({FIRST_EGG});
    EventRow step;
    step.ID = 110010001;
    step.Property_Change.emplace().guide = FIRST_EGG;
    // The server must know the row before the role enters, because the callback of enter already
    // moves the role's chain to it. Finishing that step then brings the guide named in
    // Property_Change.
    server.tables.put<EventRow>({step});
    enter([&](server::Role& role) { server::moveChain(role, step.ID); });
    TriggerEngine::running().service.requestFinishEvent({step.ID});
    EXPECT_TRUE(until([] { return ixo.user->guide.has(FIRST_EGG); }));
}

TEST_F(GuideRules, TheServerHandsGuidesOutOnTheirOccasions) {
    enter();
    server::skipToStage(role(), 50010002);
    for (const int64_t event : {110010005, 110020001}) server::completeChain(role(), event);
    server::moveChain(role(), 110030001);
    // Chain 110030001 is open at this moment, so the offer must come to nothing. The same call
    // succeeds once the chain is completed.
    server::offerGuide(role(), server::Moment::TOWN);
    EXPECT_TRUE(role().data().guide_list().current().empty()) << "a story goes first";
    server::completeChain(role(), 110030001);
    server::offerGuide(role(), server::Moment::TOWN);
    EXPECT_TRUE(until([] { return ixo.user->guide.current.has_value(); }));
    // A second offer while one guide is current adds none, so the count on the server stays at 1.
    server::offerGuide(role(), server::Moment::TOWN);
    EXPECT_EQ(role().data().guide_list().current_size(), 1) << "one at a time";
    EXPECT_FALSE(server::findGuide(role(), FIRST_FIGHT)) << "its stage is won already";
}

TEST_F(GuideRules, ARaisedRoleNeedsNoTutorial) {
    // The script exists before the role enters, so the guide is over because of the role's level
    // and not for want of a script.
    scriptsFor({FIRST_FIGHT});
    enterAt(30);
    EXPECT_TRUE(isGuideOver(FIRST_FIGHT));
}

TEST_F(GuideRules, MarksAreKeptUnderTheirKeys) {
    enter();
    GuideCache::save("pets", "cat");
    EXPECT_TRUE(GuideCache::get("pets", "cat"));
    // Both parts of the key count: another name in the same group and the same name in another
    // group are unmarked.
    EXPECT_FALSE(GuideCache::get("pets", "dog") || GuideCache::get("hats", "cat"));
}

TEST(GuideHand, TurnsAwayFromTheEdges) {
    // On a screen of 1136 by 640 the left and right cases mirror each other: 45 and 315, 90 and
    // 270, 135 and 225 each add up to 360. Away from the sides a low point gives 0 and the others
    // 180. A point outside the screen, such as x = -5, gives 0 as well.
    const std::pair<engine::Vec2, double> CASES[] = {
        {{50, 50}, 45},    {{100, 100}, 45},   {{500, 100}, 0},    {{1100, 50}, 315},
        {{50, 300}, 90},   {{500, 300}, 180},  {{1100, 300}, 270}, {{50, 600}, 135},
        {{500, 600}, 180}, {{1100, 600}, 225}, {{-5, 300}, 0}};
    for (const auto& [point, angle] : CASES)
        EXPECT_EQ(story::calcRotate(point, {1136, 640}), angle) << point.x << "," << point.y;
}

}  // namespace
}  // namespace game::triggers
