/*
 * Keeps one flag for speed and one for automatic fighting, and carries each from a tap to the
 * button's picture, the fight and the saved settings. The constructor already applies the saved
 * speed. The saved choice of automatic fighting comes in only with checkAuto, and until then its
 * flag is false.
 */
#include "app/module/battle/hud/BattleSwitches.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/battle/SpeedRules.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/battle/BattleSettings.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/battle/Scene.h"
#include "engine/scene/Director.h"
#include "engine/ui/Button.h"

namespace game::battle {

namespace {

bool isMirrorStage() { return ixo.trigger->battleStory().isMirrorStage(); }

}  // namespace

BattleSwitches::BattleSwitches(View& view, const Battle& battle, Battlefield& field,
                               combat::Fight& fight)
    : view_(view), field_(field), fight_(fight) {
    // Simulated battles get all the switches; a hunt gets the automatic one alone.
    const bool playsHimself = kindOf(battle.type).family == BattleKind::SIMULATED;
    view.get("Button_auto").setVisible(playsHimself || battle.type == BattleType::HUNTING);
    view.click("Button_auto", [this] { onAutoTouch(); });
    // In the other battles the time scale stays as it was found.
    if (!playsHimself) return;

    view.click("Button_speed1", [this] { onSpeedTouch(); });
    view.click("Button_speed2", [this] { onSpeedTouch(); });
    doubleSpeed_ = battleSettings::doubleSpeed();
    showSpeed();
    switchScale(SPEEDUP_BATTLE * (doubleSpeed_ ? 2 : 1));
}

// Hidden buttons are set too, so the caller need not know which ones the battle has.
void BattleSwitches::switchFunBtn(bool on) const {
    for (const char* button : {"Button_auto", "Button_speed1", "Button_speed2"})
        view_.get(button).setEnabled(on);
}

// ---- Speed

void BattleSwitches::switchScale(double factor) const {
    // All three must get the same factor, or the figures on the stage would drift from the
    // simulated fight.
    field_.speedModel = factor;
    engine::director().setTimeScale(factor);
    fight_.set_speed(factor);
}

void BattleSwitches::showSpeed() const {
    view_.get("Button_speed1").setVisible(doubleSpeed_);
    view_.get("Button_speed2").setVisible(!doubleSpeed_);
}

void BattleSwitches::onSpeedTouch() {
    // The check comes before the flag is flipped, so a refusal changes neither speed nor setting.
    if (!mayDoubleSpeed(ixo.user->leader.level, ixo.user->role.vip_level))
        return ixo.game->showTip(ixo.text("battle.double_speed_opens"));
    doubleSpeed_ = !doubleSpeed_;
    showSpeed();
    const bool doubled = doubleSpeed_ && !isMirrorStage();
    switchScale(SPEEDUP_BATTLE * (doubled ? 2 : 1));
    battleSettings::setDoubleSpeed(doubled);
}

// ---- Automatic fighting

void BattleSwitches::checkAuto() {
    autoModel_ = battleSettings::fightsByItself();
    switchAuto();
}

void BattleSwitches::switchAuto() const {
    fight_.set_auto_fight(autoModel_);
    view_.get<engine::Button>("Button_auto")
        .setPicture(UI_PATH + std::string("Battle/battle_btn_auto1") +
                    (autoModel_ ? ".png" : "_dis.png"));
}

void BattleSwitches::onAutoTouch() {
    // On a mirror stage a tap can only switch off: from false the result is false again, and that
    // is what gets saved.
    autoModel_ = !autoModel_ && !isMirrorStage();
    battleSettings::setFightsByItself(autoModel_);
    switchAuto();
}

}  // namespace game::battle
