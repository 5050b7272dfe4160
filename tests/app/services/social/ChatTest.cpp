/*
 * Checks the chat store: what it keeps of incoming messages, how text turns into markup, and how
 * links survive being shared. Messages pass from a push into a cache for their channel, and
 * foldCache moves them into the lists that are read. A shared link waits in the store until a
 * world request writes it into the text, from which the parser rebuilds it. The later tests use
 * the local server, whose answers and pushes arrive after settle, wait or frames.
 */
#include "app/StandIn.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/Tables.h"
#include "app/events/SocialEvents.h"
#include "app/extension/ui/Markup.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/social/chat/Options.h"
#include "app/services/FakeStory.h"
#include "app/services/PointUtils.h"
#include "app/services/Scripted.h"
#include "app/services/social/ChatManager.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "proto/heroes.pb.h"
#include "proto/social.pb.h"
#include "server/game/Role.h"
#include "server/game/roles/RaisedRoles.h"

using namespace game;
using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Chats : public Scripted {
protected:
    // With these two smileys known, #3 and #7 become pictures, while #4 is left as a plain number.
    Chats() { store.setEmotionList({3, 7}); }

    // Channels on the wire are one lower than the keys used by the store. The listener is the
    // other side: bob when the player speaks, otherwise the player.
    static pb::Chat said(int key, int64_t guid, const std::string& by = "bob") {
        pb::Chat chat;
        chat.set_channel(key - 1);
        chat.set_guid(guid);
        chat.mutable_speeker()->set_username(by);
        chat.add_listeners()->set_username(by == player().username ? "bob" : player().username);
        return chat;
    }
    void arrives(const pb::Chat& chat) {
        pb::ChatNotify notify;
        *notify.add_chats() = chat;
        store.receive(notify);
    }
    ChatText parse(const std::string& text) { return parserMsg(text, store.emotionList()); }
    // The answer is ignored, so a test must judge a refusal by what reaches the cache.
    static void send(const pb::ChatReq& req) {
        nets.ask(
            "send.chat", req, [](const pb::ChatResp&) {}, QUIETLY);
        settle();
    }
    // The callback fills a local vector, so settle has to come before the return. A before of 0
    // starts from the newest message.
    std::vector<pb::Chat> history(int key, int num, int64_t before = 0) {
        std::vector<pb::Chat> chats;
        nets.ask("get.chat.history", store.getHistoryReq(key, num, before),
                 [&](const pb::ChatRecordResp& resp) {
                     chats.assign(resp.chats().begin(), resp.chats().end());
                 });
        settle();
        return chats;
    }
    // The result is dereferenced without a check, so a row with this value must exist in the
    // table.
    template <class Row>
    static int64_t first(int Row::*column, int value) {
        return std::ranges::find(ixo.data->all<Row>(), value, column)->ID;
    }

    ChatManager& store = *ixo.chat;
};

// The 51 messages run from 100 to 150, so the oldest falls out and 101 is last. Adding 120 again
// changes nothing, and 1 finds no room at the old end. The history flag ends at 0, so no older
// page is asked for.
TEST_F(Chats, AListKeepsTheNewestFiftyEachOnce) {
    for (int64_t guid = 100; guid <= 150; ++guid) arrives(said(ChatKey::WORLD, guid));
    store.foldCache(ChatKey::WORLD);
    store.setChatHistoryFlag(ChatKey::WORLD, 101);
    store.addChat(ChatManager::parserChat(said(ChatKey::WORLD, 120)), ChatManager::NEWEST);
    store.addChat(ChatManager::parserChat(said(ChatKey::WORLD, 1)), ChatManager::OLDEST);
    const ChatList& list = store.getChat(ChatKey::WORLD);
    EXPECT_EQ(list.size(), 50u);
    EXPECT_EQ(list.front()->guid, 150);
    EXPECT_EQ(list.back()->guid, 101);
    EXPECT_FALSE(store.hasCache(ChatKey::WORLD));
    EXPECT_EQ(store.getChatHistoryFlag(ChatKey::WORLD), 0) << "older ones would find no room";
}

// Messages from bob and the player's own reply to him land in one conversation, filed under bob.
TEST_F(Chats, BothSidesOfAConversationMeetAndOnlyTheOthersAreUnread) {
    enter();
    hear(CHAT_NOTIFY);
    arrives(said(ChatKey::PRIVATE, 1));
    arrives(said(ChatKey::PRIVATE, 2, player().username));
    arrives(said(ChatKey::PRIVATE, 3));
    EXPECT_EQ(heard.size(), 3u);
    store.foldCache(ChatKey::PRIVATE);
    EXPECT_EQ(store.getPrivateChat("bob").size(), 3u);
    EXPECT_EQ(store.pList.size(), 1u);
    EXPECT_EQ(store.getPrivateChatList().size(), 1u);
    EXPECT_TRUE(ixo.point->getValue(Dot::Chat)) << "for the menu that another screen covers";

    // Gives the guids of what was unread, so the player's own message 2 is left out. A second call
    // finds nothing more.
    EXPECT_THAT(store.removePChatCacheByName("bob"), ElementsAre(1, 3));
    EXPECT_THAT(store.removePChatCacheByName("bob"), ElementsAre());
    store.removePrivateChatList("bob");
    EXPECT_FALSE(store.hasUnread());
    EXPECT_EQ(store.removePList("bob"), 1);
    EXPECT_EQ(store.removePList("bob"), 0);

    // Entering again clears the conversations but keeps a link that waits to be shared.
    store.setData({.tp = ChatLink::GUILD, .name = "Lamps"});
    enterAgain();
    EXPECT_TRUE(store.getPrivateChat("bob").empty());
    EXPECT_TRUE(store.hasData());
}

using ChatInTown = FakeStory;

// When the town menu is on top, a private message lights the dot directly and the event must stay
// silent, which the failing listener checks.
TEST_F(ChatInTown, AWhisperLightsTheDotInPlaceOfTheEvent) {
    enter();
    // The current scene serves as the menu.
    ON_CALL(teller, townMenu).WillByDefault([] { return &*engine::director().scene(); });
    ON_CALL(teller, isMenuOnTop).WillByDefault(testing::Return(true));
    ListenerSet listeners(*ixo.evt);
    listeners.add(CHAT_NOTIFY, [] { ADD_FAILURE(); });
    pb::ChatNotify notify;
    notify.add_chats()->set_channel(ChatKey::PRIVATE - 1);
    notify.mutable_chats(0)->mutable_speeker()->set_username("bob");
    push("chat.notify", notify);
    EXPECT_TRUE(ixo.point->getValue(Dot::Chat));
}

// A thousand senders and as many unknown channels must not make the store grow without limit. The
// contact chosen as target stays in front although it wrote first, whereas contact 1 is pushed
// out. Texts of 3000 characters are cut to 1024.
TEST_F(Chats, AFloodTakesBoundedRoom) {
    store.setPTarget({.username = "0"});
    for (int i = 0; i < 1000; ++i) {
        pb::Chat chat = said(ChatKey::PRIVATE, i, std::to_string(i));
        chat.set_msg(std::string(3000, 'x'));
        arrives(chat);
        arrives(said(100 + i, i));
    }
    EXPECT_EQ(store.pList.size(), ChatManager::MAX_CONTACTS);
    EXPECT_EQ(store.pList.front().username, "0");
    EXPECT_LE(store.getPrivateChatList().size(), ChatManager::MAX_CONTACTS);
    EXPECT_LE(store.getCache(ChatKey::PRIVATE).size(), 500u);
    EXPECT_EQ(store.getCache(ChatKey::PRIVATE).back()->msg.size(), 1024u);
    EXPECT_TRUE(store.getPrivateChat("1").empty());
    EXPECT_EQ(store.getPrivateChat("0").size(), 1u);
}

// Entering the channel again in the same guild keeps its messages. With another group id, both the
// cache and the mark that its history was loaded are dropped, so the new guild's history can be
// fetched.
TEST_F(Chats, WhatWasSaidInAnotherGuildIsForgotten) {
    player().group_data.groupid = 5;
    store.enterChannel(ChatKey::GUILD);
    store.setInitChatHistory(ChatKey::GUILD);
    arrives(said(ChatKey::GUILD, 1));
    store.enterChannel(ChatKey::GUILD);
    EXPECT_TRUE(store.hasCache(ChatKey::GUILD));
    player().group_data.groupid = 6;
    store.enterChannel(ChatKey::GUILD);
    EXPECT_FALSE(store.hasCache(ChatKey::GUILD) || store.checkInitChatHistory(ChatKey::GUILD));
}

// A maximum of 0 sets no limit, so 99 messages are fine, while -1 forbids talking. Limits that are
// missing altogether also forbid it, so an absent field isn't the same as 0. Otherwise the count
// must be below the maximum: 9 of 10 passes, 10 of 10 doesn't.
TEST_F(Chats, TheDailyCountAllowsOneMore) {
    const std::pair<const char*, bool> cases[] = {
        {"", false},
        {"perday_max_chat_times: 0 perday_chat_times: 99", true},
        {"perday_max_chat_times: -1", false},
        {"perday_max_chat_times: 10 perday_chat_times: 9", true},
        {"perday_max_chat_times: 10 perday_chat_times: 10", false},
    };
    for (const auto& [limits, allowed] : cases) {
        store.setChatData(message<pb::ChatLimits>(limits));
        EXPECT_EQ(store.checkChatData(), allowed) << limits;
    }
}

TEST_F(Chats, ThePushThatForbidsTheWorldsChannelArrivesAsSent) {
    enter();
    // Allows talking first, so that the refusal at the end can be put down to the push.
    store.setMaxChatTimes(0);
    ASSERT_TRUE(store.checkChatData());
    tell<pb::LeaderLevelUpNotify>("leader.lvlup.notify",
                                  "before_level: 1 level: 2 perday_max_chat_times: -1");
    wait(1s);
    EXPECT_FALSE(store.checkChatData());
}

TEST_F(Chats, TextBecomesMarkup) {
    const std::string guild = R"({"tp":4,"guid":"7","name":"TGFtcHM="})";
    const std::string piece = std::to_string(first(&EquipRow::Quality, 3));
    // The expected name is taken from the same table as the parser's, so the case doesn't depend
    // on the game's data.
    const std::string name = getName({.tp = ChatLink::EQUIP, .id = std::stoll(piece)});
    // A number after # that is no known smiley loses its sign, #0 vanishes, a lone # stays and
    // leading zeros don't count. A number too long for an integer stays as digits. After a link,
    // {} repeats it and the colour returns to black. A name that isn't base 64 is shown as it is.
    const std::pair<std::string, std::string> cases[] = {
        {"a#3", "a[smile=3]"},
        {"#4 ##04 #0 # #007", "4 4  # [smile=7]"},
        {"#99999999999999999999999", "99999999999999999999999"},
        {"lbracexrbrace", "{x}"},
        {"see " + guild, "see [c=#FF0000][ch=Lamps]"},
        {guild + "#3{}!",
         "[c=#FF0000][ch=Lamps][c=#000000][smile=3][c=#FF0000][ch=Lamps][c=#000000]!"},
        {"[" + guild + "]", "[Lamps]"},
        {R"({"tp":8,"name":"no base 64!"})", "[c=#FF0000][ch=no base 64!]"},
        {R"({"tp":2,"id":)" + piece + "}", "[c=#2A76E1][ch=[" + name + "]]"},
    };
    for (const auto& [text, markup] : cases) EXPECT_EQ(ex::shown(parse(text).markup), markup);
    EXPECT_EQ(parse(guild).link->guid, 7);
}

// Broken JSON, unknown kinds, missing rows and wrongly typed fields give no link. Typed markup
// must not work as markup either: the formatter has to see one piece of plain text, or players
// could put pictures and taps into their messages.
TEST_F(Chats, WhatIsNoKnownLinkShowsAsItWasTyped) {
    for (const char* text : {"{no json}", R"({"id":1})", R"({"tp":9,"name":"eA=="})",
                             R"({"tp":2,"id":1})", R"({"tp":[4],"name":[[[7]]]})", "} {",
                             "[img=../secret][z=99][c=red][ch=tap me][smile=3]"}) {
        const ChatText parsed = parse(text);
        EXPECT_FALSE(parsed.link) << text;
        EXPECT_EQ(ex::shown(parsed.markup), text);
        EXPECT_EQ(ex::formatString(parsed.markup).size(), 1u) << text;
        EXPECT_FALSE(ex::formatString(parsed.markup)[0].isTag()) << text;
    }
}

TEST_F(Chats, EveryKindOfLinkArrivesAsItWasShared) {
    enter();
    const StandIn screen(chat::CHAT);
    // The hyphen here and the braces in {Owls} are characters that a world request rewrites in
    // plain text. Inside a link they must come back unchanged.
    player().group_data.name = "Lamp-lighters";
    const int64_t pet = ixo.user->pets.list.begin()->id;
    // The id belongs to none of the player's pets, so nothing is left waiting.
    store.share({.tp = ChatLink::PET, .id = 1234});
    EXPECT_FALSE(store.hasData()) << "no pet of hers";

    const ChatLink links[] = {
        {.tp = ChatLink::PET, .id = pet},
        {.tp = ChatLink::EQUIP,
         .id = first(&EquipRow::Quality, 3),
         .guid = 9,
         .lvl = 12,
         .star = 2},
        {.tp = ChatLink::GUILD, .guid = 5},
        {.tp = ChatLink::ITEM, .id = ITEM_PHYPOWER_ID},
        {.tp = ChatLink::CARD, .id = first(&CardRow::Grade, 5), .guid = 8, .lvl = 3},
        {.tp = ChatLink::TEAM, .id = 77, .name = "{Owls}"},
        {.tp = ChatLink::WAR_CALL, .guid = 6, .name = "Moths", .lvl = 1'778'000'000},
    };
    for (const ChatLink& link : links) {
        store.share(link);
        const ChatLink pending = store.getData().value();
        const ChatText parsed = parse(store.getWorldReq(1, linkLabel(pending)).chat().msg());
        // Compared with the waiting link rather than the one passed in, because share fills in
        // details, such as the six attributes of a pet.
        EXPECT_EQ(parsed.link, pending) << link.tp;
        EXPECT_THAT(parsed.markup, HasSubstr("[ch=")) << link.tp;
        EXPECT_EQ(pending.attri.size(), link.tp == ChatLink::PET ? 6u : 0u);
    }
    frames(30);
    EXPECT_EQ(screen.openings.front().index, ChatKey::WORLD);

    // While the link waits, its label in brackets is replaced by JSON, and braces typed by the
    // player are spelled out so they can't be taken for it. Without the label, the braces stay. A
    // private request changes nothing.
    EXPECT_THAT(store.getWorldReq(1, "a-b [Moths] {x}").chat().msg(),
                testing::MatchesRegex(R"(a&b \{.*\} lbracexrbrace)"));
    EXPECT_EQ(store.getWorldReq(1, "a-b {x}").chat().msg(), "a&b {x}");
    EXPECT_EQ(store.getPrivateReq({}, "a-b [Moths]").chat().msg(), "a-b [Moths]");
    ixo.user->leader.reincarnat_lev = {50};
    EXPECT_THAT(store.getWorldReq(1, "").chat().speeker().reincarnat_lev(), ElementsAre(50));
}

// ---- With the local server

TEST_F(Chats, TheWorldIsHeardWithinTheDailyCountAndCanBeReadBack) {
    // At level 20 five messages a day are allowed, so the sixth is refused and never reaches the
    // cache. The nickname put into the request is replaced by the real one.
    enterAt(20);
    for (int i = 1; i <= 6; ++i) {
        pb::ChatReq req = store.getWorldReq(ChatKey::WORLD, std::to_string(i));
        req.mutable_chat()->mutable_speeker()->set_nickname("The King");
        send(req);
    }
    ASSERT_EQ(store.getCache(ChatKey::WORLD).size(), 5u);
    EXPECT_EQ(store.getCache(ChatKey::WORLD).back()->speeker.nickname, "Ann");
    const std::vector<pb::Chat> newest = history(ChatKey::WORLD, 2);
    // History comes oldest first, so the newest two are 4 and 5. Asking for what came before 4
    // then gives 1, 2 and 3.
    EXPECT_EQ(newest.at(0).msg(), "4");
    EXPECT_EQ(history(ChatKey::WORLD, 10, newest[0].guid()).size(), 3u);
    skip(1min);
    EXPECT_FALSE(store.getCache(ChatKey::WORLD).back()->isOwn()) << "a made-up player talks";

    // The count outlives a new login. The experience raises the level, and the player may talk
    // again.
    enterAgain();
    EXPECT_FALSE(store.checkChatData());
    give(ROLE_EXP_ID, 100'000'000);
    EXPECT_TRUE(store.checkChatData());
}

// A second session plays bob on the same server. His message is still unread after the player
// enters again, and stops being so once its guid has been reported as read.
TEST_F(Chats, APrivateMessageWaitsUntilItIsRead) {
    enterAt(20);
    server::Session bob(server);
    bob.play(server.addRole("bob_0001", "Bob", role().data().leader().id()));
    server::raise(bob.role(), 20);
    pb::ChatReq req;
    *req.mutable_chat() = said(ChatKey::PRIVATE, 0);
    req.mutable_chat()->set_msg("psst");
    EXPECT_EQ(server::ask<pb::ChatResp>(bob, "send.chat", req).result(), "OK");
    frames(5);
    // The request named just the username, so the nickname was supplied by the server.
    EXPECT_EQ(store.pList.at(0).nickname, "Bob");

    enterAgain();
    EXPECT_EQ(store.getPrivateChatNum(), 1);
    pb::ChatSingleReadReq read;
    read.add_guids(history(ChatKey::PRIVATE, 1).at(0).guid());
    nets.ask("chat.single.read", read, [](const pb::ChatSingleReadResp&) {});
    enterAgain();
    EXPECT_FALSE(store.hasUnread());

    const std::string cat = server.addPlayer("Cat", 20).username();
    send(store.getPrivateReq({.username = cat}, "hello"));
    wait(4s);
    store.foldCache(ChatKey::PRIVATE);
    // One is the player's own message, the other arrived during the wait.
    EXPECT_EQ(store.getPrivateChat(cat).size(), 2u);
}

TEST_F(Chats, OnlyMembersHearAGuild) {
    enter([](server::Role& ann) { ann.data().mutable_group_data()->set_groupid(5); });
    server::Session bob(server);
    bob.play(server.addPlayer("Bob", 20));
    // Drops the pushes from entering, so whatever is there later was caused by the message.
    bob.pushes.clear();
    const pb::ChatReq req = store.getWorldReq(ChatKey::GUILD, "secret");
    send(req);
    EXPECT_TRUE(store.hasCache(ChatKey::GUILD));
    EXPECT_TRUE(bob.pushes.empty());
    // Bob belongs to no guild, so the same request is refused when it comes from him.
    EXPECT_NE(server::ask<pb::ChatResp>(bob, "send.chat", req).result(), "OK");
}

}  // namespace
