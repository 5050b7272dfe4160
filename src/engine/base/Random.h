#pragma once

#include <cstdint>

namespace engine {

/// The game's one generator of random numbers, seeded by the clock at start. The same seed gives
/// the same numbers on every machine.
void seedRandom(uint64_t seed);

/// A whole number from least to greatest, both included, each as likely as the others. Bounds with
/// a fraction are cut towards zero.
int64_t random(int64_t least, int64_t greatest);

}  // namespace engine
