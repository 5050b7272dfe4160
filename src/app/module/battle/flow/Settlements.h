#pragma once

#include "app/module/battle/flow/BattleKinds.h"

/// The ends of a battle: each reports the fight if it was fought here, keeps what the server
/// answers, and opens the result screen with the way back. A refusal is shown, and then the player
/// is taken back too.
namespace game::battle::settle {

using Settlement = void(const Battle& battle, const combat::BattleRecord& rcd);

// Fought here.
Settlement campaign, tower, devil, worldBoss, weddingBoss, guildStage, mineStage;
Settlement catCoin, catExp, catRun, catDiamond, catLab, mascot;
// Decided by the server.
Settlement duel, guildWar, hunt, mineAttack, group;
/// Without a result screen.
Settlement nothing;

/// Seconds for which the field of a lost group battle is seen before its result.
constexpr double GROUP_DEFEAT_DELAY = 3;

}  // namespace game::battle::settle
