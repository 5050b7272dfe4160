#pragma once

namespace game {

/// Handlers of the server's pushes about chat, friends, guilds, weddings and group battles.
void hearSocialPushes();

}  // namespace game
