#pragma once

#include <cstdint>
#include <functional>

#include "app/extension/mvc/Screen.h"

/// The pets' screens.
namespace game::pet {

struct PetListOptions {
    int tp = 0;                           ///< 1 lets the player pick a pet
    std::function<void(int64_t pet)> cb;  ///< with the one that was picked
    int index = 0;                        ///< shows only this Job_Type; 0 for all
    int64_t rid = 0;                      ///< a pet
    int location = 0;                     ///< 1 scrolls to that pet
};
inline constexpr Screen<PetListOptions> PET{"Pet"};

}  // namespace game::pet
