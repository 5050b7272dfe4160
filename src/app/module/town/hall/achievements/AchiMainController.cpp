/*
 * Offers a button for each achievement type, with a mark if some achievement of that type has its
 * flag set. Choosing one replaces this screen with the list of that type.
 */
#include "app/module/town/hall/achievements/AchiMainController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/module/town/hall/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/town/AchievementManager.h"

namespace game::hall {

namespace {

constexpr int TYPES = 6;

// The layout's buttons are numbered like the types, b_1 to b_6.
std::string buttonOf(int type) { return "b_" + std::to_string(type); }

}  // namespace

void AchiMainController::viewDidLoad() {
    for (int type = 1; type <= TYPES; ++type)
        view().click(buttonOf(type), [this, type] {
            // The next screen opens only if this one has closed.
            if (popSelf(false)) ixo.game->openUI(ACHI_FOSTER, {AchievementType(type)});
        });
}

void AchiMainController::showTypes() {
    const auto waits = [](int64_t id) { return ixo.point->getAchiFlag(id); };
    for (int type = 1; type <= TYPES; ++type)
        PointUtils::update(view().get(buttonOf(type)),
                           std::ranges::any_of(achi::getAchiList(AchievementType(type)), waits),
                           {-6, -6});
}

// The hall is told to update its points after the base class has handled the closing.
void AchiMainController::onBtnCloseClick() {
    SubController::onBtnCloseClick();
    ixo.evt->post(UPDATEA_HALL_POINT);
}

}  // namespace game::hall
