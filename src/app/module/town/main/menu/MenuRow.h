#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// An item of the menu is a node with the children "bg", "button" and "point", for its red point.
namespace game::town {

/// Items that unfold from the menu's hand one after the other, along a glowing line.
class MenuRow {
public:
    enum Way { LEFTWARDS, UPWARDS };
    /// The line has the children "<its name>_Image" and "<its name>_Head".
    MenuRow(engine::Node& line, Way way);

    /// At the far end.
    void add(engine::Node& item);
    /// Both answer the seconds after which it is done.
    double unfold(bool animated);
    double fold(bool animated);
    /// One of them appears in a flash in the middle of the screen and flies to its place, while the
    /// whole row moves a little apart, until it is unfolded anew.
    void reveal(engine::Node& item, std::function<void()> done);

private:
    /// The k-th item's, from 0.
    engine::Vec2 place(size_t k, double spacing) const;
    /// Ends what the last fold or unfold has begun.
    void rest();

    engine::Node &line_, &image_, &head_;
    Way way_;
    std::vector<engine::Node*> items_;
};

/// Loops one of the menu's animations in a holder, in place of the one before.
void playMenuEffect(engine::Node& holder, const std::string& name, bool twin = false);

}  // namespace game::town
