/*
 * Takes pictures of the mystery shop in three states: with tiers after two recharges and a claim,
 * with a single offer, and opened without any offer having been set up.
 */
#include "app/module/store/mysteryshop/Options.h"
#include "app/module/store/vip/Patron.h"
#include "server/game/store/MysteryShop.h"
#include "shots/Shot.h"

namespace game::mysteryshop {

SHOT_F(Patron<Shot>, MysteryShop, tiers) {
    enterAt(30, [](server::Role& role) { server::openMysteryShop(role, 10104); });
    for (int i = 0; i < 2; ++i) recharge(67110002);
    open(MYSTERY_SHOP);
    claim("cell_1.btn_lingqu");
}

SHOT(MysteryShop, single) {
    enterAt(30, [](server::Role& role) { server::openMysteryShop(role, 10207); });
    open(MYSTERY_SHOP);
    settle();
}

SHOT(MysteryShop, away) {
    enter();
    open(MYSTERY_SHOP);
    settle();
}

}  // namespace game::mysteryshop
