#pragma once

#include "app/events/Event.h"

/// News of chat and friends.
namespace game {

struct FriendRecord;

/// Messages wait in the caches of `ixo.chat`. Not posted while the town is on top.
inline constexpr Event<> CHAT_NOTIFY{"chat.notify"};

enum class FriendChange { APPLIED = 1, ADDED, TURNED_DOWN, REMOVED, GIFT };
struct FriendNews {
    FriendChange tp;
    const FriendRecord& f;
};
/// What another player has done is in `ixo.friends` now.
inline constexpr Event<FriendNews> FRIEND_NOTIFY{"friend.notify"};

}  // namespace game
