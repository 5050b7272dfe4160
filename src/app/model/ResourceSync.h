#pragma once

#include <array>
#include <vector>

#include "app/model/CardListData.h"
#include "app/model/CharacterRecord.h"
#include "app/model/EquipRecord.h"
#include "app/model/ItemListData.h"

namespace pb {
class ResourceSync;
}

namespace game {

/// What a reply has taken from the player or given.
struct ResourceChange {
    std::vector<ItemData> items;
    std::vector<EquipRecord> equips;
    std::vector<CardRecord> cards;
    std::vector<CharacterRecord> pets;
    int64_t zcoin = 0;
    int64_t diamond = 0;
    int64_t dkp = 0;
    int64_t phypower = 0;
    int64_t petexp = 0;
    int64_t roleexp = 0;
};
struct ResourceSummary {
    ResourceChange costs;
    ResourceChange gets;
    std::array<int64_t, 10> exp{};  ///< of the leader and the party; below 0 for a cost
};

/// Applies the `rsync` of a reply to the player's records: nearly every reply that costs or gives
/// something has one. Stamina is shown after the delay.
ResourceSummary syncGeneral(const pb::ResourceSync& sync, double phy_delay = 0);

}  // namespace game
