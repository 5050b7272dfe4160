/*
 * Picks the items of kind VALUABLE out of the player's list and opens the sale pop-up with them.
 */
#include "app/module/common/shop/Valuables.h"

#include "app/Registry.h"
#include "app/config/goods/Item.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/goods/bag/Options.h"

namespace game::common {

void saleSellItem() {
    std::vector<ItemCount> valuables;
    for (const ItemData& item : ixo.user->items.list) {
        const auto* row = ixo.data->find<ItemRow>(item.id);
        // Items whose id has no row in the table are passed over. Entries aren't merged, so an id
        // listed twice is offered twice.
        if (row && row->KIND == ItemKind::VALUABLE) valuables.push_back({item.id, item.num});
    }
    if (!valuables.empty()) ixo.game->openUI(bag::BAG_SALE_VALUABLE, {std::move(valuables)});
}

}  // namespace game::common
