/*
 * Works out the lists of skill ids that a character owns or gains, and the figures that describe a
 * skill's effects. For the figures, a skill is reduced to a main and an extra Effect, each taken
 * from its damage, a buff in Buff_ID2 or the first skill that follows it. damageOf and buffOf
 * bring the differently scaled columns to percent, and skillValues then strips the signs. starGain
 * instead looks up what one particular star changes. Nothing is kept between calls; all data comes
 * from the tables passed in.
 */
#include "app/config/battle/SkillRules.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

#include "app/config/battle/Buff.h"
#include "app/config/battle/Raise_Eff.h"
#include "app/config/heroes/Attribute.h"

namespace game {

namespace {

using SkillColumn = std::vector<SkillEntry> CharacterRow::*;
// The order matters: skillsOpenedByStar indexes this array by star, so the first column belongs to
// star 3 and the last to star 6.
constexpr std::array<SkillColumn, 4> PASSIVES = {
    &CharacterRow::Passive_Skill_1, &CharacterRow::Passive_Skill_2, &CharacterRow::Passive_Skill_3,
    &CharacterRow::Passive_Skill_4};
constexpr std::array<SkillColumn, 4> REBIRTHS = {
    &CharacterRow::Reincarnat_Skill_1, &CharacterRow::Reincarnat_Skill_2,
    &CharacterRow::Reincarnat_Skill_3, &CharacterRow::Reincarnat_Skill_4};

void append(std::vector<int64_t>& skills, const std::vector<SkillEntry>& entries) {
    for (const SkillEntry& entry : entries) skills.push_back(entry.id);
}

/// One effect of a skill; shares are in percent.
struct Effect {
    Amount base, growth;
};

bool dealsGrowingDamage(const SkillRow& skill) {
    return skill.Dam_Type.kind != DamageKind::NONE && skill.Dam_Grow;
}

// Reads Dam_Grow without a check, so callers must first have asked dealsGrowingDamage.
Effect damageOf(const SkillRow& skill, int star) {
    double bonus = 0;
    for (const StarBonus& step : skill.Star_Dam_Grow) {
        // Stopping at the first star out of reach relies on the steps being sorted by star. With
        // steps 3 and 5 worth 500 and 1200, star 4 keeps 500, which adds 5 to the percent.
        if (step.star > star) break;
        bonus = step.bonus;
    }
    return {{skill.Dam_Type.flat, skill.Dam_Type.percent + bonus / 100},
            {skill.Dam_Grow->flat, skill.Dam_Grow->share / 100}};
}

/// How many times stars have raised a buff; -1 before the star that opens it.
int starSteps(const BuffEntry& entry, int star) {
    // The first list that isn't empty decides alone. Stars 1, 3 and 5 at star 4 count two reached,
    // so one step, since the first star opens the buff rather than raising it.
    for (const auto* stars : {&entry.stars, &entry.longerStars, &entry.likelierStars})
        if (!stars->empty())
            return int(std::ranges::count_if(*stars, [star](int at) { return at <= star; })) - 1;
    // A buff without star lists is open from the start and keeps its base values.
    return 0;
}

/// Tables have these per mille, and texts in percent.
bool isPerMille(int kind) {
    return kind == Attrib::HEALTH || kind == Attrib::HEALTH2 || kind == Attrib::ATTRIB_SKILL_CD;
}

/// The stars of a skill's first buff count for all of its buffs.
Effect buffOf(const Tables& tables, const SkillRow& skill, size_t position, int star) {
    // The caller guarantees that position lies within Buff_ID2, which also makes the front() below
    // valid. An unknown buff, or one without values, counts as zero.
    const BuffRow* buff = tables.find<BuffRow>(skill.Buff_ID2[position].id);
    if (!buff || buff->Value_Eff.empty()) return {};
    const Amount& amount = buff->Value_Eff.front().amount;
    const double unit = isPerMille(buff->Value_Eff.front().kind) ? 10 : 1;
    const int steps = starSteps(skill.Buff_ID2.front(), star);
    // Shares are per mille whatever the kind, while flat amounts are so only for some kinds. A
    // flat 50 with a star growth of 20 and two steps is 90, shown as 9 when the unit is 10.
    return {{(amount.flat + buff->Star_Grow.flat * steps) / unit,
             (amount.share + buff->Star_Grow.share * steps) / 10},
            {buff->Grow_Para.flat / unit, buff->Grow_Para.share / 10}};
}

/// What a skill does by itself: its damage, else its first buff.
std::optional<Effect> ownEffect(const Tables& tables, const SkillRow& skill, int star) {
    if (dealsGrowingDamage(skill)) return damageOf(skill, star);
    if (!skill.Buff_ID2.empty()) return buffOf(tables, skill, 0, star);
    return {};
}

// Looks one link deep: a follow skill's own effect counts, but not that of a skill following it in
// turn. A follow skill without a row gives zeros here.
Effect mainEffect(const Tables& tables, const SkillRow& skill, int star) {
    if (const auto own = ownEffect(tables, skill, star)) return *own;
    if (skill.Follow_Skill_ID.empty()) return {};
    const SkillRow* follow = tables.find<SkillRow>(skill.Follow_Skill_ID.front().id);
    return follow ? ownEffect(tables, *follow, star).value_or(Effect{}) : Effect{};
}

Effect extraEffect(const Tables& tables, const SkillRow& skill, int star) {
    constexpr int64_t UNTOLD_FOLLOW_SKILL = 26010010;
    // Skips the buff that ownEffect has already used as the main effect. When damage is the main
    // effect, the first buff is still free to be the extra one.
    const size_t nextBuff = dealsGrowingDamage(skill) ? 0 : 1;
    if (nextBuff < skill.Buff_ID2.size()) return buffOf(tables, skill, nextBuff, star);
    if (skill.Follow_Skill_ID.empty()) return {};
    // Unlike in mainEffect, a follow skill without a row throws here.
    const SkillRow& follow = getSkillCfg(tables, skill.Follow_Skill_ID.front().id);
    // A follow skill with a Talent_Lock has levels of its own, so its values aren't told as part
    // of this skill.
    if (!follow.Talent_Lock.empty() || follow.Skill_ID == UNTOLD_FOLLOW_SKILL) return {};
    return ownEffect(tables, follow, star).value_or(Effect{});
}

}  // namespace

const SkillRow& getSkillCfg(const Tables& tables, int64_t skill) {
    if (const SkillRow* row = tables.find<SkillRow>(skill)) return *row;
    throw std::runtime_error("not found in SKill_cfg:--->" + std::to_string(skill));
}

std::vector<int64_t> skillsOf(const CharacterRow& character, int64_t destiny) {
    std::vector<int64_t> skills;
    // A combo id of 0 means that there is none, and it is left out of the list.
    if (const int64_t combo = destiny ? destiny : character.Combo_Skill.id) skills.push_back(combo);
    append(skills, character.Skill_List);
    for (const SkillColumn column : PASSIVES) append(skills, character.*column);
    return skills;
}

std::vector<int64_t> rebirthSkillsOf(const CharacterRow& character) {
    std::vector<int64_t> skills;
    for (const SkillColumn column : REBIRTHS) append(skills, character.*column);
    return skills;
}

std::vector<int64_t> skillsOpenedByStar(const CharacterRow& character, int star) {
    constexpr size_t ACTIVES = 2;
    std::vector<int64_t> skills;
    if (star < 1) return skills;
    const size_t place = size_t(star - 1);
    // Stars 1 and 2 open one active skill each, by its place in Skill_List. Stars 3 to 6 each open
    // a whole passive column, and higher stars open nothing.
    if (place < ACTIVES) {
        if (place < character.Skill_List.size()) skills.push_back(character.Skill_List[place].id);
    } else if (place - ACTIVES < PASSIVES.size()) {
        append(skills, character.*PASSIVES[place - ACTIVES]);
    }
    return skills;
}

std::vector<int64_t> skillsOpenedByLevels(const Tables& tables, std::vector<int64_t> skills,
                                          int from, int to) {
    // The list is a copy, so the caller's stays whole. The range excludes from and includes to: a
    // Skill_Star of 120 means level 20, which opens going from 19 to 20 but not from 20 to 21.
    // Skills opened by a star come out at or below level 0 and drop out when from isn't negative.
    std::erase_if(skills, [&](int64_t skill) {
        const int level = getSkillCfg(tables, skill).Skill_Star - SKILL_STAR_LEVELS;
        return level <= from || level > to;
    });
    return skills;
}

SkillValues skillValues(const Tables& tables, const SkillRow& skill, int star) {
    const Effect main = mainEffect(tables, skill, star), extra = extraEffect(tables, skill, star);
    // The order follows the fields of SkillValues. Taking magnitudes lets an effect that lowers
    // something show as a positive number.
    return {std::abs(main.base.flat),    std::abs(main.base.share),   std::abs(main.growth.flat),
            std::abs(main.growth.share), std::abs(extra.base.flat),   std::abs(extra.base.share),
            std::abs(extra.growth.flat), std::abs(extra.growth.share)};
}

double starGain(const Tables& tables, const SkillRow& skill, int star) {
    constexpr double TICKS_A_SECOND = 2, HUNDREDTHS_A_SECOND = 100;
    const auto raise = [&](int row) { return tables.get<Raise_EffRow>(row).Raise; };
    // Buff_ID2 goes first, and the first entry that names exactly this star decides. Within an
    // entry, strength comes before duration and duration before chance.
    for (const auto* entries : {&skill.Buff_ID2, &skill.Buff_ID})
        for (const BuffEntry& entry : *entries) {
            const BuffRow* buff = tables.find<BuffRow>(entry.id);
            if (!buff) continue;
            const Lifetime& life = buff->Time_Eff;
            if (std::ranges::count(entry.stars, star)) return std::abs(buff->Star_Grow.share) / 10;
            // The unit of the raise depends on the buff's lifetime mode: 6 ticks make 3 seconds,
            // and 150 hundredths make 1.5.
            if (std::ranges::count(entry.longerStars, star))
                return raise(life.raise) /
                       (life.mode == Lifetime::TICKS ? TICKS_A_SECOND : HUNDREDTHS_A_SECOND);
            if (std::ranges::count(entry.likelierStars, star)) return raise(buff->Probably_Eff);
        }
    return 0;
}

}  // namespace game
