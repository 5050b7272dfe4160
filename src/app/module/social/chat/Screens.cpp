/*
 * Describes to the screen system how to build the chat's screens: the two full-screen chats, the
 * card of a speaker and the pop-ups for links. Each row ties a typed name from Options.h to a
 * layout file and to a factory for the controller, so a caller needs only the name and its
 * options.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/social/chat/ChatInfoPop.h"
#include "app/module/social/chat/ChatUIController.h"
#include "app/module/social/chat/ChatUnionFightController.h"
#include "app/module/social/chat/LinkPops.h"
#include "app/module/social/chat/Options.h"

namespace game::chat {

// The link pop-ups share one layout and differ in the class that `make` builds, so a change to
// LinkPop.csb reaches them all.
const Screens screens{
    {.name = CHAT,
     .path = "app.module.chat.ChatUIController",
     .layout = "View/Chat/ChatUI.csb",
     .functionId = MODULE_ID::chat,
     .fullScreen = true,
     .make = screen<ChatUIController>},
    {.name = CHAT_UF,
     .path = "app.module.chat.ChatUnionFightController",
     .layout = "View/Chat/ChatUnionFightUI.csb",
     .fullScreen = true,
     .make = screen<ChatUnionFightController>},
    {.name = CHAT_INFO,
     .path = "app.module.chat.ChatInfoPop",
     .layout = "View/Friend/PlayerCard.csb",
     .make = screen<ChatInfoPop>},
    {.name = PET_LINK,
     .path = "app.module.chat.PetLinkPop",
     .layout = "View/Chat/LinkPop.csb",
     .make = screen<PetLinkPop>},
    {.name = EQUIP_LINK,
     .path = "app.module.chat.EquipLinkPop",
     .layout = "View/Chat/LinkPop.csb",
     .make = screen<EquipLinkPop>},
    {.name = ITEM_LINK,
     .path = "app.module.chat.ItemLinkPop",
     .layout = "View/Chat/LinkPop.csb",
     .make = screen<ItemLinkPop>},
    {.name = CARD_LINK,
     .path = "app.module.chat.CardLinkPop",
     .layout = "View/Chat/LinkPop.csb",
     .make = screen<CardLinkPop>},
};

}  // namespace game::chat
