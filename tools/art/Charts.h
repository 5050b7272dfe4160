#pragma once

#include <vector>

#include "Pictures.h"

/// Maps: the sea, its isles, and the ways between the places that a layout gives.
namespace art {

struct Point {
    double x = 0, y = 0;
};

/// Those of the option `places`, in the layout's points: from the bottom left.
std::vector<Point> placesOf(const Step& step);
/// Points about so far apart on the smooth way through all places, from one to the next.
std::vector<Point> wayAfter(const std::vector<Point>& places, size_t place, double apart);

}  // namespace art
