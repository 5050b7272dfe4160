/*
 * Answers questions about a room and about the cards and rewards still left, and keeps the
 * invitations to one from each inviter.
 */
#include "app/model/challenge/GroupBattleData.h"

#include <algorithm>

#include "app/config/challenge/GroupBattleRules.h"

namespace game {

const GroupBattleRoom::Player* GroupBattleRoom::player(const std::string& uid) const {
    // The pointer leads into player_list and is good only until that list changes.
    const auto found = std::ranges::find(player_list, uid, &Player::uid);
    return found == player_list.end() ? nullptr : &*found;
}

bool GroupBattleRoom::isAllReady() const {
    // The owner passes whatever his flag says, and a room without players counts as ready.
    return std::ranges::all_of(
        player_list, [&](const Player& each) { return each.ready || each.uid == master; });
}

bool GroupBattleData::addInviter(GroupBattleInvitation invitation) {
    const auto known = std::find_if(inviters.begin(), inviters.end(), [&](const auto& held) {
        return held.inviter_uid == invitation.inviter_uid;
    });
    // A repeated invitation takes the place of the old one, so the order of the list stays as it
    // was.
    if (known == inviters.end()) {
        inviters.push_back(std::move(invitation));
        return true;
    }
    *known = std::move(invitation);
    return false;
}

void GroupBattleData::removeInviter(const std::string& inviter_uid) {
    std::erase_if(inviters, [&](const auto& held) { return held.inviter_uid == inviter_uid; });
}

int GroupBattleData::flipsLeft() const {
    // Never below 0: if the limit were 3, 4 cards turned would leave 0.
    return zdz_info ? std::max(GROUPBATTLE_FAN_COUNT_MAX - zdz_info->flop_num, 0) : 0;
}

int GroupBattleData::rewardsLeft() const {
    return zdz_info ? std::max(GROUPBATTLE_GAIN_COUNT_MAX - zdz_info->reward_num, 0) : 0;
}

}  // namespace game
