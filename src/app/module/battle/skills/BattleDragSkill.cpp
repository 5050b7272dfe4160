/*
 * Puts a draggable marker on the field and turns the place where it is let go into a request for
 * the leader's skill. Touches move it and set moving_, update() lets it expire, and both ways end
 * in dispose(), which announces the end.
 */
#include "app/module/battle/skills/BattleDragSkill.h"

#include "app/Registry.h"
#include "app/combat/Fight.h"
#include "app/components/figures/BattleEffectFactory.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"
#include "app/module/battle/fighters/BattleBaseRole.h"

namespace game::battle {

using namespace engine;

namespace {
constexpr Size TOUCH_AREA{180, 100};
constexpr double PATIENCE = 3;
}  // namespace

void BattleDragSkill::start() {
    setName("dragMarker");
    setSize(TOUCH_AREA);
    setAnchor(anchor::CENTER);
    BattleEffectFactory::createEffect(
        *this,
        {.file = "effect_drag", .index = "_Add", .pos = contentRect().centre(), .loop = true});
    setTouch(true);
    onTouch([this](TouchPhase phase, const Touch& touch) {
        if (phase == TouchPhase::Moved) return setPosition(position() + touch.delta());
        if (phase == TouchPhase::Ended) return release();
        moving_ = phase == TouchPhase::Began;
        updateDt_ = 0;  // a touch that the system took away can be taken up again
    });
    const BattleLayerManager& layers = owner_.field().layerManager;
    addToLayer(layers.roleBotLayer(), layers.getScreenBound().centre(), 0);
}

void BattleDragSkill::update(double dt) {
    BattleBaseSkill::update(dt);
    // The time limit does not apply while a finger holds the marker.
    if (updateDt_ > PATIENCE && !moving_) dispose();
}

void BattleDragSkill::release() {
    if (isDisposed()) return;
    const combat::ManualRequest request{.point = owner_.field().toStrip(position())};
    // Posted before dispose(), so that listeners get the request while the aim still counts as
    // open.
    ixo.evt->post(BATTLE_SKILL_EVENT, {request});
    dispose();
}

void BattleDragSkill::dispose() {
    // Letting go and expiring can both lead here, and BATTLE_DRAG_EVENT must go out once.
    if (isDisposed()) return;
    BattleBaseSkill::dispose();
    ixo.evt->post(BATTLE_DRAG_EVENT);
}

}  // namespace game::battle
