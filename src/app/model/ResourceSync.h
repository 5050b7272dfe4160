#pragma once

#include <array>
#include <vector>

#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipRecord.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/goods/RewardEntry.h"
#include "app/model/heroes/CharacterRecord.h"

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
    std::vector<RewardEntry> lists;  ///< gains as they are shown one by one, the finest first
    std::array<int64_t, 10> exp{};   ///< of the leader and the party; below 0 for a cost
};

struct SyncOptions {
    // What is left out of the list of gains, since it is shown otherwise.
    bool ignore_orun = true;
    bool ignore_roleexp = true;
    bool ignore_petexp = true;
    bool ignore_phypower = false;
    double phy_delay = 0;  ///< stamina is shown after it
};

/// Applies the `rsync` of a reply to the player's records: nearly every reply that costs or gives
/// something has one. `showRewards` shows the gains.
ResourceSummary syncGeneral(const pb::ResourceSync& message, const SyncOptions& options = {});

}  // namespace game
