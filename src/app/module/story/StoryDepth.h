#pragma once

/// The order of what stories put on the top layer. All but LOCK take taps while the UI is locked.
namespace game::story::DEPTH {

constexpr int LOCK = 8000, MOVIE = 8001, DIALOG = 8002, IMAGE = 8003, SKIP = 8004, BLACK = 8009,
              STORY = 8010, LOADING = 9999;

}  // namespace game::story::DEPTH
