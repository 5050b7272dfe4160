/*
 * Puts the trials' screens into chosen states, one for each shot. A shot enters, mostly at level
 * 30, reports damage to the devil without playing a fight, and then opens the screen, which shows
 * what that damage has reached.
 */
#include "app/module/challenge/Challenges.h"
#include "app/module/challenge/trials/Options.h"
#include "proto/rank.pb.h"
#include "shots/Shot.h"

namespace game::challenge {
namespace {

struct TrialShot : InHub<Shot> {
    void showRanking() {
        enterWithTeam();
        strikeDevil(90'000);
        open(PVE_DEVIL_TRIALS);
        tap("btn_rank");
    }
};

}  // namespace

SHOT_F(TrialShot, PveDevilTrialsLevel, second) {
    enterAt(30);
    strikeDevil(1e7);
    open(PVE_DEVIL_TRIALS_LEVEL);
}

SHOT_F(TrialShot, PveDevilTrials, fresh) {
    enterAt(30);
    open(PVE_DEVIL_TRIALS);
}

SHOT_F(TrialShot, PveDevilTrials, tired) {
    enterAt(30);
    strikeDevil(12'000);
    open(PVE_DEVIL_TRIALS);
    tap("btn_reward");
    wait(3s);
    back();
    // The second strike uses up the day's two fights, and it comes after the first rewards were
    // taken. The screen is opened again to show both.
    strikeDevil(18'000);
    open(PVE_DEVIL_TRIALS);
}

SHOT_F(TrialShot, PveDevilTrials, defeated) {
    enterAt(30);
    strikeDevil(1e6);
    open(PVE_DEVIL_TRIALS);
}

SHOT_F(TrialShot, PveDevilTrialsRank, full) { showRanking(); }

SHOT_F(TrialShot, PveDevilTrialsRank, empty) {
    enterAt(30);
    // An answer with no fields set stands for a ranking without players.
    server.answerWith({{"get.rank.list",
                        [](const server::Role&, const pb::RankReq&) { return pb::RankResp(); }}});
    open(PVE_DEVIL_TRIALS_RANK);
}

SHOT_F(TrialShot, PveDevilTrialsRankInfo, other) {
    showRanking();
    tap("cell_2");
}

SHOT(PveDevilTrialsRule, ranked) {
    enterAt(30);
    open(PVE_DEVIL_TRIALS_RULE, {.data = {.rank = 37}});
}

}  // namespace game::challenge
