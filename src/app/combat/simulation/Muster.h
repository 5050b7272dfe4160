#pragma once

#include "app/combat/Setups.h"

/// The steps by which the set-ups bring units onto the field.
namespace game::combat {

void set_player_info(Simulation& fight, const Team& team, int side, const StageOptions& options);
void create_role_list_by_attrib_list(Simulation& fight, std::span<const ReadyHero> heroes,
                                     int side);

/// The stage's waves, as strong as it asks for.
void set_player_by_stage(Simulation& fight, const StageRow& stage, const StageOptions& options);
/// The frozen units that a chain of story events will bring in.
void set_other_role_by_event(Simulation& fight, const StageRow& stage, const BattleEvents& events,
                             int64_t first);
/// The stage's helpers. One takes the place of the player's own unit of the same character.
void set_yuanzhu_by_stage(Simulation& fight, const StageRow& stage);
/// Sends the cat on its way, and hides its reinforcements.
void set_catrun_monster(Simulation& fight, const StageRow& stage);

}  // namespace game::combat
