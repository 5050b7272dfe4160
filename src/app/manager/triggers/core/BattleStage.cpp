/*
 * Leads a battle scene through its rounds: READY while an opening talk plays, FIGHTING once the
 * fight starts, OVER during the ending talk, ENDING after the result. Each talk hands control on
 * through a callback, and the scene answers with the next handler call. enterBattle must come
 * first, since the handlers do nothing without a scene. exitBattle silences pending callbacks and
 * timers, so none of them acts on a scene that has left.
 */
#include "app/manager/triggers/core/BattleStage.h"

#include "app/config/battle/FirstFights.h"
#include "app/config/campaign/Stage.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/battle/BattleSettings.h"

namespace game::triggers {

namespace {

constexpr double END_AFTER = 0.1;

// Rounds count from 1: with talks {7, 9}, round 2 gives 9, while rounds 0 and 3 give 0, which
// means no talk.
int64_t talkOfRound(const std::vector<int64_t>& talks, int round) {
    return round >= 1 && round <= std::ssize(talks) ? talks[round - 1] : 0;
}

}  // namespace

int64_t BattleStage::stageid() const { return stage_ ? stage_->Stage_ID : 0; }

bool BattleStage::isMirrorStage() const { return MIRROR_STAGES.holds(stageid()); }

void BattleStage::enterBattle(battle::Scene& scene) {
    static const StageRow NO_STAGE;
    // Must run before the new guard is made, because ending the old battle also silences every
    // callback guarded so far.
    exitBattle();
    scene.node().onLeft(binding_.guard([this] { exitBattle(); }));
    scene_ = &scene;
    // A scene without a stage gets the empty row, so stage_ is never null while scene_ is set.
    stage_ = scene.stage() ? scene.stage() : &NO_STAGE;
    battle_auto_lock = true;
    TriggerEngine::print("enterBattle=>" + std::to_string(stageid()));
    if (isMirrorStage()) {
        battleSettings::setFightsByItself(false);
        battleSettings::setDoubleSpeed(false);
    }
    for (const int64_t event : stage_->Z_Event)
        if (event) manager_.addEvent(event);
}

void BattleStage::exitBattle() {
    if (!scene_) return;
    TriggerEngine::print("exitBattle=>" + std::to_string(stageid()));
    // Comes before the talk is removed, so that its removal can't start the next step of the
    // battle.
    binding_.end();
    timers_.stopAll();
    scene_ = nullptr;
    stage_ = nullptr;
    battlestate_ = State::NONE;
    battleround_ = 0;
    battle_auto_lock = true;
    manager_.removeEvents(EventType::BATTLE);
    locks_.giveBack();
    if (const auto talk = std::exchange(talk_, {}).lock()) talk->remove();
    if (manager_.town.incampsite) return;  // those are the town's already
    manager_.town.removeAllBoxes();
    manager_.town.removeAllNPCs("exitBattle");
}

void BattleStage::afterTalk(int64_t talk, std::function<void()> goOn) {
    if (!talk) return goOn();
    talk_ = manager_.helper.showScreenDialog(talk, binding_.guard(std::move(goOn)));
}

void BattleStage::onBattleBegining() {
    if (!scene_) return;
    battlestate_ = State::BEGINING;
    battleround_ = 0;
    if (isMirrorStage()) locks_.lock(HeldLocks::UI, "onBattleBegining");
    scene_->entrance();
}

void BattleStage::onBattleRoundReady(int round) {
    if (!scene_ || battlestate_ == State::ENDING) return;
    battlestate_ = State::READY;
    battleround_ = round;
    afterTalk(talkOfRound(stage_->Opening_Talk, round), [this] {
        battlestate_ = State::FIGHTING;
        // The stage's script opens the lock when it has had its say; without one nobody would.
        if (manager_.getEvents(EventType::BATTLE).empty()) locks_.giveBack();
        scene_->startBattle();
    });
}

void BattleStage::onBattleRoundOver(int /*round*/, std::optional<bool> result) {
    if (result) return onBattleGameOver(*result);
    if (!scene_ || battlestate_ == State::ENDING) return;
    battlestate_ = State::OVER;
    afterTalk(talkOfRound(stage_->Ending_Talk, battleround_), [this] { scene_->entrance(); });
}

void BattleStage::onBattleGameOver(bool result) {
    // Tests and sets the state in one go, so a second result finds ENDING and changes nothing.
    if (!scene_ || std::exchange(battlestate_, State::ENDING) == State::ENDING) return;
    afterTalk(result ? stage_->Win_Talk : stage_->Lost_Talk, [this, result] {
        timers_.once(END_AFTER, [this, result] {
            // Guarded before onEnd runs: if onEnd makes the scene leave, this callback is already
            // silenced and can't close a battle entered since.
            const auto leave = binding_.guard([this] { exitBattle(); });
            scene_->onEnd(result);
            leave();  // unless the scene has left meanwhile
        });
    });
}

}  // namespace game::triggers
