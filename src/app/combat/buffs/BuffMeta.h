#pragma once

#include <vector>

#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"
#include "app/config/table/Tables.h"

namespace game::combat {

/// A buff as a skill gives it: its row worked out for the skill's level and the caster's stars.
struct BuffMeta {
    struct Effect {
        int type = 0;  ///< an attribute, or a `BuffEffect::Kind`
        double value = 0;
        double percent = 0;  ///< a fraction
    };

    /// `star` is the buff's own star level, from 0.
    BuffMeta(const Tables& tables, const BuffEntry& entry, int level, int star = 0);

    int64_t id() const { return conf->Buff_ID; }
    BuffType type() const { return conf->Buff_Type; }
    /// It ticks a number of times instead of lasting a time.
    bool isCounted() const { return conf->Time_Eff.mode == Lifetime::TICKS; }
    double interval() const { return type() == BuffType::SLOW_TICKS ? 1 : 0.5; }
    /// What the kinds of buff with only one effect go by.
    Effect firstEffect() const { return effect.empty() ? Effect{} : effect.front(); }

    // The kinds that are never put on anybody, but change the hits of the skill that carries them.

    /// The kind of buff that a combo with this one uses up.
    std::optional<BuffType> usedMark() const;
    std::optional<Job> againstJob() const;
    /// The percents of life, both included, within which the target takes more.
    std::optional<Range> againstLife() const;
    bool staysOnSkill() const { return usedMark() || againstJob() || againstLife(); }

    const BuffRow* conf;
    double percent;  ///< its chance to land
    double delay;    ///< seconds before it acts
    double length;   ///< seconds, or ticks
    std::vector<Effect> effect;
};

/// How many of these rising stars somebody has reached.
int starsReached(const std::vector<int>& stars, int star);

/// The buffs that a skill of this level carries in the hands of somebody with so many stars.
std::vector<BuffMeta> buffsOf(const Tables& tables, const SkillRow& skill, int level, int star);

}  // namespace game::combat
