#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/ResourceSync.h"

namespace pb {
class EdenHuntFightResp;
}

/// The hunting ladder.
namespace game::hunting {

inline constexpr Screen<> HUNTING_SHOP{"HuntingShop"};

struct Goods {
    int64_t idx = 0;  ///< its key on the server
    ItemCount item;   ///< what one purchase gives
    std::vector<ItemCount> costs;
};
struct ConfirmOptions {
    std::optional<Goods> goodsData = {};  ///< required
};
inline constexpr Screen<ConfirmOptions> HUNTING_SHOP_CONFIRM{"HuntingShopConfirm"};

inline constexpr Screen<> HUNTING{"Hunting"};

struct ResultOptions {
    std::shared_ptr<const pb::EdenHuntFightResp> data;  ///< the screen applies its `leader`
    std::shared_ptr<const ResourceSummary> gains;       ///< applied already
    int64_t stage = 0;                                  ///< unused
    std::function<void()> onComplete = {};
};
inline constexpr Screen<ResultOptions> HUNTING_RESULT{"HuntingResult"};

}  // namespace game::hunting
