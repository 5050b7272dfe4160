/*
 * Runs the leader's experience bar on a victory screen and opens the pop-up for his new level. The
 * constructor works out both ends of the bar from his record, showBefore draws the start, play
 * runs it with a sound at each new level, and showAfter jumps to the end. openLevelUp stands apart
 * from the bar and goes by the pending level-up data.
 */
#include "app/module/battle/results/LeaderGrowth.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/battle/Options.h"
#include "engine/draw/Progress.h"

namespace game::battle {

void floatExp(const engine::Node& figure, int64_t exp, double scale) {
    constexpr engine::Vec2 CHEST{0, 70};
    ixo.game->showStr(figure.parent(), figure.position() + CHEST,
                      {"+" + std::to_string(exp) + " " + ixo.text("common.exp_word")}, scale);
}

LeaderGrowth::LeaderGrowth(const View& view, int64_t gain)
    : bar_{view.get<engine::Progress>("char_exp"), view.get<engine::Label>("nod_lv")},
      gain_(leaderExpGain(ixo.user->leader, gain)) {}

void LeaderGrowth::showBefore(engine::Node& caption) const {
    constexpr double REBORN_FONT = 20, GAP = 8;
    bar_.show(gain_.from);
    if (ixo.user->leader.rebornLv() == 0) return;
    ex::set(bar_.level, op().fontSize(REBORN_FONT).x(caption.position().x));
    // The label may reach up to 8 before the bar: with the caption at 50 and the bar starting at
    // 200, it has room for 142.
    bar_.level.setRoom(bar_.bar.boundingBox().x - GAP - caption.position().x);
    caption.setVisible(false);
}

void LeaderGrowth::showAfter() const {
    bar_.bar.stopActions();
    // Stopping in the middle of a pulse can leave the label at up to double size, so it goes back
    // to 1.
    bar_.level.setScale(1);
    bar_.show(gain_.to);
}

void LeaderGrowth::play(std::function<void(bool)> reached, std::function<void()> ended) const {
    const auto passed = [reached = std::move(reached), last = gain_.to.level](int level) {
        ixo.audio->playCommon(sound::LEVEL_UP);
        reached(level == last);
    };
    bar_.playGetExpEffect(gain_, passed, std::move(ended));
}

bool LeaderGrowth::openLevelUp(std::function<void()> closed) {
    // Taking the data clears it, so a second call opens nothing. `closed` is then dropped without
    // being called.
    const auto levelUp = ixo.user->leader.clearLevelUpData();
    if (levelUp)
        ixo.game->openUI(
            BATTLE_LEVEL_UP,
            {.prevLv = levelUp->prevLv, .curLv = levelUp->curLv, .onClose = std::move(closed)});
    return levelUp.has_value();
}

}  // namespace game::battle
