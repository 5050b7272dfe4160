#pragma once

#include "app/events/EventManager.h"

namespace game {

/// Hears what the player reaches, and tells the publisher and all statistics: logins, levels,
/// payments.
class Milestones {
public:
    Milestones();

private:
    ListenerSet listeners_;
};

}  // namespace game
