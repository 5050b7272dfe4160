// The areas of the campaign map, with their star chests.
#include "tools/tables/campaign/Areas.h"

#include <algorithm>

#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/table/TableReader.h"
#include "app/config/town/TownRules.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

/// A chest for every ten stars. Each holds diamonds, coins and one thing to grow with.
std::vector<StarChest> chests(int area, int stages) {
    constexpr int64_t BISCUIT = 162010121, SCROLL = 164010028;
    constexpr int STARS = 5, APART = 10, FINER_SCROLLS = 9, TOP = 20;
    // Diamonds, coins and talent items stop growing at area 20, while pet experience, crates and
    // scrolls go by the area's real number.
    const int worth = std::min(area, TOP);
    // The chest's number picks its extra, so there can be five chests at most, and an area may
    // have no more than eleven stages. Scrolls change to the finer kind at area 9: area 8 gives
    // three plain ones, area 9 one finer.
    const ItemCount extras[] = {{BISCUIT, 5},
                                {PET_EXP_ID, 2'000 * area},
                                {CRATE, 1 + area / TOP},
                                {ITEM_TALENT_ID, 2 + worth / 4},
                                area < FINER_SCROLLS ? ItemCount{SCROLL, 1 + area / 3}
                                                     : ItemCount{SCROLL + 1, 1 + area / TOP}};
    std::vector<StarChest> all;
    if (area == 1) return all;
    // Ten stages can earn 50 stars and so get five chests. The first chest of area 8 holds 26
    // diamonds, 24,000 coins and five biscuits.
    for (int n = 1; n * APART <= stages * STARS; ++n)
        all.push_back({n * APART,
                       {{ITEM_DIAMOND_ID, 10 * n + 2 * worth},
                        {ITEM_COIN_ID, 3'000 * n * worth},
                        extras[n - 1]}});
    // Only the threshold changes, not the reward. Area 2 needs at least two stages, or there would
    // be no first chest.
    if (area == 2) all.front().star = STARS;  // the very first one comes after a single stage
    return all;
}

const Maker areas("Fortress", [](const Tables& tables) {
    constexpr int64_t BEFORE_CHAPTER_NAMES = 100'061'400;
    std::vector<FortressRow> rows;
    for (const AreaPlan& plan : tables.all<AreaPlan>()) {
        // Numbers follow the order of the plans and run on across chapters. Names, stage ids and
        // rewards derive from them, so a plan inserted in the middle shifts all that come after
        // it.
        const int number = int(rows.size()) + 1;
        FortressRow area{.ID = plan.ID,
                         .Chapter = plan.chapter(),
                         .Chapter_Name = BEFORE_CHAPTER_NAMES + plan.chapter(),
                         .NAME_ID = areaName(number),
                         .PHASE_REWARD = chests(number, plan.Stages),
                         .ENTER_LEVEL = plan.ENTER_LEVEL,
                         .Map = plan.Template,
                         .ChooseBg_Type = isFarMap(plan.Map) ? plan.Map : plan.chapter(),
                         .Camp_ID = defaultCampsite(tables, plan.chapter())};
        for (int stage = 1; stage <= plan.Stages; ++stage)
            area.STAGE_LIST.push_back(campaignStageId(number, stage));
        if (plan.Ruin) area.Yiji = {plan.Ruin};
        // Neighbours are linked only within a chapter, so its first area has none before it and
        // its last none after. This has to precede the push, while rows.back() is still the area
        // before.
        if (!rows.empty() && rows.back().Chapter == area.Chapter) {
            area.FRONT_FORTRESS_ID = rows.back().ID;
            rows.back().FOLLOW_FORTRESS_ID = area.ID;
        }
        rows.push_back(area);
    }
    return tableOf(rows);
});

}  // namespace
