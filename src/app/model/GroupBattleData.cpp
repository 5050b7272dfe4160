/*
 * Keeps one invitation for each inviter, the latest in the place of an earlier one.
 */
#include "app/model/GroupBattleData.h"

#include <algorithm>

namespace game {

bool GroupBattleData::addInviter(GroupBattleInvitation invitation) {
    const auto known = std::find_if(inviters.begin(), inviters.end(), [&](const auto& held) {
        return held.inviter_uid == invitation.inviter_uid;
    });
    // True means a new inviter, false a renewed invitation.
    if (known == inviters.end()) {
        inviters.push_back(std::move(invitation));
        return true;
    }
    *known = std::move(invitation);
    return false;
}

}  // namespace game
