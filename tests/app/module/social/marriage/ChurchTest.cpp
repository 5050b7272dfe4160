/*
 * Checks life in the church: the timed ceremony, gifts, red envelopes, invitations, leaving and
 * closing. wed() makes Ann one of the couple and so a host, while attend() makes her a guest of
 * Bob and Cora, and the two may do different things. The ceremony runs by the seconds since the
 * start_time in her record, so comeIn() reaches a chosen point by changing that record before it
 * opens the screen. Others act through their own sessions, and a wait or until() lets the news
 * reach her client.
 */
#include "app/config/social/MarriageRules.h"
#include "app/model/RoleData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/social/marriage/Couples.h"
#include "server/game/guild/Guilds.h"

namespace game::marriage {
namespace {

using common::held;

class Church : public Couples<Play> {
protected:
    // Needs a room in Ann's record, as after wed() or attend().
    int64_t second() const { return ixo.time->nowtime() - record().room->start_time; }
    /// The second of the ceremony in which these words come.
    int64_t when(TextName text) {
        EXPECT_TRUE(until([text] { return tells(text); }, 3000)) << text.name;
        return second();
    }
    /// Ann comes in anew, so long after the start.
    void comeIn(int64_t late, int vows) {
        // Changes the client's record alone; the server keeps its own start. Both values must be
        // set before the screen opens, because it joins the ceremony at the point they give.
        record().room->start_time = ixo.time->nowtime() - late;
        record().room->status = vows;
        open(MARRIAGE_CHURCH);
        frames(2);
    }
};

// Each turn starts on a fixed second when nobody answers: the groom's at 15, his question at 17,
// and the bride's vow at 30. Bob answers about 3 seconds after 35, and the marriage follows by 43.
// An unanswered turn as long as the groom's 15 seconds would have lasted until 50.
TEST_F(Church, TheCeremonyAsksEachInTurnAndGoesOnWithoutAnAnswer) {
    wed();
    // The rest depends on Ann being the groom, since the question at 17 must come to her and the
    // later one must not.
    ASSERT_EQ(record().room->groom.username, player().username);
    EXPECT_EQ(lastAsked<pb::WeddingRoomGetReq>("marriage.church.get").join(), 0);
    when("marriage.ceremony_welcome");
    EXPECT_EQ(when("marriage.ceremony_be_seated"), 5);
    EXPECT_EQ(when("marriage.ceremony_groom_vow"), 10);
    EXPECT_EQ(when("marriage.ceremony_groom_answers"), 15);
    EXPECT_EQ(when("marriage.ceremony_say_i_do"), 17);
    EXPECT_EQ(when("marriage.ceremony_bride_vow"), 30);
    EXPECT_TRUE(shows("bubble_groom") && !shows("bubble_bride") &&
                !tells("marriage.ceremony_say_i_do"));
    EXPECT_EQ(when("marriage.ceremony_bride_answers"), 35);
    // The groom was asked 2 seconds after his turn began, so by now a question would have
    // appeared.
    wait(3s);
    EXPECT_FALSE(tells("marriage.ceremony_say_i_do")) << "it is Bob's turn";
    server::askAs<pb::WeddingVowsResp>(*bob, "marriage.declaration");
    EXPECT_LE(when("marriage.ceremony_married"), 43);
    EXPECT_TRUE(until([] { return says("and Bob: may your lantern"); }));
}

TEST_F(Church, LateVisitorsJoinAtThePointReached) {
    wed();
    // Either is enough to find the couple married: 70 seconds gone without a vow, or both vows
    // given after 2 seconds.
    for (const auto& [late, vows] : {std::pair{70, 0}, {2, 3}}) {
        comeIn(late, vows);
        EXPECT_TRUE(tells("marriage.ceremony_married") && !shows("bubble_groom") &&
                    !shows("bubble_bride"));
    }
    // With the groom's vow given, the bride's turn comes before second 30: it is already there at
    // 25, and from 11 it arrives by 22.
    comeIn(25, WeddingRoom::GROOM);
    EXPECT_TRUE(tells("marriage.ceremony_bride_vow") && shows("bubble_groom"));
    comeIn(11, WeddingRoom::GROOM);
    EXPECT_LE(when("marriage.ceremony_bride_vow"), 22) << "she isn't asked again";
}

TEST_F(Church, TheHostSendsEnvelopesCollectsHalfAndLeavesWithoutAsking) {
    wed(DAISY);
    comeIn(70, 3);
    tap("btn_collect");
    EXPECT_TRUE(tells("marriage.nothing_to_collect"));
    // The name looks like markup on purpose: it has to appear letter by letter in the messages and
    // in the list of givers.
    gives(addGuest("[ii=161020009]"), 2);
    EXPECT_TRUE(says("[ii=161020009] gives Honey Cake") && says("Guests 1/50"));
    EXPECT_TRUE(says("1.[ii=161020009] gave 990"));
    const int64_t before = held(ITEM_DIAMOND_ID);
    tap("btn_collect");
    back();
    // Half of the 990 that the guest gave.
    EXPECT_EQ(held(ITEM_DIAMOND_ID), before + 495);

    // This wedding has a single envelope, so the second tap finds none.
    tap("btn_hongbao");
    EXPECT_EQ(text("btn_hongbao"), "Red envelopes: 0");
    tap("btn_hongbao");
    EXPECT_TRUE(tells("marriage.no_envelopes_left"));
    wait(3s);
    EXPECT_FALSE(shows("marriageTips"));
    back();
    EXPECT_FALSE(record().room || shows(MARRIAGE_CHURCH));
    // A host goes without telling the server, unlike a guest, who has to ask for it.
    EXPECT_EQ(timesAsked("marriage.church.exit"), 0);
}

TEST_F(Church, AnEnvelopeFliesWithinBoundsUntilThePlayerHasCaughtIt) {
    attend();
    server::askAs<pb::WeddingSendHBResp>(*bob, "marriage.hongbao");
    for (int i = 0; i < 16; ++i) {
        wait(1s);
        // Sampled once a second, to see that the flight turns back at each edge.
        const engine::Vec2 at = node("envelope").position();
        EXPECT_TRUE(at.x >= 100 && at.x <= 860 && at.y >= 100 && at.y <= 540);
    }
    // A failed catch also takes the envelope off the screen.
    refuse("marriage.hongbao.get");
    tap("envelope");
    agree();
    EXPECT_FALSE(shows("envelope"));

    mend();
    server::askAs<pb::WeddingSendHBResp>(*bob, "marriage.hongbao");
    const int64_t before = held(ITEM_DIAMOND_ID);
    for (int i = 0; i < 2; ++i) {
        wait(2s);
        tap("envelope");
        back();
    }
    EXPECT_FALSE(shows("envelope"));
    // A lower bound for the two catches together, as the exact sums are not fixed here.
    EXPECT_GE(held(ITEM_DIAMOND_ID), before + 20);
}

TEST_F(Church, AGuestGivesWhatTheVipLevelAllows) {
    attend();
    EXPECT_FALSE(shows("btn_invite"));
    // The assignment sets the level at the client and hands the same value to the server, so both
    // agree on what is allowed.
    role().data().mutable_vip_info()->set_vip_level(player().vip_level = 5);
    // Brings her to exactly 540 diamonds, enough for six gifts at 90. Each also earns her 10
    // sugared hearts, 60 in the end.
    give(ITEM_DIAMOND_ID, 6 * 90 - held(ITEM_DIAMOND_ID));
    for (int left = 6; left > 0; --left) {
        tap("btn_gift");
        EXPECT_EQ(text("gift_1.left"), "Left: " + std::to_string(left));
        tap("gift_1.btn_give");
        agree();
        back();
    }
    EXPECT_EQ(held(ITEM_DIAMOND_ID), 0);
    EXPECT_EQ(held(SUGARED_HEART), 60);
    tap("btn_gift");
    tap("gift_1.btn_give");
    // She has no diamonds left either, so the limit is checked before the price.
    EXPECT_TRUE(tells("marriage.gift_given_enough"));
    EXPECT_EQ(text("gift_2.left"), "Left: 0");
    tap("gift_2.btn_give");
    EXPECT_TRUE(says("needs VIP 6"));
}

TEST_F(Church, AGuestIsAskedBeforeLeavingAndStaysWhenThatFails) {
    attend();
    refuse("marriage.church.exit");
    back();
    // The first back brings up the question and the second takes it away again.
    back();
    EXPECT_FALSE(tells("marriage.ask_leave_wedding"));
    back();
    agree();
    EXPECT_TRUE(shows(MARRIAGE_CHURCH) && !says("Not now."));
    mend();
    // Kept now, because leaving clears the room from her record.
    const int64_t room = record().getCurrRoomId();
    leaveScreen("MarriageChurch");
    agree();
    EXPECT_FALSE(shows(MARRIAGE_CHURCH) || record().room);
    EXPECT_FALSE(server::belongsInChurch(role(), room));
}

TEST_F(Church, ItsClosingTakesAllThatLiesOnItAndMailsWhatWasNotCollected) {
    attend();
    role().data().mutable_vip_info()->set_vip_level(player().vip_level = 5);
    give(ITEM_DIAMOND_ID, 90);
    // This gift stays uncollected, which is what the extra mail to Bob is for.
    gives(addGuest("Dorian"), 1);
    tap("btn_chat");
    type("input", "Congratulations");
    tap("btn_send");
    EXPECT_TRUE(until([] { return says("Congratulations"); }));
    open(MARRIAGE_BOSS);
    open(MARRIAGE_GIVE_GIFT);
    // Leaves the confirmation open on top of the other screens, so that the closing has to clear a
    // whole pile.
    tap("gift_1.btn_give");
    const int mails = bob->role().data().mail_list().mail_size();
    server::askAs<pb::WeddingDivorceResp>(*bob, "marriage.lihun");
    wait(1s);
    for (const char* screen :
         {"MarriageChurch", "MarriageBoss", "MarriageGiveGift", "Chat", "btn_confirm"})
        EXPECT_FALSE(shows(screen)) << screen;
    EXPECT_TRUE(tells("marriage.church_closed"));
    EXPECT_EQ(bob->role().data().mail_list().mail_size(), mails + 1);
}

TEST_F(Church, AfterALostLineTheGuestIsBackAndSeesWhatHasHappened) {
    attend();
    cutLine();
    wait(1s);
    // Sent while Ann is offline, so she can learn of it only from the state she gets on her
    // return.
    server::askAs<pb::WeddingSendHBResp>(*bob, "marriage.hongbao");
    EXPECT_EQ(church().room().guests_size(), 0);
    tap("btn_boss");
    tap("ConnectAlert.btn_confirm");
    EXPECT_TRUE(until([] { return shows("envelope"); }, 1200));
    EXPECT_EQ(church().room().guests_size(), 1);
}

TEST_F(Church, AnInvitationStaysWhileTheChurchIsFullAndGoesWhenItHasClosed) {
    getInvited();
    // Ann isn't in a room yet, so the church is found through her invitation. The reference is not
    // used again after Bob's divorce.
    server::Church& theirs = *server::findChurch(server, record().data.messages.at(0).roomid);
    for (int i = 0; i < MARRIAGE_ENTER_MAX; ++i)
        theirs.mutable_room()->add_guests()->set_username(bob->role().username());
    tap("btn_accept");
    EXPECT_TRUE(tells("marriage.church_is_full") && shows(MARRIAGE_INVITATION));
    server::askAs<pb::WeddingDivorceResp>(*bob, "marriage.lihun");
    tap("btn_accept");
    EXPECT_TRUE(tells("marriage.church_closed"));
    EXPECT_FALSE(shows(MARRIAGE_INVITATION) || record().room || record().hasMessage());
}

TEST_F(Church, FriendsAndGuildAreInvitedOnceAMinuteForADay) {
    wed();
    comeIn(70, 3);
    addGuest("Dorian");
    Session& edda = addFriend("Edda");
    addFriend("Finn");
    tap("btn_invite");
    EXPECT_FALSE(shows("cell_3")) << "neither Bob nor Dorian";
    tap("cell_1.btn_ask");
    tap("btn_all");
    tap("btn_all");
    // Three taps make two requests: the last one finds everybody still waiting. The second request
    // names Edda alone, as Finn was asked by the first and is skipped.
    EXPECT_EQ(timesAsked("marriage.friend.invite"), 2);
    EXPECT_THAT(lastAsked<pb::WeddingInviteReq>("marriage.friend.invite").user_name(),
                testing::ElementsAre(edda.role().username()));
    tap("tab_2");
    EXPECT_TRUE(tells("common.no_guild"));
    EXPECT_EQ(timesAsked("groupbattle.getgroupplayer"), 0);

    server::admit(server::foundGuild(role(), "Wicks", 1), server.addPlayer("Greta", 40));
    // She enters anew so that her client learns of the guild.
    enterAgain();
    open(MARRIAGE_MAIN);
    tap("btn_main");
    comeIn(70, 3);
    tap("btn_invite");
    tap("tab_2");
    tap("cell_1.btn_ask");
    EXPECT_TRUE(until([] { return says("Greta has arrived"); }));
    back();
    // Invitations end one day after the wedding.
    skip(25h);
    tap("btn_invite");
    EXPECT_TRUE(tells("marriage.too_late_for_invitations"));
}

}  // namespace
}  // namespace game::marriage
