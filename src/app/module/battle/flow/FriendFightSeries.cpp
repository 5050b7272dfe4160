/*
 * Repeats one friend fight request until fifty results are counted, then writes the log and the
 * totals to a file. Each request is sent from the reply to the one before, so one at most is on
 * its way. The running tally is copied from reply to reply instead of being kept in shared state.
 */
#include "app/module/battle/flow/FriendFightSeries.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "net/Nets.h"
#include "proto/fights.pb.h"

namespace game::battle {

namespace {

constexpr int FIGHTS = 50;

struct Tally {
    int fights = 0;
    int wins = 0;
    std::string log;
};

// Guards the indexing in count(), which reads two entries of each list and uses the winner as an
// index; a draw or a missing result fails here.
bool namesBothSides(const pb::BattleRecord::Result& result) {
    return (result.winner() == 1 || result.winner() == 2) && result.guid_size() >= 2 &&
           result.nickname_size() >= 2 && result.hit_size() >= 2;
}

void count(Tally& tally, const pb::BattleRecord::Result& result) {
    // The winner is numbered from 1 and the lists from 0, so winner 2 reads entry 1.
    const int winner = int(result.winner()) - 1;
    tally.wins += isPlayer(result.guid(winner));
    tally.log += ixo.text("common.series_fight", ++tally.fights, result.nickname(winner),
                          result.nickname(0), result.hit(0), result.nickname(1), result.hit(1));
}

void finish(const Tally& tally) {
    // Losses are what remains of the fifty, which holds because each counted fight has a winner.
    const std::string total = ixo.text("common.series_total", ixo.user->role.nickname, tally.wins,
                                       FIGHTS - tally.wins, FIGHTS);
    if (engine::files::write("ff.txt", tally.log + total))
        ixo.game->showTip(ixo.text("common.series_done"));
}

void fight(const pb::FriendFightReq& request, const Tally& before) {
    nets.ask("friend.fight", request, [request, before](const pb::FriendFightResp& resp) {
        if (!namesBothSides(resp.rcd().result()))
            return engine::logError("friend.fight", "the record has no result");
        Tally tally = before;
        count(tally, resp.rcd().result());
        // The fiftieth fight brings the count to 50 and ends the series.
        tally.fights < FIGHTS ? fight(request, tally) : finish(tally);
    });
}

}  // namespace

void getFriendFightResult(const pb::FriendFightReq& request) { fight(request, {}); }

}  // namespace game::battle
