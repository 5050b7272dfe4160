#pragma once

#include <string>

#include "app/model/arena/PvpData.h"

namespace pb {
class PvpFightRecord;
}

namespace game::pvp {

PvpData::FightRecord parseFightRecord(const pb::PvpFightRecord& message);

/// A past fight as one of its two players sees it.
struct Outcome {
    const PvpData::FightRecord::Side& own;
    const PvpData::FightRecord::Side& enemy;
    bool won = false;
    int64_t change = 0;  ///< ranks gained; below 0, lost
};
Outcome outcomeOf(const PvpData::FightRecord& record, const std::string& username);

}  // namespace game::pvp
