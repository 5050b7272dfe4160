#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the influence war.
namespace game {

inline constexpr Event<> INFLUENCE_SIGNUP{"influence.signup", channel::INFLUENCE};
/// A box was opened.
inline constexpr Event<> INFLUENCE_FREETIMES{"influence.freetimes", channel::INFLUENCE};

}  // namespace game
