/*
 * Shows a leader in the shared hero panel, either the player's own or one passed in to look at.
 * init picks the hero and gives it to the base's show, which calls back into showButtons and, for
 * an own hero, canGrow.
 */
#include "app/module/heroes/character/CharacterUIController.h"

#include "app/Registry.h"
#include "app/config/FunctionIds.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "app/services/heroes/HeroDots.h"

namespace game::character {

void CharacterUIController::viewDidLoad() {
    // The base adds the child widgets that show later looks up, so this call has to stay.
    HeroPanel::viewDidLoad();
    view().click("b_mark", [this] { showAttributes(); });
    view().click("b_inherit", [] { ixo.game->openUI(heirlooms::INHERIT); });
    view().click("btn_py", [this] {
        if (!ixo.module->checkOpenWithResult(MODULE_ID::role_qua)) return;
        popSelf(false);
        ixo.game->openUI(FOSTER);
    });
}

void CharacterUIController::init() {
    const std::optional<HeroDetail>& value = arguments(CHARACTER).value;
    show(value ? viewOf(*value) : ownHero(LEADER));
}

void CharacterUIController::showButtons() {
    view().get("b_inherit").setVisible(hero().ismine());
    view().get("b_guild").setVisible(hero().ismine() && ixo.user->role.hasArtifact());
}

bool CharacterUIController::canGrow() const {
    // A finished job task or a reincarnation lights the dot too, besides the base's own reasons.
    return HeroPanel::canGrow() || checkImproveChangeJob() == JobTaskState::DONE ||
           checkIsReincarnat();
}

}  // namespace game::character
