#pragma once

/// How many friends somebody can have, and what they give each other.
namespace game {

constexpr int MOST_FRIENDS = 100;
constexpr int FRIEND_GIFT = 2;          ///< in stamina
constexpr int FRIEND_GIFTS_A_DAY = 40;  ///< that somebody can take, in stamina

/// Today's gift of a friend, as the player sees it: `pick_flag`.
enum FriendGift : int { NO_GIFT, GIFT_WAITS, GIFT_PICKED };

/// Why two players can't be friends: the `no` of an error.
enum class FriendObstacle {
    NOBODY = -1,
    ONESELF = -2,
    LISTED = -3,  ///< already; `msg` names the list
    OWN_LIST_FULL = -98,
    OTHER_LIST_FULL = -99,
};

}  // namespace game
