/*
 * Brings each competition screen into one state to be pictured, named by screen and state in its
 * SHOT_F line. The fixture stages a team or a season on the server and then enters as a player
 * would. States that are awkward to reach by play are opened directly with arguments, or made by
 * emptying the client's data.
 */
#include "InCompetition.h"
#include "tests/app/OtherPlayers.h"
#include "tests/shots/Shot.h"

namespace game::competition {

class CompetitionShot : public InCompetition<Shot> {
protected:
    void show(Stage stage, int members = 3) {
        arrive(stage, members);
        enterCompetition();
    }
    /// With two fights of her own, one suffered, and points for the third tier.
    void fightOnServer() {
        arrive(IN_SEASON, 3, [this](server::Role& ann) {
            newts().mutable_standing()->set_points(340);
            // The ranking is copied once, so first and last stay the same two teams for all three
            // fights, whatever the results do to the order.
            const std::vector<served::Team*> teams = served::ranking(world());
            served::challenge(world(), newts(), *teams.back());
            served::challenge(world(), newts(), *teams.front());
            served::challenge(world(), *teams.front(), newts());
            // Two fights made and one reward claimed leave one reward to claim in the picture.
            ann.state<saved::Competitor>().set_fights(2);
            ann.state<saved::Competitor>().set_claimed_fights(1);
        });
        enterCompetition();
    }
    void changeTier(int from, int to) {
        show(IN_SEASON);
        open(SPECIAL_COMPETITION, {from, to});
        // The pop-up has changed from the old tier to the new after a second, so the picture shows
        // the new one.
        wait(1.1s);
    }
};

SHOT_F(CompetitionShot, TeamListCompetition, full) {
    show(ALONE);
    wait(4s);
}

SHOT_F(CompetitionShot, TeamListCompetition, notFound) {
    arrive(ALONE);
    competition().enterShare("77");
    rest();
}

SHOT_F(CompetitionShot, CreateCompetition, open) {
    show(ALONE);
    tap("btn_create");
}

SHOT_F(CompetitionShot, CheckCompetition, invited) {
    show(ALONE);
    wait(4s);
    meanwhile([this] { served::invite(*served::ranking(world()).front(), role()); });
    tap("btn_invitations");
}

SHOT_F(CompetitionShot, CheckCompetition, empty) {
    arrive(ALONE);
    open(CHECK_COMPETITION);
    rest();
}

SHOT_F(CompetitionShot, MainCompetition, captain) { show(CAPTAIN, 2); }

SHOT_F(CompetitionShot, MainCompetition, member) { show(MEMBER); }

SHOT_F(CompetitionShot, ApplyListCompetition, full) {
    show(CAPTAIN, 1);
    // Nobody is added by hand: with two places free, applicants turn up by themselves in this
    // time.
    skip(11min);
    tap("btn_applicants");
    wait(3s);
}

SHOT_F(CompetitionShot, ApplyListCompetition, empty) {
    show(CAPTAIN);
    tap("btn_applicants");
}

SHOT_F(CompetitionShot, TeamApplyCompetition, open) {
    show(CAPTAIN, 1);
    // A vacant place leads to this screen; the same button on a taken place opens
    // MainExtraCompetition instead.
    tap("place_2.btn_place");
}

SHOT_F(CompetitionShot, ApplyFriendCompetition, friends) {
    show(CAPTAIN, 1);
    // Twelve friends fill the first page of ten and begin a second.
    for (size_t i = 0; i < 12; ++i) befriend(role(), *world().population()[i]);
    open(APPLY_FRIEND_COMPETITION);
    rest();
}

SHOT_F(CompetitionShot, ApplyFriendCompetition, empty) {
    show(CAPTAIN, 1);
    open(APPLY_FRIEND_COMPETITION);
    rest();
}

SHOT_F(CompetitionShot, MainExtraCompetition, open) {
    show(CAPTAIN);
    tap("place_2.btn_place");
}

SHOT_F(CompetitionShot, SkillCompetition, captain) {
    show(CAPTAIN);
    tap("skill_1.btn_skill");
    tap("cell_8.btn_skill");
}

SHOT_F(CompetitionShot, FightCompetition, running) { fightOnServer(); }

SHOT_F(CompetitionShot, FightCompetition, noTargets) {
    show(IN_SEASON);
    // Emptied in the client alone, so the screen is opened again to be drawn without targets.
    competition().season.target.clear();
    open(FIGHT_COMPETITION);
}

SHOT_F(CompetitionShot, SpecialCompetition, promoted) { changeTier(5, 6); }

SHOT_F(CompetitionShot, SpecialCompetition, relegated) { changeTier(5, 4); }

SHOT_F(CompetitionShot, RankCompetition, full) {
    fightOnServer();
    tap("btn_rank");
}

SHOT_F(CompetitionShot, RecordCompetition, full) {
    fightOnServer();
    tap("btn_record");
}

SHOT_F(CompetitionShot, RecordCompetition, empty) {
    show(IN_SEASON);
    tap("btn_record");
}

SHOT_F(CompetitionShot, RewardCompetition, fights) {
    fightOnServer();
    tap("btn_reward");
}

SHOT_F(CompetitionShot, RewardCompetition, season) {
    show(IN_SEASON);
    open(REWARD_COMPETITION, {TeamRewardKind::SEASON_END});
    drag("cell_3", {0, 400});
    wait(2s);
}

SHOT_F(CompetitionShot, OverCompetition, ranked) {
    arrive(IN_SEASON);
    // By this morning the season has ended, so the same entry leads to the final ranking.
    skipTo("2026-05-07 09:00");
    enterCompetition();
    wait(1s);
}

SHOT_F(CompetitionShot, OverCompetition, nobody) {
    arrive(ALONE);
    open(OVER_COMPETITION);
}

}  // namespace game::competition
