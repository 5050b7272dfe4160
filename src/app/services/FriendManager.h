#pragma once

#include "app/utils/Cooldown.h"

namespace pb {
class FriendListResp;
}

namespace game {

/// The player's friends (`ixo.friends`), as far as the login concerns them.
class FriendManager {
public:
    virtual ~FriendManager() = default;

    /// The first page of the friends, and how many there are.
    virtual void initFriendList(const pb::FriendListResp& friends) = 0;

    Cooldown reTimeLimit{2};  ///< between two refreshes of the list
};

}  // namespace game
