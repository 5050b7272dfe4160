#pragma once

#include <vector>

#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"

/// Which skills a character has, when they open, and what screens say that they do.
namespace game {

/// Throws when the skill has no row.
const SkillRow& getSkillCfg(const Tables& tables, int64_t skill);

// ---- Whose they are

/// A `Skill_Star` above this is no star, but this plus the level that opens the skill.
constexpr int SKILL_STAR_LEVELS = 100;

/// The combo, or the destiny skill in its place, then the active skills, then the passive ones.
std::vector<int64_t> skillsOf(const CharacterRow& character, int64_t destiny = 0);
std::vector<int64_t> rebirthSkillsOf(const CharacterRow& character);
std::vector<int64_t> skillsOpenedByStar(const CharacterRow& character, int star);
/// Those of the skills that open on the way from one level of the character to another.
std::vector<int64_t> skillsOpenedByLevels(const Tables& tables, std::vector<int64_t> skills,
                                          int from, int to);

/// The greater form of a combo, which a destiny weapon lends, has the id of the plain one and so
/// much more.
constexpr int64_t GREATER_COMBO = 4'000'000;

// ---- What they do

/// What a skill's main effect and its extra effect are worth. None of them is negative.
struct SkillValues {
    double ba = 0, bp = 0;    ///< amount and percent at level 1
    double ga = 0, gp = 0;    ///< what each further level adds
    double eba = 0, ebp = 0;  ///< the same of the extra effect
    double ega = 0, egp = 0;
    bool operator==(const SkillValues&) const = default;
};
/// In the hands of somebody with so many stars.
SkillValues skillValues(const Tables& tables, const SkillRow& skill, int star);
/// By how much reaching a star raises the skill's buff: percent of its strength or chance, or the
/// seconds that it lasts.
double starGain(const Tables& tables, const SkillRow& skill, int star);

}  // namespace game
