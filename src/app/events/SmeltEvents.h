#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News from the smelter.
namespace game {

/// Cards were melted into dust.
inline constexpr Event<> SMELT_CARD_SUCCESS{"smelt.card.success", channel::GLOBAL};

}  // namespace game
