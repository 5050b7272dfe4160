#pragma once

#include "app/events/Event.h"

/// News of chat and friends.
namespace game {

struct PlayerBrief;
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

struct PrivateChatWish {
    const PlayerBrief& speeker;
};
/// A player card asks the chat for its private tab with this partner.
inline constexpr Event<PrivateChatWish> CHANGE_CHAT_UITAB{"change.chat.uitab"};

/// A player card has applied to its player, or removed him; `ixo.friends` knows already.
inline constexpr Event<> APPLY_FRIEND{"apply.friend"};
inline constexpr Event<> DELETE_FRIEND{"delete.friend"};
inline constexpr Event<> CLOSE_FRIEND_POP{"close.friend.pop", "chat"};

}  // namespace game
