#pragma once

#include <vector>

#include "app/config/heroes/Name.h"
#include "app/config/table/Tables.h"

namespace server {

/// Made-up players share the first names of the table; the rest is free for those who throw the
/// dice.
std::vector<const game::NameRow*> madeUpNames(const game::Tables& tables);

}  // namespace server
