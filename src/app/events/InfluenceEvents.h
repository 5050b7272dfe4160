#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the influence war.
namespace game {

inline constexpr Event<> INFLUENCE_SIGNUP{"influence.signup", channel::INFLUENCE};
/// A box was opened.
inline constexpr Event<> INFLUENCE_FREETIMES{"influence.freetimes", channel::INFLUENCE};
/// The field mines or the world mines are new.
inline constexpr Event<> INFLUENCE_FIELD{"influence.field", channel::INFLUENCE};
/// The faction's record is new, whether its level has risen or not.
inline constexpr Event<> INFLUENCE_LEVE_UP{"influence.level.up", channel::INFLUENCE};
/// The player's ore.
inline constexpr Event<> INFLUENCE_ROLE_TOTAL_MINE{"influence.role.total.mine", channel::INFLUENCE};
inline constexpr Event<> INFLUENCE_NEWBOX{"influence.newbox", channel::INFLUENCE};
inline constexpr Event<> INFLUENCE_LOG{"influence.log", channel::INFLUENCE};

}  // namespace game
