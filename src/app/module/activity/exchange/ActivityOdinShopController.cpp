/*
 * Lets the player pick a piece of equipment in a popup and trade it, along with the cost items of
 * a matching offer, for another piece. The tab keeps just the guid of the chosen piece and looks
 * the offer up again for each redraw and each tap on the button, so both work from the present
 * bag. The number of exchanges left comes from the server: it is requested on entering until an
 * answer has brought it, and each exchange returns a new one. A trade runs from the check through
 * a confirmation to the request, whose answer clears the choice.
 */
#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/common/tips/ItemTips.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;

namespace {

using EquipOffer = pb::ActivityConf::EquipExchange::Offer;

// Builds one rich text line with an icon, the held count and the needed count for each cost. With
// 4 held of item 7 and 10 needed, the part reads "[ibb=7]", the shortage mark, then
// "4[c=#FFFFFF]/10 ". The colour tag behind the held count turns the slash and the needed count
// white again.
std::string costLine(const EquipOffer& offer) {
    std::string line = "[c=#FFFFFF]";
    for (const pb::Item& cost : offer.item_list()) {
        const int64_t has = common::held(cost.id());
        line += formatText("[ibb={1}]{2}{3}[c=#FFFFFF]/{4} ", cost.id(),
                           has < cost.num() ? common::SHORT_MARK : "", has, cost.num());
    }
    return line;
}

void showItemTip(int64_t item) {
    ixo.game->loadUI(common::TIP, {make<common::ItemTip>(common::TipContent{{.id = item}})});
}

/// Trades a red piece of equipment, and a price, for a golden one.
class ActivityOdinShopController : public ActivityTab {
public:
    explicit ActivityOdinShopController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/OdinShop.csb", options) {
        click("icon_src", [this] { choose(); });
        click("btn_ok", [this] { ask(); });
        click("help", [] { ixo.game->openUI(common::ODIN_RULER); });
    }

    void onEnter() override {
        countDownToEnd("txt_timer");
        select(0);
        // `count_` starts at 0, which is also a valid answer, so the flag tells "not yet known"
        // from "none left". Until the answer arrives the tab shows 0 and refuses exchanges.
        if (!counted_) loadDataAsync();
    }

private:
    void loadDataAsync() {
        sendRequest("odinshop.get", {}, {},
                    [self = shared(this)](const pb::ActEquipExchangeInfoResp& resp) {
                        // An answer without data leaves `counted_` false, so the next entry asks
                        // again.
                        if (!resp.has_data()) return;
                        // The maximum has to be stored first, because `setExchanged` subtracts
                        // from it: 5 allowed and 2 made leave 3.
                        self->max_exchange_cnt_ = resp.data().max_exchange_cnt();
                        self->setExchanged(resp.data().exchange_cnt());
                        self->refresh();
                    });
    }

    void setExchanged(int64_t exchange_cnt) {
        // Holding the result at 0 or more lets `checkCondition` test for exactly 0.
        count_ = std::max<int64_t>(max_exchange_cnt_ - exchange_cnt, 0);
        counted_ = true;
    }

    void choose() {
        ixo.game->openUI(EQUIP_SELECTOR, {weakly(this, [this](const EquipRecord* piece) {
                             // The selector passes null for a tap on an empty slot, which keeps
                             // the earlier choice. The record lies in the popup's own list, so its
                             // guid is taken here and the pointer is not kept.
                             if (piece) select(piece->guid);
                         })});
    }

    void select(int64_t guid) {
        selected_ = guid;
        refresh();
    }

    /// Null unless the chosen piece is in the bag, and something known is offered for it.
    const EquipOffer* getExchangeData() const {
        const EquipRecord* piece = ixo.user->equips.getEquip(selected_);
        if (!piece) return nullptr;
        const auto& offers = conf().equip_exchange_conf().equipexchanges();
        // Offers are matched by the kind of the piece, not by its guid. The pointer returned leads
        // into the activity's configuration, and the caller doesn't own it.
        const auto offer = std::ranges::find(offers, piece->id, &EquipOffer::red_equip);
        return offer != offers.end() && ixo.data->find<EquipRow>(offer->b_equip()) ? &*offer
                                                                                   : nullptr;
    }

    void refresh() {
        const EquipOffer* offer = getExchangeData();
        // An offer exists only if the chosen piece was found in the bag, so the second lookup can
        // be dereferenced whenever `offer` isn't null.
        showPiece("src", offer ? iconOf(*ixo.user->equips.getEquip(selected_)) : IconData{},
                  {.showStars = true});
        showPiece("dst", offer ? iconOf(offer->b_equip()) : IconData{}, {.enableTipOnIcon = true});
        get("icon_add").setVisible(!offer);
        get("hint_select_equip").setVisible(!offer);
        ex::gray(get("btn_ok"), !offer);
        get<Label>("lasttimes")
            .setText(ixo.text("activity.piece_exchanges_left") + std::to_string(count_));

        Node& costs = get("cost_list");
        // This comes before the early return so that the old cost line also goes when the choice
        // is cleared.
        costs.removeChildren();
        if (!offer) return;
        ex::richLabel(op().fontSize(18)
                          .outline({.size = 1, .color = {58, 47, 82}})
                          .icon_gap(5)
                          .icon_width(24)
                          .onItemButton(showItemTip)
                          .str(costLine(*offer))
                          .scale(1.2)
                          .anchor(CENTER)
                          .to(costs));
    }

    void showPiece(const std::string& side, const IconData& piece, common::IconOptions look) {
        look.data = piece;
        look.showBgIfNoData = true;
        common::itemIconIn(get("icon_" + side), std::move(look));
        get<Label>("name_" + side).setText(common::itemName(piece.id));
    }

    /// Tells the player of the first thing that stands in the way.
    bool checkCondition(const EquipOffer* offer) const {
        const auto refuse = [](TextName text) {
            ixo.game->showTip(ixo.text(text));
            return false;
        };
        // The order decides which tip the player sees, and the null test has to come before the
        // costs are read from the offer.
        if (over()) return refuse("activity.piece_exchange_is_over");
        if (count_ == 0) return refuse("activity.no_piece_exchanges_left");
        if (!offer) return refuse("activity.choose_piece_first");
        // Stops at the first cost that isn't met, so the later ones go unchecked. Diamonds get no
        // message key from here, while other items are reported as too few materials. An empty
        // cost list passes.
        return std::ranges::all_of(offer->item_list(), [&](const pb::Item& item) {
            const ItemCount cost{item.id(), item.num()};
            if (cost.id == ITEM_DIAMOND_ID) return common::checkPrice(cost);
            return common::checkPrice(cost, "activity.too_few_materials");
        });
    }

    void ask() {
        const EquipOffer* offer = getExchangeData();
        if (!checkCondition(offer)) return;
        pb::ActEquipExchangeReq req;
        // `checkCondition` has refused a null offer by now. The request is filled before the
        // question and copied into its callback, so what is sent is the piece and the offer that
        // the player was asked about.
        req.set_id(offer->id());
        req.set_equip_guid(selected_);
        ixo.game->confirm("activity.exchange_piece", ixo.text("activity.ask_exchange_piece"),
                          weakly(this, [this, req] { exchange(req); }));
    }

    void exchange(const pb::ActEquipExchangeReq& req) {
        sendRequest("odinshop.exchange", req, {.rewards = true},
                    [self = shared(this)](const pb::ActEquipExchangeResp& resp) {
                        for (const int64_t card : resp.card_ids()) ixo.user->cards.unusedCard(card);
                        // The new count must be set before `select(0)`, which redraws the tab as
                        // well as dropping the guid of the piece just traded.
                        self->setExchanged(resp.exchange_cnt());
                        self->select(0);
                    });
    }

    int64_t selected_ = 0;  ///< a guid; 0 for none
    int64_t count_ = 0;     ///< exchanges left
    int64_t max_exchange_cnt_ = 0;
    bool counted_ = false;  ///< `count_` is what the server has
};

const TabKind odinShop{activity_kind::EQUIP_EXCHANGE, tab<ActivityOdinShopController>};

}  // namespace

}  // namespace game::activity
