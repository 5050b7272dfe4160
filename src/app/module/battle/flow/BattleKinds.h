#pragma once

#include <memory>

#include "app/combat/Fight.h"
#include "app/manager/BattleSwitch.h"
#include "app/module/battle/Options.h"

namespace game {
struct StageRow;
}

namespace game::battle {

/// One battle, from the wish to fight it to the way back.
struct Battle {
    BattleType type = {};
    BattleArgsPtr args;

    /// Takes the player to where the fight began.
    void wayBack(LoseChoice choice = LoseChoice::CLOSE) const;
};

using LineUp = std::vector<int64_t>;

/// All that differs from one battle type to another.
struct BattleKind {
    enum Family {
        SIMULATED,  ///< fought here, by the player
        REPLAYED,   ///< the server has decided it
        STREAMED,   ///< the server sends it frame by frame
    };
    enum Field { STILL, SCROLLING };
    enum Overlay { NO_OVERLAY, DAMAGE, GROUP };

    BattleType type;
    Family family;
    Field field;
    Overlay overlay;
    void (*enter)(const Battle&, const LineUp&);
    std::unique_ptr<combat::Fight> (*setUp)(const Battle&, const combat::FightContext&,
                                            const StageRow&);
    void (*settle)(const Battle&, const combat::BattleRecord&);
    void (*wayBack)(const BattleArgs&, LoseChoice);
};

/// Throws at a type that isn't one.
const BattleKind& kindOf(BattleType type);

}  // namespace game::battle
