/*
 * Decides whom a warrior can fight in a guild war, plays that fight to its end and books what
 * follows. Both attack overloads take the same path: wounds from earlier fights go into the
 * simulation, its record gives the new wounds and the points, a reply is built, and the news goes
 * to those online. Whatever lasts is written into the Warrior and GroupGuard messages inside
 * GuildWar. Carrying off a loser comes late, because it wipes the streak and wounds which the
 * points, the reply and the news read first. Field, travel, death and the wait between fights are
 * for the caller to check before attack.
 */
#include "server/game/guild/GuildWarFights.h"

#include <algorithm>
#include <cmath>
#include <memory>

#include "app/combat/Setups.h"
#include "app/combat/record/Wire.h"
#include "app/config/Const.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/campaign/Stage.h"
#include "app/config/guild/gh_pvp.h"
#include "proto/guild_war.pb.h"
#include "server/game/heroes/Formations.h"

namespace server {

namespace {

namespace combat = game::combat;
using combat::Winner;
using game::BattleType;

// Sides, as the group number held in a unit's guid. In a fight against an npc the guard's units
// are counted under ATTACKED too.
constexpr int ATTACKER = combat::PLAYERS_GROUP, ATTACKED = ATTACKER + 1;

// ---- Teams and their wounds

combat::Team woundedTeam(World& world, const Warrior& warrior, int group,
                         combat::StageOptions& wounds) {
    // The team is built anew from the role's formation, so a hero swapped in since the last fight
    // has no entry in life() and gets no adjustment. Entries are keyed by hero id, while the
    // simulation wants a guid made of group and place; that lets both sides share one StageOptions
    // without clashing.
    combat::Team team = warTeamOf(world.role(nameOf(warrior)));
    for (const combat::Team::Member& member : team.role_list)
        if (const auto left = warrior.life().find(member.role.id); left != warrior.life().end())
            wounds.adjustments[combat::guidOf(group, member.idx)].hp = left->second;
    return team;
}

/// What a fight has done to one side.
struct Losses {
    // Sums over the units of a side: life at full, on entering the fight, and at its end.
    double full = 0, before = 0, left = 0;

    // Life regained in a fight doesn't count as a negative loss: 800 before and 900 left give 0.
    double suffered() const { return std::max(before - left, 0.0); }
};

Losses lossesOf(const combat::BattleRecord& record, int group) {
    Losses losses;
    for (const combat::Preview& unit : record.preview) {
        if (combat::groupOf(unit.guid) != group) continue;
        losses.full += unit.max_hp;
        losses.before += unit.comming_hp;
        // Clamped unit by unit, so that one driven down to -50 doesn't take 50 from what its
        // comrades have left.
        losses.left += std::max(unit.left_hp, 0.0);
    }
    return losses;
}

// Stores what life each hero has left under the id by which woundedTeam looks it up, a dead one as
// 0, so that the next fight starts from there. The bars which other players see are then set from
// the same record, with fractions cut off.
void keepWounds(Warrior& warrior, const combat::BattleRecord& record, int group) {
    for (const combat::Preview& unit : record.preview)
        if (combat::groupOf(unit.guid) == group)
            (*warrior.mutable_life())[unit.id] = std::max(unit.left_hp, 0.0);
    const Losses losses = lossesOf(record, group);
    warrior.mutable_shown()->set_max_hp(int64_t(losses.full));
    warrior.mutable_shown()->set_cur_hp(int64_t(losses.left));
}

// ---- Points

int64_t powerOf(World& world, const Warrior& warrior) {
    // Taken from the formation as it is now, not as it was when he joined.
    return formationOf(world.role(nameOf(warrior)), BattleType::GUILD_PVP).power();
}

/// For the share of its life that an opponent of some power has lost.
int64_t damagePoints(const game::Tables& tables, int64_t power, const Losses& losses) {
    // This also keeps a side without units away from the division by its full life below.
    if (losses.suffered() <= 0) return 0;
    // The power picks the row with the base points.
    const auto* worth = tables.all<game::gh_pvp_jifenRow>().first(
        [&](const auto& row) { return row.zl_fd.holds(power); });
    // The share is measured against full life, not against what he brought along: with 1000 full,
    // 600 before and 341 left he has lost 259, which is 25.9 percent and is cut to 25.
    const auto* share = tables.all<game::gh_pvp_xRow>().first([&](const auto& row) {
        return row.section.holds(int64_t(100 * losses.suffered() / losses.full));
    });
    // A cent of 150 and a percent of 25 give 150 * 25 / 100 = 37, the fraction dropped. A power or
    // share that no row holds brings nothing.
    return worth && share ? worth->cent * share->percent / 100 : 0;
}

/// For a run of wins, and for ending the loser's.
int64_t streakPoints(const game::Tables& tables, int64_t own, int64_t ended) {
    int64_t forOwn = 0, forEnded = 0;
    // Each matching row overwrites the one before, so the last match counts and the rows must come
    // in ascending order of times. With rows for 2, 5 and 10 wins, an own streak of 6 earns the
    // l_kill of row 5, and an ended streak of 1 earns nothing.
    for (const game::gh_pvp_kRow& row : tables.all<game::gh_pvp_kRow>()) {
        if (row.times <= own) forOwn = row.l_kill;
        if (row.times <= ended) forEnded = row.zj_kill;
    }
    return forOwn + forEnded;
}

/// Books one side's fight, and gives its points. `beaten` is the player whom it has defeated.
int64_t credit(const World& world, Warrior& warrior, int64_t foesPower, const Losses& foesLosses,
               const Warrior* beaten) {
    // `beaten` is null after a defeat, a fight without a winner or a fight against a guard; then
    // only the damage counts.
    pb::GroupFightRank& score = *warrior.mutable_score();
    int64_t points = damagePoints(world.tables, foesPower, foesLosses);
    if (beaten) {
        // Raised before the points are looked up, so this win is already part of his streak: with
        // 4 behind him he is paid for 5. The loser's streak must still be untouched here.
        warrior.set_streak(warrior.streak() + 1);
        score.set_kill_num(score.kill_num() + 1);
        points += streakPoints(world.tables, warrior.streak(), beaten->streak());
    }
    score.set_total_damage(score.total_damage() + int64_t(foesLosses.suffered()));
    score.set_contribution(score.contribution() + points);
    return points;
}

// ---- Pushes

/// How long a fight is shown to its attacker, with the way there and its combos.
double replayTime(const pb::BattleRecord& record) {
    constexpr double FRAME = 0.1, AROUND_IT = 8;
    // Rounds of 40 and 60 frames make 8 + 0.1 * 100 = 18.
    double time = AROUND_IT;
    for (const auto& round : record.rcd()) time += FRAME * round.frame_list_size();
    return time;
}

// Splits the news by when the attacker gets it. All other listeners get both parts at once, merged
// into one message.
struct FightNews {
    pb::GroupFightBattleNotify wounds;
    pb::GroupFightBattleNotify outcome;  ///< the attacker hears of it when he has seen the fight
};

/// After the attacker's reply, or his screen would give the outcome away. The one who was attacked
/// gets `more` on top.
void tellFight(World& world, const GuildWar& war, const Warrior& attacker,
               const pb::BattleRecord& record, const FightNews& news,
               const Warrior* attacked = nullptr, const pb::GroupFightBattleNotify& more = {}) {
    // Name and message are copied into the callback, since referee may have erased the Warrior
    // before the wait is over.
    const auto tell = [&](const Warrior& listener, double wait, const auto& notify) {
        world.after(wait, [name = nameOf(listener), notify](World& later) {
            later.tell(name, "guild.pvp.battle.notify", notify);
        });
    };
    for (const Warrior& listener : war.fighters()) {
        if (!world.role(nameOf(listener)).online()) continue;
        pb::GroupFightBattleNotify notify = news.wounds;
        // Attacker and attacked are recognised by address, so both must be elements of
        // war.fighters() and not copies.
        if (&listener == &attacker)
            tell(listener, replayTime(record), news.outcome);
        else
            notify.MergeFrom(news.outcome);
        if (&listener == attacked) notify.MergeFrom(more);
        tell(listener, 0, notify);
    }
}

// Copies the bars as they stand, so it belongs after keepWounds, which sets them, and before
// addDeath, which fills the loser's up again.
void addLife(pb::GroupFightBattleNotify& news, const Warrior& warrior) {
    pb::GroupFightLife& life = *news.add_char_list();
    life.set_username(nameOf(warrior));
    life.set_cur_hp(warrior.shown().cur_hp());
    life.set_max_hp(warrior.shown().max_hp());
}

// Reports the streak with which the loser fell, so it must run before addDeath clears it.
void addVictory(pb::GroupFightBattleNotify& news, const GuildWar& war, const Warrior& winner,
                const Warrior& loser) {
    // Camp 1 is the defending side, camp 2 everybody who attacks.
    const auto campOf = [&](const Warrior& warrior) { return defends(war, warrior) ? 1 : 2; };
    pb::GroupFightStreak& streak = *news.mutable_series_killinfo();
    streak.set_win_series_kill_num(winner.streak());
    streak.set_win_camp(campOf(winner));
    streak.set_win_nickname(winner.shown().nickname());
    streak.set_lose_series_kill_num(loser.streak());
    streak.set_lose_camp(campOf(loser));
    streak.set_lose_nickname(loser.shown().nickname());
    // What follows is only for the fall of the defending guild's master; the master of an
    // attacking guild gets no such mention.
    if (!defends(war, loser) || loser.shown().status() != statusOf(GuildOffice::MASTER)) return;
    news.mutable_mdinfo()->set_master_nickname(loser.shown().nickname());
    news.mutable_mdinfo()->set_atker_nickname(winner.shown().nickname());
}

void addDeath(pb::GroupFightBattleNotify& news, const World& world, Warrior& loser) {
    // Carried off first, so that the copy below already shows the cemetery as his field and the
    // time of his revival.
    carryOff(world, loser);
    *news.mutable_change_field_notify()->mutable_role_info() = loser.shown();
}

/// The attacker's reply, as the one who was attacked sees it.
pb::GroupFightBattleNotify mirrored(const World& world, const Warrior& attacker,
                                    const pb::GroupFightBattleResp& resp) {
    // Needs the finished reply: the enemy's points and streak are put in only after replyTo has
    // returned.
    pb::GroupFightBattleNotify notify;
    *notify.mutable_rcd() = resp.rcd();
    notify.set_atker_nickname(attacker.shown().nickname());
    notify.set_atker_icon(attacker.shown().image());
    notify.set_atker_evolve(attacker.shown().evolve());
    notify.set_battle_time(world.now());
    // From here self and enemy change places, as the reply is written from the attacker's point of
    // view.
    notify.set_self_battle_contribution(resp.enemy_battle_contribution());
    notify.set_enemy_battle_contribution(resp.self_battle_contribution());
    notify.set_self_series_kill_times(resp.enemy_series_kill_times());
    notify.set_atker_series_kill_times(resp.self_series_kill_times());
    return notify;
}

// ---- Fights

combat::FightContext contextOf(const World& world) {
    return {.tables = world.tables,
            .total_time = game::roundTime(world.tables, BattleType::GUILD_PVP)};
}

combat::BattleRecord played(const std::unique_ptr<combat::Simulation>& fight) {
    combat::playToEnd(*fight);
    return fight->get_rcd();
}

// Starts the attacker's wait for his next fight and reports it. His streak must have been booked
// by credit before; a defeated attacker still reads the run he had, as it is cleared later.
pb::GroupFightBattleResp replyTo(const World& world, Warrior& attacker,
                                 const combat::BattleRecord& record, int64_t points) {
    attacker.set_next_fight(world.now() + world.tables.constants().GH_PVP_FIGHTTIME);
    pb::GroupFightBattleResp resp;
    resp.set_next_fight_time(attacker.next_fight());
    *resp.mutable_rcd() = combat::toMessage(record);
    resp.set_self_battle_contribution(points);
    resp.set_self_series_kill_times(attacker.streak());
    return resp;
}

}  // namespace

std::vector<Warrior*> foesOf(const World& world, GuildWar& war, const Warrior& warrior) {
    // The pointers lead into the war's own list, so they can be handed to attack, but they don't
    // outlast an erasing by referee. Whether the asking warrior himself has arrived or is alive
    // isn't looked at.
    std::vector<Warrior*> foes;
    for (Warrior& other : *war.mutable_fighters())
        if (defends(war, other) != defends(war, warrior) && fieldOf(other) == fieldOf(warrior) &&
            !isTravelling(world, other) && !isDead(world, other))
            foes.push_back(&other);
    return foes;
}

int64_t guardToFight(const World& world, GuildWar& war, const Warrior& warrior) {
    // The guards belong to the defenders, who therefore get none to fight.
    if (defends(war, warrior)) return 0;
    const pb::GroupGuard* guard = standingGuardian(war, fieldOf(warrior));
    // With the guardian down and one defender present the answer is 0; once that defender has died
    // or gone elsewhere, it is the gate's id.
    if (!guard && foesOf(world, war, warrior).empty()) guard = standingGate(war, fieldOf(warrior));
    return guard ? guard->npc_id() : 0;
}

pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, Warrior& foe) {
    combat::StageOptions wounds;
    const combat::Team left = woundedTeam(world, attacker, ATTACKER, wounds);
    const combat::Team right = woundedTeam(world, foe, ATTACKED, wounds);
    combat::BattleRecord record =
        played(combat::create_role_list_group_pvp(contextOf(world), left, right, wounds));
    record.result.guid = {nameOf(attacker), nameOf(foe)};
    record.result.nickname = {attacker.shown().nickname(), foe.shown().nickname()};
    keepWounds(attacker, record, ATTACKER);
    keepWounds(foe, record, ATTACKED);

    // Both are false when neither side wins. Then the two stay in their field with their wounds,
    // and nobody gains a kill or loses a streak.
    const bool won = record.result.winner == Winner::SIDE_1;
    const bool lost = record.result.winner == Winner::SIDE_2;
    // Each side is paid for what the other has lost, by the other's power. Both bookings come
    // before addDeath, as a winner is also paid for the streak he has ended.
    const int64_t points = credit(world, attacker, powerOf(world, foe), lossesOf(record, ATTACKED),
                                  won ? &foe : nullptr);
    pb::GroupFightBattleResp resp = replyTo(world, attacker, record, points);
    resp.set_enemy_battle_contribution(credit(world, foe, powerOf(world, attacker),
                                              lossesOf(record, ATTACKER),
                                              lost ? &attacker : nullptr));
    resp.set_enemy_nickname(foe.shown().nickname());
    resp.set_enemy_series_kill_times(foe.streak());

    FightNews news;
    addLife(news.wounds, attacker);
    addLife(news.wounds, foe);
    if (won || lost) {
        addVictory(news.outcome, war, won ? attacker : foe, won ? foe : attacker);
        addDeath(news.wounds, world, won ? foe : attacker);
    }
    tellFight(world, war, attacker, resp.rcd(), news, &foe, mirrored(world, attacker, resp));
    return resp;
}

pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, int64_t npc) {
    // `npc` must be one of this war's guards, such as guardToFight gives when it isn't 0, for the
    // result of the search is dereferenced at once.
    pb::GroupGuard& guard = *std::ranges::find(*war.mutable_guards(), npc, &pb::GroupGuard::npc_id);
    combat::StageOptions wounds;
    // stageOf builds the guard with its full life, so what earlier attackers have taken off must
    // be put in here.
    wounds.adjustments[combat::Adjustment::ENEMIES].hp = double(guard.cur_hp());
    const combat::Team team = woundedTeam(world, attacker, ATTACKER, wounds);
    const combat::BattleRecord record = played(combat::create_role_list_group_pve(
        contextOf(world), team, stageOf(world.tables, guard), wounds));
    keepWounds(attacker, record, ATTACKER);
    const Losses losses = lossesOf(record, ATTACKED);
    // Rounded up, because 0 means fallen: 0.3 left is kept as 1, and only a true 0 brings the
    // guard down. The cap keeps the result from going above max_hp.
    guard.set_cur_hp(std::min(guard.max_hp(), int64_t(std::ceil(losses.left))));

    // Here the attacker's own power picks the row for the points. Without a beaten warrior neither
    // streak nor kills grow, even if the guard falls.
    const pb::GroupFightBattleResp resp =
        replyTo(world, attacker, record,
                credit(world, attacker, powerOf(world, attacker), losses, nullptr));
    FightNews news;
    addLife(news.wounds, attacker);
    // That a gate has fallen is news.
    pb::GroupFightLife& life = *(guard.cur_hp() ? news.wounds : news.outcome).add_char_list();
    life.set_npc_id(npc);
    life.set_cur_hp(guard.cur_hp());
    life.set_max_hp(guard.max_hp());
    // After a victory or a fight without a winner the attacker stays in the field with his wounds.
    if (record.result.winner == Winner::SIDE_2) addDeath(news.wounds, world, attacker);
    tellFight(world, war, attacker, resp.rcd(), news);
    return resp;
}

}  // namespace server
