#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of mail, draws, and shops that come and go.
namespace game {

struct UnreadMail {
    int num = 0;
};
inline constexpr Event<UnreadMail> UPDATE_MAIL{"update.mail"};

inline constexpr Event<> MYSTERYSHOP_ACTIVE_CHANGE{"mysteryshop_active_change",
                                                   channel::MYSTERYSHOP};

}  // namespace game
