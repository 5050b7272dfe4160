// Things come from where they are said to come from.
#include <map>
#include <set>

#include "app/config/FunctionIds.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/Jifen_Shop.h"
#include "app/config/goods/ModeShop.h"
#include "app/config/goods/equip/Equip.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

/// What each shop sells, by the function that opens it.
std::map<int64_t, std::set<int64_t>> offers(Check& check) {
    namespace id = MODULE_ID;
    std::map<int64_t, std::set<int64_t>> offers;
    // A row's Item is entered under the function id of its shop, the same ids that GET.func is
    // compared with.
    const auto sell = [&](int64_t shop, const auto& shelf) {
        for (const auto& row : shelf) offers[shop].insert(row.Item);
    };
    sell(id::tower_shop, check.rows<Tower_ShopRow>());
    sell(id::pvp_shop, check.rows<PVP_ShopRow>());
    sell(id::union_shop, check.rows<Guild_ShopRow>());
    sell(id::requ_shop, check.rows<Leyuan_ShopRow>());
    sell(id::zu_shop, check.rows<zd_shopRow>());
    // This table holds several shops; Shop_ID counts from PETS, so the one after PETS maps to
    // pet_score_shop + 1.
    for (const Jifen_ShopRow& row : check.rows<Jifen_ShopRow>())  // equipment and cards follow
        offers[id::pet_score_shop + row.Shop_ID - Jifen_ShopRow::PETS].insert(row.Item);
    return offers;
}

// One filled entry out of the four is enough.
bool hasSource(const ItemRow& item) {
    const Sources& get = item.GET;
    return !get.stage.empty() || !get.stage_yiji.empty() || !get.func.empty() ||
           !get.string.empty();
}

const CheckGroup sourceChecks([](Check& check) {
    auto offered = offers(check);
    // Functions that are no key of offered pass unchecked, as there is no shelf to compare with.
    const auto checkSources = [&](const auto& row) {
        for (const int64_t function : row.GET.func)
            if (const auto shop = offered.find(function); shop != offered.end())
                check.at(row).holds(shop->second.contains(row.ID), "GET",
                                    std::to_string(function) + " doesn't offer it");
    };
    // Items are checked before the forge gets its entry below. Later, an item that names the forge
    // would be sought among equipment ids and reported.
    for (const ItemRow& row : check.rows<ItemRow>()) checkSources(row);
    // Items come out of the forge when something is melted there, equipment when it is made.
    for (const EquipRow& row : check.rows<EquipRow>())
        if (row.Show_Forge) offered[MODULE_ID::forge].insert(row.ID);
    // A second pass, since the forge's set must be complete before equipment is checked against
    // it. A part missing from the item table is skipped here; only a known item without a source
    // is a fault.
    for (const EquipRow& row : check.rows<EquipRow>()) {
        checkSources(row);
        for (const ItemCount& part : row.Need)
            if (const ItemRow* item = check.rows<ItemRow>().find(part.id))
                check.at(row).holds(hasSource(*item), "Need",
                                    std::to_string(part.id) + " can't be found anywhere");
    }
});

}  // namespace
