/*
 * Lets one combo cut-scene play at a time and holds back what has to wait for it. show() either
 * starts a handler or queues the bare result; the handler's callback leads to end(), which works
 * off the queue, has the dead checked and lifts the darkness. playing_ decides between the two
 * ways, and the scene's ticks, cues and pauses go to it.
 */
#include "app/module/battle/skills/BattleCombos.h"

#include "app/Registry.h"
#include "app/combat/Fighter.h"
#include "app/events/EventManager.h"
#include "app/module/battle/fighters/BattleRoleList.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"

namespace game::battle {

using namespace engine;

BattleCombos::BattleCombos(Battlefield& field, const BattleRoleList& roleList, Moments moments)
    : field_(field), roleList_(roleList), moments_(std::move(moments)) {}

void BattleCombos::update(double dt) {
    // The local copy keeps the handler alive when end() clears playing_ in the middle of this
    // call.
    if (const auto combo = playing_) combo->update(dt);
}

void BattleCombos::handlerNotify(ComboCue cue) const {
    if (const auto combo = playing_) combo->handlerNotify(cue);
}

void BattleCombos::pause() const {
    if (playing_) playing_->pauseCombo();
}

void BattleCombos::resume() const {
    if (playing_) playing_->resumeCombo();
}

void BattleCombos::show(combat::Fighter& performer, const combat::act::Combo& combo) {
    const RolePtr role = field_.roleOf(performer.g_guid());
    if (!playing_ && role && !role->isDeadState()) return play({role, combo});
    // Captures the combo by value, because the reference may be gone by the time the queue is
    // worked off.
    whenOver([this, role, combo] { BattleComboHandler::showAtOnce(field_, role.get(), combo); });
}

void BattleCombos::whenOver(std::function<void()> done) {
    if (playing_)
        whenOver_.push_back(std::move(done));
    else
        done();
}

void BattleCombos::skip() {
    if (const auto combo = std::exchange(playing_, nullptr)) combo->remove();
}

void BattleCombos::play(ComboOptions combo) {
    darken(true);
    moments_.begins(*combo.performer);
    combo.onPerform = moments_.performs;
    combo.callBack = [this, own = combo.performer->camp() == MY_PART] { end(own); };
    playing_ = make<BattleComboHandler>(field_, std::move(combo));
}

void BattleCombos::end(bool own) {
    // Cleared first, so that whenOver() runs things at once when a callback below uses it.
    playing_ = nullptr;
    moments_.ends();
    // Moved out before the loop, as a callback may start a new cut-scene and queue more.
    const auto waiting = std::exchange(whenOver_, {});
    for (const auto& callback : waiting) callback();
    ixo.evt->post(BATTLE_END_COMBO_EVENT);
    roleList_.checkRoleDead();
    darken(false);
    moments_.over(own);
}

void BattleCombos::darken(bool dark) {
    constexpr double DARK = 170, MARGIN = 20;  // a shake must not show its edges
    if (!mask_) {
        const Size screen = director().screen();
        mask_ = make<ColorLayer>(BLACK);
        mask_->setSize({screen.width + 2 * MARGIN, screen.height + 2 * MARGIN});
        mask_->setOpacity(0);
        field_.layerManager.layer(2)->add(mask_, BattleLayerManager::MASK_Z);
    }
    mask_->setPosition(field_.layerManager.topLayerOffset - MARGIN,
                       -director().centre().y - MARGIN);
    // Stops a fade that still runs, whose final hide() would otherwise make a newly darkened mask
    // vanish.
    mask_->stopActions();
    mask_->run(dark ? act::sequence(act::show(), act::fadeTo(0.3, DARK))
                    : act::sequence(act::fadeOut(0.3), act::hide()));
}

}  // namespace game::battle
