#pragma once

namespace pb {
class HeartBeatSync;
}

namespace game {

/// What the server tells with each heartbeat: the time, money, VIP, stamina, and how long the
/// mystery shop stays.
void parseDataRsyncInfo(const pb::HeartBeatSync& sync);

}  // namespace game
