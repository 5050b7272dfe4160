#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "app/config/heroes/Units.h"

namespace game {

enum class SkillType {
    NORMAL = 1,
    ACTIVE = 2,
    COMBO = 3,
    MANUAL = 4,
    FOLLOW = 5,
    PASSIVE = 6,
};

/// Special behaviour of an active skill, or what sets a passive one off, with two parameters.
struct SkillExt {
    enum Active { PLAIN = 0, CHANNEL = 1, DASH = 2, BLINK = 3, ZONE = 5, CHARGE = 14 };
    enum Trigger {
        ALWAYS = 0,       ///< its buffs are attributes, nothing happens in battle
        LIFE_FALLS = 6,   ///< whose (1 own, 2 friends', 3 enemies'), below how many percent
        NORMAL_HITS = 7,  ///< every first-th hit of the normal attack; so the next ones
        HITS_TAKEN = 8,
        CRITICAL_HITS = 9,
        CRITICAL_HITS_TAKEN = 10,
        COMBO_HITS = 11,  ///< whose (1 own, 2 friends'), every second-th
        SECONDS = 12,
        HEALS_TAKEN = 13,
        HITS = 17,
    };
    int kind = 0;
    double first = 0;
    double second = 0;
    PARTS(SkillExt, kind, first, second)
};

/// How a skill shows, and whether it flies.
enum class SkillScript {
    PROJECTILE = 1,
    IMMEDIATE = 2,
    DURATIVE = 3,  ///< the player drags a manual skill to its point
    ROBBERY = 4,   ///< a projectile that brings something back
    UNSEEN = 5,
    PROP = 6,  ///< the combo throws something
    UNSEEN_TOO = 7,
    SEEKING = 8  ///< looks for its target in every lane
};

enum class DamageKind {
    NONE = 0,
    PHYSICAL = 1,
    MAGICAL = 2,
    FIXED = 3,
    HEAL_BY_ATTACK = 4,
    HEAL_BY_LIFE = 5
};
struct Damage {
    DamageKind kind = DamageKind::NONE;
    double flat = 0;
    double percent = 0;
    PARTS(Damage, kind, flat, percent)
};

/// Whom a skill reaches. The meaning of the parameters depends on the kind.
struct SkillRange {
    enum Side { FRIENDS = 1, ENEMIES = 2 };
    enum Kind {
        TARGET = 1,
        AROUND_TARGET = 2,  ///< width and height of an ellipse
        LANE = 3,
        SELF = 5,
        ALL = 7,
        WEAKEST = 8,         ///< how many
        HEALTHIEST = 9,      ///< how many
        CARRYING_BUFF = 10,  ///< buff id, how many
        FURTHEST = 11,
        AHEAD = 12,          ///< length and height of a box before the caster
        BEFORE_TARGET = 13,  ///< length and height of a box
        RANDOM = 14,         ///< how many
        AROUND_POINT = 15,   ///< width and height of an ellipse
        JOBS = 16,           ///< the jobs
        REARMOST = 17,
        GIVEN = 18,       ///< the unit that set a passive skill off
        BOTH_SIDES = 19,  ///< length and height of a box before and behind the caster
        GIVEN_TOO = 20,
    };
    int side = ENEMIES;
    int kind = TARGET;
    std::vector<int64_t> limits;
};

/// A buff that a skill puts on those it hits. The stars are the caster's.
struct BuffEntry {
    int64_t id = 0;
    double chance = 100;             ///< percent
    double delay = 0;                ///< tenths of a second
    std::vector<int> stars;          ///< each reached raises its star level; none, no buff
    std::vector<int> longerStars;    ///< each reached makes it last longer
    std::vector<int> likelierStars;  ///< each reached makes it likelier
    PARTS(BuffEntry, id, chance, delay, stars, longerStars, likelierStars)
};

/// A skill that hangs off another.
struct FollowSkill {
    enum Link { AFTER = 1, REPLACES = 2, AFTER_KILL = 3 };
    int64_t id = 0;
    std::string action;
    int link = AFTER;
    PARTS(FollowSkill, id, action, link)
};

/// The hits of a skill in time, in hundredths of a second.
struct HitTimes {
    std::vector<double> phases;   ///< a hit at the end of each but the last
    std::vector<double> special;  ///< how long a manual skill holds the battle; then zone or leap
    PARTS(HitTimes, phases, special)
};

/// Effect files of one phase of a skill, 0 for none.
struct EffectFiles {
    int plain = 0;
    int additive = 0;
    std::vector<int> extra;  ///< 1 draws behind the unit; a combo's three cut-scene effects
    PARTS(EffectFiles, plain, additive, extra)
};
struct SkillEffects {
    EffectFiles cast, object, hit;
    PARTS(SkillEffects, cast, object, hit)
};

struct StarBonus {
    int star = 0;
    double bonus = 0;
    PARTS(StarBonus, star, bonus)
};

/// Words with a place for a number: a text's id, or the words themselves.
struct GainText {
    GainText(int64_t id = 0) : id(id) {}
    TextId id;
    std::string words;
    void read(const CellValue& value);
};

struct StarText {
    TextId text;
    int star = 0;
    PARTS(StarText, text, star)
};

/// Seconds, SP of a combo, and seconds before the first use.
struct SkillCost {
    double cooldown = 0;
    double sp = 0;
    double wait = 0;
    PARTS(SkillCost, cooldown, sp, wait)
};

/// What raising a skill costs: a curve of Skill_Upgrade, plain or doubled.
struct UpgradeCost {
    int type = 0;
    bool doubled = false;
    PARTS(UpgradeCost, type, doubled)
};

/// Speed of a flying effect, and where it starts as seen from the caster.
struct Flight {
    double speed = 0;  ///< 0 stands for 1000
    double ahead = 0;
    double up = 0;
    PARTS(Flight, speed, ahead, up)
};

/// One skill: whom it reaches, what it does to them and how it looks.
struct SkillRow {
    static constexpr const char* TABLE = "Skill";
    static constexpr int PARENTS_LEVEL = 10000;  ///< in Talent_Lock

    int64_t Skill_ID = 0;
    TextId Skill_Name;
    TextId Skill_Dsr;
    /// Texts for the gain of the next level: own flat and percent, then those of its extra effect.
    std::array<std::array<GainText, 2>, 2> Upgrade_Dsr;
    std::vector<StarText> Extra_Dsr;
    TextId Destiny_Dsr;  ///< as a skill of an equipment
    int ICON = 0;

    SkillType Skill_Type = SkillType::NORMAL;
    SkillExt Ext_Type;
    SkillScript Script_Type = SkillScript::IMMEDIATE;
    Damage Dam_Type;                       ///< percent × 100
    std::optional<Amount> Dam_Grow;        ///< per level, share × 10000
    std::vector<StarBonus> Star_Dam_Grow;  ///< × 10000; the last star reached counts
    std::vector<double> Skill_Value;       ///< percent of the damage of each hit
    SkillRange Skill_Range;
    std::vector<BuffEntry> Buff_ID;
    std::vector<BuffEntry> Buff_ID2;       ///< the ones that screens speak of
    std::vector<BuffEntry> Addition_Buff;  ///< the ones that talents raise
    std::vector<FollowSkill> Follow_Skill_ID;
    /// Of a chained skill: each of these stars that the caster has reached is a level, so that it
    /// stays closed below the first; nothing: level 1; PARENTS_LEVEL: the level of its parent.
    std::vector<int> Talent_Lock;
    int Skill_Star = 0;  ///< the star that opens it; above 100, the level + 100
    SkillCost Skill_Cost;
    UpgradeCost Cost_Type;
    double Skill_Sing = 0;  ///< tenths of a second
    HitTimes Action_Ani;

    Flight Trajectory;
    SkillEffects Show_Effect;
    int64_t Eff_Skill_ID = 0;  ///< the skill whose effects and icon it borrows
    double Dam_Delay = 0;      ///< tenths of a second
    double Eff_Delay = 0;      ///< tenths of a second
    double Skill_Dis = 0;
    bool Kill_Crash = false;
    int Charge = 0;
    std::array<MaybeText, 3> Voice;  ///< at the cast, unused, at the hit
    First<double> Combo_Time;        ///< unused: of a combo's cut-scene, in hundredths of a second

    // For the designers.
    std::string CN_NAME;  ///< a working name
    std::vector<double> Counter, Core_Type, Pram, REINCARNAT, Screen_Shock, Beat_Eff;  ///< unused

    COLUMNS(SkillRow, Skill_ID, Skill_Name, Skill_Dsr, Upgrade_Dsr, Extra_Dsr, Destiny_Dsr, ICON,
            Skill_Type, Ext_Type, Script_Type, Dam_Type, Dam_Grow, Star_Dam_Grow, Skill_Value,
            Skill_Range, Buff_ID, Buff_ID2, Addition_Buff, Follow_Skill_ID, Talent_Lock, Skill_Star,
            Skill_Cost, Cost_Type, Skill_Sing, Action_Ani, Trajectory, Show_Effect, Eff_Skill_ID,
            Dam_Delay, Eff_Delay, Skill_Dis, Kill_Crash, Charge, Voice, Combo_Time, CN_NAME,
            Counter, Core_Type, Pram, REINCARNAT, Screen_Shock, Beat_Eff)
};

}  // namespace game
