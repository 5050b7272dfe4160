/*
 * Picks a screen size in points from the window's shape, then centres that screen in the window.
 */
#include "engine/scene/ScreenSize.h"

#include <algorithm>
#include <cmath>

namespace engine {

Size screenFor(int windowWidth, int windowHeight) {
    const double height = NARROWEST_SCREEN.height;
    // A 2400 x 1080 window gives 640 * 2400 / 1080, rounded to 1422; 1024 x 768 gives 853 and is
    // held at 960.
    return {std::max(NARROWEST_SCREEN.width, std::round(height * windowWidth / windowHeight)),
            height};
}

Rect shownPart(Size window, Size screen) {
    const double scale = std::min(window.width / screen.width, window.height / screen.height);
    // A rounding of the width must not leave a line at the side.
    const auto filled = [scale](double length, double room) {
        // 1422 points at scale 1.6875 make 2399.6, within one point of 2400, so the whole 2400 is
        // used.
        return std::abs(length * scale - room) <= scale ? room : length * scale;
    };
    const double width = filled(screen.width, window.width);
    const double height = filled(screen.height, window.height);
    return {std::round((window.width - width) / 2), std::round((window.height - height) / 2),
            std::round(width), std::round(height)};
}

}  // namespace engine
