#pragma once

#include <string>

namespace server {
class Role;
}

/// Where the money, things and heroes in the player's records differ from the server's, a line for
/// each; empty when they agree.
std::string differingHoldings(const server::Role& role);
