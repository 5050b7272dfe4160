/*
 * Shows what a sweep or a won fight has earned, each screen reading its figures from the arguments
 * it was opened with. The sweep result lists amounts and items, and its button pops it. The fight
 * result writes its figures at once and then lets the stars fly in one by one on timers. Leaving
 * it opens the challenge scene anew and loads the tower's screens into that.
 */
#include "app/module/challenge/tower/TowerResults.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/Shaker.h"
#include "app/config/battle/FightStars.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/GameManager.h"
#include "app/module/challenge/hub/Options.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/common/goods/AmountLine.h"
#include "app/module/common/goods/RewardGrid.h"

namespace game::tower {

using namespace engine;

// ---- of a sweep --------------------------------------------------------------------------------

void TowerSweepResult::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
}

void TowerSweepResult::init() {
    const ResourceSummary& rewards = arguments(TOWER_SWEEP_RESULT).rewards;
    common::showGains(view().get("amounts"), {{ITEM_COIN_ID, rewards.gets.zcoin},
                                              {ROLE_EXP_ID, rewards.gets.roleexp},
                                              {PET_EXP_ID, rewards.gets.petexp}});
    common::rewardsIn(view().get("items"), iconsOf(rewards.lists), {.scale = 0.9, .gap = 7});
}

// ---- of a fight --------------------------------------------------------------------------------

void TowerFightResultUIController::viewDidLoad() {
    constexpr double STAR_EVERY = 0.3;
    const int64_t stones = arguments(TOWER_FIGHT_RESULT).xinleishi;
    // Clamped because each star up to this number looks up its own star_ and effect_ nodes.
    const int stars = std::clamp(arguments(TOWER_FIGHT_RESULT).star, 0, ALL_STARS);
    common::showTitleLight(view().get("title"), {.text = ixo.text("tower.floor_won")});
    // Whole division: 90 stones for 3 stars give 30 each. Without stars the share is 0, which also
    // avoids dividing by zero.
    view().get<Label>("lab_base").setText(std::to_string(stars ? stones / stars : 0));
    view().get<Label>("lab_star").setText(std::to_string(stars));
    view().get<Label>("lab_total").setText(std::to_string(stones));
    // Star 1 leaves at once, star 2 after 0.3 s and star 3 after 0.6 s. A flight takes 0.3 s as
    // well, so one lands as the next sets off.
    for (int star = 1; star <= stars; ++star)
        after(STAR_EVERY * (star - 1), [this, star] { flyIn(star); });
    view().exit("content", [this] { backToTower(); });
}

void TowerFightResultUIController::flyIn(int star) {
    constexpr double FLIGHT = 0.3;
    const Vec2 seat = view().get("star_" + std::to_string(star)).position();
    const Action flight =
        act::parallel(act::moveTo(FLIGHT, seat), act::scaleTo(FLIGHT, 1), act::fadeIn(FLIGHT));
    const auto land = [this] {
        ixo.shaker->shake(view().shared_from_this(),
                          {.time = 0.1, .stepsPerSecond = 60, .amplitude = {20, 20}});
    };
    view()
        .get("effect_" + std::to_string(star))
        .run(act::sequence(flight.ease("in:5"), act::call(land)));
}

void TowerFightResultUIController::backToTower() {
    // Captures nothing of this controller, which belongs to the scene being left. The entry is
    // loaded first, then the tower.
    const auto climbOn = [](Controller&) {
        ixo.game->loadUI(TOWER_ENTRY);
        ixo.game->loadUI(TOWER);
    };
    ixo.game->openScene(challenge::PVE_MENU, {}, {.onViewDidLoad = climbOn});
}

}  // namespace game::tower
