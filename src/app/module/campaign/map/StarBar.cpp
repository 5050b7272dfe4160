/*
 * Rebuilds the star panel of an area from its reward table and the player's stars. showStarBar()
 * clears the old chests, adds one for each phase that has both a star count and a reward, then
 * writes the total and fills the bar. Chests are found again by names given in the order they were
 * added, which starChestView() relies on.
 */
#include "app/module/campaign/map/StarBar.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/services/ReminderChecker.h"
#include "engine/ui/Bar.h"

namespace game::campaign {

using namespace engine;

namespace {

std::string chestName(size_t number) { return "box" + std::to_string(number); }

void addChest(Node& bar, const FortressRow& area, int num, int stars) {
    const StarChest& chest = area.PHASE_REWARD[size_t(num - 1)];
    const std::vector<int> taken = ixo.user->pve.getChestInfo(area.ID);
    Node& holder = bar.get("chests");
    // The name counts the chests shown, while num is the place in PHASE_REWARD. If the second of
    // three phases has no reward, the third becomes box2 but still opens as 3.
    const auto view = ex::view(op().file("View/Pve/PveLevelChest.csb")
                                   .name(chestName(holder.children().size() + 1))
                                   .anchor(CENTER)
                                   .x(bar.width() * chestPosition(area, chest))
                                   .to(holder));
    view->get<Label>("lab_star").setText(std::to_string(chest.star));
    Node& button = view->get("chest");
    // Taken chests are listed by their star count, not by their number.
    common::setGrayed(button, std::ranges::count(taken, chest.star) > 0);
    ReminderRender::of(button).check(checker::checkPhaseReward(taken, stars, chest.star));
    view->click("chest", [id = area.ID, num] { ixo.game->openUI(PVE_CHEST, {id, num}); });
}

}  // namespace

void showStarBar(Node& panel, const FortressRow& area) {
    Node& bar = panel.get("bar");
    // Also lets the names start from box1 again.
    bar.get("chests").removeChildren();
    bar.setVisible(!area.PHASE_REWARD.empty());
    panel.get("pve").setVisible(bar.visible());
    if (!bar.visible()) return;

    const int stars = ixo.user->pve.getTotalStarCount(0, area.ID);
    int most = 0, num = 0;
    for (const StarChest& chest : area.PHASE_REWARD) {
        ++num;
        // Phases without a chest count towards the maximum too.
        most = std::max(most, chest.star);
        if (chest.star > 0 && !chest.reward.empty()) addChest(bar, area, num, stars);
    }
    panel.get<Label>("lab_stars").setText(std::to_string(stars) + "/" + std::to_string(most));
    // 12 stars of 30 fill 40 percent; the check avoids dividing by zero.
    bar.get<Bar>("pcs_star").setPercent(most ? 100.0 * stars / most : 0);
}

View* starChestView(const Node& panel, int number) {
    return panel.find<View>(chestName(size_t(number)));
}

}  // namespace game::campaign
