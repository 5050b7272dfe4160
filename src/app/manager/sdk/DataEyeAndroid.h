#pragma once

#include <string>

/// The analytics service of one Android edition; in all others nothing happens here.
namespace game::dataeye {

void init();
void login(const std::string& userName);
void logout();
/// Of the player's role: "login", "create" or "levelup".
void event(const std::string& name);

}  // namespace game::dataeye
