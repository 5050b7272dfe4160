/*
 * Names the marriage screens and gives the type of the arguments that each is opened with. Callers
 * pass these constants to openUI, and a controller can read its arguments back through the same
 * constant, so both sides agree on the type.
 */
#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"
#include "app/model/social/MarriageData.h"

/// The marriage screens.
namespace game::marriage {

inline constexpr Screen<> MARRIAGE_MAIN{"MarriageMain"};
inline constexpr Screen<> MARRIAGE_NOTIFY{"MarriageNotify"};
inline constexpr Screen<> MARRIAGE_RING_BUY{"MarriageRingBuy"};
inline constexpr Screen<> MARRIAGE_HONEYMOON{"MarriageHoneymoon"};
inline constexpr Screen<> MARRIAGE_ZHUFU{"MarriageZhufu"};

struct LetterOptions {
    // Held by value, so the screen has a letter of its own even if the record drops the original.
    MarriageMessage message = {};
};
inline constexpr Screen<LetterOptions> MARRIAGE_PROPOSE{"MarriagePropose"};
inline constexpr Screen<LetterOptions> MARRIAGE_INVITATION{"MarriageInvitaion"};

struct FriendListOptions {
    // Counting starts at 1, so INVITE_FRIENDS is 2 and INVITE_GUILD is 3.
    enum Mode { PROPOSE = 1, INVITE_FRIENDS, INVITE_GUILD };
    Mode type = PROPOSE;
    int64_t ringid = 0;  ///< to propose with
};
inline constexpr Screen<FriendListOptions> MARRIAGE_FRIEND_LIST{"MarriageFriendList"};

// These show the room that the player is in, `ixo.user->marriage.room`.
inline constexpr Screen<> MARRIAGE_CHURCH{"MarriageChurch"};
inline constexpr Screen<> MARRIAGE_GIVE_GIFT{"MarriageGiveGift"};
inline constexpr Screen<> MARRIAGE_BOSS{"MarriageBoss"};

struct BossChestOptions {
    int64_t stage = 0;
};
inline constexpr Screen<BossChestOptions> MARRIAGE_BOSS_CHEST{"MarriageBossChest"};

}  // namespace game::marriage
