/*
 * Decides which products the store offers and with what multiplier and stock.
 * multiplyingActivity() finds a running activity and getProducts() turns it into a shelf, with the
 * limit counted either for all products together or for each on its own. Used-up offers fall back
 * on the plain products.
 */
#include "app/module/store/vip/Shelf.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/store/RechargeRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/store/RechargeData.h"
#include "proto/activity.pb.h"

namespace game::vip {

namespace {

using Products = std::vector<const RechargeRow*>;
using Offer = pb::ActivityConf::Recharge;

// Handed to storeProducts() as a function; a product without a purchase record counts as bought 0
// times.
int timesBought(int64_t product) {
    const RechargeProduct* bought = ixo.user->recharge.getProduct(product);
    return bought ? bought->total : 0;
}

Products productsOf(const Offer& offer, StoreSystem system) {
    return activityProducts(*ixo.data, system,
                            {offer.product_id().begin(), offer.product_id().end()});
}

// The rest stops at zero even if more were made than the offer allows: 7 made of 5 gives 0 left of
// 5.
Stock stockOf(const Offer& offer, int64_t made) {
    return {std::max<int64_t>(offer.count() - made, 0), offer.count()};
}

std::vector<Pack> packsOf(const Products& products, std::optional<int64_t> mult = {}) {
    std::vector<Pack> packs;
    for (const RechargeRow* product : products) packs.push_back({product, mult});
    return packs;
}

Shelf countedTogether(const Offer& offer, StoreSystem system, const Products& plain) {
    const Stock stock = stockOf(offer, ixo.user->activity.state().recharge().count());
    // One stock covers the whole shelf, so the last purchase turns all packs plain at once. The
    // stock is still returned then, with 0 left.
    return {stock.left ? packsOf(productsOf(offer, system), offer.mult()) : packsOf(plain), stock};
}

/// A product that is used up gives way to the plain one of its price, if there is any.
Shelf countedEach(const Offer& offer, StoreSystem system, const Products& plain) {
    const auto& counts = ixo.user->activity.state().all_recharge().rec_list();
    Shelf shelf;
    for (const RechargeRow* product : productsOf(offer, system)) {
        const auto made = std::ranges::find(counts, product->RechargeID,
                                            &pb::ActivityState::AllRecharge::Product::product_id);
        // A product missing from the counts has not been bought in this activity and has its full
        // stock.
        const Stock stock = stockOf(offer, made == counts.end() ? 0 : made->count());
        if (stock.left)
            shelf.packs.push_back({product, offer.mult(), stock});
        else if (const RechargeRow* substitute = productOfPrice(plain, product->Amount))
            shelf.packs.push_back({substitute});
    }
    return shelf;
}

}  // namespace

std::optional<Activity> multiplyingActivity() {
    // The order decides when both kinds run: the one counted for each product wins.
    for (const int kind : {activity_kind::MULTIPLIED_EACH, activity_kind::MULTIPLIED_IN_ALL})
        if (const Activity* running = ixo.user->activity.hasActivity(kind)) return *running;
    return {};
}

Shelf getProducts(StoreSystem system, const std::optional<Activity>& multiplying) {
    // Needed in every case, as the whole shelf without an activity and as the fallback with one.
    const Products plain = storeProducts(*ixo.data, system, timesBought);
    if (!multiplying) return {packsOf(plain)};
    const pb::ActivityConf& conf = multiplying->message->reward_config();
    return multiplying->kind() == activity_kind::MULTIPLIED_EACH
               ? countedEach(conf.all_recharge_conf(), system, plain)
               : countedTogether(conf.recharge_conf(), system, plain);
}

}  // namespace game::vip
