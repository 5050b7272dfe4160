/*
 * Answers questions about skills by joining the config tables with the character's record, and
 * keeps no state of its own. getSkillList is the base for checkLvlUp, getSkillMarkAll and the
 * level branch of getOpenSkill. Figures run from getSkillAttri through getSkillImprove to the
 * lines of getSkillAdd.
 */
#include "app/services/heroes/SkillManager.h"

#include <algorithm>
#include <stdexcept>

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/model/PlayerRules.h"
#include "engine/base/Log.h"

namespace game::skill {

namespace {

struct Mark {
    BuffType type;
    MarkKind kind;
    int image;
};
// A type may stand here only once, since markOf returns the first match. A state and its exploiter
// share a picture: FEAR and USES_FEAR both have 2.
constexpr Mark MARKS[] = {
    {BuffType::FEAR, MarkKind::INFLICTS, 2},
    {BuffType::WEAKNESS, MarkKind::INFLICTS, 1},
    {BuffType::USES_FEAR, MarkKind::EXPLOITS, 2},
    {BuffType::USES_WEAKNESS, MarkKind::EXPLOITS, 1},
};

const Mark* markOf(BuffType type) {
    const auto found = std::ranges::find(MARKS, type, &Mark::type);
    return found == std::end(MARKS) ? nullptr : found;
}

// A text id wins over words given directly. If both are missing the result is empty, and the two
// line functions below fall back to a common text.
std::string wordsOf(const GainText& text) { return text.id ? ixo.string(text.id) : text.words; }

// The skill's own words get the amount cut to a whole number, so 12.7 goes in as 12; the common
// text gets the uncut double.
std::string amountLine(const GainText& own, double amount) {
    const std::string words = wordsOf(own);
    return words.empty() ? ixo.text("common.skill_amount", amount)
                         : formatText(words, int64_t(amount));
}

// Own words get the figure with one decimal, and the percent sign is added behind the whole line,
// so the figure should come last in them.
std::string percentLine(const GainText& own, double percent) {
    const std::string words = wordsOf(own);
    return words.empty() ? ixo.text("common.skill_percent", percent)
                         : formatText(words, formatText("%.1f", percent)) + "%";
}

}  // namespace

std::vector<int64_t> getSkillList(int64_t character) {
    const CharacterRow* row = getCharacterRow(character);
    if (!row) return {};
    const CharacterRecord* record = getBaseData(character);
    // A character without a record is listed as if its destiny were 0.
    return skillsOf(*row, record ? record->destiny : 0);
}

std::vector<int64_t> getReincarnatSkillList(int64_t character) {
    const CharacterRow* row = getCharacterRow(character);
    return row ? rebirthSkillsOf(*row) : std::vector<int64_t>();
}

std::vector<int64_t> getOpenSkill(int64_t character, int step) {
    // Steps up to SKILL_STAR_LEVELS are stars; beyond that, the remainder is a former level. With
    // the bound at 100, step 130 asks for what opened between level 30 and the record's present
    // level.
    if (step <= SKILL_STAR_LEVELS) {
        const CharacterRow* row = getCharacterRow(character);
        return row ? skillsOpenedByStar(*row, step) : std::vector<int64_t>();
    }
    const CharacterRecord* record = getBaseData(character);
    if (!record) return {};
    return skillsOpenedByLevels(*ixo.data, getSkillList(character), step - SKILL_STAR_LEVELS,
                                record->level);
}

const Learned* getSkill(int64_t skill, int64_t character) {
    const CharacterRecord* record = getBaseData(character);
    return record ? record->getSkillById(skill) : nullptr;
}

std::optional<int64_t> getNormalComboID(int64_t character) {
    const CharacterRow* row = getCharacterRow(character);
    // An id of 0 in the row means that there is no combo.
    if (!row || !row->Combo_Skill.id) return {};
    return row->Combo_Skill.id;
}

// Without a combo the optional is empty and equals no id, so the answer is false even for skill 0.
bool checkIsCombo(int64_t character, int64_t skill) { return getNormalComboID(character) == skill; }

bool checkLvlUp(int position) {
    const std::vector<int64_t> skills = getSkillList(LEADER);
    // Has to come before the lookup, which uses position - 1 as an index without a check of its
    // own.
    if (position < 1 || position > int(skills.size()))
        throw std::out_of_range("can not found in skill_list");
    const Learned* learned = getSkill(skills[size_t(position - 1)], LEADER);
    // getBaseData needs no null test here: getSkill returns null without a record, so a learned
    // skill proves that there is one.
    return learned && learned->level < getBaseData(LEADER)->level;
}

std::string getSkillCName(int64_t skill) {
    return ixo.string(getSkillCfg(*ixo.data, skill).Skill_Name, std::to_string(skill));
}

std::string getSkillDes(int64_t skill) {
    return ixo.string(getSkillCfg(*ixo.data, skill).Skill_Dsr, std::to_string(skill));
}

std::string getSkillTypeCName(int64_t skill) {
    const SkillType type = getSkillCfg(*ixo.data, skill).Skill_Type;
    return ixo.text("common.skill_type_" + std::to_string(int(type)));
}

std::string starEffect(const SkillRow& skill, const StarText& effect) {
    return formatText(ixo.string(effect.text, ""), starGain(*ixo.data, skill, effect.star));
}

SkillValues getSkillAttri(int64_t skill, int64_t character) {
    const SkillRow* row = ixo.data->find<SkillRow>(skill);
    if (!row) {
        engine::logWarning("skill", "not found skill -------->" + std::to_string(skill));
        return {};
    }
    const CharacterRecord* record = getBaseData(character);
    return skillValues(*ixo.data, *row, record ? record->star : 0);
}

Improvement getSkillImprove(int64_t skill) {
    const SkillValues values = getSkillAttri(skill);
    // The order has to follow the fields of Improvement: amount and percent of the main effect,
    // then of the extra one.
    return {values.ga, values.gp, values.ega, values.egp};
}

std::vector<std::string> getSkillAdd(int64_t skill) {
    const auto& [main, extra] = getSkillCfg(*ixo.data, skill).Upgrade_Dsr;
    const Improvement gain = getSkillImprove(skill);
    std::vector<std::string> lines;
    // In both pairs of texts index 0 is for the amount and index 1 for the percent. A gain of 0
    // gives no line, so a skill that gains nothing returns an empty list.
    if (gain.ia > 0) lines.push_back(amountLine(main[0], gain.ia));
    if (gain.ip > 0) lines.push_back(percentLine(main[1], gain.ip));
    if (gain.eia > 0) lines.push_back(amountLine(extra[0], gain.eia));
    if (gain.eip > 0) lines.push_back(percentLine(extra[1], gain.eip));
    return lines;
}

std::vector<BuffType> getSkillMark(int64_t skill, MarkKind kind) {
    std::vector<BuffType> marks;
    const SkillRow* row = ixo.data->find<SkillRow>(skill);
    if (!row) return marks;
    for (const BuffEntry& entry : row->Buff_ID2) {
        const BuffRow* buff = ixo.data->find<BuffRow>(entry.id);
        const Mark* mark = buff ? markOf(buff->Buff_Type) : nullptr;
        // Entries without a buff row, or whose buff is no mark, are passed over. Repeated marks
        // stay in; getSkillMarkAll removes them.
        if (mark && mark->kind == kind) marks.push_back(mark->type);
    }
    return marks;
}

std::vector<BuffType> getSkillMarkAll(int64_t character, MarkKind kind) {
    std::vector<BuffType> marks;
    // Marks keep the order in which the skill list first brings them up.
    for (const int64_t skill : getSkillList(character))
        for (const BuffType mark : getSkillMark(skill, kind))
            if (std::ranges::count(marks, mark) == 0) marks.push_back(mark);
    return marks;
}

int getSkillMarkImage(BuffType mark) {
    const Mark* found = markOf(mark);
    return found ? found->image : 0;
}

}  // namespace game::skill
