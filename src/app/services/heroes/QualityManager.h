#pragma once

#include <cstdint>
#include <string>

#include "app/config/heroes/growth/QualityRules.h"
#include "engine/base/Color.h"

/// How the quality steps of the leader and of pets are named and coloured: seven tiers, from
/// "White" to "Gold+10". Steps outside 1 to MAX have a colour, but no texts.
namespace game::qua {

constexpr int MAX = MAX_EVOLVE;
constexpr int LIMIT = NOVICE_EVOLVE;

/// 1 for somebody whom the player hasn't.
int getQua(int64_t character);
/// Whether the next step can be bought now.
bool checkHasImprove(int64_t character);

/// "#65C410"
std::string getColor(int step);
engine::Color getColorRGB(int step);
/// What follows a name: "+2"; empty at the first step of a tier.
std::string getCQua(int step);
/// "Blue+2"
std::string getCDes(int step);
/// The same in the colour marks of `str::add`.
std::string getCDesWithColor(int step);

}  // namespace game::qua
