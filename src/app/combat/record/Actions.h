#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <variant>
#include <vector>

#include "app/combat/Field.h"
#include "app/config/Facing.h"

namespace game::combat {

/// What a unit's body plays for a skill.
enum class Motion { NONE, SKILL1, SKILL2, SKILL3, ATTACK, COMBO };
/// "skill1", "skill2", "skill3", "attack" and "combo"; any other name is no motion.
Motion motionNamed(std::string_view name);
std::string_view nameOf(Motion motion);

/// The `hit_type` of a hit. A combo adds the number of marks that it used up to PLAIN or CRITICAL.
/// An immunity gives the kind of damage less 5, which may equal another code: look at the value
/// too.
struct HitType {
    enum : int {
        PLAIN = 0,
        CRITICAL = 10,
        MISS = -1,
        TICK = -2,  ///< of a buff
        IMMUNE_TO_MAGICAL = -3,
        IMMUNE_TO_PHYSICAL = -4,
        NO_DAMAGE = -5,  ///< the skill only brings buffs
    };
};

/// The things that a unit does or suffers, as the record and the views get them. Units are named by
/// their guids; places are on the strip.
namespace act {

/// Whole numbers; the target is where half a second's walk leads.
struct Move {
    double oldx = 0, newx = 0, newy = 0, tarx = 0, tary = 0;
    bool operator==(const Move&) const = default;
};
struct Target {
    int target = 0;
    bool operator==(const Target&) const = default;
};
struct Skill {
    int64_t skill_id = 0;
    int skill_idx = 0;  ///< the leader's button, 1 to 3; 0 unless the skill is a manual one
    Motion action = Motion::NONE;
    std::vector<int> tags;  ///< the units that it is aimed at, where the skill names them
    std::optional<Point> point;
    bool operator==(const Skill&) const = default;
};
/// The unit begins to cast for so many seconds; with 0 it breaks off.
struct Sing {
    double time = 0;
    bool operator==(const Sing&) const = default;
};
struct Hit {
    double value = 0;  ///< damage that got past the shields; below 0 healing
    int hit_type = HitType::PLAIN;
    int64_t skill_id = 0;  ///< 0 for a tick of a buff that the story gave
    int hitter_guid = 0;
    double cur_hp = 0;             ///< afterwards; -1 when the unit had fallen before
    int shield = 0;                ///< the kind that took part: 1 any damage, 2 physical, 3 magical
    std::optional<double> relive;  ///< the life with which the unit came back
    bool operator==(const Hit&) const = default;
};
struct Fly {
    int fly_guid = 0;
    int tag = 0;
    int64_t skill_id = 0;
    bool operator==(const Fly&) const = default;
};
struct RemoveFly {
    int guid = 0;
    bool operator==(const RemoveFly&) const = default;
};
struct Zone {
    int zone_guid = 0;
    int64_t skill_id = 0;
    double x = 0, y = 0;
    bool operator==(const Zone&) const = default;
};
struct RemoveZone {
    int guid = 0;
    bool operator==(const RemoveZone&) const = default;
};
struct AddBuff {
    int guid = 0;
    int64_t buff_id = 0;
    bool norender = false;  ///< put on by a combo: it shows when the combo's scene is over
    bool operator==(const AddBuff&) const = default;
};
struct RemoveBuff {
    int guid = 0;
    bool operator==(const RemoveBuff&) const = default;
};
struct Flip {
    Facing flip = Facing::RIGHT;
    bool operator==(const Flip&) const = default;
};
/// A leap to behind the target.
struct Flash {
    std::optional<Facing> flip;  ///< the way that it goes; none if the unit hadn't turned yet
    double x = 0, y = 0;
    bool operator==(const Flash&) const = default;
};
struct Idle {
    bool operator==(const Idle&) const = default;
};
/// Whether the unit is kept from walking, by its attack or by a control effect.
struct Busy {
    bool in_cd = false;
    bool operator==(const Busy&) const = default;
};
struct QteEnd {
    bool operator==(const QteEnd&) const = default;
};
struct SpUpdate {
    double cur = 0;
    bool operator==(const SpUpdate&) const = default;
};
struct Sync {
    double x = 0;
    bool operator==(const Sync&) const = default;
};

struct Combo {
    /// What happened to one unit.
    template <class Kind>
    struct Entry {
        int guid = 0;
        Kind what;
        bool operator==(const Entry&) const = default;
    };
    int64_t combo_skill_id = 0;
    int combo_num = 0;  ///< the combos of its side's chain before this one, 0 to 6
    std::vector<Entry<Hit>> hit_list;
    std::vector<Entry<AddBuff>> buff_list;
    std::vector<Entry<RemoveBuff>> remove_buff;  ///< the marks that it used up
    bool operator==(const Combo&) const = default;
};

/// Nothing but the action's guid: below 0, the whole seconds that are left of the round.
struct Marker {
    bool operator==(const Marker&) const = default;
};

}  // namespace act

struct Action {
    using Kind = std::variant<act::Marker, act::Move, act::Skill, act::Hit, act::Fly,
                              act::RemoveFly, act::AddBuff, act::RemoveBuff, act::Flip, act::Combo,
                              act::Sing, act::QteEnd, act::Zone, act::RemoveZone, act::Idle,
                              act::SpUpdate, act::Target, act::Sync, act::Busy, act::Flash>;
    int guid = 0;  ///< whose it is
    Kind kind;
    bool operator==(const Action&) const = default;
};

/// Writes actions into a list, or nowhere when nobody will read them. Passed by value.
class Actions {
public:
    Actions() = default;
    explicit Actions(std::vector<Action>& list) : list_(&list) {}

    template <class Kind>
    void add(int guid, const Kind& kind) const {
        if (list_) append(guid, Action::Kind(kind));
    }

private:
    void append(int guid, Action::Kind&& kind) const;

    std::vector<Action>* list_ = nullptr;
};

}  // namespace game::combat
