#pragma once

#include <span>

#include "app/combat/CombatError.h"
#include "app/combat/record/BattleRecord.h"
#include "app/config/table/Tables.h"

namespace pb {
class BattleRecord;
}

/// The check of what a server says about a fight. Whatever passes it can be shown without further
/// tests: every guid names a unit in a slot of the field, every id a row, and all numbers are sane.
namespace game::combat {

/// The text says what is wrong, for the log.
class BadRecord : public CombatError {
public:
    explicit BadRecord(const std::string& fault) : CombatError("bad battle record: " + fault) {}
};

/// Reads and checks a record that has arrived for a replay. All four throw a BadRecord.
BattleRecord receiveRecord(const Tables& tables, const pb::BattleRecord& rcd);

void checkRecord(const Tables& tables, const BattleRecord& record);
void checkPreview(const Tables& tables, std::span<const Preview> preview);
void checkFrame(const Tables& tables, std::span<const Preview> preview, const Frame& frame);

}  // namespace game::combat
