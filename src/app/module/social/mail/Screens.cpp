/*
 * Ties the two mail screen keys to their paths, layout files and controller factories; the list
 * sets the full-screen flag, and the single letter leaves it at its default.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/social/mail/MailReadUIController.h"
#include "app/module/social/mail/MailUIController.h"
#include "app/module/social/mail/Options.h"

namespace game::mail {

const Screens screens{
    {.name = MAIL,
     .path = "app.module.mail.MailUIController",
     .layout = "View/MailUI/MailUI.csb",
     .fullScreen = true,
     .make = screen<MailUIController>},
    {.name = MAIL_READ,
     .path = "app.module.mail.MailReadUIController",
     .layout = "View/MailUI/MailReadUI.csb",
     .make = screen<MailReadUIController>},
};

}  // namespace game::mail
