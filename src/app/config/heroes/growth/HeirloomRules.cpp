/*
 * Compares the leader's standing and holdings with what the heirloom tables ask for.
 */
#include "app/config/heroes/growth/HeirloomRules.h"

#include <algorithm>

namespace game {

std::array<bool, 5> heirloomConditions(const InheritRow& slot, const HeirloomStanding& standing) {
    const PetsOfAptitude& pets = slot.Target_4.getpet;
    const auto good = std::count_if(standing.aptitudes.begin(), standing.aptitudes.end(),
                                    [&](int aptitude) { return aptitude >= pets.aptitude; });
    // A lower rank is better, so 0 for "none" would pass any limit if it weren't ruled out first.
    const bool ranked = standing.pvprank > 0 && standing.pvprank <= slot.Target_3.pvprank;
    return {standing.rolelevel >= slot.Target_1.rolelevel, standing.star >= slot.Target_2.star,
            ranked, good >= pets.count, standing.parklv >= slot.Target_5.parklv};
}

int enchantTimes(const Inherit_UpgradeRow& way, const Holdings& held) {
    int64_t times = 10;
    for (const ItemCount& material : way.ITEM)
        times = std::min(times, held(material.id) / material.count);
    return times > 0 ? int(times) : 10;
}

}  // namespace game
