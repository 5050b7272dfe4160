#pragma once

#include <cstdint>

#include "app/components/figures/CharacterLook.h"
#include "engine/scene/Node.h"

/// The pets that promotions advertise.
namespace game::activity {

/// Stands a pet on a node once its files are loaded, in the place of whoever stood there. One
/// without a figure isn't shown.
void showPet(engine::Node& stand, const CharacterLook& look);

void openPetInfo(int64_t pet);

}  // namespace game::activity
