#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

namespace pb {
class WeddingRoomNotify;
}

/// News of the player's marriage.
namespace game {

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
    int status = LOADED;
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
