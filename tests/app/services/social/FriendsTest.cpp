/*
 * Checks how the player's friend store turns server pages, replies and pushes into lists and
 * counts. The early tests feed the store by hand; the later ones send requests to the local
 * server, first against made-up players, then against a second session. Both ways end in the one
 * store held by ixo, so a test that wants the server's view logs in again first. Replies and
 * pushes take time to arrive, so frames must pass before an expectation.
 */
#include "app/events/SocialEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/services/PointUtils.h"
#include "app/services/Scripted.h"
#include "app/services/social/FriendManager.h"
#include "net/Nets.h"
#include "proto/social.pb.h"
#include "server/game/Role.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

class Friends : public Scripted {
protected:
    /// As the choice of a role does after the login.
    void fetchFirstPage() {
        ixo.center->onLogin([] {});
        settle();
    }
    void comeBack() {
        enterAgain();
        fetchFirstPage();
    }
    void load(const std::string& text, FriendManager::Page page = FriendManager::FRIENDS) {
        store.initFriendList(message<pb::FriendListResp>(text), page);
    }
    void news(FriendChange type, const std::string& name) {
        tell<pb::FriendNotify>("friend.notify", "type: " + std::to_string(int(type)) +
                                                    " friend { username: '" + name + "' }");
    }
    // Names are joined without a separator, so one string checks both members and order; it works
    // because the names compared are single letters.
    static std::string names(const FriendRecords& list) {
        std::string all;
        for (const FriendRecord& player : list) all += player.name;
        return all;
    }
    template <class Response, class Request>
    Response ask(const char* keyword, const std::string& text) {
        // The callback writes to this local by reference, so the reply has to arrive within
        // settle(). With no reply the caller gets an empty message, whose has_err() is false.
        Response answer;
        nets.ask(keyword, message<Request>(text), [&](const Response& resp) { answer = resp; });
        settle();
        return answer;
    }
    pb::FriendApplyResp apply(const std::string& text) {
        return ask<pb::FriendApplyResp, pb::FriendApplyReq>("apply.friend", text);
    }
    pb::FriendGiftResp gift(const std::string& text) {
        return ask<pb::FriendGiftResp, pb::FriendGiftReq>("gift.friend", text);
    }

    FriendManager& store = *ixo.friends;
};

// 'a' is on both pages but is stored once, and the later page's flags win. The total of 3 belongs
// to the suggestions and must not replace the 25 friends.
TEST_F(Friends, PagesMergeByName) {
    load("friend_list { friend { username: 'a' } friend { username: 'b' } } total: 25 give_num: 9");
    load("friend_list { friend { username: 'a' give_flag: 1 pick_flag: 3 } } total: 3",
         FriendManager::RECOMMENDED);
    EXPECT_EQ(names(store.list), "ab");
    EXPECT_TRUE(store.list[0].give);
    EXPECT_EQ(store.list[0].pick, GIFT_PICKED);
    EXPECT_EQ(store.getMaxFriend(), 25);
    EXPECT_EQ(store.getMaxAccept(), 0);
    EXPECT_EQ(store.getMaxGive(), 9);
}

TEST_F(Friends, AcceptedApplicantsComeFirstWhileThereIsRoom) {
    load(
        "friend_list { accept { username: 'a' } accept { username: 'b' } accept { username: 'c' }"
        " accept { username: 'd' } } total: 4",
        FriendManager::APPLICANTS);
    // 97 friends and three more make 100, so 'd' finds no room. Newcomers go to the front, hence
    // "cba", and the three of them raise the number still to be given to.
    store.setMaxFriend(97);
    store.syncAllFlist();
    EXPECT_EQ(names(store.list), "cba");
    EXPECT_EQ(store.getMaxGive(), 3);
    store.addFAccept({.name = "e"});
    store.syncFList(store.accept);
    EXPECT_EQ(names(store.list) + names(store.accept), "cba");
    EXPECT_EQ(store.getMaxAccept(), 0);
    EXPECT_TRUE(store.checkFriendNum());
}

TEST_F(Friends, GiftsAreCountedAgainstTheDaysCap) {
    load(
        "friend_list { cur_gift_num: 15 max_gift_num: 20 friend { username: 'a' pick_flag: 1 "
        "give_flag: 1 snap { nickname: 'Ada' } } friend { username: 'b' pick_flag: 1 } "
        "friend { username: 'c' } } total: 3 give_num: 2");
    store.setPowPointNum(5);
    EXPECT_EQ(store.getMaxShow(), 3);
    // Removal answers with the nickname, or with the name it was asked for when nobody is found.
    // The first call takes a's waiting gift off the 5; the second changes nothing. The 2 still to
    // give stays, since a had been given to already.
    EXPECT_EQ(store.removeFListByName("a"), "Ada");
    EXPECT_EQ(store.removeFListByName("a"), "a");
    EXPECT_EQ(store.getPowPointNum(), 4);
    EXPECT_EQ(store.getMaxGive(), 2);
    // Picking up touches waiting gifts alone: b turns to GIFT_PICKED while c, who sent none, stays
    // at NO_GIFT.
    store.syncAllGiftInfo(FriendManager::PICK_UP);
    store.syncGiftInfo({"c"}, FriendManager::GIVE);
    EXPECT_TRUE(store.list[0].pick == GIFT_PICKED && !store.list[0].give);
    EXPECT_TRUE(store.list[1].pick == NO_GIFT && store.list[1].give);
    // 24 is above the cap of 20; the number shown stops at 0 instead of going negative.
    store.setGift(24);
    EXPECT_EQ(store.getMaxShow(), 0);
}

TEST_F(Friends, PushesMoveAPlayerThroughTheLists) {
    enter();
    fetchFirstPage();
    hear(FRIEND_NOTIFY);
    store.addApplyInfo({{.name = "b"}, {.name = "c"}});
    news(FriendChange::APPLIED, "a");
    EXPECT_TRUE(store.getApplyPointFlag() && ixo.point->getValue(Dot::Chat));
    news(FriendChange::ADDED, "a");
    news(FriendChange::ADDED, "b");
    news(FriendChange::TURNED_DOWN, "c");
    news(FriendChange::GIFT, "a");
    news(FriendChange::REMOVED, "b");
    // Neither an unknown name nor an unknown type may change a count, though both are still
    // announced: two added and one removed leave 1 friend.
    news(FriendChange::REMOVED, "nobody");
    news(FriendChange(9), "a");
    EXPECT_EQ(heard.size(), 7u);
    EXPECT_EQ(names(store.list) + "/" + names(store.accept) + names(store.apply), "a/");
    EXPECT_EQ(store.list[0].pick, GIFT_WAITS);
    EXPECT_EQ(store.getMaxFriend(), 1);
    EXPECT_EQ(store.getPowPointNum(), 1);
    // The server knows nothing of these pushes, so its first page clears them.
    comeBack();
    EXPECT_FALSE(store.hasPoint() || store.checkIsFriend("a"));
}

TEST_F(Friends, RefusalsAreToldInWords) {
    enter();
    FriendManager::parseErr(message<pb::FriendError>("no: -3 msg: 'other'"));
    const std::pair<const char*, TextName> cases[] = {
        {"no: -1 msg: 'x'", "friend.no_such_player"},
        {"no: -3 msg: 'rcmd'", "friend.suggestion_already_asked"},
        {"no: -99", "friend.their_list_full"},
        {"no: 300079", "friend.stamina_full_today"}};
    for (const auto& [err, text] : cases) {
        FriendManager::parseErr(message<pb::FriendError>(err));
        wait(0.5s);
        EXPECT_TRUE(tells(text)) << err;
        wait(4s);
    }
}

// ---- With the local server

TEST_F(Friends, MadeUpPlayersAcceptAndGiveBack) {
    enterAt(20);
    fetchFirstPage();
    const auto offered = ask<pb::FriendRefreshResp, pb::FriendRefreshReq>("refresh.friend", "");
    EXPECT_EQ(offered.recmd_size(), 10);
    EXPECT_EQ(apply("is_all: 1").applys_size(), 10);
    // Made-up players need a moment to accept, and later to send a gift back; without the wait
    // both counts would lag.
    wait(4s);
    EXPECT_EQ(store.getMaxFriend(), 10);
    gift("is_all: 1 type: 1");
    wait(4s);
    EXPECT_EQ(store.getPowPointNum(), 10);

    const std::string one = "users: '" + store.list[0].name + "'";
    EXPECT_EQ(apply(one).err().msg(), "friend");
    EXPECT_TRUE(gift(one + " type: 1").has_err());
    const int64_t stamina = role().data().php().val();
    // Without a type the request picks up; type 1 gives. Either is refused the second time, and a
    // gift picked up is worth 2 stamina.
    EXPECT_FALSE(gift(one).has_err());
    EXPECT_TRUE(gift(one).has_err());
    EXPECT_EQ(role().data().php().val(), stamina + 2);
    comeBack();
    EXPECT_EQ(store.getPowPointNum(), 9);
    EXPECT_EQ(store.getGift(), 2);
    EXPECT_EQ(store.getMaxGive(), 0);
    skip(24h);
    comeBack();
    EXPECT_EQ(store.getMaxGive(), 10);

    const auto page = [&](const std::string& text) {
        return ask<pb::FriendListResp, pb::FriendListReq>("get.friendlist", "page: 1 " + text);
    };
    EXPECT_EQ(page("start: 0 num: 4").friend_list().friend_(0).username(), store.list[0].name);
    EXPECT_EQ(page("start: 4 num: 4").friend_list().friend_(0).username(), store.list[4].name);
    // The start is rounded down to a whole page: 5 with 4 to a page becomes 4, so the first friend
    // is the same as above.
    EXPECT_EQ(page("start: 5 num: 4").friend_list().friend_(0).username(), store.list[4].name);
    EXPECT_EQ(page("option { sex: 1 }").total() + page("option { sex: 2 }").total(), 10);
}

TEST_F(Friends, TwoRealPlayersMeetAndPart) {
    enter();
    server::Session bob(server);
    // Bob has a session of his own, while the fixture's player, called Ann here, uses the client;
    // what he does reaches her store as pushes.
    bob.play(server.addRole("bob_0001", "Bob", role().data().leader().id()));
    const std::string ann = "users: '" + player().username + "'";
    EXPECT_EQ(apply("search_user: 'Bob'").search().username(), "bob_0001");
    // -1 is for a name nobody has, -2 for asking oneself.
    EXPECT_EQ(apply("search_user: 'Nobody'").err().no(), -1);
    EXPECT_EQ(apply(ann).err().no(), -2);

    const auto answer = [&](const std::string& how) {
        return server::ask<pb::FriendAcceptResp>(bob, "accpet.friend",
                                                 message<pb::FriendAcceptReq>(how));
    };
    EXPECT_TRUE(answer(ann).has_err()) << "she hasn't asked";
    apply("users: 'bob_0001'");
    EXPECT_EQ(apply("users: 'bob_0001'").err().msg(), "rcmd");
    comeBack();
    EXPECT_TRUE(store.checkInApply("bob_0001"));
    answer("is_all: 1 is_refuse: 1");
    frames(5);
    EXPECT_FALSE(store.checkInApply("bob_0001"));
    apply("users: 'bob_0001'");
    answer(ann);
    frames(5);
    EXPECT_TRUE(store.checkIsFriend("bob_0001"));
    server::ask<pb::FriendDeleteResp>(bob, "delete.friend", message<pb::FriendDeleteReq>(ann));
    frames(5);
    EXPECT_FALSE(store.checkIsFriend("bob_0001"));

    server::ask<pb::FriendApplyResp>(bob, "apply.friend", message<pb::FriendApplyReq>(ann));
    comeBack();
    EXPECT_TRUE(store.getApplyPointFlag());
}

}  // namespace
