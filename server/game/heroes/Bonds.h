#pragma once

#include "server/game/Role.h"

/// Which bonds of a hero are complete, and how much stronger they make it.
namespace server {

/// The client adds nothing for a feed level by itself, so its gains travel with those of the bonds.
pb::FateList bondsOf(const Role& role, const pb::Leader& hero);
pb::FateList bondsOf(const Role& role, const pb::Pet& hero);

}  // namespace server
