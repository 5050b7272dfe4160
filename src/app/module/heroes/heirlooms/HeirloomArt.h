#pragma once

#include <cstdint>
#include <string>

namespace engine {
class Node;
}

/// The flip-books of the heirlooms' screen, each around the position of a holder.
namespace game::heirlooms {

/// The loops of an heirloom that is awake.
void showHeirloom(engine::Node& holder, int64_t slot);
/// Plays an effect once, in place of what the holder shows, and takes it away after so long.
void flash(engine::Node& holder, const std::string& name, double seconds);

}  // namespace game::heirlooms
