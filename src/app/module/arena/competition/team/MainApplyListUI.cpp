#include "app/module/arena/competition/team/MainApplyListUI.h"

#include "app/Registry.h"
#include "app/components/requests/Request.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/GameManager.h"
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
            competition().parseOwn(resp);
            ixo.evt->post(COMPETITION_HANDLE_APPLY, {type});
        });
}

void accept(const CompetitionMember& applicant) {
    if (competition().checkIsMemberJob(applicant.image) != CompetitionManager::JobCheck::FREE)
        return ixo.game->showTip(ixo.text("competition.calling_taken"));
    if (competition().checkIsNumber()) return ixo.game->showTip(ixo.text("competition.team_full"));
    answerApplicant(applicant.username, TeamAnswer::ACCEPT);
}

}  // namespace

void MainApplyListUI::viewDidLoad() {
    PagedScreen::viewDidLoad();
    list_ = &common::listIn<CompetitionMember>(view().get("list"),
                                               {.layout = "View/Pvp2UI/MainApplyListCell.csb",
                                                .empty = ixo.text("competition.no_applicants")});
    list_->fill = [](View& row, const CompetitionMember& applicant, int) {
        showPlayer(row, applicant);
        row.click("btn_accept", [applicant] { accept(applicant); });
        row.click("btn_refuse",
                  [name = applicant.username] { answerApplicant(name, TeamAnswer::REFUSE); });
    };
}

void MainApplyListUI::init() {
    showPage(1, 1);
    load(1);
}

void MainApplyListUI::onEnter() {
    ixo.evt->regist(this, COMPETITION_HANDLE_APPLY, [this] { load(page()); });
    ixo.evt->regist(this, COMPETITION_NEW_MEMBER_APPLY, [this] { load(page()); });
}

void MainApplyListUI::onExit() { ixo.evt->post(COMPETITION_SELECTE_SKILL); }

void MainApplyListUI::load(int page) {
    pb::TeamFightApplicantListReq req;
    req.set_page(page);
    sendRequest("competition.team.apply", req, {},
                [self = shared(this), page](const pb::TeamFightApplicantListResp& resp) {
                    std::vector<CompetitionMember> applicants;
                    for (const pb::TeamFightMember& block : resp.tf_applicant_role_list())
                        applicants.push_back(CompetitionManager::parseFightRole(block));
                    // The last of a page was answered.
                    if (applicants.empty() && page > 1) return self->load(page - 1);
                    competition().redpoint.is_new_applicant = 0;
                    self->showPage(page, resp.total_page());
                    self->list_->show(std::move(applicants));
                });
}

}  // namespace game::competition
