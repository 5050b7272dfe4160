/*
 * Fills a paged list of teams that the player can ask to join, fetched either by page or by one
 * team number, typed in or passed as an argument. The number waits in wanted_ until the next fetch
 * takes it out, so a search steers a single request and later ones go by page again. Applying
 * sends a request of its own; its answer updates the shared competition state and posts an event,
 * on which this screen redraws the rows and the count from that state.
 */
#include "app/module/arena/competition/joining/TeamCompetitionListUI.h"

#include <algorithm>
#include <charconv>

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/common/rulers/Options.h"
#include "app/services/PointUtils.h"
#include "engine/ui/TextField.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double LISTED_NAME_ROOM = 170;

// Takes the text only if the number reaches its very end: "12" gives 12, while "12a" stops at the
// "a" and gives nothing. Empty text and numbers too large for 64 bits give nothing either.
std::optional<int64_t> numberIn(std::string_view text) {
    int64_t number = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end() ? std::optional(number) : std::nullopt;
}

bool hasAppliedTo(int64_t team) { return std::ranges::count(competition().personal.apply, team); }

void applyTo(int64_t team) {
    // A team that was already asked skips this stop, so the tip is only for a further team.
    if (competition().checkTeamApply() && !hasAppliedTo(team))
        return ixo.game->showTip(ixo.text("common.enough_applications"));
    pb::TeamFightApplicantReq req;
    req.set_teamfight_id(team);
    sendRequest("competition.apply", req,
                {.refusals = {{1, "competition.applied_team_full"},
                              {2, "competition.team_gone"},
                              {3, "competition.you_are_in_team"}}},
                [](const pb::TeamFightApplicantResp& resp) {
                    // The state has to be updated before the event goes out, because the handler
                    // reads personal.apply at once. Nothing of the screen is captured, so the
                    // answer can also come after it has closed.
                    competition().parseOwn(resp);
                    ixo.evt->post(COMPETITION_TEAM_APPLY);
                });
}

void fillListedRow(View& row, const CompetitionTeam& team, int /*index*/) {
    const int64_t id = numberIn(team.id).value_or(0);
    const bool applied = hasAppliedTo(id);
    write(row, "lab_name", team.name, LISTED_NAME_ROOM);
    write(row, "lab_id", team.id);
    write(row, "lab_power", team.pow);
    showHeads(row, team, {.rebirths = true, .vip = VipBadge::SMALL});
    write(row, "btn_apply", ixo.text(applied ? "common.has_asked" : "common.apply_button"));
    row.get("btn_apply").setBright(!applied);
    // The handler outlives this call, so it keeps a copy of the number and not the references to
    // row and team.
    row.click("btn_apply", [id] { applyTo(id); });
}

}  // namespace

void TeamCompetitionListUI::viewDidLoad() {
    list_ = &common::pagedListIn<CompetitionTeam>(
        view().get("list"),
        {.layout = "View/Pvp2UI/TamListCell.csb", .empty = ixo.text("competition.no_teams")});
    list_->fill = fillListedRow;
    list_->keepsPages = false;
    list_->turnWith(view(), view().get("pager"));
    list_->fetch = [this](int page, const auto& deliver) { fetch(page, deliver); };
    view().click("btn_search", [this] { search(); });
    view().click("btn_invitations", [] { ixo.game->openUI(CHECK_COMPETITION); });
    view().click("btn_create", [] { ixo.game->openUI(CREATE_COMPETITION); });
}

void TeamCompetitionListUI::init() {
    const std::string& wanted = arguments(TEAM_LIST_COMPETITION).searchid;
    view().get<TextField>("input").setText(wanted);
    // Set before the restart, so that a fetch it sets off finds the number. Without a valid number
    // wanted_ is empty and the list goes by page.
    wanted_ = numberIn(wanted);
    list_->restart();
    showApplications();
    showInvitationDot();
}

void TeamCompetitionListUI::onEnter() {
    // Founding a team and being taken into one both end the need for this list, so they share this
    // way out.
    const auto goToTeam = [this] {
        close();
        competition().enter();
    };
    ixo.evt->regist(this, COMPETITION_CREATE, goToTeam);
    ixo.evt->regist(this, COMPETITION_JOIN_TEAM, goToTeam);
    ixo.evt->regist(this, COMPETITION_TEAM_APPLY, [this] { showApplications(); });
    ixo.evt->regist(this, COMPETITION_NEW_TEAM_APPLY, [this] { showInvitationDot(); });
}

void TeamCompetitionListUI::onExit() { ixo.evt->post(COMPETITION_POINT_MAIN_MSG); }

void TeamCompetitionListUI::onBtnHelpClick() { ixo.game->openUI(common::TL_COMP_RULER); }

// ---- The list

void TeamCompetitionListUI::fetch(int page, const Teams::Deliver& deliver) {
    pb::TeamFightListReq req;
    // Reading and emptying in one step keeps a search from being repeated when the player turns
    // the page afterwards.
    const std::optional<int64_t> team = std::exchange(wanted_, {});
    team ? req.set_teamfight_id(*team) : req.set_page(page);
    // What a search finds shows on the page from which it was begun, also when that is nothing.
    const int fewest = team ? page : 0;
    // For a search begun on page 3 that is answered with 1 page, max(1, 3) reports 3 pages, so
    // page 3 still exists. A fetch by page has a floor of 0 and reports the server's total. The
    // callback holds its own copy of deliver.
    nets.ask("competition.get.list", req, [deliver, fewest](const pb::TeamFightListResp& resp) {
        deliver(competition().parseTeams(resp.teamfight_list()),
                std::max(int(resp.total_page()), fewest));
    });
}

void TeamCompetitionListUI::search() {
    // Bad input also empties wanted_, so an earlier number can't slip into a later fetch; the list
    // stays as it is.
    wanted_ = numberIn(view().get<TextField>("input").text());
    if (!wanted_)
        return ixo.game->showMsg(ixo.text("common.sorry_title"), ixo.text("common.enter_a_number"));
    list_->refresh();
}

void TeamCompetitionListUI::showApplications() {
    const int left = COMPETITION_APPLICATIONS - int(competition().personal.apply.size());
    write(view(), "lab_applications",
          ixo.text("competition.number_of", left, COMPETITION_APPLICATIONS));
    // The count and the rows' buttons depend on the same applications, so the rows are filled anew
    // with it.
    list_->redraw();
}

void TeamCompetitionListUI::showInvitationDot() {
    PointUtils::update(view().get("btn_invitations"),
                       competition().redpoint.is_apply.value_or(false), {12, 10});
}

}  // namespace game::competition
