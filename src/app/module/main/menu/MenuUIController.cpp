/*
 * Shows or hides the main menu, and answers "go_btn" with the town story's go button, other names
 * with an empty GuideButton.
 */
#include "app/module/main/menu/MenuUIController.h"

#include "app/Registry.h"
#include "app/model/EventTriggerManager.h"
#include "app/module/main/Scene.h"

namespace game::town {

void MenuUIController::setMenuVisible(bool visible) { view().setVisible(visible); }

Controller::GuideButton MenuUIController::getGuideButton(std::string_view name) {
    if (name == "go_btn") return {&view(), ixo.trigger->townStory().goButton()};
    return {};
}

}  // namespace game::town
