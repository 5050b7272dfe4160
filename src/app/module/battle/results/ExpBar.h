#pragma once

#include <functional>

#include "app/model/heroes/CharacterRecord.h"

namespace engine {
class Label;
class Progress;
}  // namespace engine

/// Experience bars that run across level-ups, for all screens of victory.
namespace game::battle {

/// Seconds for one full bar.
constexpr double GET_EXP_ANIMATION_SPEED = 0.5;

/// Where somebody stood before a fight and where he stands now, in total levels.
struct ExpGain {
    struct Point {
        int level = 1;
        double percent = 0;
        bool operator==(const Point&) const = default;
    };
    Point from, to;
};
/// Both take the record as it is after the gain.
ExpGain leaderExpGain(const CharacterRecord& leader, int64_t gain);
ExpGain petExpGain(const CharacterRecord& pet, int64_t gain);

/// A bar and the label of its level.
struct ExpBar {
    engine::Progress& bar;
    engine::Label& level;

    void show(ExpGain::Point point) const;
    /// Calls `passed` at each new level. Only a bar that passes none calls `ended`.
    void playGetExpEffect(const ExpGain& gain, const std::function<void(int level)>& passed,
                          std::function<void()> ended = {}) const;
};

}  // namespace game::battle
