#pragma once

#include <cstdint>

namespace server {

class Role;

/// Starts an offer of the mystery shop, a row of Spshop_Good, in the place of any other. The client
/// learns of it with its next heartbeat or login.
void openMysteryShop(Role& role, int64_t good);

}  // namespace server
