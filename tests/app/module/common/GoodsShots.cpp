/*
 * Sets up tips and dialogs for pictures, each SHOT bringing one screen into a chosen state. Most
 * enter the game first, then build an icon and ask it for its tip or buy screen, or open a dialog
 * with its options. Where the layout depends on the amount of text or entries, the row that
 * strains it most is looked up in the tables.
 */
#include "app/config/battle/Skill.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/common/icons/Icons.h"
#include "server/game/Role.h"
#include "shots/Shot.h"

using namespace game;
using namespace game::common;

namespace {

constexpr int64_t POTION = 164010024, HAT = 171200002, CHOICE = 167100003, SOLMANE = 10090006;

/// The row for which a measure is greatest.
template <class Row>
const Row& rowWithMost(auto measure) {
    // The table must not be empty, since the result is dereferenced unchecked. Among equals the
    // first row wins.
    return *std::ranges::max_element(ixo.data->all<Row>(), {}, measure);
}

// Ids run on from the first and the counts rise with them: things(3) gives counts 1, 2 and 3.
std::vector<ItemCount> things(int count) {
    std::vector<ItemCount> list;
    for (int i = 0; i < count; ++i) list.push_back({164010009 + i, i + 1});
    return list;
}

}  // namespace

SHOT(Tip, item) {
    enter();
    createItemIcon({{.id = POTION, .num = 3}})->showTipOnScreen();
}
SHOT(Tip, card) {
    enter();
    createItemIcon({{.id = 180010001}})->showTipOnScreen();
}
SHOT(Tip, destiny) {
    enter();
    const auto& weapon = rowWithMost<EquipRow>([](auto& row) { return row.Destiny_Skill.size(); });
    createItemIcon({{.id = weapon.ID, .bless_level = 0}})->showTipOnScreen();
}
SHOT(Tip, chest) {
    enter();
    createItemIcon({{.id = CHOICE}})->showTipOnScreen();
}
SHOT(Tip, companion) {
    enter();
    createCharIcon({{.id = SOLMANE, .star = 4}})->showTipOnScreen();
}
SHOT(Tip, hero) {
    enter();
    createCharIcon({iconOf(ixo.user->leader)})->showTipOnScreen();
}
SHOT(Tip, skill) {
    enter();
    const auto& skill = rowWithMost<SkillRow>([](auto& row) {
        // A skill is measured by its longest single line, not by the sum of its lines.
        size_t longest = 0;
        for (const StarText& line : row.Extra_Dsr)
            longest = std::max(longest, ixo.string(line.text).size());
        return longest;
    });
    createSkillIcon({{.id = skill.Skill_ID}})->showTipOnScreen();
}

SHOT(Buy, equipment) {
    enter();
    createItemIcon({{.id = HAT, .num = 1, .cost = 120000, .currency = ITEM_COIN_ID}})
        ->showBuyOnScreen();
}
SHOT(Buy, chest) {
    enter();
    createItemIcon({{.id = CHOICE, .num = 2, .cost = 880, .currency = ITEM_DIAMOND_ID}})
        ->showBuyOnScreen();
}

SHOT(DropDetail, many) {
    enter();
    // A stage weighs nine times as much as a function: two stages and three functions make 2 * 9 +
    // 3 = 21.
    const auto& item = rowWithMost<ItemRow>(
        [](auto& row) { return row.GET.stage_yiji.size() * 9 + row.GET.func.size(); });
    open(DROP_DETAIL, {{.id = item.ID}});
}
SHOT(DropDetail, stage) {
    enter();
    open(DROP_DETAIL, {{.id = HAT}});
}
SHOT(DropDetail, words) {
    enter();
    open(DROP_DETAIL, {{.id = ITEM_PHYPOWER_ID}});
}
SHOT(DropDetail, empty) {
    enter();
    open(DROP_DETAIL, {{.id = 164010028}});
}

SHOT(Chest, full) {
    enter();
    // Fourteen rewards fill the grid; the locked chest below gets by with three.
    open(CHEST, {ixo.text("campaign.ruin_chest"), things(14)});
}
SHOT(Chest, locked) {
    enter();
    open(CHEST, {.title = ixo.text("campaign.ruin_chest"), .drop = things(3), .disabled = true});
}

SHOT(DiamondAffirm, coins) { open(DIAMOND_AFFIRM); }
SHOT(DiamondAffirm, diamonds) { open(DIAMOND_AFFIRM, {DiamondAffirmOptions::DIAMONDS}); }

SHOT(PhyPowerTip, waiting) {
    // The value is set to zero in the server's role on entry, so the tip has something to count
    // down to.
    enterAt(10, [](server::Role& role) { role.data().mutable_php()->set_val(0); });
    wait(3s);
    open(PHY_POWER_TIP);
}

SHOT(ExchangePower, some) {
    enter();
    // Two kinds of potion are held, so the screen shows filled icons beside those the player
    // lacks.
    give(POTION, 12);
    give(164010022);
    open(EXCHANGE_POWER);
}
