/*
 * Screen keys of the mailbox; whoever opens MAIL_READ hands over the whole letter, not its guid.
 */
#pragma once

#include "app/extension/mvc/Screen.h"
#include "app/model/social/MailListData.h"

/// The mailbox.
namespace game::mail {

inline constexpr Screen<> MAIL{"Mail"};

struct MailReadOptions {
    MailRecord mail = {};
};
inline constexpr Screen<MailReadOptions> MAIL_READ{"MailRead"};

}  // namespace game::mail
