#pragma once

#include <cstdint>
#include <string>

namespace game {

struct RoleLookUp {
    std::string username;
    std::string nickname = {};
    int64_t petid = 0;  ///< 0 for the leader
};
/// Opens the panel of a player's leader or pet, only to look at. Another player's is asked for
/// first.
void showRoleAttri(const RoleLookUp& whom);

}  // namespace game
