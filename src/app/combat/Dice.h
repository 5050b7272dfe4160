#pragma once

#include <cstdint>
#include <functional>
#include <vector>

namespace game::combat {

/// Where a fight's random numbers come from.
class Dice {
public:
    /// Gives a whole number between two bounds, both included.
    using Source = std::function<int64_t(int64_t least, int64_t greatest)>;

    /// Every fight has luck of its own, which doesn't depend on how many frames came before it.
    Dice();
    /// The same seed gives the same fight on every machine.
    explicit Dice(uint64_t seed);
    explicit Dice(Source source) : source_(std::move(source)) {}

    int64_t roll(int64_t least, int64_t greatest) { return source_(least, greatest); }
    bool percent(double chance) { return double(roll(1, 100)) <= chance; }
    bool perMille(double chance) { return double(roll(1, 1000)) <= chance; }
    /// A whole number between two bounds that are cut towards zero first.
    double between(double least, double greatest);

    /// A place in a list that isn't empty.
    size_t placeAmong(size_t count) { return size_t(roll(1, int64_t(count)) - 1); }
    template <class T>
    const T& pick(const std::vector<T>& choices) {
        return choices[placeAmong(choices.size())];
    }

private:
    Source source_;
};

}  // namespace game::combat
