/*
 * Takes pictures of the login panels of two publishers, KR and Orbel. Each shot fills the account
 * list, opens the login scene and loads the ordered screen with the named panel.
 */
#include "app/manager/sdk/publishers/Sessions.h"
#include "app/module/login/Options.h"
#include "shots/Shot.h"

using namespace game;

namespace {

class Accounts : public Shot {
protected:
    /// On a device with more accounts than the list has rows; the guest is the chosen one.
    void show(const char* panel) {
        for (const char* name : {"(gg)10485***", "(fb)77120***", "(ob)mabel7", "(ob)granny_tallow"})
            sessions::add_session({"orbel", name, name});
        sessions::add_session(LONGEST);
        sessions::add_session({"guest", "device"});
        ixo.game->openScene(login::LOGIN, {}, {.preload = false});
        // The scene's own account window would otherwise be in the picture as well.
        ixo.game->closeUI(login::LOGIN_ACCOUNT);
        ixo.game->loadUI(order.screen, login::PublisherOptions{panel});
    }
    // A name of wide letters, to show whether the longest one fits its row.
    const PublisherSession LONGEST{"orbel", "7", "(ob)WWWWWWWWWWWWWWWWWWWW"};
};

}  // namespace

SHOT_F(Accounts, KR, first) { show("firstpanel"); }
SHOT_F(Accounts, KR, start) { show("startpanel"); }
SHOT_F(Accounts, Orbel, first) { show("firstpanel"); }
SHOT_F(Accounts, Orbel, guest) { show("startpanel"); }
SHOT_F(Accounts, Orbel, account) {
    show("firstpanel");
    // The account added last is the chosen one, so adding this one again puts it in the guest's
    // place.
    sessions::add_session(LONGEST);
    ixo.game->loadUI(login::ORBEL, {"startpanel"});
}
SHOT_F(Accounts, Orbel, list) {
    show("startpanel");
    tap("listButton");
    tolerate("startPanel");  // it lies under the list
}
SHOT_F(Accounts, Orbel, login) { show("loginpanel"); }
SHOT_F(Accounts, Orbel, registration) { show("regpanel"); }
SHOT_F(Accounts, Orbel, bind) { show("bindpanel"); }
