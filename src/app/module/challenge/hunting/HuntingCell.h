#pragma once

#include <functional>

#include "app/extension/mvc/View.h"

namespace game::hunting {

/// One level of the ladder. Levels stand left and right in turn, with a trail between them.
class HuntingCell : public View {
public:
    HuntingCell() : View("View/Hunting/HuntingCell.csb") {}

    /// As the player's record has it: passed, to be fought now, or still ahead.
    void show(int level, std::function<void()> onClick);
};

}  // namespace game::hunting
