#pragma once

#include <cstdint>
#include <string>

#include "app/extension/mvc/Screen.h"

/// The equipment screens.
namespace game::equip {

struct EquipOptions {
    int64_t selectChar = 0;  ///< whose equipment; 0 leaves it to the screen
    int selectEquip = 0;     ///< the slot to choose, 0 for none
    std::string selectTab;   ///< "strengthen", "card" or "destiny"
    int tp = 0;              ///< on leaving, 1 opens the leader's panel and 2 the pet's
    int index = 0;           ///< the page of the pet's panel
};
inline constexpr Screen<EquipOptions> EQUIP{"Equip"};

struct SuitOptions {
    int64_t id = 0;  ///< the character whose suits are shown
};
inline constexpr Screen<SuitOptions> EQUIP_SUIT{"EquipSuit"};

}  // namespace game::equip
