/*
 * Shows the Eden gate, the difficulty choice, the lab and the result in the states to be pictured.
 * CatShot marks beaten difficulties and moves the clock before the gate opens, since its cards
 * depend on both. Results come either from a real sweep or straight from options filled in here.
 */
#include "app/config/goods/ItemIds.h"
#include "app/module/challenge/eden/Cats.h"
#include "shots/Shot.h"

namespace game::eden {
namespace {

struct CatShot : AmongCats<Shot> {
    void showGate(int index) {
        tolerate("center_node");  // the cards lie on one another
        openGate(index);
    }
    void showResult(ResultOptions result) {
        open(EDEN_RESULT, std::move(result));
        awaitResult();
    }
};

}  // namespace

SHOT_F(CatShot, EdenGate, doubled) {
    enterOnDoubleDay();
    showGate(0);
}

SHOT_F(CatShot, EdenGate, closed) {
    enterAt(40);
    // Moves from the starting Wednesday to a Thursday, when card 7 is closed.
    skip(24h);
    showGate(7);
}

SHOT_F(CatShot, EdenGate, lab) {
    enterAt(40);
    showGate(3);
}

SHOT_F(CatShot, EdenDifficulty, fourth) {
    enterAt(40);
    // Three beaten difficulties and level 40, above the 36 that the fourth asks for, let the
    // screen choose the fourth.
    beat(3);
    showGate(1);
    tapCard(1);
}

SHOT_F(CatShot, EdenDifficulty, cleared) {
    enterAt(90);
    beat(10);
    showGate(7);
    tapCard(7);
}

SHOT(EdenDifficulty, locked) {
    enterAt(5);
    open(EDEN_DIFFICULTY, {CatType::DIAMOND, BattleType::CAT_DIAMOND});
}

SHOT_F(CatShot, EdenLibFight, strangers) {
    enterAt(40);
    showGate(3);
    tapCard(3);
    wait(1s);
}

SHOT_F(CatShot, EdenLibFight, chosen) {
    enterRich();
    showGate(3);
    tapCard(3);
    tap("cell_6");
    wait(1s);
}

SHOT(EdenLibFight, empty) {
    enterAt(40);
    open(EDEN_LIB_FIGHT);
}

SHOT_F(CatShot, EdenResult, swept) {
    enterAt(40);
    beat(1);
    showGate(1);
    tapCard(1);
    tap("cell_1");
    tap("wipeButton");
    awaitResult();
}

SHOT_F(CatShot, EdenResult, itemsOnly) {
    enter();
    ResultOptions result{.hide = true};
    result.data.lists = {{.id = 163010063, .num = 2}};
    showResult(result);
}

SHOT_F(CatShot, EdenResult, nothing) {
    enter();
    showResult({.damage = 30'998});
}

}  // namespace game::eden
