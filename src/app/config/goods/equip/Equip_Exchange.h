#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A red piece of equipment that can be traded for a golden one while the exchange is open. The
/// server sends these offers with the activity.
struct Equip_ExchangeRow {
    static constexpr const char* TABLE = "Equip_Exchange";

    int ID = 0;
    int64_t Red_Equip = 0;        ///< given
    int64_t B_Equip = 0;          ///< received
    std::vector<ItemCount> Item;  ///< paid besides

    COLUMNS(Equip_ExchangeRow, ID, Red_Equip, B_Equip, Item)
};

}  // namespace game
