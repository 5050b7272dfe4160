#pragma once

#include "engine/base/Color.h"

namespace game {

/// The colour of a quality or grade, from 1 white to 7 gold; white for any other.
constexpr engine::Color qualityColor(int quality) {
    constexpr engine::Color COLORS[] = {{255, 255, 255}, {138, 255, 83}, {50, 132, 246},
                                        {170, 90, 255},  {251, 135, 40}, {253, 66, 66},
                                        {234, 192, 106}};
    return quality >= 1 && quality <= 7 ? COLORS[quality - 1] : engine::WHITE;
}

}  // namespace game
