/*
 * Grows a white node from a given rectangle to the full view, calls back while everything is
 * covered, then waits, fades out and closes itself.
 */
#include "app/module/goods/summon/results/SummonMask.h"

#include "app/extension/Ex.h"
#include "app/module/goods/summon/Options.h"
#include "engine/base/Errors.h"

namespace game::summon {

using namespace engine;

constexpr double GROW = 0.25, FADE = 0.5;

void SummonMask::init() {
    const WhiteMaskOptions& mask = arguments(SUMMON_MASK);
    const Rect from = mask.rectArea.value_or(Rect{width() / 2, height() / 2, 0, 0});
    Node& flash = view().get("flash");
    const Size own = flash.size();
    ex::set(flash, op().pos(from.x, from.y).opacity(255));
    // Scale is wanted size over own size: a rectangle 1 wide on a flash 100 wide starts at 0.01.
    // Without a rectangle it starts at 0, in the middle.
    flash.setScale(from.width / own.width, from.height / own.height);
    flash.stopActions();
    flash.run(
        act::sequence(act::parallel(act::moveTo(GROW, {}),
                                    act::scaleTo(GROW, width() / own.width, height() / own.height))
                          .ease("expoOut"),
                      act::call([cb = mask.cb] { callBack(cb); }), act::delay(mask.delayClose),
                      act::fadeOut(FADE), act::call([this] { close(); })));
}

}  // namespace game::summon
