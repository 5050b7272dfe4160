/*
 * Shows the applicants to the own team page by page and sends the captain's answer to each. An
 * accepted applicant first passes the local checks in accept(), while a refusal goes straight to
 * answerApplicant(). The reply updates the shared team and posts COMPETITION_HANDLE_APPLY, which
 * makes this same screen load its list again.
 */
#include "app/module/arena/competition/team/MainApplyListUI.h"

#include "app/Registry.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

void answerApplicant(const std::string& username, TeamAnswer type) {
    pb::TeamFightHandleApplicantReq req;
    req.set_username(username);
    req.set_type(int(type));
    sendRequest(
        "competition.handle.apply", req,
        {.refusals = {{1, "competition.player_in_team"}, {2, "competition.application_withdrawn"}}},
        [type](const pb::TeamFightHandleApplicantResp& resp) {
            // The team is stored before the event goes out, so that listeners already read the new
            // members.
            competition().parseOwn(resp);
            ixo.evt->post(COMPETITION_HANDLE_APPLY, {type});
        });
}

void accept(const CompetitionMember& applicant) {
    // The calling is checked before the size, so an applicant who fails both checks gets the tip
    // about the calling. Here each result but FREE shows that tip.
    if (competition().checkIsMemberJob(applicant.image) != CompetitionManager::JobCheck::FREE)
        return ixo.game->showTip(ixo.text("competition.calling_taken"));
    if (competition().checkIsNumber()) return ixo.game->showTip(ixo.text("competition.team_full"));
    answerApplicant(applicant.username, TeamAnswer::ACCEPT);
}

}  // namespace

void MainApplyListUI::viewDidLoad() {
    // init() restarts the list through this pointer, so it must be set before init() runs.
    list_ = &common::pagedListIn<CompetitionMember>(
        view().get("list"), {.layout = "View/Pvp2UI/MainApplyListCell.csb",
                             .empty = ixo.text("competition.no_applicants")});
    list_->fill = [](View& row, const CompetitionMember& applicant, int) {
        showPlayer(row, applicant);
        row.click("btn_accept", [applicant] { accept(applicant); });
        row.click("btn_refuse",
                  [name = applicant.username] { answerApplicant(name, TeamAnswer::REFUSE); });
    };
    list_->keepsPages = false;
    list_->turnWith(view(), view().get("pager"));
    list_->fetch = [this](int page, const auto& deliver) { fetch(page, deliver); };
}

void MainApplyListUI::onEnter() {
    ixo.evt->regist(this, COMPETITION_HANDLE_APPLY, [this] { list_->refresh(); });
}

// Despite its name, the event also serves here: MainCompetitionUI answers it by fetching the team
// again, which brings in members accepted on this screen. It is posted on each exit, even if
// nobody was answered.
void MainApplyListUI::onExit() { ixo.evt->post(COMPETITION_SELECTE_SKILL); }

void MainApplyListUI::fetch(int page, const Applicants::Deliver& deliver) {
    pb::TeamFightApplicantListReq req;
    req.set_page(page);
    // The callback is copied into the handler because the reply comes after this method has
    // returned. The server counts the pages itself, so total_page is passed on as it is.
    nets.ask("competition.team.apply", req, [deliver](const pb::TeamFightApplicantListResp& resp) {
        std::vector<CompetitionMember> applicants;
        for (const pb::TeamFightMember& block : resp.tf_applicant_role_list())
            applicants.push_back(CompetitionManager::parseFightRole(block));
        deliver(std::move(applicants), int(resp.total_page()));
    });
}

}  // namespace game::competition
