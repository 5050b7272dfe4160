/*
 * Makes the world boss's life values available through the registry.
 */
#include "app/services/WBDamageManager.h"

#include "app/Service.h"

namespace game {

const Service wbdmgService{&Registry::wbdmg};

}  // namespace game
