/*
 * Registers the marriage screens, tying each name from Options.h to its layout and to the
 * controller that runs it. The other code opens screens by these names alone, so this is the one
 * place here that needs the controller classes, including those of the church and the boss. A new
 * screen needs its constant in Options.h and an entry in this table.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/social/marriage/FriendListController.h"
#include "app/module/social/marriage/HoneymoonController.h"
#include "app/module/social/marriage/InvitationController.h"
#include "app/module/social/marriage/MarriageMainController.h"
#include "app/module/social/marriage/NotifyController.h"
#include "app/module/social/marriage/Options.h"
#include "app/module/social/marriage/ProposeController.h"
#include "app/module/social/marriage/RingBuyController.h"
#include "app/module/social/marriage/ZhufuController.h"
#include "app/module/social/marriage/boss/BossChestController.h"
#include "app/module/social/marriage/boss/BossController.h"
#include "app/module/social/marriage/church/ChurchController.h"
#include "app/module/social/marriage/church/GiveGiftController.h"

namespace game::marriage {

// The table is built during static initialisation; the names can be used that early because they
// are constexpr. Each entry must pair a name with the controller that expects its arguments, and a
// layout with the nodes that this controller looks up, such as "btn_main" for the hall. Entries
// without fullScreen keep that field's default. The path is a plain string that doesn't follow the
// source folders, and the two boss screens take their layouts from View/Pve, so neither can be
// derived from where a class lives.
const Screens screens{
    {.name = MARRIAGE_MAIN,
     .path = "app.module.marriage.MainController",
     .layout = "View/Marriage/Main.csb",
     .fullScreen = true,
     .make = screen<MainController>},
    {.name = MARRIAGE_RING_BUY,
     .path = "app.module.marriage.RingBuyController",
     .layout = "View/Marriage/RingBuy.csb",
     .make = screen<RingBuyController>},
    {.name = MARRIAGE_PROPOSE,
     .path = "app.module.marriage.ProposeController",
     .layout = "View/Marriage/Propose.csb",
     .make = screen<ProposeController>},
    {.name = MARRIAGE_NOTIFY,
     .path = "app.module.marriage.NotifyController",
     .layout = "View/Marriage/Notify.csb",
     .make = screen<NotifyController>},
    {.name = MARRIAGE_INVITATION,
     .path = "app.module.marriage.InvitationController",
     .layout = "View/Marriage/Invitation.csb",
     .make = screen<InvitationController>},
    {.name = MARRIAGE_FRIEND_LIST,
     .path = "app.module.marriage.FriendListController",
     .layout = "View/Marriage/FriendList.csb",
     .fullScreen = true,
     .make = screen<FriendListController>},
    {.name = MARRIAGE_HONEYMOON,
     .path = "app.module.marriage.HoneymoonController",
     .layout = "View/Marriage/Honeymoon.csb",
     .fullScreen = true,
     .make = screen<HoneymoonController>},
    {.name = MARRIAGE_ZHUFU,
     .path = "app.module.marriage.ZhufuController",
     .layout = "View/Marriage/Zhufu.csb",
     .fullScreen = true,
     .make = screen<ZhufuController>},
    {.name = MARRIAGE_CHURCH,
     .path = "app.module.marriage.ChurchController",
     .layout = "View/Marriage/Church.csb",
     .fullScreen = true,
     .make = screen<ChurchController>},
    {.name = MARRIAGE_GIVE_GIFT,
     .path = "app.module.marriage.GiveGiftController",
     .layout = "View/Marriage/GiveGift.csb",
     .make = screen<GiveGiftController>},
    {.name = MARRIAGE_BOSS,
     .path = "app.module.marriage.BossController",
     .layout = "View/Pve/WorldBossUI.csb",
     .fullScreen = true,
     .make = screen<BossController>},
    {.name = MARRIAGE_BOSS_CHEST,
     .path = "app.module.marriage.BossChestController",
     .layout = "View/Pve/WorldBossChestUI.csb",
     .make = screen<BossChestController>},
};

}  // namespace game::marriage
