#pragma once

#include <cstdint>
#include <functional>
#include <set>
#include <utility>

namespace game {

/// What a screen may have reached that a tutorial waits for; scripts name it by its number.
enum class GuideStatus {
    MAIN_MENU_OPENED = 1,
    MAIN_GO_GUIDE = 2,
    MAIN_GO_PVE = 3,
    ROLE_LEVEL_UP = 51,
    ROLE_QUALITY_UP = 52,
    ROLE_SKILL_UP = 53,
    ROLE_TALENT_UP = 54,
    PET_LEVEL_UP = 101,
    PET_STAR_UP = 102,
    EQUIP_ONEKEY_UP = 201,
    EQUIP_REFINE = 202,
    EQUIP_EQUIP = 203,
    PVE_LEVEL_READY = 300,
    PVE_MENU_POS_1 = 301,
    PVE_MENU_POS_2 = 302,
    PVE_MENU_POS_3 = 303,
    PVE_MENU_POS_4 = 304,
    PVE_MENU_POS_5 = 305,
    PVE_MENU_POS_6 = 306,
    PVE_CHAPTER_READY = 310,
    PVE_AREA_READY = 311,
    PVE_RUINS_OPEN = 312,
    PVE_POINT_READY = 313,
    PVE_PREVIEW_END = 320,
    PVP_LADDER_READY = 401,
    SHOW_REWARD = 501,
    SUMMON_EGG_FREE = 502,
    BATTLE_ROUND_1 = 601,  ///< the leader's first skill waits for a tap
    BATTLE_ROUND_2 = 602,  ///< unused
    BATTLE_ROUND_3 = 602,  ///< unused; shares the number with the one before
    COMBO_FREE = 610,
    COMBO_DAMAGE = 611,
    COMBO_READY = 612,
};

/// What a screen has reached so far, until the tutorial has seen it or the screen closes.
class GuideStatuses {
public:
    void setGuideStatus(GuideStatus status) { reached_.insert(status); }
    /// Whether it was reached; the answer is given once, unless it is kept.
    bool getGuideStatus(GuideStatus status, bool keep = false) {
        return keep ? reached_.contains(status) : reached_.erase(status) > 0;
    }
    void clearGuideStatus() {
        reached_.clear();
        callback_ = nullptr;
    }

    /// The tutorial wants to know of the next step that it has asked the player for.
    void setGuideCallback(std::function<void()> callback) {
        if (callback) callback_ = std::move(callback);
    }
    /// The player has taken it.
    void callGuideCallback() {
        if (const auto callback = std::exchange(callback_, nullptr)) callback();
    }

private:
    std::set<GuideStatus> reached_;
    std::function<void()> callback_;
};

}  // namespace game
