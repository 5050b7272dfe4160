#pragma once

#include <memory>

#include "app/combat/CombatError.h"
#include "app/combat/buffs/BuffMeta.h"
#include "app/combat/record/Actions.h"

namespace game::combat {

class Unit;

/// A skill in the hands of a unit: its row worked out for a level and its owner's stars.
/// Reach.h says whom it reaches, Casts.h starts it, and Hits.h what it does.
struct Skill {
    /// Its times in seconds of the battle.
    struct Timeline {
        std::vector<double> att_cd;  ///< each hit, then the end
        double att_cd_2 = 0;         ///< a dash leaps
        double finish_time = 0;      ///< how long a channel repeats
        double end_time = 0;         ///< how long a zone lasts
        std::optional<double> cd1;   ///< how long a manual cast holds the battle

        int hit_num() const { return int(att_cd.size()) - 1; }
    };

    /// The bare skill, as the story lends it for one cast.
    Skill(Unit& owner, const SkillEntry& entry, int level);
    /// The skill with all that hangs off it. Starts its owner's wait for its first use.
    static std::unique_ptr<Skill> learn(Unit& owner, const SkillEntry& entry, int level);

    int64_t id() const { return conf.Skill_ID; }
    DamageKind damageKind() const { return conf.Dam_Type.kind; }
    bool isPassive() const { return conf.Skill_Type == SkillType::PASSIVE; }
    bool is(SkillExt::Active kind) const { return !isPassive() && conf.Ext_Type.kind == kind; }
    bool isProjectile() const {
        return conf.Script_Type == SkillScript::PROJECTILE ||
               conf.Script_Type == SkillScript::ROBBERY;
    }

    double get_skill_cd() const;
    bool in_cd() const;
    void startCooldown() const;
    /// How much of its cooldown has run when the battle begins.
    double initialCooldown() const { return conf.Skill_Cost.cooldown - conf.Skill_Cost.wait; }
    /// Draws a passive skill's chance.
    bool calc_percent() const;
    /// Makes it and its follow skills parts of a combo.
    void markCombo();

    /// "skill <id> <what>".
    CombatError error(const char* what) const;

    Unit& owner;
    const SkillRow& conf;
    Motion action;
    int percent;  ///< its share in its owner's choice, or the chance of a passive
    double coefficient = 0;
    double flat = 0;
    std::vector<BuffMeta> buff_list;
    Timeline per_data;

    std::vector<std::unique_ptr<Skill>> follow_skill;  ///< hit after its own last hit
    bool need_kill = false;  ///< as a combo's follow skill: only when the combo has killed
    /// A skill and the one that takes its button after use point at each other; the first owns
    /// the second.
    Skill* replace_skill = nullptr;
    std::unique_ptr<Skill> replacement;

    bool normal = false;
    bool combo = false;
    bool auto_ext_info = false;  ///< a monster's or the story's: cast without a player's aim
    int aimedAt = 0;             ///< the guid of the unit that the story aims it at
    bool fly = false;            ///< it has launched a projectile
    int kill_num = 0;            ///< of the current combo
};

}  // namespace game::combat
