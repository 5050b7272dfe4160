/*
 * Measures the goals of activities in two ways, chosen by goal type. Types in TALLIES advance
 * through `countDeed`, one deed at a time; types in STANDINGS are read off the role by
 * `measureGoals`. That function then marks the steps reached and builds the message for the
 * client, so a deed has to be counted before measuring for its progress to show. A goal built by
 * `addStep` keeps one progress value shared by its steps in `entity1`, or a value for each step in
 * `entity2`.
 */
#include "server/game/activity/GoalMeasures.h"

#include <algorithm>
#include <map>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/battle/BattleType.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/activity/ActivityStates.h"
#include "proto/server_activity.pb.h"
#include "server/game/Role.h"
#include "server/game/heroes/Formations.h"

namespace server {

namespace {

using Goal = pb::GoalList::Goal;
using Step = pb::GoalList::Condition;
namespace goal_type = game::goal_type;

constexpr int STEP_REACHED = 2;

// ---- Goals that count deeds

struct Tally {
    enum Way { TIMES, SUM, HIGHEST, LOWEST };  // of `count`, then of `value`
    // Neither is above 0, which `servesGoals` relies on to tell them from the target of a real
    // deed.
    static constexpr int64_t ANY = 0, OWN_ACTIVITY = -1;

    Deed::Kind deed;
    Way way = TIMES;
    int64_t target = ANY;

    int64_t after(int64_t before, const Deed& done) const {
        switch (way) {
            case TIMES:
                return before + done.count;
            case SUM:
                return before + done.value;
            case HIGHEST:
                return std::max(before, done.value);
            case LOWEST:
                // Here 0 stands for no value yet, so the first deed sets the mark. Ranks of 50, 30
                // and 40 in turn leave 50, 30 and 30.
                return before == 0 ? done.value : std::min(before, done.value);
        }
        return before;
    }
};

constexpr auto COIN_CAT = int64_t(game::BattleType::CAT_COIN),
               EXP_CAT = int64_t(game::BattleType::CAT_EXP),
               RUNNING_CAT = int64_t(game::BattleType::CAT_RUN),
               CAT_LAB = int64_t(game::BattleType::CAT_FRAGMENT);

// Keyed by goal type. Entries that name only a deed add up its `count` for any target. One kind of
// deed may feed several goals: a CAT_FIGHT at COIN_CAT raises type 15 by its `count` and type 16
// by its `value`.
const std::map<int64_t, Tally> TALLIES{
    {4, {Deed::STAGE_WON}},
    {5, {Deed::EQUIP_LEVEL}},
    {6, {Deed::EQUIP_STAR}},
    {9, {Deed::ARENA_FIGHT}},
    {goal_type::ARENA_RANK, {Deed::ARENA_FIGHT, Tally::LOWEST}},
    {11, {Deed::WORLD_BOSS}},
    {12, {Deed::WORLD_BOSS, Tally::SUM}},
    {13, {Deed::DEVIL_TRIAL}},
    {14, {Deed::DEVIL_TRIAL, Tally::SUM}},
    {15, {Deed::CAT_FIGHT, Tally::TIMES, COIN_CAT}},
    {16, {Deed::CAT_FIGHT, Tally::SUM, COIN_CAT}},
    {17, {Deed::CAT_BEATEN, Tally::HIGHEST, COIN_CAT}},
    {18, {Deed::CAT_FIGHT, Tally::TIMES, EXP_CAT}},
    {19, {Deed::CAT_FIGHT, Tally::SUM, EXP_CAT}},
    {20, {Deed::CAT_BEATEN, Tally::HIGHEST, EXP_CAT}},
    {21, {Deed::CAT_FIGHT, Tally::TIMES, RUNNING_CAT}},
    {22, {Deed::CAT_FIGHT, Tally::SUM, RUNNING_CAT}},
    {23, {Deed::CAT_BEATEN, Tally::HIGHEST, RUNNING_CAT}},
    {24, {Deed::LEADER_EVOLVE}},
    {28, {Deed::PET_LEVEL}},
    {30, {Deed::RECHARGE}},
    {goal_type::DIAMONDS_SPENT, {Deed::SPENT, Tally::TIMES, game::ITEM_DIAMOND_ID}},
    {goal_type::CARNIVAL_TASKS, {Deed::GOAL, Tally::TIMES, Tally::OWN_ACTIVITY}},
    {33, {Deed::SPENT, Tally::TIMES, game::ITEM_COIN_ID}},
    {35, {Deed::RUIN_WON}},
    {36, {Deed::SKILL_LEVEL}},
    {39, {Deed::TOWER_FLOOR}},
    {40, {Deed::SUMMON}},
    {goal_type::LOGIN_DAYS, {Deed::LOGIN_DAY}},
    {42, {Deed::COINS_BOUGHT}},
    {43, {Deed::STAMINA_BOUGHT}},
    {46, {Deed::CAT_FIGHT, Tally::TIMES, CAT_LAB}},
    {goal_type::FESTIVAL_TASKS, {Deed::GOAL, Tally::TIMES, Tally::OWN_ACTIVITY}},
};

// ---- Goals that read the role

template <auto trait>
int64_t bestPet(const Role& role, int64_t) {
    // Stays 0 for a role without pets. The unnamed parameter is there to fit `StandingRule::read`.
    int64_t best = 0;
    for (const pb::Pet& pet : role.data().pet_list()) best = std::max(best, (pet.*trait)());
    return best;
}

template <auto trait>
int64_t petsWith(const Role& role, int64_t least) {
    return std::ranges::count_if(role.data().pet_list(),
                                 [least](const pb::Pet& pet) { return (pet.*trait)() >= least; });
}

// Looks at the loose pieces, the leader's seats and the seats of each pet, so moving a piece
// between them doesn't change the result. A seat without a piece reads as protobuf's default of 0
// and can't raise the best.
template <auto trait>
int64_t bestEquip(const Role& role, int64_t) {
    int64_t best = 0;
    const auto weigh = [&](const pb::Equip& equip) {
        best = std::max(best, (equip.data().*trait)());
    };
    for (const pb::Equip& equip : role.data().equip_list()) weigh(equip);
    for (const pb::EquipPos& seat : role.data().leader().equip_list()) weigh(seat.equip());
    for (const pb::Pet& pet : role.data().pet_list())
        for (const pb::EquipPos& seat : pet.equip_list()) weigh(seat.equip());
    return best;
}

int64_t bestQuality(const Role& role, int64_t) {
    return std::max(role.data().leader().evolve(), bestPet<&pb::Pet::evolve>(role, 0));
}

/// 1 or 0, for a stage of the campaign or of a ruin.
int64_t cleared(const Role& role, int64_t stage) {
    // Takes any `place` with a `stage_list`, so one test serves both ruins and fortresses. A stage
    // that is listed but was never passed doesn't count.
    const auto holdsIt = [stage](const auto& place) {
        return std::ranges::any_of(place.stage_list(), [stage](const pb::Stage& each) {
            return each.id() == stage && each.pass_num() > 0;
        });
    };
    const pb::Campaign& map = role.data().pve();
    return std::ranges::any_of(map.relic_list().relics(), holdsIt) ||
           std::ranges::any_of(map.chapter_list(), [&](const pb::Chapter& chapter) {
               return std::ranges::any_of(chapter.fortress_list(), holdsIt);
           });
}

// Counts days, not diamonds: with `least` 100, days of 50, 100 and 300 give 2. Goals with shared
// progress pass 0, so that the amount of a day doesn't matter.
int64_t rechargeDays(const Role& role, int64_t least) {
    return std::ranges::count_if(role.state<saved::RechargeDays>().diamonds(),
                                 [least](const auto& day) { return day.second >= least; });
}

struct StandingRule {
    /// What the parameters of a step are.
    enum Steps { TARGET, STAGE, LEAST_AND_TARGET };

    // `param` is the step's `type_param`, or 0 for goals of the TARGET kind, whose readers ignore
    // it or take it as the lowest bound.
    int64_t (*read)(const Role&, int64_t param);
    Steps steps = TARGET;
};

// Keyed by goal type. TARGET rules read one value for all steps of the goal. The others depend on
// a parameter that may differ from step to step, so each step is read by itself.
const std::map<int64_t, StandingRule> STANDINGS{
    {goal_type::POWER, {[](const Role& role, int64_t) { return formationOf(role).power(); }}},
    {goal_type::LEVEL, {[](const Role& role, int64_t) { return int64_t(role.level()); }}},
    {3, {cleared, StandingRule::STAGE}},
    {7, {bestEquip<&pb::Equip::Data::level>}},
    {goal_type::REFINED_TO, {bestEquip<&pb::Equip::Data::star>}},
    {25, {bestQuality}},
    {26, {bestPet<&pb::Pet::evolve>}},
    {27, {petsWith<&pb::Pet::evolve>, StandingRule::LEAST_AND_TARGET}},
    {29, {bestPet<&pb::Pet::level>}},
    {34, {cleared, StandingRule::STAGE}},
    {37, {[](const Role& role, int64_t) { return role.data().leader().star(); }}},
    {38, {petsWith<&pb::Pet::star>, StandingRule::LEAST_AND_TARGET}},
    {goal_type::RECHARGE_DAYS, {rechargeDays}},
    {goal_type::DAYS_OF_AMOUNT, {rechargeDays, StandingRule::LEAST_AND_TARGET}},
};

/// The deeds that change a standing and that no tally counts.
constexpr Deed::Kind GROWTH[] = {Deed::POWER,      Deed::LEADER_LEVEL, Deed::LEADER_STAR,
                                 Deed::PET_JOINED, Deed::PET_STAR,     Deed::PET_EVOLVE};

/// What was once reached stays reached, though the role may sell the piece or change its team.
void readStanding(const Role& role, Goal& goal) {
    const auto standing = STANDINGS.find(goal.type());
    if (standing == STANDINGS.end()) return;
    const auto raise = [&](auto& holder, int64_t param) {
        // With a best level of 12 stored and only 8 found now, `curval` stays 12.
        holder.set_curval(std::max(holder.curval(), standing->second.read(role, param)));
    };
    if (goal.has_entity1()) return raise(*goal.mutable_entity1(), 0);
    for (Step& step : *goal.mutable_entity2()->mutable_conds()) raise(step, step.type_param());
}

/// False when there is nothing to tell.
bool markReached(Goal& goal, bool again) {
    const bool shared = goal.has_entity1();
    bool any = false;
    for (Step& step : shared ? *goal.mutable_entity1()->mutable_conds()
                             : *goal.mutable_entity2()->mutable_conds()) {
        const int64_t progress = shared ? goal.entity1().curval() : step.curval();
        if (step.state() == STEP_REACHED && !again) continue;
        // Zero never reaches a step. For a LOWEST tally it means that no value has come in, and it
        // must not pass for the best rank.
        if (progress == 0 || !game::reaches(goal.type(), progress, step)) continue;
        step.set_state(STEP_REACHED);
        any = true;
    }
    return any;
}

// Sends the progress of the whole goal, not just of the step that was reached. A goal without
// `entity2` yields an empty list in the loop, so only its shared value is sent.
void describe(const Goal& goal, pb::MsgActivityNotifyNew::Progress& progress) {
    progress.set_type(goal.type());
    if (goal.has_entity1()) progress.mutable_mgoalet1()->set_curval(goal.entity1().curval());
    for (const Step& step : goal.entity2().conds()) {
        auto& own = *progress.add_mgoalet2();
        own.set_idx(step.idx());
        own.set_curval(step.curval());
    }
}

}  // namespace

// Steps of one type gather under a single goal. `para` must not be empty, as its first and last
// values are read.
void addStep(pb::GoalList& goals, int64_t type, int64_t index, std::span<const int64_t> para) {
    Goal* goal = game::findGoal(goals, type);
    if (!goal) (goal = goals.add_goals())->set_type(type);
    const auto standing = STANDINGS.find(type);
    // Types that aren't in STANDINGS, the tallies among them, share one progress value.
    const auto steps = standing == STANDINGS.end() ? StandingRule::TARGET : standing->second.steps;

    Step step;
    step.set_idx(index);
    step.set_state(game::STEP_UNREACHED);
    // A stage step asks for 1 because `cleared` answers 1 or 0, and the stage id goes into
    // `type_param`. For LEAST_AND_TARGET, a `para` of {5, 3} gives a `type_param` of 5 and a
    // `cond` of 3: three pets of at least grade 5, say.
    step.set_cond(steps == StandingRule::STAGE ? 1 : para.back());
    if (steps == StandingRule::TARGET) {
        // Adding a step sets the shared progress back to 0, so the steps of a tally belong in
        // place before its deeds are counted.
        goal->mutable_entity1()->set_curval(0);
        *goal->mutable_entity1()->add_conds() = step;
    } else {
        step.set_type_param(para.front());
        *goal->mutable_entity2()->add_conds() = step;
    }
}

// A coarse test made without a goal list. OWN_ACTIVITY can't be resolved here and passes for any
// target, so a deed may be let through that `countDeed` then counts for no goal.
bool servesGoals(const Deed& deed) {
    return std::ranges::count(GROWTH, deed.kind) > 0 ||
           std::ranges::any_of(TALLIES, [&](const auto& each) {
               const Tally& tally = each.second;
               return tally.deed == deed.kind &&
                      (tally.target <= Tally::ANY || tally.target == deed.target);
           });
}

void countDeed(pb::GoalList& goals, const Deed& deed) {
    for (Goal& goal : *goals.mutable_goals()) {
        const auto found = TALLIES.find(goal.type());
        if (found == TALLIES.end()) continue;
        const Tally& tally = found->second;
        // OWN_ACTIVITY becomes the id of this list's activity: in the list of activity 7, only
        // deeds with target 7 count.
        const int64_t target =
            tally.target == Tally::OWN_ACTIVITY ? goals.activity_id() : tally.target;
        if (tally.deed == deed.kind && (target == Tally::ANY || target == deed.target))
            goal.mutable_entity1()->set_curval(tally.after(goal.entity1().curval(), deed));
    }
}

pb::MsgActivityNotifyNew measureGoals(const Role& role, pb::GoalList& goals, bool again) {
    pb::MsgActivityNotifyNew news;
    news.set_result("OK");
    news.set_activity_id(goals.activity_id());
    for (Goal& goal : *goals.mutable_goals()) {
        // Standings come first, since `markReached` judges by the stored progress. Only goals with
        // a step marked in this call enter `news`, so its list may be empty although the result is
        // "OK".
        readStanding(role, goal);
        if (markReached(goal, again)) describe(goal, *news.add_goal_act_notifys());
    }
    return news;
}

}  // namespace server
