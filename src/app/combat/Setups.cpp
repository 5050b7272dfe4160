/*
 * Builds simulations for the different kinds of battle, then lets units be added or struck down in
 * one that exists. A builder picks the mode and the step, lines up the player's team as side 1 and
 * adds the opponents from a second team or from a stage. Only the player's own stages and cat runs
 * keep the step of the caller's context; the rest run at a fixed one. Battles on a stage start
 * their log last, when the units are in place.
 */
#include "app/combat/Setups.h"

#include "app/combat/simulation/Muster.h"
#include "app/combat/units/MonsterUnit.h"

namespace game::combat {

namespace {

constexpr Range RUINS = {600'000'001, 699'999'998}, GUILD_STAGES = {700'000'001, 799'999'998};
constexpr Range TUTORIAL = {50'011'000, 50'011'999};
constexpr double SERVER_STEP = 0.1, TEAM_FIGHT_STEP = 0.2;

// The context comes by value, so setting its step leaves the caller's alone. A simulated second
// takes ten steps at 0.1 and five at 0.2.
std::unique_ptr<Simulation> withStep(FightContext context, double dt, Mode mode) {
    context.dt = dt;
    return std::make_unique<Simulation>(context, mode);
}

std::unique_ptr<Simulation> twoTeams(const FightContext& context, Mode mode, const Team& left,
                                     const Team& right, const StageOptions& options) {
    auto fight = withStep(context, SERVER_STEP, mode);
    set_player_info(*fight, left, 1, options);
    set_player_info(*fight, right, 2, options);
    return fight;
}

// The log is given the player's group as it stands, so the team has to be lined up before this
// call.
void startLog(Simulation& fight, const StageRow& stage) {
    fight.shared().log.start(stage.Stage_ID, fight.group(PLAYERS_GROUP));
}

std::unique_ptr<Simulation> onStage(const FightContext& context, Mode mode, const Team& team,
                                    const StageRow& stage, const StageOptions& options) {
    auto fight = withStep(context, SERVER_STEP, mode);
    set_player_info(*fight, team, 1, options);
    set_player_by_stage(*fight, stage, options);
    startLog(*fight, stage);
    return fight;
}

}  // namespace

std::unique_ptr<Simulation> create_role_list_pve(const FightContext& context, const Team& team,
                                                 const StageRow& stage, StageOptions options) {
    // The options are this function's own copy, so the caller's keep what is cleared here. Stage
    // 600000005 loses npc_save, mychars and buffs; stage 700000005 loses only the last two.
    if (RUINS.holds(stage.Stage_ID)) options.npc_save.clear();
    if (RUINS.holds(stage.Stage_ID) || GUILD_STAGES.holds(stage.Stage_ID)) {
        options.mychars.clear();
        options.buffs.clear();
    }
    const bool isCatRun = stage.StageType == StageKind::CAT_RUN;
    auto fight = std::make_unique<Simulation>(context, isCatRun ? Mode::CAT_RUN : Mode::STAGE);
    set_player_info(*fight, team, 1, options);
    set_player_by_stage(*fight, stage, options);
    // Without a source of events, the stage's Z_Event ids are passed over.
    if (options.events)
        for (const int64_t event : stage.Z_Event)
            set_other_role_by_event(*fight, stage, options.events, event);
    if (isCatRun)
        set_catrun_monster(*fight, stage);
    else
        set_yuanzhu_by_stage(*fight, stage);
    if (TUTORIAL.holds(stage.Stage_ID)) fight->makeTutorial();
    startLog(*fight, stage);
    return fight;
}

std::unique_ptr<Simulation> create_role_list_pvp(const FightContext& context, const Team& left,
                                                 const Team& right) {
    return twoTeams(context, Mode::TWO_TEAMS, left, right, {});
}

std::unique_ptr<Simulation> create_role_list_influence_pvp(const FightContext& context,
                                                           const Team& left, const Team& right) {
    return twoTeams(context, Mode::TWO_TEAMS, left, right, {});
}

std::unique_ptr<Simulation> create_role_list_group_pvp(const FightContext& context,
                                                       const Team& left, const Team& right,
                                                       const StageOptions& options) {
    return twoTeams(context, Mode::GROUP, left, right, options);
}

std::unique_ptr<Simulation> create_role_list_group_pve(const FightContext& context,
                                                       const Team& team, const StageRow& stage,
                                                       const StageOptions& options) {
    return onStage(context, Mode::GROUP, team, stage, options);
}

std::unique_ptr<Simulation> create_role_list_synced(const FightContext& context, const Team& team,
                                                    const StageRow& stage) {
    return onStage(context, Mode::SYNCED, team, stage, {});
}

std::unique_ptr<Simulation> create_role_list_influence_pve(const FightContext& context,
                                                           const Team& team,
                                                           const StageRow& stage) {
    return create_role_list_group_pve(context, team, stage);
}

std::unique_ptr<Simulation> create_role_list_teamfight(const FightContext& context,
                                                       std::span<const ReadyHero> left,
                                                       std::span<const ReadyHero> right,
                                                       std::span<const TeamSkills> skills) {
    auto fight = withStep(context, TEAM_FIGHT_STEP, Mode::TWO_TEAMS);
    create_role_list_by_attrib_list(*fight, left, 1);
    create_role_list_by_attrib_list(*fight, right, 2);
    // Leads are looked up by guid, so both teams must have been made by now. A guid that belongs
    // to neither is an error and isn't skipped.
    for (const auto& [guid, ids] : skills) {
        Unit* lead = fight->unit(guid);
        if (!lead) throw CombatError("team lead not find");
        for (const int64_t id : ids)
            lead->passives.add(lead->keep(Skill::learn(*lead, {id, "", 100}, 1)));
    }
    return fight;
}

Fighter& create_monster(Simulation& fight, const MonsterAttrib& monster, int guid) {
    // Lookups go by guid, so a place that is taken is refused before a unit is made.
    if (fight.unit(guid)) throw CombatError("guid " + std::to_string(guid) + " pos exist");
    Unit& unit = fight.enlist(std::make_unique<MonsterUnit>(fight.shared(), guid, monster));
    // Before the first round, the fight is told to begin with this unit's wave: guid 305 is in
    // group 3, which makes it round 2.
    if (fight.round() == 0) fight.beginAt(unit.group() - 1);
    return unit;
}

Fighter& add_role(Simulation& fight, const MonsterAttrib& monster, int round, UnitView& view) {
    // The bounds are tested first, so that group() is asked only for groups 2 to 4. An empty wave
    // is refused as well, because back() below needs a unit.
    if (round < 1 || round > ROUNDS || fight.group(round + 1).empty())
        throw CombatError("role_list not find");
    // The newcomer gets the guid after that of the wave's last unit: if round 1 ends with 203, it
    // becomes 204.
    Fighter& unit = create_monster(fight, monster, fight.group(round + 1).back()->g_guid() + 1);
    unit.bind(view);
    return unit;
}

void remove_role(Simulation& fight, int guid) {
    Unit* unit = fight.unit(guid);
    if (!unit) throw CombatError("guid " + std::to_string(guid) + " not find when remove");
    // The unit only loses its life here; this function neither erases it nor unties its view.
    unit->setHP(0);
}

}  // namespace game::combat
