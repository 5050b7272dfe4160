/*
 * Turns motions into names and back, and appends actions to the list behind an Actions.
 */
#include "app/combat/record/Actions.h"

#include <algorithm>

namespace game::combat {

namespace {
// Indexed by Motion, so the order must follow the enum.
constexpr std::array<std::string_view, 6> MOTIONS = {"",       "skill1", "skill2",
                                                     "skill3", "attack", "combo"};
}

Motion motionNamed(std::string_view name) {
    const auto found = std::ranges::find(MOTIONS, name);
    return found == MOTIONS.end() ? Motion::NONE : Motion(found - MOTIONS.begin());
}

// A negative Motion becomes a huge size_t, so it too gives the empty name.
std::string_view nameOf(Motion motion) {
    return size_t(motion) < MOTIONS.size() ? MOTIONS[size_t(motion)] : "";
}

void Actions::append(int guid, Action::Kind&& kind) const {
    list_->push_back({guid, std::move(kind)});
}

}  // namespace game::combat
