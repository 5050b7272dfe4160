#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

#include "app/extension/mvc/Screen.h"
#include "app/model/influence/InfluenceRecords.h"

namespace pb {
class Leader;
class ResourceSync;
}  // namespace pb

/// The influence war.
namespace game::influence {

inline constexpr Screen<> INF_SIGN_UP{"InfSignUp"};
inline constexpr Screen<> INF_MAP{"InfMap"};
inline constexpr Screen<> INF_MY_MINE{"InfMyMine"};
inline constexpr Screen<> INF_WORLD_MINE{"InfWorldMine"};
inline constexpr Screen<> INF_RANK{"InfRank"};
inline constexpr Screen<> INF_BATTLE_LOG{"InfBattleLog"};
inline constexpr Screen<> INF_WORLD_LOG{"InfWorldLog"};

struct FieldMineOptions {
    int index = 1;  ///< in the list of field mines, from 1
};
inline constexpr Screen<FieldMineOptions> INF_FIELD_MINE{"InfFieldMine"};

struct RoleDetailOptions {
    WarTarget data = {};
    WarSnap snaps = {};
    bool compact = false;  ///< the holder of a mine: there is no attack from here
};
inline constexpr Screen<RoleDetailOptions> INF_ROLE_DETAIL{"InfRoleDetail"};

struct DonateOptions {
    std::function<void()> cb = {};  ///< a moment after a donation
};
inline constexpr Screen<DonateOptions> INF_DONATE{"InfDonate"};

struct RewardOptions {
    enum Type { BOXES = 1, RANKS } type = BOXES;
};
inline constexpr Screen<RewardOptions> INF_REWARD{"InfReward"};

/// The `reward_type` of a fight: what its result shows.
enum RewardType : int { PLUNDER = 1, PRODUCTION };

struct ResultOptions {
    std::shared_ptr<const pb::ResourceSync> rsync;  ///< applied already; never null
    std::shared_ptr<const pb::Leader> leader;       ///< only after a stage that the client fought
    int64_t stage = 0;                              ///< unused
    RewardType reward_type = {};
    int64_t reward_num = 0;
    std::optional<int64_t> ob_num;  ///< ore taken
    std::function<void()> onComplete = {};
};
inline constexpr Screen<ResultOptions> INF_RESULT{"InfResult"};

}  // namespace game::influence
