#pragma once

#include "app/model/RoleData.h"

namespace pb {
class OrunTouch;
class PhyPower;
class Recharge;
class VipInfo;
class VipLimits;
}  // namespace pb

namespace game {

/// With the time that is left until it is full, by the game's clock.
PhyPower parsePhyPower(const pb::PhyPower& message);
OrunTouch parseOrunTouch(const pb::OrunTouch& message);

/// The player's own, which the tables end with.
int parseVipLevel(int64_t level);
/// Posts UPDATE_VIP.
void parseVipInfo(const pb::VipInfo& message);
/// What the VIP level allows in a day.
void parseVipRsync(const pb::VipLimits& limits);
/// Purchases for money, which join those known already.
void parseRecharge(const pb::Recharge& message);

}  // namespace game
