/*
 * Follows a couple from buying a ring through proposals and letters to the daily gifts, the
 * blessings and the divorce. Most tests let Bob or others act on the server and then check what
 * Ann's client tells her and what her record holds. proposeToFirst() goes through the screens as a
 * player would, while letterArrives() pushes a letter to the client that the server knows nothing
 * of. The waits and limits are tested by moving the clock, and timesAsked() shows which taps were
 * stopped before a request was sent.
 */
#include "app/config/social/MarriageRules.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/social/marriage/Couples.h"
#include "proto/social.pb.h"

namespace game::marriage {
namespace {

using common::held;

class Proposal : public Couples<Play> {
protected:
    void proposeToFirst(int64_t ring = DAISY) {
        open(MARRIAGE_FRIEND_LIST, {.ringid = ring});
        tap("cell_1.btn_ask");
        settle();
    }
    void letterArrives(int type, int result = 0, int64_t age = 0, const char* from = "otis") {
        pb::WeddingNotify notify;
        pb::MarriageMessage& letter = *notify.mutable_proposemsg();
        letter.set_user_name(from);
        letter.set_type(type);
        letter.set_result(result);
        // The age is taken off the server's time, so 86400 makes a letter one day old.
        letter.set_time(server.now() - age);
        push("marriage.start.notify", notify);
        wait(0.5s);
    }
};

TEST_F(Proposal, TheRecordsWaitsEndToTheSecond) {
    enter();
    MarriageData& own = record();
    const LocalTime now = ixo.time->nowtime();
    EXPECT_FALSE(own.checkInSad() || own.checkMarriageTimeout() || own.isSelfRoom());
    // With 0 no proposal wait starts for otis, while the invitation wait does. A name that was
    // never added has none.
    own.addProposeCD("otis", 0);
    own.addInviteCD("otis", 0);
    EXPECT_FALSE(own.checkProposeCD("otis"));
    EXPECT_TRUE(own.checkInviteCD("otis"));
    EXPECT_FALSE(own.checkInviteCD("cora"));

    own.data.status = MarriageRecord::ENGAGED;
    // Tests both sides of each limit. With early = 0 it is reached exactly; with 1 a second is
    // missing. The wait for a wedding thus ends at 180 seconds, and invitations end at 86401, not
    // yet at 86400.
    for (const int early : {0, 1}) {
        own.data.propose_time = now - MARRIAGE_TIMEOUT + early;
        // This time is kept on the server's clock, the other two on the client's.
        own.data.last_req_wedding_time = ixo.time->toServer(now) - 180 + early;
        own.data.wedding_time = now - 86401 + early;
        EXPECT_EQ(own.checkMarriageTimeout(), !early);
        EXPECT_EQ(own.checkInProposeCD(), bool(early));
        EXPECT_EQ(own.checkInviteOverCD(), !early);
    }
}

TEST_F(Proposal, ARingIsBoughtWithRibbonsAndTheBestOneIsRecommended) {
    meet();
    open(MARRIAGE_RING_BUY);
    tap("ring_1.btn_ring");
    EXPECT_TRUE(tells("marriage.ring_too_dear"));
    give(RIBBON, 16);
    tap("ring_1.btn_ring");
    // Sixteen ribbons would buy the best ring, so she is pointed to it before she takes the first.
    EXPECT_TRUE(says("The Everlight Ring shines"));
    tap("btn_cancel");
    refuse("marriage.ring.buy");
    tap("ring_3.btn_ring");
    agree();
    // The first agrees to buy, the second closes the message about the refusal.
    agree();
    EXPECT_EQ(held(RIBBON), 16);

    mend();
    tap("ring_3.btn_ring");
    agree();
    back();
    // The third ring costs 15 of the 16 ribbons, and the refused attempt took none.
    EXPECT_EQ(held(RIBBON), 1);
    EXPECT_EQ(text("ring_3.btn_ring"), ixo.text("marriage.propose_with_ring"));
    tap("ring_1.btn_ring");
    EXPECT_TRUE(tells("marriage.ask_buy_ring")) << "she has the best one";
}

TEST_F(Proposal, ThePickerPagesThroughFriendsOfTheOtherSex) {
    meet();
    for (int i = 0; i < 19; ++i) addFriend("Suitor" + std::to_string(i));
    addFriend("Cora", true);
    open(MARRIAGE_FRIEND_LIST, {.ringid = DAISY});
    settle();
    // Bob, 19 suitors and Cora make 21 friends, ten to a page. Cora counts for the pages but is
    // left out of the list, so the third page, which starts at 20, has nobody to show.
    EXPECT_EQ(text("pager.page"), "1/3");
    EXPECT_FALSE(says("Cora") || shows("btn_all"));
    refuse("get.friendlist");
    tap("pager.next");
    agree();
    // A page that could not be fetched leaves the number as it was.
    EXPECT_EQ(text("pager.page"), "1/3");
    mend();
    tap("pager.next");
    tap("pager.next");
    EXPECT_EQ(lastAsked<pb::FriendListReq>("get.friendlist").start(), 20);
    EXPECT_TRUE(tells("marriage.no_sweetheart"));
}

TEST_F(Proposal, ThreeRefusalsAreTheEndAndTheRingStays) {
    meet();
    give(DAISY);
    for (int i = 0; i < 3; ++i) {
        proposeToFirst();
        EXPECT_EQ(text("cell_1.btn_ask"), ixo.text("marriage.wait_button"));
        open(MARRIAGE_PROPOSE, {record().data.messages.at(0)});
        EXPECT_TRUE(tells("marriage.answer_waits") && !shows("btn_accept"));
        answers(*bob, role(), false);
        EXPECT_TRUE(tells("marriage.answer_no"));
        back();
        // Just over the minute that she has to wait; the second after it lets the open list
        // refresh its button.
        skip(61s);
        wait(1s);
        EXPECT_EQ(text("cell_1.btn_ask"), ixo.text("marriage.propose_button"));
    }
    // The refusals are still counted after a new login, and the fourth attempt is stopped without
    // a request. The ring was never used up.
    enterAgain();
    proposeToFirst();
    EXPECT_TRUE(tells("marriage.asked_too_often"));
    EXPECT_EQ(timesAsked("marriage.propose"), 3);
    EXPECT_EQ(held(DAISY), 1);
}

TEST_F(Proposal, CrossedProposalsAreToldAndStartNoWait) {
    meet();
    give(DAISY);
    proposes(*bob, role());
    leaveScreen("MarriagePropose");
    proposeToFirst();
    EXPECT_TRUE(tells("marriage.proposed_to_you_first"));
    // The server turned her proposal down because of Bob's, so she may ask again at once.
    EXPECT_FALSE(record().checkProposeCD(bob->role().username()));
}

TEST_F(Proposal, AYesFailsWhenTheProposerHasMarriedOrLostTheRing) {
    meet();
    Session &cora = addFriend("Cora", true), &dorian = addFriend("Dorian");
    befriend(bob->role(), cora.role());
    proposes(*bob, role());
    // Bob may ask two at a time; Cora's yes makes his offer to Ann void.
    proposes(*bob, cora.role());
    answers(cora, bob->role(), true);
    tap("btn_accept");
    EXPECT_TRUE(tells("marriage.said_yes_to_other"));
    tap("btn_refuse");
    EXPECT_FALSE(shows(MARRIAGE_PROPOSE) || record().hasMessage());

    proposes(dorian, role());
    // The ring is looked for again when the answer comes, so a yes without it marries nobody. The
    // letter goes, though its screen stays open.
    server::Trade(dorian.role()).take(SILVER, 1);
    tap("btn_accept");
    EXPECT_TRUE(tells("marriage.proposal_not_accepted") && shows(MARRIAGE_PROPOSE));
    EXPECT_FALSE(record().hasMessage() || record().isMarriaged());
}

TEST_F(Proposal, ALetterPopsUpOnceUnlessItIsOldOrABattleRuns) {
    meet();
    letterArrives(MarriageMessage::PROPOSAL, 0, 86400);
    // Neither a letter one day old nor one about her own proposal pops up.
    letterArrives(MarriageMessage::PROPOSED);
    EXPECT_FALSE(shows(MARRIAGE_PROPOSE));
    letterArrives(MarriageMessage::PROPOSAL, 0, 0, "cora");
    EXPECT_TRUE(shows(MARRIAGE_PROPOSE)) << "also without a ring or a face";
    back();
    letterArrives(MarriageMessage::PROPOSAL, 0, 0, "cora");
    EXPECT_FALSE(shows(MARRIAGE_PROPOSE));
    letterArrives(MarriageMessage::START_ANSWER, MarriageMessage::NO);
    EXPECT_TRUE(tells("marriage.partner_needs_time"));
    agree();

    ixo.battle->enter(ixo.user->formation.pve.role_list, BattleType::PVE,
                      {.stage = battle::EASY_STAGE});
    ASSERT_TRUE(until([] { return shows("Battle"); }));
    letterArrives(MarriageMessage::INVITATION);
    EXPECT_FALSE(shows(MARRIAGE_INVITATION));
    // Six letters were pushed, two of them alike from cora, and five are kept. The one that came
    // in battle is among them, though it did not pop up.
    EXPECT_EQ(record().data.messages.size(), 5u);
}

TEST_F(Proposal, TheListOpensAndDeletesLettersAndClosesWithTheLast) {
    engage();
    server::askAs<pb::WeddingAskResp>(*bob, "marriage.start");
    tap("btn_cancel");
    // Cancelling only puts the question off; the letter stays and can be opened from the list.
    EXPECT_EQ(timesAsked("marriage.start.ack"), 0);
    letterArrives(3);
    open(MARRIAGE_NOTIFY);
    EXPECT_FALSE(shows("cell_2.btn_open"));
    tap("cell_1.btn_open");
    EXPECT_TRUE(tells("marriage.ask_begin_now"));
    tap("btn_cancel");
    tap("cell_1.btn_delete");
    // One deletion closes the list, so the letter of type 3 does not keep it open.
    EXPECT_TRUE(until([] { return !shows(MARRIAGE_NOTIFY); }));
    // Deleting an open question answers it with no, and Bob's side learns that.
    EXPECT_EQ(bob->role().data().marrydata().proposemsg().rbegin()->result(), MarriageMessage::NO);
}

TEST_F(Proposal, AWeddingIsAskedForEveryThreeMinutesForTenDays) {
    engage();
    // The last digit of the seconds is left off, as it depends on how long the engagement took.
    EXPECT_TRUE(says("2026/05/16 14:00:0"));
    tap("btn_main");
    agree();
    EXPECT_TRUE(tells("marriage.partner_was_told"));
    tap("btn_main");
    EXPECT_TRUE(tells("marriage.partner_getting_dressed"));
    // One hour more than the ten days.
    skip(241h);
    open(MARRIAGE_MAIN);
    EXPECT_FALSE(shows("deadline") || node("btn_main").bright());
    tap("btn_main");
    EXPECT_TRUE(tells("marriage.wedding_too_late"));
    EXPECT_EQ(timesAsked("marriage.start"), 1);
}

// ---- married life

TEST_F(Proposal, EachDayHasItsGiftAndOneOfTheHoneymoon) {
    engage();
    EXPECT_FALSE(record().checkIsFirstEnter());
    // The hearts add up through the test: 40 from the engagement, 20 for today's gift and 11 for
    // the first day of the honeymoon make 71.
    EXPECT_EQ(held(SUGARED_HEART), 40);
    tap("btn_sign");
    back();
    EXPECT_EQ(held(SUGARED_HEART), 60);
    tap("btn_sign");
    EXPECT_TRUE(tells("marriage.gift_taken_today") && !shows("btn_sign.dot"));

    tap("btn_honeymoon");
    EXPECT_FALSE(node("cell_2.btn_claim").bright());
    tap("cell_1.btn_claim");
    back();
    EXPECT_EQ(held(SUGARED_HEART), 71);
    EXPECT_EQ(text("cell_1.btn_claim"), ixo.text("common.is_claimed"));
    EXPECT_FALSE(record().checkRedPoint());

    while (shows(MARRIAGE_MAIN)) back();
    // A day later both gifts wait again, and their dots are back.
    skip(24h);
    open(MARRIAGE_MAIN);
    settle();
    EXPECT_TRUE(shows("btn_sign.dot") && shows("btn_honeymoon.dot") && says("Day 2"));
}

TEST_F(Proposal, BlessingsCostDiamondsAfterTheFirstAndCountForBoth) {
    engage();
    // Exactly enough for nine blessings at 50. With the free one that makes ten taps, and the
    // eleventh asks for more diamonds.
    give(ITEM_DIAMOND_ID, 450 - held(ITEM_DIAMOND_ID));
    const int64_t power = bob->role().data().leader().power();
    tap("btn_zhufu");
    EXPECT_TRUE(tells("marriage.blessing_free") && says("today: 11"));
    for (int i = 0; i < 10; ++i) tap("btn_bless");
    EXPECT_EQ(held(ITEM_DIAMOND_ID), 0);
    tap("btn_bless");
    EXPECT_TRUE(shows("DiamondAffirm"));
    back();
    // Pays for the eleventh and last blessing with 50 to spare, so the next tap fails on the count
    // and not on the price.
    give(ITEM_DIAMOND_ID, 100);
    tap("btn_bless");
    tap("btn_bless");
    EXPECT_TRUE(tells("marriage.no_blessings_left") && !shows("price"));
    EXPECT_GT(bob->role().data().leader().power(), power);

    server::askAs<pb::WeddingPrayResp>(*bob, "marriage.zhufu");
    wait(0.5s);
    EXPECT_TRUE(shows("hearts_1"));
    EXPECT_EQ(text("total_1"), "900");
    EXPECT_EQ(text("total_3"), "12");
    // The two labels are joined: 11 of her own and 1 of Bob's read "111", which fits the total of
    // 12.
    EXPECT_EQ(text("own_count") + text("partner_count"), "111");
}

TEST_F(Proposal, MidnightBringsNewBlessingsToThoseWhoStay) {
    engage();
    tap("btn_zhufu");
    tap("btn_bless");
    EXPECT_TRUE(says("today: 10"));
    ixo.center->inGame = true;
    // Two seconds before midnight, so that the wait crosses it with the screen open.
    skipTo("23:59:58");
    wait(10s);
    EXPECT_TRUE(says("today: 11"));
}

TEST_F(Proposal, ADivorceClosesTheCouplesScreensAndMakesBothWait) {
    engage();
    tap("btn_zhufu");
    server::askAs<pb::WeddingDivorceResp>(*bob, "marriage.lihun");
    agree();
    // The divorce came from Bob, yet Ann's screens close too, without a step of hers.
    EXPECT_FALSE(shows(MARRIAGE_ZHUFU) || shows("btn_divorce"));
    tap("btn_main");
    EXPECT_TRUE(tells("marriage.too_soon_after_parting"));
    open(MARRIAGE_NOTIFY);
    tap("cell_1.btn_delete");
    agree();
    EXPECT_FALSE(record().hasMessage());

    // Long enough for the wait after the parting to end.
    skip(49h);
    proposes(*bob, role());
    tap("btn_accept");
    tap("btn_divorce");
    agree();
    // Her own divorce takes two confirmations, and she is married until the second.
    EXPECT_TRUE(tells("marriage.ask_part_again") && record().isMarriaged());
    agree();
    EXPECT_TRUE(tells("marriage.you_parted") && record().checkInSad());
}

}  // namespace
}  // namespace game::marriage
