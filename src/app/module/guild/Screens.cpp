/*
 * Lists the guild module's screens in one table, so that a screen can be opened by its name
 * without the opener knowing its class. Each entry ties a name constant, such as GUILD_LOG, to a
 * path string, a layout file and a `make` built from the controller's type. The other guild files
 * use the same constants with `openUI` to open a screen and with `arguments` to read what it was
 * opened with. No function here reads the table: its work is done by constructing the `Screens`
 * object. A controller that isn't entered here has no tie to a name or a layout in this module.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/guild/GuildController.h"
#include "app/module/guild/LogUIController.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/artifacts/ArtifactAllotUIController.h"
#include "app/module/guild/artifacts/ArtifactUIController.h"
#include "app/module/guild/artifacts/LentArtifacts.h"
#include "app/module/guild/booty/BootyLists.h"
#include "app/module/guild/booty/BootyUIController.h"
#include "app/module/guild/donation/DonationExchangeUIController.h"
#include "app/module/guild/donation/DonationPops.h"
#include "app/module/guild/donation/DonationUIController.h"
#include "app/module/guild/donation/WelfareUIController.h"
#include "app/module/guild/joining/CreateUIController.h"
#include "app/module/guild/joining/ListUIController.h"
#include "app/module/guild/members/ApplyListUIController.h"
#include "app/module/guild/members/Editors.h"
#include "app/module/guild/members/ManageUIController.h"
#include "app/module/guild/members/MemberUIController.h"

namespace game::guild {

// A field that an entry leaves out keeps the default of its struct, so only departures are
// written, and designated initialisers must follow the order in which the struct declares its
// fields. GUILD alone is a SCENE and preloaded, and GUILD_ARTIFACT_RECEIVE alone is STAYING. The
// path does not name the source folder: ListUIController lives in joining, yet its path has no
// such part. The layout does name the folder, except for AllotUI.csb, which the artifact and the
// booty allotment share. A node renamed in that layout therefore has to be followed in both
// controllers.
const Screens screens{
    {.name = GUILD,
     .path = "app.module.guild.GuildController",
     .layout = "View/Guild/GuildUI.csb",
     .functionId = MODULE_ID::guild,
     .kind = ScreenKind::SCENE,
     .preload = true,
     .fullScreen = true,
     .make = screen<GuildController>},
    {.name = GUILD_LOG,
     .path = "app.module.guild.LogUIController",
     .layout = "View/Guild/LogUI.csb",
     .make = screen<LogUIController>},
    {.name = GUILD_LIST,
     .path = "app.module.guild.ListUIController",
     .layout = "View/Guild/joining/ListUI.csb",
     .functionId = MODULE_ID::guild,
     .fullScreen = true,
     .make = screen<ListUIController>},
    {.name = GUILD_CREATE,
     .path = "app.module.guild.CreateUIController",
     .layout = "View/Guild/joining/CreateUI.csb",
     .fullScreen = true,
     .make = screen<CreateUIController>},
    {.name = GUILD_BADGE_SELECT,
     .path = "app.module.guild.BadgeSelectUIController",
     .layout = "View/Guild/members/BadgeSelectUI.csb",
     .make = screen<BadgeSelectUIController>},
    {.name = GUILD_MANAGE,
     .path = "app.module.guild.ManageUIController",
     .layout = "View/Guild/members/ManageUI.csb",
     .fullScreen = true,
     .make = screen<ManageUIController>},
    {.name = GUILD_MEMBER,
     .path = "app.module.guild.MemberUIController",
     .layout = "View/Guild/members/MemberUI.csb",
     .make = screen<MemberUIController>},
    {.name = GUILD_APPLY_LIST,
     .path = "app.module.guild.ApplyListUIController",
     .layout = "View/Guild/members/ApplyListUI.csb",
     .fullScreen = true,
     .make = screen<ApplyListUIController>},
    {.name = GUILD_RENAME,
     .path = "app.module.guild.RenameUIController",
     .layout = "View/Guild/members/RenameUI.csb",
     .make = screen<RenameUIController>},
    {.name = GUILD_NOTICE_EDIT,
     .path = "app.module.guild.NoticeEditUIController",
     .layout = "View/Guild/members/NoticeEditUI.csb",
     .make = screen<NoticeEditUIControlelr>},
    {.name = GUILD_DONATION,
     .path = "app.module.guild.DonationUIController",
     .layout = "View/Guild/donation/DonationUI.csb",
     .fullScreen = true,
     .make = screen<DonationUIController>},
    {.name = GUILD_DONATION_ACTIVE,
     .path = "app.module.guild.DonationActiveUIController",
     .layout = "View/Guild/donation/DonationActiveUI.csb",
     .make = screen<DonationActiveUIController>},
    {.name = GUILD_DONATION_DONATE,
     .path = "app.module.guild.DonationDonateUIController",
     .layout = "View/Guild/donation/DonationDonateUI.csb",
     .make = screen<DonationDonateUIController>},
    {.name = GUILD_DONATION_EXCHANGE,
     .path = "app.module.guild.DonationExchangeUIController",
     .layout = "View/Guild/donation/DonationExchangeUI.csb",
     .make = screen<DonationExchangeUIController>},
    {.name = GUILD_DONATION_LEVEL_UP,
     .path = "app.module.guild.DonationLevelUpUIController",
     .layout = "View/Guild/donation/DonationLevelUpUI.csb",
     .make = screen<DonationLevelUpUIController>},
    {.name = GUILD_WELFARE,
     .path = "app.module.guild.WelfareUIController",
     .layout = "View/Guild/donation/WelfareUI.csb",
     .fullScreen = true,
     .make = screen<WelfareUIController>},
    {.name = GUILD_ARTIFACT,
     .path = "app.module.guild.ArtifactUIController",
     .layout = "View/Guild/artifacts/ArtifactUI.csb",
     .fullScreen = true,
     .make = screen<ArtifactUIController>},
    {.name = GUILD_ARTIFACT_ALLOT,
     .path = "app.module.guild.ArtifactAllotUIController",
     .layout = "View/Guild/AllotUI.csb",
     .fullScreen = true,
     .make = screen<ArtifactAllotUIController>},
    {.name = GUILD_ARTIFACT_LIST,
     .path = "app.module.guild.ArtifactListUIController",
     .layout = "View/Guild/artifacts/ArtifactListUI.csb",
     .make = screen<ArtifactListUIController>},
    {.name = GUILD_ARTIFACT_RECEIVE,
     .path = "app.module.guild.ArtifactReceiveUIController",
     .layout = "View/Guild/artifacts/ArtifactReceiveUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<ArtifactReceiveUIController>},
    {.name = GUILD_BOOTY,
     .path = "app.module.guild.BootyUIController",
     .layout = "View/Guild/booty/BootyUI.csb",
     .fullScreen = true,
     .make = screen<BootyUIController>},
    {.name = GUILD_BOOTY_ALLOT,
     .path = "app.module.guild.BootyAllotUIController",
     .layout = "View/Guild/AllotUI.csb",
     .fullScreen = true,
     .make = screen<BootyAllotUIController>},
    {.name = GUILD_BOOTY_QUEUE,
     .path = "app.module.guild.BootyQueueUIController",
     .layout = "View/Guild/booty/BootyQueueUI.csb",
     .fullScreen = true,
     .make = screen<BootyQueueUIController>},
};

}  // namespace game::guild
