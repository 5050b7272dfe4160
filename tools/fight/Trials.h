#pragma once

#include <map>

#include "app/combat/Setups.h"
#include "app/config/battle/BattleType.h"
#include "server/game/World.h"

namespace game::combat {

/// Fights stages with teams that have what the game has given by their level: pets of the usual
/// summons, trained as the local server does. They play on auto; in the tutorial they tap whatever
/// is ready.
class Trials {
public:
    /// What a fight is part of.
    struct Terms {
        BattleType type = BattleType::PVE;  ///< gives its time, and who takes part
        std::vector<Wounds> wounds;         ///< from the fights before
        bool keepFrames = false;
    };
    struct Fought {
        std::unique_ptr<Simulation> fight;
        Winner winner = Winner::NONE;
        double seconds = 0;  ///< of all rounds
        int64_t power = 0;   ///< of the team

        // Of side 1.
        double damage() const;
        double life() const;  ///< the share that is left
        std::vector<Wounds> wounds() const;
    };
    /// The means of many fights.
    struct Outcome {
        double won = 0;       ///< a share
        double timedOut = 0;  ///< a share
        double seconds = 0;
        double life = 0;  ///< the share that side 1 has left
        double power = 0;
    };

    Trials();
    const Tables& tables() const { return world_.tables; }

    /// The seed chooses the luck, and one of several teams with leaders of all jobs; a team is the
    /// same one at every level.
    Fought fight(const StageRow& stage, int level, int seed, const Terms& terms);
    Outcome outcome(const StageRow& stage, int level, int seeds, int firstSeed = 1);

private:
    struct Player {
        Team team;
        int64_t power = 0;
    };
    const Player& player(int level, int seed);
    /// Three leaders without their pets.
    Team group(int level, int seed);

    server::World world_;
    std::map<int, std::vector<Player>> players_;  ///< by level
};

}  // namespace game::combat
