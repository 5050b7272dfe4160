#pragma once

namespace pb {
class PhyPower;
}

namespace server {

class Role;

/// The stamina with what the time that has passed has brought back.
pb::PhyPower recovered(const Role& role);
/// Keeps it. `Trade` does so by itself.
void recoverStamina(Role& role);

}  // namespace server
