#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace game::combat {

/// The skills of one unit that aren't ready. Even a cooldown of no length lasts to the next step.
class Cooldowns {
public:
    struct Entry {
        int64_t skill = 0;
        double total = 0;
        double cur = 0;   ///< counts up to the total
        double init = 0;  ///< the part that had run before the battle
    };

    const Entry* find(int64_t skill) const {
        for (const Entry& entry : entries_)
            if (entry.skill == skill) return &entry;
        return nullptr;
    }
    /// How far a skill is on the way to being ready, as its button shows it: 0 to 100.
    double percent(int64_t skill) const;

    void start(int64_t skill, double total, double init = 0);
    void end(int64_t skill);
    void run(double dt) {
        bool ready = false;
        for (Entry& entry : entries_) ready |= (entry.cur += dt) >= entry.total;
        if (ready) dropFinished();
    }

private:
    void dropFinished();

    std::vector<Entry> entries_;
};

}  // namespace game::combat
