#pragma once

#include <functional>
#include <memory>

#include "app/manager/triggers/core/CallbackGuard.h"
#include "app/manager/triggers/core/HeldLocks.h"
#include "app/module/battle/Scene.h"
#include "engine/scene/Timers.h"

namespace game::triggers {

class TriggerEngine;

/// A battle while stories play in it: leads it from round to round, with the stage's talks between.
class BattleStage : public battle::Story {
public:
    enum class State { NONE, BEGINING, READY, FIGHTING, OVER, ENDING };

    explicit BattleStage(TriggerEngine& manager) : manager_(manager) {}

    void enterBattle(battle::Scene& scene) override;
    void exitBattle();

    void onBattleBegining() override;
    void onBattleRoundReady(int round) override;
    void onBattleRoundOver(int round, std::optional<bool> result = {}) override;
    void onBattleGameOver(bool result);

    /// Null outside a battle.
    battle::Scene* scene() const { return scene_; }
    int64_t stageid() const;
    bool isMirrorStage() const override;
    State battlestate() const { return battlestate_; }

    /// A battle event locks the UI when it starts.
    bool battle_auto_lock = true;

private:
    /// For a talk of 0, at once.
    void afterTalk(int64_t talk, std::function<void()> goOn);

    TriggerEngine& manager_;
    battle::Scene* scene_ = nullptr;
    const StageRow* stage_ = nullptr;
    State battlestate_ = State::NONE;
    int battleround_ = 0;
    CallbackGuard binding_;
    HeldLocks locks_{"mirror stage"};
    std::weak_ptr<engine::Node> talk_;
    engine::TimerSet timers_;
};

}  // namespace game::triggers
