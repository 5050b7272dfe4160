/*
 * Answers requests to look into, restock and buy from shops whose goods are drawn by dice, one row
 * to a shelf. Fetching, refreshing and buying reach the saved shop through shopOf, which restocks
 * it first if the free refresh is due, so even a fetch can change the state. A paid refresh or a
 * purchase then works on that shop and pays through Trade. A new day sets back the refresh
 * counters and leaves the goods alone.
 */
#include <map>

#include "app/config/goods/ModeShop.h"
#include "app/config/goods/ShopRules.h"
#include "proto/server_shop.pb.h"
#include "server/game/Answers.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"

namespace server {

namespace {

using game::Shop_CurrencyRow;
/// What may lie on each shelf.
using Shelves = std::map<int, std::vector<const game::ModeShopRow*>>;

// Row must convert to ModeShopRow, since the shelves keep pointers to that type. A shelf enters
// the map together with its first fitting row, so none is ever empty, and restock can roll among
// its rows without a check.
template <class Row>
Shelves shelvesIn(const Role& role) {
    Shelves shelves;
    for (const Row& row : role.tables().all<Row>())
        if (row.Level.holds(role.level())) shelves[row.Position].push_back(&row);
    return shelves;
}

Shelves shelvesOf(const Role& role, const Shop_CurrencyRow& shop) {
    switch (shop.Shop_ID) {
        case Shop_CurrencyRow::ARENA:
            return shelvesIn<game::PVP_ShopRow>(role);
        case Shop_CurrencyRow::TOWER:
            return shelvesIn<game::Tower_ShopRow>(role);
        case Shop_CurrencyRow::GUILD:
            return shelvesIn<game::Guild_ShopRow>(role);
        case Shop_CurrencyRow::GROUP_BATTLE:
            return shelvesIn<game::zd_shopRow>(role);
        // A Shop_ID without a case of its own sells the marriage goods, so a new kind of shop
        // needs a case above.
        default:
            return shelvesIn<game::Marriage_ShopRow>(role);
    }
}

/// A cell is named by its row, so that what was seen before a refresh can't be taken for another.
void restock(const Role& role, const Shop_CurrencyRow& config, pb::Shop& shop) {
    shop.set_shop_id(config.Shop_ID);
    const Clock& clock = role.world.clock;
    const int64_t midnight = clock.today();
    // The rule counts from midnight on both sides: at 300 past midnight it is given 300, and an
    // answer of 500 means midnight + 500.
    const int64_t next = game::nextFreeRefresh(config, clock.now() - midnight);
    shop.set_next_free_fresh_time(midnight + next);
    // The sold flags go with the old cells, so what is drawn next can be bought again. The count
    // of refreshes stays.
    shop.clear_shop_items();
    for (const auto& [shelf, rows] : shelvesOf(role, config)) {
        // The roll is used as an index and has to lie between 0 and size - 1: with three rows, 0,
        // 1 or 2.
        const game::ModeShopRow& row = *rows[size_t(rollDice(int(rows.size())))];
        pb::Shop::Cell& cell = *shop.add_shop_items();
        cell.set_idx(row.Index);
        cell.set_cost(row.Price);
        cell.mutable_item()->set_id(row.Item);
        cell.mutable_item()->set_num(row.Number);
    }
}

pb::Shop& shopOf(Role& role, const Shop_CurrencyRow& config) {
    // A shop not visited before is made here with a refresh time of 0, which is long past, so the
    // next line stocks it at once.
    pb::Shop& shop = (*role.state<saved::Shops>().mutable_shops())[config.Shop_ID];
    if (shop.next_free_fresh_time() <= role.now()) restock(role, config, shop);
    return shop;
}

const Shop_CurrencyRow& configOf(const Role& role, int64_t shop) {
    const auto* config = role.tables().find<Shop_CurrencyRow>(shop);
    require(config, "There is no such shop.");
    return *config;
}

pb::ShopGetResp fetch(Role& role, const pb::ShopGetReq& req) {
    pb::ShopGetResp resp;
    *resp.add_shops() = shopOf(role, configOf(role, req.shop_id()));
    return resp;
}

pb::ShopRefreshResp refresh(Role& role, const pb::ShopRefreshReq& req) {
    const Shop_CurrencyRow& config = configOf(role, req.shop_id());
    pb::Shop& shop = shopOf(role, config);
    // The price depends on the refreshes already paid for, so the first one asks with 0. No value
    // means that this shop can't be refreshed for money.
    const auto price = game::shopRefreshPrice(config, int(shop.refresh_times()));
    require(price.has_value(), "These goods change only by themselves.");

    pb::ShopRefreshResp resp;
    Trade(role, resp).take(config.Refresh_Currency, *price);
    shop.set_refresh_times(shop.refresh_times() + 1);
    restock(role, config, shop);
    *resp.mutable_shop() = shop;
    return resp;
}

pb::ShopBuyResp buy(Role& role, const pb::ShopBuyReq& req) {
    const Shop_CurrencyRow& config = configOf(role, req.shop_id());
    auto& cells = *shopOf(role, config).mutable_shop_items();
    const auto cell = std::find_if(cells.begin(), cells.end(), [&](const pb::Shop::Cell& each) {
        return each.idx() == req.item_index();
    });
    require(cell != cells.end(), "That is no longer for sale.");
    // The flag is 0 while the cell is for sale and 1 once it is sold, so each cell sells once
    // until the next restocking.
    require(cell->flag() == 0, "You have already bought this.");
    cell->set_flag(1);

    pb::ShopBuyResp resp;
    Trade trade(role, resp);
    trade.take(config.Currency, cell->cost());
    trade.give(cell->item().id(), cell->item().num());
    return resp;
}

void resetRefreshes(Role& role) {
    if (role.madeUp()) return;
    // Paid refreshes start again from the price for 0. Only shops already in the state are
    // touched.
    for (auto& [id, shop] : *role.state<saved::Shops>().mutable_shops()) shop.set_refresh_times(0);
}

const Answers shopAnswers{
    {"shop.fetch", fetch},
    {"shop.refresh", refresh},
    {"shop.buy", buy},
};

const Hooks shopHooks{OnNewDay{resetRefreshes}};

}  // namespace

}  // namespace server
