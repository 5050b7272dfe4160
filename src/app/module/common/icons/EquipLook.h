#pragma once

#include <string>

namespace engine {
class Bar;
class Sprite;
}  // namespace engine

/// What shows around the picture of a piece of equipment, in icons and in a hero's seats.
namespace game::common {

/// The effect of a quality, a folder and file in "View/Common"; null for one without.
const char* shineOf(int quality);
/// The place of a seat where nothing is worn; a plain one for no seat.
std::string emptySlot(int seat);
/// Ten stars fill the bar; then come ten moons, and ten suns.
void showEquipStars(engine::Bar& bar, engine::Sprite& back, int star);

}  // namespace game::common
