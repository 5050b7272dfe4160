/*
 * Takes screenshots of the town's menu and of the small windows that open from the town. The menu
 * shots go through Hud and visit a campsite; the windows are opened straight after entering.
 * Values a window shows are written to the client's records before it opens.
 */
#include "app/module/town/main/InTown.h"
#include "app/module/town/main/Notices.h"
#include "app/services/login/CenterServer.h"
#include "server/game/Role.h"
#include "shots/Shot.h"

using namespace game;

namespace {

class Hud : public InTown<Shot> {
protected:
    // Set in the constructor, so it holds for every Hud shot before its body runs.
    Hud() { tolerate("parallax"); }
};

}  // namespace

SHOT_F(Hud, MainMenu, full) {
    enterRich([](server::Role& role) { role.data().set_nickname("Wilhelminaww"); });
    player().up({.vip_level = 12, .vip_score = 300'000});
    visit(70030001);
    // Comes after the visit, so that the menu is there to hear the events this posts.
    raiseAllNotices();
    wait(1s);
}

SHOT_F(Hud, MainMenu, reborn) {
    enterAt(200);
    player().up({.vip_level = 15});
    visit();
}

SHOT_F(Hud, MainMenu, folded) {
    enterAt(9);
    visit();
    tap("menuHand");
}

SHOT(MainBuyCoin, open) {
    enter();
    open(town::MAIN_BUY_COIN);
}

SHOT(MainBuyPower, open) {
    enter();
    open(town::MAIN_BUY_POWER);
    tap("addButton");
}

SHOT(MainBuyPower, soldOut) {
    enter();
    // Level with the maximum, whatever that is for this player, so no purchase is left.
    player().phypower.cur_buy_times = player().phypower.max_buy_times;
    open(town::MAIN_BUY_POWER);
}

SHOT(MainCoinResult, once) {
    enter();
    player().orun.last_crit = {1};
    open(town::MAIN_COIN_RESULT, {.reward = 20'400});
    wait(1s);
}

SHOT(MainCoinResult, many) {
    enter();
    // Eight entries stand for eight draws, with a 2 and a 5 among the ones; the shot above has a
    // single entry.
    player().orun.last_crit = {1, 2, 1, 1, 5, 1, 1, 1};
    open(town::MAIN_COIN_RESULT, {.reward = 1'264'000});
    wait(1s);
}

SHOT(UserDetail, novice) {
    enter();
    ixo.centerServer->ON_OFF = {{"cdkey", true}};
    open(town::USER_DETAIL);
}

SHOT(UserDetail, veteran) {
    enterAt(150, [](server::Role& role) { role.data().set_nickname("Wilhelminaww"); });
    player().group_data.name = "Lamplighters";
    open(town::USER_DETAIL);
}

SHOT(AudioSet, quiet) {
    enter();
    open(town::AUDIO_SET);
    tap(node("n_1").get("i_bg"));
}
