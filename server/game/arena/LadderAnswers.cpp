/*
 * Answers the client's arena requests and runs what the arena does by the clock. A player's saved
 * Climber holds his list of opponents, the day's counts of fights, purchases and refreshes, and
 * the start of his rest. The list is drawn by chooseTargets and stays valid while the player and
 * those listed keep their ranks; fight accepts just an opponent from such a list. Both fight and
 * revenge go through attack, which leaves the duel and any change of rank to the ladder. endDay
 * pays the daily prize and clears the day's counts and points.
 */
#include <cmath>
#include <set>

#include "app/config/arena/LadderRules.h"
#include "app/config/arena/PVP_Reward.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "proto/fights.pb.h"
#include "proto/server_arena.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/arena/Ladder.h"
#include "server/game/arena/Rankings.h"
#include "server/game/arena/Robots.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

using game::BattleType;
using saved::Climber;
using Targets = google::protobuf::RepeatedPtrField<pb::LadderTarget>;

constexpr int ON_SHOW = 10, ABOVE = 4, LISTED_BEST = 50;
// Counted over the day's refreshes, so the third, the sixth and so on bring one.
constexpr int REFRESHES_FOR_A_SPECIAL_ROBOT = 3;
constexpr int64_t DAILY_PRIZE_LETTER = 2;
constexpr int64_t CLOCK_SLACK = 2;  // the client's rest may end a moment sooner
constexpr const char* MOVED = "The ladder has moved. Look for your opponent again.";

int rankOf(const Role& role) { return server::rankOf(role.world, role.username()); }

// ---- Opponents

/// Four above the player, from close by to as strong as he is, and one below; near the top more of
/// those below.
std::set<int> ranksInReach(const Role& role) {
    // Somebody without a rank looks for opponents as if he stood on the last one.
    const int own = rankOf(role), from = own ? own : game::LAST_LADDER_RANK;
    // The best rank within reach is the suited one, held between an eighth and six tenths of his
    // own. From rank 100, a suited rank of 5 becomes 12.5, 30 stays, and 200 becomes 60, so even a
    // weak team is shown somebody above it. It is at least 1 because no rank is better.
    const double boldest =
        std::max(std::clamp<double>(suitedRank(role), from / 8.0, from * 0.6), 1.0);
    const auto edge = [&](int band) {
        // The edges grow by an equal factor, which makes the bands wider towards the player. From
        // 12.5 to 100 they are 12, 21, 35, 59 and 100, and one rank is rolled for each band
        // between them.
        return int(boldest * std::pow(from / boldest, double(band) / ABOVE));
    };
    std::set<int> ranks;
    for (int band = 0; band < ABOVE; ++band)
        ranks.insert(edge(band) + rollDice(std::max(edge(band + 1) - edge(band), 1)));
    // Near the top the bands are so narrow that rolls may coincide or hit the player himself. The
    // first loop then fills up to four from the ranks just above him, and the second goes on below
    // him to five in all: rank 3 has two above and gets three below.
    ranks.erase(own);
    for (int rank = from - 1; rank >= 1 && ranks.size() < ABOVE; --rank) ranks.insert(rank);
    for (int rank = from + 1 + rollDice(from / 10 + 1);
         rank <= game::LAST_LADDER_RANK && ranks.size() <= ABOVE; ++rank)
        ranks.insert(rank);
    return ranks;
}

void addTarget(Climber& climber, int rank, const std::string& username, bool attack) {
    Climber::Target& target = *climber.add_targets();
    target.set_rank(rank);
    target.set_username(username);
    target.set_attack(attack);
}

// Draws the list from the ranks in reach, the first ten and the player's own, but just those in
// reach may be attacked. The set keeps the ranks ascending, which addSpecialRobot relies on. The
// player's rank is stored too, so that a later move of his makes the list stale.
void chooseTargets(Role& role) {
    const std::set<int> inReach = ranksInReach(role);
    std::set<int> shown = inReach;
    for (int rank = 1; rank <= ON_SHOW; ++rank) shown.insert(rank);
    if (rankOf(role)) shown.insert(rankOf(role));

    Climber& climber = role.state<Climber>();
    climber.clear_targets();
    climber.set_listed_at_rank(rankOf(role));
    for (const int rank : shown)
        addTarget(climber, rank, holderOf(role.world, rank), inReach.contains(rank));
}

/// The strongest that the player's level is up to. It is listed below him, so that the client
/// expects no new rank from it.
void addSpecialRobot(Role& role) {
    const game::SprobotRow* chosen = nullptr;
    for (const game::SprobotRow& robot : role.tables().all<game::SprobotRow>())
        if (robot.LEVEL <= role.level() && (!chosen || robot.LEVEL > chosen->LEVEL))
            chosen = &robot;
    // An unranked player gets none, and neither does one below the level of every special robot.
    if (!chosen || rankOf(role) == 0) return;
    Climber& climber = role.state<Climber>();
    // The last target has the largest rank, and the player's own is among those listed, so one
    // more is surely below him: after 63 the robot is shown at 64. chooseTargets must have run
    // just before, as it clears the list.
    addTarget(climber, climber.targets().rbegin()->rank() + 1, specialRobotName(chosen->ID), true);
}

// A special robot holds no rank on the ladder, so it can't lose its place. Anybody else must still
// be the holder of the rank he was listed at.
bool stillStands(const Role& role, const Climber::Target& target) {
    return game::robotOf(role.tables(), target.username()) ||
           holderOf(role.world, target.rank()) == target.username();
}

/// Null when the player's list has nobody of that name there, or when one of the two has moved.
const Climber::Target* findTarget(const Role& role, int64_t rank, const std::string& username) {
    const Climber& climber = role.state<Climber>();
    if (climber.listed_at_rank() != rankOf(role)) return nullptr;
    for (const Climber::Target& target : climber.targets())
        if (target.rank() == rank && target.username() == username && stillStands(role, target))
            return &target;
    return nullptr;
}

/// Chosen anew when somebody has moved.
Targets targetsOf(Role& role) {
    const Climber& climber = role.state<Climber>();
    const auto stands = [&](const Climber::Target& target) { return stillStands(role, target); };
    // A list that is still good is kept, so asking again doesn't draw other opponents for free. A
    // new draw also drops a special robot that was on the old list.
    if (climber.targets().empty() || climber.listed_at_rank() != rankOf(role) ||
        !std::ranges::all_of(climber.targets(), stands))
        chooseTargets(role);

    Targets targets;
    for (const Climber::Target& target : climber.targets()) {
        pb::LadderTarget& listed = *targets.Add();
        listed.set_rank_idx(target.rank());
        listed.set_attack(target.attack());
        *listed.mutable_data() = baseInfoOf(playerOrRobot(role.world, target.username()));
    }
    return targets;
}

/// The client may still hold yesterday's points.
void tellScore(const Role& role, pb::ResourceSync& sync) {
    pb::ResourceSync::Amount& score = *sync.add_cost_list()->mutable_item();
    score.mutable_item()->set_id(game::ITEM_PVPSCORE_ID);
    score.set_cur_value(role.data().pvp().score());
}

/// A clock that is set back ends the rest.
int64_t restingSince(const Role& role) {
    const int64_t since = role.state<Climber>().resting_since();
    // With 0 as the start, restLeft comes out far below zero and the next fight is allowed.
    return since > role.now() ? 0 : since;
}

pb::PvpGetTargetResp getList(Role& role, const pb::PvpGetTargetReq& req) {
    Climber& climber = role.state<Climber>();
    pb::PvpGetTargetResp resp;
    if (req.refresh() == 1) {
        // The price depends on the refreshes already made today, so it is taken before the count
        // goes up.
        Trade(role, resp)
            .take(game::ITEM_DIAMOND_ID,
                  game::opponentRefreshPrice(role.tables(), climber.refreshes()));
        climber.set_refreshes(climber.refreshes() + 1);
        chooseTargets(role);
        // This follows chooseTargets, which would otherwise clear the robot away again.
        if (climber.refreshes() % REFRESHES_FOR_A_SPECIAL_ROBOT == 0) addSpecialRobot(role);
    }
    tellScore(role, *resp.mutable_rsync());
    *resp.mutable_tag_list() = targetsOf(role);
    resp.set_last_stamp(restingSince(role));
    resp.set_fight_num(climber.fights());
    resp.set_pay_num(climber.bought());
    resp.set_refresh_num(climber.refreshes());
    resp.set_rank_idx(rankOf(role));
    return resp;
}

pb::PvpGetTargetDetailResp getDetail(Role& role, const pb::PvpGetTargetDetailReq& req) {
    pb::PvpGetTargetDetailResp resp;
    // With the flag at 1 the client may look at anybody. Otherwise the opponent must be on the
    // player's list, and if he has moved, the answer is the current list in place of the details.
    if (req.pvp_rank_flag() != 1 && !findTarget(role, req.rank_idx(), req.user_name())) {
        *resp.mutable_tag_list() = targetsOf(role);
        return resp;
    }
    const Role& other = playerOrRobot(role.world, req.user_name());
    const pb::Zhenxing& team = formationOf(other, BattleType::PVP);
    pb::PvpRole& detail = *resp.mutable_role_data();
    detail.set_username(other.username());
    detail.set_nickname(other.nickname());
    *detail.mutable_leader() = other.data().leader();
    *detail.mutable_group_data() = other.data().group_data();
    detail.mutable_vip_info()->set_vip_level(other.data().vip_info().vip_level());
    // Victories are counted for real players, so a made-up one shows a number that fits his level:
    // 120 at level 40.
    detail.mutable_pvp()->set_win_times(other.madeUp() ? 3 * other.level()
                                                       : other.state<Climber>().wins());
    *detail.mutable_zhenxing_list()->mutable_pvp() = team;
    *detail.mutable_pet_list() = petsOf(other, team);
    return resp;
}

// ---- Fights

int fightsLeft(const Climber& climber) {
    return game::ladderFightsLeft(climber.fights(), climber.bought());
}

// Zero or less once the rest is over.
int64_t restLeft(const Role& role) {
    return restingSince(role) + game::FIGHT_INTERVEL - role.now();
}

// The part that fight and revenge share; it is a template because their messages are of different
// types. Limits, rest and points are left to the caller.
template <class Response, class Request>
Response attack(Role& role, const Request& req) {
    Response resp;
    *resp.mutable_zhenxing() = takeLineUp(role, BattleType::PVP, req.zhenxing_roleid());
    pb::Ladder& own = *role.data().mutable_pvp();
    // Copied before the duel, because a climb raises the best rank in this same message. The
    // client is sent a best rank just when it has changed.
    const int64_t best = own.top_rank();
    Duel fought = duel(role.world, role.username(), req.user_name());
    *resp.mutable_rcd() = std::move(fought.rcd);
    resp.set_win(fought.won);
    if (own.top_rank() != best) resp.set_top_rank(own.top_rank());
    own.set_total_times(own.total_times() + 1);
    // Asked after the duel, so the deed carries the rank he has now, or 0 if he still has none.
    report(role, {.kind = Deed::ARENA_FIGHT, .value = rankOf(role)});
    return resp;
}

// The conditions are checked before the duel, so a refused request uses up neither a fight nor the
// rest. A defeat counts as a fight, starts the rest and earns points as well. Loot, a new list and
// a later attack by a neighbour come with a victory alone.
pb::PvpFightResp fight(Role& role, const pb::PvpFightReq& req) {
    Climber& climber = role.state<Climber>();
    require(fightsLeft(climber) > 0, "No fights are left today.");
    require(restLeft(role) <= CLOCK_SLACK, "Rest a little before the next fight.");
    const Climber::Target* target = findTarget(role, req.rank_idx(), req.user_name());
    require(target, MOVED);
    require(target->attack(), "That one is out of your reach.");

    auto resp = attack<pb::PvpFightResp>(role, req);
    climber.set_fights(climber.fights() + 1);
    climber.set_resting_since(role.now());
    Trade trade(role, resp);
    trade.give(game::ITEM_PVPSCORE_ID, resp.win() ? game::WIN_SCORE : game::LOSS_SCORE);
    if (!resp.win()) return resp;

    if (const game::SprobotRow* robot = game::robotOf(role.tables(), req.user_name()))
        trade.give(game::drawLotteries(role.tables(), robot->LOOT, rollDice));
    // An attack that is already due keeps its time, so a row of victories doesn't put it off.
    if (!climber.attacked_at()) climber.set_attacked_at(role.now() + 15 * MINUTE);
    chooseTargets(role);
    *resp.mutable_tag_list() = targetsOf(role);
    return resp;
}

/// Of a const or a writable list; refuses when it isn't kept any more.
auto& fightOf(auto& fights, int64_t guid) {
    const auto found =
        std::ranges::find(fights, guid, [](const auto& each) { return each.record().rcd_guid(); });
    require(found != fights.end(), "That fight is forgotten.");
    return *found;
}

// Avenges a lost defence against the one who attacked. It needs no place on the list of opponents,
// uses up none of the day's fights and gives no points.
pb::PvpRevengeResp revenge(Role& role, const pb::PvpRevengeReq& req) {
    auto& fights = *role.state<saved::LadderFights>().mutable_fights();
    pb::PvpFightRecord& lost = *fightOf(fights, req.rcd_guid()).mutable_record();
    require(lost.revenge_flag() == 1 && lost.lp().username() == req.user_name(),
            "There is nothing to avenge.");
    // Cleared before the attack, so each defeat can be avenged once. The attack adds a fight to
    // this same list and may remove the oldest, after which this reference could no longer be
    // relied on.
    lost.set_revenge_flag(0);
    return attack<pb::PvpRevengeResp>(role, req);
}

// Sells one fight at a time, at a price that depends on how many were bought today. The rest is
// ended too, so that the new fight can start at once.
pb::PvpPayResp buyFight(Role& role, const pb::PvpPayReq&) {
    Climber& climber = role.state<Climber>();
    require(fightsLeft(climber) == 0, "You still have a fight left.");
    pb::PvpPayResp resp;
    Trade(role, resp)
        .take(game::ITEM_DIAMOND_ID, game::extraFightPrice(role.tables(), climber.bought()));
    climber.set_bought(climber.bought() + 1);
    climber.clear_resting_since();
    resp.set_new_pay_num(climber.bought());
    return resp;
}

pb::PvpResetCDResp endRest(Role& role, const pb::PvpResetCDReq&) {
    pb::PvpResetCDResp resp;
    // A rest that has run out in the meantime costs nothing.
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, restLeft(role) > 0 ? game::RESET_COST : 0);
    role.state<Climber>().clear_resting_since();
    return resp;
}

// ---- Records

pb::PvpFightRecordListResp listRecords(const Role& role, const pb::PvpFightRecordListReq&) {
    pb::PvpFightRecordListResp resp;
    for (const auto& fight : role.state<saved::LadderFights>().fights()) {
        pb::PvpFightRecord& record = *resp.add_list() = fight.record();
        // The current ranks go into the copy that is sent, next to those from the time of the
        // fight. They are 0 for somebody who has left the ladder.
        record.set_cur_rank_lp(server::rankOf(role.world, record.lp().username()));
        record.set_cur_rank_rp(server::rankOf(role.world, record.rp().username()));
    }
    return resp;
}

pb::PvpFightRecordResp getRecord(const Role& role, const pb::PvpFightRecordReq& req) {
    pb::PvpFightRecordResp resp;
    // The fight was stored as bytes by the ladder when it took place.
    resp.mutable_rcd()->ParseFromString(
        fightOf(role.state<saved::LadderFights>().fights(), req.rcd_guid()).rcd());
    return resp;
}

// The request's page is ignored: the answer is the first 50 ranks, robots included.
void rankLadder(const Role& asker, const pb::RankReq&, pb::RankResp& resp) {
    pb::RoleRank& ranking = *resp.mutable_pvp();
    ranking.set_rank(rankOf(asker));
    for (int rank = 1; rank <= LISTED_BEST; ++rank)
        *ranking.add_role_list() =
            baseInfoOf(playerOrRobot(asker.world, holderOf(asker.world, rank)));
}

// ---- Rewards

/// What the day's points have earned for one score, or for all, with 0.
std::vector<game::ItemCount> takeScores(Role& role, int64_t score) {
    pb::Ladder& own = *role.data().mutable_pvp();
    const std::vector<int> claimed(own.score_reward().begin(), own.score_reward().end());
    std::vector<game::ItemCount> rewards;
    for (const game::PVP_ScoreRow& row : role.tables().all<game::PVP_ScoreRow>()) {
        const bool wanted = score == 0 || score == row.Score;
        if (!wanted || !game::canClaimScore(row, own.score(), claimed)) continue;
        own.add_score_reward(row.Score);
        for (const game::ItemCount& reward : row.Reward) game::addItem(rewards, reward);
    }
    return rewards;
}

pb::PvpScoreRewardResp claimScore(Role& role, const pb::PvpScoreRewardReq& req) {
    const std::vector<game::ItemCount> rewards = takeScores(role, req.score_cond());
    require(!rewards.empty(), "There is nothing to claim.");
    pb::PvpScoreRewardResp resp;
    Trade(role, resp).give(rewards);
    return resp;
}

pb::PvpTopRankRewardResp claimRank(Role& role, const pb::PvpTopRankRewardReq& req) {
    const auto& rows = role.tables().all<game::PVP_RankRow>();
    // Checked in full width before the number is narrowed to an int. It counts from 1, so reward 3
    // is rows[2].
    require(req.reward_idx() >= 1 && req.reward_idx() <= int64_t(rows.size()),
            "There is no such reward.");
    const int index = int(req.reward_idx()) - 1;
    pb::Ladder& own = *role.data().mutable_pvp();
    auto& claimed = *own.mutable_top_rank_reward();
    // Gives each row of the table its own mark, unclaimed if new. The list of somebody who never
    // claimed is empty, and reading his mark below needs it filled.
    claimed.Resize(int(rows.size()), 0);
    require(game::canClaimRank(rows[size_t(index)], int(own.top_rank()), claimed[index] == 1),
            "There is nothing to claim.");
    claimed[index] = 1;
    pb::PvpTopRankRewardResp resp;
    Trade(role, resp).give(rows[size_t(index)].REWARD);
    return resp;
}

// ---- By the clock

void endDay(Role& role) {
    if (role.madeUp()) return;
    const int rank = rankOf(role);
    for (const game::PVP_RewardRow& band : role.tables().all<game::PVP_RewardRow>())
        if (band.RANK.holds(rank))
            sendMail(role, {.tempid = DAILY_PRIZE_LETTER, .params = {rank}, .reward = band.ITEM});

    Climber& climber = role.state<Climber>();
    climber.clear_fights();
    climber.clear_bought();
    climber.clear_refreshes();
    if (!std::as_const(role).data().pvp().score()) return;
    mailUnclaimed(role,
                  {.title = "Your points from the ladder",
                   .content = "Points start afresh every day. These are for yesterday's, which "
                              "you never came to claim.",
                   .sender = "The Arena",
                   .reward = takeScores(role, 0)});
    role.data().mutable_pvp()->clear_score();
    role.data().mutable_pvp()->clear_score_reward();
}

/// A while after a player's victory, a robot or a made-up player from near his rank attacks him.
void letNeighboursAttack(World& world) {
    for (Role* role : world.roles()) {
        const int64_t due = std::as_const(*role).state<Climber>().attacked_at();
        if (due == 0 || due > world.now()) continue;
        // Cleared whether or not an attack follows. If the roll finds a real player, or this one's
        // own rank, nothing happens until another victory sets a new time.
        role->state<Climber>().clear_attacked_at();
        // The spread grows with the rank: at 30 it is 12, so the roll is among 25 values counted
        // from 18. The clamp below keeps the result on the ladder.
        const int own = rankOf(*role), spread = own / 3 + 2;
        const int near = own - spread + rollDice(2 * spread + 1);
        const std::string neighbour = holderOf(world, std::clamp(near, 1, game::LAST_LADDER_RANK));
        if (own && playerOrRobot(world, neighbour).madeUp())
            duel(world, neighbour, role->username());
    }
}

const Answers ladderAnswers{
    {"pvp.getList", getList},
    {"pvp.getDetail", getDetail},
    {"pvp.battle", fight},
    {"pvp.revenge", revenge},
    {"pvp.buyFight", buyFight},
    {"pvp.resetFight", endRest},
    {"pvp.getRankRecord", listRecords},
    {"pvp.getRcd", getRecord},
    {"pvp.getScoreReward", claimScore},
    {"pvp.getRankReward", claimRank},
};

const Ranking ladderRanking{game::RankingType::ARENA, rankLadder};

// The check runs every five minutes, so an attack comes up to five minutes after it is due.
const Hooks ladderHooks{OnNewDay{endDay}, Every{5 * MINUTE, letNeighboursAttack}};

}  // namespace

}  // namespace server
