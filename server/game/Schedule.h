#pragma once

#include <cstdint>

namespace server {

class World;

/// Runs the clock's hooks whose times lie after `from` and not after `to`.
void runSchedule(World& world, int64_t from, int64_t to);

}  // namespace server
