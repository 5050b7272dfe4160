/*
 * Keeps who stands on which rank of the arena and moves people when a duel is won. The ladder is a
 * map from rank to user name, and a rank missing from it belongs to the plain robot named after
 * that rank. ladderOf fills the map on first use, while rankOf reads it as it is, so duel calls
 * ladderOf before it asks for ranks. A won duel goes through climbTo, which reseats the two sides,
 * and the fight is then stored with each real player who took part.
 */
#include "server/game/arena/Ladder.h"

#include "app/combat/record/Wire.h"
#include "app/config/arena/LadderRules.h"
#include "proto/server_arena.pb.h"
#include "server/game/arena/Robots.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

using game::BattleType;

constexpr int KEPT_FIGHTS = 12;

/// Of the made-up player before whom so many others are stronger.
int seatOf(int stronger, int all) {
    // The level falls evenly from 100 for the strongest to 10 for the weakest: with 3 stronger out
    // of 10 it is 100 - 90 * 3 / 9 = 70. The bounds keep a population of one from dividing by zero
    // and a role below everybody else from falling under 10.
    const double level = 100 - 90.0 * std::min(stronger, all - 1) / std::max(all - 1, 1);
    return std::max(stronger + 1, rankOfLevel(level));
}

const saved::Ladder& ladderOf(World& world) {
    const saved::Ladder& ladder = std::as_const(world).state<saved::Ladder>();
    if (!ladder.holders().empty()) return ladder;
    const std::vector<Role*> players = world.population();
    auto& holders = *world.state<saved::Ladder>().mutable_holders();
    // The position in population() is taken as the number of stronger players, so the seats follow
    // the order of that list.
    for (int i = 0; i < std::ssize(players); ++i)
        holders[seatOf(i, int(players.size()))] = players[size_t(i)]->username();
    return world.state<saved::Ladder>();
}

/// Null for robots and made-up players.
Role* realPlayer(World& world, const std::string& username) {
    Role* role = world.findRole(username);
    return role && !role->madeUp() ? role : nullptr;
}

void seat(World& world, const std::string& username, int rank) {
    (*world.state<saved::Ladder>().mutable_holders())[rank] = username;
    Role* player = realPlayer(world, username);
    if (!player) return;
    pb::Ladder& own = *player->data().mutable_pvp();
    // A smaller rank is a better one, and 0 means that he has had none yet.
    if (own.top_rank() == 0 || rank < own.top_rank()) own.set_top_rank(rank);
    pb::PvpRankChangeNotify notify;
    notify.set_rank_idx(rank);
    player->tell("pvp.rankNotify", notify);
}

pb::PvpFightRecord::Side sideOf(const Role& role) {
    pb::PvpFightRecord::Side side;
    side.set_username(role.username());
    side.set_nickname(role.nickname());
    side.mutable_leader()->set_image(role.data().leader().id());
    side.mutable_leader()->set_evolve(role.data().leader().evolve());
    *side.mutable_pet_list() = petsOf(role, formationOf(role, BattleType::PVP));
    return side;
}

void keep(Role& player, const pb::PvpFightRecord& record, const pb::BattleRecord& rcd) {
    const bool attacked = record.lp().username() == player.username();
    // The record says 1 when the attacker won and 2 when the defender did, so this holds for the
    // winner on either side.
    const bool won = attacked == (record.win() == 1);
    saved::Climber& climber = player.state<saved::Climber>();
    climber.set_wins(climber.wins() + won);

    auto& fights = *player.state<saved::LadderFights>().mutable_fights();
    if (fights.size() >= KEPT_FIGHTS) fights.erase(fights.begin());
    saved::LadderFights::Fight& fight = *fights.Add();
    *fight.mutable_record() = record;
    fight.mutable_record()->set_revenge_flag(!attacked && !won);
    fight.set_rcd(rcd.SerializeAsString());
}

}  // namespace

std::string holderOf(World& world, int rank) {
    const auto& holders = ladderOf(world).holders();
    const auto holder = holders.find(rank);
    return holder == holders.end() ? plainRobotName(rank) : holder->second;
}

int rankOf(const World& world, const std::string& username) {
    const auto& holders = world.state<saved::Ladder>().holders();
    for (const auto& [rank, holder] : holders)
        if (holder == username) return rank;
    const int home = homeOfRobot(username);
    // Seated robots were found above. Any other robot is at home on its own rank until somebody is
    // seated there, and then it is off the ladder.
    return holders.contains(home) ? 0 : home;
}

int suitedRank(const Role& role) {
    const auto powerOf = [](const Role* each) {
        return formationOf(*each, BattleType::PVP).power();
    };
    const std::vector<Role*> players = role.world.population();
    const auto stronger = std::ranges::count_if(
        players, [&](const Role* player) { return powerOf(player) > powerOf(&role); });
    return seatOf(int(stronger), int(players.size()));
}

void climbTo(World& world, const std::string& username, int rank) {
    // The holder's name must be read before anything moves. If 60 climbs to 40, the old holder
    // goes to 60, which also overwrites the climber's old entry. A newcomer leaves no gap, so the
    // old holder gets the next rank below that isn't in the map.
    const std::string pushedDown = holderOf(world, rank);
    int vacant = rankOf(world, username);
    if (vacant == 0) {
        vacant = rank + 1;
        while (ladderOf(world).holders().contains(vacant)) ++vacant;
    }
    if (vacant <= game::LAST_LADDER_RANK) seat(world, pushedDown, vacant);
    seat(world, username, rank);
}

Duel duel(World& world, const std::string& attacker, const std::string& defender) {
    ladderOf(world);
    const Role &left = playerOrRobot(world, attacker), &right = playerOrRobot(world, defender);
    const game::combat::BattleRecord fought = fightOut(left, right);
    const Duel duel{game::combat::toMessage(fought),
                    fought.result.winner == game::combat::Winner::SIDE_1};

    // A newcomer comes from the foot of the ladder; nobody climbs by beating a special robot.
    const int own = rankOf(world, attacker), other = rankOf(world, defender);
    const int from = own ? own : game::LAST_LADDER_RANK;
    if (duel.won && other != 0 && (other < from || own == 0)) climbTo(world, attacker, other);

    pb::PvpFightRecord record;
    record.set_rcd_guid(world.nextGuid());
    record.set_create_time(world.now());
    *record.mutable_lp() = sideOf(left);
    *record.mutable_rp() = sideOf(right);
    // These are the ranks from before the climb: when 60 beats 40, the record says 60 and 40,
    // though the two have swapped by now.
    record.set_rank_lp(from);
    record.set_rank_rp(other ? other : from);
    record.set_win(duel.won ? 1 : 2);
    for (const std::string& username : {attacker, defender})
        if (Role* player = realPlayer(world, username)) keep(*player, record, duel.rcd);
    return duel;
}

}  // namespace server
