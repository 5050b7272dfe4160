#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/battle/Buff.h"
#include "app/config/battle/SkillRules.h"
#include "app/config/heroes/growth/SkillUpgradeRules.h"
#include "app/model/heroes/CharacterRecord.h"

/// What screens ask about the skills of the leader and of pets. A character is a row of Character,
/// owned or not, or LEADER. Rows, top levels and prices need only tables: see the two headers of
/// rules above.
namespace game::skill {

// ---- A character's skills

/// The combo, or the skill of a worn destiny weapon, then the active and the passive skills.
std::vector<int64_t> getSkillList(int64_t character);
std::vector<int64_t> getReincarnatSkillList(int64_t character = LEADER);
/// The skills that a new star opens; or, for 100 plus a former level, those opened since.
std::vector<int64_t> getOpenSkill(int64_t character, int step = 0);
/// Null while it isn't learned.
const Learned* getSkill(int64_t skill, int64_t character);
/// The character's own combo, whatever weapon it wears.
std::optional<int64_t> getNormalComboID(int64_t character);
bool checkIsCombo(int64_t character, int64_t skill);
/// Whether a skill of the leader's list, counted from 1, lags behind the leader's level.
bool checkLvlUp(int position = 1);

// ---- Texts. They throw for a skill without a row; its id stands in for a missing text.

std::string getSkillCName(int64_t skill);
std::string getSkillDes(int64_t skill);
std::string getSkillTypeCName(int64_t skill);
/// What a star does for the skill, with its figure.
std::string starEffect(const SkillRow& skill, const StarText& effect);

// ---- Values

/// With the stars of the character, if the player has it.
SkillValues getSkillAttri(int64_t skill, int64_t character = 0);

/// What the next level adds, which is the same at every level and star.
struct Improvement {
    double ia = 0, ip = 0;    ///< amount and percent of the main effect
    double eia = 0, eip = 0;  ///< of the extra effect
};
Improvement getSkillImprove(int64_t skill);
/// The same in up to four lines.
std::vector<std::string> getSkillAdd(int64_t skill);

// ---- Marks: the states that one skill leaves on its target and another one exploits

enum class MarkKind { INFLICTS = 1, EXPLOITS = 2 };
std::vector<BuffType> getSkillMark(int64_t skill, MarkKind kind);
/// Over all skills of a character, each mark once.
std::vector<BuffType> getSkillMarkAll(int64_t character, MarkKind kind);
/// 1 for weakness, 2 for fear, 0 for what is no mark.
int getSkillMarkImage(BuffType mark);
/// Marks go by their pictures alone.
inline std::string getSKillMarkCName(BuffType) { return {}; }

}  // namespace game::skill
