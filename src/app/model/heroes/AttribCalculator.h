#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "app/model/heroes/AttrList.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

struct Account;
struct CharacterRow;
struct MonsterRow;

/// What a hero or pet brings to a fight.
struct RoleAttrib {
    AttrList attrib_list;       ///< for fighting: defences capped, ratings turned into points
    AttrList attrib_list_show;  ///< for screens: before those two steps
    const CharacterRow* conf = nullptr;
    int64_t power = 0;
    /// The equipment by seat, then the looks of shown artifacts: head, wing, weapon. 0 for none.
    std::array<int64_t, 11> equips{};
    /// The skills as destiny equipment changes them; those that it lends have levels above 1000.
    std::vector<Learned> cur_skill_list;
    /// Rows of Equip_Master, 0 for none: quality and star, cards by level, cards by grade.
    std::array<int64_t, 3> equip_suit{};
};

/// What a monster brings to a fight.
struct MonsterAttrib {
    AttrList attrib_list;
    const MonsterRow* conf = nullptr;
    double power = 0;
};

/// Works out what somebody is worth in a fight (`ixo.calculator`).
class AttribCalculator {
public:
    virtual ~AttribCalculator() = default;

    /// The leader or a pet of the player, with all that guild, heirlooms and marriage add. A
    /// changed copy of the record tells what a level or a star would bring.
    RoleAttrib calculate(const CharacterRecord& character) const;
    /// Anybody's hero or pet.
    virtual RoleAttrib calc_role_attrib(const CharacterRecord& character,
                                        const Account& account) const = 0;
    /// A monster as a stage's `Att_Aid` adjusts it.
    virtual MonsterAttrib mcalculate(int64_t monster, std::span<const double> aid = {}) const = 0;
};

/// The player's own account as it is now, for a team that goes to a fight.
Account playerAccount();

}  // namespace game
