#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a bonus asks for.
enum class SuitKind {
    // 3 to 7: eight pieces of that quality, all at a star
    CARD_LEVEL = 20,  // every hole holds a card of a level
    CARD_GRADE = 21,  // a number of cards of a grade
};

/// A bonus for wearing things that go together.
struct Equip_MasterRow {
    static constexpr const char* TABLE = "Equip_Master";

    int64_t ID = 0;  ///< 820000000 + Type × 10000 + what is asked for
    int Type = 0;    ///< a quality from 3 to 7, or a SuitKind
    TextId Note;     ///< its name
    std::vector<AttrAmount> Add_Attri;

    int64_t Front = 0;  ///< the bonus before it in its chain
    int64_t Follow = 0;
    COLUMNS(Equip_MasterRow, ID, Type, Note, Add_Attri, Front, Follow)
};

}  // namespace game
