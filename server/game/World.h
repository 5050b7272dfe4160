#pragma once

#include <array>
#include <optional>
#include <string>

#include "app/config/Character.h"
#include "app/config/Tables.h"
#include "proto/role.pb.h"

namespace server {

/// A role as the server keeps it: just as it is sent at the login.
struct Role {
    pb::RoleData data;
    int64_t created = 0, lastLogin = 0;
    int logins = 0;
};

/// An account with its three places for roles. It lives as long as the server.
struct Player {
    std::string name;
    std::string key;
    std::array<std::optional<Role>, 3> roles;
    int slot = 0;  ///< of the role that plays, from 1; 0 while none was chosen

    Role& role() { return *roles.at(size_t(slot) - 1); }
};

/// A pet as it joins.
pb::Pet newPet(const game::CharacterRow& character);

/// Somebody on the first day: a leader of one of two looks, two companions, and the first stage.
Role newRole(const game::Tables& tables, const std::string& account, const std::string& nickname,
             int look, int64_t now);

/// The leader takes up another calling, and begins with its skills.
void become(pb::Leader& leader, const game::CharacterRow& character);
/// How often the role's VIP level lets it buy stamina and coins in a day.
void allowPurchases(const game::Tables& tables, pb::RoleData& role);
/// Brings back the stamina of the time that has passed.
void recover(pb::PhyPower& stamina, int64_t now);

}  // namespace server
