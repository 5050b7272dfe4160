/*
 * Shows a defeat and reports what the player chooses to do next, as each of the four buttons
 * passes its own LoseChoice to onComplete.
 */
#include "app/module/battle/results/LoseUIController.h"

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "app/model/ResourceSync.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/module/battle/Options.h"

namespace game::battle {

void LoseUIController::viewDidLoad() {
    const auto answer = [this](LoseChoice choice) {
        // Each button gets a handler with its own copy of the choice; without an onComplete a
        // click tells nobody.
        return [this, choice] {
            if (const auto told = arguments(BATTLE_LOSE).onComplete) told(choice);
        };
    };
    view().click("btn_get_new_pet", answer(LoseChoice::NEW_PET));
    view().click("btn_improve_pet", answer(LoseChoice::IMPROVE_PET));
    view().click("btn_improve_equip", answer(LoseChoice::IMPROVE_EQUIPMENT));
    view().exit("btn_close", answer(LoseChoice::CLOSE));
}

void LoseUIController::init() {
    const LoseOptions& defeat = arguments(BATTLE_LOSE);
    // A defeat can bring resources and a changed leader too. Both are optional, and what is absent
    // leaves the model as it is.
    if (defeat.rsync) syncGeneral(*defeat.rsync);
    if (defeat.leader) syncLeader(*defeat.leader);
    ixo.audio->playCommon(sound::DEFEAT);
    view().play("enter");
}

}  // namespace game::battle
