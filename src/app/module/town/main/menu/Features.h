#pragma once

#include <span>

#include "app/extension/mvc/Screen.h"

namespace game::town {

/// A button of the menu's two folding rows.
struct Feature {
    const char* item;  ///< its node in the layout
    enum Row { BOTTOM, RIGHT } row;
    ScreenName screen;            ///< whose unlock is the button's
    const char* guide = nullptr;  ///< what tutorials call it
    void (*way)() = nullptr;      ///< where a tap does more than open the screen

    void open() const;
};

/// In each row from the hand outwards.
std::span<const Feature> features();

}  // namespace game::town
