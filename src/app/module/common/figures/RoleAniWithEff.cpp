/*
 * Plays a chosen or random action on a character and returns to idling when it completes. The
 * constructor, `update` and a tap all go through `start`, and `playing_` marks an action whose end
 * is still awaited.
 */
#include "app/module/common/figures/RoleAniWithEff.h"

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "engine/base/Random.h"

namespace game::common {

using namespace engine;

namespace {

/// In the order of `Act`.
constexpr const char* ACTIONS[] = {action::RUN,  action::ATTACK, action::WIN,
                                   action::MOVE, action::SKILL1, action::IDLE};

}  // namespace

RoleAniWithEff::RoleAniWithEff(CharacterLook look, Act actTp)
    : Character(std::move(look), {.showBase = true, .autoFit = true, .onlyIdle = true}) {
    onClick([this](Character&) {
        if (!skeleton()) return;
        start(std::nullopt);
        ixo.audio->randomPlayRoleTalk(skeleton()->character());
    });
    start(actTp);
}

void RoleAniWithEff::update(CharacterLook look, Act actTp) {
    setData(std::move(look));
    start(actTp);
}

void RoleAniWithEff::start(std::optional<Act> type) {
    if (!skeleton()) return;
    skeleton()->on(SkeletonEvent::Complete, [this](const SkeletonEvent&) { complete(); });
    playing_ = true;
    // The array's order must match `Act`. IDLE stands last, outside the random range of 0 to 4.
    setAction(ACTIONS[type ? int(*type) : random(int(Act::RUN), int(Act::SKILL))]);
}

void RoleAniWithEff::complete() {
    // Only the first completion after a `start` acts; later ones find `playing_` false.
    if (std::exchange(playing_, false)) setAction(action::IDLE, {.loop = true});
}

}  // namespace game::common
