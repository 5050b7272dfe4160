/*
 * Builds a character's body and keeps its effects and equipment in step with it. An id is first
 * resolved to itself or to the STRANGER, and the result names the skeleton, the effects and the
 * files to preload or uncache. The constructor groups the effects by action and starts idling;
 * later actions go through setAction, which swaps one action's effects for the next one's. Pausing
 * and resuming reach the current action's effects only.
 */
#include "app/components/figures/CharacterSkeleton.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/components/figures/BattleEffectFactory.h"
#include "app/components/figures/CharacterLook.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/AssetCache.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace game {

using namespace engine;

namespace {

/// Asks without a line in the log for each figure that is drawn.
int64_t drawnAs(int64_t character) {
    const bool found = files::exists(figureFile(SPINE_PATH, character) + ".png");
    return found ? character : CharacterSkeleton::STRANGER;
}

struct ListedEffect {
    std::string action;
    EffectSpec spec;
};

std::vector<ListedEffect> listedEffects(int64_t character) {
    const auto* row = ixo.data->find<CharacterRow>(character);
    if (!row) return {};
    std::vector<ListedEffect> effects;
    // The position in Action_Eff picks the name in ACTION_LIST, so both must keep the same order
    // and length. Entry 5 with plain 3 and additive 0 gives one effect, for skill1 with index "5";
    // a nonzero additive would add a second one with index "5_Add".
    for (size_t i = 0; i < row->Action_Eff.size(); ++i) {
        const auto list = [&](int type, const char* suffix) {
            if (type == 0) return;
            effects.push_back({action::ACTION_LIST[i],
                               {.type = EffectType(type),
                                .path = ACTION_PATH,
                                .file = character,
                                .index = std::to_string(i) + suffix}});
        };
        list(row->Action_Eff[i].plain, "");
        list(row->Action_Eff[i].additive, "_Add");
    }
    return effects;
}

}  // namespace

std::vector<std::string> filesOfFigure(int64_t character) {
    std::vector<std::string> all{figureFile(SPINE_PATH, drawnAs(character))};
    for (const ListedEffect& effect : listedEffects(drawnAs(character)))
        all.push_back(BattleEffectFactory::effectFile(effect.spec));
    return all;
}

CharacterSkeleton::CharacterSkeleton(int64_t character, bool onlyIdle)
    : Skeleton(ex::skeletonAssets().cache(figureFile(SPINE_PATH, drawnAs(character)))),
      character_(drawnAs(character)) {
    if (!build.LOW_SWITCH)
        for (const auto& [action, spec] : listedEffects(character_))
            if (!onlyIdle || action == action::IDLE)
                effects_[action]
                    .emplace_back(BattleEffectFactory::createEffect(*this, spec))
                    ->rewind();
    // action_ is still empty here, so setAction finds nothing to rewind and only starts the idle
    // effects.
    setAction(action::IDLE, {.loop = true});
}

void CharacterSkeleton::uncache() const {
    for (const ListedEffect& effect : listedEffects(character_))
        BattleEffectFactory::removeEffect(effect.spec);
    ex::skeletonAssets().uncache(figureFile(SPINE_PATH, character_));
}

// ---- actions -----------------------------------------------------------------------------------

const CharacterSkeleton::Effects& CharacterSkeleton::actionList(const std::string& action) const {
    static const Effects NONE;
    // attack_idle has no entry in ACTION_LIST and borrows the effects of attack.
    const auto found = effects_.find(action == action::ATTACK_IDLE ? action::ATTACK : action);
    return found == effects_.end() ? NONE : found->second;
}

void CharacterSkeleton::play(const std::string& action, ActionOptions how) {
    // Only the name is compared: new options for the current action are ignored, and a one-shot
    // that has run out still counts as current.
    if (action != action_) setAction(action, how);
}

void CharacterSkeleton::setAction(const std::string& action, ActionOptions how) {
    // This must come before action_ changes, since the old name is what finds the old effects.
    for (const auto& effect : actionList(action_)) effect->rewind();
    action_ = action;
    // Kept apart from the skeleton's own time scale, which a pause sets to 0, so that resumeAction
    // can restore it.
    actionSpeed_ = how.timeScale;
    setTimeScale(how.timeScale);
    setAnimation(how.track, action, how.loop);
    for (const auto& effect : actionList(action)) effect->replay(how.loop, how.timeScale);
}

void CharacterSkeleton::pauseAction() {
    setTimeScale(0);
    for (const auto& effect : actionList(action_)) effect->pauseTree();
}

void CharacterSkeleton::resumeAction() {
    setTimeScale(actionSpeed_);
    for (const auto& effect : actionList(action_)) effect->resumeTree();
}

// ---- what it wears -----------------------------------------------------------------------------

void CharacterSkeleton::setAvatar(const Avatar& avatar) {
    setWeapon(avatar.weapon);
    setWing(avatar.wing);
    setHead(avatar.head);
}

void CharacterSkeleton::setWeapon(int64_t look) {
    logInfo("AVATAR", "WEAPON:" + std::to_string(look));
    // Both slots draw on one atlas: look 12 puts "12" into weapon and "12_sub" into weapon_sub.
    wear("weapon", look);
    wear("weapon_sub", look, "_sub");
}

void CharacterSkeleton::setWing(int64_t look) {
    logInfo("AVATAR", "WING:" + std::to_string(look));
    wear("wing", look);
}

void CharacterSkeleton::setHead(int64_t look) {
    logInfo("AVATAR", "HEAD:" + std::to_string(look));
    wear("hat", look);
}

void CharacterSkeleton::wear(const char* slot, int64_t look, const char* part) {
    // The server may name equipment that this client has no picture of.
    const std::string atlas = figureFile(AVATAR_PATH, look) + ".atlas";
    // Look 0 or a missing atlas also takes off what the slot wore before.
    if (look > 0 && files::exists(atlas))
        setLook(slot, atlas, std::to_string(look) + part);
    else
        dropLook(slot);
}

}  // namespace game
