#pragma once

#include "app/config/heroes/growth/Inherit.h"
#include "app/config/heroes/growth/Inherit_Upgrade.h"

/// When a heirloom awakens, and how often it can be enchanted.
namespace game {

/// What the conditions of the slots look at.
struct HeirloomStanding {
    int rolelevel = 0;
    int star = 0;
    int pvprank = 0;  ///< the best ever held, 0 for none
    int parklv = 0;
    std::vector<int> aptitudes;  ///< of the pets
};
/// Which of the five conditions are met, in the order of the columns.
std::array<bool, 5> heirloomConditions(const InheritRow& slot, const HeirloomStanding& standing);

/// How often "ten times" enchants: as often as the materials last. When they don't last for once,
/// it stays ten, and asking for the materials fails.
int enchantTimes(const Inherit_UpgradeRow& way, const Holdings& held);

}  // namespace game
