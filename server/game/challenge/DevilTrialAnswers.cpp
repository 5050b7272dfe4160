// The devil trials. Each midnight brings the next weekday's devil, unhurt, and new fights.
#include <algorithm>

#include "app/combat/attributes/StageBoss.h"
#include "app/config/Const.h"
#include "app/config/TimeSpans.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/challenge.pb.h"
#include "proto/fights.pb.h"
#include "proto/server_challenge.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/arena/Rankings.h"
#include "server/game/battle/Fights.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

using game::TRIAL_DAYS;
using game::TRIAL_DIFFICULTIES;

// The mail template for the ranking; its one parameter is the place.
constexpr int64_t RANK_LETTER = 4;

/// Monday is 1.
int weekdayAt(const World& world, int64_t time) {
    return game::mondayFirst(world.clock.calendar(time).weekday);
}
int weekdayOf(const World& world) { return weekdayAt(world, world.now()); }

const saved::DevilTrials::Day& todayOf(const Role& role) {
    return role.state<saved::DevilTrials>().today();
}

saved::DevilTrials::Day& todayOf(Role& role) {
    return *role.state<saved::DevilTrials>().mutable_today();
}

// Walks down from the hardest difficulty to the first that the role's level allows. It stops at 1
// without checking that one, so the result is at least 1 even for a role below its level.
int highestForLevel(const Role& role, int weekday) {
    int difficulty = TRIAL_DIFFICULTIES;
    while (difficulty > 1 && game::trialLevel(role.tables(), difficulty, weekday) > role.level())
        --difficulty;
    return difficulty;
}

/// One above the last that has fallen, as far as the leader's level allows.
int highestOpen(const Role& role, int weekday) {
    // Progress is kept for each weekday by itself. With difficulty 2 beaten on a weekday, 3 is
    // open there if the level allows it; a level good for 2 only leaves it at 2. A weekday without
    // an entry starts at 1.
    const auto& beaten = role.state<saved::DevilTrials>().beaten();
    const int fallen = beaten.contains(weekday) ? int(beaten.at(weekday)) : 0;
    return std::min(fallen + 1, highestForLevel(role, weekday));
}

// Worked out from two counters, so a reset needn't touch the number of fights. If the rules gave 3
// fights a day and 2 for a reset, a role with 3 fights and one reset would have 3 - 3 + 2 = 2
// left.
int64_t fightsLeft(const Role& role) {
    const auto& rules = role.tables().constants();
    return rules.DEVILTRIAL_CHALLENGE_TIMES - todayOf(role).fights() +
           todayOf(role).resets() * rules.DEVILTRIAL_RESET_CHALLENGE_TIMES;
}

int64_t resetsLeft(const Role& role) {
    return role.tables().constants().DEVILTRIAL_RESET_TIMES - todayOf(role).resets();
}

pb::DevilTrial trialOf(const Role& role) {
    pb::DevilTrial trial;
    trial.set_challenge_times(fightsLeft(role));
    trial.set_max_challenge_times(role.tables().constants().DEVILTRIAL_CHALLENGE_TIMES);
    trial.set_perday_reset_times(resetsLeft(role));
    trial.set_next_refresh_time(role.world.clock.today(DAY));
    // Lists the open difficulty for the whole week, while the damage below is today's alone.
    for (int weekday = 1; weekday <= TRIAL_DAYS; ++weekday) {
        pb::DevilTrial::Difficulty& open = *trial.add_difficultyinfos();
        open.set_week_idx(weekday);
        open.set_type(highestOpen(role, weekday));
    }
    for (const auto& [type, damage] : todayOf(role).damage()) *trial.add_devdamageinfos() = damage;
    return trial;
}

// Makes an empty record on first use. The type is written every time, because a fresh map entry
// doesn't know its own difficulty and takeRungs reads it from there.
pb::DevilTrial::Damage& damageOn(saved::DevilTrials::Day& day, int64_t difficulty) {
    pb::DevilTrial::Damage& damage = (*day.mutable_damage())[difficulty];
    damage.set_type(difficulty);
    return damage;
}

void requireOpen(const Role& role, int64_t difficulty) {
    require(difficulty >= 1 && difficulty <= highestOpen(role, weekdayOf(role.world)),
            "This trial isn't open.");
}

pb::DevilTrialGetResp fetch(const Role& role) {
    pb::DevilTrialGetResp resp;
    *resp.mutable_dtinfo() = trialOf(role);
    resp.set_weekidx(weekdayOf(role.world));
    return resp;
}

// The division drops the last digit: 23 above the prefix gives 23 / 10 + 1 = 3.
int difficultyOf(int64_t stage) { return int((stage - game::DEVIL_STATGE_PREFIX) / 10) + 1; }

int64_t lifeOf(const Role& role, int64_t stage) {
    return game::combat::bossOf(role.tables(), stage).life;
}

/// What was reached on the ladder of a weekday's devil and not yet taken; it counts as taken now.
std::vector<game::ItemCount> takeRungs(const game::Tables& tables, pb::DevilTrial::Damage& recorded,
                                       int weekday) {
    std::vector<game::ItemCount> rewards;
    // With rungs at 100, 200 and 300, a mark of 100 and damage of 250, only the rung at 200 is
    // taken. The mark then stands at 200, so a second call gives nothing.
    for (const auto* rung : game::trialLadder(tables, int(recorded.type()))) {
        if (rung->DAMAGE <= recorded.got_reward_damage() || rung->DAMAGE > recorded.damage())
            continue;
        // The mark moves while the loop runs, so the ladder has to come in rising order; a lower
        // rung after a higher one would be passed over.
        recorded.set_got_reward_damage(rung->DAMAGE);
        // A rung without a reward for this weekday still moves the mark.
        if (const game::ItemCount reward = game::trialReward(*rung, weekday); reward.id)
            rewards.push_back(reward);
    }
    return rewards;
}

bool isTrial(int64_t stage) {
    return stage >= game::trialStage(1, 1) &&
           stage <= game::trialStage(TRIAL_DIFFICULTIES, TRIAL_DAYS);
}

void beforeFight(Role& role, int64_t stage) {
    // Fights elsewhere pass through untouched, so only trial stages meet the checks below.
    if (!isTrial(stage)) return;
    const int difficulty = difficultyOf(stage);
    // The stage is built again from its difficulty and today's weekday; another result means that
    // it belongs to a different day.
    require(stage == game::trialStage(difficulty, weekdayOf(role.world)),
            "This devil's day is over.");
    require(fightsLeft(role) > 0, "No fights are left today.");
    requireOpen(role, difficulty);
    require(damageOn(todayOf(role), difficulty).damage() < lifeOf(role, stage),
            "This devil has fallen already.");
}

/// Yesterday's rewards can't be claimed any more: they come with the report.
pb::DevilTrialFightResp settle(Role& role, const pb::DevilTrialFightReq& req) {
    require(isTrial(req.stage_id()), "There is no such trial.");
    const EndedFight fight = endPreparedFight(role, req.stage_id());
    // Taken from when the fight began: one begun late on Sunday and reported on Monday still
    // counts for Sunday's devil.
    const int weekday = weekdayAt(role.world, fight.begun);
    const int difficulty = difficultyOf(req.stage_id());
    saved::DevilTrials& trials = role.state<saved::DevilTrials>();
    // After midnight beginDay has moved the old record to yesterday, so a late report must be
    // written there and doesn't use up one of today's fights.
    saved::DevilTrials::Day& day =
        fight.ofToday ? *trials.mutable_today() : *trials.mutable_yesterday();
    day.set_fights(day.fights() + 1);

    const int64_t life = lifeOf(role, req.stage_id()), dealt = dealtIn(req.rcd());
    pb::DevilTrial::Damage& recorded = damageOn(day, difficulty);
    // Damage adds up over the day's fights. With a life of 1000 and 300 recorded, a lost fight
    // that deals 200 makes 500, while a won one makes 1000 whatever it dealt.
    recorded.set_damage(std::max(recorded.damage() + dealt, isWon(req.rcd()) ? life : 0));
    if (recorded.damage() >= life) {
        // Only ever rises: beating difficulty 2 again after 4 leaves 4. highestOpen reads this to
        // open the next one.
        int64_t& beaten = (*trials.mutable_beaten())[weekday];
        beaten = std::max<int64_t>(beaten, difficulty);
    }
    report(role, {.kind = Deed::DEVIL_TRIAL, .value = dealt});
    pb::DevilTrialFightResp resp;
    // The mark moved along with yesterday's record, so rungs that beginDay has mailed aren't paid
    // again; only those that this fight reached are.
    if (!fight.ofToday) Trade(role, resp).give(takeRungs(role.tables(), recorded, weekday));
    return resp;
}

pb::DevilRewardResp claim(Role& role, const pb::DevilRewardReq& req) {
    // Comes first because damageOn makes a record for whatever difficulty it is given.
    requireOpen(role, req.type());
    const std::vector<game::ItemCount> rewards =
        takeRungs(role.tables(), damageOn(todayOf(role), req.type()), weekdayOf(role.world));
    require(!rewards.empty(), "There is nothing to claim.");
    pb::DevilRewardResp resp;
    Trade(role, resp).give(rewards);
    return resp;
}

pb::DevilResetTimesResp reset(Role& role) {
    require(fightsLeft(role) <= 0, "You still have fights left.");
    require(resetsLeft(role) > 0, "No resets are left today.");
    pb::DevilResetTimesResp resp;
    // Paid before the reset is counted, so a refusal here leaves the counter as it was.
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, game::RESET_DIAMOND);
    todayOf(role).set_resets(todayOf(role).resets() + 1);
    *resp.mutable_dtinfo() = trialOf(role);
    return resp;
}

// ---- The day's ranking

/// Two of three made-up players have fought today, and got some way into a devil of their level.
int64_t madeUpDamage(const Role& role) {
    const int weekday = weekdayOf(role.world), difficulty = highestForLevel(role, weekday);
    // Depends only on level, name and day, so the result stays the same through the day and
    // needn't be stored. For a positive sum the remainder is 0 to 89, and those below 30 sit the
    // day out.
    const int64_t luck = (role.level() * 37 + std::ssize(role.nickname()) * 11 +
                          role.nickname().front() * 7 + role.world.clock.dayId() * 53) %
                         90;
    // The level is checked again because highestForLevel gives 1 even to a role that is too low
    // for it.
    if (luck < 30 || role.level() < game::trialLevel(role.tables(), difficulty, weekday)) return 0;
    const int64_t stage = game::trialStage(difficulty, weekday);
    // Luck of 89 at most, divided by 97, keeps a made-up player short of a full kill: a life of
    // 9700 and luck of 50 give 5000.
    return game::combat::bossOf(role.tables(), stage).life * luck / 97;
}

// Adds up the damage on all of today's difficulties. Made-up players have theirs computed, so both
// kinds can stand in one ranking.
int64_t totalDamage(const Role& role) {
    if (role.madeUp()) return madeUpDamage(role);
    int64_t total = 0;
    for (const auto& [type, recorded] : todayOf(role).damage()) total += recorded.damage();
    return total;
}

void rank(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
    const std::vector<Standing> all = standingsBy(asker.world, totalDamage);
    resp.mutable_deviltrial()->set_rank(placeOf(all, asker));
    for (const Standing& each : pageOf(all, req, resp)) {
        pb::DevilTrialRank::Cell& cell = *resp.mutable_deviltrial()->add_list();
        *cell.mutable_role() = baseInfoOf(*each.role);
        cell.set_damage(each.value);
    }
}

void payRanks(World& world) {
    std::vector<Standing> all;
    for (Role* role : world.roles()) {
        if (role->madeUp() || totalDamage(*role) == 0) continue;
        // The standings are built once, and only when a real player with damage turns up. Made-up
        // players get no mail but do hold places.
        if (all.empty()) all = standingsBy(world, totalDamage);
        const int place = placeOf(all, *role);
        sendMail(*role, {.tempid = RANK_LETTER,
                         .params = {int64_t(place)},
                         .reward = game::trialRankReward(world.tables, place).Item});
    }
}

/// What was left on yesterday's ladders comes by mail.
void beginDay(Role& role) {
    // Goes back one day with wrap-around. In a week of seven days, Monday gives (1 + 7 - 2) % 7 +
    // 1 = 7 and Tuesday gives 7 % 7 + 1 = 1.
    const int yesterday = (weekdayOf(role.world) + TRIAL_DAYS - 2) % TRIAL_DAYS + 1;
    std::vector<game::ItemCount> left;
    // Must run before the records move below, while they are still under today. It also moves
    // their marks, which go along to yesterday.
    for (auto& [type, recorded] : *todayOf(role).mutable_damage())
        std::ranges::copy(takeRungs(role.tables(), recorded, yesterday), std::back_inserter(left));
    mailUnclaimed(role, {.title = "Left on the ladder",
                         .content = "You earned these in yesterday's devil trials and went home "
                                    "without them. The devil would like his ladder back.",
                         .reward = std::move(left)});
    // The exchange leaves an empty record for the new day, which brings back the fights and resets
    // and an unhurt devil. The beaten difficulties lie outside the day's record and stay.
    saved::DevilTrials& trials = role.state<saved::DevilTrials>();
    *trials.mutable_yesterday() = std::exchange(*trials.mutable_today(), {});
}

const Answers devilAnswers{
    {"devil.fetch", fetch},
    {"devil.battle", settle},
    {"devil.reward", claim},
    {"devil.reset", reset},
};

const Ranking devilRanking{game::RankingType::DEVIL_TRIALS, rank};

// The ranks are paid just before the day is over, because totalDamage reads today's records and
// beginDay empties them.
const Hooks devilHooks{BeforeFight{beforeFight}, Daily{DAY - 1, payRanks, true},
                       OnNewDay{beginDay}};

}  // namespace

}  // namespace server
