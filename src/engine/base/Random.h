#pragma once

#include <cstdint>

namespace engine {

/// The game's one generator of random numbers, seeded by the clock at start. The same seed gives
/// the same numbers on every machine.
void seedRandom(uint64_t seed);

/// A whole number from least to greatest, both included, each as likely as the others. Bounds with
/// a fraction are cut towards zero.
int64_t random(int64_t least, int64_t greatest);

/// The seed for a sequence apart from this one: the nth is the same after the same `seedRandom`,
/// however many numbers the pictures have used meanwhile.
uint64_t nextSeed();

}  // namespace engine
