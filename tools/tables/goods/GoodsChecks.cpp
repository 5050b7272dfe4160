/*
 * Tests the goods tables against each other and against what the code that reads them relies on.
 * Each group walks the rows of its tables and states its conditions through the row at hand,
 * naming the column concerned. Most conditions follow an ID into another table, from items to
 * boxes, from equipment to growth and strengthening, from summons to their prizes. Every piece of
 * equipment goes through checkGrowth, and one with a destiny through checkDestiny too. The groups
 * keep no common state, so none relies on another having run.
 */
#include <algorithm>
#include <set>

#include "app/config/Const.h"
#include "app/config/Function.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/Summon.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Destiny_Ratio.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/Equip_Exchange.h"
#include "app/config/goods/equip/Equip_Grow.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/goods/equip/Equip_Recommend.h"
#include "app/config/heroes/Character.h"
#include "app/config/store/Exp_dui.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

// Arrays by quality, such as STRENGTH, have eight entries, so a larger number would read past
// their end.
bool isQuality(int quality) { return quality >= 1 && quality <= 7; }

const CheckGroup itemChecks([](Check& check) {
    for (const ItemRow& row : check.rows<ItemRow>()) {
        const auto at = check.at(row);
        // The integer division leaves the first two of nine digits: 163010008 becomes 16.
        at.holds(row.ID / 10000000 == 16, "ID", "items begin with 16");
        at.holds(isQuality(row.GRADE), "GRADE", "not 1 to 7");
        at.text("GET", row.GET.string);
        at.refers<FunctionRow>("GET", row.GET.func);
        at.refers<ItemRow, EquipRow, CardRow>("FUNCTION", row.FUNCTION.contents);
        const auto code = row.FUNCTION.code;
        // A box item and its Show_Box row have the same ID, so the item's own ID is looked up
        // there.
        if (code == ItemFunction::SHOW_BOX || code == ItemFunction::LEVEL_BOX)
            at.refers<Show_BoxRow>("FUNCTION", row.ID);
        if (row.KIND == ItemKind::EQUIP_FRAGMENT) at.refers<EquipRow>("C_ID", row.C_ID);
        if (row.KIND == ItemKind::CARD_FRAGMENT) at.refers<CardRow>("C_ID", row.C_ID);
        // A pet fragment may leave C_ID at 0. If it names a pet, petFragment must lead back from
        // that pet to this very item, or the two directions would disagree.
        if (row.KIND == ItemKind::PET_FRAGMENT && row.C_ID) {
            at.refers<CharacterRow>("C_ID", row.C_ID);
            at.holds(row.ID == petFragment(row.C_ID), "C_ID", "not the pet of this fragment");
        }
    }
    // These IDs stand in the code and not in a column, so no reference in a row would reveal that
    // one is gone. As there is no row to report at, the fault is given with table and ID by hand.
    for (const int64_t id :
         {ITEM_COIN_ID, ITEM_COIN_ID_PERCENT, ITEM_DIAMOND_ID, ITEM_PHYPOWER_ID, ITEM_TALENT_ID,
          PET_EXP_ID, ROLE_EXP_ID, ITEM_EXP_ID, ITEM_VIP_SCORE_ID, ITEM_PVPSCORE_ID,
          ITEM_PVPBADGE_ID, ITEM_CONTRIBUTION_ID, ITEM_GUILD_DKP, ITEM_CHIP_LEADER, ITEM_CHIP_ALL,
          ITEM_STRENGTHEN_ID, ITEM_INHERIT_ID})
        if (!check.rows<ItemRow>().find(id))
            check.fault("Item", std::to_string(id), "ID", "the code needs this row");
    for (const Show_BoxRow& row : check.rows<Show_BoxRow>()) {
        const auto at = check.at(row);
        at.refers<ItemRow>("Item_ID", row.Item_ID);
        for (const BoxBand& band : row.Show_List) at.refers<ItemRow>("Show_List", band.items);
        for (const BoxBand& band : row.Open_List) at.refers<ItemRow>("Open_List", band.items);
    }
});

/// Readers of growth build the keys of its rows and trust that they exist.
void checkGrowth(Check& check, const EquipRow& row) {
    const auto at = check.at(row);
    // A piece without Jing_Max is held to growth rows for stars 0 to 32.
    for (int star = 0; star <= row.Jing_Max.value_or(32); ++star) {
        const Equip_GrowRow* growth = equipGrowth(check.tables, row.ID, star);
        at.holds(growth, "Jing_Max", "no growth at star " + std::to_string(star));
        // The missing row is already reported, and the conditions below would dereference a null
        // pointer.
        if (!growth) continue;
        // The comparison includes the order, since amounts belong to attributes by position.
        at.holds(growth->AttriType == row.Attri_Type, "Attri_Type", "not those that grow");
        const auto atGrowth = check.at(*growth);
        atGrowth.holds(growth->Max_lvl <= 10, "Max_lvl", "more than 10 levels");
        atGrowth.holds(growth->AttriType.size() <= 4, "AttriType", "more than four attributes");
        // Star 0 is how a piece begins, so only later stars must cost something.
        atGrowth.holds(star == 0 || !growth->JingMaterial.empty(), "JingMaterial", "is free");
        atGrowth.refers<ItemRow>("JingMaterial", growth->JingMaterial);
        // Each level that the growth row allows needs a price for this quality and star. Level 0
        // is the start and has none.
        for (int level = 1; level <= growth->Max_lvl; ++level)
            atGrowth.refers<Equip_QiangRow>("Max_lvl",
                                            Equip_QiangRow::keyOf(row.Quality, star, level));
    }
}

/// Screens count a growing skill's levels from 0 and by blessings, fights from 1 and by this list.
bool growsWithEachBlessing(const DestinySkill& skill) {
    // Without a blessing the skill must have level 0. After that blessing 1 must give 1002,
    // blessing 2 must give 1003 and so on: 1000 plus a level that is one ahead of the blessings.
    if (destinySkillLevel(skill, 0) != 0) return false;
    for (int bless = 1; bless <= DESTINY_MAX_BLESS; ++bless)
        if (destinySkillLevel(skill, bless) - 1000 != bless + 1) return false;
    return true;
}

void checkDestiny(Check& check, const EquipRow& row) {
    const auto at = check.at(row);
    at.holds(row.Seat == Seat::WEAPON, "Destiny_C", "only weapons have a destiny");
    at.holds(row.Destiny_Skill.size() >= 2, "Destiny_Skill", "a combo and another skill are shown");
    at.refers<SkillRow>("Destiny_Skill", row.Destiny_Skill);
    // Only skills marked as added have to follow the blessings in step; the others may have levels
    // of their own.
    for (const DestinySkill& skill : row.Destiny_Skill)
        at.holds(!skill.added || growsWithEachBlessing(skill), "Destiny_Skill",
                 "its values differ from those that screens show");
    const auto owns = [&](const CharacterRow& character) { return character.Destiny == row.ID; };
    at.holds(check.rows<CharacterRow>().first(owns), "Destiny_C", "nobody's destiny");
    // Destiny_Grow has one row for ten blessings, keyed by the first, so asking for 1, 11, 21 and
    // so on covers those between. The step must stay equal to the width of a band in the maker of
    // that table.
    for (int first = 1; first <= DESTINY_MAX_BLESS; first += 10)
        at.refers<Destiny_GrowRow>("Destiny_C", Destiny_GrowRow::keyOf(row.ID, first));
}

const CheckGroup equipmentChecks([](Check& check) {
    check.rows<Equip_GrowRow>();  // for its texts
    for (const EquipRow& row : check.rows<EquipRow>()) {
        const auto at = check.at(row);
        at.holds(row.ID / 10000000 == 17, "ID", "equipment begins with 17");
        at.holds(isQuality(row.Quality), "Quality", "not 1 to 7");
        at.text("GET", row.GET.string);
        at.refers<FunctionRow>("GET", row.GET.func);
        at.refers<ItemRow, EquipRow>("Need", row.Need);
        // An empty Need is allowed as long as the forge doesn't show the piece.
        at.holds(!row.Show_Forge || !row.Need.empty(), "Need", "forging it is free");
        checkGrowth(check, row);
        if (row.Destiny_C) checkDestiny(check, row);
    }
    for (const Destiny_GrowRow& row : check.rows<Destiny_GrowRow>()) {
        const auto at = check.at(row);
        at.refers<ItemRow>("Need", row.Need);
        at.refers<ItemRow>("Extra_Need", row.Extra_Need);
        // Growth is matched to attributes by position. Spare values at the end do no harm: destiny
        // weapons have three attributes and four values.
        at.holds(row.Grow.size() >= row.AttriType.size(), "Grow", "shorter than AttriType");
    }
    // Unlike Destiny_Grow, this table needs a row for every single blessing.
    for (int level = 1; level <= DESTINY_MAX_BLESS; ++level)
        if (!check.rows<Destiny_RatioRow>().find(level))
            check.fault("Destiny_Ratio", std::to_string(level), "Lv", "missing");
    for (const Equip_RecommendRow& row : check.rows<Equip_RecommendRow>()) {
        const auto at = check.at(row);
        at.refers<EquipRow>("Seat", std::vector{row.Seat1, row.Seat2, row.Seat3, row.Seat4,
                                                row.Seat6, row.Seat7, row.Seat8});
        at.refers<EquipRow>(
            "Weapon", std::vector{row.Weapon1, row.Weapon2, row.Weapon3, row.Weapon4, row.Weapon5});
    }
    for (const Equip_ExchangeRow& row : check.rows<Equip_ExchangeRow>()) {
        const auto at = check.at(row);
        at.refers<EquipRow>("Red_Equip", row.Red_Equip);
        at.refers<EquipRow>("B_Equip", row.B_Equip);
        at.refers<ItemRow>("Item", row.Item);
    }
});

const CheckGroup cardChecks([](Check& check) {
    for (const CardRow& row : check.rows<CardRow>()) {
        const auto at = check.at(row);
        at.holds(row.ID / 10000000 == 18, "ID", "cards begin with 18");
        // Cards don't name their fragments, so the items are searched for one of the right kind
        // that points back to this card.
        const auto isPiece = [&](const ItemRow& item) {
            return item.KIND == ItemKind::CARD_FRAGMENT && item.C_ID == row.ID;
        };
        at.holds(check.rows<ItemRow>().first(isPiece), "Fragment", "no item is a piece of it");
        const size_t levels = check.tables.constants().CARD_LVL.size();
        // The top level is used against the size of CARD_LVL with a strict comparison: eleven
        // entries permit level 10 at most.
        at.holds(getCardMaxLv(check.tables, row) < int(levels), "Grade",
                 "grows beyond the levels of CARD_LVL");
    }
});

/// Diamonds can only stand in for what refining takes.
const CheckGroup substituteChecks([](Check& check) {
    // The materials of all growth rows are gathered before any price is looked at, because a
    // priced item may be needed by just one star of one piece.
    std::set<int64_t> materials;
    for (const Equip_GrowRow& row : check.rows<Equip_GrowRow>())
        for (const ItemCount& material : row.JingMaterial) materials.insert(material.id);
    for (const Const& row : check.rows<Const>())
        for (const ItemCount& priced : row.EQUIP_STARUP_ITEM_TO_DIAMOND)
            check.at(row).holds(materials.contains(priced.id), "EQUIP_STARUP_ITEM_TO_DIAMOND",
                                "nothing is refined with " + std::to_string(priced.id));
});

const CheckGroup summonChecks([](Check& check) {
    for (const SummonRow& row : check.rows<SummonRow>()) {
        const auto at = check.at(row);
        at.refers<CharacterRow>("Pic_Hero", row.Pic_Hero);
        // The five pools are reported under the one name Pool, so a fault there doesn't tell which
        // of them holds the unknown pet.
        for (const auto* pets :
             {&row.S_Pool, &row.APlus_Pool, &row.A_Pool, &row.B_Pool, &row.C_Pool})
            at.refers<CharacterRow>("Pool", *pets);
        at.refers<ItemRow>("Item_Pool", row.Item_Pool);
        at.refers<EquipRow>("Equip_Pool", row.Equip_Pool);
        at.refers<CardRow>("Card_Pool", row.Card_Pool);
    }
});

}  // namespace
