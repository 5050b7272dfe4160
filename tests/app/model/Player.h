#pragma once

#include <vector>

#include "app/model/World.h"

/// A player who has nothing yet, with tables that a test fills as it needs them.
class Player : public testing::Test, protected World {
protected:
    /// Counts how often an event is posted from now on.
    template <class Payload>
    const int& heard(const game::Event<Payload>& event) {
        auto& count = *counts_.emplace_back(std::make_unique<int>(0));
        events.listen(event, [&count] { ++count; });
        return count;
    }

private:
    std::vector<std::unique_ptr<int>> counts_;
};
