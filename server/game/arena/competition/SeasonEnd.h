#pragma once

namespace server {
class World;
}

namespace server::competition {

/// The season is over: mails every real member of a team in it the team's place and rewards.
void payOut(World& world);

}  // namespace server::competition
