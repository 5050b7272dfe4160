/*
 * Shows the title and the contents of a chest from the CHEST arguments and passes a claim on to
 * their onOpen. claim() closes nothing itself; onOpen gets this controller and can decide what
 * follows.
 */
#include "app/module/common/goods/ChestUIController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/base/Errors.h"
#include "engine/text/Label.h"

namespace game::common {

void ChestUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    view().click("btn_get", [this] { claim(); });
}

void ChestUIController::init() {
    const ChestOptions& chest = arguments(CHEST);
    view().get<engine::Label>("lab_title").setText(chest.title);
    rewardsIn(view().get("panel.items.table"), iconsOf(chest.drop),
              {.columns = 6, .align = LEFT_TOP});
}

void ChestUIController::claim() {
    const ChestOptions& chest = arguments(CHEST);
    // The tap is bound for a disabled chest too, so the check has to be here, before onOpen.
    if (chest.disabled) return ixo.game->showTip(ixo.text("goods.not_earned"));
    engine::callBack(chest.onOpen, *this);
}

Controller::GuideButton ChestUIController::getGuideButton(std::string_view name) {
    if (name == "get") return {&view(), &view().get("btn_get")};
    if (name == "close") return {&view(), &view().get("btn_close")};
    return {};
}

}  // namespace game::common
