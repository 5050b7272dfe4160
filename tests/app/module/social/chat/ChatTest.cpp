/*
 * Plays the chat from Ann's side while Bob is online, through sending limits, channels, history
 * pages, whispers, links, emotions and garbled text. Ann's words go through the input field and
 * the send button, Bob's through his own session and the server to her client. The tests then
 * compare what the lowest cell shows, what the store keeps and how often her client asked; Bob's
 * requests aren't in those counts. Where a request is refused or the line is cut, the dialog has
 * to be confirmed before the test goes on.
 */
#include <random>

#include "app/StandIn.h"
#include "app/events/ArenaEvents.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/social/chat/ChatLines.h"
#include "app/module/social/chat/InChat.h"
#include "app/module/social/chat/LinkPops.h"
#include "app/services/PointUtils.h"
#include "engine/ui/TextField.h"
#include "proto/guild_war.pb.h"

namespace game::chat {
namespace {

class Chatting : public InChat<Play> {
protected:
    ChatManager& store() { return *ixo.chat; }
    // The list is the first child of its holder. A child of another type would make the cast
    // throw, so a changed layout fails loudly.
    static ChatLines& lines() { return dynamic_cast<ChatLines&>(*node("lines").children().at(0)); }
    /// The cell of the lowest message in view.
    static ChatCell& lowest() {
        // Cells that are hidden don't count, and y grows upward, so the smallest y is the lowest
        // cell. At least one message has to be in view when this is called.
        engine::Node* found = nullptr;
        for (const engine::NodePtr& cell : lines().inner().children())
            if (cell->visible() && (!found || cell->position().y < found->position().y))
                found = cell.get();
        return dynamic_cast<ChatCell&>(*found);
    }
    // Bob's message has to become the lowest cell, so the list must stand at its end. The link is
    // the first piece of the words because nothing is sent before it.
    void tapLink(const ChatLink& link) {
        bobSays(sent(link));
        tap(*lowest().Node::get("words").children().at(0));
    }
    static const std::string& draft() { return node<engine::TextField>("input").text(); }
};

TEST_F(Chatting, TheWorldHearsHerWithinHerLimits) {
    meet(0, 0, 20);
    open(CHAT);
    // The field is still empty, so the button must not ask the server.
    tap("btn_send");
    EXPECT_EQ(timesAsked("send.chat"), 0);
    annSays("Hello");
    EXPECT_EQ(lowest().message()->msg, "Hello");
    EXPECT_FALSE(bob->pushes.empty());
    // Comes right after the first message, so it is held back, and the words stay in the field for
    // another try.
    annSays("Again");
    EXPECT_TRUE(says("Let the others finish"));
    EXPECT_EQ(draft(), "Again");

    // With the count at 4 one more message passes and the one after it is refused. After the pause
    // the button sends the "Again" that was kept, so "Hello" and "Again" make the two requests.
    store().setChatTimes(4);
    wait(5s);
    tap("btn_send");
    annSays("Too much");
    EXPECT_TRUE(says("You have said a lot today."));
    EXPECT_EQ(timesAsked("send.chat"), 2);

    // Closing drops the refused draft but not the messages, which is why the second opening needs
    // no new history.
    tap("Chat.btn_close");
    open(CHAT);
    bobSays("Still there?");
    EXPECT_EQ(lowest().message()->msg, "Still there?");
    EXPECT_EQ(draft(), "");
    EXPECT_EQ(timesAsked("get.chat.history"), 1);
}

TEST_F(Chatting, ClosedTabsSayWhyAndTheFriendsTabIsADoor) {
    // Level 5 lies below the 12 that speaking needs, yet the chat itself opens.
    meet(0, 0, 5);
    open(CHAT);
    annSays("Hello");
    EXPECT_TRUE(says("You can chat from level 12."));
    for (const auto& [tab, why] : {std::pair{"tab_3", "common.not_in_guild"},
                                   {"tab_5", "chat.not_in_team"},
                                   {"tab_6", "chat.not_in_faction"},
                                   {"tab_7", "chat.not_at_wedding"}}) {
        tap(tab);
        EXPECT_TRUE(tells(why)) << tab;
    }
    tap("tab_4");
    EXPECT_TRUE(shows(friends::FRIEND));
    back();
    // Just the opening asked for history; the closed tabs were turned away by the client.
    EXPECT_EQ(timesAsked("get.chat.history"), 1);

    // Leaves time for a wrong closing to show. The event concerns the team channel alone, so the
    // chat stays while another channel is open and closes once TEAM is.
    ixo.evt->post(COMPETITION_KICK_OUT);
    wait(1s);
    EXPECT_TRUE(shows(CHAT));
    open(CHAT, {.index = ChatKey::TEAM});
    ixo.evt->post(COMPETITION_KICK_OUT);
    EXPECT_TRUE(until([] { return !shows(CHAT); }));
}

TEST_F(Chatting, OlderPagesComeAboveWhileNewMessagesWait) {
    meet();
    for (int i = 1; i <= 25; ++i) bobSays("Line " + std::to_string(i));
    // The lines have already reached the client, so without this the opening would have nothing to
    // fetch and no pages to test.
    store().clearCache(ChatKey::WORLD);
    open(CHAT);
    settle();
    EXPECT_EQ(store().getChat(ChatKey::WORLD).size(), 10u);

    // The first try for an older page fails, and the list must be able to ask again.
    refuse("get.chat.history");
    lines().scrollToStart();
    tap("btn_confirm");
    mend();
    // Moves away from the start and back, since reaching the start is what asks for a page.
    lines().scrollTo({0, -200});
    lines().scrollToStart();
    // Taken before the page arrives. The same message must stay lowest in view after ten older
    // ones are put above it and after a new one comes in below.
    const ChatMessagePtr inView = lowest().message();
    settle();
    EXPECT_EQ(store().getChat(ChatKey::WORLD).size(), 20u);
    bobSays("News");
    EXPECT_EQ(lowest().message(), inView);

    lines().scrollToStart();
    settle();
    lines().scrollToStart();
    EXPECT_TRUE(says("Line 1"));
    // Opening, refused try, retry and third page make four requests. The first two pages bring 10
    // + 10 of the 25 lines, so the third is short and reaching the start once more asks nothing.
    EXPECT_EQ(timesAsked("get.chat.history"), 4) << "a short page is the last";
    // The new message didn't pull the view along; it shows when she drags the list herself.
    lines().scrollTo({0, -150});
    drag(lines(), {0, 120});
    EXPECT_EQ(lowest().message()->msg, "News");
}

TEST_F(Chatting, WhatWasSaidWhileTheLineWasDownShowsAfterwards) {
    meet();
    open(CHAT);
    bobSays("Before");
    cutLine();
    wait(1s);
    bobSays("Meanwhile");
    // Said on the cut line, so it can't leave yet. It must survive until the dialog is confirmed,
    // and Bob's message, which she missed, must be fetched as well.
    annSays("After");
    tap("btn_confirm");
    wait(2s);
    EXPECT_TRUE(says("Before") && says("Meanwhile") && says("After"));
}

TEST_F(Chatting, WhispersFromWhileTheLineWasDownStandWhereTheirTimeBelongs) {
    meet();
    // Fills the talk to its limit, so that each later whisper pushes the oldest one out.
    for (size_t i = 1; i <= ChatManager::MAX; ++i) bobSays(std::to_string(i), ChatKey::PRIVATE);
    open(CHAT, {.index = ChatKey::PRIVATE, .partner = {.username = BOB}});
    cutLine();
    wait(1s);
    bobSays("Meanwhile", ChatKey::PRIVATE);
    bobSays("And again", ChatKey::PRIVATE);
    annSays("After");
    tap("btn_confirm");
    wait(2s);
    const ChatList& talk = store().getPrivateChat(BOB);
    ASSERT_EQ(talk.size(), ChatManager::MAX);
    // Newest first: Ann's answer, then Bob's two missed whispers, then the last one from before
    // the cut. The size stays at MAX, so the three oldest have gone.
    EXPECT_EQ(talk[0]->msg + talk[1]->msg + talk[2]->msg + talk[3]->msg,
              "AfterAnd againMeanwhile50");
}

TEST_F(Chatting, OneMoreWhisperHidesNoneOfThoseFromWhileTheLineWasDown) {
    meet();
    cutLine();
    wait(1s);
    bobSays("One", ChatKey::PRIVATE);
    bobSays("Two", ChatKey::PRIVATE);
    // Runs while the line is still cut, ahead of the confirmation that brings it back.
    ixo.center->onLogin([] {});
    tap("btn_confirm");
    wait(2s);
    // Arrives live before the private channel was opened. One message in the store must not be
    // taken for the whole talk, or the two missed ones would never be fetched.
    bobSays("Three", ChatKey::PRIVATE);
    open(CHAT, {.index = ChatKey::PRIVATE});
    settle();
    EXPECT_TRUE(says("One") && says("Two") && says("Three"));
}

TEST_F(Chatting, OnlyAWhisperThatWasntReadLeavesADot) {
    meet();
    // When read is true the talk with Bob is open as he whispers and no dot may remain. When it is
    // false she is in the world channel, and the dot must be there after closing.
    for (const bool read : {true, false}) {
        open(CHAT,
             {.index = read ? ChatKey::PRIVATE : ChatKey::WORLD, .partner = {.username = BOB}});
        bobSays("Hello", ChatKey::PRIVATE);
        tap("Chat.btn_close");
        EXPECT_EQ(ixo.point->getValue(Dot::Chat), !read);
    }
}

TEST_F(Chatting, WhispersFromBeforeTheLoginAreReadAnsweredAndConfirmed) {
    meet();
    bobSays("One", ChatKey::PRIVATE);
    bobSays("Two", ChatKey::PRIVATE);
    // The fresh login leaves the client with the number of waiting whispers but not yet their
    // words.
    enterAgain();
    open(CHAT);
    refuse("get.chat.history");
    tap("tab_2");
    tap("btn_confirm");
    // The refused history showed her nothing, so both still count as unread.
    EXPECT_EQ(store().getPrivateChatNum(), 2);
    mend();
    // Leaving the tab and coming back is what asks for the history again.
    tap("tab_1");
    tap("tab_2");
    EXPECT_EQ(lowest().message()->msg, "Two");
    // Both whispers are confirmed in one request, not one request each.
    EXPECT_EQ(lastAsked<pb::ChatSingleReadReq>("chat.single.read").guids_size(), 2);
    EXPECT_FALSE(store().hasUnread());

    annSays("Three");
    bobSays("Four", ChatKey::PRIVATE);
    EXPECT_EQ(store().getPrivateChat(BOB).size(), 4u);
    // The talk is open, so "Four" is read on arrival and confirmed by a second request.
    EXPECT_EQ(timesAsked("chat.single.read"), 2);
    // Removes the partner together with the talk. With nobody to speak to, "Anybody?" is not sent,
    // and "Three" remains the one request.
    tap("cell_1.btn_delete");
    EXPECT_FALSE(says("Four"));
    annSays("Anybody?");
    EXPECT_EQ(timesAsked("send.chat"), 1);
}

TEST_F(Chatting, ASpeakersCardLeadsToFriendshipAndThePrivateTab) {
    meet();
    open(CHAT);
    bobSays("Hello");
    tap(lowest().get("head").get("btn"));
    tap("btn_add");
    EXPECT_TRUE(says("Your request is on its way."));
    // The request is already on its way, so adding him a second time must not ask the server
    // again.
    tap(lowest().get("head").get("btn"));
    tap("btn_add");
    EXPECT_EQ(timesAsked("apply.friend"), 1);
    tap("btn_chat");
    EXPECT_EQ(text("cell_1.nickname"), "Bob");

    // Carries Bob's username on purpose: the foreign sid alone must be enough to refuse the talk
    // and leave the card open.
    auto stranger = std::make_shared<ChatMessage>();
    stranger->speeker.username = BOB;
    stranger->speeker.sid = 999;
    open(CHAT_INFO, {stranger});
    tap("btn_chat");
    EXPECT_TRUE(says("lives on another server") && shows(CHAT_INFO));
}

TEST_F(Chatting, EachLinkOpensWhatItNames) {
    meet();
    // Takes the place of the guild list and records the options it is opened with, so the link can
    // be checked without the real screen.
    const StandIn guilds(guild::GUILD_LIST);
    // Sharing brings up the chat with the link as its draft, so the send button can be tapped at
    // once. Sending uses the link up, and hasData() turns false.
    store().share(equip());
    tap("btn_send");
    EXPECT_EQ(store().textOf(*lowest().message()).link, equip());
    EXPECT_FALSE(store().hasData());

    tapLink(pet());
    // Row n shows the value at index n of attri, so 5000 stands in row 1 and 100 in row 5; the 13
    // at index 0 is not among these rows.
    EXPECT_EQ(text("attri_1"), "Life：5000");
    EXPECT_EQ(text("attri_5"), "Magic defence：100");
    tap("closeButton");
    for (const ChatLink& link : {equip(), card(), goods()}) {
        tapLink(link);
        EXPECT_EQ(text("thing_name"), getName(link));
        tap("closeButton");
    }
    tapLink({.tp = ChatLink::WAR_CALL, .guid = 7, .name = "Foes"});
    EXPECT_FALSE(says("That war is over.")) << "it counts only in the guild's channel";
    // The request alone proves that the link was followed, so its answer may be a refusal.
    refuse("competition.get.info");
    tapLink({.tp = ChatLink::TEAM, .id = 7, .name = "Trio"});
    EXPECT_EQ(timesAsked("competition.get.info"), 1);
    tap("btn_confirm");
    tapLink({.tp = ChatLink::GUILD, .guid = 7, .name = "Lamps"});
    EXPECT_EQ(guilds.openings.at(0).guid, 7);
}

TEST_F(Chatting, ALinkIsPendingUntilTheChatIsLeft) {
    meet();
    store().share(equip());
    // Lays another window over the chat before the second share. The draft must then hold the
    // label once, not twice.
    open(ITEM_LINK, {goods()});
    store().share(equip());
    EXPECT_EQ(draft(), linkLabel(equip())) << "the chat has come to the front again";
    EXPECT_TRUE(store().hasData());
    tap("Chat.btn_close");
    EXPECT_FALSE(store().hasData());
}

TEST_F(Chatting, AWarCallLeadsToTheFormationWhileTheWarLasts) {
    meet();
    const StandIn formation(team::TEAM);
    // In a war call lvl holds the second at which the war ends. An end equal to the present second
    // already counts as over, and the server isn't asked.
    ChatLink call{.tp = ChatLink::WAR_CALL, .guid = 7, .lvl = ixo.time->serverTime().seconds};
    followLink(call, ChatKey::GUILD);
    EXPECT_TRUE(until([] { return says("That war is over."); }));
    EXPECT_EQ(timesAsked("guild.pvp.fetch"), 0);

    // An empty answer is enough: the way to the formation needs the reply, not its contents.
    server.answerWith(
        {{"guild.pvp.fetch", [](const server::Role&) { return pb::GroupFightInfoResp(); }}});
    // Ten more minutes make the same call valid.
    call.lvl += 600;
    followLink(call, ChatKey::GUILD);
    settle();
    ASSERT_EQ(formation.openings.size(), 1u);
    EXPECT_EQ(formation.openings[0].type, BattleType::GUILD_PVP);
    EXPECT_TRUE(formation.openings[0].disableBattle);
}

TEST_F(Chatting, AnEmotionIsAppendedWhileItsBytesFit) {
    meet();
    open(CHAT);
    // The field holds 64 bytes. "#12" would make 62 + 3 = 65 and is left out whole, while "#7"
    // makes exactly 64. Position 61 is the last "a", so the tail reads "a#7".
    type("input", std::string(62, 'a'));
    tap("btn_emotion");
    tap("emotion_12");
    tap("emotion_7");
    EXPECT_EQ(draft().substr(61), "a#7");
    tap("i_page_2");
    // The mark of the page she left is dimmed.
    EXPECT_EQ(node("i_page_1").opacity(), 55);
}

TEST_F(Chatting, WhateverOthersSendIsDrawnInBoundedRoom) {
    meet();
    open(CHAT);
    // Mixes true links with broken markup, placeholders, emotion numbers out of range, a line too
    // long for a row and bytes that aren't valid UTF-8. Joined at random, they also form tags that
    // are opened and not closed.
    const std::string pieces[] = {sent(pet()),
                                  sent(equip()),
                                  "[img=../x.png]",
                                  "[ib=1]",
                                  "[z=100]",
                                  "[c=#zz]",
                                  "{{TXT}}",
                                  "#1",
                                  "#0",
                                  "#99999999999999999999",
                                  "\n",
                                  "\xff\xc3",
                                  "%s{1}",
                                  std::string(300, 'W'),
                                  "[",
                                  "]",
                                  R"({"tp":2,"id":-1})"};
    // The fixed seed gives the same messages on each run, so a failure can be repeated.
    std::mt19937 dice(1);
    const auto noise = [&] {
        std::string words;
        for (size_t n = dice() % 12; n > 0; --n) words += pieces[dice() % std::size(pieces)];
        // Overwrites one byte, which may cut a tag or a multibyte character in two or put a zero
        // byte inside the text. Empty words are skipped, as there is no byte to pick and the
        // remainder would divide by zero.
        if (!words.empty()) words[dice() % words.size()] = char(dice() % 128);
        return words;
    };
    // Widened before subtracting, so the result runs from -(2^32 - 1) to 2^32 - 1 instead of
    // wrapping around at zero.
    const auto number = [&] { return int64_t(dice()) - int64_t(dice()); };
    for (int guid = 1; guid <= 200; ++guid) {
        pb::ChatNotify notify;
        pb::Chat& chat = *notify.add_chats();
        chat.set_guid(guid);
        chat.set_msg(noise());
        pb::ChatRole& speaker = *chat.mutable_speeker();
        speaker.set_username("mallory");
        speaker.set_nickname(noise());
        // Odd guids get an arbitrary image and even ones a real pet's, so both ways of drawing the
        // head are tried.
        speaker.set_image(guid % 2 ? number() : pet().id);
        speaker.set_vip_lv(number());
        speaker.set_evolve(number());
        speaker.set_level(number());
        speaker.add_reincarnat_lev(number());
        // Handed straight to the store, without a server that could alter or refuse the text.
        store().receive(notify);
        frames(1);
        ASSERT_EQ(lowest().message()->guid, guid);
        // However many line breaks or long words come together, a cell must stay below this
        // height.
        ASSERT_LT(lowest().height(), 2000);
    }
    // After 200 messages the list still holds no more than six cells, so its cost doesn't grow
    // with the talk.
    EXPECT_LE(lines().inner().children().size(), 6u);
    // A message without a speaker must not show the vip mark that earlier speakers may have left
    // on a reused cell.
    pb::ChatNotify fromNobody;
    fromNobody.add_chats()->set_guid(201);
    store().receive(fromNobody);
    frames(1);
    EXPECT_FALSE(lowest().Node::get("vip_mark").children().at(0)->visible());
}

}  // namespace
}  // namespace game::chat
