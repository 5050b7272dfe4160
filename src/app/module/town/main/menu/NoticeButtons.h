#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "app/extension/mvc/View.h"
#include "app/model/TimeData.h"

namespace game::common {
class LvLabel;
}

namespace game::town {

/// The menu's buttons that come and go with the player's state: activities and offers in a row at
/// the top, notices in a column at the left.
class NoticeButtons {
public:
    /// `chosen` is called before those of the buttons open their screens that fold a guide's menu.
    NoticeButtons(View& menu, std::function<void()> chosen);
    NoticeButtons(const NoticeButtons&) = delete;

    /// Keeps them up to date until the menu leaves the scene.
    void listen();

private:
    void updateTopButtons();
    void updateActivityState();
    void updateLeftButtons();
    /// The two countdowns.
    void update();
    void showOnlineReward(int64_t remaining);
    void tap(const char* item, std::function<void()> tapped);
    /// Asks for the running activities first.
    void withActivities(std::function<void()> open);

    View& menu_;
    std::function<void()> chosen_;
    std::shared_ptr<common::LvLabel> onlineTime_, shopTime_;
    std::optional<LocalTime> counted_;  ///< the second that the countdowns show
};

}  // namespace game::town
