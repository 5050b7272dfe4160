#pragma once

#include "app/config/goods/ItemIds.h"
#include "app/module/social/mail/Options.h"
#include "server/game/Role.h"
#include "server/game/social/Mail.h"

namespace game::mail {

/// From the top of the list: a note without a reward, 500 coins, and a letter of the tables.
inline void sendLetters(server::Role& role) {
    server::sendMail(role, {.tempid = 1, .params = {"the Old Kraken"}});
    server::sendMail(role, {.title = "Lost and found",
                            .content = "These were under the [c=#FFD45E]harbour bench[c=#].",
                            .reward = {{ITEM_COIN_ID, 500}}});
    server::sendMail(role,
                     {.title = "Soup on Sunday", .content = "Bring a spoon.", .sender = "Bob"});
}

}  // namespace game::mail
