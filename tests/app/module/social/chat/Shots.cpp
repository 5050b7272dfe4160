/*
 * Poses the chat, a speaker's card and the four link windows for pictures. The chat and the card
 * need other people and begin with meet(); the link windows need just Ann's own data and begin
 * with enter(). Either call must come before the sample links are built, since those read her pets
 * and the tables.
 */
#include "app/module/social/chat/InChat.h"
#include "shots/Shot.h"

namespace game::chat {

using ChatShot = InChat<Shot>;

SHOT_F(ChatShot, Chat, world) {
    meet();
    // Uses the same sid that bobSays() puts on his messages, so the name fits the server they come
    // from.
    ixo.chat->setCurServer({.sid = ixo.user->user.serverid, .name = "Willowmere Harbour"});
    open(CHAT);
    // Long enough to wrap, with a link and two emotions inside the text, to show that pieces of
    // different kinds share the lines.
    bobSays("Look what I found under the pier, " + sent(equip()) +
            ", and it only smells a little of fish. Does anybody want to trade? #2 I would also "
            "take soup, or a second pair of socks, or a kind word. #11");
    annSays("Lucky you! #1");
}

SHOT_F(ChatShot, Chat, emotions) {
    meet();
    open(CHAT);
    tap("btn_emotion");
    tap("emotion_3");
}

SHOT_F(ChatShot, Chat, nobody) {
    meet();
    // The private channel without a partner, as it looks before anybody was chosen or has
    // whispered.
    open(CHAT, {.index = ChatKey::PRIVATE});
}

SHOT_F(ChatShot, Chat, silence) {
    meet();
    const server::Role& other = *server.population().front();
    // A partner is given but nothing was said, so the talk itself is empty. The image is the
    // leader's id, as for any speaker's head.
    open(CHAT, {.index = ChatKey::PRIVATE,
                .partner = {.username = other.username(),
                            .nickname = other.nickname(),
                            .image = other.data().leader().id()}});
}

SHOT_F(ChatShot, Chat, whispers) {
    meet();
    // Sent before the chat opens, so Bob is already waiting in the list beside the partner who is
    // opened.
    bobSays("Are you coming to the boss?", ChatKey::PRIVATE);
    const server::Role& other = *server.population().front();
    open(CHAT, {.index = ChatKey::PRIVATE,
                .partner = {.username = other.username(),
                            .nickname = other.nickname(),
                            .image = other.data().leader().id()}});
    annSays("Good evening!");
    // Lets an answer to her greeting come in before the picture is taken.
    wait(4s);
}

SHOT_F(ChatShot, ChatInfo, card) {
    meet();
    auto message = std::make_shared<ChatMessage>();
    // The username is all that the message gives; settling lets the card load the rest.
    message->speeker.username = server.population().front()->username();
    open(CHAT_INFO, {message});
    settle();
}

SHOT_F(ChatShot, PetLink, pet) {
    enter();
    open(PET_LINK, {pet()});
}

SHOT_F(ChatShot, EquipLink, piece) {
    enter();
    open(EQUIP_LINK, {equip()});
}

SHOT_F(ChatShot, CardLink, card) {
    enter();
    open(CARD_LINK, {card()});
}

SHOT_F(ChatShot, ItemLink, coins) {
    enter();
    open(ITEM_LINK, {goods()});
}

}  // namespace game::chat
