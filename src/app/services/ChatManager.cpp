/*
 * Registers the player's chats with the registry, behind `ixo.chat`.
 */
#include "app/services/ChatManager.h"

#include "app/Service.h"

namespace game {

const Service service{&Registry::chat};

}  // namespace game
