#pragma once

#include <array>
#include <cstdint>

#include "app/config/Const.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/heroes/growth/SkillUpgradeRules.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/model/heroes/CharacterRecord.h"

/// What the next step of a hero's growth takes, and whether it can be taken. Screens, red points
/// and the local server all ask here, so that what is shown is what is charged.
namespace game {

struct CharacterRow;

/// The sum over all talents.
int talentLevels(const CharacterRecord& hero);

// ---- Levels of pets

struct LevelPlan {
    enum Stop { NONE = 0, POOL = 1, TOP = 2, LEADER_LEVEL = 3 };
    int64_t cost = 0;     ///< from the pool
    LevelAndExp reached;  ///< the level since the last rebirth
    Stop stop = NONE;     ///< why nothing at all can be spent
};
/// Whole levels, as many as are wished for and the pool pays. At the leader's level a pet is filled
/// to one point below the next.
LevelPlan planPetLevels(const Tables& tables, const CharacterRecord& pet,
                        const CharacterRecord& leader, int64_t pool, int levels);

// ---- Awakening

constexpr int AWAKENING_KINDS = 4;

/// With all stars and enough aptitude, awakening takes the place of the next star.
bool isPastStars(const Tables& tables, const CharacterRecord& hero);

struct AwakeningCondition {
    bool met = false;
    int tar = 0;  ///< reached; 1 or 0 for skills and quality
    int con = 0;  ///< needed
};
/// Level, skills, quality and talents.
std::array<AwakeningCondition, 4> awakeningConditions(const Tables& tables,
                                                      const CharacterRecord& hero);
bool meetsAwakening(const Tables& tables, const CharacterRecord& hero);
/// The highest level of each kind.
int topAwakening(const Tables& tables, const CharacterRecord& hero);
/// How many of the wished levels of a kind, from 1, are left and paid by so many chips.
int planAwakening(const Tables& tables, const CharacterRecord& hero, int kind, int64_t chips,
                  int levels);

// ---- Skills and talents

struct SkillQuote {
    bool locked = true;  ///< not learned, or waiting for a star or a level
    int level = 0;       ///< 0 while locked
    SkillPlan plan = {};
    int64_t material = 0;  ///< the item that a skill of the rebirth takes beside coins
};
SkillQuote quoteSkill(const Tables& tables, const CharacterRecord& hero, int leaderLevel,
                      int64_t skill, int levels, const Holdings& held);

enum class TalentStop { NONE = 0, COINS = 1, POINTS = 2, TOP = 3 };
/// What keeps a talent from its next level, its place in the tree aside.
TalentStop checkTalent(const TalentRow& talent, int level, const Holdings& held);

// ---- Rebirth

/// Pets of a lower aptitude aren't offered a rebirth.
constexpr int REBIRTH_APTITUDE = 18;

/// What the hero has of the thing that is needed, and how much that must be.
struct RebirthProgress {
    int64_t has = 0, needs = 0;
    bool met() const { return has >= needs; }
};
RebirthProgress rebirthProgress(const CharacterRecord& hero, const RebirthNeed& need,
                                const Holdings& held);
const std::vector<RebirthNeed>& rebirthNeeds(const Tables& tables, bool leader);
/// The first that isn't met; null when all are.
const RebirthNeed* missingForRebirth(const Tables& tables, const CharacterRecord& hero, bool leader,
                                     const Holdings& held);

}  // namespace game
