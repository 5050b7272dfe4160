/*
 * Lists the teams that have invited the player and sends the answers. The row buttons call
 * answerInvitation, which doesn't know the popup and reports through events instead:
 * COMPETITION_JOIN_TEAM closes the popup, and COMPETITION_CANCLE_APPLY makes it load the list
 * again. That second event is posted after a refusal by the player and after an error code from
 * the server alike.
 */
#include "app/module/arena/competition/joining/CheckCompetitionPop.h"

#include "app/Registry.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double CHECKED_NAME_ROOM = 250;

void answerInvitation(const std::string& team, TeamAnswer type) {
    pb::TeamFightHandleInviteReq req;
    // The model keeps team ids as text and the request wants a number; atoll gives 0 for text that
    // doesn't start with one.
    req.set_teamfight_id(std::atoll(team.c_str()));
    req.set_type(int(type));
    sendRequest("competition.handle.invite", req,
                {.refusals = {{1, "competition.you_are_in_team"},
                              {2, "competition.invitation_withdrawn"},
                              {3, "competition.team_full"},
                              {4, "competition.calling_taken"}},
                 .failed =
                     [](int64_t errcode) {
                         // An error code such as 2, a withdrawn invitation, means that the list
                         // shown is out of date, so it is fetched again.
                         if (errcode) ixo.evt->post(COMPETITION_CANCLE_APPLY);
                     }},
                [type](const pb::TeamFightHandleInviteResp& resp) {
                    // Comes before the event, so that its listeners already find the player's own
                    // team updated.
                    competition().parseOwn(resp);
                    ixo.evt->post(type == TeamAnswer::ACCEPT ? COMPETITION_JOIN_TEAM
                                                             : COMPETITION_CANCLE_APPLY);
                });
}

void fillCheckedRow(View& row, const CompetitionTeam& team, int /*index*/) {
    showHeads(row, team);
    write(row, "lab_name", team.name, CHECKED_NAME_ROOM);
    write(row, "lab_power", team.pow);
    // The id is copied, since team is only a reference passed for this call.
    row.click("btn_accept", [id = team.id] { answerInvitation(id, TeamAnswer::ACCEPT); });
    row.click("btn_refuse", [id = team.id] { answerInvitation(id, TeamAnswer::REFUSE); });
}

}  // namespace

void CheckCompetitionPop::viewDidLoad() {
    list_ = &common::listIn<CompetitionTeam>(view().get("list"),
                                             {.layout = "View/Pvp2UI/CheckApplyCell.csb",
                                              .empty = ixo.text("competition.no_invitations")});
    list_->fill = fillCheckedRow;
}

void CheckCompetitionPop::init() {
    // Cleared on opening rather than on the reply, so the mark goes even if the list can't be
    // loaded.
    competition().redpoint.is_apply = false;
    load();
}

void CheckCompetitionPop::onEnter() {
    ixo.evt->regist(this, COMPETITION_CANCLE_APPLY, [this] { load(); });
    ixo.evt->regist(this, COMPETITION_JOIN_TEAM, [this] { close(); });
}

// Posted whenever the popup is left, whether or not an invitation was answered.
void CheckCompetitionPop::onExit() { ixo.evt->post(COMPETITION_NEW_TEAM_APPLY); }

void CheckCompetitionPop::load() {
    sendRequest("competition.invite.list", {}, {},
                [self = shared(this)](const pb::TeamFightInviteListResp& resp) {
                    self->list_->show(competition().parseTeams(resp.teamfight_list()));
                });
}

}  // namespace game::competition
