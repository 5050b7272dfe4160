#pragma once

#include <optional>

#include "app/extension/mvc/PopupBaseView.h"

namespace game::activity {

/// The next reward for time online, with the time that is left until it can be claimed.
class ActivityTimeOnline : public PopupBaseView {
    void viewDidLoad() override;
    void onEnter() override;
    void onLoginSuccess() override { showReward(); }

    /// Closes the pop-up after the last one. Of an activity that is over, there is none to show.
    void showReward();
    /// Until it can be claimed.
    int64_t secondsLeft() const;
    void updateTime();
    void claim();

    struct Offer {
        int64_t index = 0, time = 0;
    };
    std::optional<Offer> offer_;  ///< what shows, once the server has told how things stand
    std::optional<int64_t> shownSeconds_;
};

}  // namespace game::activity
