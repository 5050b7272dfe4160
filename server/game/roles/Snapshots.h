#pragma once

#include "proto/eden.pb.h"
#include "proto/snapshot.pb.h"
#include "server/game/Role.h"

/// A role as other players see it.
namespace server {

/// Whether he can be asked to come along now, as made-up players always can.
inline bool isAround(const Role& role) { return role.online() || role.madeUp(); }

pb::Snapshot snapshotOf(const Role& role);
/// The snapshot with the user name, for rankings.
pb::RoleBaseInfo baseInfoOf(const Role& role);
/// Of a fight against a boss that many share.
pb::BossBlow blowOf(const Role& role, int64_t damage);
/// The pets of a formation in short.
google::protobuf::RepeatedPtrField<pb::ZhenxingPet> petsOf(const Role& role,
                                                           const pb::Zhenxing& formation);

}  // namespace server
