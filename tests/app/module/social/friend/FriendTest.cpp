/*
 * Follows friendship from the first request to gifts, fights and chats, with Ann at the client and
 * the others on the same server. Most tests tap through the friend window, then compare its labels
 * with the client's store, the server's saved state or the last request. Some change the server
 * behind the client's back, so that what the client shows must come from a notice or a new fetch.
 */
#include "app/manager/connection/CenterNotify.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/social/friend/WithBob.h"
#include "app/services/social/ChatManager.h"
#include "proto/fights.pb.h"

namespace game::friends {
namespace {

class Friends : public WithBob<Play> {
protected:
    FriendManager& store() { return *ixo.friends; }
    static bool enabled(const std::string& button) { return node(button).enabled(); }
};

TEST_F(Friends, PagesAreFetchedTwoAtATimeAndTheLastGoesWithItsLastFriend) {
    // With ten to a page, 21 friends fill two pages and put one on a third.
    meet(21);
    open(FRIEND);
    // Logging in already asks for the first two pages, so the later count is compared with this
    // one and not with zero.
    const int atLogin = timesAsked("get.friendlist");
    EXPECT_EQ(text("count"), "21/100");
    tap("pager.next");
    EXPECT_EQ(timesAsked("get.friendlist"), atLogin);

    refuse("get.friendlist");
    tap("pager.next");
    tap("btn_confirm");
    // The refused fetch must leave her on the page she was on.
    EXPECT_EQ(text("pager.page"), "2/3");
    mend();
    tap("pager.next");
    // The 20 friends already loaded are skipped, so the next fetch starts at 21.
    EXPECT_EQ(lastAsked<pb::FriendListReq>("get.friendlist").start(), 21);
    // Newest friends come first, which leaves the first one made for the last page.
    EXPECT_EQ(text("cell_1.nickname"), "Pal 1");
    EXPECT_FALSE(enabled("pager.next"));

    tap("cell_1.head");
    EXPECT_FALSE(shows("btn_add"));
    tap("btn_remove");
    EXPECT_TRUE(says("Pal 1 is no longer on your list."));
    // That page held nobody else, so it disappears and she is moved back to page 2.
    EXPECT_EQ(text("pager.page"), "2/2");
}

TEST_F(Friends, GiftsAreGivenOnceAndTakenUpToTheDaysLimit) {
    meet(6, 6);
    // Set on both sides, because the client learnt its own count at login and wouldn't notice a
    // change on the server.
    role().state<saved::Friends>().set_received(34);
    store().setGift(34);
    open(FRIEND);
    tap("cell_1.btn_give");
    EXPECT_EQ(text("cell_1.btn_give"), "Sent");
    tap("btn_give_all");
    EXPECT_FALSE(enabled("btn_give_all"));

    tap("cell_1.btn_pick");
    EXPECT_EQ(text("cell_1.btn_pick"), "Claimed");
    tap("btn_pick_all");
    // Each gift is worth 2. The single one takes 34 to 36, and two more reach the limit of 40, so
    // the button claims just those two.
    EXPECT_TRUE(says("Stamina +4"));
    EXPECT_EQ(role().state<saved::Friends>().received(), 40);
    // Nothing more can be taken today, so the three gifts that still wait must not raise the
    // number.
    EXPECT_EQ(store().getPowPointNum(), 0);
    EXPECT_FALSE(enabled("btn_pick_all"));
    settle();
    EXPECT_EQ(std::ranges::count(store().list, GIFT_WAITS, &FriendRecord::pick), 3)
        << "for tomorrow";
}

TEST_F(Friends, MidnightBringsNewGiftsToThoseWhoStay) {
    meet(1, 1);
    open(FRIEND);
    tap("btn_give_all");
    wait(10s);  // for the gift in return
    tap("cell_1.btn_pick");
    EXPECT_FALSE(enabled("btn_give_all"));
    ixo.center->inGame = true;
    // Two seconds before midnight, so the wait that follows crosses it with the window open.
    skipTo("23:59:58");
    wait(10s);
    EXPECT_TRUE(enabled("btn_give_all"));
    EXPECT_EQ(text("cell_1.btn_give"), "Send");
    // Yesterday's claimed gift must be gone from the row, and the day's count starts again at 0.
    EXPECT_FALSE(shows("cell_1.btn_pick"));
    EXPECT_EQ(store().getGift(), 0);
    tap("btn_give_all");
    EXPECT_FALSE(enabled("btn_give_all"));
}

TEST_F(Friends, PlayersAreSearchedForAndRecommended) {
    meet();
    open(FRIEND);
    EXPECT_EQ(text("pager.page"), "0/0");
    type("search", "Nobody");
    tap("btn_search");
    EXPECT_TRUE(says("No such player."));
    type("search", "Bob");
    tap("btn_search");
    EXPECT_FALSE(shows("btn_remove"));
    tap("btn_add");
    EXPECT_TRUE(store().checkInApply(BOB));
    EXPECT_FALSE(shows(FRIEND_INFO));

    tap("tab_2");
    tap("btn_refresh");
    tap("btn_refresh");
    // Refreshing asks the server each time, with no pause between two taps.
    EXPECT_EQ(timesAsked("refresh.friend"), 2);
    tap("btn_apply_all");
    EXPECT_EQ(text("cell_1.btn_apply"), "Asked");
    EXPECT_FALSE(enabled("btn_apply_all"));
    // Time for the players she asked to accept.
    wait(4s);
    EXPECT_TRUE(store().friend_point);
    tap("tab_1");
    EXPECT_FALSE(store().friend_point);
    // The ten recommended players have accepted. Bob was asked too but hasn't answered, or it
    // would be 11.
    EXPECT_EQ(text("count"), "10/100");
}

TEST_F(Friends, AnApplicantIsDeclinedThenAcceptedThenFought) {
    meet();
    open(FRIEND);
    bobApplies();
    EXPECT_TRUE(store().getApplyPointFlag());
    tap("tab_3");
    tap("cell_1.btn_refuse");
    // His was the one request, so nobody is left to accept.
    EXPECT_FALSE(enabled("btn_pass_all"));
    bobApplies();
    EXPECT_TRUE(says("Bob would like to be your friend."));
    tap("btn_pass_all");
    tap("tab_1");

    tap("cell_1.head");
    tap("btn_fight");
    tap("btn_start_battle");
    EXPECT_EQ(lastAsked<pb::FriendFightReq>("friend.fight").user_name(), BOB);
    // The battle has to be played to its end first, hence the limit of its own.
    ASSERT_TRUE(until([] { return shows("BattlePvpWin"); }, 12000));
    wait(3s);
    tap("BattlePvpWin.btn_close");
    ASSERT_TRUE(until([] { return shows(FRIEND); }));

    tap("cell_1.head");
    tap("btn_chat");
    // The chat takes the place of the friend window and doesn't lie over it.
    EXPECT_TRUE(until([] { return shows(chat::CHAT) && !shows(FRIEND); }));
    EXPECT_EQ(ixo.chat->ptarget.username, BOB);
}

TEST_F(Friends, ARequestFromBeforeTheLoginShowsBesideALaterOne) {
    meet();
    bobApplies();
    // Bob's request now exists on the server alone, and the new client has to fetch it.
    enterAgain();
    ixo.center->onLogin([] {});
    server::Session cat(server);
    cat.play(server.addPlayer("Cat", 40));
    pb::FriendApplyReq req;
    req.add_users(player().username);
    server::ask<pb::FriendApplyResp>(cat, "apply.friend", req);
    // Lets Cat's request arrive as a notice before the tab is opened. Having one request at hand
    // must not keep the client from fetching the other.
    frames(5);
    open(FRIEND);
    tap("tab_3");
    settle();
    EXPECT_TRUE(says("Bob") && says("Cat"));
}

TEST_F(Friends, WhatHappenedWhileTheLineWasDownShowsAfterwards) {
    meet(1);
    open(FRIEND);
    cutLine();
    wait(1s);
    // Done on the server directly, so no notice can reach the client through the cut line.
    befriend(role(), bob->role());
    // Any tab would do: its request meets the cut line and brings up the dialog to confirm.
    tap("tab_2");
    tap("btn_confirm");
    wait(2s);
    tap("tab_1");
    EXPECT_EQ(text("count"), "2/100");
    EXPECT_TRUE(says("Bob"));
}

TEST_F(Friends, InspectingShowsThePetsOfTheTeam) {
    meet();
    const server::Role& other = *server.population().front();
    open(FRIEND_CHECK, {other.username()});
    settle();
    EXPECT_EQ(text("nickname"), other.nickname());
    const auto& places = other.data().zhenxing_list().pve().role_list();
    // Ids of 0 and 1 are not counted as pets. The window fills its places without gaps: with four
    // pets, pet_1 to pet_4 have children and pet_5 and pet_6 are empty.
    const auto companions = std::ranges::count_if(places, [](int64_t id) { return id > 1; });
    for (int place = 1; place <= 6; ++place)
        EXPECT_EQ(node("pet_" + std::to_string(place)).children().empty(), place > companions);
    tap("pet_1.btn");
    EXPECT_TRUE(shows(pet::PET_PRO));
}

}  // namespace
}  // namespace game::friends
