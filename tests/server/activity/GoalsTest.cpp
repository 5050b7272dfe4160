/*
 * Checks how deeds turn into goals reached and rewards paid. The first test feeds deeds straight
 * into a hand-made goal list and never touches Ann's own activities. The other two go through the
 * world: they report an arena fight, move the clock and then claim by request or read the saved
 * activity state. The order of those calls matters, because the same claim gets another answer at
 * another hour.
 */
#include "app/config/battle/BattleType.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/activity/ActivityStates.h"
#include "proto/activity_claims.pb.h"
#include "server/Served.h"
#include "server/game/activity/ActivityStates.h"
#include "server/game/activity/GoalMeasures.h"
#include "server/game/roles/RaisedRoles.h"

using namespace server;

namespace {

class Goals : public Served {
protected:
    // Puts a single step, number 1, under the goal type, counts the deeds that pass servesGoals,
    // then measures the list against Ann herself. Goals that read her state are settled by that
    // last call, so their cases need no deeds.
    bool reached(int64_t type, const std::vector<int64_t>& para, const std::vector<Deed>& deeds) {
        pb::GoalList goals;
        addStep(goals, type, 1, para);
        for (const Deed& deed : deeds)
            if (servesGoals(deed)) countDeed(goals, deed);
        measureGoals(ann, goals);
        return game::stepOf(game::findGoal(goals, type), 1).waits();
    }
    std::string claimCarnival(int64_t type, int64_t index) {
        pb::CarnivalRewardReq req;
        req.set_type(type);
        req.set_idx(index);
        return ask<pb::CarnivalRewardResp>(session, "activity.carnival.reward", req).result();
    }
};

}  // namespace

TEST_F(Goals, EachIsMeasuredInItsOwnWay) {
    raise(ann, 30);
    const auto coinCat = int64_t(game::BattleType::CAT_COIN);
    const auto rank = [](int64_t place) { return Deed{.kind = Deed::ARENA_FIGHT, .value = place}; };
    // Read after the raise, so that it equals the number of pets she has when the goal is
    // measured.
    const int64_t pets = ann.data().pet_list_size();
    // Type 10 wants place 100 or better: 101 misses, 100 reaches it, and a later 300 doesn't undo
    // that. Type 16 adds 30 and 20 up to 50, while two deeds of value 2 don't reach 3 for type 17.
    // The same 10 coins spent count for type 33 but not for 31.
    const struct {
        int64_t type;
        std::vector<int64_t> para;
        std::vector<Deed> deeds;
        bool reached;
    } cases[] = {
        {10, {100}, {}, false},
        {10, {100}, {rank(101)}, false},
        {10, {100}, {rank(100), rank(300)}, true},
        {16, {50}, {{Deed::CAT_FIGHT, coinCat, 1, 30}, {Deed::CAT_FIGHT, coinCat, 1, 20}}, true},
        {19, {50}, {{Deed::CAT_FIGHT, coinCat, 1, 50}}, false},
        {17, {3}, {{Deed::CAT_BEATEN, coinCat, 1, 2}, {Deed::CAT_BEATEN, coinCat, 1, 2}}, false},
        {31, {10}, {{Deed::SPENT, game::ITEM_COIN_ID, 10}}, false},
        {33, {10}, {{Deed::SPENT, game::ITEM_COIN_ID, 10}}, true},
        {3, {50030008}, {}, true},
        {3, {50110010}, {}, false},
        {38, {0, pets}, {}, true},
        {38, {99, 1}, {}, false},
    };
    // Taken by reference, since the case number in the message is the distance of this element
    // from the start of the array.
    for (const auto& each : cases)
        EXPECT_EQ(reached(each.type, each.para, each.deeds), each.reached)
            << "case " << &each - cases;
}

TEST_F(Goals, ACarnivalsTaskIsPaidOnceAndNotBeforeItsDay) {
    EXPECT_NE(claimCarnival(9, 901), "OK");
    world.attempt([this] { report(ann, {.kind = Deed::ARENA_FIGHT, .value = 500}); });
    // The clock starts at noon, so two days later it is noon again and the task is still refused.
    // Twelve more hours reach midnight, where its day begins.
    pass(2 * DAY);
    EXPECT_EQ(claimCarnival(9, 901), "This task's day hasn't come yet.");
    pass(12 * HOUR);
    EXPECT_EQ(claimCarnival(9, 901), "OK");
    EXPECT_NE(claimCarnival(9, 901), "OK");
    EXPECT_NE(claimCarnival(77, 1), "OK");
}

TEST_F(Goals, AnActivityThatComesBackBeginsAnew) {
    const auto fights = [this] { return activityState(ann).eden().goals(0).entity1().curval(); };
    // The fight is reported in week 2 and counted. In week 10 the count is back at 0, and in week
    // 11 the state has no eden part at all.
    pass(2 * WEEK);
    world.attempt([this] { report(ann, {.kind = Deed::ARENA_FIGHT, .value = 500}); });
    EXPECT_EQ(fights(), 1);
    pass(8 * WEEK);
    EXPECT_EQ(fights(), 0);
    pass(WEEK);
    EXPECT_FALSE(activityState(ann).has_eden());
}
