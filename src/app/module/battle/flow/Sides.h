#pragma once

#include "app/module/battle/flow/BattleKinds.h"

/// Who fights against whom, and what they bring along from earlier fights. Each throws a
/// CombatError at a missing or broken row.
namespace game::battle::sides {

using SetUp = std::unique_ptr<combat::Fight>(const Battle& battle,
                                             const combat::FightContext& context,
                                             const StageRow& stage);

// The player's team against a stage's monsters.
SetUp stage, tower, devil, worldBoss, weddingBoss, guildStage, catLab;
/// The leader alone.
SetUp dream;
/// The built-in line-up.
SetUp demo;
// What the server has sent.
SetUp record, stream;

}  // namespace game::battle::sides
