#pragma once

#include <functional>

#include "app/services/social/FriendManager.h"

namespace pb {
class FriendListReq;
class GroupMemberListReq;
}  // namespace pb

/// Whom the player can invite: his friends and his guild mates, ten to a page, straight from the
/// server. For screens that pick somebody for a team, a room or a wedding.
namespace game {

constexpr int INVITED_PER_PAGE = 10;

/// Takes a page's players, and how many there are on all pages.
using InvitePage = std::function<void(FriendRecords players, int64_t total)>;

/// Pages count from 1. The request brings its filter, and in `start` the number of the very first
/// friend: some screens count them from 0, others from 1.
void fetchFriends(int page, pb::FriendListReq req, const InvitePage& deliver);
void fetchGuildMates(int page, pb::GroupMemberListReq req, const InvitePage& deliver);

/// How many pages a room or a wedding has for so many players: the last one may be empty.
constexpr int invitePages(int64_t total) { return int(total / INVITED_PER_PAGE + 1); }

}  // namespace game
