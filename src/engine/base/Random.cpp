#include "engine/base/Random.h"

#include <chrono>
#include <random>
#include <utility>

namespace engine {

namespace {
std::mt19937_64 generator(std::chrono::system_clock::now().time_since_epoch().count());
std::mt19937_64 seeds(generator());
}  // namespace

void seedRandom(uint64_t seed) {
    generator.seed(seed);
    seeds.seed(~seed);
}

uint64_t nextSeed() { return seeds(); }

int64_t random(int64_t least, int64_t greatest) {
    if (greatest < least) std::swap(least, greatest);
    const uint64_t count = uint64_t(greatest) - uint64_t(least) + 1;  // 0: all there are
    uint64_t number = generator();
    if (count) {
        // What is left over at the end would make small numbers likelier.
        const uint64_t leftOver = (UINT64_MAX % count + 1) % count;
        while (number > UINT64_MAX - leftOver) number = generator();
        number %= count;
    }
    return static_cast<int64_t>(uint64_t(least) + number);
}

}  // namespace engine
