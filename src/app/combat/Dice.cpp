#include "app/combat/Dice.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"

namespace game::combat {

namespace {

/// SplitMix64. No range of a fight is wide enough for the remainder to favour small numbers.
struct Generator {
    uint64_t state;

    int64_t operator()(int64_t least, int64_t greatest) {
        uint64_t bits = state += 0x9e3779b97f4a7c15;
        bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
        bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
        bits ^= bits >> 31;
        return least + int64_t(bits % uint64_t(greatest - least + 1));
    }
};

int64_t whole(double number) {
    constexpr double LIMIT = 1e14;
    return std::isnan(number) ? 0 : int64_t(std::clamp(number, -LIMIT, LIMIT));
}

}  // namespace

Dice::Dice() : Dice(engine::nextSeed()) {}

Dice::Dice(uint64_t seed) : source_(Generator{seed}) {}

double Dice::between(double least, double greatest) {
    return double(roll(whole(least), whole(greatest)));
}

}  // namespace game::combat
