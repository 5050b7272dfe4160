/*
 * Turns the arena's messages into PvpData's records, returning a ladder target but storing the
 * cup's fights directly.
 */
#include "app/model/arena/ArenaParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/pvp.pb.h"

namespace game {

PvpData::Target parseLadderTarget(const pb::LadderTarget& target) {
    return {int(target.rank_idx()), target.attack() == 1, parseRoleBaseInfo(target.data())};
}

void parseCupData(const pb::ArenaPageResp& page) {
    // Replaces the whole list, so fights missing from the new page are dropped.
    ixo.user->pvp.cupData = parseEach(page.battle().records(), [](const auto& sent) {
        PvpData::CupEntry entry;
        TAKE(entry, sent, id, is_win, reward_flag);
        return entry;
    });
}

}  // namespace game
