/*
 * Sells packs of diamonds and marks those that a running activity multiplies. The activity is kept
 * in offer_: fetchOffer finds it and asks the server for its state, and updateRecharges then
 * builds a shelf from it and fills the cells. Payment and activity notices redraw with the offer
 * already held, while a refresh of activities or a login looks for it anew. The level and the
 * missing score are drawn apart from the packs, by updateFace.
 */
#include "app/module/store/vip/VipPayController.h"

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/store/RechargeRules.h"
#include "app/config/store/VipRules.h"
#include "app/events/ActivityEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/goods/MoneyText.h"
#include "app/module/store/vip/LevelPieces.h"
#include "app/module/store/vip/Options.h"
#include "proto/activity.pb.h"

namespace game::vip {

using namespace engine;

namespace {

constexpr size_t CELLS = 9, CELLS_IN_A_ROW = 3;

std::string stockText(const Stock& stock) {
    return ixo.text("vip.left_of", stock.left, stock.allowed);
}

void setAmount(Node& cell, double amount) {
    constexpr double MARGINS = 20;
    Label& price = cell.get<Label>("priceText");
    price.setText(common::moneyText(amount));
    Node& plate = cell.get("textbg");
    // The plate follows the width of the new text, so the text must be set first: a price 60 wide
    // gets a plate of 80.
    plate.setSize({price.width() + MARGINS, plate.height()});
}

// Cells are filled again on each redraw, so the case without a bonus has to be set too: it hides
// the text and brings the plate back from 40 to 22.
void setGift(Node& cell, int bonus) {
    constexpr double ONE_LINE = 22, TWO_LINES = 40;
    ex::set(cell.get("giftText"),
            op().str(ixo.text("vip.bonus_diamonds", bonus)).visible(bonus > 0));
    Node& plate = cell.get("getImage");
    plate.setSize({plate.width(), bonus > 0 ? TWO_LINES : ONE_LINE});
}

/// The pile makes room for what an offer says of it.
void setBadge(Node& cell, const Pack& pack) {
    Node& badge = cell.get("doubleItem");
    badge.setVisible(pack.mult.has_value());
    ex::set(cell.get("pile"), pack.mult ? op().scale(0.78).pos(80, 84) : op().scale(1).pos(68, 74));
    if (!pack.mult) return;
    badge.get<Label>("doubleText").setText(ixo.text("vip.times_as_much", *pack.mult));
    badge.get("itembg2Image").setVisible(pack.stock.has_value());
    if (pack.stock) badge.get<Label>("numText").setText(stockText(*pack.stock));
}

}  // namespace

void VipPayController::viewDidLoad() {
    view().click("vipButton", [] { ixo.game->loadUI(VIP_INFO); });
}

void VipPayController::init() {
    ixo.center->payments.endPayment();
    updateFace();
    fetchOffer();
}

void VipPayController::onEnter() {
    ixo.evt->regist(this, UPDATE_VIP, [this] { updateFace(); });
    ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] { updateRecharges(); });
    ixo.evt->regist(this, RECHARGE_NOTIFY, [this] { updateRecharges(); });
    ixo.evt->regist(this, REFRESH_ACTIVITY, [this] { onLoginSuccess(); });
}

void VipPayController::onLoginSuccess() {
    offer_ = multiplyingActivity();
    updateRecharges();
}

void VipPayController::fetchOffer() {
    offer_ = multiplyingActivity();
    if (!offer_) return updateRecharges();
    // Hidden until updateRecharges draws them; otherwise counts older than the answer would show
    // while it is on its way.
    for (const char* part : {"cells", "act_1_Panel", "act_2_Panel"})
        view().get(part).setVisible(false);

    pb::GetActivityReq req;
    req.add_activity_types(offer_->kind());
    // The callback holds the controller by a shared pointer, so it still exists when the answer
    // comes.
    const bool sent = sendRequest("activity.info", req, {},
                                  [self = shared(this)](const pb::GetActivityResp& resp) {
                                      if (resp.has_activity()) parseActivity(resp.activity());
                                      self->updateRecharges();
                                  });
    // With no request on its way no answer will draw the packs, so they are drawn from what is
    // known already.
    if (!sent) updateRecharges();
}

void VipPayController::updateFace() {
    const RoleData& role = ixo.user->role;
    showLevel(view(), role.vip_level);
    Node& missing = view().get("payNode");
    missing.setVisible(role.vip_level < VIP_MAX);
    showMissingScore(missing, role.vip_level + 1);
}

void VipPayController::updateRecharges() {
    const Shelf shelf = getProducts(PayService::store(), offer_);
    showOffer(shelf);
    // Cell names count from 1, the packs from 0. Cells past the end of the shelf are hidden, and a
    // tenth pack would have no cell.
    for (size_t i = 0; i < CELLS; ++i) {
        Node& cell = view().get("priceNode_" + std::to_string(i + 1));
        cell.setVisible(i < shelf.packs.size());
        if (!cell.visible()) continue;
        cell.get<Sprite>("pile").setPicture("View/VipUI/pack_" + std::to_string(i + 1) + ".png");
        cell.get("light").setVisible(i == 2 || i >= 5);
        showPack(cell, shelf.packs[i]);
    }
    // Six packs or fewer leave the last row empty, and move to the middle.
    Node& cells = view().get("cells");
    // The grid has three rows, so half a row is a sixth of its height: at 600, six packs shift by
    // 100, while seven keep y at 0.
    cells.setY(shelf.packs.size() > CELLS - CELLS_IN_A_ROW ? 0 : -cells.height() / 6);
    cells.setVisible(true);
}

// At most one panel shows: the one for a common count, or the other while an offer runs without
// such a count. The early return keeps the countdown from reading an empty offer_.
void VipPayController::showOffer(const Shelf& shelf) {
    Node &together = view().get("act_1_Panel"), &each = view().get("act_2_Panel");
    together.setVisible(shelf.stock.has_value());
    each.setVisible(offer_ && !shelf.stock);
    if (!offer_) return;
    if (shelf.stock) together.get<Label>("act_numText").setText(stockText(*shelf.stock));
    common::countDown((shelf.stock ? together : each).get("act_timeText"),
                      {.until = offer_->endtime, .text = "<{1}>", .format = common::withDays});
}

void VipPayController::showPack(Node& cell, const Pack& pack) {
    const RechargeRow& product = *pack.product;
    setAmount(cell, product.Amount);
    cell.get<Label>("getText").setText(ixo.text("vip.diamonds_number", diamondsOf(product)));
    setGift(cell, product.Gift_Gold);
    setBadge(cell, pack);
    // The id is copied because the pack belongs to a shelf that lives only while updateRecharges
    // runs.
    view().clicks().setClick(cell.get("priceButton"),
                             [id = product.RechargeID] { ixo.center->payments.pay(id); });
}

}  // namespace game::vip
