#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "app/extension/mvc/Screen.h"

namespace pb {
class EdenHuntFightResp;
}

/// The hunting ladder.
namespace game::hunting {

inline constexpr Screen<> HUNTING_SHOP{"HuntingShop"};

inline constexpr Screen<> HUNTING{"Hunting"};

struct ResultOptions {
    std::shared_ptr<const pb::EdenHuntFightResp> data;  ///< the screen applies `rsync` and `leader`
    int64_t stageId = 0;
    std::function<void()> onComplete = {};
};
inline constexpr Screen<ResultOptions> HUNTING_RESULT{"HuntingResult"};

}  // namespace game::hunting
