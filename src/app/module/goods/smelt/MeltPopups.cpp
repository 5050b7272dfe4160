/*
 * Runs the popups around melting: choosing a rate of return, ticking a whole quality, and melting
 * a number of equal cards. The first two change nothing themselves and pass the choice to the
 * callback in their arguments. The card popup sends its own request and stays open as long as
 * cards of its stack remain, so it checks the stack against the player's cards after each melt.
 */
#include "app/module/goods/smelt/MeltPopups.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/module/common/goods/AmountStepper.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "engine/base/Errors.h"
#include "engine/text/Label.h"
#include "engine/ui/CheckBox.h"
#include "proto/smelt.pb.h"

namespace game::smelt {

using namespace engine;
using namespace common;

namespace {

constexpr int MOST_RATES = 3, LOWEST_MELTED = 3, HIGHEST_MELTED = 7;
constexpr double RATE_WIDTH = 216, MELTED_NAME_ROOM = 400;

Node& numbered(const View& view, const std::string& prefix, int number) {
    return view.get(prefix + std::to_string(number));
}

}  // namespace

// ---- the rate of return ------------------------------------------------------------------------

void GainChoice::viewDidLoad() {
    view().get<Label>("lab_title").setText(ixo.text(title_));
    const int count = int(rates_.size());
    // Centres the boxes that are in use by moving their parent: two rates give (3 - 2) * 216 / 2 =
    // 108, three give 0. More than three rates would not fit the layout.
    view().get("rates").setX((MOST_RATES - count) * RATE_WIDTH / 2);
    // Runs over all three boxes, not just the rates, so that the spare ones are hidden.
    for (int choice = 1; choice <= MOST_RATES; ++choice) {
        Node& box = numbered(view(), "rate_", choice);
        box.setVisible(choice <= count);
        if (choice > count) continue;
        const ReturnRate& rate = rates_[size_t(choice) - 1];
        box.get<Label>("lab_rate").setText(ixo.text("smelt.percent_back", rate.percent));
        box.get("lab_free").setVisible(rate.diamonds == 0);
        if (rate.diamonds > 0) priceIn(box.get("price"), {ITEM_DIAMOND_ID, rate.diamonds});
        view().clicks().addClick(box, [this, choice] { tick(choice); });
    }
    view().click("btn_ok", [this] { confirm(); });
    for (const char* button : {"btn_cancel", "btn_close"})
        view().click(button, [this] { popSelf(); });
}

// choice counts from 1, as the boxes do, and must have a rate behind it. The preview of the
// returned items is rebuilt for each choice, as the amounts depend on the rate.
void GainChoice::tick(int choice) {
    choice_ = choice;
    for (int each = 1; each <= MOST_RATES; ++each)
        numbered(view(), "rate_", each).get<CheckBox>("check").setSelected(each == choice);
    const ReturnRate& rate = rates_[size_t(choice) - 1];
    view().get<Label>("lab_hint").setText(ixo.text(rate.hint));
    rewardsIn(view().get("items"),
              iconsOf(returnedAt(*ixo.data, arguments(SMELT_GAIN).items, rate)),
              {.gap = 7, .icon = {.showZero = true, .enableTipOnScreen = true}});
}

void GainChoice::confirm() {
    // A refused rate leaves the popup open, so the player can pick another. choice_ must be at
    // least 1 here, as the index is one lower.
    if (!accepts(rates_[size_t(choice_) - 1])) return;
    // The callback is taken out before popSelf, since it is called once the popup has gone. That
    // leaves the caller free to open its next screen. It receives the number from 1, not the
    // index.
    const auto chosen = arguments(SMELT_GAIN).cb;
    popSelf();
    if (chosen) chosen(choice_);
}

// A free rate asks for 0 diamonds.
bool SmeltGainUIController::accepts(const ReturnRate& rate) const {
    return checkPrice({ITEM_DIAMOND_ID, rate.diamonds});
}

// ---- a whole quality ---------------------------------------------------------------------------

void SmeltEquipQuaSelectUIController::viewDidLoad() {
    for (int quality = LOWEST_MELTED; quality <= HIGHEST_MELTED; ++quality) {
        Node& row = numbered(view(), "quality_", quality);
        row.get<Label>("lab_quality").setTextColor(qualityColor(quality));
        // Clicking the ticked quality again clears it, so there may be no selection at all.
        view().clicks().addClick(row, [this, quality] {
            tick(quality == quality_ ? std::nullopt : std::optional(quality));
        });
    }
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_ok", [this] {
        // Hands over an empty optional when nothing is ticked, so the receiver has to handle that
        // case. Unlike in GainChoice, the callback runs before the popup closes.
        callBack(arguments(SMELT_EQUIP_QUA_SELECT).cb, quality_);
        popSelf();
    });
}

void SmeltEquipQuaSelectUIController::tick(std::optional<int> quality) {
    quality_ = quality;
    // An empty optional equals no number, so nullopt unticks every row without a case of its own.
    for (int each = LOWEST_MELTED; each <= HIGHEST_MELTED; ++each)
        numbered(view(), "quality_", each).get<CheckBox>("check").setSelected(each == quality);
}

// ---- cards -------------------------------------------------------------------------------------

void SmeltCardController::viewDidLoad() {
    stepper_ = &stepperIn(view().get("nod_amount"), false);
    stepper_->onChange = [this] { updateSelected(); };
    view().click("btn_ok", [this] { melt(); });
    view().click("btn_cancel", [this] { closeSelf(); });
}

void SmeltCardController::init() {
    // The popup works on its own copy of the stack, from which showStack erases cards.
    stack_ = arguments(SMELT_CARD).value;
    itemIconIn(view().get("nod_card"), {.data = iconOf(stack_.id), .enableTipOnScreen = true});
    const std::string name = itemName(stack_.id);
    // The level is put before the name from 1 upwards; a card of level 0 shows its plain name.
    equip::writeName(
        view(), stack_.level > 0 ? ixo.text("smelt.card_with_level", stack_.level, name) : name,
        MELTABLE_CARD_GRADE, MELTED_NAME_ROOM);
    showStack();
}

// The opener is told to reload however the popup is left, even if nothing was melted.
void SmeltCardController::willTransiteOut() { callBack(arguments(SMELT_CARD).reload); }

void SmeltCardController::showStack() {
    // Drops the cards that the player no longer has, which is how melted ones leave the stack.
    // With none left the popup closes before the stepper could get an empty range.
    std::erase_if(stack_.guids, [](int64_t guid) { return !ixo.user->cards.hasCard(guid); });
    if (stack_.guids.empty()) return close();
    view().get<Label>("lab_num").setText(ixo.text("smelt.how_many_in_bag", stack_.guids.size()));
    stepper_->setRange(std::ssize(stack_.guids), 1);
    updateSelected();
}

// Runs on each change of the amount and after each melt. The buttons turn gray at the ends of the
// range, 1 and most().
void SmeltCardController::updateSelected() {
    for (const char* less : {"btn_min", "btn_minus"})
        ex::gray(stepper_->get(less), stepper_->amount() <= 1);
    for (const char* more : {"btn_max", "btn_plus"})
        ex::gray(stepper_->get(more), stepper_->amount() >= stepper_->most());
    // The dust per card depends on its level alone: at 5 a card, an amount of 3 shows 15.
    const ItemCount dust{ITEM_CARD_DUST_ID, cardDust(*ixo.data, stack_.level) * stepper_->amount()};
    itemIconIn(view().get("nod_gain"),
               {.data = iconOf(dust), .showZero = true, .enableTipOnScreen = true});
}

void SmeltCardController::melt() {
    // Guards the range below: an amount larger than the stack would run past the end of guids.
    if (stepper_->amount() > std::ssize(stack_.guids)) return;
    pb::SmeltCardReq req;
    // The cards of a stack are interchangeable here, so the first ones are taken: an amount of 2
    // sends guids[0] and guids[1].
    req.mutable_card_guids()->Assign(stack_.guids.begin(),
                                     stack_.guids.begin() + stepper_->amount());
    sendRequest("smelt.card", req, {.rewards = true},
                [self = shared(this)](const pb::SmeltCardResp&) {
                    // The event and the opener's reload come before showStack, which may close the
                    // popup when the last card has gone.
                    ixo.evt->post(SMELT_CARD_SUCCESS);
                    callBack(self->arguments(SMELT_CARD).reload);
                    self->showStack();
                });
}

}  // namespace game::smelt
