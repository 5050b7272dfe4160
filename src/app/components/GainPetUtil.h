#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

/// The white flash in which a new hero or card appears.
namespace game {

/// Of the screen "SummonMask".
struct WhiteMaskOptions {
    std::optional<engine::Rect> rectArea = {};  ///< from where on the screen it grows; its middle
    std::function<void()> cb = {};              ///< all is white now
    double delayClose = 0;                      ///< seconds that it stays so
};
/// Of the screens "SummonShowCard", for a hero, and "SummonShowCard2", for a card.
struct ShowCardOptions {
    int64_t id = 0;
    bool exchanged = false;  ///< the hero was there already and came as fragments
};

/// Masks with different suffixes can be seen at the same time.
void showWhiteMask(WhiteMaskOptions mask, const std::string& suffix = {});
/// Out of the node's place comes the screen that shows the hero; `closed` follows it.
void showGainPetEffect(int64_t id, const engine::Node& node, std::function<void()> closed = {},
                       bool exchanged = false);
void showGainCardEffect(int64_t id, const engine::Node& node, std::function<void()> closed = {});

}  // namespace game
