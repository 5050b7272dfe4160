/*
 * Animates a gain from a given point to the icon in the menu that counts it. fly looks up the
 * target by item id, builds a node with picture and number as a child of the menu, and runs one
 * sequence that ends by removing it.
 */
#include "app/module/story/rewards/MainItemFly.h"

#include <stdexcept>

#include "app/config/Folders.h"
#include "app/config/goods/ItemIds.h"
#include "app/extension/Ex.h"
#include "engine/base/Errors.h"
#include "engine/text/DigitStrip.h"

namespace game::story::MainItemFly {

using namespace engine;

namespace {

// Answers the middle of the icon in the menu's coordinates, which the flyer shares as its child.
Vec2 getTargetPos(const Node& menu, const Targets& targets, int64_t id) {
    const Node* icon = id == ITEM_COIN_ID       ? &targets.orunIcon
                       : id == ITEM_DIAMOND_ID  ? &targets.diamondIcon
                       : id == ITEM_PHYPOWER_ID ? &targets.phypowerIcon
                                                : nullptr;
    if (!icon) throw std::invalid_argument("the menu doesn't count " + std::to_string(id));
    return icon->toNode(menu, {icon->width() / 2, icon->height() / 2});
}

}  // namespace

void fly(Node& menu, const Targets& targets, Options options) {
    // Looked up first, so an id that isn't counted throws before a node is added.
    const Vec2 target = getTargetPos(menu, targets, options.id);
    const auto flyer =
        ex::node(op().name("flyer").pos(options.from).scale(0.5).opacity(0).to(menu));
    ex::sprite(op().img(ITEM_PATH + std::to_string(options.id) + ".png").scale(0.5).to(flyer));
    ex::cmlabel(op().file("num_battle_sp.png")
                    .width(20)
                    .height(30)
                    .str(":" + std::to_string(options.num))
                    .scale(1.15)
                    .anchor(LEFT_CENTER)
                    .x(20)
                    .to(flyer));
    // It grows, fades in and shifts by (20, 30) until 0.2 s, when begin_callback is called. It
    // rests until 0.4, reaches the target at 0.9, and has faded and is removed at 1.1.
    flyer->run(act::sequence(
        act::parallel(act::scaleTo(0.2, 1.5), act::moveBy(0.2, {20, 30}), act::fadeIn(0.2)),
        act::call([begun = std::move(options.begin_callback)] { callBack(begun); }),
        act::delay(0.2), act::parallel(act::scaleTo(0.5, 1), act::moveTo(0.5, target)),
        act::fadeOut(0.2), act::removeSelf()));
}

}  // namespace game::story::MainItemFly
