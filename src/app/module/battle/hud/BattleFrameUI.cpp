/*
 * Picks a layout and its mediator by the overlay of the battle's kind, and hangs the finished view
 * under the scene's "hud" node.
 */
#include "app/module/battle/hud/BattleFrameUI.h"

#include "app/module/battle/BattleController.h"
#include "app/module/battle/hud/EdenCatMediator.h"
#include "app/module/battle/hud/GroupBattleMediator.h"

namespace game::battle {

namespace {

// `Overlay` must be constructible from the scene, since its mediator takes fight, field and
// counters from there.
template <class Overlay>
void add(BattleController& scene, const char* layout) {
    const auto view = engine::make<View>(layout, scene.view().size());
    view->setName("BattleFrameUI");
    view->createMediator<Overlay>(nullptr, &scene, scene);
    scene.view().get("hud").add(view);
}

}  // namespace

void addBattleFrameUI(BattleController& scene) {
    // A kind without a case here adds nothing.
    switch (kindOf(scene.battle().type).overlay) {
        case BattleKind::DAMAGE:
            return add<EdenCatMediator>(scene, "View/EdenUI/CatFrameUI.csb");
        case BattleKind::GROUP:
            return add<GroupBattleMediator>(scene, "View/GroupBattle/GroupBattleInnerUI.csb");
        case BattleKind::NO_OVERLAY:
            return;
    }
}

}  // namespace game::battle
