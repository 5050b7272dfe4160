#pragma once

#include <memory>

namespace pb {
class BattleRecord;
}

namespace game {

namespace combat {
struct BattleRecord;
}

/// Reads the record of a fight that the server has decided, to replay it. Null for one that can't
/// be shown, of which the player is told.
std::shared_ptr<combat::BattleRecord> receiveFight(const pb::BattleRecord& rcd);

}  // namespace game
