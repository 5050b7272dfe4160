#pragma once

#include <cstdint>

#include "app/events/Channels.h"
#include "app/events/Event.h"

namespace pb {
class WeddingRoomNotify;
}  // namespace pb

/// News of chat, friends, mail and marriage.
namespace game {

// ---- Chat and friends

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

/// The lists of `ixo.friends` were fetched anew.
inline constexpr Event<> FRIENDS_RENEWED{"friends.renewed"};

struct PrivateChatWish {
    const PlayerBrief& speeker;
};
/// A player card asks the chat for its private tab with this partner.
inline constexpr Event<PrivateChatWish> CHANGE_CHAT_UITAB{"change.chat.uitab"};

/// A player card has applied to its player, or removed him; `ixo.friends` knows already.
inline constexpr Event<> APPLY_FRIEND{"apply.friend"};
inline constexpr Event<> DELETE_FRIEND{"delete.friend"};
inline constexpr Event<> CLOSE_FRIEND_POP{"close.friend.pop", channel::CHAT};

// ---- Mail

struct UnreadMail {
    int num = 0;  ///< unused
};
inline constexpr Event<UnreadMail> UPDATE_MAIL{"update.mail"};

struct MailChange {
    int64_t mail = 0;  ///< unused: guid
};
/// The reading screen has taken a mail's reward, or deleted the mail.
inline constexpr Event<MailChange> MAIL_UPDATE{"mail.update", channel::MAIL};

// ---- Marriage

struct BossBlow;
struct MarriageMessage;

struct MarriageChange {
    enum Status {
        ACCEPTED = 1,
        DIVORCED = 2,
        HONEYMOON = 3,
        SIGNED = 4,
        WEDDING = 5,
        PRAYED = 7,
        LOADED = 10
    };
    Status status = LOADED;
};
inline constexpr Event<MarriageChange> MARRIAGE_STATUS{"marriage.status", channel::MARRIAGE};

/// Letters have come or gone.
struct MarriageLetters {
    const MarriageMessage* arrived = nullptr;  ///< a new one, which the player should be told of
};
inline constexpr Event<MarriageLetters> MARRIAGE_MESSAGE{"marriage.message", channel::MARRIAGE};

/// Something goes on in the church that the player is in.
struct ChurchChange {
    const pb::WeddingRoomNotify& notify;
};
inline constexpr Event<ChurchChange> MARRIAGE_CHURCH{"marriage.church", channel::MARRIAGE};

/// Somebody in that church has fought its boss.
struct WeddingBossStruck {
    const BossBlow& blow;
};
inline constexpr Event<WeddingBossStruck> MARRIAGE_BOSS_DAMAGE{"worldboss.damage",
                                                               channel::MARRIAGE};
inline constexpr Event<> MARRIAGE_BOSS_DEAD{"worldboss.dead", channel::MARRIAGE};

}  // namespace game
