/*
 * Builds the fight for the different kinds of battle from the player's formation, his leader
 * alone, a fixed line-up, or data carried by the battle arguments. Fights against a stage go
 * through onStage, which adds the battle events; what earlier fights left behind travels to it as
 * StageOptions. Replays and group battles skip both and are built from the record or preview
 * alone.
 */
#include "app/module/battle/flow/Sides.h"

#include "app/Registry.h"
#include "app/combat/CombatError.h"
#include "app/combat/Setups.h"
#include "app/combat/replay/Replay.h"
#include "app/config/battle/DemoLineup.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/TowerData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/services/challenge/WBDamageManager.h"
#include "app/services/social/MarriageDamageManager.h"

namespace game::battle::sides {

namespace {

using combat::FightContext;
using combat::StageOptions;
using combat::Team;
using FightPtr = std::unique_ptr<combat::Fight>;

// A type without a formation gives a team that has the account but no roles.
Team packagingData(BattleType type) {
    Team team{.account = playerAccount()};
    const Formation formation = ixo.user->formation.getFormationByType(type).value_or(Formation());
    int slot = 0;
    for (const int64_t id : formation.role_list) {
        // The slot is counted before the id is looked at, so that gaps keep the others in place:
        // ids 7, 0, 9 give idx 1 and 3, provided both pets are found.
        ++slot;
        if (const CharacterRecord* hero = id ? ixo.user->pets.getPet(id) : nullptr)
            team.role_list.push_back({.idx = slot, .role = *hero});
    }
    return team;
}

Team teamOf(const std::vector<DemoRole>& roles) {
    Team team;
    for (const DemoRole& role : roles)
        team.role_list.push_back({.idx = role.idx,
                                  .role = {.id = role.id,
                                           .level = role.level,
                                           .star = role.star,
                                           .evolve = role.evolve,
                                           .skill_list = role.skill_list,
                                           .talent_list = role.talent_list}});
    return team;
}

FightPtr onStage(const Team& team, const FightContext& context, const StageRow& stage,
                 StageOptions options = {}) {
    // Events are set here for every stage fight, so a value that a caller puts into options.events
    // is overwritten.
    options.events = combat::battleEvents(context.tables);
    return combat::create_role_list_pve(context, team, stage, std::move(options));
}

// Spreads damage done earlier over the enemies through a single EVERY_ENEMY entry. A negative
// amount counts as none: a boss with 1000 maxhp and 1200 curhp would give -200, which becomes 0.
FightPtr wounded(const Battle& battle, const FightContext& context, const StageRow& stage,
                 double damage) {
    return onStage(packagingData(battle.type), context, stage,
                   {.npc_save = {{.idx = Wounds::EVERY_ENEMY, .cost_hp = std::max(damage, 0.0)}}});
}

}  // namespace

FightPtr stage(const Battle& battle, const FightContext& context, const StageRow& stage) {
    return onStage(packagingData(battle.type), context, stage);
}

// Both sides carry over from the climb: selfCharsExt for the player's roles and peerCharsExt for
// the enemies, together with the buffs gathered.
FightPtr tower(const Battle& battle, const FightContext& context, const StageRow& stage) {
    const TowerData::Data& climb = ixo.user->tower.data;
    return onStage(
        packagingData(battle.type), context, stage,
        {.mychars = climb.selfCharsExt, .npc_save = climb.peerCharsExt, .buffs = climb.buffs});
}

FightPtr devil(const Battle& battle, const FightContext& context, const StageRow& stage) {
    return wounded(battle, context, stage, battle.args->of<DevilArgs>().dmg);
}

FightPtr worldBoss(const Battle& battle, const FightContext& context, const StageRow& stage) {
    // What the boss has already lost: a maxhp of 1000 and a curhp of 400 start the fight with 600
    // damage.
    return wounded(battle, context, stage, double(ixo.wbdmg->maxhp - ixo.wbdmg->curhp));
}

FightPtr weddingBoss(const Battle& battle, const FightContext& context, const StageRow& stage) {
    return wounded(battle, context, stage, double(ixo.mddmg->maxhp - ixo.mddmg->curhp));
}

FightPtr guildStage(const Battle& battle, const FightContext& context, const StageRow& stage) {
    StageOptions options;
    // A stage that the guild data does not know leaves npc_save at its default, so no earlier
    // wounds are brought in.
    if (const GuildCampaign::Stage* known = ixo.user->guild.getStage(stage.Stage_ID))
        options.npc_save = known->monsters;
    return onStage(packagingData(battle.type), context, stage, std::move(options));
}

FightPtr catLab(const Battle& battle, const FightContext& context, const StageRow& stage) {
    // The role's best is only told at login, and the team has grown since.
    const int64_t best =
        std::max(ixo.user->role.ext_info.max_pve_power, ixo.user->formation.pve.power);
    // With 5000 told at login and a formation power of 6200 now, 6200 is passed on.
    return onStage(packagingData(battle.type), context, stage, {.max_power = double(best)});
}

// No formation is read: the leader stands in slot 4, still under the player's account.
FightPtr dream(const Battle&, const FightContext& context, const StageRow& stage) {
    constexpr int SLOT = 4;
    return onStage({{{.idx = SLOT, .role = ixo.user->leader}}, playerAccount()}, context, stage);
}

FightPtr demo(const Battle&, const FightContext& context, const StageRow& stage) {
    DemoLineup lineup = demoLineup();
    // The line-up is completed before anything is read from it. If it has a stage, only its left
    // side is used, against the monsters; otherwise left fights right and the stage row plays no
    // part.
    complete(context.tables, lineup);
    if (lineup.stage) return onStage(teamOf(lineup.left), context, stage);
    return combat::create_role_list_pvp(context, teamOf(lineup.left), teamOf(lineup.right));
}

FightPtr record(const Battle& battle, const FightContext& context, const StageRow&) {
    // Checked before the record is dereferenced, so a battle without one ends in an error that the
    // caller can catch.
    if (!battle.args->pvp_rcd) throw combat::CombatError("no record to replay");
    return combat::create_role_list_rcd(context, *battle.args->pvp_rcd);
}

FightPtr stream(const Battle& battle, const FightContext& context, const StageRow&) {
    return combat::create_role_list_zdz(context, battle.args->of<GroupArgs>().preview);
}

}  // namespace game::battle::sides
