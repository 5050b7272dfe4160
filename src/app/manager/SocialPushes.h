#pragma once

namespace game {

/// Hears what the server tells unasked of artifacts, weddings, and fights with friends.
void hearSocialPushes();

}  // namespace game
