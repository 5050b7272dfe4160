/*
 * Checks the texts, names and constants of the loaded tables. Each CheckGroup is given a function
 * that takes a Check, walks the rows and reports through holds, refers or fault. The groups share
 * no state; the name check first gathers the words of the NPC names and then compares personal
 * names with them.
 */
#include <algorithm>
#include <array>
#include <cctype>
#include <set>
#include <sstream>

#include "app/config/Const.h"
#include "app/config/Function.h"
#include "app/config/activity/Format.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Job_baoxiang.h"
#include "app/config/heroes/Name.h"
#include "app/config/login/Notice.h"
#include "app/config/login/ServerList.h"
#include "app/config/login/kr_agree.h"
#include "app/config/story/NPC.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

/// Such a text would show its "%d" to the player: see formatText.
bool mixesNotations(const std::string& text) {
    // Only {1} is looked for, so "{1} of %d" is a mix, while a text with %d alone passes.
    const bool numbered = text.find("{1}") != std::string::npos;
    return numbered &&
           (text.find("%d") != std::string::npos || text.find("%s") != std::string::npos);
}

const CheckGroup textChecks([](Check& check) {
    for (const StringRow& row : check.rows<StringRow>()) {
        auto at = check.at(row);
        at.holds(!row.CONTENT.empty(), "CONTENT", "an empty text");
        at.holds(!mixesNotations(row.CONTENT), "CONTENT", "places of both kinds, {1} and %d");
    }
    // Each number is looked up by itself, so a gap is found as well as a table that ends too
    // early.
    for (int kind = 1; kind <= 47; ++kind)
        if (!check.rows<FormatRow>().find(kind))
            check.fault("Format", std::to_string(kind), "Index", "no such goal kind");
});

/// Every word in the names of those whom a player meets.
std::set<std::string> namesInTown(const Check& check) {
    // Names are split at white space, so "Old Smith" takes both Old and Smith. An NPC whose name
    // text is missing adds nothing.
    std::set<std::string> names;
    for (const NPCRow& npc : check.rows<NPCRow>())
        if (const auto* name = check.rows<StringRow>().find(npc.Name_ID)) {
            std::istringstream words(name->CONTENT);
            for (std::string word; words >> word;) names.insert(word);
        }
    return names;
}

/// The game offers no name that it would refuse, up to twelve letters and digits, and none that
/// somebody in town has.
const CheckGroup nameChecks([](Check& check) {
    const std::set<std::string> taken = namesInTown(check);
    // Longest name by Pos, for rows that aren't of type PERSON. Pos indexes the array directly and
    // so must be 0 to 2.
    size_t longest[3] = {};
    for (const NameRow& row : check.rows<NameRow>()) {
        const auto at = check.at(row);
        // The unsigned char matters: isalnum is undefined for negative values, which bytes of
        // non-ASCII text can be.
        at.holds(std::all_of(row.Name.begin(), row.Name.end(),
                             [](unsigned char sign) { return std::isalnum(sign); }),
                 "Name", "other signs");
        at.holds(row.Name.size() <= 12, "Name", "too long");
        if (row.Type == NameKind::PERSON)
            at.holds(!taken.contains(row.Name), "Name", "somebody in town has it");
        else
            longest[row.Pos] = std::max(longest[row.Pos], row.Name.size());
    }
    // The longest parts of positions 1 and 2 count together, as a guild name may join them: 7 and
    // 5 pass, 7 and 6 don't.
    if (longest[1] + longest[2] > 12) check.fault("Name", "all", "Name", "guild names too long");
});

const CheckGroup constantChecks([](Check& check) {
    for (const Const& row : check.rows<Const>()) {
        auto at = check.at(row);
        at.holds(row.CARD_LVL.size() == 21, "CARD_LVL", "a factor for each level from 0 to 20");
        at.holds(row.GH_PVP_OPENTIME.size() == 3, "GH_PVP_OPENTIME", "three times of day");
        at.holds(row.PVE_PERSONAL_BOSS.size() == 7, "PVE_PERSONAL_BOSS", "a text for each weekday");
        at.holds(row.INFLUENCE_DONATEPOINT.size() == 3, "INFLUENCE_DONATEPOINT", "three kinds");
        at.refers<ItemRow>("EQUIP_REFINE_REEL_LIST", row.EQUIP_REFINE_REEL_LIST);
        at.refers<ItemRow>("EQUIP_STARUP_ITEM_TO_DIAMOND", row.EQUIP_STARUP_ITEM_TO_DIAMOND);
        at.refers<ItemRow>("JIFEN_SHOP_…",
                           std::array{row.JIFEN_SHOP_PET_COST_ITEM, row.JIFEN_SHOP_EQUIP_COST_ITEM,
                                      row.JIFEN_SHOP_CARD_COST_ITEM});
        at.refers<ItemRow>("Leyuan_Shop", row.Leyuan_Shop);
        // Pointers keep the lists from being copied into the braces.
        for (const auto* gifts :
             {&row.Activity_Guide_VIP5, &row.Activity_Guide_VIP7, &row.Activity_Guide_VIP9})
            at.refers<ItemRow, EquipRow, CardRow, Job_baoxiangRow>("Activity_Guide_VIP…", *gifts);
        for (const BoxView& box : row.INFLUENCE_BOXVIEW) {
            at.refers<ItemRow>("INFLUENCE_BOXVIEW", box);
            at.refers<ItemRow, EquipRow, CardRow>("INFLUENCE_BOXVIEW", box.reward);
        }
        // Only for a need of kind ITEM is value looked up as an item id; the other kinds pass
        // unchecked.
        for (const auto* needs : {&row.REINCARNAT_LIMIT, &row.REINCARNAT_PET})
            for (const RebirthNeed& need : *needs)
                if (need.kind == RebirthNeed::ITEM) at.refers<ItemRow>("REINCARNAT_…", need.value);
    }
});

}  // namespace
