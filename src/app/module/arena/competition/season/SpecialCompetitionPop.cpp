/*
 * Plays the change from one tier to another: the old tier shows first, and the animation for
 * rising or falling swaps in the new one partway.
 */
#include "app/module/arena/competition/season/SpecialCompetitionPop.h"

#include "app/extension/AssetCache.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"

namespace game::competition {

using namespace engine;

using common::GAFSprite;

void SpecialCompetitionPop::init() {
    const TierChangeOptions& change = arguments(SPECIAL_COMPETITION);
    const bool promoted = change.cur > change.pre;
    showTier(view(), change.pre);
    view().get("up").setVisible(promoted);
    view().get("down").setVisible(!promoted);
    if (promoted)
        play(view().get("rising"), "duanwei_s_Add");
    else
        play(view().get("falling"), "duanwei_jiang_Add", "duanwei_jiang");
}

void SpecialCompetitionPop::play(Node& holder, const std::string& light, const std::string& plain) {
    // When the holder already has its sprite, that one starts again with the callback it was
    // given, and no second is stacked on it.
    if (GAFSprite* made = common::childOf<GAFSprite>(holder)) return made->startGAF();
    GAFSprite& effects = common::playIn(holder, EFFECTS, light, {.loop = false, .remove = false});
    common::GAFObject& shine = *effects.getGAF();
    // From the first frame of "1" on, the new tier replaces the old one. The check of the parent
    // keeps a hidden side from changing it.
    shine.info.frame_callback = [this, &holder, turn = shine.firstFrame("1")](int frame) {
        if (frame >= turn && holder.parent()->visible())
            showTier(view(), arguments(SPECIAL_COMPETITION).cur);
    };
    // Rising has a single animation; falling adds a second, plain one to the same sprite.
    if (plain.empty()) return;
    effects.createGAF({.url = ex::flipBookFile(EFFECTS, plain),
                       .loop = false,
                       .remove = false,
                       .origin = common::GAFOrigin::CENTER});
}

}  // namespace game::competition
