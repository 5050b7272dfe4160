#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// The backgrounds of battles, by a stage's `Map`. All throw at a map that doesn't exist.
namespace game::battle::BattleMapEffects {

/// The sheets that hold its pictures, without their endings.
std::vector<std::string> sheetsOf(int map);
/// Adds the pictures of one of its layers, from 1, the nearest. The sheets must be known.
void fillLayer(engine::Node& node, int map, int layer);
/// Whether it is wider than one screen.
bool scrolls(int map);
/// How far a layer moves when the camera moves by 1.
double speedOf(int map, int layer);

}  // namespace game::battle::BattleMapEffects
