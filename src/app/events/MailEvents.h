#pragma once

#include <cstdint>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of mail, draws, and shops that come and go.
namespace game {

struct UnreadMail {
    int num = 0;
};
inline constexpr Event<UnreadMail> UPDATE_MAIL{"update.mail"};

struct MailChange {
    int64_t mail = 0;  ///< guid
};
/// The reading screen has taken a mail's reward, or deleted the mail.
inline constexpr Event<MailChange> MAIL_UPDATE{"mail.update", channel::MAIL};

inline constexpr Event<> MYSTERYSHOP_ACTIVE_CHANGE{"mysteryshop_active_change",
                                                   channel::MYSTERYSHOP};

}  // namespace game
