#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

#include "app/extension/mvc/Screen.h"

namespace pb {
class Leader;
class ResourceSync;
}  // namespace pb

/// The influence war.
namespace game::influence {

inline constexpr Screen<> INF_SIGN_UP{"InfSignUp"};
inline constexpr Screen<> INF_RANK{"InfRank"};
inline constexpr Screen<> INF_MAP{"InfMap"};
inline constexpr Screen<> INF_MY_MINE{"InfMyMine"};

struct ResultOptions {
    std::shared_ptr<const pb::ResourceSync> rsync;  ///< applied already; never null
    std::shared_ptr<const pb::Leader> leader;       ///< only after a stage that the client fought
    int64_t stageId = 0;
    int reward_type = 0;
    int64_t reward_num = 0;
    std::optional<int64_t> ob_num;  ///< ore taken
    std::function<void()> onComplete = {};
};
inline constexpr Screen<ResultOptions> INF_RESULT{"InfResult"};

}  // namespace game::influence
