#include "app/model/ActivityListData.h"

#include <algorithm>

#include "app/config/ActivityRules.h"

namespace game {

int Activity::kind() const { return activityKind(id); }

const Activity* ActivityListData::hasActivity(int kind) const {
    const auto found = std::ranges::find(current, kind, &Activity::kind);
    return found == current.end() ? nullptr : &*found;
}

}  // namespace game
