#pragma once

#include <algorithm>
#include <array>
#include <vector>

#include "engine/scene/Ease.h"

namespace engine {

/// N numbers that change over time, from key to key; before the first key and after the last they
/// stand still.
template <int N>
struct Curve {
    using Value = std::array<double, N>;
    struct Key {
        double time = 0;
        Value value{};
        Ease towards;
    };
    std::vector<Key> keys;  // in order of time

    bool empty() const { return keys.empty(); }
    double end() const { return keys.empty() ? 0 : keys.back().time; }

    Value at(double time) const {
        const auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                           [](double t, const Key& key) { return t < key.time; });
        if (next == keys.begin()) return next->value;
        const Key& before = *std::prev(next);
        if (next == keys.end()) return before.value;
        const double progress = next->towards((time - before.time) / (next->time - before.time));
        Value value;
        for (int i = 0; i < N; ++i)
            value[i] = before.value[i] + (next->value[i] - before.value[i]) * progress;
        return value;
    }

    void add(Key key) {
        const auto later = std::upper_bound(keys.begin(), keys.end(), key.time,
                                            [](double t, const Key& k) { return t < k.time; });
        keys.insert(later, std::move(key));
    }
};

}  // namespace engine
