/*
 * Takes pictures of the hero panels: the main panel, attributes, feeding and the picker. Each shot
 * logs in at a suitable level, often with trainParty to prepare the pets, opens one screen and
 * brings it into the state to be pictured. Waits let timed effects run before the picture.
 */
#include "app/Registry.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/character/Options.h"
#include "app/services/social/RoleLookUp.h"
#include "server/game/GameServer.h"
#include "tests/shots/Shot.h"

namespace game::character {
namespace {

SHOT(Character, novice) {
    enter();
    open(CHARACTER);
}

SHOT(Character, grown) {
    enterRich(trainParty);
    open(CHARACTER);
}

SHOT(Character, reborn) {
    enterAt(200, trainParty);
    open(CHARACTER);
}

SHOT(Character, rival) {
    enterAt(30);
    // The panel is opened through the look-up of another player, so it shows a leader who isn't
    // the client's own.
    showRoleAttri(
        {.username = server.addPlayer("Wilhelmina", 130).username(), .nickname = "Wilhelmina"});
    settle();
    wait(1s);
}

SHOT(CharacterAttri, leader) {
    enterRich(trainParty);
    open(CHARACTER_ATTRI);
    wait(1s);
    tolerate("attri");  // the check of clips doesn't follow perspective
}

SHOT(CharacterAttri, bonds) {
    enterAt(60, trainParty);
    open(CHARACTER_ATTRI, {.id = FRIEND, .toBottom = true});
    wait(1s);
    tolerate("attri");
}

SHOT(CharacterFeed, hungry) {
    enterAt(60, trainParty);
    // Three meals are given and one tap follows, so the picture comes after the climb and with
    // meals left.
    give(164010123, 3);
    open(CHARACTER_FEED, {FRIEND});
    tap("item3");
    wait(4s);
}

SHOT(CharacterFeed, full) {
    // Level 50 is the top of feeding, where the bar stands full.
    enterRich(
        [](server::Role& role) { role.data().mutable_leader()->mutable_feed()->set_level(50); });
    open(CHARACTER_FEED);
}

SHOT(CharacterSelect, several) {
    enterRich();
    open(CHARACTER_SELECT, {.selectCount = 3});
    tap("cell_2");
    tap("cell_11");
}

SHOT(CharacterSelect, few) {
    enter();
    open(CHARACTER_SELECT);
}

SHOT(CharacterSelect, empty) {
    enter();
    // A filter that refuses every hero leaves the picker without anyone to show.
    open(CHARACTER_SELECT, {.validFunc = [](const CharacterRecord&) { return false; }});
}

}  // namespace
}  // namespace game::character
