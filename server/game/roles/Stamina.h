#pragma once

namespace server {

class Role;

/// Brings back the stamina of the time that has passed. `Trade` does so by itself.
void recoverStamina(Role& role);

}  // namespace server
