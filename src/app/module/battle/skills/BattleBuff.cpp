/*
 * Shows a buff as a node on its carrier. start attaches the node, plans one show per effect source
 * and switches the control state on; show creates the effects and sets the tint. dispose cancels
 * what is still planned and settles the control state a frame later, by what the carrier's buff
 * list then holds.
 */
#include "app/module/battle/skills/BattleBuff.h"

#include "app/Registry.h"
#include "app/config/battle/CombatRules.h"
#include "app/module/battle/fighters/BattleBaseRole.h"
#include "app/module/battle/skills/SkillEffects.h"

namespace game::battle {

using namespace engine;

namespace {

constexpr double BETWEEN_SOURCES = 0.8;
constexpr int BUFF_BEFORE_BODY = 2, BUFF_BEHIND_BODY = -2;

// Types without an entry here change no state on the carrier.
constexpr std::pair<BuffType, void (BattleBaseRole::*)(bool)> CONTROLS[] = {
    {BuffType::FREEZE, &BattleBaseRole::setFrozen},
    {BuffType::SILENCE, &BattleBaseRole::setSlient},
    {BuffType::PETRIFY, &BattleBaseRole::setHold},
    {BuffType::STUN, &BattleBaseRole::setVertigo}};

}  // namespace

BattleBuff::BattleBuff(const BuffRow& data, BattleBaseRole& owner, bool visible)
    : data_(data),
      owner_(owner),
      flip_(data.Buff_Type == BuffType::ATTRIBUTES ? Facing::LEFT : owner.flip()) {
    setVisible(visible);
}

void BattleBuff::start() {
    owner_.add(shared_from_this(), BUFF_BEFORE_BODY);
    double delay = 0;
    // Without Show_Eff the buff shows its own row. Three sources come at 0, 0.8 and 1.6 seconds;
    // an unknown id still takes up its interval.
    for (const int64_t id : data_.Show_Eff.empty() ? std::vector{data_.Buff_ID} : data_.Show_Eff) {
        if (const auto* source = ixo.data->find<BuffRow>(id))
            after(delay, [this, source] { show(*source); });
        delay += BETWEEN_SOURCES;
    }
    switchState(true);
}

void BattleBuff::show(const BuffRow& source) {
    const BuffLook& look = source.Buff_Eff;
    if (std::optional<EffectSpec> start = startEffectOf(source)) {
        start->flip = flip_;
        start->autoRem = true;
        // The start effect always goes through effectDelay_: switchVisible plays it now if the
        // buff is visible, or keeps it. A later source's start effect replaces one that is still
        // waiting.
        effectDelay_ = std::move(start);
        switchVisible(visible());
    }
    if (std::optional<EffectSpec> lasting = loopEffectOf(source)) {
        lasting->flip = flip_;
        lasting->loop = true;
        BattleEffectFactory::createEffect(*this, *lasting);
        setScale(effectScale(owner_.data().Ti_Type));
    }
    if (look.tint.size() == 3) {
        color_ = Color{uint8_t(look.tint[0]), uint8_t(look.tint[1]), uint8_t(look.tint[2])};
        // The list decides which buff tints the body, so the colour isn't set directly.
        owner_.buffList().checkColor();
    }
    if (look.behind) setZ(BUFF_BEHIND_BODY);
}

void BattleBuff::switchVisible(bool visible) {
    setVisible(visible);
    // Emptied while it is read, so the effect plays once however often the buff is hidden and
    // shown.
    if (visible && effectDelay_)
        BattleEffectFactory::createEffect(*this, *std::exchange(effectDelay_, {}));
}

void BattleBuff::dispose() {
    stopActions();
    // removeByTarget disposes before it erases, so an immediate check would still find this buff.
    // A frame later, has is true only if another buff of the type remains, and the state then
    // stays on.
    nextFrame("dispose", [this] {
        if (!owner_.buffList().has(data_.Buff_Type)) switchState(false);
        remove();
    });
}

void BattleBuff::switchState(bool on) {
    for (const auto& [type, set] : CONTROLS)
        if (type == data_.Buff_Type) (owner_.*set)(on);
}

}  // namespace game::battle
