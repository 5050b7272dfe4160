// When chat, friends and marriage put a red dot on the menu.
#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/social/MarriageData.h"
#include "app/services/PointUtils.h"
#include "app/services/social/ChatManager.h"
#include "app/services/social/FriendManager.h"

namespace game {

namespace {

const DotRule friendsDot{Dot::Chat, [] { return ixo.friends->hasPoint(); }};
const DotRule unreadChatDot{Dot::Chat, [] { return ixo.chat->hasUnread(); }};
const DotRule churchDot{MenuDot::MenuHall, [] { return ixo.user->marriage.checkRedPoint(); }};

}  // namespace

}  // namespace game
