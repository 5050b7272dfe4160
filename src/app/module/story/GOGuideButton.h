#pragma once

#include <functional>
#include <optional>

#include "app/module/town/main/Scene.h"

namespace game::story {

/// The arrow at the edge of the town that shows where to go. A tap walks the leader there, and it
/// hides when he arrives. It must not outlive the town.
class GOGuideButton : public engine::Node {
public:
    explicit GOGuideButton(town::Scene& town);

    /// Towards a place of the road. With `doGO` a tap calls that instead of walking.
    void showGO(double x, std::function<void()> doGO = {});
    void hideGO();
    engine::Node& button() const { return *button_; }

private:
    void onClick();
    void onEnterFrame();

    town::Scene& town_;
    engine::NodePtr right_, left_, button_;
    std::optional<double> targetX_;
    std::function<void()> doGO_;
};

}  // namespace game::story
