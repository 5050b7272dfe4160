/*
 * Lets the player pick a card of the top grade and see its attributes, its price and the exchanges
 * left. `value_` holds the choice: `select` sets it and redraws everything that depends on it,
 * while a change in holdings or a finished exchange redraws only the costs. The exchange itself is
 * left to a pop-up, which is given the card's id. `cardExchange` announces the tab for its kind of
 * activity.
 */
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/table/Tables.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/exchange/ExchangePops.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/smelt/Options.h"
#include "app/utils/AmountsAndTimes.h"
#include "proto/activity.pb.h"

namespace game::activity {

using namespace engine;

namespace {

using Card = const CardRow*;

constexpr int TOP_GRADE = 7;
constexpr size_t ATTRIBUTES = 4, COSTS = 3;

int64_t timesLeft() { return ixo.user->activity.state().card_exchange().use_times(); }

std::vector<Card> topCards() {
    std::vector<Card> cards;
    // The rows are taken by reference because their addresses are kept; the address of a loop copy
    // would be dead after each turn.
    for (const CardRow& card : ixo.data->all<CardRow>())
        if (card.Grade == TOP_GRADE) cards.push_back(&card);
    return cards;
}

common::ListLook slots() {
    common::ListLook look = sidewaysToEnd("View/ActivityUI/Slot.csb");
    look.gap = 0;
    return look;
}

/// Turns a set of items into one of the finest cards.
class ActCardExchangeController : public ActivityTab {
public:
    explicit ActCardExchangeController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/CardExchange.csb", options),
          cards_(common::listIn<Card>(get("n_tab"), slots())) {
        cards_.fill = [this](View& cell, Card card, int) {
            common::itemIconIn(cell.get("icon"), {.data = iconOf(card->ID)});
            // Compares row addresses, which is enough because the choice comes from this same
            // list.
            cell.get("lit").setVisible(card == value_);
        };
        cards_.tapped = [this](Card card, int) { select(card); };
        click("b_ex", [this] { exchange(); });
        click("b_go", [] { ixo.game->openUI(smelt::SMELT, {.target = {.name = "meltcard"}}); });
        // Set up before any card is chosen, so `showCosts` must cope with an empty choice.
        common::watchHoldings(*this, [this] { showCosts(); });
    }

    void onEnter() override {
        countDownToEnd("t_time", "common.ends_in");
        cards_.show(topCards());
        // Each entry goes back to the first card, whatever was chosen before. With no cards the
        // choice is left alone.
        if (!cards_.items().empty()) select(cards_.items().front());
        ixo.evt->regist(this, EXCHANGE_CARD_SUCCESS, [this] { showCosts(); });
    }

private:
    void select(Card card) {
        // Must come before the redraw, since the cells compare themselves with it to decide which
        // is lit.
        value_ = card;
        cards_.redraw();
        showCard();
        showCosts();
    }

    void showCard() {
        common::itemIconIn(get("n_card"), {.data = iconOf(value_->ID)});
        get<Label>("t_name").setText(ixo.string(value_->NAME_ID, ""));
        for (size_t i = 0; i < ATTRIBUTES; ++i) {
            // The labels are reused from card to card, so all four are written each time. A card
            // with two attributes gives the other two a default amount, and a line whose attribute
            // has no name is hidden.
            const AttrAmount amount =
                i < value_->Attri_Para.size() ? value_->Attri_Para[i] : AttrAmount{};
            const std::string name = common::attributeName(amount.id);
            Label& line = get<Label>("t_attri_" + std::to_string(i + 1));
            line.setVisible(!name.empty());
            line.setText(ixo.text("goods.attribute_gain", name, amount.value));
        }
    }

    void showCosts() {
        if (!value_) return;
        const std::vector<ItemCount> price = priceOfCard(value_->ID);
        for (size_t i = 0; i < COSTS; ++i) {
            Node& slot = get("cost_" + std::to_string(i + 1));
            slot.setVisible(i < price.size());
            // Only a slot within the price is filled, which keeps the index in range: with two
            // costs the third slot is hidden and `price[2]` is not read.
            if (slot.visible()) showCost(slot, price[i]);
        }
        // A card without a price greys the button too, so that an empty list does not pass for a
        // free exchange.
        ex::gray(get("b_ex"), price.empty() || !common::canPay(price));
        get<Label>("t_remain").setText(ixo.text("activity.card_exchanges_left", timesLeft()));
        ixo.user->activity.updatePointCardEx(true);
    }

    static void showCost(Node& slot, const ItemCount& cost) {
        common::itemIconIn(slot.get("n_cost"),
                           {.data = iconOf(cost.id), .hideBg = true, .enableTipOnIcon = true});
        slot.get<Label>("t_item").setText(common::itemName(cost.id));
        Label& amount = slot.get<Label>("t_cost");
        amount.setText(ixo.text("common.number_of_exchange_rebirth",
                                formatNumber(common::held(cost.id)), cost.count));
        // The colour is set both ways because the slot may still have that of the card shown
        // before.
        amount.setTextColor(common::canPay(cost) ? WHITE : common::SHORT);
    }

    void exchange() const {
        // The count is read from the record at each tap, so an exchange made since the last draw
        // is taken into account. With none left, a tip appears in place of the pop-up.
        if (timesLeft() <= 0) return ixo.game->showTip(ixo.text("activity.no_exchanges_left"));
        if (value_) ixo.game->openUI(ACTIVITY_CARD_EX, {value_->ID});
    }

    common::CellList<Card>& cards_;
    // Null until the first selection; afterwards a row of the card table, which this tab does not
    // own.
    Card value_ = nullptr;
};

// No fetch function is given, so the state of this kind comes through the default
// `fetchActivityInfo`.
const TabKind cardExchange{activity_kind::CARD_EXCHANGE, tab<ActCardExchangeController>};

}  // namespace

}  // namespace game::activity
