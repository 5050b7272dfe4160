/*
 * Shows one player's base and lets the user attack it or, when attacks are for sale, buy one. The
 * options passed with INF_ROLE_DETAIL supply two records: role().data for team, ore and VIP level,
 * and role().snaps for name, faction and position. init draws the unchanging part once through
 * showPlayer, then calls tick, which redraws the protection countdown and, through showAttack, the
 * button and the counts. attack repeats the checks at the moment of the tap and hands the fight
 * over to attackOrBuy.
 */
#include "app/module/influence/attacks/InfRoleDetailController.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/players/TeamIcons.h"
#include "app/module/influence/attacks/Attacks.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::influence {

using namespace engine;

namespace {

// The layout is drawn at FULL_HEIGHT, so offsets are reckoned from it.
constexpr double FULL_HEIGHT = 440, COMPACT_HEIGHT = 340;

}  // namespace

void InfRoleDetailController::viewDidLoad() {
    WarPopup::viewDidLoad();
    view().click("btn_attack", [this] { attack(); });
}

void InfRoleDetailController::init() {
    const double height = role().compact ? COMPACT_HEIGHT : FULL_HEIGHT;
    Node& window = view().get("window");
    window.forceSize({window.width(), height});
    // Half the height difference: a compact window gives (340 - 440) / 2 = -50, a full one gives 0
    // and stays in place.
    view().get("dialog").setY((height - FULL_HEIGHT) / 2);
    view().get("assault").setVisible(!role().compact);
    showPlayer();
    tick();
}

// Compares factions, not players, so a fellow member of the user's faction is no rival either.
bool InfRoleDetailController::isRival() const {
    return role().snaps.index != war().role_data.index;
}

void InfRoleDetailController::showPlayer() {
    const WarTarget& target = role().data;
    const WarSnap& snap = role().snaps;
    // A copy, because the level text needs the reincarnat_lev of the snap, and the target itself
    // is const.
    HeroRecord leader = target.leader;
    leader.reincarnat_lev = snap.reincarnat_lev;
    write(view(), "lab_level", getShowLv(leader, LvStyle::FULL));
    write(view(), "lab_name", snap.nickname, 200);
    common::charIconIn(view().get("head"), {.data = headWithStars(snap)});
    common::vipIconIn(view().get("vip"), target.vip_level);
    common::showPower(view().get("strength"), opened() ? snap.pve_power : target.power);
    showEmblem(view().get("emblem"), snap.index);
    write(view(), "lab_faction", InfluenceState::getInfNameData(snap.index));
    write(view(), "lab_ore", std::to_string(target.total_mine));

    common::showCompanions(view(), iconsOf(target.pets));
    common::showEmptyNotice(view().get("team"), target.pets.empty(),
                            ixo.text("arena.fights_alone"));
}

void InfRoleDetailController::showAttack() {
    const Plunder plunder = war().plunderPercent(role().data);
    // The bonus is kept apart from the base: ore 10 with extra 5 reads "10+5", while extra 0
    // leaves just "10".
    write(view(), "lab_plunder",
          std::to_string(plunder.ore) +
              (plunder.extra > 0 ? "+" + std::to_string(plunder.extra) : ""));
    write(view(), "btn_attack",
          ixo.text(attackIsForSale() ? "influence.buy_button" : "common.attack_button"));
    const std::string left =
        std::to_string(war().leftOccupyTimes()) + "/" + std::to_string(war().getMaxOccupyTimes());
    write(view(), "lab_attacks",
          "(" + (war().attackCost() ? left : ixo.text("influence.no_attacks_left")) + ")", 150);
    ex::gray(view().get("btn_attack"), !isRival() || role().compact);
}

void InfRoleDetailController::tick() {
    // A member of the user's own faction counts as 0 seconds left, which hides the label.
    const int64_t left = isRival() ? war().protectionLeft(role().snaps.pos) : 0;
    view().get("lab_protection").setVisible(left > 0);
    if (left > 0)
        write(view(), "lab_protection",
              toCountTime(double(left)) + ixo.text("influence.protection_left_ending"));
    // Repeated on every tick so that the button's text and the remaining attacks follow the war's
    // state.
    showAttack();
}

// The sale is ruled out first: while the button sells attacks, a protected base must not block the
// purchase.
bool InfRoleDetailController::isProtected() const {
    return !attackIsForSale() && war().protectionLeft(role().snaps.pos) > 0;
}

void InfRoleDetailController::attack() {
    if (!isRival()) return ixo.game->showTip(ixo.text("influence.one_of_yours"));
    if (isProtected()) return ixo.game->showTip(ixo.text("influence.base_is_protected"));
    const Plunder plunder = war().plunderPercent(role().data);
    // The reward is the sum of both parts shown in lab_plunder, so "10+5" is passed on as 15. The
    // callback redraws the button and the counter.
    attackOrBuy(*this, ARENA_STAGE,
                {.mine_type = MineType::PLAYER,
                 .username = role().snaps.username,
                 .pos = role().snaps.pos,
                 .root = INF_ROLE_DETAIL.name,
                 .option = role(),
                 .reward_type = PLUNDER,
                 .reward_num = plunder.ore + plunder.extra},
                [this] { showAttack(); });
}

}  // namespace game::influence
