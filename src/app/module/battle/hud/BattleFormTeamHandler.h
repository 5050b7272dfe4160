#pragma once

#include <cstdint>
#include <optional>

#include "app/combat/Field.h"

/// What the player tells the server during a group battle. Only a refusal is heard of the replies.
namespace game::battle::BattleFormTeamHandler {

/// He is ready for the round.
void sendLoaded();
constexpr int COMBO = 0;
/// The leader's skill, 1 to 3, or his COMBO.
void sendSkill(int index, std::optional<combat::Point> aim = {});
void sendChat(int64_t text);

}  // namespace game::battle::BattleFormTeamHandler
