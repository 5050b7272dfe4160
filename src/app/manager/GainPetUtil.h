#pragma once

#include <functional>
#include <string>

#include "app/module/goods/summon/Options.h"

namespace engine {
class Node;
}

/// The white flash in which a new hero or card appears.
namespace game {

/// Masks with different suffixes (unused) can be seen at the same time.
void showWhiteMask(summon::WhiteMaskOptions mask, const std::string& suffix = {});
/// Out of the node's place comes the screen that shows the hero; `closed` follows it, also
/// when it can't be shown.
void showGainPetEffect(int64_t id, const engine::Node& node, std::function<void()> closed = {},
                       bool exchanged = false);
void showGainCardEffect(int64_t id, const engine::Node& node, std::function<void()> closed = {});

}  // namespace game
