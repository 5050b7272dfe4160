#pragma once

#include <functional>
#include <string>
#include <vector>

#include "proto/activity.pb.h"

/// The packs that the cash shop and the mystery boxes sell for money.
namespace game::activity {

using MoneyPack = pb::ActivityConf::CashShop::Cell;

/// Those that are on offer, in the shop's order.
std::vector<MoneyPack> listPacks(const pb::ActivityConf::CashShop& shop,
                                 const std::function<bool(const MoneyPack&)>& offered);
std::string nameOf(const MoneyPack& pack);
/// How often a gift box can be bought and was bought; empty for one without a limit.
std::string limitOf(const MoneyPack& pack);

}  // namespace game::activity
