#pragma once

#include <string>

namespace game {

/// Says along the top of the screen, for good, that files of the game are broken. It needs no
/// layout, picture or service, since any of them may be what is broken.
void showDamage(const std::string& words);

}  // namespace game
