#include "app/module/battle/flow/FriendFightSeries.h"

#include "app/Registry.h"
#include "app/combat/record/Wire.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/files/Files.h"
#include "net/Nets.h"
#include "proto/fights.pb.h"

namespace game::battle {

namespace {

constexpr int TOTAL = 50;

struct Series {
    int fought = 0, wins = 0;
    std::string log;

    void count(combat::Result result) {
        result.guid.resize(2);
        result.nickname.resize(2);
        const size_t winner = result.winner == combat::Winner::SIDE_1 ? 0 : 1;
        if (result.guid[winner] == ixo.user->role.username) ++wins;
        log +=
            ixo.text("battle.series_fight", ++fought, result.nickname[winner], result.nickname[0],
                     int64_t(result.hit[0]), result.nickname[1], int64_t(result.hit[1]));
    }
};

void fightOn(const pb::FriendFightReq& req, Series series) {
    nets.ask("friend.fight", req, [req, series](const pb::FriendFightResp& resp) mutable {
        series.count(combat::parsePvpResult(resp.rcd().result()));
        if (series.fought < TOTAL) return fightOn(req, std::move(series));
        ixo.game->showTip(ixo.text("battle.series_done"));
        series.log += ixo.text("battle.series_sum", ixo.user->role.nickname, series.wins,
                               TOTAL - series.wins, TOTAL);
        engine::files::write("ff.txt", series.log);
    });
}

}  // namespace

void getFriendFightResult(const pb::FriendFightReq& req) { fightOn(req, {}); }

}  // namespace game::battle
