#pragma once

#include <map>
#include <span>

#include "app/combat/Team.h"
#include "app/combat/simulation/Simulation.h"
#include "app/config/campaign/Stage.h"
#include "app/model/battle/Wounds.h"
#include "app/model/heroes/AttribCalculator.h"

/// The ways in which a simulated fight is put together. Each throws a CombatError at a missing or
/// broken row. Replays and streams begin in replay/Replay.h.
namespace game::combat {

/// Changes to units before the fight.
struct Adjustment {
    enum class Kind { ADD = 1, PERCENT = 2, SUBTRACT = 3, SET = 4 };
    struct Change {
        int attribute = 0;
        Kind type = Kind::ADD;
        double value = 0;
    };
    /// Whom they are for, beside a unit's guid. They apply in this order, a unit's own last.
    enum Key { EVERYBODY = 1, SIDE_1 = 2, ENEMIES = 3 };

    std::vector<Change> changes;
    std::optional<double> hp;  ///< even above the greatest life
    std::optional<double> sp;
};

/// A step of a story that is told during a fight, as far as the set-up has to know it.
struct BattleEvent {
    struct AddedUnit {
        int pos = 0;  ///< a battle position
        int64_t monster_id = 0;
    };
    int64_t Follow = 0;  ///< the next step
    int round = 0;       ///< of its `C_Trigger`
    std::vector<AddedUnit> b_add_unit;
};
/// Finds a row of Z_Event.
using BattleEvents = std::function<std::optional<BattleEvent>(int64_t id)>;
/// Those of the shipped scripts. The tables must outlive it.
BattleEvents battleEvents(const Tables& tables);

/// What a fight carries over from before.
struct StageOptions {
    std::vector<Wounds> mychars;
    std::vector<Wounds> npc_save;
    std::vector<int64_t> buffs;  ///< of the tower: rows of Buff, for the whole side
    double max_power = 0;        ///< the player's best, for stages that follow it
    std::map<int, Adjustment> adjustments;
    BattleEvents events;  ///< without it no unit waits for the story
};

/// The player's own fight on a stage, with its story's units, its helpers or its cat run. Ruins
/// carry nothing over, and the guild's stages only their monsters' wounds.
std::unique_ptr<Simulation> create_role_list_pve(const FightContext& context, const Team& team,
                                                 const StageRow& stage, StageOptions options = {});

// The others play themselves in steps of 0.1 s, and keep their frames for a replay.

std::unique_ptr<Simulation> create_role_list_pvp(const FightContext& context, const Team& left,
                                                 const Team& right);
/// Unused.
std::unique_ptr<Simulation> create_role_list_influence_pvp(const FightContext& context,
                                                           const Team& left, const Team& right);
std::unique_ptr<Simulation> create_role_list_group_pvp(const FightContext& context,
                                                       const Team& left, const Team& right,
                                                       const StageOptions& options = {});
std::unique_ptr<Simulation> create_role_list_group_pve(const FightContext& context,
                                                       const Team& team, const StageRow& stage,
                                                       const StageOptions& options = {});
std::unique_ptr<Simulation> create_role_list_influence_pve(const FightContext& context,
                                                           const Team& team, const StageRow& stage);

/// The group battle as its server fights it, in steps of 0.1 s: each leader waits for his player's
/// taps, unless he is left to the AI.
std::unique_ptr<Simulation> create_role_list_synced(const FightContext& context, const Team& team,
                                                    const StageRow& stage);

/// A hero whose attributes a server has worked out.
struct ReadyHero {
    int guid = 0;  ///< only its slot counts
    int64_t id = 0;
    int star = 0;
    std::array<int64_t, 11> equips{};
    std::vector<Learned> skill_list;
    std::vector<AttrAmount> attrib_list;  ///< times 10000
};
/// The passive skills that a team gives to the unit who leads it.
struct TeamSkills {
    int guid = 0;
    std::vector<int64_t> skill_id;
};
/// A fight of the team competition, in steps of 0.2 s.
std::unique_ptr<Simulation> create_role_list_teamfight(const FightContext& context,
                                                       std::span<const ReadyHero> left,
                                                       std::span<const ReadyHero> right,
                                                       std::span<const TeamSkills> skills = {});

// Monsters that come and go while a fight runs. They have no preview.

Fighter& create_monster(Simulation& fight, const MonsterAttrib& monster, int guid);
/// Into the slot after the last unit of a round's wave. Unused.
Fighter& add_role(Simulation& fight, const MonsterAttrib& monster, int round, UnitView& view);
void remove_role(Simulation& fight, int guid);  ///< unused

}  // namespace game::combat
