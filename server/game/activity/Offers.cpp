/*
 * Works out what running activities add to stages and purchases. Each function first asks which
 * activity of a kind is running and then reads that activity's rows in the tables. A purchase is
 * tried as a gift box first and as a mystery bundle second, and lotteries are drawn with the
 * shared dice. Nothing is handed out or saved here; the caller gets the goods.
 */
#include "server/game/activity/Offers.h"

#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/goods/DropRules.h"
#include "server/game/Dice.h"
#include "server/game/World.h"
#include "server/game/activity/ActivityList.h"

namespace server {

using namespace game;

std::vector<ItemCount> tokenDrops(World& world, int stamina) {
    constexpr int PLAIN_STAGE = 6, LONG_STAGE = 12;
    const auto* shop =
        world.tables.find<Activity_DuiPoolRow>(runningActivity(world, activity_kind::MASCOT_SHOP));
    // Below 6 stamina nothing drops; 6 to 11 draws from Stam_6, and 12 or more from Stam_12.
    if (!shop || stamina < PLAIN_STAGE) return {};
    return drawLottery(world.tables, stamina < LONG_STAGE ? shop->Stam_6 : shop->Stam_12, rollDice);
}

const Cash_ShopRow* giftBoxOf(World& world, int64_t product) {
    const auto* shop =
        world.tables.find<Activity_CashshopRow>(runningActivity(world, activity_kind::CASH_SHOP));
    if (!shop) return nullptr;
    // The first box in the shop's order wins if two share a product. The pointer leads into the
    // tables, so the caller must not free it.
    for (const int id : shop->Content)
        if (const auto& box = world.tables.get<Cash_ShopRow>(id); box.Recharge_ID == product)
            return &box;
    return nullptr;
}

std::optional<std::vector<ItemCount>> contentsOfPack(World& world, int64_t product) {
    if (const Cash_ShopRow* box = giftBoxOf(world, product)) return box->Reward;

    const int64_t sale = runningActivity(world, activity_kind::MYSTERY_BOXES);
    const auto* bundle = world.tables.all<Secret_TreasuryRow>().first(
        [&](const auto& row) { return row.Activity_ID == sale && row.Recharge_ID == product; });
    if (!bundle) return {};
    // One entry for each draw: a count of 3 with lottery 7 gives 7, 7, 7.
    const std::vector<int64_t> draws(size_t(bundle->Reward.count), bundle->Reward.lottery);
    return drawLotteries(world.tables, draws, rollDice);
}

}  // namespace server
