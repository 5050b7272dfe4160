/*
 * Shows the result of a finished season: up to three teams on a podium, the player's own rank and
 * tier, and the date of the next opening. The three cells are made once in viewDidLoad and kept in
 * podium_; init then fills as many as there are teams and hides the others.
 */
#include "app/module/arena/competition/season/OverCompetitionUI.h"

#include "app/Registry.h"
#include "app/config/arena/Team_Fight_Date.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/players/Rank.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/base/Calendar.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double PAST_TEAM_ROOM = 160, PAST_MEMBER_ROOM = 86;

/// By the phone's calendar.
std::string nextSeason(ServerTime opening) {
    const auto* season = ixo.data->find<Team_Fight_DateRow>(competition().season_id);
    // A season without a table row, or one whose Broadcast is set, gets the text for an unknown
    // date, whatever opening time was passed.
    if (!season || season->Broadcast) return ixo.text("competition.next_date_unknown");
    return dateText(localCalendar(opening.seconds));
}

}  // namespace

void OverCompetitionCell::setData(const CompetitionTeam& team) {
    write(*this, "lab_name", team.name, PAST_TEAM_ROOM);
    write(*this, "lab_points", ixo.text("competition.points_number", team.jifen));
    showTier(*this, team.tier());
    common::powerIn(get("power"), {.pow = team.pow}, {common::PowAlign::CENTERED, 6});
    for (int place = 1; place <= COMPETITION_TEAM_SIZE; ++place) {
        const CompetitionMember* member = memberAt(team, place);
        Node& holder = get(formatText("figure_{1}", place));
        holder.setVisible(member);
        // An empty place gets an empty name, so that the label doesn't keep an earlier one.
        write(*this, formatText("lab_member_{1}", place), member ? member->nickname : "",
              PAST_MEMBER_ROOM);
        if (!member) continue;
        CharacterLook look = lookOf(*member);
        // Only this copy of the look loses its wing, and it has to before the figure is built from
        // it.
        look.wing = 0;
        Character& figure = common::figureIn(holder, look);
        figure.showCircle(false);
        figure.play(action::WIN, {.loop = true});
    }
}

void OverCompetitionUI::viewDidLoad() {
    for (size_t i = 0; i < podium_.size(); ++i) {
        const auto cell = make<OverCompetitionCell>();
        view().get(formatText("stand_{1}", i + 1)).add(cell);
        // The stand node holds the cell from here on; podium_ has plain pointers, valid as long as
        // the cells stay on their stands.
        podium_[i] = cell.get();
    }
    common::playIn(view().get("confetti"), EFFECTS, "zhanduisan");
}

void OverCompetitionUI::init() {
    // A missing result becomes an empty one, which hides all the cells and brings up the notice
    // below instead of failing.
    const CompetitionManager::Over over = competition().over.value_or(CompetitionManager::Over());
    for (size_t i = 0; i < podium_.size(); ++i) {
        // With two teams, cells 0 and 1 are shown and filled; cell 2 is hidden and members[2] is
        // never read.
        podium_[i]->setVisible(i < over.members.size());
        if (i < over.members.size()) podium_[i]->setData(over.members[i]);
    }
    common::showEmptyNotice(view().get("nobody"), over.members.empty(),
                            ixo.text("competition.no_winners"));
    write(view(), "lab_myrank", common::placeText(over.myrank));
    write(view(), "lab_next", nextSeason(over.next_open_time));
    showTier(view(), over.mypaiwei);
}

}  // namespace game::competition
