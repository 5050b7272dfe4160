#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What an item is: it decides the bag's tab and order, the icon, and what "use" does.
enum class ItemKind {
    CONSUMABLE = 1,      // used on the screen that needs it
    COUNTER = 2,         // currencies and the like: never in the bag
    MATERIAL = 3,        // can only be sold
    PET_FRAGMENT = 4,    // of the character C_ID
    ERRAND = 5,          // carried for a task
    PET_CALL = 6,        // opens the pets
    EQUIP_FRAGMENT = 7,  // of the equipment C_ID
    CARD_FRAGMENT = 8,   // of the card C_ID
    VALUABLE = 9,        // the bag offers to sell all of them at once
    PACKAGE = 10,        // acts through its FUNCTION only
};

/// Where something can be obtained.
struct Sources {
    std::vector<int64_t> stage;       ///< campaign stages
    std::vector<int64_t> stage_yiji;  ///< stages of ruins
    std::vector<int64_t> func;        ///< features, by function id
    std::vector<TextId> string;       ///< places that are only words
    std::vector<int64_t> unknown;     ///< of kinds that came after this client
    FIELDS(Sources, stage, stage_yiji, func, string)
    void read(const CellValue& value);
};

/// What happens when an item is used from the bag: [5, [id, count], [id, count]].
struct ItemFunction {
    enum Code {
        NONE = 0,
        GIVE = 1,       ///< gives all its contents
        SHOW_BOX = 4,   ///< what it holds depends on the leader's level: see Show_Box
        PICK_ONE = 5,   ///< the player takes one of its contents
        LEVEL_BOX = 6,  ///< as SHOW_BOX, and may offer a choice of sets
    };
    Code code = NONE;
    std::vector<ItemCount> contents;
    void read(const CellValue& value);
};

/// A thing that stacks: a material, a chest, a currency, or a fragment of something greater.
struct ItemRow {
    static constexpr const char* TABLE = "Item";

    int64_t ID = 0;
    TextId NAME;
    TextId NOTE;
    ItemKind KIND = ItemKind::CONSUMABLE;
    int GRADE = 0;     ///< quality, 1 white to 7 gold
    int PRICE = 0;     ///< coins for one
    int64_t C_ID = 0;  ///< what a fragment is a fragment of
    int FEEDEXP = 0;   ///< what it is worth as food
    Sources GET;
    ItemFunction FUNCTION;
    int SORTVALUE = 0;  ///< the designers' order; lists sort by grade and id

    COLUMNS(ItemRow, ID, NAME, NOTE, KIND, GRADE, PRICE, C_ID, FEEDEXP, GET, FUNCTION, SORTVALUE)
};

}  // namespace game
