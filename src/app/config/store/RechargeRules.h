#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/config/store/Recharge.h"
#include "app/config/table/Tables.h"

/// What the store offers for real money.
namespace game {

bool isSoldOn(const RechargeRow& product, StoreSystem system);
int diamondsOf(const RechargeRow& product);
/// What a store calls it.
const std::string& storeId(const RechargeRow& product, StoreSystem system);

/// The ordinary products of a store, cheapest first. A product that was bought often enough gives
/// way to the next of its chain.
using Purchases = std::function<int(int64_t product)>;
std::vector<const RechargeRow*> storeProducts(const Tables& tables, StoreSystem system,
                                              const Purchases& purchases);

/// What the store lists in their place while an activity multiplies recharges, cheapest first.
std::vector<const RechargeRow*> activityProducts(const Tables& tables, StoreSystem system,
                                                 const std::vector<int64_t>& products);
/// The ordinary product that takes the place of an activity's, once that is used up; null for none.
const RechargeRow* productOfPrice(const std::vector<const RechargeRow*>& products, double amount);
/// The month or year card of a store; null where it has none.
const RechargeRow* cardProduct(const Tables& tables, RechargeRow::Card card, StoreSystem system);

/// The further code that some payments need; empty for most products.
const std::string& thirdId(const RechargeRow& product, StoreSystem system);

/// Everything that a store has to know about.
struct StoreIds {
    std::vector<std::string> products;  ///< each id once
    std::vector<std::string> thirds;    ///< of the first row of each, where it has one
};
StoreIds get_products(const Tables& tables, StoreSystem system);

}  // namespace game
