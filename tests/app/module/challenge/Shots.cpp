/*
 * Brings the challenge screens into fixed states to be pictured: each case enters the game,
 * prepares what the server holds or what time it is, and then opens the screen. That order
 * matters, since a screen is opened on the state reached by then. HubShot carries the steps that
 * several cases share, while cases without devil or hub steps use the plain shot.
 */
#include "app/module/challenge/Challenges.h"
#include "proto/rank.pb.h"
#include "shots/Shot.h"

namespace game::challenge {
namespace {

struct HubShot : InHub<Shot> {
    void turnTo(int station) {
        tolerate("panorama");
        enterAt(30);
        openHub();
        tap("btn_pt_" + std::to_string(station));
        rests();
        wait(1s);
    }
    void showRanking() {
        enterWithTeam();
        strikeDevil(90'000);
        open(PVE_DEVIL_TRIALS);
        tap("btn_rank");
    }
};

}  // namespace

SHOT_F(HubShot, PveMenu, tower) { turnTo(1); }
SHOT_F(HubShot, PveMenu, trials) { turnTo(2); }
SHOT_F(HubShot, PveMenu, group) { turnTo(3); }
SHOT_F(HubShot, PveMenu, cats) { turnTo(4); }
SHOT_F(HubShot, PveMenu, hunting) { turnTo(5); }
SHOT_F(HubShot, PveMenu, boss) { turnTo(6); }

SHOT_F(HubShot, PveMenu, zoom) {
    turnTo(2);
    tapAt(engine::director().centre());
    wait(0.3s);
}

SHOT_F(HubShot, PveDevilTrialsLevel, second) {
    enterAt(30);
    strikeDevil(1e7);
    open(PVE_DEVIL_TRIALS_LEVEL);
}

SHOT_F(HubShot, PveDevilTrials, fresh) {
    enterAt(30);
    open(PVE_DEVIL_TRIALS);
}

// The screen is left between the two strikes and opened anew, so the picture is taken from an
// opening that follows both, 12,000 and then 18,000.
SHOT_F(HubShot, PveDevilTrials, tired) {
    enterAt(30);
    strikeDevil(12'000);
    open(PVE_DEVIL_TRIALS);
    tap("btn_reward");
    wait(3s);
    back();
    strikeDevil(18'000);
    open(PVE_DEVIL_TRIALS);
}

SHOT_F(HubShot, PveDevilTrials, defeated) {
    enterAt(30);
    strikeDevil(1e6);
    open(PVE_DEVIL_TRIALS);
}

SHOT_F(HubShot, PveDevilTrialsRank, full) { showRanking(); }

SHOT_F(HubShot, PveDevilTrialsRank, empty) {
    enterAt(30);
    // A default response has no entries, which makes the ranking empty. The answer has to be in
    // place before the screen opens.
    server.answerWith({{"get.rank.list",
                        [](const server::Role&, const pb::RankReq&) { return pb::RankResp(); }}});
    open(PVE_DEVIL_TRIALS_RANK);
}

SHOT_F(HubShot, PveDevilTrialsRankInfo, other) {
    showRanking();
    tap("cell_2");
}

SHOT(PveDevilTrialsRule, ranked) {
    enterAt(30);
    open(PVE_DEVIL_TRIALS_RULE, {.data = {.rank = 37}});
}

SHOT(PveWorldBoss, asleep) {
    enterAt(30);
    skipTo("11:00");
    open(PVE_WORLD_BOSS);
    wait(1s);
}

SHOT(PveWorldBoss, fighting) {
    enterAt(30);
    skipTo("12:30");
    open(PVE_WORLD_BOSS);
    wait(1s);
}

SHOT(PveWorldBossChest, last) {
    enterAt(30);
    open(PVE_WORLD_BOSS_CHEST, {50940023});
}

}  // namespace game::challenge
