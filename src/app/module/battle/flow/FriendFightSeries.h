#pragma once

namespace pb {
class FriendFightReq;
}

namespace game::battle {

/// For developers: has the server decide the same friend fight fifty times, and writes who won each
/// to "ff.txt". A refusal ends it without a file.
void getFriendFightResult(const pb::FriendFightReq& request);

}  // namespace game::battle
