#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/combat/record/Actions.h"
#include "app/events/BattleEvents.h"
#include "app/module/battle/Battlefield.h"
#include "app/module/battle/field/BattleCameraManager.h"

namespace engine {
class Progress;
}

namespace game {
class EffectNode;
struct SkillRow;
}  // namespace game

namespace game::battle {

struct ShownHit;

struct ComboOptions {
    RolePtr performer;
    combat::act::Combo result;
    std::function<void()> onPerform = {};  ///< the card has been seen, the performer begins
    std::function<void()> callBack = {};   ///< once, at the end
};

/// The cut-scene of a combo that the fight has already decided: the performer's card, its
/// animation in close-up, and the damage blow by blow. It puts itself above the field's root and
/// removes itself; the scene pauses all else, steps it, and passes BATTLE_COMBO_EVENT on.
///
///     combo_ = make<BattleComboHandler>(field_, ComboOptions{performer, combo, …});
class BattleComboHandler : public engine::Node {
public:
    BattleComboHandler(Battlefield& field, ComboOptions options);
    void start();

    void update(double dt);
    void handlerNotify(ComboCue cue);
    void pauseCombo();
    void resumeCombo(bool keepPropPaused = false);

    /// For a combo that gets no cut-scene: its hits and buffs show at once.
    static void showAtOnce(Battlefield& field, const BattleBaseRole* performer,
                           const combat::act::Combo& combo);

    const char* kind() const override { return "combo"; }

private:
    void addHpBar();
    void approach();
    void perform();
    void addLayeredEffects();
    void showUp();
    void showChain();

    void bindCamera();
    void bindProp();
    void flashMask();
    void showPower();
    void followCamera();
    void followProp();

    void nextHit();
    double dealPortion(size_t number);
    void hitProp(const ShownHit& portion);
    void switchBack();
    void settleHits();

    bool isGrab() const;
    engine::Vec2 bone(const char* name) const;

    Battlefield& field_;
    ComboOptions options_;
    BattleBaseRole& performer_;
    const SkillRow& comboData_;
    RolePtr prop_, prop_actor_;  ///< the foremost target, and its double while it is grabbed

    engine::NodePtr bgLayer_, rootLayer_, topLayer_;
    std::shared_ptr<ComboTotal> damageLabel_;
    std::shared_ptr<engine::Progress> hpBar_;
    std::vector<std::shared_ptr<EffectNode>> effectList_;

    std::optional<BattleCameraManager> camera_;
    engine::Vec2 cameraBonePos_, propBonePos_;
    size_t damageNum_ = 0;  ///< the blows so far
    /// Of each hit. Beside a grabbed unit the others get theirs when all is over.
    enum class HitState { OPEN, SHOWN, SET_ASIDE };
    std::vector<HitState> hitStates_;
    bool ended_ = false;
};

}  // namespace game::battle
