#pragma once

#include <cstdint>

#include "app/config/table/Columns.h"

namespace game {

/// One of several things of which the server picks one, and its share of the picks.
struct Weighted {
    int64_t id = 0;
    int weight = 0;
    PARTS(Weighted, id, weight)
};

}  // namespace game
