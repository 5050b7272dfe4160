#pragma once

#include "app/extension/mvc/Screen.h"

/// The screens where a role is chosen or made.
namespace game::create {

struct SelectRoleOptions {
    bool ischange = false;  ///< the player comes back from the world
};
inline constexpr Screen<SelectRoleOptions> SELECT_ROLE{"SelectRole"};

struct CreateOptions {
    int rid = 1;  ///< the slot, 1 to 3
};
inline constexpr Screen<CreateOptions> CREATE{"Create"};

}  // namespace game::create
