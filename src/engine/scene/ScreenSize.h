#pragma once

#include "engine/base/Geometry.h"

/// How the game fits phones of every shape. A wide one shows more at the sides; on one that is
/// narrower than the narrowest screen there are bars above and below. Where a layout's nodes go
/// then is said by their `dock`, see engine/layout/LAYOUTS.md.
namespace engine {

/// The screen's height on every phone, and the least width. Pages are made for this size.
inline constexpr Size NARROWEST_SCREEN{960, 640};

/// In points, for a window of this shape.
Size screenFor(int windowWidth, int windowHeight);
/// The part of a window that shows the screen: all of it, or with bars when the shapes differ.
Rect shownPart(Size window, Size screen);

}  // namespace engine
