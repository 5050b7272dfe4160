#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// Something on a screen that a player would find cut off or couldn't use.
struct Flaw {
    std::string path;  ///< of the node
    std::string what;
};

/// Among the nodes that show: texts that leave their own box, the picture that they stand on, a
/// clip or the screen, or that run into a neighbour; and buttons that a finger can't reach.
std::vector<Flaw> findFlaws(const engine::Node& screen);
