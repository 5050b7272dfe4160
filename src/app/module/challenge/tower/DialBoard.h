#pragma once

#include <functional>

#include "app/extension/mvc/View.h"

namespace game::tower {

/// The eight towers on a ring, which the player turns until one stands at the pointer on its right.
/// Its position is the ring's centre.
class DialBoard : public View {
public:
    DialBoard();

    /// At once. Below 1 stands for the highest tower that is open.
    void select(int level);
    int selected() const { return selected_; }
    std::function<void(int level)> onSelected = [](int) {};

private:
    engine::Node& item(int level) const;
    void place();
    void onItem(int level, engine::TouchPhase phase, const engine::Touch& touch);
    void snapTo(int level);
    void endSnap();

    double firstAngle_ = 0;  ///< degrees, at rest
    double angleDelta_ = 0;  ///< while it is dragged or snaps
    int selected_ = 1;
    int selectedBefore_ = 1;  ///< the present touch
    bool dragged_ = false;
    int snapTarget_ = 1;
    engine::ActionId snap_;
};

}  // namespace game::tower
