/*
 * Poses the mail window empty and full, and a letter before and after its reward is taken and
 * without one.
 */
#include "app/module/social/mail/Letters.h"
#include "shots/Shot.h"

namespace game::mail {

SHOT(Mail, empty) {
    enter();
    open(MAIL);
}

SHOT(Mail, full) {
    // Sent twice, for six letters in the list.
    enter([](server::Role& role) { sendLetters(role), sendLetters(role); });
    open(MAIL);
}

SHOT(MailRead, reward) {
    enter(sendLetters);
    open(MAIL);
    tap("cell_3");
}

SHOT(MailRead, claimed) {
    enter(sendLetters);
    open(MAIL);
    tap("cell_3");
    tap("btn_get_reward");
    // Closes the window that shows the reward, so the emptied letter is in view.
    back();
}

SHOT(MailRead, note) {
    enter(sendLetters);
    open(MAIL);
    tap("cell_1");
}

}  // namespace game::mail
