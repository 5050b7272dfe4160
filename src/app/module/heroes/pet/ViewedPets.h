#pragma once

#include <cstdint>

/// Keeps the memory in bounds while the player leafs through pets, each with its own figure.
namespace game::pet {

/// Before a pet is shown; after ten different ones, those that no longer show are released.
void noteViewedPet(int64_t rid);
/// Releases the figures, effects and pictures that nothing shows.
void releaseViewedPets();

}  // namespace game::pet
