#pragma once

#include "app/module/battle/flow/BattleKinds.h"

/// Where the player goes after a battle. After a defeat some ways follow the choice that he has
/// made on the result screen.
namespace game::battle::back {

using Way = void(const BattleArgs& args, LoseChoice choice);

// To the campaign map, or to where the player had been looking for an item.
Way campaign;
/// To the stage's own place on the map, whatever has opened it.
void campaignMap(const BattleArgs& args, LoseChoice choice = LoseChoice::CLOSE);

// To the challenge hub.
Way hub, tower, hunt, devil, worldBoss;
/// With this card in front; 0 leaves it to the screen.
void toEdenGate(int index);
template <int index>
void edenGate(const BattleArgs&, LoseChoice) {
    toEdenGate(index);
}

// To the guild.
Way guildStage, guildWar;

// To the town.
Way town, arena, friends, mascot, mineAttack, mineStage, weddingBoss;

}  // namespace game::battle::back
