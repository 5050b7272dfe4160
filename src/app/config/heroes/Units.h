#pragma once

#include <string>

#include "app/config/table/Values.h"

/// What the tables of characters, monsters and skills have in common.
namespace game {

enum class Job { GENERAL, WARRIOR, MAGE, THIEF, MINISTER, ARCHER };

/// What a figure is: it decides the view that shows it and whether it wears hats and wings.
enum class AiType { PLAIN = 0, LEADER = 1, FIGHTER = 2, ACTOR = 3, IDLE = 4 };

/// A lane-bound unit keeps to its lane and prefers the enemies in it.
enum class AttackKind { PHYSICAL_LANE = 1, PHYSICAL_FREE = 2, MAGICAL_LANE = 3, MAGICAL_FREE = 4 };
inline bool isMagical(AttackKind kind) { return kind >= AttackKind::MAGICAL_LANE; }
inline bool isLaneBound(AttackKind kind) {
    return kind == AttackKind::PHYSICAL_LANE || kind == AttackKind::MAGICAL_LANE;
}

/// A skill in the hands of a character or monster.
struct SkillEntry {
    int64_t id = 0;
    std::string action;  ///< what the body plays: "attack", "skill1" … "combo"; "" for a passive
    int percent = 0;     ///< share in the automatic choice, or chance of a passive's trigger
    int level = 1;       ///< monsters only: others learn their levels
    PARTS(SkillEntry, id, action, percent, level)
};

/// A skill or talent that somebody has learned.
struct Learned {
    int64_t id = 0;
    int level = 0;
    bool operator==(const Learned&) const = default;
};

/// A flat amount and a share of something, in the unit that the column names.
struct Amount {
    double flat = 0;
    double share = 0;
    PARTS(Amount, flat, share)
    bool operator==(const Amount&) const = default;
};

}  // namespace game
