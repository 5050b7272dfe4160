#pragma once

#include "app/utils/Cooldown.h"

namespace game {

/// The player's chats (`ixo.chat`).
class ChatManager {
public:
    Cooldown sendTimeLimit{5};  ///< between two messages to the world
};

}  // namespace game
