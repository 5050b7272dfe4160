// The activities that rank the players: by power, by recharges, and by the score of their summons.
#include <algorithm>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/activity/Activity_Qiang.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/activity_offers.pb.h"
#include "proto/server_activity.pb.h"
#include "proto/server_offers.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/ActivityStates.h"
#include "server/game/arena/Rankings.h"
#include "server/game/goods/Draws.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

using namespace game::activity_kind;
using game::Activity_Qiang_JifenRow;
using Board = saved::ActivityBoard;
using Parts = pb::ActivityState;
using Standings = std::vector<Standing>;

// How many players of a score ranking are sent. The asker's own place is counted over the whole
// list all the same.
constexpr size_t LISTED = 10;

// ---- Scores

/// Behind those who have reached as much earlier.
void setScore(Board& board, const std::string& username, int64_t score) {
    auto& entries = *board.mutable_entries();
    // A player must stand on a board once, so the old entry goes before the new one is added.
    entries.erase(
        std::remove_if(entries.begin(), entries.end(),
                       [&](const Board::Entry& each) { return each.username() == username; }),
        entries.end());
    // Added at the end and sorted stably, the entry lands behind its equals: with A at 300 and B
    // at 200, a C who reaches 300 makes the order A, C, B. Setting an unchanged score again would
    // therefore also move a player behind those level with him.
    Board::Entry& entry = *entries.Add();
    entry.set_username(username);
    entry.set_score(score);
    std::ranges::stable_sort(entries, std::greater(), &Board::Entry::score);
}

/// The strongest made-up players take part, so that there is somebody to beat.
void addRivals(World& world, Board& board, int kind) {
    constexpr int RIVALS = 8;
    const int64_t least =
        kind == SCORE_RANK ? 0 : world.tables.constants().ACTIVITY_RECHARGE_RANK_MIN_VALUE;
    const int64_t step = kind == SCORE_RANK ? 20 : 250;
    // The scores grow with the square of the rival's number: 20, 80, 180 and so on up to 1280 for
    // summons. For recharges they start 250 above the minimum and end 16000 above it. players[0]
    // gets the highest, and the population must hold at least eight.
    const std::vector<Role*> players = world.population();
    for (int rival = 1; rival <= RIVALS; ++rival)
        setScore(board, players[size_t(RIVALS - rival)]->username(), least + step * rival * rival);
}

/// That of the running activity of a kind.
Board& boardOf(World& world, int kind) {
    const ActivityRun run = currentRun(world, kind).value_or(ActivityRun());
    // There is one board for each kind, and the start of the run tells whether it is still the
    // right one, since the same activity may come back under its old id. A new run wipes the board
    // and brings in the rivals. With nothing running, id and start are 0 and the board stays
    // empty.
    Board& board = (*world.state<saved::ActivityBoards>().mutable_running())[kind];
    if (board.start() == run.start) return board;
    board.Clear();
    board.set_id(run.id);
    board.set_start(run.start);
    if (run.id) addRivals(world, board, kind);
    return board;
}

Standings standingsOf(World& world, const Board& board, int64_t least = 0) {
    Standings standings;
    // Keeps the board's order, which is already from best to worst, and passes over players who
    // are no longer found as well as scores below `least`.
    for (const Board::Entry& entry : board.entries())
        if (const Role* role = world.findRole(entry.username()); role && entry.score() >= least)
            standings.push_back({role, entry.score()});
    return standings;
}

Standings standingsIn(World& world, int kind) {
    const game::Const& constants = world.tables.constants();
    if (kind == SCORE_RANK) return standingsOf(world, boardOf(world, kind));
    if (kind == RECHARGE_RANK)
        return standingsOf(world, boardOf(world, kind), constants.ACTIVITY_RECHARGE_RANK_MIN_VALUE);
    // Power has no board. It is worked out from the formations when somebody asks, and anything
    // under the minimum counts as 0.
    return standingsBy(world, [&](const Role& role) {
        const int64_t power = formationOf(role).power();
        return power >= constants.ACTIVITY_POWER_RANK_MIN_VALUE ? power : 0;
    });
}

// ---- Power and recharges

void rankPower(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
    const Standings all = standingsIn(asker.world, POWER_RANK);
    pb::RoleRank& ranking = *resp.mutable_rolepower_actvy();
    // The place is taken from the whole list, while only the requested page of it is sent.
    ranking.set_rank(placeOf(all, asker));
    for (const Standing& each : pageOf(all, req, resp))
        *ranking.add_role_list() = baseInfoOf(*each.role);
}

/// The cards show a snapshot's power, so the diamonds take its place.
void rankRecharges(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
    const Standings all = standingsIn(asker.world, RECHARGE_RANK);
    pb::RechargeRank& ranking = *resp.mutable_recharge_actvy();
    ranking.set_rank(placeOf(all, asker));
    // The player's own sum comes from his state and not from the board, so he sees it even while
    // it is too small to be ranked.
    ranking.set_recharge_count(
        activityState(asker.world.role(asker.username())).recharge_rank_record().count());
    for (const Standing& each : pageOf(all, req, resp)) {
        // The assignment yields its left side, so `listed` is the message inside the list and not
        // a copy. That is why the next line can still change the power that is sent.
        pb::RoleBaseInfo& listed = *ranking.add_list()->mutable_role() = baseInfoOf(*each.role);
        listed.mutable_snap()->set_power(each.value);
    }
}

void countRecharge(Role& role, const Deed& deed) {
    if (deed.kind != Deed::RECHARGE || !runningActivity(role.world, RECHARGE_RANK)) return;
    // The sum is kept with the player from the first recharge on, but reaches the board only at
    // the minimum. If that were 500, a recharge of 300 would leave no entry, and a further 250
    // would enter the player with 550.
    Parts::Counter& sum = *activityState(role).mutable_recharge_rank_record();
    sum.set_count(sum.count() + deed.count);
    if (sum.count() >= role.tables().constants().ACTIVITY_RECHARGE_RANK_MIN_VALUE)
        setScore(boardOf(role.world, RECHARGE_RANK), role.username(), sum.count());
}

// ---- Summons

auto tiersOf(const Role& role, int64_t activity) {
    // beginScore() and takeTiers() pair these rows with the saved tiers by position, so both have
    // to select them in this one way.
    return role.tables()
        .all<Activity_Qiang_JifenRow>()
        .having<&Activity_Qiang_JifenRow::Activity_ID>(activity);
}

void beginScore(Role& role, Parts& state, int64_t activity) {
    state.mutable_qiang_jifen()->set_activity_id(activity);
    // The thresholds are copied into the player's state, and takeTiers() measures the score
    // against that copy.
    Parts::ScoreRank::Score& score = *state.mutable_qiang_jifen()->mutable_qjifen();
    for (const auto* tier : tiersOf(role, activity))
        score.add_reward_list()->set_needpoint(tier->Score);
}

void grantFreeDraw(Role& role, Parts& state) {
    Parts::ScoreRank::Score& score = *state.mutable_qiang_jifen()->mutable_qjifen();
    // A time of 0 means that a free summon is waiting. summon() puts a moment here, and this turns
    // it back to 0 once that moment has come.
    if (score.next_chou_time() <= role.now()) score.set_next_chou_time(0);
}

pb::QiangJiFenRank rankingOf(const Standings& all, const Role& asker) {
    pb::QiangJiFenRank ranking;
    ranking.set_selfrank(placeOf(all, asker));
    // first() must not ask for more than there is: of 25 standings 10 are listed, of 3 all three.
    for (const Standing& each : std::span(all).first(std::min(all.size(), LISTED))) {
        pb::QiangJiFenRank::Cell& cell = *ranking.add_list();
        cell.set_point(each.value);
        *cell.mutable_role() = baseInfoOf(*each.role);
    }
    return ranking;
}

// Reads the player's state and the board as they are at the time of the call, so it belongs after
// every change that the reply should show.
template <class Response>
Response withScores(Role& role, Response resp) {
    *resp.mutable_qjifen() = activityState(role).qiang_jifen();
    *resp.mutable_rankinfo() = rankingOf(standingsIn(role.world, SCORE_RANK), role);
    return resp;
}

pb::ActvyQiangJiFenGetResp getScores(Role& role) {
    requireRunning(role, SCORE_RANK);
    return withScores(role, pb::ActvyQiangJiFenGetResp());
}

pb::ActvyQiangJiFenSummonResp summon(Role& role, const pb::ActvyQiangJiFenSummonReq& req) {
    constexpr int POINTS_A_DRAW = 10;
    const auto& pools =
        role.tables().get<game::Activity_QiangRow>(requireRunning(role, SCORE_RANK));
    const bool one = req.type() == int(game::ScoreDraw::ONE);
    require(one || req.type() == int(game::ScoreDraw::TEN), "There is no such summon.");
    const int draws = one ? 1 : 10;

    Parts::ScoreRank::Score& score = *activityState(role).mutable_qiang_jifen()->mutable_qjifen();
    // One summon brings 10 points and ten bring 100, whether free or paid.
    score.set_point(score.point() + draws * POINTS_A_DRAW);
    // The board takes the new total and not the points just won, since setScore() replaces the old
    // entry. If this is the first look at the board in a run, boardOf() fills in the rivals
    // beforehand.
    setScore(boardOf(role.world, SCORE_RANK), role.username(), score.point());

    pb::ActvyQiangJiFenSummonResp resp;
    Trade trade(role, resp);
    if (req.is_free()) {
        // Only a single summon can be free. Asking for ten with the free flag set is refused and
        // not charged instead.
        require(one && score.next_chou_time() == 0, "Today's free summon is used up.");
        score.set_next_chou_time(role.world.clock.today(DAY));
    } else {
        trade.take(game::ITEM_DIAMOND_ID, game::scoreDrawPrice(game::ScoreDraw(req.type())));
    }
    // A single summon uses Free_Pool even when it was paid for.
    const int64_t lottery = one ? pools.Free_Pool : pools.TenPick_Pool;
    // The lottery is drawn once for either type, so it is the pool that settles what a summon of
    // ten yields.
    for (const game::ItemCount& thing : game::drawLottery(role.tables(), lottery, rollDice))
        *resp.add_reslist() = giveDrawn(role, trade, thing);
    // On top of what was drawn comes one of this item for each draw, so ten for a summon of ten.
    trade.give(role.tables().constants().JIFEN_SHOP_PET_COST_ITEM, draws);
    report(role, {Deed::SUMMON, 0, draws});
    return withScores(role, std::move(resp));
}

/// What the score has earned in a tier, from 1, or in all of them, for 0.
std::vector<game::ItemCount> takeTiers(const Role& role, Parts& state, int64_t activity,
                                       int64_t wanted) {
    constexpr int TAKEN = 1;
    const auto tiers = tiersOf(role, activity);
    Parts::ScoreRank::Score& score = *state.mutable_qiang_jifen()->mutable_qjifen();
    std::vector<game::ItemCount> rewards;
    // The saved tiers and the table are walked side by side. Taking the shorter length keeps the
    // index valid in both if the table has changed since the run began for this player.
    for (int i = 0; i < std::min<int>(score.reward_list_size(), int(tiers.size())); ++i) {
        Parts::ScoreRank::Reward& tier = *score.mutable_reward_list(i);
        if (wanted != 0 && wanted != i + 1) continue;
        // With tiers at 100, 300 and 600, a score of 350 and the first one already taken, asking
        // for 0 pays the second alone, and asking for 3 pays nothing.
        if (tier.state() == TAKEN || tier.needpoint() > score.point()) continue;
        // Marked in the same pass that collects the reward, so a second call cannot pay the tier
        // again.
        tier.set_state(TAKEN);
        std::ranges::copy(tiers[size_t(i)]->Reward, std::back_inserter(rewards));
    }
    return rewards;
}

pb::ActvyQiangJiFenRewardResp payTiers(Role& role, const pb::ActvyQiangJiFenRewardReq& req) {
    const int64_t activity = requireRunning(role, SCORE_RANK);
    Parts& state = activityState(role);
    const std::vector<game::ItemCount> rewards = takeTiers(role, state, activity, req.idx());
    // An empty list covers a tier not yet reached, one already taken and a number that does not
    // exist, so all of them get the same refusal.
    require(!rewards.empty(), "No such reward is waiting.");

    pb::ActvyQiangJiFenRewardResp resp;
    *resp.mutable_data() = state.qiang_jifen();
    Trade(role, resp).give(rewards);
    return resp;
}

/// The world is older than its first player: others have summoned before.
pb::ActvyQiangJiFenGetPreRankResp getLastScores(Role& role) {
    Board& last = *role.world.state<saved::ActivityBoards>().mutable_last_scores();
    // payRanking() puts the board of a finished run here. Until then the rivals stand in, and as
    // they are saved, later requests show the same list.
    if (last.entries().empty()) addRivals(role.world, last, SCORE_RANK);
    pb::ActvyQiangJiFenGetPreRankResp resp;
    *resp.mutable_rankinfo() = rankingOf(standingsOf(role.world, last), role);
    return resp;
}

// ---- The end of a run

std::vector<game::ItemCount> prizeOf(const World& world, int64_t activity, int place) {
    // Score rankings have a prize table of their own, and the other kinds go through
    // rankingReward().
    if (game::activityKind(activity) != SCORE_RANK)
        return game::rankingReward(world.tables, activity, place);
    const auto* band =
        world.tables.all<game::Activity_Qiang_PaimingRow>().first([&](const auto& row) {
            // Both ends count: a band from 4 to 10 pays the 4th and the 10th. A place outside all
            // bands gets an empty list, and payRanking() then sends no letter.
            return row.Activity_ID == activity && row.Rank_Bottom <= place && place <= row.Rank_Top;
        });
    return band ? band->Reward : std::vector<game::ItemCount>();
}

void payRanking(World& world, int kind) {
    constexpr int64_t LETTER = 6;
    const ActivityRun next = currentRun(world, kind).value_or(ActivityRun());
    int64_t ended = 0;
    Standings standings;
    {
        // For the length of this block the clock stands one second back, so currentRun() tells
        // what was running just before. A run is thus noticed only if this is called right as it
        // ends.
        const Clock::Stop lastSecond(world.clock, double(world.now() - 1));
        const std::optional<ActivityRun> run = currentRun(world, kind);
        // Nothing has ended if nothing ran a second ago or if that same run still goes on. Id and
        // start are both compared, since an activity may be followed by a new run of itself.
        if (!run || (run->id == next.id && run->start == next.start)) return;
        ended = run->id;
        // Must happen while the clock is set back: boardOf() goes by the current run, and at the
        // real time it would wipe the board of the run that has just ended.
        standings = standingsIn(world, kind);
        // Kept for getLastScores() before the next run clears the board.
        if (kind == SCORE_RANK)
            *world.state<saved::ActivityBoards>().mutable_last_scores() = boardOf(world, kind);
    }
    int64_t place = 0;
    // The place goes up with every standing, prize or not, so a gap between two bands does not
    // shift those behind it. It has already been raised when it is written into the letter.
    for (const Standing& each : standings)
        if (const auto prize = prizeOf(world, ended, int(++place)); !prize.empty())
            sendMail(world.role(each.role->username()),
                     {.tempid = LETTER, .params = {place}, .reward = prize});
}

void payRankings(World& world) {
    // currentRun() would set the first day if it is still missing. Leaving here keeps a mere
    // midnight from opening the calendar, and with no first day no run can have ended.
    if (!std::as_const(world).state<saved::ActivityCalendar>().has_opened()) return;
    for (const int kind : {POWER_RANK, RECHARGE_RANK, SCORE_RANK}) payRanking(world, kind);
}

const Ranking power{game::RankingType::ACTIVITY_POWER, rankPower},
    recharges{game::RankingType::ACTIVITY_RECHARGES, rankRecharges};

// Ranking by power is not listed, as it keeps nothing in the player's state. The score ranking
// hands over all tiers that were earned but not claimed, by asking takeTiers() for 0.
const ActivityKinds rankedKinds{
    {.kind = RECHARGE_RANK,
     .clear = &Parts::clear_recharge_rank_record,
     .begin = withActivityId<&Parts::mutable_recharge_rank_record>},
    {.kind = SCORE_RANK,
     .clear = &Parts::clear_qiang_jifen,
     .takeUnclaimed = [](Role& role, Parts& state,
                         int64_t id) { return takeTiers(role, state, id, 0); },
     .begin = beginScore,
     .update = grantFreeDraw},
};

const Answers scoreRankAnswers{
    {"activity.scorerank.get", getScores},
    {"activity.scorerank.summon", summon},
    {"activity.scorerank.getreward", payTiers},
    {"activity.scorerank.getlast", getLastScores},
};

// Midnight suits payRankings(), which compares now with the second before and so catches the runs
// that end with the day.
const Hooks rankingHooks{OnDeed{countRecharge}, Daily{MIDNIGHT, payRankings, true}};

}  // namespace

}  // namespace server
