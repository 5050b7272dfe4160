#pragma once

namespace server {

class Role;

/// Sets the limits that follow from the leader's level and the VIP level: of stamina, of a day's
/// purchases and of resets of ruins.
void updateAllowances(Role& role);

}  // namespace server
