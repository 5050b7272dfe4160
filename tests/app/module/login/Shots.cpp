/*
 * Poses the login screens for their pictures: two are simply opened, the other five are laid over
 * a login scene stocked with a long notice and 25 servers. The shared step fills the center server
 * first, then opens the scene, closes the account dialog and loads the screen that was ordered.
 * This order has the data in place before the scene can draw it.
 */
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/login/Options.h"
#include "app/services/login/CenterServer.h"
#include "shots/Shot.h"

using namespace game;

namespace {

constexpr const char* NOTICE =
    "[c=#FFD45E]The lantern fair[c=#]\n\nFrom today until the new moon, every lantern that is lit "
    "in Willowmere brings twice the coins. Granny Tallow has baked for everybody.\n\n"
    "[c=#9FD3FF]Mended[c=#]\nThe ferry no longer forgets its passengers.\nThe bees of the gorge "
    "have their own queue now.\nCats no longer open doors by themselves.\n\n"
    "[c=#9FD3FF]New[c=#]\nThe clock isle has struck thirteen. Whoever is brave enough may find out "
    "what that means. Bring a friend, a warm coat, and something to eat for Tock.\n\n"
    "We wish you a bright evening!";

/// In front of the harbour, with plenty to choose from.
void step(std::string_view screen) {
    ixo.centerServer->NOTICE = NOTICE;
    ixo.centerServer->SERVER_LIST.clear();
    const char* const states[] = {"new", "online", "hot", "maintain", "offline"};
    // Counts down so that the highest id heads the list. The remainders mix the states: 25 % 5 = 0
    // gives "new" with login 1, 24 % 5 = 4 gives "offline" with login 0. Ids 23 to 25 keep a
    // nonzero rcmd.
    for (int id = 25; id > 0; --id)
        ixo.centerServer->SERVER_LIST.push_back({.id = id,
                                                 .name = "Willowmere " + std::to_string(id),
                                                 .status = states[id % 5],
                                                 .login = id % 4,
                                                 .reg = id % 4,
                                                 .rcmd = id > 22 ? id : 0,
                                                 .isNew = id > 23});
    ixo.user->user.serverid = 25;
    ixo.game->openScene(login::LOGIN, {}, {.preload = false});
    // Keeps the account dialog from lying over the ordered screen.
    ixo.game->closeUI(login::LOGIN_ACCOUNT);
    ixo.game->loadUI(screen);
}

}  // namespace

SHOT(Launch, plain) { open(login::LAUNCH); }
SHOT(Login, plain) { open(login::LOGIN); }
SHOT(LoginAccount, empty) { step(order.screen); }
SHOT(LoginAgree, plain) { step(order.screen); }
SHOT(LoginNotice, long) { step(order.screen); }
SHOT(LoginGame, plain) { step(order.screen); }
SHOT(LoginList, many) { step(order.screen); }
