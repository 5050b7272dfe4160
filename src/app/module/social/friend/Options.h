/*
 * Pairs each screen key of the friends with the options its opener passes; the main screen takes
 * none, and `tp` stands for a friend when it is left unset.
 */
#pragma once

#include <optional>
#include <string>

#include "app/extension/mvc/Screen.h"
#include "app/services/social/FriendManager.h"

/// The friends' screens.
namespace game::friends {

inline constexpr Screen<> FRIEND{"Friend"};

struct FriendInfoOptions {
    enum Kind { A_FRIEND = 1, FOUND, APPLICANT };
    Kind tp = A_FRIEND;
    std::optional<FriendRecord> data = {};
};
inline constexpr Screen<FriendInfoOptions> FRIEND_INFO{"FriendInfo"};

struct FriendCheckOptions {
    std::string name = {};  ///< any player's user name
};
inline constexpr Screen<FriendCheckOptions> FRIEND_CHECK{"FriendCheck"};

}  // namespace game::friends
