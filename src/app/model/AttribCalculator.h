#pragma once

#include <array>
#include <cstdint>
#include <map>

namespace game {

struct CharacterRecord;

/// Works out what somebody is worth in a fight (`ixo.calculator`).
class AttribCalculator {
public:
    virtual ~AttribCalculator() = default;

    struct Worth {
        int64_t power = 0;
        std::map<int, double> attrib_list;    ///< by `Attrib`
        std::array<int64_t, 3> equip_suit{};  ///< rows of Equip_Master, 0 for none
    };
    /// The leader or a pet of the player, with all that guild, heirlooms and marriage add.
    virtual Worth calculate(const CharacterRecord& character) const = 0;
    virtual Worth get_monster_attrib(int64_t monster) const = 0;
};

}  // namespace game
