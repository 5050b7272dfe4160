#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/TimeSpans.h"
#include "app/config/campaign/Stage.h"
#include "app/config/influence/Influence_World.h"
#include "app/config/table/Tables.h"

/// The influence war of the three factions.
namespace game {

constexpr int FACTIONS_AT_WAR = 3;
constexpr bool isFaction(int64_t index) { return index >= 1 && index <= FACTIONS_AT_WAR; }
/// The bases on the map, and so the players in a war.
constexpr int BASES_OF_A_FACTION = 5, BASES_AT_WAR = FACTIONS_AT_WAR * BASES_OF_A_FACTION;
/// So many field mines there are, and as many world mines.
constexpr int MINES_OF_A_KIND = 3;
/// The tables give outputs for ten minutes.
constexpr int OUTPUTS_PER_HOUR = 6;

/// Names a faction's chat room: "10012302" for faction 2 of world 123.
std::string influenceWorldId(int64_t world, int faction);

/// Whom or what an attack is aimed at.
enum class MineType { WORLD = 1, FIELD, PLAYER, OWN };

/// The rules of the world that change amounts; the first four hold on their own day only.
enum class WorldRule {
    PLUNDER = 1,
    ATTACKS = 2,
    PRODUCTION = 3,
    DONATIONS = 4,
    FAR_STRONGER = 6,   // less plunder from a much weaker target
    SUNDAY_LEADER = 7,  // more plunder from the first faction on Sundays
    LEVEL_REACHED = 9,  // only a line of the log
};
/// How much a rule of the day gives, 0 on other days.
int dayBonus(const Tables& tables, WorldRule rule, int ruleOfTheDay);

/// The last row of the levels only tells what comes next.
int topFactionLevel(const Tables& tables);
/// What makes a faction (1 to 3) special: see Influence_Upgrade.
int factionFeature(const Tables& tables, int faction);

/// The ore that a donation of kind 1 to 3 takes at a level, and the points that it uses.
int donationOre(const Tables& tables, int level, int kind);
int donationPoints(const Tables& tables, int kind);
int dailyDonationPoints(const Tables& tables, int ruleOfTheDay);

/// The stage of a field or world mine, with its guard and its output; null for an unknown mine.
const Stage_InfluenceRow* guardStageOf(const Tables& tables, int64_t mine);
/// Whether a faction of this level may attack a mine; `holder` is the faction that holds it, 0 for
/// its guard.
bool mayAttackMine(const Tables& tables, int64_t mine, int64_t holder, int64_t faction,
                   int64_t level);
/// The change of a world mine's output, in percent, by how many of them its faction and the two
/// rivals hold.
int worldMineBonus(const Tables& tables, int own, int rivals);

/// The ore per hour of the mine that a member holds.
double heldMineOutput(const Tables& tables, int64_t mine, int faction, int ruleOfTheDay,
                      int worldMineBonus);
/// The ore per hour of a member: a base for everybody, the stages taken and the mine held.
int totalOutput(const Tables& tables, int basePerHour, int faction,
                const std::vector<int64_t>& stagesTaken, double heldMine);

int freeAttacks(const Tables& tables, int ruleOfTheDay);
/// The diamonds for one more attack when all are used up; nothing when no more are sold.
std::optional<int> attackPrice(const Tables& tables, int used, int free);
/// The diamonds for the next box, 0 for a free one; nothing when there are no more.
std::optional<int> boxPrice(const Tables& tables, int opened, int free);

/// Nobody plunders a base again for so long.
constexpr int64_t PLUNDER_PROTECTION = HOUR;

struct Plunder {
    int ore = 0;
    int extra = 0;  // of faction 2
};
struct PlunderCase {
    int stock = 0;        // of the target
    int basePercent = 0;  // that is taken of it
    int faction = 0;      // of the attacker
    int levelLead = 0;    // the attacker's faction level over the target's world level
    bool sunday = false;
    bool targetLeads = false;  // the target's faction is the first in the ranking
    int ruleOfTheDay = 0;
};
Plunder plunder(const Tables& tables, const PlunderCase& attack);

/// The player's own track of mines, one after another.
std::vector<const Stage_InfluenceRow*> influenceTrack(const Tables& tables);
/// The stage after the last one taken (0 for none yet).
int64_t nextTrackStage(const Tables& tables, int64_t lastTaken);

}  // namespace game
