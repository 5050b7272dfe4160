/*
 * Shows the own team before a season and carries out what its members decide: answering
 * applicants, changing skills, leaving, dissolving or entering the season. Everything drawn comes
 * from the shared competition() data, so replies are parsed into it first and the screen is drawn
 * from it afterwards. Events from the sub-screens and the server lead to refresh(), which fetches
 * the team again, or close the screen when the team is gone.
 */
#include "app/module/arena/competition/team/MainCompetitionUI.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/arena/competition/team/MainCompetitionCell.h"
#include "app/module/arena/competition/team/SkillCompetition.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/services/PointUtils.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double TEAM_NAME_ROOM = 140;

TextName textOf(MemberChange::Kind change) {
    return change == MemberChange::REMOVED  ? "competition.member_removed"
           : change == MemberChange::JOINED ? "competition.member_joined"
                                            : "competition.member_left";
}

/// One in each of the holders "place_1", "place_2" …
template <class Widget, size_t COUNT, class... Options>
void fillHolders(const View& view, const char* holder, std::array<Widget*, COUNT>& widgets,
                 Options... options) {
    // The holder owns the widget through add(), and the array keeps a bare pointer for later
    // setData() calls. It stays good as long as the widget hangs in the view. Holders are numbered
    // from 1, so index 0 goes into "place_1".
    for (size_t i = 0; i < COUNT; ++i) {
        const auto widget = make<Widget>(options...);
        view.get(formatText("{1}_{2}", holder, i + 1)).add(widget);
        widgets[i] = widget.get();
    }
}

}  // namespace

void MainCompetitionUI::viewDidLoad() {
    fillHolders(view(), "place", places_);
    fillHolders(view(), "skill", skills_, TeamSkillOptions{.isenable = true, .isshowex = true});
    common::playIn(view().get("shine"), EFFECTS, "Jrsj", {.has_add = true});
    view().click("btn_applicants", [this] { openApplicants(); });
    view().click("btn_dissolve", [this] {
        // The confirmation refers to the screen weakly, so that an answer given after the screen
        // has gone does nothing.
        ixo.game->confirm(ixo.text("competition.ask_dissolve"),
                          weakly(this, [this] { dissolve(); }));
    });
    view().click("btn_leave", [this] {
        ixo.game->confirm(ixo.text("competition.ask_leave"), weakly(this, [this] { leave(); }));
    });
    view().click("btn_enter", [this] { enterSeason(); });
}

void MainCompetitionUI::init() {
    const bool captain = competition().checkIsLeader();
    view().get("leading").setVisible(captain);
    view().get("btn_leave").setVisible(!captain);
    showTeam();
    showApplicantDot();
}

void MainCompetitionUI::onEnter() {
    refreshAfterLogin(*this);
    // Makes a handler that tells why the team is gone and then closes. The text is captured by
    // value because the handler runs long after this call.
    const auto closeWith = [this](TextName text) {
        return [this, text] {
            ixo.game->showTip(ixo.text(text));
            close();
        };
    };
    ixo.evt->regist(this, COMPETITION_KICK_OUT, closeWith("competition.you_were_removed"));
    ixo.evt->regist(this, COMPETITION_TEAM_DISBAND_NOTIFY, closeWith("competition.was_dissolved"));
    ixo.evt->regist(this, COMPETITION_ERROR_MSG, [this] { close(); });
    // Posted by the skill pop-up after a change and by the list of applicants on its exit.
    ixo.evt->regist(this, COMPETITION_SELECTE_SKILL, [this] { refresh(); });
    ixo.evt->regist(this, COMPETITION_UPDATE_MEMBER_NOTIFY, [this](const MemberChange& change) {
        ixo.game->showTip(ixo.text(textOf(change.tp)));
        refresh();
    });
    ixo.evt->regist(this, COMPETITION_NEW_MEMBER_APPLY, [this] {
        // The tip waits for the next frame under one key, so several applications in a frame show
        // it once. The dot is drawn at once from the shared counter, which must have been raised
        // before the event, as nothing here raises it.
        nextFrame("applicant", [] { ixo.game->showTip(ixo.text("competition.new_applicant")); });
        showApplicantDot();
    });
}

void MainCompetitionUI::onExit() { ixo.evt->post(COMPETITION_POINT_MAIN_MSG); }

void MainCompetitionUI::onBtnHelpClick() { ixo.game->openUI(common::MAIN_COMP_RULER); }

// ---- Drawing

void MainCompetitionUI::showTeam() {
    const CompetitionTeam& team = competition().team;
    write(view(), "lab_team", team.name, TEAM_NAME_ROOM);
    write(view(), "lab_id", team.id);
    write(view(), "lab_pow", team.pow);
    showTier(view(), team.history_top_paiwei);
    countToSeasonEnd(view());
    // Places are numbered from 1 in the team, so places_[0] asks for place 1. A place without a
    // member gets null and shows the way to invite.
    for (size_t i = 0; i < places_.size(); ++i) places_[i]->setData(memberAt(team, int(i) + 1));
    // The team may have fewer skills than slots, and the rest get 0 for an empty slot: with the
    // list {7}, the first slot shows 7 and the next shows 0. The callback opens the pop-up with
    // the slot's skill, and that id later tells the pop-up which slot to replace.
    for (size_t i = 0; i < skills_.size(); ++i)
        skills_[i]->setData(
            i < team.skill_list.size() ? team.skill_list[i] : 0,
            [](SkillCompetition&, int64_t id) { ixo.game->openUI(SKILL_COMPETITION, {id}); });
}

void MainCompetitionUI::showApplicantDot() {
    PointUtils::update(view().get("btn_applicants"), competition().redpoint.is_new_applicant > 0,
                       {12, 10});
}

void MainCompetitionUI::refresh() {
    nextFrame("refresh", [this] {
        // The reply holds the screen strongly, so it can still be drawn if it was closed in the
        // meantime.
        nets.ask("competition.get.info", [self = shared(this)](const pb::TeamFightGetResp& resp) {
            competition().parseOwn(resp);
            // A reply without a season leaves the stored season as it is.
            if (resp.has_teamfight_season()) competition().parseSeasonInfo(resp.teamfight_season());
            self->showTeam();
            self->showApplicantDot();
        });
    });
}

// ---- The buttons

void MainCompetitionUI::openApplicants() {
    // Opening the list counts as having seen the applicants. The counter is cleared before
    // drawing, as the dot is read from it.
    competition().redpoint.is_new_applicant = 0;
    showApplicantDot();
    ixo.game->openUI(APPLY_LIST_COMPETITION);
}

void MainCompetitionUI::dissolve() {
    sendRequest("competition.dissolve", {},
                {.refusals = {{1, "competition.nobody_leaves_in_season"}}},
                [self = shared(this)](const pb::TeamFightDisbandResp&) {
                    // The team no longer exists for anybody, so the stored team, its id and the
                    // applicants' counter are all cleared before the screen closes.
                    competition().reset();
                    competition().clearTeamID();
                    competition().redpoint.is_new_applicant = 0;
                    self->close();
                });
}

void MainCompetitionUI::leave() {
    sendRequest("competition.exit", {}, {.refusals = {{1, "competition.nobody_leaves_in_season"}}},
                [self = shared(this)](const pb::TeamFightExitResp& resp) {
                    competition().parseOwn(resp);
                    // Comes after parseOwn(), so that nothing parsed from the reply can bring the
                    // old team's id back.
                    competition().clearTeamID();
                    self->close();
                });
}

void MainCompetitionUI::enterSeason() {
    using enum CompetitionManager::EntryCheck;
    // Each result but OPEN returns from the method; NO_STATE does so without a tip.
    switch (competition().checkEnterSeason()) {
        case TOO_FEW:
            return ixo.game->showTip(ixo.text("competition.needs_three_members"));
        case NOT_BEGUN:
            return ixo.game->showTip(ixo.text("competition.season_not_begun"));
        case TOO_EARLY:
            return ixo.game->showTip(ixo.text("competition.season_too_young"));
        case NO_STATE:
            return;
        case OPEN:
            break;
    }
    // A copy, because the captain is taken out of it and the shared team must keep him. From a
    // full team of three, the formation screen gets the two others.
    std::vector<CompetitionMember> mates = competition().team.members;
    std::erase_if(mates, [](const CompetitionMember& member) {
        return member.postion == CompetitionMember::CAPTAIN;
    });
    ixo.game->openUI(team::TEAM, {.type = BattleType::COMPETITION,
                                  .disableBattle = true,
                                  .isteamfight = true,
                                  .team = std::move(mates)});
    close();
}

}  // namespace game::competition
