#pragma once

#include "monkey/Whim.h"

namespace server {
class Role;
}

/// Puts a new role into the middle of things, on the server: with a trained team, friends, mails
/// and a high VIP level; in a guild, a competition's team and an influence war; with a partner, or
/// with a proposal and an invitation to a wedding. No two lives are the same.
void beginLife(server::Role& role, Whim& whim);
