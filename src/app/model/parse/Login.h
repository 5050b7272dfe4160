#pragma once

namespace pb {
class LoginResp;
class RoleData;
}  // namespace pb

namespace game {

/// Fills the player's records with what the answer to a login, or to the choice or making of a
/// role, carries. Posts LOGIN_DATA, for services that keep something of their own.
void readLogin(const pb::LoginResp& resp);

/// The whole player. What is in the records already stays where the message says nothing of it.
void parseRoleData(const pb::RoleData& message);

}  // namespace game
