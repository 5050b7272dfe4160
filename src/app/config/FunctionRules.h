#pragma once

#include <vector>

#include "app/config/Function.h"
#include "app/config/table/Tables.h"

/// When features open.
namespace game {

/// Those that open at exactly this level of the leader.
std::vector<const FunctionRow*> getNewFunction(const Tables& tables, int level);

}  // namespace game
