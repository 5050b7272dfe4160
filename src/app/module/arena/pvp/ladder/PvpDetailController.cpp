/*
 * Fills the detail screen of one player from the options it was opened with. init writes the
 * title, then draws the leader, the standing and the pets in turn, all of them read through
 * role(). Two of the options steer the screen: simple makes it a plain look at a player, without
 * standing or fight button, while checkFightCD is both the leave to fight and the test made when
 * the button is tapped.
 */
#include "app/module/arena/pvp/ladder/PvpDetailController.h"

#include "app/Registry.h"
#include "app/config/arena/LadderRules.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/icons/StarRow.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/players/TeamIcons.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/social/RoleLookUp.h"

namespace game::pvp {

using namespace common;
using engine::make;

namespace {

constexpr int MOST_STARS = 7;

}  // namespace

void PvpDetailController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_leader", [this] { showRoleAttri({role().username, role().nickname}); });
    view().click("btn_fight", [this] {
        if (role().checkFightCD()) challenge(role());
    });
}

void PvpDetailController::init() {
    write(view(), "lab_title", ixo.text(role().simple ? "arena.player_info" : "arena.opponent"));
    // checkFightCD may be unset, and the button's handler calls it without looking. Hiding the
    // button in that case keeps the handler from calling an empty function.
    view().get("btn_fight").setVisible(!role().simple && role().checkFightCD);
    showLeader();
    showStanding();
    showPets();
}

void PvpDetailController::showLeader() {
    const HeroRecord& leader = role().leader;
    figureIn(view().get("figure"), lookOf(leader));
    write(view(), "lab_name", nameOf(role().username, role().nickname), 250);
    write(view(), "lab_level", getShowLv(leader, LvStyle::PLAIN));
    showPower(view().get("strength"), role().team.power);

    const auto stars = make<StarRow>(StarRowOptions{.scale = 0.75, .step = 30});
    stars->setStars(std::clamp(leader.star, 0, MOST_STARS));
    view().replace("leader_stars", stars);
    // The icon is made even when there is no level, as level 0, and hidden straight after.
    vipIconIn(view().get("vip"), role().vip_level.value_or(0))
        .setVisible(role().vip_level.has_value());
}

void PvpDetailController::showStanding() {
    const SprobotRow* robot = robotOf(*ixo.data, role().username);
    // Gives an empty text for a robot or a missing value, so the label is cleared and doesn't keep
    // its old words.
    const auto line = [&](TextName caption, std::optional<int> value) {
        return robot || !value ? "" : ixo.text(caption) + std::to_string(*value);
    };
    view().get("standing").setVisible(!role().simple);
    write(view(), "lab_rank", line("arena.rank_is", role().rank));
    write(view(), "lab_wins", line("arena.wins_are", role().win_times));
    write(view(), "lab_about", robot ? ixo.string(robot->DESCRIBE) : "");
}

void PvpDetailController::showPets() {
    const auto pets = companionsIn(role().team, role().pet_list);
    showCompanions(view(), iconsOf(pets), [this](int64_t pet) {
        showRoleAttri({.username = role().username, .petid = pet});
    });
    showEmptyNotice(view().get("team"), pets.empty(), ixo.text("arena.fights_alone"));
}

}  // namespace game::pvp
