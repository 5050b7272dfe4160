#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/scene/Node.h"

namespace game {
class CharacterSkeleton;
}

namespace game::hunting {

struct BoosOptions {
    enum Act { WIN = 1, INJURED, SKILL, IDLE, DEAD, ATTACK };

    double interval = 5;  ///< seconds of rest before each walk and after each act
    std::vector<Act> acts = {WIN, SKILL, ATTACK};
    double speed = 100;
    std::array<double, 2> range = {200, 400};  ///< the ends of its walk, in its parent
};

/// A boss who paces up and down, and shows off at each end. No screen has one.
class Boos : public engine::Node {
public:
    /// Nothing happens when this character shows already.
    void loadBoos(int64_t character, BoosOptions options = {});  ///< unused
    void setTimeScale(double scale);                             ///< unused

    const char* kind() const override { return "boss"; }

private:
    void rest(double seconds);
    void walk();
    void showOff();

    int64_t character_ = 0;
    BoosOptions options_;
    std::shared_ptr<CharacterSkeleton> figure_;
    size_t goal_ = 1;  ///< in `range`
};

}  // namespace game::hunting
