/*
 * Plays group battles from the room through the fight to the reward cards, with Bob as a second
 * player who acts by direct requests to the server. Her side runs through real screens, while the
 * course of the fight is read from the pushes streamed to Bob. That stream goes on when her line
 * is cut, so tests can wait for events that she misses and then compare her scene with them.
 * Counters and diamonds are set before the result opens, because they decide which cards it
 * offers.
 */
#include "app/config/goods/ItemIds.h"
#include "app/module/challenge/groupbattle/OnTheWalls.h"
#include "app/module/common/goods/Price.h"
#include "net/Protocols.h"

namespace game::groupbattle {
namespace {

using Phase = server::GroupRoom::Phase;

class GroupFight : public OnTheWalls<Play> {
protected:
    static battle::BattleController& scene() { return node<battle::BattleController>("Battle"); }
    // Also true while the fight still waits for a companion to load; tests that need the waiting
    // over check its text as well.
    static bool isFighting() { return shows("Battle") && scene().timeFlag(); }

    /// The guids of those who did or suffered something in what Bob was streamed.
    template <class Kind>
    std::set<int> whoever(bool (*what)(const Kind&)) const {
        std::set<int> guids;
        for (const server::Push& push : bob.pushes) {
            // Bob gets other pushes too, and only these carry frames. All pushes so far are read
            // again on every call, so the set only grows during a fight, and a leader who acts
            // repeatedly counts once.
            if (push.protocol->keyword != std::string_view("groupbattle.p2pupdate")) continue;
            pb::P2pBattleUpdateNotify notify;
            notify.ParseFromString(push.payload);
            for (const combat::Action& action : combat::parsePvpFrame(notify.frame()).action_list) {
                const auto* done = std::get_if<Kind>(&action.kind);
                if (done && what(*done)) guids.insert(action.guid);
            }
        }
        return guids;
    }
    /// The leaders who have cast a manual skill.
    std::set<int> casters() const {
        return whoever<combat::act::Skill>([](const auto& skill) { return skill.skill_idx != 0; });
    }
    std::set<int> fallen() const {
        return whoever<combat::act::Hit>([](const auto& hit) { return hit.cur_hp == 0; });
    }
    void startWithBob(int64_t level) {
        openRoom(level);
        bobJoins();
        // The room is started only after Bob has joined and is ready.
        bobTogglesReady();
        tap("btn_start");
        tap("btn_confirm");
        ASSERT_TRUE(until(isFighting));
    }
};

TEST_F(GroupFight, FromAQuickJoinThroughTheFightAndItsCardsBackToTheHub) {
    enterInTheEvening();
    openStage(2);
    tap("btn_join");
    tap("btn_ready");
    ASSERT_TRUE(until(isFighting));
    EXPECT_EQ(scene().battle_pos(0)->stance, 2) << "her own of the three leaders";
    wait(3s);
    picture("fight");
    ASSERT_TRUE(until([] { return shows("ShowReward"); }, 9000));
    EXPECT_GE(common::held(ITEM_GROUP_BATTLE_SCORE), 40);
    wait(2s);
    picture("reward");
    back();

    tap("card_3.btn_card");
    EXPECT_EQ(text("card_3.lab_taker"), player().nickname);
    wait(6s);
    picture("cards");
    EXPECT_EQ(std::ranges::count(record().roomInfo->reward_list, "", &GroupBattleRoom::Card::uid),
              3);
    ASSERT_TRUE(until([] { return shows(GROUP_BATTLE); }, 2400));
    settle();
    EXPECT_GT(node("level_2").scaleX(), 0.99);
    // One card of two and one reward of five were used by this fight.
    EXPECT_EQ(text("lab_flips"), "1/2");
    EXPECT_EQ(text("lab_rewards"), "4/5");
    EXPECT_EQ(common::held(ITEM_GROUP_BATTLE_SCORE),
              server::Trade(role()).has(ITEM_GROUP_BATTLE_SCORE));
}

TEST_F(GroupFight, ItWaitsForBothPlayersAndEachLeaderForHisOwnTaps) {
    enterInTheEvening();
    startWithBob(3);
    wait(1s);
    EXPECT_TRUE(says("Waiting for your companions"));
    bobAsks<pb::P2pLoadingFinishResp>("groupbattle.loaded");
    wait(10s);
    // With both players loaded, ten seconds pass without a manual skill: leaders cast these only
    // when tapped.
    EXPECT_THAT(casters(), testing::IsEmpty());

    pb::P2pTouchReq touch;
    // Bob's leader is 102 and hers is 101. The requests with 9 and -1 go first, to see that the
    // fight carries on and still obeys the 1 after them.
    for (const int index : {9, -1, 1}) {
        touch.set_index(index);
        bobAsks<pb::P2pTouchResp>("groupbattle.skill", touch);
    }
    EXPECT_TRUE(until([&] { return casters().contains(102); }, 300));
    wait(3s);
    tap("btn_skill_1");
    EXPECT_TRUE(until([&] { return casters().contains(101); }, 300));
}

TEST_F(GroupFight, ItGoesOnWithoutASlowPlayerAndAcrossALostLine) {
    enterInTheEvening();
    startWithBob(1);
    EXPECT_TRUE(until([] { return says("Waiting for your companions"); }));
    // Bob never reports that he has loaded, so only the passing of time can end the waiting.
    skip(31s);
    EXPECT_TRUE(until([] { return !says("Waiting for your companions"); }));
    EXPECT_EQ(room().phase(), Phase::FIGHTING);
    bob.leave();
    cutLine();
    tap("line_1");
    tap("ConnectAlert.btn_confirm");
    EXPECT_TRUE(until([] { return shows(GROUP_BATTLE_RESULT); }, 9000));
}

TEST_F(GroupFight, WhoeverComesBackKnowsWhomTheFightWaitsFor) {
    const auto awaited = [] { return says("Waiting for your companions"); };
    enterInTheEvening();
    startWithBob(3);
    ASSERT_TRUE(until(awaited));
    cutLine();
    tap("line_1");
    tap("ConnectAlert.btn_confirm");
    // Shorter than the 31 seconds that end the waiting in the test above, so the text must still
    // be there, now shown to a client that missed the start.
    wait(12s);
    EXPECT_TRUE(isFighting() && awaited());

    cutLine();
    // Bob finishes loading while her line is cut. She misses that news and has to learn on her
    // return that nobody is awaited any more.
    bobAsks<pb::P2pLoadingFinishResp>("groupbattle.loaded");
    tap("line_1");
    tap("ConnectAlert.btn_confirm");
    EXPECT_TRUE(until([&] { return !awaited(); }, 300));
    EXPECT_TRUE(isFighting());
}

TEST_F(GroupFight, WhoeverComesBackFollowsIntoTheFightAndSeesTheFallenFall) {
    enterInTheEvening();
    openRoom(3);
    bobJoins();
    bobTogglesReady();
    cutLine();
    // The server must have noticed that she is gone before the room starts. Both players are then
    // marked as loaded directly, since she can't report it herself.
    ASSERT_TRUE(until([&] { return !role().online(); }));
    room().start();
    room().setLoaded(role().username());
    room().setLoaded(bob.role().username());
    const auto comeBackAfter = [&](size_t falls) {
        ASSERT_TRUE(until([&] { return fallen().size() >= falls; }, 9000));
        tap("line_1");
        tap("ConnectAlert.btn_confirm");
        ASSERT_TRUE(until(isFighting));
        wait(1s);
        EXPECT_EQ(room().phase(), Phase::FIGHTING);
        // Leaders who fell while she was away must lie dead in her scene too. She first returns
        // from the room into a fight she has never seen, the second time into one she has already
        // watched.
        for (const int guid : fallen())
            EXPECT_TRUE(scene().field().roleOf(guid)->checkDeadState()) << guid;
    };
    comeBackAfter(1);
    cutLine();
    comeBackAfter(2);
    EXPECT_TRUE(until([] { return shows(GROUP_BATTLE_RESULT); }, 9000));
}

TEST_F(GroupFight, PushesThatComeBeforeTheSceneAreKeptForIt) {
    enterInTheEvening();
    openRoom();
    room().start();
    pb::P2pBattleUpdateNotify end;
    end.mutable_result()->set_winner(2);
    // The end arrives right after the start, before the client has built its battle scene. It must
    // be kept rather than dropped, and a winner of 2 means that she has lost.
    role().tell("groupbattle.p2pupdate", end);
    const StandIn result(GROUP_BATTLE_RESULT);
    ASSERT_TRUE(until([&] { return !result.openings.empty(); }));
    EXPECT_FALSE(result.openings[0].win);
}

TEST_F(GroupFight, TheSecondCardCostsDiamondsAndThereIsNoThird) {
    enterInTheEvening();
    // Leaves her one diamond short of the 100 that a second card costs. The single diamond given
    // later makes it affordable and brings the purse to 0.
    give(ITEM_DIAMOND_ID, 99 - player().diamond);
    finishWithBob();
    bobTurns(1);
    openResult();
    EXPECT_EQ(text("card_1.lab_taker"), "Bob");

    refuse("groupbattle.getreward");
    tap("card_2.btn_card");
    EXPECT_TRUE(tells("groupbattle.card_already_turned"));
    // A refused turn must not use up the free card, so no price may show yet.
    EXPECT_FALSE(shows("paid"));
    mend();
    tap("card_2.btn_card");
    tap("card_3.btn_card");
    EXPECT_TRUE(tells("common.lacks_diamonds") && shows("card_3.paid"));
    back();
    EXPECT_TRUE(tells("groupbattle.ask_leave_cards"));
    back();
    EXPECT_FALSE(tells("groupbattle.ask_leave_cards"));

    give(ITEM_DIAMOND_ID, 1);
    tap("card_3.btn_card");
    EXPECT_EQ(player().diamond, 0);
    tap("card_4.btn_card");
    EXPECT_TRUE(tells("groupbattle.two_cards_each"));
    EXPECT_EQ(counters().flop_num(), 2);
    tapAt({100, 40});
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }, 60));
}

TEST_F(GroupFight, TheDaysLastCardIsFollowedByNoOffer) {
    enterInTheEvening();
    // One of the day's two cards is already turned, so the free one is the last and the others get
    // no price.
    counters().set_flop_num(1);
    finishWithBob();
    openResult();
    tap("card_1.btn_card");
    EXPECT_FALSE(shows("paid"));
    tap("card_2.btn_card");
    EXPECT_TRUE(tells("groupbattle.no_flips"));
    tapAt({100, 40});
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }, 60));
}

TEST_F(GroupFight, TheFreeCardIsUsedUpThoughItsReplyHasNotCome) {
    enterInTheEvening();
    finishWithBob();
    openResult();
    // The server turns the card without a request from her client. Cards count from 0 here, so 1
    // is card_2 on the screen.
    room().turnCard(1, role(), {ITEM_COIN_ID, 5});
    frames(10);
    EXPECT_TRUE(shows("card_2.own") && shows("card_3.paid"));
}

TEST_F(GroupFight, AHelperWithNothingLeftGetsCoinsOnceAndNoCards) {
    enterInTheEvening();
    // Both daily limits are reached, two cards and five rewards, so she gets coins instead of
    // score. Opening the result again must not pay a second time.
    counters().set_flop_num(2);
    counters().set_reward_num(5);
    finishWithBob();
    const int64_t coins = common::held(ITEM_COIN_ID);
    openResult();
    EXPECT_FALSE(shows("cards") || shows("countdown"));
    EXPECT_EQ(common::held(ITEM_GROUP_BATTLE_SCORE), 0);
    const int64_t paid = common::held(ITEM_COIN_ID);
    EXPECT_GT(paid, coins);
    ixo.layers->clearAll();
    openResult();
    EXPECT_EQ(common::held(ITEM_COIN_ID), paid);
}

TEST_F(GroupFight, WithoutItsRewardOnlyTheCountdownLeadsOn) {
    enterInTheEvening();
    ixo.game->loadUI(GROUP_BATTLE_RESULT, {true});
    EXPECT_EQ(text("lab_seconds"), "29");
    tap("btn_confirm");
    wait(2s);
    tapAt({100, 40});
    back();
    EXPECT_FALSE(shows("cards"));
    EXPECT_FALSE(ixo.game->inScene(town::MAIN));
    // With the two seconds waited above this makes the 29 that the countdown showed. Until then
    // neither taps nor going back may leave.
    wait(27s);
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
}

}  // namespace
}  // namespace game::groupbattle
