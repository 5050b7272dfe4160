/*
 * Walks the Pos rows, which must stand in rising order of LEVEL: the last one within the leader's
 * level gives the open places, the first one beyond it the next step.
 */
#include "app/config/heroes/TeamRules.h"

#include "app/config/heroes/Pos.h"

namespace game {

OpenPlaces openPlaces(const Tables& tables, int leaderLevel) {
    OpenPlaces places;
    for (const PosRow& row : tables.all<PosRow>()) {
        if (row.LEVEL > leaderLevel) {
            places.nextLevel = row.LEVEL;
            places.nextOpen = row.Num;
            break;
        }
        places.open = row.Num;
    }
    return places;
}

}  // namespace game
