#pragma once

#include "app/combat/record/BattleRecord.h"

namespace pb {
class BattleFrame;
class BattleRecord;
class BattleRecord_Result;
class BattleRecord_Round;
class BattleRecord_Unit;
}  // namespace pb

/// Battle records from and to their messages. Nothing is checked here: see RecordCheck.h.
namespace game::combat {

BattleRecord parsePvpRCD(const pb::BattleRecord& rcd);
/// Takes neither `left_sp` nor `power`.
Preview parsePvpRole(const pb::BattleRecord_Unit& unit);
Result parsePvpResult(const pb::BattleRecord_Result& wire);
Round parsePvpRound(const pb::BattleRecord_Round& wire);
/// An action of several parts becomes one action for each, in the order in which they are played.
Frame parsePvpFrame(const pb::BattleFrame& wire);

/// The whole record, as a server sends it.
pb::BattleRecord toMessage(const BattleRecord& record);
pb::BattleRecord_Unit toMessage(const Preview& unit);
pb::BattleFrame toMessage(const Frame& frame);
/// What the client reports of its own fights: no rounds, and no unit's equipment or skill list.
pb::BattleRecord toReport(const BattleRecord& record);

}  // namespace game::combat
