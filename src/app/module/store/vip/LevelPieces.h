#pragma once

#include <string>
#include <vector>

#include "app/extension/mvc/View.h"

/// What several screens show of a VIP level.
namespace game::vip {

/// Its badge in "vipNode" and its name in "vipText".
void showLevel(const View& view, int level);

/// How many points the player lacks for the level, from the holder's left edge.
void showMissingScore(engine::Node& holder, int level);

/// What the level allows, a line each; nothing for an unknown one.
std::vector<std::string> privilegesOf(int level);
/// Takes out the first line that speaks of the recharges that a level needs.
void dropRechargeLine(std::vector<std::string>& lines);
/// Numbered, from the top of "desNode", each in a copy of "desItem".
void showPrivileges(const View& view, const std::vector<std::string>& lines);

}  // namespace game::vip
