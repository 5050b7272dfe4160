/*
 * Works out which recharge rows a store offers, and under which ids. For the ordinary list, each
 * chain is entered at its head and followed through NextRe until a member is found that the player
 * can still buy. Purchase counts come from the caller's function, so nothing is remembered between
 * calls. The lists hold pointers to the rows of the tables, which must outlive them.
 */
#include "app/config/store/RechargeRules.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

namespace game {

namespace {

/// The member of a chain that is on sale now. The data may not loop for ever, but it may loop.
const RechargeRow* currentOfChain(const Tables& tables, const RechargeRow* product,
                                  const Purchases& purchases) {
    // No chain without a loop is longer than the table, so that many steps suffice and a loop of
    // used-up products still ends.
    for (size_t steps = tables.all<RechargeRow>().size(); product && steps > 0; --steps) {
        // With a Limit of 1, the first purchase already moves the chain on to NextRe.
        if (product->Limit == 0 || purchases(product->RechargeID) < product->Limit) return product;
        const int64_t next = product->NextRe;
        product = tables.find<RechargeRow>(next);
        // A NextRe of 0 is the normal end of a chain, so only a missing row is logged.
        if (next && !product) engine::logWarning("store", "not found=>" + std::to_string(next));
    }
    return nullptr;
}

}  // namespace

bool isSoldOn(const RechargeRow& product, StoreSystem system) {
    return product.Android == 0 || product.Android == int(system);
}

int diamondsOf(const RechargeRow& product) {
    // Rounding matters because prices are binary fractions: 0.29 times 100 comes out just below
    // 29, and a plain cast would give 28.
    return product.Gold.value_or(int(std::lround(product.Amount * product.Scale)));
}

const std::string& storeId(const RechargeRow& product, StoreSystem system) {
    return system == StoreSystem::IOS ? product.IOS_Product : product.And_Product;
}

std::vector<const RechargeRow*> storeProducts(const Tables& tables, StoreSystem system,
                                              const Purchases& purchases) {
    std::vector<const RechargeRow*> products;
    for (const RechargeRow& head : tables.all<RechargeRow>()) {
        // Leaves heads of chains only. Without the PreRe test, a later member would be listed on
        // its own as well as through its head.
        if (head.Type || head.Yue || head.PreRe || !isSoldOn(head, system)) continue;
        if (const RechargeRow* product = currentOfChain(tables, &head, purchases))
            products.push_back(product);
    }
    // Stable, so products of equal price keep the order of the table.
    std::ranges::stable_sort(products, {}, &RechargeRow::Amount);
    return products;
}

std::vector<const RechargeRow*> activityProducts(const Tables& tables, StoreSystem system,
                                                 const std::vector<int64_t>& products) {
    std::vector<const RechargeRow*> sold;
    for (const int64_t id : products)
        if (const auto* row = tables.find<RechargeRow>(id); row && isSoldOn(*row, system))
            sold.push_back(row);
    std::ranges::stable_sort(sold, {}, &RechargeRow::Amount);
    return sold;
}

const RechargeRow* productOfPrice(const std::vector<const RechargeRow*>& products, double amount) {
    // Compares doubles exactly, so the amount should be the Amount of another row and not a
    // computed sum.
    const auto found = std::ranges::find(products, amount, &RechargeRow::Amount);
    return found == products.end() ? nullptr : *found;
}

const RechargeRow* cardProduct(const Tables& tables, RechargeRow::Card card, StoreSystem system) {
    // When several rows match, the first in the table wins.
    return tables.all<RechargeRow>().first(
        [&](const RechargeRow& row) { return row.Yue == card && isSoldOn(row, system); });
}

const std::string& thirdId(const RechargeRow& product, StoreSystem system) {
    return system == StoreSystem::ANDROID ? product.And_Third : product.IOS_Third;
}

StoreIds get_products(const Tables& tables, StoreSystem system) {
    StoreIds ids;
    for (const RechargeRow& row : tables.all<RechargeRow>()) {
        const std::string& id = storeId(row, system);
        // Rows can share a store id. Only the first one counts, so a further code on a later row
        // with that id is left out.
        if (!isSoldOn(row, system) || id.empty() || std::ranges::count(ids.products, id)) continue;
        ids.products.push_back(id);
        if (!thirdId(row, system).empty()) ids.thirds.push_back(thirdId(row, system));
    }
    return ids;
}

}  // namespace game
