#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::login {

/// Shows how a server is: a word in its colour, and a mark.
void showStatus(std::string_view status, engine::Label& word, engine::Sprite& mark);
/// A server's name as players read it.
std::string shownName(const std::string& server);

}  // namespace game::login
