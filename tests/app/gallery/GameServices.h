#pragma once

namespace gallery {

/// Starts what pages need that show more than plain widgets: tables, texts, a player, and the
/// layers on which screens open.
void useGame();

}  // namespace gallery
