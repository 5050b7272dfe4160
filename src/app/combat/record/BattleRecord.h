#pragma once

#include <array>
#include <deque>
#include <string>

#include "app/combat/record/Actions.h"

namespace game::combat {

enum class UnitType {
    LEADER = 1,
    PET = 2,
    MONSTER = 3,
    BOSS = 4,
    SUPPORT = 5,  ///< a monster that the stage lends to the player
    EVENT = 6,    ///< waits unseen until the story brings it in
    CAT_RUN = 7,  ///< waits unseen until the running cat is hurt
};
/// Heroes are rows of Character, all others rows of Monster.
constexpr bool isCharacter(UnitType type) { return type < UnitType::MONSTER; }

enum class Winner {
    NONE = 0,  ///< the round goes on
    SIDE_1 = 1,
    SIDE_2 = 2,   ///< also when the time is up
    TIME_OUT = 3  ///< in group and influence fights
};

/// A unit as it enters the battle, and what has become of it.
struct Preview {
    struct Skill {
        enum Type { ACTIVE = 2, COMBO = 3 };
        int skill_type = ACTIVE;
        int64_t skill_id = 0;
        double cd_init = 0;  ///< how much of the cooldown has run at the start
        double cd_total = 0;
        bool operator==(const Skill&) const = default;
    };
    /// The one skill whose replacement is listed too, right behind it.
    static constexpr int64_t REPLACED_SKILL = 22010010, REPLACING_SKILL = 26010005;

    int guid = 0;
    int64_t id = 0;
    UnitType type = UnitType::MONSTER;
    double max_hp = 0;
    double comming_hp = 0;  ///< at the start; a unit without any gets no view
    double left_hp = 0;
    double hit_value = 0;  ///< the damage that it has dealt
    double att_sp = 0;     ///< milliseconds between attacks
    double mv_sp = 0;      ///< speed, times 1000
    double init_sp = 0;
    double left_sp = 0;
    double att_range = 0;
    int64_t combo = 0;  ///< its combo skill, 0 for none
    std::vector<int64_t> skill_list;
    std::vector<Skill> skill_list_new;
    std::vector<int64_t> equip_list;
    int64_t power = 0;
    bool isSelf = false;  ///< the player's own leader, in a streamed battle
    bool operator==(const Preview&) const = default;
};

struct SpPool {
    double cur = 0;
    double max = 0;
    double recover = 0;  ///< per second
    bool operator==(const SpPool&) const = default;
};

struct Result {
    Winner winner = Winner::NONE;  ///< of the last round that was fought
    std::array<double, 2> hit{};   ///< the life that side 1 has taken, and side 2
    std::optional<SpPool> SP;
    std::vector<std::string> guid;      ///< user names of the two players, in the server's records
    std::vector<std::string> nickname;  ///< and their nicknames
    bool operator==(const Result&) const = default;
};

/// What happened in one step, or in one combo between two steps.
struct Frame {
    std::vector<Action> action_list;
    bool operator==(const Frame&) const = default;
};

struct Round {
    std::deque<Frame> frame_list;  ///< none when the round wasn't fought
    bool operator==(const Round&) const = default;
};

/// How often the player's units used their manual skills and combos in a stage.
struct SkillUses {
    struct Count {
        int64_t id = 0;
        int num = 0;
        bool operator==(const Count&) const = default;
    };
    struct Role {
        int guid = 0;
        int64_t id = 0;
        double cur_hp = 0;
        std::vector<Count> skill_list;
        bool operator==(const Role&) const = default;
    };
    int64_t stage_id = 0;
    std::vector<Role> role_list;
    bool operator==(const SkillUses&) const = default;
};

/// The record of a battle: who took part, what they did, and who won.
struct BattleRecord {
    std::vector<Preview> preview;
    std::vector<Round> rcd;
    Result result;
    std::optional<SkillUses> ext_log;
    bool operator==(const BattleRecord&) const = default;
};

}  // namespace game::combat
