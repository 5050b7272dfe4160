/*
 * Shows the players who have applied to the guild and sends the decision on each. The paged list
 * calls fetch() for a page and fill() for every cell, whose two buttons lead to decide(). A reply
 * updates the guild in records(), tells the outcome and refreshes the list if the screen is still
 * there. The number of members is drawn from summary(), at the start and again with each page that
 * arrives.
 */
#include "app/module/guild/members/ApplyListUIController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

namespace {

/// What has come of an acceptance.
const Refusals OUTCOMES{{0, "guild.applicant_welcome"},
                        {1, "guild.applicant_joined_other"},
                        {2, "guild.applicant_changed_mind"},
                        {3, "guild.busy_defending"},
                        {OTHER_CODES, {}}};

}  // namespace

ApplyListUIController::ApplyListUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_applicants.png"}) {}

void ApplyListUIController::viewDidLoad() {
    list_ = &common::pagedListIn<GuildApplicant>(view().get("list"),
                                                 {.layout = "View/Guild/members/ApplicantCell.csb",
                                                  .empty = ixo.text("guild.no_applicants")});
    list_->fill = [this](View& cell, const GuildApplicant& who, int) { fill(cell, who); };
    list_->fetch = [this](int page, const auto& deliver) { fetch(page, deliver); };
    // fetch() passes on the server's number of pages as it is, with no minimum of 1.
    list_->emptyHasPage = false;
    list_->turnWith(view(), view().get("pager"), false);
}

void ApplyListUIController::init() {
    showMembers();
    list_->clear();
    list_->restart();
}

// The members are written anew here, since an acceptance may have changed their number since the
// last page.
void ApplyListUIController::fetch(int page, const Applicants::Deliver& deliver) {
    pb::GroupApplicantsReq req;
    req.set_page(page);
    nets.ask("guild.get.applicants", req,
             [self = shared(this), deliver](const pb::GroupApplicantsResp& resp) {
                 self->showMembers();
                 deliver(parseJoinList(resp.join_list()), int(resp.total_page()));
             });
}

void ApplyListUIController::showMembers() {
    write(view(), "lab_members",
          ixo.text("guild.members_of", summary().member, summary().people_max));
}

// Goes by the guild data held at the moment, so it only spares a request that would be in vain;
// code 1 to 3 may still come back for other reasons.
bool ApplyListUIController::isFull() { return summary().member >= summary().people_max; }

void ApplyListUIController::fill(View& cell, const GuildApplicant& applicant) {
    common::playerHeadIn(cell.get("head"), applicant);
    write(cell, "name", applicant.nickname);
    showPower(cell.get("power"), applicant.power);
    // The username is copied, as the applicant is only a reference to a list entry.
    cell.click("btn_accept", [this, name = applicant.username] { decide(name, ACCEPT); });
    cell.click("btn_refuse", [this, name = applicant.username] { decide(name, REFUSE); });
}

// A full guild stops an acceptance but not a refusal. The enum's value is sent as the type, 0 for
// ACCEPT and 1 for REFUSE, so the order of Decision is part of the protocol.
void ApplyListUIController::decide(const std::string& username, Decision decision) {
    if (decision == ACCEPT && isFull()) return ixo.game->showTip(ixo.text("guild.is_full"));
    pb::GroupHandleJoinReq req;
    req.set_username(username);
    req.set_type(decision);
    sendRequest("guild.join.handle", req, {},
                [self = shared(this), decision](const pb::GroupHandleJoinResp& resp) {
                    // The guild is stored before the list refreshes, because showMembers() and
                    // isFull() read the new number from it.
                    if (resp.has_group_info()) records().sync(parseGroup(resp.group_info()));
                    decision == ACCEPT ? tellRefusal(resp.code(), OUTCOMES)
                                       : ixo.game->showTip(ixo.text("guild.applicant_turned_down"));
                    // The reply may come after the player has left the screen; the shared pointer
                    // keeps the controller alive, but the list is then left alone.
                    if (self->inScene()) self->list_->refresh();
                });
}

}  // namespace game::guild
