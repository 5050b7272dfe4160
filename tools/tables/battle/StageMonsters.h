#pragma once

#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"

/// The monsters of a stage: who stands where, and how strong they are. What their own rows
/// (Monster) say of life and attack is multiplied by the stage's `Att_Aid`, which this finds, so
/// that the fight suits the players who come to it.
namespace game {

/// What a party of five can take, and deal in a second, at a level of its leader and with the
/// stars, quality and equipment that players have by then. All fights are measured by these two.
double partyLife(double level);
double partyDamage(double level);
/// The share of that damage which a party deals that is new at the level: what it strikes with is
/// found and paid for bit by bit, until the thirtieth. Fights that have to be won heed it.
double partyArms(double level);

/// Puts monsters into a stage, wave by wave: fighters in front, archers and mages behind them, and
/// a boss in the middle. The boss of the last wave, or else its first monster, is the stage's face.
using Waves = std::vector<std::vector<int64_t>>;
void placeMonsters(const Tables& tables, StageRow& stage, const Waves& waves);
/// The monsters of another stage, or only those of its last wave.
void copyMonsters(StageRow& stage, const StageRow& other);
void copyLastWave(StageRow& stage, const StageRow& other);
/// One boss and nobody else, where screens look for it: in the first slot.
void placeBoss(const Tables& tables, StageRow& stage, int64_t boss);
/// Friends of the player stand where monsters of their kind would.
std::vector<MonsterAtSlot> placeHelpers(const Tables& tables, const std::vector<int64_t>& helpers);

struct Strength {
    double level = 1;      // of the leader whom the fight suits
    double seconds = 26;   // that the party needs, beside the walk from wave to wave
    double danger = 0.35;  // the share of its life that it loses
    int star = 3;          // the monsters know their skills up to this star
    double arms = 1;       // the share of the party's damage that is there by then
};
/// Makes a stage's monsters, all together, as strong as the fight shall be.
void fitMonsters(const Tables& tables, StageRow& stage, const Strength& strength);
/// Has the battle bring them to a combat power of their own accord: so much, or, below 0, that many
/// percent of the player's best.
void fitPower(StageRow& stage, double power);

}  // namespace game
