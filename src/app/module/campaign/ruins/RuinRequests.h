#pragma once

#include <cstdint>
#include <functional>

#include "app/config/campaign/Fortress_Yiji.h"

/// Requests about ruins. Each puts its reply into the records, and calls back only after a success.
namespace game::campaign {

/// All ruins, with the day's counts and limits.
void fetchRuins(std::function<void()> done);

void enterRuin(int64_t ruin, RuinStep step, std::function<void()> done);

/// Buys the day's fights on a stage anew.
void resetRuinStage(int64_t stage);

}  // namespace game::campaign
