/*
 * Brings each summon screen into a chosen state and leaves it standing for its picture. A shot
 * enters, prepares money, day or tokens, opens the screen with its arguments, and waits where
 * something still moves or a reply is due. The preparation comes first because the screens show
 * prices, free draws and balances.
 */
#include "app/config/goods/Summon.h"
#include "app/config/table/Tables.h"
#include "app/manager/GainPetUtil.h"
#include "app/module/goods/summon/Luck.h"
#include "tests/shots/Shot.h"

namespace game::summon {
namespace {

using enum SummonKind;
using enum SummonExtra;
using LuckShot = WithLuck<Shot>;

SHOT(SummonMask, white) {
    enter();
    // The delay outlasts the one second of waiting, so the mask is still up at the end.
    showWhiteMask({.delayClose = 10});
    wait(1s);
}

SHOT_F(LuckShot, Summon, free) {
    enterWithMoney();
    open(SUMMON);
}
SHOT_F(LuckShot, Summon, waiting) {
    enterWithMoney(freeDrawsTaken);
    open(SUMMON, {SummonKind::Summon_Orun});
}
SHOT_F(LuckShot, SummonEx, free) {
    enterWithMoney();
    open(SUMMON_EX);
    wait(0.5s);
}
SHOT_F(LuckShot, SummonEx, discount) {
    enterWithMoney();
    // Entering again on the way also marks the free draws as taken, so the lowered price is not
    // hidden behind a free draw.
    skipToDiscount(Summon_Card);
    open(SUMMON_EX, {SummonExOptions::CARDS});
    wait(0.5s);
}

SHOT_F(LuckShot, SummonResult, ten) {
    enterWithMoney();
    std::vector<Drawn> drawn(7, {{WHETSTONE, 3}});
    // Seven whetstones and these three make a full ten. The pet and the fragments each stop the
    // reveal, so watchReveal is needed to reach the buttons.
    drawn.insert(drawn.begin() + 2, {{{NOCTURNE, 1}, Summon_EXTRA_PET},
                                     {{petFragment(PUDDING), 20}, Summon_EXTRA_EXCHANGE},
                                     {{164600006, 5}}});
    open(SUMMON_RESULT,
         {Summon_Diamond, false, drawn, {.items = {{WHISKER, 10}}, .petexp = 30000}});
    watchReveal();
    wait(1s);
}
SHOT_F(LuckShot, SummonResult, nothing) {
    enterWithMoney();
    // Without arguments there is nothing to reveal, which shows the bare screen.
    open(SUMMON_RESULT);
}
SHOT_F(LuckShot, SummonResultEx, one) {
    enterWithMoney();
    skipToDiscount(Summon_Equip);
    open(SUMMON_RESULT_EX, {Summon_Equip, true, {{{171500013, 1}}}, {.petexp = 1000}});
    wait(1s);
}

SHOT_F(LuckShot, SummonShowCard, newPet) {
    enter();
    open(SUMMON_SHOW_CARD, {NOCTURNE});
    wait(1s);
}
SHOT_F(LuckShot, SummonShowCard, chips) {
    enter();
    // The flag turns the card into the one for a pet received as fragments.
    open(SUMMON_SHOW_CARD, {PUDDING, true});
    wait(1s);
}
SHOT_F(LuckShot, SummonShowCard2, gold) {
    enter();
    open(SUMMON_SHOW_CARD2, {180010001});
    wait(1s);
}

SHOT_F(LuckShot, SummonSaleInfo, diamonds) {
    enter();
    open(SUMMON_SALE_INFO, {ixo.data->find<SummonRow>(1)});
}
SHOT_F(LuckShot, SummonSaleInfo, equipment) {
    enter();
    open(SUMMON_SALE_INFO, {ixo.data->find<SummonRow>(4)});
}
SHOT_F(LuckShot, SummonPetInfo, legend) {
    enter();
    open(SUMMON_PET_INFO, {10090006});
}
SHOT_F(LuckShot, SummonPetInfo, plain) {
    enter();
    open(SUMMON_PET_INFO, {10050014});
}

SHOT_F(LuckShot, SummonScoreShop, pets) {
    enterWithMoney();
    give(WHISKER, 42);
    open(SUMMON_SCORE_SHOP, {Jifen_ShopRow::PETS});
    settle();
}
SHOT_F(LuckShot, SummonScoreShop, limited) {
    enterWithMoney();
    open(SUMMON_SCORE_SHOP, {Jifen_ShopRow::EQUIPMENT});
    settle();
}
SHOT_F(LuckShot, SummonScoreShop, unanswered) {
    enterWithMoney();
    // The reply stays out longer than the shot lasts, and there is no settle at the end, so the
    // screen is caught while waiting.
    delay("summon.shop.get", 5s);
    tolerate("SummonScoreShop");  // the wait for the reply covers its buttons
    open(SUMMON_SCORE_SHOP, {Jifen_ShopRow::CARDS});
}
SHOT_F(LuckShot, SummonScoreShopConfirm, some) {
    enterWithMoney();
    // At 125 tokens apiece, 900 pay for seven, so the largest amount is set by the balance and not
    // by the limit of 100.
    give(TOKEN, 900);
    open(SUMMON_SCORE_SHOP, {Jifen_ShopRow::EQUIPMENT});
    tap("cell_1.btn_buy");
    tap("btn_max");
}

}  // namespace
}  // namespace game::summon
