#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

/// A gain of coins, diamonds or stamina that flies to where the town's menu counts them.
namespace game::story::MainItemFly {

/// The displays of the menu.
struct Targets {
    const engine::Node& orunIcon;
    const engine::Node& diamondIcon;
    const engine::Node& phypowerIcon;
};

struct Options {
    int64_t id = 0;  ///< ITEM_COIN_ID, ITEM_DIAMOND_ID or ITEM_PHYPOWER_ID; others throw
    int64_t num = 0;
    engine::Vec2 from;                          ///< in the menu
    std::function<void()> begin_callback = {};  ///< it has sprung up
};

/// The flyer is a child of the menu for 1.1 seconds.
void fly(engine::Node& menu, const Targets& targets, Options options);

}  // namespace game::story::MainItemFly
