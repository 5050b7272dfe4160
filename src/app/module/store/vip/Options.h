#pragma once

#include <optional>

#include "app/events/StoreEvents.h"
#include "app/extension/mvc/Screen.h"

/// The store and the VIP levels.
namespace game::vip {

inline constexpr Screen<> VIP_PAY{"VipPay"};
inline constexpr Screen<> VIP_UP{"VipUp"};

struct VipInfoOptions {
    std::optional<int> index;  ///< the level whose page is shown
};
inline constexpr Screen<VipInfoOptions> VIP_INFO{"VipInfo"};

struct VipRewardOptions {
    int vip_level = 1;
};
/// A level's rewards. Each claim posts UPDATE_VIP_REWARD.
inline constexpr Screen<VipRewardOptions> VIP_REWARD{"VipReward"};

}  // namespace game::vip
