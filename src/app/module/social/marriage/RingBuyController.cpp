/*
 * Offers one item for each ring in the table and lets the player buy a ring or propose with one
 * that is in the bag. The items are built once in viewDidLoad; afterwards refresh only renews
 * their prices and button texts. Buying goes through a price check, a question and a request, and
 * the reply refreshes the items, so that a ring now held can be proposed with.
 */
#include "app/module/social/marriage/RingBuyController.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/ItemIcon.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

using common::held;

RingItem::RingItem(const Marriage_JiezhiRow& ring)
    : View("View/Marriage/RingItem.csb"), ring_(ring) {
    showRing(get("ring"), ring);
    get<Label>("name").setText(common::itemName(ring.ID));
    get<Label>("description").setText(ixo.string(ring.Show));
}

void RingItem::refresh() {
    const ItemCount& price = ring_.Cost.at(0);
    const int64_t has = common::held(price.id);
    // The line shows the price and then what the player has, with a mark before the second number
    // if it falls short. A price of 500 with 120 in the bag ends in "500/", the mark and "120".
    richIn(get("price"),
           formatText("[ii={1}] {2}/{3}", price.id, price.count,
                      (has < price.count ? common::SHORT_MARK : "") + std::to_string(has)));
    common::write(
        *this, "btn_ring",
        ixo.text(common::held(ring_.ID) > 0 ? "marriage.propose_with_ring" : "marriage.buy_ring"));
}

void RingBuyController::viewDidLoad() {
    constexpr double GAP = 12;
    view().click("btn_close", [this] { popSelf(); });
    for (const Marriage_JiezhiRow& ring : ixo.data->all<Marriage_JiezhiRow>()) {
        const auto item = make<RingItem>(ring);
        // The number of items built so far gives both name and place: the first is "ring_1" at 0,
        // and the third is "ring_3" at twice the item width plus 24.
        ex::set(*item, op().name(formatText("ring_{1}", rings_.size() + 1))
                           .anchor(LEFT_BOTTOM)
                           .pos(double(rings_.size()) * (item->width() + GAP), 0)
                           .to(view().get("rings")));
        item->click("btn_ring",
                    [this, &ring] { common::held(ring.ID) > 0 ? propose(ring) : buy(ring); });
        rings_.push_back(item);
    }
}

void RingBuyController::refresh() {
    for (const auto& item : rings_) item->refresh();
}

void RingBuyController::propose(const Marriage_JiezhiRow& ring) {
    // The status may have changed since the ring was bought, so both conditions are tested before
    // the friend list opens.
    if (record().isMarriaged()) return ixo.game->showTip(ixo.text("marriage.already_married"));
    if (record().checkInSad())
        return ixo.game->showTip(ixo.text("marriage.too_soon_after_parting"));
    ixo.game->openUI(MARRIAGE_FRIEND_LIST, {FriendListOptions::PROPOSE, ring.ID});
    close();
}

void RingBuyController::buy(const Marriage_JiezhiRow& ring) {
    const ItemCount& price = ring.Cost.at(0);
    const bool money = price.id == ITEM_COIN_ID || price.id == ITEM_DIAMOND_ID;
    // Coins and diamonds use the standard price check; any other item brings its own text for a
    // price that can't be paid.
    if (!(money ? common::checkPrice(price) : common::checkPrice(price, "marriage.ring_too_dear")))
        return;

    const auto& rings = ixo.data->all<Marriage_JiezhiRow>();
    // The last row of the table counts as the best ring, so the order of the rows matters. The
    // table can't be empty here, since the ring itself comes from it.
    const int64_t best = rings[rings.size() - 1].ID;
    const std::string question =
        ring.ID != best && common::held(best) == 0
            ? ixo.text("marriage.ask_buy_lesser_ring", common::itemName(best))
            : ixo.text("marriage.ask_buy_ring");
    // Only the id is captured, as the request needs nothing else of the row.
    const auto purchase = [this, id = ring.ID] {
        pb::WedBuyRingReq req;
        req.set_ringid(id);
        sendRequest("marriage.ring.buy", req, {.rewards = true},
                    [self = shared(this)](const pb::WedBuyRingResp&) { self->refresh(); });
    };
    ixo.game->confirm("common.one_question", question, weakly(this, purchase));
}

}  // namespace game::marriage
