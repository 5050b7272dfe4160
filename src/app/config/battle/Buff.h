#pragma once

#include <vector>

#include "app/config/heroes/Units.h"

namespace game {

enum class BuffType {
    TAUNT = 1,
    EFFECTS = 2,
    FREEZE = 3,
    BLEEDING = 4,
    POISON = 5,
    SILENCE = 6,
    PETRIFY = 7,
    STUN = 8,
    BLINDNESS = 9,
    ATTRIBUTES = 11,
    NO_PHYSICAL = 13,  ///< immune to physical skills
    NO_MAGICAL = 14,
    NO_HARM = 16,  ///< immune to every skill that deals or heals
    SP_CHANGE = 17,
    DRAIN = 18,  ///< heals by what the attack has dealt, at once; so do the next two
    DRAIN_2 = 19,
    DRAIN_3 = 20,
    FEAR = 22,
    WEAKNESS = 23,
    STRONG_ATTACKS = 24,  ///< normal attacks deal half as much again
    /// Not put on anybody: a combo that has one uses up the buff named and grows stronger.
    USES_BLEEDING = 25,
    USES_POISON = 26,
    USES_FEAR = 27,
    USES_WEAKNESS = 28,
    /// Not put on anybody: the skill deals more to warriors (31) … archers (35).
    AGAINST_JOB = 30,
    SLOW_TICKS = 36,  ///< ticks every second instead of every half
    SLOWNESS = 38,
    LIFE_STEAL = 39,
    NO_SP_GAIN = 41,
    SP_SHIELD = 42,
    BUNDLE = 100,
    /// Not put on anybody: 40LLHH deals more to targets with LL to HH percent of their life.
    AGAINST_LIFE = 400000,
    AGAINST_LIFE_END = 410000,
};

/// What a buff does: the kind is an attribute that changes (1000 more for a passive skill's share
/// of the character's own), or one of these.
struct BuffEffect {
    enum Kind {
        DAMAGE = 101,  ///< per tick; so does the next
        DAMAGE_TOO = 102,
        HEALING = 109,  ///< per tick
        SHIELD = 112,
        PHYSICAL_SHIELD = 113,
        MAGICAL_SHIELD = 114,
        DAMAGE_TAKEN = 115,
        DAMAGE_BY_CASTERS_LIFE = 118,
    };
    int kind = 0;
    Amount amount;       ///< share per mille
    int64_t member = 0;  ///< of a bundle, in place of an effect: one of its buffs
    PARTS(BuffEffect, kind, amount)
    void read(const CellValue& value);
};

/// Buffs of one group don't stand side by side: the new one stacks up to the limit, or takes the
/// place of the old when the limit is below 0.
struct StackGroup {
    int group = 0;
    int limit = 0;
    PARTS(StackGroup, group, limit)
    void read(const CellValue& value);
};

struct Lifetime {
    enum Mode { TICKS = 1, SECONDS = 3 };
    static constexpr double WHILE_SOURCE_LIVES = 10000;
    int mode = SECONDS;
    double amount = 0;
    int raise = 0;  ///< the Raise_Eff row of what stars add, 0 for none
    PARTS(Lifetime, mode, amount, raise)
};

/// The effects that a buff shows on its carrier, 0 for none.
struct BuffLook {
    int start = 0;
    int loop = 0;
    std::vector<int> tint;  ///< red, green, blue
    bool behind = false;
    PARTS(BuffLook, start, loop, tint, behind)
};

/// One buff: what a skill leaves on those it hits, for a while.
struct BuffRow {
    static constexpr const char* TABLE = "Buff";

    int64_t Buff_ID = 0;
    BuffType Buff_Type = BuffType::ATTRIBUTES;
    StackGroup Sub_Type;
    std::vector<BuffEffect> Value_Eff;
    Amount Grow_Para;  ///< per level of the skill, share per mille
    Amount Star_Grow;  ///< per star level, share per mille
    Lifetime Time_Eff;
    int Probably_Eff = 0;  ///< the Raise_Eff row that makes it likelier, 0 for none
    double Duration = 0;   ///< unused: how many seconds it shows
    BuffLook Buff_Eff;
    std::vector<int64_t> Show_Eff;  ///< buffs whose effects show in place of its own

    // For the designers.
    int Break = 0;                                     ///< unused
    int64_t Talent_1 = 0, Talent_2 = 0, Talent_3 = 0;  ///< unused

    COLUMNS(BuffRow, Buff_ID, Buff_Type, Sub_Type, Value_Eff, Grow_Para, Star_Grow, Time_Eff,
            Probably_Eff, Duration, Buff_Eff, Show_Eff, Break, Talent_1, Talent_2, Talent_3)
};

}  // namespace game
