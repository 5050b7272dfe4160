/*
 * Runs the common part of a draw screen: a turn of the carousel chooses the pool, and a button
 * press becomes a request, then an animation, then a reset. Carousel moves come in through
 * onSelected, which stores the pool in selected_; the blocks, the countdown and the score panel
 * are then filled from that and the user's records. A draw goes from onChou through sendDraw to
 * drawn, which locks the screen with chouing_ until endDraw. The derived screen supplies the
 * carousel and the animation through makeCarousel, playDraw and resetDraw.
 */
#include "app/module/goods/summon/DrawScreen.h"

#include "app/Registry.h"
#include "app/config/goods/SummonRules.h"
#include "app/events/GoodsEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/goods/summon/Draws.h"

namespace game::summon {

using namespace engine;

namespace {

/// The texts that say what a pool's draws are sure of, by SummonKind.
constexpr struct Promises {
    TextName ten;
    TextName soon;  ///< behind the number of single draws before a sure one
    TextName next;
} PROMISES[] = {
    {"summon.certain_green_friend"},
    {"summon.certain_grand_companion", "summon.grand_companion_after_ending",
     "summon.grand_companion_now"},
    {},
    {"summon.certain_rare_card", "summon.rare_card_after_ending", "summon.rare_card_now"},
    {"summon.certain_fine_piece"}};

// Kinds count from 1, hence the shift into the table. A single draw has a text only where the pool
// has a `next`; with 3 draws left it is count_before, "3" and soon, and with 0 left, or no count
// recorded, it is `next`.
std::string promiseOf(SummonKind pool, bool single) {
    const Promises& promises = PROMISES[int(pool) - 1];
    if (!single) return ixo.text(promises.ten);
    if (!promises.next) return {};
    const int before = ixo.user->summon.getSpecialTimes(pool).value_or(0);
    if (before == 0) return ixo.text(promises.next);
    return ixo.text("summon.count_before") + std::to_string(before) + ixo.text(promises.soon);
}

const SummonRow* saleInfoOf(SummonKind pool) {
    return getSummonSaleInfo(*ixo.data, int(pool), ixo.time->calendar());
}

}  // namespace

void DrawScreen::viewDidLoad() {
    view().click("btn_one", [this] { onChou(true); });
    view().click("btn_ten", [this] { onChou(false); });
    view().click("btn_info", [this] {
        // Looked up again at the click, since the row depends on the calendar and may have changed
        // since the button was shown.
        if (const SummonRow* row = saleInfoOf(selected_)) ixo.game->openUI(SUMMON_SALE_INFO, {row});
    });
    // The second item is in front at first, so that its report is a change of pool.
    const auto carousel =
        makeCarousel({.index = 2, .onSelected = [this](int index) { onSelected(index); }});
    ex::set(*carousel, op().name("round").to(view().get("stage")));
    carousel_ = carousel.get();
}

void DrawScreen::onEnter() {
    ixo.evt->regist(this, SUMMON_CHOU_AGAIN, [this] { redraw(); });
    ixo.evt->regist(this, SUMMON_SHOP_ONBUY, [this] { redraw(); });
    ixo.evt->regist(this, FREE_DRAWS_CHANGED, [this] { redraw(); });
    redraw();
}

// Leaving during a draw ends it early; with no draw running this does nothing.
void DrawScreen::onExit() { endDraw(); }

void DrawScreen::onBtnCloseClick() {
    if (!chouing_) SubController::onBtnCloseClick();
}

Controller::GuideButton DrawScreen::getGuideButton(std::string_view name) {
    if (name != "normal_free") return SubController::getGuideButton(name);
    return {&view(), &view().get("btn_one")};
}

// ---- the pool in front -------------------------------------------------------------------------

void DrawScreen::onSelected(int index) {
    // With a first pool of value 4, item 2 stands for pool 5; drawn() does the reverse, 5 - 4 + 1
    // = 2.
    const auto pool = SummonKind(int(firstPool_) + index - 1);
    // The carousel reports moves that end on the same item too, so the new pool is stored and
    // compared in one step, and an unchanged one costs no redraw.
    if (std::exchange(selected_, pool) == pool) return;
    view().get("btn_info").setVisible(saleInfoOf(pool));
    redraw();
    poolChanged();
}

void DrawScreen::redraw() {
    showBlock(view().get("one"), true);
    showBlock(view().get("ten"), false);
    showWait();
    showScorePanel(view(), selected_);
}

void DrawScreen::showBlock(Node& block, bool single) {
    const SummonOffer offer = ixo.user->summon.getOffer(selected_, single);
    block.get("free").setVisible(offer.free);
    block.get("point").setVisible(offer.free);
    showOffer(ex::set(block.get("offer"), op().visible(!offer.free)), pictureOf(offer.currency),
              offer);
    block.get<Label>("promise").setText(promiseOf(selected_, single));
    block.get<Label>("exp").setText(ixo.text("summon.companion_exp_before") +
                                    std::to_string(getExp(selected_).of(single)) +
                                    ixo.text("summon.on_top_ending"));
}

void DrawScreen::showWait() {
    const SummonData& summon = ixo.user->summon;
    Node& time = view().get("waitTime");
    view().get("wait").setVisible(summon.checkWaitFree(selected_));
    // Stopping matters when the pool changes: the same node may still be counting for the pool
    // that was in front before.
    if (!summon.checkWaitFree(selected_)) return common::stopCountdown(time);
    common::countDown(time, {.until = summon.getWaitFreeTime(selected_),
                             .text = ixo.text("summon.free_in") + "{1}",
                             .format = [](double seconds) { return toCountTime(seconds); },
                             .ended = [this] { redraw(); }});
}

// ---- a draw ------------------------------------------------------------------------------------

void DrawScreen::onChou(bool single) {
    // The order counts: checkDraw comes last because it may offer the player more currency, which
    // should not happen when the screen is busy or refuses the draw.
    if (chouing_ || !allowsDraw() || !checkDraw(selected_, single)) return;
    sendDraw(selected_, single,
             weakly(this, [this](const ResultOptions& result) { drawn(result); }));
}

void DrawScreen::drawn(const ResultOptions& result) {
    // The answer may arrive after the screen has left the scene; the records are already synced by
    // then, so only the animation is dropped.
    if (!inScene()) return;
    // The carousel may have been on its way when the button was pressed.
    carousel_->moveEggsByIndex(int(result.pool) - int(firstPool_) + 1);
    carousel_->disable();
    // Needed even if the move above changed the pool, and more so if it did not: onSelected
    // returns early then, while the draw has altered offers and counts.
    redraw();
    chouing_ = true;
    // Clears the screen's earlier actions before playDraw is called, so that whatever it starts
    // and the timer for endDraw are left running.
    stopActions();
    after(playDraw(result), [this] { endDraw(); });
}

void DrawScreen::endDraw() {
    // Both the timer and onExit lead here; taking the flag down while testing it makes the reset
    // run once per draw.
    if (!std::exchange(chouing_, false)) return;
    stopActions();
    carousel_->enable();
    resetDraw();
}

}  // namespace game::summon
