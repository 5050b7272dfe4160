#pragma once

#include "app/model/RoleSnapshot.h"

namespace pb {
class RoleBaseInfo;
class RoleSnaps;
class Snapshot;
}  // namespace pb

namespace game {

RoleSnapshot parseSnapData(const pb::Snapshot& message);
RoleBaseInfo parseRoleBaseInfo(const pb::RoleBaseInfo& role);
/// Fills the account's role slots.
void parseSnaps(const pb::RoleSnaps& message);

}  // namespace game
