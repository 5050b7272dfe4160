/*
 * Shows what a draw brought and can repeat the draw in place. setUp() hides the controls, fills in
 * the texts and has the slabs reveal the gains; when they are done, showControls() brings the
 * buttons back. relaunch() checks and sends the same draw, and its answer goes through setUp()
 * again, so one screen serves a whole run of draws. result_ carries the pool and the single flag
 * from one round to the next.
 */
#include "app/module/goods/summon/results/SummonResultUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/goods/summon/Draws.h"

namespace game::summon {

using namespace engine;

namespace {

TextName scoreName(SummonKind pool) {
    return pool == SummonKind::Summon_Diamond ? "summon.score_whiskers"
           : pool == SummonKind::Summon_Card  ? "summon.score_corners"
                                              : "summon.score_tokens";
}

}  // namespace

void SummonResultUIController::viewDidLoad() {
    slabs_ = make<common::Slabs>(common::SlabsOptions{.showCards = showsCards()});
    view().get("slabs").add(slabs_);
    view().exit("btn_ok", [this] { close(); });
    view().click("btn_again", [this] { relaunch(); });
    view().click("btn_smelt", [this] {
        ixo.game->openUI(smelt::SMELT);
        close();
    });
    view().play("shine", true);
}

void SummonResultUIController::onEnter() {
    ixo.evt->regist(this, SUMMON_SHOP_ONBUY, [this] { showScorePanel(view(), result_.pool); });
}

Controller::GuideButton SummonResultUIController::getGuideButton(std::string_view name) {
    if (name != "ok") return {};
    return {&view(), &view().get("btn_ok")};
}

void SummonResultUIController::setUp(ResultOptions result) {
    result_ = std::move(result);
    // revealed() reads this visibility, so the guide waits until showControls() has run.
    view().get("control").setVisible(false);
    view().get<Label>("gains").setText(gainsLine());
    view()
        .get<Button>("btn_again")
        .title()
        .setText(ixo.text(result_.single ? "summon.once_more" : "summon.ten_more"));
    showPrice();
    slabs_->reveal(result_.showList, [this] { showControls(); });
}

std::string SummonResultUIController::gainsLine() const {
    const ResourceChange& gets = result_.gets;
    // Without companion exp the whole line is empty, even if points were gained.
    if (gets.petexp <= 0) return {};
    std::string line = ixo.text("summon.companion_exp_gained", gets.petexp);
    if (const auto score = scoreOf(result_.pool)) {
        const auto gained = std::ranges::find(gets.items, score->item, &ItemData::id);
        // Points that are missing from the items or number 0 are left out of the line.
        if (gained != gets.items.end() && gained->num > 0)
            line += ixo.text("summon.score_gained", gained->num, ixo.text(scoreName(result_.pool)));
    }
    return line + ixo.text("summon.gains_ending");
}

void SummonResultUIController::showPrice() {
    const SummonOffer offer = ixo.user->summon.getOffer(result_.pool, result_.single);
    showOffer(view().get("offer"), currencyPicture(offer.currency), offer);
}

void SummonResultUIController::showControls() {
    view().get("control").setVisible(true);
    view().get("btn_smelt").setVisible(result_.pool == SummonKind::Summon_Equip);
    showScorePanel(view(), result_.pool);
}

void SummonResultUIController::relaunch() {
    // A refused draw leaves the last gains lying; the slabs are cleared just before the new draw
    // is sent.
    if (!checkDraw(result_.pool, result_.single)) return;
    slabs_->clear();
    sendDraw(result_.pool, result_.single, [self = shared(this)](const ResultOptions& result) {
        // The answer may come after the screen was left: then nothing is set up, but the event is
        // still posted.
        if (self->inScene()) self->setUp(result);
        ixo.evt->post(SUMMON_CHOU_AGAIN);
    });
}

// ---- of the chests -----------------------------------------------------------------------------

void SummonResultExUIController::onEnter() {
    SummonResultUIController::onEnter();
    // A discount that starts or ends while the result is open changes the price alone; the slabs
    // stay.
    ixo.evt->regist(this, SUMMON_DISCOUNT_CHANGE, [this] { showPrice(); });
}

}  // namespace game::summon
