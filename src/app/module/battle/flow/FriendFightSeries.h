#pragma once

namespace pb {
class FriendFightReq;
}

namespace game::battle {

/// For those who balance the game: has the server fight fifty times, and writes who has won into
/// the file "ff.txt".
void getFriendFightResult(const pb::FriendFightReq& req);

}  // namespace game::battle
