/*
 * Shows the portrait and name line of a robot and, on the claim button, the rewards it brings.
 */
#include "app/module/arena/pvp/ladder/PvpOnlineController.h"

#include "app/Registry.h"
#include "app/config/arena/LadderRules.h"
#include "app/manager/ShowRewards.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "engine/draw/Sprite.h"

namespace game::pvp {

void PvpOnlineController::viewDidLoad() {
    view().click("btn_claim", [this] {
        // The reward may be absent; the screen closes either way.
        if (const auto& reward = arguments(PVP_ONLINE).reward) showRewards(*reward);
        close();
    });
}

void PvpOnlineController::init() {
    const auto* robot = ixo.data->find<SprobotRow>(arguments(PVP_ONLINE).data);
    // If the config has no such robot, portrait and text stay as laid out.
    if (!robot) return;
    view().get<engine::Sprite>("portrait").setPicture(portraitOf(*robot));
    write(view(), "lab_met", ixo.text("arena.you_have_met") + " " + ixo.string(robot->STRING));
}

}  // namespace game::pvp
