#pragma once

#include <cstdint>
#include <optional>

#include "app/extension/mvc/Screen.h"

/// The character viewer, for developers.
namespace game::simulator {

/// What it shows.
struct SimulatorDefine {
    enum Mode { FIGURE, PET_CARD, FULL_CARD, TIMING };  ///< any other number times as well
    std::optional<int> mode = FIGURE;                   ///< without one, only the layout
    int64_t id = 10100000;                              ///< a character
    int64_t weapon = 0, wing = 0, head = 0;             ///< looks for the figure
};
inline constexpr Screen<SimulatorDefine> SIMULATOR{"Simulator"};

}  // namespace game::simulator
