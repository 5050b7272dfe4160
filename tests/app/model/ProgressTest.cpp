/*
 * Checks the progress records of a player: saved teams, story events, guides, tasks and
 * achievements. The fixtures build on Player, whose World base puts a fresh registry, clock and
 * mocked story engine in place for each test. The tests call the records directly and read the
 * result from the records themselves, from events, or from the calls the mock receives. Formations
 * also puts device settings in the registry, and Tasks fills the tables and texts its records look
 * up.
 */
#include <map>

#include "app/config/story/Event.h"
#include "app/config/town/Task.h"
#include "app/events/PlayerEvents.h"
#include "app/model/GameSettings.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/model/story/GuideListData.h"
#include "app/model/town/AchievementListData.h"
#include "app/model/town/TaskListData.h"
#include "tests/app/NamedTexts.h"
#include "tests/app/model/Player.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Return;
using testing::ReturnArg;

// ---- Teams

class Formations : public Player {
protected:
    // Settings held in memory, so a test can read and spoil what was stored. The default passed to
    // get is ignored: a missing key gives nullopt, and the caller must cope with that.
    struct Settings : GameSettings {
        std::map<std::string, std::string, std::less<>> values;
        int saves = 0;
        std::optional<std::string> get(std::string_view key, std::string_view) const override {
            const auto found = values.find(key);
            return found == values.end() ? std::nullopt : std::optional(found->second);
        }
        void add(std::string_view key, std::string value, std::string_view) override {
            values[std::string(key)] = std::move(value);
        }
        void remove(std::string_view, std::string_view) override {}
        void removeSelection(std::string_view) override {}
        void save() override { ++saves; }
        std::string role() const override { return "role"; }
        std::string account() const override { return "account"; }
    };

    // Only the campaign team is set, with a power of 1, so any other type that answers 1 is
    // borrowing it. The settings must be in the registry before a team is stored or read back from
    // them.
    Formations() {
        ixo.sets = &settings;
        user.formation.pve = {.role_list = {0, 10050001, 0, LEADER}, .power = 1};
    }

    // Gives -1 where the lookup has no team, which keeps that case apart from a team whose power
    // is 0.
    int64_t power(BattleType type) {
        const auto team = user.formation.getFormationByType(type);
        return team ? team->power : -1;
    }

    Settings settings;
};

TEST_F(Formations, OfTheCampaignStandInUntilAnotherIsSet) {
    FormationData& teams = user.formation;
    // While first is 1, the lookup passes over this team's own power of 2 and gives the campaign's
    // 1. The team synced below leaves first at its default, and its 3 is then used.
    teams.pvp = {.power = 2, .first = 1};
    EXPECT_EQ(power(BattleType::PVP), 1);
    const int& changes = heard(PVP_POWER_CHANGE);
    teams.syncFormation(BattleType::PVP, {.power = 3});
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(power(BattleType::PVP), 3);

    // Hunting keeps answering with the campaign team: even after a sync with power 9 the lookup
    // still gives 1.
    EXPECT_EQ(power(BattleType::HUNTING), 1);
    teams.syncFormation(BattleType::HUNTING, {.power = 9});
    EXPECT_EQ(power(BattleType::HUNTING), 1);
    // The two boss battles share one team, so a power set through one type is read back through
    // the other.
    teams.updatePower(BattleType::MARRIAGE_BOSS, 21);
    EXPECT_EQ(power(BattleType::WORLD_BOSS), 21);
    EXPECT_EQ(power(BattleType::COMPETITION), -1);

    // Positions count from 1 and empty places count too: in {0, 10050001, 0, LEADER} the member
    // stands at 2 and the leader at 4.
    EXPECT_EQ(teams.pveTeamPosOfLeader(), 4);
    EXPECT_EQ(teams.pveTeamPosForMember(10050001), 2);
    EXPECT_FALSE(teams.checkInPveList(10050002));
    // A team synced under this type replaces the campaign's own, so PVE now reads 20.
    teams.syncFormation(BattleType::INFLUENCE_PVE, {.power = 20});
    EXPECT_EQ(power(BattleType::PVE), 20);
}

TEST_F(Formations, OfTheGuildWarAreRememberedByTheDevice) {
    EXPECT_EQ(power(BattleType::GUILD_PVP), -1);
    user.formation.syncFormation(BattleType::GUILD_PVP, {.role_list = {LEADER, 5}, .power = 77});
    EXPECT_EQ(settings.saves, 1);
    // The stamp is the server time that World sets, written as text.
    EXPECT_EQ(settings.values["formation_last_set"], "1700000000");

    // The reset empties the player's records but not the settings, so the team found next can only
    // have been read back from there.
    user.reset();
    const auto team = user.formation.getFormationByType(BattleType::GUILD_PVP);
    ASSERT_TRUE(team);
    EXPECT_EQ(team->power, 77);
    EXPECT_THAT(team->role_list, ElementsAre(LEADER, 5));

    // A stored team that can't be read counts as no team instead of failing the lookup. The
    // spoiled text takes effect at once, so the lookup must not rely on the team it read before.
    settings.values["formation_15"] = "{\"power\": \"a lot\"}";
    EXPECT_EQ(power(BattleType::GUILD_PVP), -1);
}

// ---- The story

class Story : public Player {};

TEST_F(Story, GoesOnChainByChain) {
    EventListData& story = user.events;
    // An id is the chain followed by a step of four digits: 110010003 is 11001 * 10000 + 3. The
    // second sync is of the same chain, so it replaces the first and one event stays in progress.
    story.syncProcessEvents({{.id = 110010001, .main_id = 11001, .sub_id = 1}});
    story.syncProcessEvents({{.id = 110010003, .main_id = 11001, .sub_id = 3}});
    ASSERT_EQ(story.processes.size(), 1u);
    EXPECT_EQ(story.getProcessEvent(chainOf(110010001))->id, 110010003);
    EXPECT_FALSE(story.getEventCompleted(110010003));

    // Finishing step 3 ends the chain's progress and counts step 1 as done too, since the one
    // completed record keeps the furthest step.
    story.completeEvent(110010003);
    EXPECT_THAT(story.processes, IsEmpty());
    EXPECT_TRUE(story.getEventCompleted(110010001));
    EXPECT_EQ(story.getCompletedEvent(11001)->sub_id, 3);
    // Chain 11002 has nothing in progress, so completing its event adds no record.
    story.completeEvent(110020001);
    EXPECT_EQ(story.completeds.size(), 1u);
}

TEST_F(Story, WaitsInTheTownWhereThePlayerIs) {
    // The mock hands out the address of this local, so place must outlive the calls that look it
    // up.
    const EventTriggerManager::Campsite place{.Target = 70010002, .Entrance = true};
    ON_CALL(teller, getCampsiteEvent(110010001)).WillByDefault(Return(&place));
    user.events.syncProcessEvents({{.id = 110010001, .main_id = 11001}});
    EXPECT_FALSE(user.events.getShowEntrance());
    // The entrance shows only once the player's campsite equals the event's Target.
    user.role.campsite = 70010002;
    EXPECT_TRUE(user.events.getShowEntrance());
    EXPECT_FALSE(user.events.getShowBlack());
}

TEST_F(Story, TeachesOneThingAtATime) {
    GuideListData& guides = user.guide;
    // Ids below 9 pass the check, so 9 must be reported as finished and never activated. Once
    // activateGuide has expectations, a call with another id fails the test even on a NiceMock.
    EXPECT_CALL(teller, check).WillRepeatedly([](const GuideRecord& guide) {
        return guide.id < 9;
    });
    EXPECT_CALL(teller, requestFinishGuide(9));
    EXPECT_CALL(teller, activateGuide(1));
    EXPECT_CALL(teller, clearCurrentGuide());
    EXPECT_CALL(teller, activateGuide(2));
    // Guide 1 comes twice but may be activated once, and 2 then takes its place as the current
    // guide.
    for (const int64_t id : {9, 1, 1, 2}) guides.add({.id = id});
    EXPECT_TRUE(guides.has(2));
    EXPECT_FALSE(guides.has(1));

    guides.remove(2);
    // The history ends with 2 alone: neither the refused 9 nor the displaced 1 is in it.
    guides.add_history({.id = 2});
    EXPECT_FALSE(guides.current);
    EXPECT_TRUE(guides.hasHistory(2));
    EXPECT_EQ(guides.history_list.size(), 1u);
    guides.removeHistory(2);
    EXPECT_FALSE(guides.hasHistory(2));
}

TEST_F(Story, StopsWhenThePlayerLeaves) {
    // The expectation has to stand before the reset, and is verified when the mock is destroyed
    // with the fixture.
    EXPECT_CALL(teller, clearEvents());
    user.reset();
}

// ---- Tasks and achievements

class Tasks : public Player {
protected:
    // Row 500 takes its name from text 1 and carries one tag and one stage note, hence the single
    // target and single source expected of its description.
    Tasks() {
        putTexts(tables, {{"task.new_task", "New task: %s"}}, {{1, "Catch the fog"}, {2, "!"}});
        TaskRow row;
        row.ID = 500;
        row.NAME_ID = 1;
        row.STRING = 2;
        row.REWARD = {{7, 3}};
        row.TAG_1 = {"stage", 50021008, 2};
        row.NOTE_1.stage = {50021008};
        tables.put(std::vector{row});
    }

    // The guid varies while the row is always 500, so a test can tell a lookup by guid from one by
    // row id.
    static TaskRecord task(int64_t guid, std::vector<TaskProgress> targets = {}) {
        return {.guid = guid, .id = 500, .targeting = std::move(targets)};
    }
};

TEST_F(Tasks, AreTakenOnWithAWordToThePlayer) {
    std::string said;
    events.listen(PLAYER_NOTICE, [&](const Notice& notice) { said = notice.text; });
    TaskListData& tasks = user.tasks;
    tasks.addNewAcceptTask(task(1));
    TaskProgress open;
    // Adding the task under the guid that was accepted takes it out of the accepted ones. Its one
    // target is still open, so it is neither complete nor worth a red point.
    tasks.addNewTask(task(1, {open}));
    EXPECT_EQ(said, "New task: Catch the fog");
    EXPECT_FALSE(tasks.accepts.has(1));
    EXPECT_FALSE(tasks.isTaskCompleted(1));
    EXPECT_FALSE(tasks.checkRedPoint());

    open.is_completed = true;
    EXPECT_TRUE(tasks.sync(task(1, {open})));
    // The same task answers to its row id 500 here and to its guid 1 below.
    EXPECT_TRUE(tasks.isTaskCompleted(500));
    EXPECT_TRUE(tasks.checkRedPoint());
    EXPECT_FALSE(tasks.sync(task(2)));

    // This copy has no targets and still counts as complete, but its JOB type keeps it out of the
    // red point.
    TaskRecord calling = task(1);
    calling.type = TaskType::JOB;
    tasks.sync(calling);
    EXPECT_TRUE(tasks.isTaskCompleted(1));
    EXPECT_FALSE(tasks.checkRedPoint());
    EXPECT_FALSE(tasks.checkInRedPointList(calling));
    tasks.remove(1);
    EXPECT_FALSE(tasks.tasks.has(500));
}

TEST_F(Tasks, AreDescribedByTheTablesOrTheServer) {
    auto full = getTaskFullData(task(1));
    EXPECT_EQ(full.name, "Catch the fog");
    ASSERT_EQ(full.targets.size(), 1u);
    EXPECT_EQ(full.targets[0].type, "stage");
    EXPECT_EQ(full.targets[0].index, 1);
    EXPECT_EQ(full.target_froms.size(), 1u);

    TaskRecord own = task(1);
    // A detail sent with the record wins over the row, whose name would be "Catch the fog".
    own.detail = TaskRecord::Detail{.name = "Wave"};
    EXPECT_EQ(getTaskFullData(own).name, "Wave");
}

TEST_F(Tasks, AchievementsAreRememberedByType) {
    constexpr AchievementType TYPE = AchievementType::EQUIPMENT;
    AchievementListData& achi = user.achi;
    achi.addProcessAchievement({.id = 1, .type = TYPE});
    // The same id and type again replaces the record, so the completed flag of the second one is
    // found.
    achi.addProcessAchievement({.id = 1, .type = TYPE, .is_completed = true});
    ASSERT_TRUE(achi.getProcessAchievement(1, TYPE));
    EXPECT_TRUE(achi.getProcessAchievement(1, TYPE)->is_completed);
    EXPECT_FALSE(achi.getProcessAchievement(1, AchievementType::BATTLE));

    // Achievement 9 was never in progress, and completing it must do no harm. Completing 1 moves
    // it from the ones in progress to the completed.
    achi.afterAchiComplete(9, TYPE);
    achi.afterAchiComplete(1, TYPE);
    EXPECT_FALSE(achi.getProcessAchievement(1, TYPE));
    EXPECT_TRUE(achi.getCompletedAchievement(1, TYPE));

    achi.card[AlbumKind::PETS].list = {10050001};
    EXPECT_TRUE(achi.checkCard(10050001, AlbumKind::PETS));
    EXPECT_FALSE(achi.checkCard(10050001, AlbumKind::EQUIPMENT));
}
