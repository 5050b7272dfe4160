/*
 * Draws one place of the own team, either with its member or as a vacancy, and can be given new
 * data at any time. Both states share one button: it opens the ways to invite for a vacancy and
 * the member's details for a taken place. The captain also gets a button that removes a member
 * after a confirmation.
 */
#include "app/module/arena/competition/team/MainCompetitionCell.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/players/Figure.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/text/Label.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double MEMBER_NAME_ROOM = 190;

/// The screen redraws when the push comes.
void kick(const std::string& username) {
    pb::TeamFightKickReq req;
    req.set_username(username);
    sendRequest("competition.kick", req, {.refusals = {{1, "competition.nobody_is_expelled"}}},
                [](const pb::TeamFightKickResp& resp) { competition().parseOwn(resp); });
}

}  // namespace

MainCompetitionCell::MainCompetitionCell()
    : View("View/Pvp2UI/RoleCell.csb"),
      stars_(make<common::StarRow>(common::StarRowOptions{.scale = 0.62, .step = 24})) {
    get("stars").add(stars_);
    common::playIn(get("plus"), EFFECTS, "Jiahao", {.has_add = true});
}

// The pointer is used just during the call. Null hides the member's part and leaves the labels as
// they were, unseen.
void MainCompetitionCell::setData(const CompetitionMember* member) {
    get("member").setVisible(member);
    get("vacant").setVisible(!member);
    if (member) return showMember(*member);
    click("btn_place", [] { ixo.game->openUI(TEAM_APPLY_COMPETITION); });
}

void MainCompetitionCell::showMember(const CompetitionMember& member) {
    // Decides two things below: the captain's mark, and that the kick button stays hidden on the
    // captain's own place even when the captain is looking.
    const bool captain = member.postion == CompetitionMember::CAPTAIN;
    common::figureIn(get("figure"), lookOf(member));
    write(*this, "lab_name", member.nickname + qua::getCQua(member.evolve), MEMBER_NAME_ROOM);
    get<Label>("lab_name").setTextColor(qua::getColorRGB(member.evolve));
    stars_->setStars(member.star);
    write(*this, "lab_power", member.power);
    get("captain").setVisible(captain);
    get("btn_kick").setVisible(competition().checkIsLeader() && !captain);
    // The whole member is copied into the handler, since the team's data can be parsed anew before
    // the touch.
    click("btn_place", [member] { openMember(member); });
    // The question holds the cell weakly, so an open confirmation doesn't keep a removed cell
    // alive. The name is copied for the same span of time.
    click("btn_kick", [this, username = member.username] {
        ixo.game->confirm(ixo.text("competition.ask_remove_member"),
                          weakly(this, [username] { kick(username); }));
    });
}

}  // namespace game::competition
