#pragma once

#include <optional>
#include <vector>

#include "app/model/RoleData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/heroes/AttrBonus.h"
#include "app/model/heroes/InheritList.h"

namespace game {

/// What a hero or pet owes to its player. Empty for those who belong to nobody.
struct Account {
    AttrBonus attr_bonus;            ///< the total of achievements and collections
    std::optional<RoleGuild> group;  ///< needed by whoever wears an artifact
    std::vector<InheritRecord> inherit_list;
    int total_pray_time = 0;            ///< the couple's blessings; 0 unless married
    std::vector<CardRecord> card_list;  ///< at least the cards that are in the equipment
};

}  // namespace game
