// The mines of the influence war, what they bring in, and the attacks on them and on players.
#include <algorithm>

#include "app/combat/Setups.h"
#include "app/combat/record/Wire.h"
#include "app/config/Const.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "server/game/Dice.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/influence/InfluenceWar.h"

namespace server {

namespace combat = game::combat;

namespace {

constexpr int KEPT_FIGHTS = 12;

// Adds a fight at the end of the player's own saved list. The list grows by one at a time, so
// dropping a single fight at the front is enough to keep it at 12, the newest last.
void keep(Role& player, const pb::IFFightRecord& record, const pb::BattleRecord& rcd) {
    auto& fights = *player.state<saved::InfluenceFights>().mutable_fights();
    saved::InfluenceFights::Fight& fight = *fights.Add();
    *fight.mutable_record() = record;
    *fight.mutable_rcd() = rcd;
    if (fights.size() > KEPT_FIGHTS) fights.erase(fights.begin());
}

// The attacker has to be side 1: any result but a win of that side counts as lost. The ore stays 0
// here; duel fills it in.
InfluenceWar::Outcome outcomeOf(const combat::BattleRecord& fought) {
    return {.won = fought.result.winner == combat::Winner::SIDE_1,
            .rcd = combat::toMessage(fought)};
}

}  // namespace

// ---- Ore and boxes

std::vector<pb::IFMine*> InfluenceWar::mines() const {
    // The pointers lead into the saved war, field mines first, so a change made through them is
    // kept. As kept is a reference, const methods can change what it refers to.
    std::vector<pb::IFMine*> all;
    for (auto* list : {kept.mutable_field_mines(), kept.mutable_world_mines()})
        for (pb::IFMine& mine : *list) all.push_back(&mine);
    return all;
}

double InfluenceWar::outputOf(const Member& member) const {
    const game::Tables& tables = world_.tables;
    int own = 0, rivals = 0;
    // Counts the occupied world mines, the member's faction against the others, for the bonus
    // below. A free mine counts for neither.
    for (const pb::IFMine& mine : kept.world_mines())
        if (mine.has_username()) ++(mine.index() == member.faction() ? own : rivals);
    double held = 0;
    // attackMine leaves a member one mine at most, so held is set and not summed. A mine with a
    // pos is a field mine and gets no bonus.
    for (const pb::IFMine* mine : mines())
        if (mine->username() == member.username())
            held = game::heldMineOutput(
                tables, mine->id(), member.faction(), kept.rule_of_the_day(),
                mine->has_pos() ? 0 : game::worldMineBonus(tables, own, rivals));
    return game::totalOutput(tables, tables.constants().INFLUENCE_BASEPRODUCTION, member.faction(),
                             {member.stages().begin(), member.stages().end()}, held);
}

void InfluenceWar::addOre(Member& member, double ore) const {
    const auto& row = world_.tables.get<game::Influence_UpgradeRow>(factionOf(member).level());
    // Ore above the limit of the faction's level is lost: with a limit of 1000, 950 and 100 more
    // make 1000.
    member.set_ore(std::min<double>(member.ore() + ore, row.MineNum_Limit));
}

void InfluenceWar::addBox(int faction, int64_t mine) const {
    const std::vector<game::ItemCount>& boxes =
        world_.tables.get<game::Influence_MineRow>(mine).Box;
    if (boxes.empty()) return;
    const int64_t box = boxes[size_t(rollDice(int(boxes.size())))].id;
    // Factions are numbered from 1, their list from 0. The first box of a kind starts its count at
    // 1.
    ++(*kept.mutable_factions(faction - 1)->mutable_boxes())[box];
}

// ---- Attacks

int InfluenceWar::attacksLeft(const Member& member) const {
    return game::freeAttacks(world_.tables, kept.rule_of_the_day()) + member.attacks_bought() -
           member.attacks();
}

InfluenceWar::Outcome InfluenceWar::fightGuard(const Member& member,
                                               const game::Stage_InfluenceRow& stage) const {
    const game::Tables& tables = world_.tables;
    const auto fight = combat::create_role_list_influence_pve(
        {.tables = tables, .total_time = game::roundTime(tables, game::BattleType::INFLUENCE_PVP)},
        teamOf(roleOf(member)), stage);
    combat::playToEnd(*fight);
    return outcomeOf(fight->get_rcd());
}

InfluenceWar::Outcome InfluenceWar::duel(const Member& member, const Member& other,
                                         game::MineType target, int prize) {
    const Role &left = roleOf(member), &right = roleOf(other);
    // A fight is worked out only when a real player is in it. Between two made-up ones power
    // decides, a tie goes to the defender, and no record is made.
    const bool watched = !left.madeUp() || !right.madeUp();
    Outcome outcome = watched ? outcomeOf(fightOut(left, right, game::BattleType::PVE))
                              : Outcome{.won = powerOf(member) > powerOf(other)};
    outcome.ore = outcome.won ? prize : 0;
    if (!watched) return outcome;

    // Written from the attacker's side, even in the defender's list: the attacker is lp, and win
    // is 1 when he won. It has to be made before plunder takes the ore, since snapOf and r_num
    // read what the target still has.
    pb::IFFightRecord record;
    record.set_rcd_guid(world_.nextGuid());
    record.set_type(int(target));
    record.set_win(outcome.won ? 1 : 2);
    record.set_l_num(outcome.ore);
    // The defender can't lose more than he has: a prize of 500 against 320.7 ore is noted as 500
    // for the winner and -320 here.
    record.set_r_num(-std::min(outcome.ore, int(other.ore())));
    *record.mutable_lp()->mutable_snap() = snapOf(member);
    *record.mutable_rp()->mutable_snap() = snapOf(other);
    for (const Role* side : {&left, &right})
        if (!side->madeUp()) keep(world_.role(side->username()), record, outcome.rcd);
    return outcome;
}

bool InfluenceWar::mayAttack(const Member& member, const pb::IFMine& mine) const {
    return game::mayAttackMine(world_.tables, mine.id(), mine.index(), member.faction(),
                               factionOf(member).level());
}

// The attempt is counted before the fight, so a defeat uses one up too. Neither attacksLeft nor
// mayAttack is asked here; callers have to do that first.
InfluenceWar::Outcome InfluenceWar::attackMine(Member& member, pb::IFMine& mine) {
    member.set_attacks(member.attacks() + 1);
    Outcome outcome{.won = true};  // a guard lets made-up players in
    if (const Member* holder = find(mine.username()))
        outcome = duel(member, *holder,
                       mine.has_pos() ? game::MineType::FIELD : game::MineType::WORLD, 0);
    else if (!roleOf(member).madeUp())
        outcome = fightGuard(member, *game::guardStageOf(world_.tables, mine.id()));
    if (!outcome.won) return outcome;

    // The former mine is given up before the new one is taken; the other way round, this loop
    // would clear the mine just won.
    for (pb::IFMine* former : mines()) {
        if (former->username() != member.username()) continue;
        former->clear_username();
        former->clear_index();
    }
    mine.set_username(member.username());
    mine.set_index(member.faction());
    return outcome;
}

// Protection ends at protected_until itself: at that very moment the target may be plundered
// again.
bool InfluenceWar::mayPlunder(const Member& member, const Member& target) const {
    return target.faction() != member.faction() && target.protected_until() <= now_;
}

InfluenceWar::Outcome InfluenceWar::plunder(Member& member, Member& target) {
    const game::Tables& tables = world_.tables;
    const game::Plunder prize =
        game::plunder(tables, {.stock = int(target.ore()),
                               .basePercent = tables.constants().INFLUENCE_ROBNUM,
                               .faction = member.faction(),
                               .levelLead = factionOf(member).level() - factionOf(target).level(),
                               .sunday = world_.clock.calendar(now_).weekday == 0,
                               .targetLeads = standings()[0] == target.faction(),
                               .ruleOfTheDay = kept.rule_of_the_day()});
    member.set_attacks(member.attacks() + 1);
    const Outcome outcome = duel(member, target, game::MineType::PLAYER, prize.ore + prize.extra);
    if (!outcome.won) return outcome;
    addOre(member, outcome.ore);
    // The prize may be more than the target has, so his ore stops at 0.
    target.set_ore(std::max(target.ore() - outcome.ore, 0.0));
    target.set_protected_until(now_ + game::PLUNDER_PROTECTION);
    return outcome;
}

}  // namespace server
