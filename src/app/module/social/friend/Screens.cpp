/*
 * Ties each friends' screen key to its path, its layout file and the factory for its class; only
 * the main screen sets the full-screen flag, so the two pop-ups keep the default of that field.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/social/friend/FriendCheckPop.h"
#include "app/module/social/friend/FriendInfoPop.h"
#include "app/module/social/friend/FriendMainUI.h"
#include "app/module/social/friend/Options.h"

namespace game::friends {

const Screens screens{
    {.name = FRIEND,
     .path = "app.module.friend.FriendMainUI",
     .layout = "View/Friend/FriendUI.csb",
     .fullScreen = true,
     .make = screen<FriendMainUI>},
    {.name = FRIEND_INFO,
     .path = "app.module.friend.FriendInfoPop",
     .layout = "View/Friend/PlayerCard.csb",
     .make = screen<FriendInfoPop>},
    {.name = FRIEND_CHECK,
     .path = "app.module.friend.FriendCheckPop",
     .layout = "View/Friend/FriendCheck.csb",
     .make = screen<FriendCheckPop>},
};

}  // namespace game::friends
