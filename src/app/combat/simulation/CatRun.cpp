/*
 * Reports the cat's progress and releases one group of friends whenever its life falls to the next
 * threshold.
 */
#include "app/combat/simulation/CatRun.h"

#include "app/combat/units/Unit.h"

namespace game::combat {

CatRun::Progress CatRun::update() {
    constexpr std::array<double, PHASES> LIFE = {90, 60, 30};
    Progress progress{boss_.targeting.move_percent()};
    if (phase_ == PHASES || boss_.HP_percent() > LIFE[phase_]) return progress;

    progress.released = reinforcements_[phase_++];
    for (Unit* unit : progress.released) {
        // Three slots share a column: slot 5 is in column 1, so it lands 150 ahead.
        const double column = std::floor((unit->slot() % 10 - 1) / 3.0);
        unit->place({boss_.position().x + column * 50 + 100, unit->position().y});
    }
    return progress;
}

}  // namespace game::combat
