#pragma once

namespace game {

/// Hears what the server tells unasked of guilds, weddings, and fights with friends.
void hearSocialPushes();

}  // namespace game
