/*
 * Opens the ranking panel on one tab per case and the popups reached from its cells, and leaves
 * each screen standing for its picture. The cases state no expectations of their own; what matters
 * is the state in which they stop.
 */
#include "app/module/arena/rank/Options.h"
#include "proto/rank.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/guild/Guilds.h"
#include "tests/shots/Shot.h"

namespace game::rank {

class BoardShot : public Shot {
protected:
    void openTab(RankingType tab) {
        // The guild call runs on the server side before the panel opens, whichever tab is asked
        // for.
        enterAt(60, [](server::Role& role) { server::allGuilds(role.world); });
        open(RANK, {tab});
        settle();
    }
};

SHOT_F(BoardShot, Rank, power) { openTab(RankingType::POWER); }
SHOT_F(BoardShot, Rank, pets) { openTab(RankingType::PETS); }
SHOT_F(BoardShot, Rank, achievements) { openTab(RankingType::ACHIEVEMENTS); }
SHOT_F(BoardShot, Rank, guilds) { openTab(RankingType::GUILDS); }
SHOT_F(BoardShot, Rank, arena) { openTab(RankingType::ARENA); }

SHOT_F(BoardShot, Rank, empty) {
    // The replacement must be in place before openTab, or the list would be asked for with the
    // usual answer.
    server.answerWith({{"get.rank.list",
                        [](const server::Role&, const pb::RankReq&) { return pb::RankResp(); }}});
    openTab(RankingType::PETS);
}

SHOT_F(BoardShot, RoleInfoPop, best) {
    openTab(RankingType::POWER);
    tap("cell_1");
}

SHOT_F(BoardShot, PetInfo, second) {
    openTab(RankingType::PETS);
    tap("cell_2");
}

SHOT_F(BoardShot, GroupInfoPop, fourth) {
    openTab(RankingType::GUILDS);
    tap("cell_4");
}

SHOT(PveInfo, far) {
    enter();
    // The popup takes the entry itself as its option, so no ranking panel has to be open beneath
    // it.
    RankList::Entry entry{
        {"bob", {.image = 12000000, .level = 48, .power = 9100, .nickname = "Bob"}}, 1234, 615};
    open(PVE_INFO, {entry});
}

}  // namespace game::rank
