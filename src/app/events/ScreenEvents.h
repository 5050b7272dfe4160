#pragma once

#include "app/events/Event.h"

/// News of the screens themselves.
namespace game {

class Controller;

/// A screen or a scene is asked for by its name; it may still be locked.
inline constexpr Event<> SCREEN_WANTED{"screen.wanted"};

struct ScreenChange {
    Controller& screen;
};
/// A screen was put on another, or taken away.
inline constexpr Event<ScreenChange> CONTROLLER_DID_PUSH{"controller.didpush"};
inline constexpr Event<ScreenChange> CONTROLLER_DID_POP{"controller.didpop"};

}  // namespace game
