/*
 * Pictures of the hunt's ladder, shop, purchase dialog and result, most of them set up by a single
 * call with the numbers to show.
 */
#include "app/module/challenge/hunting/Hunts.h"
#include "proto/hunting.pb.h"
#include "shots/Shot.h"

namespace game::hunting {
namespace {

struct HuntShot : OnTheHunt<Shot> {
    void showResult(int level) {
        enterAt(level);
        openResult(20);
        // The button comes last. Two more seconds let the rest settle and stay well below the five
        // after which a result goes on by itself.
        until([] { return shows("btn_to_step_2"); });
        wait(2s);
    }
};

}  // namespace

SHOT_F(HuntShot, Hunting, second) { openLadder(2, 2); }
SHOT_F(HuntShot, Hunting, high) { openLadder(35, 44, 3); }
SHOT_F(HuntShot, Hunting, done) { openLadder(51, 50); }

SHOT_F(HuntShot, HuntingShop, full) { openShop(3500, 25); }

SHOT_F(HuntShot, HuntingShop, empty) {
    enterAt(50);
    // Has to stand before the shop opens and asks.
    server.answerWith(
        {{"hunting.shop.get", [](const server::Role&) { return pb::EdenHuntShopGetResp(); }}});
    open(HUNTING_SHOP);
}

SHOT_F(HuntShot, HuntingShopConfirm, two) {
    openShop(3500, 25);
    tap("cell_1.btn111");
    tap("btn_max");
}

SHOT_F(HuntShot, HuntingResult, won) { showResult(50); }
SHOT_F(HuntShot, HuntingResult, reborn) { showResult(130); }

}  // namespace game::hunting
