/*
 * Arranges the equipment screen and its smaller windows in states worth a picture; nothing is
 * asserted here. A shot puts a role on the server, opens a window and taps until the wanted state
 * is reached, so the last line decides what is seen. Shots of the main screen share the pose built
 * on Dressed, and the windows with options of their own are opened directly.
 */
#include "app/config/goods/equip/Card.h"
#include "app/module/goods/equip/Dressed.h"
#include "app/module/heroes/character/Heroes.h"
#include "tests/shots/Shot.h"

namespace game::equip {
namespace {

using Pose = Dressed<Shot>;

// Three equal cards and two raised ones, so the food list has both repeated and differing levels
// to show.
void addFood(server::Role& role) {
    for (const int level : {0, 0, 0, 1, 4}) addCard(role, RED_CARD, level);
}

SHOT_F(Pose, Equip, strengthen) {
    enterRich(trainParty);
    openOn(Seat::WEAPON);
}

SHOT_F(Pose, Equip, flash) {
    enterWearing({PURPLE_HAT, 2, 1});
    openOn(Seat::HEAD);
    // The tap comes last, with no wait after it, so that the flash is still on the screen.
    tap("btn_strengthen");
}

SHOT_F(Pose, Equip, star) {
    enterWearing({RED_SWORD, 10, 8});
    give(WHETSTONE, 500);
    openOn(Seat::WEAPON);
}

SHOT_F(Pose, Equip, allStars) {
    enterWearing({PURPLE_HAT, 10, 10});
    openOn(Seat::HEAD);
}

SHOT_F(Pose, Equip, largestPet) {
    enterRich();
    const auto pets = server::allPets(*ixo.data);
    // The drawn height is the box times the zoom, so a small box with a large zoom can win. The
    // pet is looked up in the tables, which keeps the shot right when pets are added.
    const auto height = [](const CharacterRow* pet) { return pet->Bounding_Box[1] * pet->Zoom; };
    open(EQUIP, {.selectChar = std::ranges::max(pets, {}, height)->ID});
}

SHOT_F(Pose, Equip, nobody) {
    enterAt(20);
    open(EQUIP);
}

SHOT_F(Pose, Equip, cards) {
    enterWearing({.id = PURPLE_HAT, .cards = {GOLD_CARD}}, addFood);
    openOn(Seat::HEAD, "card");
}

SHOT_F(Pose, Equip, noCards) {
    enterAt(20);
    open(EQUIP, {.selectChar = LEADER, .selectTab = "card"});
}

SHOT_F(Pose, Equip, feeding) {
    enterWearing({.id = PURPLE_HAT, .cards = {RED_CARD, ORANGE_CARD}}, addFood);
    openOn(Seat::HEAD, "card");
    tap("ui.btn_strengthen");
    // With a food card chosen, the panel also shows what the feeding would bring.
    tap("materials.cell_2");
}

SHOT_F(Pose, Equip, noFood) {
    enterWearing({.id = PURPLE_HAT, .cards = {RED_CARD}});
    openOn(Seat::HEAD, "card");
    tap("ui.btn_strengthen");
}

SHOT_F(Pose, Equip, unforged) {
    enterWearing({RED_SWORD});
    openOn(Seat::WEAPON, "destiny");
}

SHOT_F(Pose, Equip, destiny) {
    enterWearing({DESTINY_SWORD, 7, 3, 24});
    give(BLESS_THREAD, 300);
    openOn(Seat::WEAPON, "destiny");
}

SHOT_F(Pose, Equip, blessing) {
    enterWearing({DESTINY_SWORD, 7, 3, 24});
    give(BLESS_THREAD, 300);
    openOn(Seat::WEAPON, "destiny");
    tap("btn_bless");
}

SHOT_F(Pose, Equip, fullyBlessed) {
    constexpr int64_t ARCHER = 10090005;  // her bow has the longest text
    // The weapon is put on her at the server with its levels, stars and blessings, without any
    // forging.
    enterAt(60, [](server::Role& role) { dress(role, ARCHER, {175650003, 10, 10, 100}); });
    open(EQUIP, {.selectChar = ARCHER, .selectTab = "destiny"});
}

SHOT_F(Pose, Equip, noDestiny) {
    enterAt(60, trainParty);
    open(EQUIP, {.selectChar = FRIEND, .selectTab = "destiny"});
}

SHOT(EquipSelect, full) {
    enterRich();
    open(EQUIP_SELECT, {.equipPos = Seat::NECKLACE});  // their attributes have the longest names
}

SHOT(EquipSelect, advice) {
    enterAt(60);
    // The same window as in the next shot; the role's level alone decides whether the advice can
    // be followed.
    open(EQUIP_SELECT, {.equipPos = Seat::HEAD});
}

SHOT(EquipSelect, tooFar) {
    enter();
    open(EQUIP_SELECT, {.equipPos = Seat::HEAD});
}

SHOT(EquipSelect, nothing) {
    enter();
    open(EQUIP_SELECT, {.equipPos = Seat::WEAPON});
}

SHOT(EquipCardSelect, full) {
    enterAt(60, [](server::Role& role) {
        addCard(role, GOLD_CARD, 12);
        // The first three kinds of fragments get 60, 35 and 10; then the count is -15 and the rest
        // get none. That shows cells with enough fragments beside cells with too few.
        int64_t count = 60;
        for (const ItemRow& item : role.tables().all<ItemRow>())
            if (item.KIND == ItemKind::CARD_FRAGMENT && count > 0)
                server::Trade(role).give(item.ID, std::exchange(count, count - 25));
    });
    open(EQUIP_CARD_SELECT);
}

SHOT(EquipCardSelect, empty) {
    enter();
    open(EQUIP_CARD_SELECT);
}

SHOT(EquipSuit, complete) {
    enterAt(60, trainParty);
    open(EQUIP_SUIT, {LEADER});
}

SHOT(EquipSuit, menu) {
    enter();
    open(EQUIP_SUIT, {LEADER});
    tap("btn_left");
    tolerate("EquipSuit");
}

SHOT(EquipAlert, short) {
    enterAt(60);
    open(EQUIP_ALERT, {{{WHETSTONE, 25}, {164010073, 4}, {ITEM_COIN_ID, 600}}});
}

SHOT(EquipUpgradeResult, sword) {
    enter();
    open(EQUIP_UPGRADE_RESULT, {{.id = RED_SWORD, .level = 10, .star = 3}});
    wait(1s);
}

SHOT(EquipDestinyResult, several) {
    enter();
    open(EQUIP_DESTINY_RESULT, {{.id = 175610002, .level = 4, .star = 9, .bless_level = 8}, 21});
    wait(1s);
}

SHOT(EquipCardUpgradeResult, gold) {
    enter();
    open(EQUIP_CARD_UPGRADE_RESULT, {{.id = GOLD_CARD}, {.id = GOLD_CARD, .level = 4}});
}

}  // namespace
}  // namespace game::equip
