#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/extension/mvc/Screen.h"
#include "app/model/ResourceSync.h"

/// What stories show, and the reward popup.
namespace game::story {

struct ShowRewardOptions {
    ResourceSummary reward;
    std::function<void()> callback;  ///< the player has seen them
};
inline constexpr Screen<ShowRewardOptions> SHOW_REWARD{"ShowReward"};

struct JobOptions {
    /// The leader has his new job. Whoever gives this closes the screen.
    std::function<void()> camplete_callback = {};
};
inline constexpr Screen<JobOptions> EVENT_JOB{"EventJob"};

struct JobConfirmOptions {
    std::string title = {}, msg = {};
    std::function<void(bool confirmed)> cb = {};
};
inline constexpr Screen<JobConfirmOptions> EVENT_JOB_CONFIRM{"EventJobConfirm"};

struct EquipOptions {
    /// So many pieces have a place.
    static constexpr int MOST = 3;

    std::vector<int64_t> equips = {172200002, 172400004, 172500005};
    int64_t cid = 10050002;                        ///< who offers them
    std::function<void(int index)> callback = {};  ///< the chosen piece, from 1
};
inline constexpr Screen<EquipOptions> EVENT_EQUIP{"EventEquip"};

}  // namespace game::story
