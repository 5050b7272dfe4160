#include "app/module/arena/pvp/ladder/PvpOnlineController.h"

#include "app/Registry.h"
#include "app/config/arena/LadderRules.h"
#include "app/manager/ShowRewards.h"
#include "app/module/arena/pvp/Pieces.h"
#include "engine/draw/Sprite.h"

namespace game::pvp {

void PvpOnlineController::viewDidLoad() {
    view().click("btn_claim", [this] {
        if (const auto& reward = arguments(PVP_ONLINE).reward) showRewards(*reward);
        close();
    });
}

void PvpOnlineController::init() {
    constexpr int64_t YOU_HAVE_MET = 500044;
    const auto* robot = ixo.data->find<SprobotRow>(arguments(PVP_ONLINE).data);
    if (!robot) return;
    view().get<engine::Sprite>("portrait").setPicture(portraitOf(*robot));
    write(view(), "lab_met", ixo.string(YOU_HAVE_MET) + " " + ixo.string(robot->STRING));
}

}  // namespace game::pvp
