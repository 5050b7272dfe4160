#pragma once

#include <cstdint>
#include <iterator>
#include <random>

/// The monkey's own random numbers, so that its choices leave the game's alone.
class Whim {
public:
    explicit Whim(uint64_t seed) : numbers_(seed) {}

    double between(double least, double greatest) {
        return least + (greatest - least) * double(numbers_() >> 11) * 0x1p-53;
    }
    size_t below(size_t count) { return numbers_() % count; }
    bool oneIn(size_t count) { return below(count) == 0; }
    template <class List>
    const auto& anyOf(const List& list) {
        return std::data(list)[below(std::size(list))];
    }

private:
    std::mt19937_64 numbers_;
};
