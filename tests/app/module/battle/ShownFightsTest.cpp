/*
 * Compares fights as they are shown with what the combat core decided, without the battle scene
 * around them. Seeded random teams fight to the end, once live and once from a record, and the
 * figures must then agree with the core in life and visibility. Other tests hold the game's tables
 * against the animations: blows have to fall when the skills do, and the files that the effects
 * need have to exist.
 */
#include "FieldFixture.h"
#include "app/combat/RandomTeam.h"
#include "app/combat/replay/Replay.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/battle/Monster.h"
#include "app/extension/mvc/Preloader.h"
#include "app/module/battle/FightPreload.h"
#include "engine/debug/Counters.h"
#include "engine/files/Files.h"

using namespace game;
using namespace game::battle;

namespace {

std::set<std::string> textures() {
    std::set<std::string> names;
    for (const auto& texture : engine::debug::counters().textures) names.insert(texture.name);
    return names;
}

/// Whole fights between any teams, by their seed.
class ShownFights : public OnTheField, public testing::WithParamInterface<int> {
protected:
    // Each call moves the dice on, so two calls give two different teams, and a changed order of
    // draws changes the fight that a seed stands for.
    combat::Team team() { return combat::randomTeam(*ixo.data, dice, 60); }

    void playAndCompare() {
        // A combo may still be playing when the winner is known, and its blows are not all shown
        // until it is over. The limit is in frames.
        ASSERT_TRUE(
            until([this] { return bout.winner != combat::Winner::NONE && !bout.combo; }, 20'000));
        bout.roles.idleAll();
        wait(2s);
        for (const auto& [key, role] : bout.roles.list()) {
            // The core's life can fall below zero while the shown one stops there, so it is cut
            // off at 0 before the two are compared.
            const double life = std::max(role->logic()->HP(), 0.0);
            EXPECT_EQ(role->visible(), life > 0) << key;
            EXPECT_NEAR(role->hp(), life, 1) << key;
            // A figure may be moved to another layer during a performance; at the end it has to be
            // back in its own.
            EXPECT_EQ(role->parent(), role->parentLayer()) << key;
        }
    }

    combat::Dice dice{uint64_t(GetParam())};
};

std::vector<double> blowsOf(const engine::Skeleton& figure, const std::string& action) {
    std::vector<double> times;
    // The times of the events named "damage" are the moments at which the drawn blow lands.
    for (const auto& [time, name] : figure.asset()->animation(action)->events)
        if (name == "damage") times.push_back(time);
    return times;
}

}  // namespace

TEST_P(ShownFights, ShowWhatTheFightDecidedAndLoadNothingOnTheWay) {
    const combat::Team left = team();
    bout.duel(left, team(), dice.roll(1, 1000));
    bout.setSpeed(2.4);
    bout.fight->set_sp();
    // The fight is held until the files are in, so nothing is played, and nothing loaded by
    // playing, before the preloader is done.
    bout.fight->stop();
    Preloader files;
    for (const std::string& file : filesToPreload(bout.fight->preview())) files.add(file);
    files.start([this] { bout.fight->run(); });
    ASSERT_TRUE(until([this] { return bout.fight->isRunning(); }, 100'000));
    // Taken once the fight runs. Any texture that turns up later and isn't in this set was loaded
    // in mid-fight, so the preview's list of files was too short.
    const std::set<std::string> loaded = textures();

    playAndCompare();
    EXPECT_GT(bout.performances, 0);
    for (const std::string& name : textures()) EXPECT_TRUE(loaded.contains(name)) << name;
}

TEST_P(ShownFights, EndAlikeInAReplay) {
    const combat::Team left = team();
    const auto decided =
        combat::create_role_list_pvp({.tables = *ixo.data, .dice = dice}, left, team());
    // The fight is decided here with nothing shown. What the bout then plays comes from the record
    // alone.
    combat::playToEnd(*decided);
    bout.begin(
        combat::create_role_list_rcd({.tables = *ixo.data, .ctrl = &bout}, decided->get_rcd()));
    bout.setSpeed(2.4);
    playAndCompare();
}

INSTANTIATE_TEST_SUITE_P(Any, ShownFights, testing::Values(3, 4));

TEST_F(OnTheField, AHitLandsAtTheMomentOfTheBlow) {
    const auto fighter = [](int64_t id) {
        CharacterRecord role = combat::grown(ixo.data->get<CharacterRow>(id), 1, 1);
        // With a single skill left there is one action to expect, so the first damage can be
        // matched with the "attack" animation.
        role.skill_list.resize(1);
        return combat::Team{.role_list = {{1, role}}};
    };
    bout.duel(fighter(WARRIOR), fighter(THIEF));
    // Keys are made of side and slot: 101 is slot 1 on the left, 201 slot 1 on the right.
    const RolePtr warrior = bout.field.roleOf(101), thief = bout.field.roleOf(201);
    ASSERT_TRUE(until([&] { return thief->hpPercent() < 100; }));
    EXPECT_NEAR(warrior->skeleton().trackTime(0), blowsOf(warrior->skeleton(), "attack").at(0),
                0.05);
}

TEST_F(OnTheField, MonstersStrikeWhenTheirSkillsDo) {
    std::set<std::tuple<int64_t, int64_t, std::string>> uses;
    for (const MonsterRow& monster : ixo.data->all<MonsterRow>()) {
        if (monster.C_ID % 13 != 0) continue;  // all are made alike: some stand for the rest
        std::vector<SkillEntry> skills = monster.Skill_List;
        skills.insert(skills.end(), {monster.Nor_Skill, monster.Combo_Skill});
        for (const SkillEntry& skill : skills)
            if (skill.id) uses.emplace(monster.C_ID, skill.id, skill.action);
    }
    ASSERT_GT(uses.size(), 20u);
    std::shared_ptr<CharacterSkeleton> figure;
    for (const auto& [body, id, action] : uses) {
        // The set is sorted by monster first, so all uses of one body follow each other and its
        // skeleton is built once.
        if (!figure || figure->character() != body)
            figure = engine::make<CharacterSkeleton>(body, true);
        const SkillRow& skill = ixo.data->get<SkillRow>(id);
        const std::vector<double> blows = blowsOf(*figure, action);
        // A combo needs one blow for each of its values. Any other skill is matched by its first
        // phase, counted in hundredths of a second: a phase of 45 asks for a blow at 0.45.
        if (action == "combo")
            EXPECT_EQ(blows.size(), skill.Skill_Value.size()) << body << " " << id;
        else
            EXPECT_NEAR(blows.at(0), skill.Action_Ani.phases.at(0) / 100, 0.1) << body << " " << id;
    }
}

TEST_F(OnTheField, EverySkillAndBuffHasTheEffectsThatItsRowNames) {
    combat::Preview everybody{.guid = 101, .id = WARRIOR, .type = combat::UnitType::LEADER};
    // One invented leader who knows every skill makes the preload list cover all the rows in one
    // go.
    for (const SkillRow& skill : ixo.data->all<SkillRow>())
        everybody.skill_list_new.push_back({.skill_id = skill.Skill_ID});
    for (const std::string& file : filesToPreload({&everybody, 1}))
        EXPECT_TRUE(engine::files::exists(file) || engine::files::exists(file + ".json")) << file;
}
