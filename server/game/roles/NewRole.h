#pragma once

#include <cstdint>

namespace server {

class Role;

/// What everybody begins with: a leader, two companions, some money, and the first stage.
void setUpNewRole(Role& role, int64_t leader);

}  // namespace server
