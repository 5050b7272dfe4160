#pragma once

#include <cstdint>

namespace server {

class Role;

/// Gives what has been bought for money, directly or through a channel, and tells the player.
/// Refuses a product that isn't in the table.
void deliverRecharge(Role& role, int64_t product);

}  // namespace server
