/*
 * Follows a team through a season: founding, fights, points, tiers, rewards, the end and the
 * screen shown afterwards. The tests move the server's clock past noon, midnight and the last day,
 * and check that fights, rewards and letters come when they should. What the server stores is
 * changed through served:: and role(), what the client holds through competition(). Some tests
 * change just one side, or replace the server's answer by a made one, to see how the client copes.
 */
#include <gmock/gmock.h>

#include "InCompetition.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/services/PointUtils.h"
#include "engine/base/Calendar.h"
#include "engine/text/Label.h"
#include "engine/ui/Bar.h"

namespace game::competition {

using testing::HasSubstr;

class Season : public InCompetition<Play> {
protected:
    void show(int points = 0) {
        arrive(IN_SEASON, 3,
               [&](server::Role&) { newts().mutable_standing()->set_points(points); });
        enterCompetition();
    }
    /// The server has this state from now on, and the player enters with it.
    void enterWith(const std::function<void(pb::TeamFightGetResp&)>& change) {
        pb::TeamFightGetResp state;
        *state.mutable_teamfight_season() = served::describeSeason(role(), newts());
        state.set_over_time(server.now() + 60);
        change(state);
        // The state is copied into the handler, which outlives this call. Later requests get this
        // same snapshot, whatever happens in the server's world, until another answer is set.
        server.answerWith(
            {{"competition.get.info", [state](const server::Role&) { return state; }}});
        competition().enter();
        rest();
    }
    void enterAtTier(int tier) {
        enterWith([tier](pb::TeamFightGetResp& state) {
            state.mutable_teamfight_season()->mutable_myteamfight_info()->set_paiwei(tier);
        });
    }
    // Searches the printed form of each letter, so a field with its value, such as "tempid: 18",
    // can be looked for as well as words of the text.
    int lettersSaying(const std::string& words) const {
        return int(
            std::ranges::count_if(role().data().mail_list().mail(), [&](const pb::Mail& mail) {
                return mail.DebugString().find(words) != std::string::npos;
            }));
    }
};

TEST_F(Season, FromFoundingATeamToTheSeasonsRewardInAnotherTimeZone) {
    // With the phone five hours behind UTC, a date by the phone's calendar can differ from the day
    // on the server, which skipTo sets.
    engine::setUtcOffset(-5 * 3600);
    arrive(ALONE);
    goToTown();
    skipTo("2026-05-08 11:58");
    enterCompetition();
    tap("btn_create");
    type("CreateCompetition.input", "Newts");
    tap("btn_ok");
    wait(4s);
    tap("btn_applicants");
    tap("cell_1.btn_accept");
    tap("cell_1.btn_accept");
    back();
    tap("btn_enter");
    EXPECT_TRUE(tells("competition.season_too_young"));
    skipTo("12:00");
    // From noon on 8 May to midnight at the start of 21 May are 12 days and 12 hours; the second
    // form allows for the seconds that have passed.
    EXPECT_THAT(text("lab_timer"), testing::ContainsRegex("12d 1(2h 00m|1h 59m)"));
    tap("btn_enter");
    EXPECT_EQ(text("lab_count"), "3:3");
    tap("btn_start_battle");
    tap("btn_confirm");
    rest();
    EXPECT_EQ(text("lab_my_fights"), "4/4");
    EXPECT_FALSE(hasDot("btn_reward"));

    // In the first tier a defeat brings points too.
    tap("cell_1.btn_fight");
    skipFight();
    EXPECT_EQ(text("lab_my_fights"), "3/4");
    // Three members with four fights each make 12 for the team, and one is gone.
    EXPECT_EQ(text("lab_team_fights"), "11/12");
    EXPECT_GE(competition().season.jifen, 10);
    EXPECT_TRUE(hasDot("btn_reward"));
    const int64_t coins = player().zcoin;
    tap("btn_reward");
    tap("btn_claim");
    EXPECT_EQ(player().zcoin, coins + 30000);
    wait(2s);
    back();
    EXPECT_TRUE(shows("cell_1.claimed") && shows("cell_2.locked") && !shows("btn_claim"));
    back();
    EXPECT_FALSE(hasDot("btn_reward"));

    tap("btn_record");
    EXPECT_EQ(text("lab_change"), "+" + std::to_string(competition().season.jifen) + " points");
    tap("btn_replay");
    skipFight();
    tap("btn_rank");
    EXPECT_EQ(text("lab_myrank"), "1");
    EXPECT_TRUE(shows("cell_1.own") && !shows("cell_2.own"));
    EXPECT_FALSE(shows("cell_1.vip")) << "the ranking tells nobody's VIP level";
    back();

    skipTo("2026-05-21 00:01");
    tap("cell_1.btn_fight");
    EXPECT_TRUE(tells("competition.season_over") && says("00d 00h 00m 00s"));
    back();
    tap("competition.btn");
    EXPECT_EQ(text("lab_myrank"), std::to_string(served::rankOf(world(), &newts())));
    EXPECT_EQ(text("lab_next"), "2026-05-21") << "by the phone's calendar";
    EXPECT_EQ(lettersSaying("Newts has finished"), 1);
    back();
    skipTo("2026-05-22 00:01");
    tap("competition.btn");
    EXPECT_TRUE(shows(MAIN_COMPETITION));
    // Still one letter: the finished season is not settled again on the next day.
    EXPECT_EQ(lettersSaying("Newts has finished"), 1);
}

TEST_F(Season, FourFightsADayAndWhatIsLeftComesByMail) {
    arrive(IN_SEASON);
    skipTo("2026-05-08 13:00");
    served::enterSeason(newts());
    // All four fights are used up on the server before the client logs in again, so their rewards
    // are unclaimed and light the dot.
    role().state<saved::Competitor>().set_fights(4);
    enterAgain();
    ixo.point->initData();
    EXPECT_TRUE(ixo.point->getValue(Dot::Pvp));
    enterCompetition();
    tap("cell_1.btn_fight");
    EXPECT_TRUE(tells("common.no_fights_left_bosses_competition"));
    EXPECT_EQ(timesAsked("competition.challenge"), 0);
    back();
    // The clock passes midnight: the count is back at four, and the unclaimed rewards come as a
    // letter instead of keeping the dot lit.
    skipTo("00:01");
    tap("competition.btn");
    EXPECT_EQ(text("lab_my_fights"), "4/4");
    EXPECT_EQ(lettersSaying("tempid: 18"), 1);
    EXPECT_FALSE(competition().checkHasRedPoint()) << "nothing is left to claim";
}

TEST_F(Season, TierRewardsAreClaimedTogetherAndSurviveAClosedScreen) {
    // A top tier of 3 makes two rows claimable and leaves the third locked, so row n belongs to
    // tier n + 1.
    arrive(IN_SEASON, 3, [this](server::Role&) { newts().mutable_standing()->set_top_tier(3); });
    enterCompetition();
    tap("btn_reward");
    EXPECT_FALSE(shows("btn_claim"));
    tap("tab_2");
    EXPECT_FALSE(shows("btn_claim") || shows("locked") || shows("claimable"));
    tap("tab_1");
    refuse("competition.get.reward");
    tap("btn_claim");
    tap("btn_confirm");
    EXPECT_TRUE(shows("cell_2.claimable") && shows("cell_3.locked"));
    mend();
    // The reply arrives after the screen is gone, so the claim has to be booked without it.
    delay("competition.get.reward", 1s);
    tap("btn_claim");
    ixo.game->closeUI(REWARD_COMPETITION);
    wait(2s);
    EXPECT_EQ(player().diamond, 1250);
    EXPECT_FALSE(hasDot("btn_reward") || competition().checkHasRedPoint());
}

TEST_F(Season, AClaimWhoseReplyIsLostShowsAsTaken) {
    arrive(IN_SEASON, 3, [this](server::Role&) { newts().mutable_standing()->set_top_tier(2); });
    enterCompetition();
    tap("btn_reward");
    tap("tab_1");
    neverAnswer("competition.get.reward");
    tapAt(node("btn_claim").screenRect().centre());
    // Mended first so that the new connection gets answers. The server had carried out the claim,
    // and the state fetched after reconnecting shows it as taken.
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    rest();
    EXPECT_TRUE(shows("cell_1.claimed") && !shows("btn_claim"));
    back();
    EXPECT_FALSE(hasDot("btn_reward"));
}

TEST_F(Season, MidnightAndANightsSleepBringNewFightsToThoseWhoStay) {
    server.clock.set("2026-05-09 14:00");
    show();
    // Empties the client's counter alone; the server still has four. The screen is opened anew to
    // show the 0.
    const auto useUpFights = [] {
        competition().season.my_fight_times = 0;
        open(FIGHT_COMPETITION);
        EXPECT_EQ(text("lab_my_fights"), "0/4");
    };
    useUpFights();
    ixo.center->inGame = ixo.center->checkAutoConnect = true;
    // Two seconds before midnight, so the wait runs across it with the screen open.
    skipTo("23:59:58");
    wait(10s);
    EXPECT_EQ(text("lab_my_fights"), "4/4");

    useUpFights();
    cutLine();
    // Midnight passes while the line is cut, so the new fights have to come with the reconnect.
    skipTo("08:00");
    tap("ConnectAlert.btn_confirm");
    rest();
    EXPECT_EQ(text("lab_my_fights"), "4/4");
}

TEST_F(Season, ItsEndClosesItsScreenAlsoBelowAnother) {
    show();
    ixo.center->inGame = true;
    // The reward screen covers the fight screen when the season ends at midnight. It stays open,
    // but going back must not uncover the ended season.
    tap("btn_reward");
    skipTo("23:59:58");
    wait(10s);
    EXPECT_TRUE(shows(REWARD_COMPETITION));
    back();
    EXPECT_FALSE(shows(FIGHT_COMPETITION));
    tap("competition.btn");
    EXPECT_TRUE(shows(OVER_COMPETITION));
}

TEST_F(Season, WhoSleepsOverItsEndWakesInTheHub) {
    show();
    ixo.center->inGame = ixo.center->checkAutoConnect = true;
    cutLine();
    skipTo("08:00");
    tap("ConnectAlert.btn_confirm");
    rest();
    tap("competition.btn");
    EXPECT_TRUE(shows(OVER_COMPETITION));
}

TEST_F(Season, OthersWinTheNextOne) {
    arrive(ALONE);
    std::set<std::string> podiums;
    for (int season = 0; season < 3; ++season) {
        skip(14 * 24h);
        served::openCompetition(world());
        std::string podium;
        // The names are joined in order of place, so the same three teams in another order would
        // count as another podium. Three entries in the set mean that no podium came twice.
        for (int place = 0; place < 3; ++place)
            podium += served::ranking(world())[size_t(place)]->name() + " ";
        podiums.insert(podium);
    }
    EXPECT_EQ(podiums.size(), 3u);
}

TEST_F(Season, ATargetThatHasMovedOnIsReplacedAndALostRecordIsTold) {
    show();
    const std::string gone = text("cell_1.lab_name");
    // Takes the team in the first row out of the season behind the client's back. The challenge
    // then fails without costing a fight, and a new target takes the row.
    served::findTeam(world(), std::stoll(competition().season.target[0].id))->clear_standing();
    tap("cell_1.btn_fight");
    EXPECT_TRUE(tells("competition.opponents_moved_on"));
    EXPECT_NE(text("cell_1.lab_name"), gone);
    EXPECT_EQ(role().state<saved::Competitor>().fights(), 0);

    served::Team& best = *served::ranking(world()).front();
    served::challenge(world(), newts(), *served::targetsOf(world(), newts()).front());
    // A winner of 1 means the challenger, here the best team, so it marks a defeat for Newts.
    // Either way the defender's points change by 0.
    const bool beaten = served::challenge(world(), best, newts()).result().winner() == 1;
    tap("btn_record");
    // Looked up inside the record screen, because the fight screen below has a cell_1.lab_name
    // too.
    EXPECT_EQ(node("RecordCompetition").get("cell_1").get<engine::Label>("lab_name").text(),
              best.name());
    EXPECT_EQ(text("cell_1.lab_change"), "0 points");
    EXPECT_EQ(shows("cell_1.defeat"), beaten);
    role().state<saved::CompetitionFights>().Clear();
    tap("cell_1.btn_replay");
    EXPECT_TRUE(tells("competition.fight_not_kept"));
}

TEST_F(Season, AnotherTierIsShownWithItsStakesAndItsPopUp) {
    show(20);
    EXPECT_EQ(text("lab_points"), "20/100");
    EXPECT_EQ(text("cell_1.lab_defeat"), "Defeat: +10");
    enterAtTier(0);
    EXPECT_EQ(text("lab_points"), "20/30") << "on the way to the first";
    EXPECT_FALSE(shows(SPECIAL_COMPETITION));

    // The pop-up opens with the old tier's name and has changed to the new one a second later.
    // Each call goes on from the tier the last one left: 1, 6, 2, 5.
    const auto seeChange = [this](int from, int to) {
        enterAtTier(to);
        EXPECT_EQ(shows("SpecialCompetition.up"), to > from);
        EXPECT_EQ(text("SpecialCompetition.lab_tier"), CompetitionManager::getLevelName(from));
        wait(1s);
        EXPECT_EQ(text("SpecialCompetition.lab_tier"), CompetitionManager::getLevelName(to));
        tap("closeButton");
    };
    seeChange(1, 6);
    seeChange(6, 2);
    seeChange(2, 5);
    // Logging in again forgets the tier seen last, so going from 5 to 4 here brings no pop-up.
    enterAgain();
    enterAtTier(4);
    EXPECT_FALSE(shows(SPECIAL_COMPETITION)) << "who knows where she was told of it";
    seeChange(4, 5);
    // At tier 5 there is no next limit to show: the points stand alone, the bar is full and a
    // defeat now costs points.
    EXPECT_EQ(text("lab_points"), "20");
    EXPECT_EQ(node<engine::Bar>("points").percent(), 100);
    EXPECT_THAT(text("cell_1.lab_defeat"), HasSubstr("Defeat: -"));
}

TEST_F(Season, OddRepliesLeaveAUsableScreen) {
    allowLogged("icon not found:");
    arrive(IN_SEASON);
    enterWith([](pb::TeamFightGetResp& state) { state.set_is_close(1); });
    EXPECT_TRUE(tells("competition.is_closed") && !shows(FIGHT_COMPETITION));
    enterWith([](pb::TeamFightGetResp& state) {
        // An empty summary of a finished season comes beside a running one, and the running one
        // must win. The first target is odd in several ways at once: a tier of 99, two members
        // instead of three, and an empty second member, who still gets his place.
        state.mutable_teamfight_seasonover_info();
        pb::TeamFightInfo& odd =
            *state.mutable_teamfight_season()->mutable_target_teamfight_list(0);
        odd.set_paiwei(99);
        odd.mutable_tfrole_list()->RemoveLast();
        odd.mutable_tfrole_list(0)->set_image(5);
        odd.mutable_tfrole_list(1)->Clear();
    });
    EXPECT_TRUE(shows("cell_1.member_2") && !shows("cell_1.member_3") && !shows(OVER_COMPETITION));

    server.answerWith(
        {{"competition.challenge", [](const server::Role&, const pb::TeamFightChallengeReq&) {
              return pb::TeamFightChallengeResp();
          }}});
    expectLogged("bad battle record");
    tap("cell_1.btn_fight");
    EXPECT_TRUE(tells("battle.cannot_show"));
    competition().reset();
    tap("cell_1.btn_fight");
    EXPECT_FALSE(shows(FIGHT_COMPETITION));

    // A flag still set from before must not light the dot once the answer has no team of her own.
    competition().redpoint.is_new_applicant = 1;
    enterWith([](pb::TeamFightGetResp& state) {
        state.mutable_teamfight_season()->clear_myteamfight_info();
        state.mutable_teamfight_seasonover_info()->add_teamfight_rank_list()->set_name("Only");
    });
    EXPECT_TRUE(says("Only") && tells("common.not_ranked") &&
                tells("competition.next_date_unknown"));
    EXPECT_FALSE(shows("stand_2.lab_name") || competition().checkHasRedPoint());
}

TEST_F(Season, AChallengeWhoseReplyIsLostCountsOnce) {
    arrive(IN_SEASON);
    goToTown();
    enterCompetition();
    neverAnswer("competition.challenge");
    tap("cell_1.btn_fight");
    // Asserted, since the steps below need the retry dialog. The repeated challenge must not spend
    // a second fight: 4 - 1 leaves 3.
    ASSERT_TRUE(until([] { return shows("btn_confirm"); }, 4000));
    mend();
    tap("btn_confirm");
    skipFight();
    EXPECT_EQ(text("lab_my_fights"), "3/4");
}

}  // namespace game::competition
