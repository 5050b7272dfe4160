// Whole fights with the game's own tables.
#include <gmock/gmock.h>

#include "app/combat/RandomTeam.h"
#include "app/combat/Veteran.h"
#include "app/combat/record/RecordCheck.h"
#include "app/combat/record/Wire.h"
#include "app/combat/replay/Replay.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "proto/battle.pb.h"

namespace game::combat {
namespace {

// The tables are read from the resource folders at the first call and then shared, so row pointers
// taken from them stay valid until the process ends.
const Tables& shipped() {
    static const Tables tables(tableFiles(resourceFolders()));
    return tables;
}

// Walks the tables in the order of the template arguments, so an index means the same stage in
// each part of the test. The pointers go to the rows themselves, which is why each row type has to
// be a StageRow or derive from it.
template <class... Rows>
std::vector<const StageRow*> stagesOf() {
    std::vector<const StageRow*> stages;
    const auto add = [&](const auto& table) {
        for (const StageRow& stage : table)
            if (!stage.Monster_List.empty()) stages.push_back(&stage);  // else only a backdrop
    };
    (add(shipped().all<Rows>()), ...);
    return stages;
}

/// Counts what a scene would be left with.
struct Figure : UnitView {
    void pauseView() override { paused = true; }
    void resumeView() override { paused = false; }
    bool paused = false;
};

/// Sends the record through a message and has puppets play it: they end as the units did.
void expectSameReplay(Fight& fight, Winner winner) {
    // The fight must be over by now: the record is compared with the end that its puppets reach,
    // and winner is what playToEnd gave for the fight.
    const BattleRecord& record = fight.get_rcd();
    pb::BattleRecord message;
    // Going through bytes leaves the replay with nothing but what the message can hold. A failed
    // ASSERT leaves this helper, not the test that called it.
    ASSERT_TRUE(message.ParseFromString(toMessage(record).SerializeAsString()));
    const auto replay =
        create_role_list_rcd({.tables = shipped(), .dt = 0.5}, receiveRecord(shipped(), message));
    // A deque doesn't move its elements as it grows, so the figures that are already bound stay
    // where they are.
    std::deque<Figure> figures;
    for (const Preview& unit : record.preview) replay->binding(unit.guid, figures.emplace_back());

    EXPECT_EQ(playToEnd(*replay), winner);
    EXPECT_EQ(replay->round(), fight.round());
    for (const Preview& unit : record.preview)
        EXPECT_EQ(replay->get_role_by_guid(unit.guid)->HP(), unit.left_hp) << unit.guid;
    // Each pause has to be followed by a resume, or the figure would stand frozen after the fight.
    for (const Figure& figure : figures) EXPECT_FALSE(figure.paused) << figure.logic()->g_guid();
}

/// The stages come in several parts, so that they are fought side by side.
struct EveryStage : testing::TestWithParam<size_t> {
    static constexpr size_t PARTS = 8;
};

TEST_P(EveryStage, EndsForARandomTeamAndIsReplayedAlike) {
    const auto stages = stagesOf<StageRow, Stage_YijiRow, Stage_ghRow, Stage_LeyuanRow,
                                 Stage_CatlabRow, Stage_InfluenceRow>();
    // Part 3, for example, takes the stages 3, 11, 19 and so on, so the eight parts together cover
    // each stage once.
    for (size_t i = GetParam(); i < stages.size(); i += PARTS) {
        SCOPED_TRACE(stages[i]->Stage_ID);
        // Seeding by the stage's own ID makes its team and its luck independent of which part
        // fights it and of the stages before it.
        Dice dice(uint64_t(stages[i]->Stage_ID));
        const Team team = randomTeam(shipped(), dice, int(dice.roll(1, 100)));
        // The puppets play the recorded frames, so the fight is told to keep them.
        const FightContext context{
            .tables = shipped(), .dice = dice, .dt = 0.2, .keepFrames = true};
        const auto fight = create_role_list_pve(context, team, *stages[i], {.max_power = 50'000});
        fight->set_auto_fight(true);

        const Winner winner = playToEnd(*fight);
        // A fight without a winner fails here, and the ASSERT also ends this part, leaving its
        // later stages unfought.
        ASSERT_THAT(winner, testing::AnyOf(Winner::SIDE_1, Winner::SIDE_2));
        // The check of a received record also finds every number that isn't one.
        expectSameReplay(*fight, winner);
    }
}
// The end of the range is exclusive: the parts are 0 to 7.
INSTANTIATE_TEST_SUITE_P(Fights, EveryStage, testing::Range<size_t>(0, EveryStage::PARTS));

// The first seed settles the level and both teams, the second the dice of the fight, so the same
// teams can meet again with other luck. Seven members fill all the slots that randomTeam hands
// out.
std::unique_ptr<Simulation> duel(uint64_t teams, uint64_t luck) {
    Dice dice(teams);
    const int level = int(dice.roll(10, 100));
    const Team left = randomTeam(shipped(), dice, level, 7);
    const Team right = randomTeam(shipped(), dice, level, 7);
    return create_role_list_pvp({.tables = shipped(), .dice = Dice(luck)}, left, right);
}

TEST(Duels, OfRandomTeamsAreReplayedAlike) {
    for (uint64_t seed = 1; seed <= 40; ++seed) {
        SCOPED_TRACE(seed);
        const auto fight = duel(seed, seed);
        expectSameReplay(*fight, playToEnd(*fight));
    }
}

/// Only these have the combos and passive skills of destiny equipment.
TEST(Duels, OfEveryCharacterFullyGrownAreReplayedAlike) {
    constexpr int SIZE = 7;
    // Starting with one empty team lets the loop use back() from the first character on.
    std::vector<Team> teams(1);
    for (const CharacterRow& row : shipped().all<CharacterRow>()) {
        if (!isLeaderRow(row) && !isPet(row)) continue;
        // A new team is opened when somebody is waiting to join it, so the last one may be short
        // but isn't left empty by a full one before it.
        if (teams.back().role_list.size() == SIZE) teams.emplace_back();
        Veteran veteran(shipped(), row);
        veteran.role.skill_list.push_back({row.Nor_Skill.id, 1});
        auto& members = teams.back().role_list;
        // The slot is the size before the push plus one, which gives 1 to 7 in order.
        members.push_back({int(members.size()) + 1, veteran.role, veteran.account});
    }
    for (size_t i = 0; i < teams.size(); ++i) {
        SCOPED_TRACE(i);
        // Each team meets the next and the last meets the first: three teams would fight as 0-1,
        // 1-2 and 2-0.
        const auto fight = create_role_list_pvp({.tables = shipped(), .dice = Dice(i)}, teams[i],
                                                teams[(i + 1) % teams.size()]);
        expectSameReplay(*fight, playToEnd(*fight));
    }
}

TEST(Duels, TheSameSeedGivesTheSameFightWhetherItIsWatchedOrNot) {
    // The first two duels share both seeds. The third has the same teams but other dice.
    const auto first = duel(1, 7), watched = duel(1, 7), other = duel(1, 8);
    std::deque<UnitView> views;
    for (const Preview& unit : watched->preview())
        watched->binding(unit.guid, views.emplace_back());
    for (Fight* fight : {first.get(), watched.get(), other.get()}) playToEnd(*fight);

    EXPECT_TRUE(first->get_rcd() == watched->get_rcd());
    // This shows that the comparison above can fail, and that the luck really reaches the record.
    EXPECT_FALSE(first->get_rcd() == other->get_rcd());
}

}  // namespace
}  // namespace game::combat
