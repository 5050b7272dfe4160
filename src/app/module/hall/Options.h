#pragma once

#include "app/extension/mvc/Screen.h"

/// The hall, with garden, achievements and collections.
namespace game::hall {

inline constexpr Screen<> HALL{"Hall"};

struct CardPetDesOptions {
    int64_t rid = 0;  ///< a character
};
/// A pet's card with its name and description.
inline constexpr Screen<CardPetDesOptions> CARD_PET_DES{"CardPetDes"};

}  // namespace game::hall
