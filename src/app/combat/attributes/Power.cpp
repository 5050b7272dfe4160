/*
 * Weighs a whole attribute list into one figure of strength. `factorOf` folds the ratings and
 * defences into a multiplier, then the function below it turns both defences into life, multiplies
 * by attack and factor, and takes the root. The factor is also handed back by itself, and is 0
 * when the ratings make no sense.
 */
#include "app/combat/attributes/Power.h"

#include <algorithm>
#include <cmath>

#include "app/config/battle/CombatRules.h"

namespace game::combat {

namespace {

/// The order of the operations counts: the server rounds the same figure down.
double factorOf(const AttrList& list) {
    // The share of a hit that gets past a defence: 1 at 0, a half at 85000.
    const auto letThrough = [&](int defence) { return 1 / (list[defence] / 85000 + 1); };
    // Grows from 1 at no penetration to 1.5 at 42500, and stays below 2.
    const auto piercing = [&](int penetration) { return 2 - 1 / (1 + list[penetration] / 42500); };

    const double criticals = 1 + (list[Attrib::PHYCRI] + list[Attrib::MAGCRI]) / 100 *
                                     (0.5 + list[Attrib::CRIFORCE] / 100);
    const double exposure = letThrough(Attrib::PHYDEF) + letThrough(Attrib::MAGDEF);
    const double undodged = 1 - 0.5 * list[Attrib::DODGE] / 100;
    const double physicalCriticals = 1.4 - list[Attrib::PHY_ANTICRI] / 200;
    const double magicalCriticals = 1.4 - list[Attrib::MAG_ANTICRI] / 200;
    // Hit counts up to 5 only, where aim reaches 1 + 0.05 / 0.95, about 1.053.
    const double aim = 1 + std::min(list[Attrib::HIT] / 100, 0.05) / 0.95;
    // All four are divisors below. Two negative ones would cancel out into a believable factor, so
    // each has to be above 0.
    if (std::min({exposure, undodged, physicalCriticals, magicalCriticals}) <= 0) return 0;

    const double factor = criticals / 3.5 / exposure / 2390 / 2.5 * piercing(Attrib::BLOCK) *
                          piercing(Attrib::MAGPEN) / undodged / physicalCriticals /
                          magicalCriticals * 1.96 * aim * 10000;
    return std::isfinite(factor) && factor > 0 ? factor : 0;
}

}  // namespace

Power calc_power_by_atrib_list(const Tables& tables, const AttrList& list) {
    const double factor = factorOf(list);
    const double defence =
        10 * calc_k(tables, list[Attrib::PHYDEF]) + 10 * calc_k(tables, list[Attrib::MAGDEF]);
    const double attack = list[Attrib::PHYATT] + list[Attrib::MAGATT];
    const double square = attack * (list[Attrib::MAXHP] + defence) * factor;
    return {std::isfinite(square) && square > 0 ? std::sqrt(square) : 0, factor, defence};
}

}  // namespace game::combat
