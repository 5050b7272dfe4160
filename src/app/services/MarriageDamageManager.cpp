/*
 * Registers the life of the wedding boss behind `ixo.mddmg`.
 */
#include "app/services/MarriageDamageManager.h"

#include "app/Service.h"

namespace game {

const Service mddmgService{&Registry::mddmg};

}  // namespace game
