#pragma once

#include "app/model/heroes/Account.h"

namespace pb {
class GetRoleBaseResp;
class GetRolePetResp;
}  // namespace pb

namespace game {

/// What comes with another player's leader or pet, for `calc_role_attrib`. Where a reply has no
/// heirlooms, the player's own stand in.
Account parseAccount(const pb::GetRoleBaseResp& reply);
Account parseAccount(const pb::GetRolePetResp& reply);

}  // namespace game
