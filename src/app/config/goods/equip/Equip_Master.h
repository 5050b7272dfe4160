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

    /// Asked for is a star or a level, or grade × 100 + count.
    static constexpr int64_t keyOf(int type, int asked) { return 820000000 + type * 10000 + asked; }

    int64_t ID = 0;
    int Type = 0;  ///< a quality from 3 to 7, or a SuitKind
    TextId Note;   ///< its name
    std::vector<AttrAmount> Add_Attri;

    int64_t Front = 0;  ///< the bonus before it in its chain
    int64_t Follow = 0;
    COLUMNS(Equip_MasterRow, ID, Type, Note, Add_Attri, Front, Follow)
};

}  // namespace game
