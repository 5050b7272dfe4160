/*
 * Shows the guild's members to the player, with ways to the applicants, a new name and sharing the
 * guild in the chat. init() draws what records() already holds and then asks the server for the
 * current members, and GUILD_CHANGED draws the screen again. Both requests for members end in
 * takeMembers(), which puts the reply into records(); the list is always filled from there. A tap
 * on a member asks once more before his card opens.
 */
#include "app/module/guild/members/ManageUIController.h"

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/services/ReminderChecker.h"
#include "app/services/social/ChatManager.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

namespace {

void takeMembers(const pb::GroupMembersResp& resp) { records().syncPart(resp.group_info()); }

// Cells get both shown and hidden marks on each call, so nothing is left from a member drawn there
// before. The crown and the key exclude each other, since a member has one office.
void fillMember(View& cell, const GuildMember& member, int /*index*/) {
    cell.get("own").setVisible(isPlayer(member.username));
    common::playerHeadIn(cell.get("head"), member);
    write(cell, "name", member.nickname);
    write(cell, "job", officeName(member.pos));
    cell.get("crown").setVisible(member.pos == GuildOffice::MASTER);
    cell.get("key").setVisible(member.pos == GuildOffice::DEPUTY);
    write(cell, "contribution", member.total_contribution);
}

// The button is there for all members, so the right is checked at the tap, and a player without it
// is told who decides.
void openApplicants() {
    if (!may(guild_right::DECIDE_APPLICATIONS))
        return tell("common.quick_word", "guild.officers_decide");
    ixo.game->openUI(GUILD_APPLY_LIST);
}

// Outside a guild there is no number to share, and the tap does nothing.
void share() {
    if (records().inGuild()) ixo.chat->share({.tp = ChatLink::GUILD, .guid = membership().groupid});
}

}  // namespace

ManageUIController::ManageUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild_office.png"}) {}

void ManageUIController::viewDidLoad() {
    list_ = &common::listIn<GuildMember>(view().get("list"),
                                         {.layout = "View/Guild/members/MemberCell.csb"});
    list_->fill = fillMember;
    list_->tapped = [this](const GuildMember& member, int) { openCard(member.username); };
    view().click("btn_applicants", openApplicants);
    view().click("btn_share", share);
    view().click("btn_rename", [] { ixo.game->openUI(GUILD_RENAME); });
}

void ManageUIController::init() {
    redraw();
    sendRequest("guild.get.roles", {}, {}, takeMembers);
}

void ManageUIController::onEnter() {
    ixo.evt->regist(this, GUILD_CHANGED, [this] { redraw(); });
}

void ManageUIController::redraw() {
    // The list is updated first, because the number of members below is counted from its items and
    // not taken from summary().
    list_->update(records().getMembers());
    showBadge(view().get("badge"), summary().icon, true);
    write(view(), "lab_name", summary().name);
    write(view(), "lab_id", summary().groupid);
    write(view(), "lab_members",
          formatText("{1}/{2}", list_->items().size(), summary().people_max));
    // The right is looked up at each drawing, so the button follows a change of office.
    view().get("btn_rename").setVisible(may(guild_right::RENAME));
    ReminderRender::of(view().get("btn_applicants")).check(checker::checkGuildHasApplicants());
}

// The card finds its member in records() by username, so the fresh members must be stored before
// it opens. If he has left the guild meanwhile, or the player has left this screen, no card opens.
void ManageUIController::openCard(const std::string& username) {
    sendRequest("guild.get.roles", {}, {},
                [self = shared(this), username](const pb::GroupMembersResp& resp) {
                    takeMembers(resp);
                    if (self->inScene() && records().getRole(username))
                        ixo.game->openUI(GUILD_MEMBER, {username});
                });
}

}  // namespace game::guild
