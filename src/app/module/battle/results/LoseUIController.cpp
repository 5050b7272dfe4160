#include "app/module/battle/results/LoseUIController.h"

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "app/model/ResourceSync.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/module/battle/Options.h"

namespace game::battle {

void LoseUIController::viewDidLoad() {
    const auto bind = [this](const char* button, LoseChoice choice) {
        view().click(button, [this, choice] {
            if (const auto told = arguments(BATTLE_LOSE).onComplete) told(choice);
        });
    };
    bind("btn_get_new_pet", LoseChoice::NEW_PET);
    bind("btn_improve_pet", LoseChoice::IMPROVE_PET);
    bind("btn_improve_equip", LoseChoice::IMPROVE_EQUIPMENT);
    bind("btn_close", LoseChoice::CLOSE);
}

void LoseUIController::init() {
    constexpr int DEFEAT_SOUND = 32;
    const LoseOptions& defeat = arguments(BATTLE_LOSE);
    if (defeat.rsync) syncGeneral(*defeat.rsync);
    if (defeat.leader) syncLeader(*defeat.leader);
    ixo.audio->playCommon(DEFEAT_SOUND);
    view().play("enter");
}

}  // namespace game::battle
