#pragma once

#include <functional>

#include "app/extension/mvc/View.h"

namespace pb {
class ActivityConf;
}

namespace game::activity {

/// The cards of a new player's seven days, each claimed once and in any order.
class SevenDays : public View {
public:
    /// `claimed` is called after each claim, when the record has it.
    explicit SevenDays(std::function<void()> claimed = {});

    void showRewards(const pb::ActivityConf& conf);
    /// Draws from the record, with the first day that waits in view.
    void refresh();
    /// Asks the server for the record first.
    void fetch();

private:
    View& card(int day) const { return *cards_[size_t(day) - 1]; }
    void claim(int day);

    std::function<void()> claimed_;
    std::vector<View*> cards_;
};

}  // namespace game::activity
