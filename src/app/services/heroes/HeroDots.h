#pragma once

#include "app/model/heroes/CharacterRecord.h"

/// Whether the leader or a pet can grow right now, for the dots on the way there.
namespace game {

/// The next quality step or star can be had. A character is a row of Character, or LEADER.
bool canGrow(int64_t character);
/// That, or better equipment.
bool canImprove(const CharacterRecord& character);

/// The next star, or with all stars the awakening.
bool checkImproveStarUp(int64_t character);
bool checkImproveAwake(const CharacterRecord& character);

/// The task between two forms of the leader's calling.
enum class JobTaskState { NONE = -1, UNDONE = 0, DONE = 1 };
JobTaskState checkImproveChangeJob();

/// The leader has all that the first rebirth asks for.
bool checkIsReincarnat();

}  // namespace game
