/*
 * Plays the ways into a competition team through the screens, against a test server: searching,
 * applying, founding a team and answering invitations. Each test arrives at a stage, taps and
 * types, then checks the texts, the number of requests and what the manager holds. The request
 * counts show which refusals the client decides by itself. Steps within a test build on each
 * other, so their order matters.
 */
#include "InCompetition.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/services/PointUtils.h"
#include "engine/ui/TextField.h"

namespace game::competition {

class Joining : public InCompetition<Play> {
protected:
    /// A team of one, whose real captain never answers.
    served::Team& quietTeam(const std::string& name, int job = 2) {
        return served::foundTeam(
            world().addRole(name + "_0001", name, leaderId(Job(job), Sex::WOMAN)), name);
    }
    void find(const served::Team& team) {
        type("input", std::to_string(team.id()));
        tap("btn_search");
    }
};

TEST_F(Joining, BelowTheLevelNothingIsAsked) {
    enterAt(44);
    competition().enter();
    rest();
    EXPECT_TRUE(says("opens at level 45"));
    EXPECT_EQ(timesAsked("competition.get.info"), 0);
}

TEST_F(Joining, PagesTurnAndALinkOrANumberFindsOneTeam) {
    arrive(ALONE);
    competition().enterShare("100002");
    rest();
    EXPECT_EQ(text("cell_1.lab_id"), "100002");
    EXPECT_FALSE(shows("cell_2") ||
                 lastAsked<pb::TeamFightListReq>("competition.get.list").has_page());
    // Input that is no number gets a message and sends nothing: the count stays at 1, the request
    // made for the shared link.
    type("input", "12a");
    tap("btn_search");
    EXPECT_TRUE(tells("common.enter_a_number"));
    tap("btn_confirm");
    EXPECT_EQ(timesAsked("competition.get.list"), 1);
    back();

    enterCompetition();
    EXPECT_TRUE(shows("cell_1.vip"));
    EXPECT_EQ(node<engine::TextField>("input").text(), "");
    // A refused page must not move the pager, so it stays at 1/2 and the same tap works once the
    // server answers again.
    refuse("competition.get.list");
    tap("next");
    tap("btn_confirm");
    EXPECT_EQ(text("pager.page"), "1/2");
    mend();
    tap("next");
    EXPECT_EQ(text("pager.page"), "2/2");
    type("input", "77");
    tap("btn_search");
    EXPECT_FALSE(shows("cell_1")) << "there is no such team, on whichever page one looks for it";
    tap("previous");
    EXPECT_TRUE(shows("cell_1"));
}

TEST_F(Joining, FiveApplicationsAreEnough) {
    arrive(ALONE);
    enterCompetition();
    for (const char* name : {"A", "B", "C", "D", "E"}) {
        find(quietTeam(name));
        tap("cell_1.btn_apply");
        EXPECT_EQ(text("cell_1.btn_apply"), ixo.text("common.has_asked"));
        EXPECT_FALSE(node("cell_1.btn_apply").bright());
    }
    EXPECT_EQ(text("lab_applications"), "0/5");
    // All five applications are spent, yet asking the last team once more still goes out, so the
    // count is 5 + 1 = 6. A sixth team is turned down by the client, and the count stays there.
    tap("cell_1.btn_apply");
    EXPECT_EQ(timesAsked("competition.apply"), 6) << "the same team may be asked again";
    find(quietTeam("F"));
    EXPECT_TRUE(node("cell_1.btn_apply").bright());
    tap("cell_1.btn_apply");
    EXPECT_TRUE(tells("common.enough_applications"));
    EXPECT_EQ(timesAsked("competition.apply"), 6);
}

TEST_F(Joining, AMadeUpCaptainAcceptsFillsHisTeamAndEntersTheSeason) {
    arrive(ALONE);
    enterCompetition();
    find(*served::ranking(world()).front());
    tap("cell_1.btn_apply");
    EXPECT_TRUE(tells("competition.applied_team_full"));
    find(served::foundTeam(stranger("Bo", Job(2)), "Newts"));
    tap("cell_1.btn_apply");
    wait(4s);
    back();
    tap("competition.btn");
    EXPECT_TRUE(shows("btn_leave"));
    back();
    // Eleven minutes let the team fill up and enter the season, so the same button now opens the
    // fight screen.
    skip(11min);
    tap("competition.btn");
    EXPECT_TRUE(shows(FIGHT_COMPETITION));
}

TEST_F(Joining, ATeamNeedsAGoodNameAndItsPriceOnce) {
    arrive(ALONE);
    // Leaves her one diamond short of the price. The one given back below makes it exact, so a
    // balance of 0 at the end shows that the refused names cost nothing and the founding was paid
    // once.
    give(ITEM_DIAMOND_ID, -901);
    enterCompetition();
    tap("btn_create");
    const auto tryName = [](const std::string& name) {
        type("CreateCompetition.input", name);
        tap("btn_ok");
    };
    tap("btn_ok");
    tryName("a b");
    EXPECT_TRUE(tells("competition.name_bad_characters"));
    tryName("Newts");
    EXPECT_TRUE(tells("common.lacks_diamonds"));
    EXPECT_EQ(timesAsked("competition.create"), 0);

    give(ITEM_DIAMOND_ID, 1);
    tryName("Moths");
    EXPECT_TRUE(tells("competition.name_taken"));
    // The screen is closed while the answer is still a second away; the team must be taken over
    // all the same. Its name is cut to seven characters, "Newtlings" to "Newtlin".
    delay("competition.create", 1s);
    tryName("Newtlings");
    ixo.game->closeUI(CREATE_COMPETITION);
    wait(2s);
    EXPECT_EQ(text("lab_team"), "Newtlin");
    EXPECT_EQ(player().diamond, 0);
    EXPECT_EQ(competition().redpoint.is_apply, false) << "an invitation had come meanwhile";
    EXPECT_EQ(competition().getTeamID(), std::to_string(newts().id()));
}

TEST_F(Joining, InvitationsLightTheDotAndAreRefusedOrTaken) {
    arrive(ALONE, 0, [](server::Role& ann) {
        ann.state<saved::Competitor>().set_invited_day(ann.world.clock.dayId());
    });
    enterCompetition();
    EXPECT_FALSE(hasDot("btn_invitations"));
    // Rows stand in the order sent, and an accept that fails drops its row. So the full team goes
    // first, then Twins, whose captain has her calling; the refusal hits Bores, and the last
    // accept takes Newts.
    meanwhile([this] {
        served::invite(*served::ranking(world()).front(), role());
        served::invite(quietTeam("Twins", int(Job::WARRIOR)), role());
        served::invite(quietTeam("Bores"), role());
        served::invite(quietTeam("Newts"), role());
    });
    EXPECT_TRUE(hasDot("btn_invitations"));
    EXPECT_TRUE(ixo.point->getValue(Dot::Pvp));
    tap("btn_invitations");
    tap("cell_1.btn_accept");
    EXPECT_TRUE(tells("competition.team_full"));
    EXPECT_FALSE(shows("CheckCompetition.head_3")) << "the row was a full team's";
    tap("cell_1.btn_accept");
    EXPECT_TRUE(tells("competition.calling_taken"));
    tap("cell_1.btn_refuse");
    tap("cell_1.btn_accept");
    rest();
    EXPECT_EQ(text("lab_team"), "Newts");
    EXPECT_EQ(timesAsked("competition.get.info"), 2);
    EXPECT_FALSE(shows(CHECK_COMPETITION) || competition().checkHasRedPoint());
}

}  // namespace game::competition
