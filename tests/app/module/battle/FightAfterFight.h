#pragma once

#include "engine/debug/Counters.h"
#include "tests/app/module/battle/Fights.h"

namespace game::battle {

/// Plays the same stage again and again, to see what a fight loads late and what it leaves behind.
class FightAfterFight : public Fights<Play> {
public:
    struct Held {
        int nodes = 0, timers = 0;
        std::set<std::string> textures;
    };
    static Held held() {
        const engine::debug::Counters now = engine::debug::counters();
        Held all{.timers = now.timers};
        for (const auto& [kind, count] : now.nodes) all.nodes += count;
        for (const auto& texture : now.textures) all.textures.insert(texture.name);
        return all;
    }

    void prepare() {
        enterWithTeam(60);
        setRole("auto", "true");
        setRole("speed", "2.4");
    }

    /// With combos, and back to town. Gives the files that were loaded after its first blow.
    std::set<std::string> fightOnce() {
        const size_t visits = inTown.openings.size();
        fight(BattleType::SIMULATOR, {.stage = EASY_STAGE});
        scene().core_fight().set_sp();
        const std::set<std::string> loaded = held().textures;
        std::set<std::string> late;
        for (int i = 0; i < 200 && inTown.openings.size() == visits; ++i, frames(30))
            if (isFighting())
                std::ranges::set_difference(held().textures, loaded,
                                            std::inserter(late, late.end()));
        wait(2s);
        return late;
    }
};

}  // namespace game::battle
