/*
 * Picks the shop's packs that pass the caller's test, sorts them, and words their names and
 * purchase limits from the configuration and the player's purchase records.
 */
#include "app/module/activity/packs/MoneyPacks.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/module/activity/ActivityTab.h"

namespace game::activity {

std::vector<MoneyPack> listPacks(const pb::ActivityConf::CashShop& shop,
                                 const std::function<bool(const MoneyPack&)>& offered) {
    std::vector<MoneyPack> packs;
    std::ranges::copy_if(shop.itemcell_list(), std::back_inserter(packs), offered);
    // Being stable, it leaves packs with equal sort values in the order of the shop's list.
    std::ranges::stable_sort(packs, {}, &MoneyPack::sort);
    return packs;
}

std::string nameOf(const MoneyPack& pack) { return ixo.string(numberIn(pack.name()), ""); }

std::string limitOf(const MoneyPack& pack) {
    if (pack.buy_limit() == 0) return {};
    const auto& records = ixo.user->activity.state().cash_shop().buyrecord_list();
    const auto record = std::ranges::find(records, pack.shop_item_id(),
                                          &pb::ActivityState::CashShop::Purchase::shop_item_id);
    // A pack without a record hasn't been bought yet and counts as 0 times.
    return ixo.text("activity.pack_limit", pack.buy_limit(),
                    record == records.end() ? 0 : record->times(), pack.buy_limit());
}

}  // namespace game::activity
