#pragma once

#include <deque>

#include "app/extension/mvc/Controller.h"
#include "app/module/story/Options.h"

namespace game::story {

/// One gained thing in a grid of rewards; hidden until it is shown.
class ShowRewardItem : public engine::Node {
public:
    explicit ShowRewardItem(const RewardEntry& entry);

    /// With motion it comes out of a light, and a pet presents itself before `done` is called.
    void show(std::function<void()> done = {}, bool motion = true);

private:
    RewardEntry entry_;
    engine::Node* icon_;
};

/// What the player has gained. Gains that come while it is open are shown next.
class ShowRewardController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void present(const ResourceSummary& reward);
    bool showAmounts(const ResourceChange& gets);
    /// Answers the height that the grid takes.
    double showItems(const std::vector<RewardEntry>& entries);
    void confirm();

    std::deque<ShowRewardOptions> waiting_;  ///< the first is the one that shows
};

}  // namespace game::story
