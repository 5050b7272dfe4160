#pragma once

#include <cstddef>
#include <cstdint>

/// Keeps the memory in bounds while the player leafs through pets, each with its own figure.
namespace game::pet {

/// Before a pet is shown; after so many different ones, those that no longer show are released.
void noteViewedPet(int64_t rid, size_t mostKept = 10);
/// Releases the figures, effects and pictures that nothing shows.
void releaseViewedPets();

}  // namespace game::pet
