/*
 * Covers life in a team outside the fights: taking applicants, removing members, leaving,
 * arranging the line-up, choosing skills, inviting and talking to mates. Changes made by other
 * players go through meanwhile(), which lets the server act while the client stays on its screen,
 * so the notices and dots they bring are checked too. The checks compare the text on screen, the
 * manager's state and the team stored on the server.
 */
#include <gmock/gmock.h>

#include "InCompetition.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/module/social/chat/Options.h"
#include "app/services/social/ChatManager.h"
#include "proto/groupbattle.pb.h"
#include "proto/social.pb.h"
#include "server/game/guild/Guilds.h"
#include "tests/app/OtherPlayers.h"

namespace game::competition {

using testing::ElementsAre;

class OwnTeam : public InCompetition<Play> {
protected:
    // Ids of the first three skill rows; a team starts with A and B.
    static constexpr int64_t A = 28050019, B = 28050020, C = 28050021;

    void show(Stage stage, int members = 3) {
        arrive(stage, members);
        enterCompetition();
    }
};

TEST_F(OwnTeam, TheCaptainTakesApplicantsOfOtherJobsWhileThereIsRoom) {
    show(CAPTAIN, 2);
    tap("btn_enter");
    EXPECT_TRUE(tells("competition.needs_three_members"));
    meanwhile([this] {
        // Twin has a calling the team already has, Cleo fits, and Late comes when all three places
        // are taken.
        served::addApplicant(newts(), stranger("Twin", Job(2)));
        served::addApplicant(newts(), named("Cleo"));
        served::addApplicant(newts(), stranger("Late", Job(4)));
    });
    EXPECT_TRUE(tells("competition.new_applicant") && hasDot("btn_applicants"));
    enterAgain();
    EXPECT_TRUE(competition().checkHasRedPoint()) << "the login tells it too";

    enterCompetition();
    tap("btn_applicants");
    tap("cell_1.btn_accept");
    EXPECT_TRUE(tells("competition.calling_taken"));
    tap("cell_1.btn_refuse");
    tap("cell_1.btn_accept");
    tap("cell_1.btn_accept");
    EXPECT_TRUE(tells("competition.team_full"));
    // Just the refusal of Twin and the taking of Cleo were sent; the two impossible accepts were
    // answered by the client.
    EXPECT_EQ(timesAsked("competition.handle.apply"), 2);
    back();
    EXPECT_THAT(text("place_3.lab_name"), testing::StartsWith("Cleo"));
    EXPECT_FALSE(hasDot("btn_applicants"));
}

TEST_F(OwnTeam, TheLastApplicantOfAPageLeadsBackToTheOneBefore) {
    show(CAPTAIN, 2);
    meanwhile([this] {
        // Ten applicants fit on a page, so the eleventh stands alone on the second. Refusing him
        // removes that page, and the pager has to step back to 1/1.
        for (int i = 0; i < 11; ++i)
            served::addApplicant(newts(), stranger("Guest" + std::to_string(i), Job(3)));
    });
    tap("btn_applicants");
    tap("next");
    EXPECT_EQ(text("pager.page"), "2/2");
    tap("cell_1.btn_refuse");
    rest();
    EXPECT_EQ(text("pager.page"), "1/1");
    EXPECT_TRUE(shows("cell_1"));
}

TEST_F(OwnTeam, TheCaptainRemovesAndDissolvesButNotInTheSeason) {
    show(CAPTAIN);
    EXPECT_FALSE(shows("place_1.btn_kick") || shows("btn_leave"));
    tap("place_2.btn_kick");
    tap("btn_confirm");
    EXPECT_TRUE(tells("competition.member_removed"));
    EXPECT_TRUE(shows("place_3.vacant"));

    // Asking for the mutable standing creates it, and its presence is what puts the team in the
    // season, even with no points.
    newts().mutable_standing();
    tap("btn_dissolve");
    tap("btn_confirm");
    EXPECT_TRUE(tells("competition.nobody_leaves_in_season") && competition().checkHasInTeam());
    newts().clear_standing();
    tap("btn_dissolve");
    tap("btn_confirm");
    EXPECT_FALSE(shows(MAIN_COMPETITION) || competition().checkHasInTeam());
    EXPECT_EQ(served::teamIdOf(named("Cleo")), 0);
}

TEST_F(OwnTeam, AllMembersStandReadyForTheSeasonUntilTheCaptainArrangesThem) {
    show(CAPTAIN);
    // The line-up must follow the change of members: Bo gives way to Dusty, and the unused slots
    // are 0.
    meanwhile([this] { served::dismiss(newts(), named("Bo")); });
    meanwhile([this] { served::admit(newts(), stranger("Dusty", Job(4))); });
    tap("btn_enter");
    EXPECT_EQ(text("lab_count"), "3:3");
    EXPECT_THAT(ixo.user->formation.comp_fight->role_list,
                ElementsAre(LEADER, named("Cleo").data().leader().id(),
                            named("Dusty").data().leader().id(), 0, 0, 0, 0));

    tap("pos_2.bg");
    refuse("competition.start");
    tap("btn_start_battle");
    // The first confirm answers the question before the start, the second closes the message of
    // the refusal. The smaller line-up must outlast the failed start.
    tap("btn_confirm");
    tap("btn_confirm");
    back();
    tap("btn_enter");
    EXPECT_EQ(text("lab_count"), "2:3") << "as she left it";
}

TEST_F(OwnTeam, AMemberLeavesIsRemovedOrLosesTheTeam) {
    show(MEMBER);
    served::Team& team = newts();
    // Checks that both screen and manager have let the team go, then has the server admit her
    // again so that the next way out can be tried.
    const auto isOutAndComesBack = [&] {
        EXPECT_FALSE(shows(MAIN_COMPETITION) || competition().checkHasInTeam());
        meanwhile([&] { served::admit(team, role()); });
        tap("competition.btn");
    };
    EXPECT_FALSE(shows("btn_kick") || shows("btn_enter"));
    tap("skill_1.btn_skill");
    EXPECT_FALSE(shows("btn_select"));
    back();
    meanwhile([&] { served::dismiss(team, named("Cleo")); });
    EXPECT_TRUE(tells("competition.member_left"));

    tap("btn_leave");
    tap("btn_confirm");
    isOutAndComesBack();
    meanwhile([&] { served::dismiss(team, role(), &named("Bo")); });
    EXPECT_TRUE(tells("competition.you_were_removed"));
    isOutAndComesBack();
    meanwhile([&] { served::disband(team, named("Bo")); });
    EXPECT_TRUE(tells("competition.was_dissolved"));
    EXPECT_FALSE(shows(MAIN_COMPETITION) || competition().checkHasInTeam());
}

TEST_F(OwnTeam, AChosenSkillTakesThePlaceOfTheOpenedOne) {
    show(CAPTAIN);
    tap("skill_1.btn_skill");
    tap("cell_2.btn_skill");
    // Row 2 is B, which holds the other slot, so it is refused. Row 3 is C and replaces A in the
    // opened slot, giving C, B.
    tap("btn_select");
    EXPECT_TRUE(tells("competition.skill_taken"));
    tap("cell_3.btn_skill");
    const std::string chosen = text("SkillCompetition.lab_name");
    tap("btn_select");
    rest();
    EXPECT_THAT(newts().skills(), ElementsAre(C, B));
    EXPECT_EQ(text("skill_1.lab_skill"), chosen);

    // The second slot is emptied on the server, and the screen is opened again to learn of it. No
    // row is tapped this time: the selection already stands on A, the first skill not in use.
    newts().mutable_skills()->RemoveLast();
    back();
    tap("competition.btn");
    tap("skill_2.btn_skill");
    tap("btn_select");
    EXPECT_THAT(newts().skills(), ElementsAre(C, A)) << "an empty slot is filled";
}

TEST_F(OwnTeam, FriendsAreInvitedByPagesAndOnlyASentInvitationIsToldAsSent) {
    show(CAPTAIN, 1);
    served::foundTeam(named("Cleo"), "Others");
    for (server::Role* each : {&stranger("Twin", Job::WARRIOR), &named("Cleo"), &named("Bo")})
        befriend(role(), *each);
    // With the three above these make 21 friends. Pages hold ten and count from 1, so the third
    // starts at 21 with a single friend.
    for (size_t i = 0; i < 18; ++i)
        befriend(role(), world().addRole("f" + std::to_string(i), "F", 10000000));
    tap("place_2.btn_place");
    tap("btn_guild");
    EXPECT_TRUE(tells("common.not_in_guild"));
    tap("btn_friends");
    tap("next");
    tap("next");
    EXPECT_EQ(text("pager.page"), "3/3");
    EXPECT_EQ(lastAsked<pb::FriendListReq>("get.friendlist").start(), 21);

    // Removes the eighteen fillers, indexes 3 to 20, and leaves Twin, Cleo and Bo on one page.
    role().state<saved::Friends>().mutable_friends()->DeleteSubrange(3, 18);
    back();
    tap("btn_friends");
    const auto invite = [](const std::string& name) {
        for (const char* row : {"cell_1", "cell_2", "cell_3"})
            if (text(row + std::string(".lab_name")) == name) tap(row + std::string(".btn_accept"));
    };
    invite("Twin");
    EXPECT_TRUE(tells("competition.calling_taken"));
    invite("Cleo");
    EXPECT_TRUE(tells("competition.player_in_team") && !tells("competition.invitation_sent"));
    invite("Bo");
    EXPECT_TRUE(tells("competition.invitation_sent"));
    wait(4s);
    EXPECT_EQ(competition().team.members.size(), 2u);
}

TEST_F(OwnTeam, GuildMatesAreInvitedAndTheTeamIsShared) {
    arrive(CAPTAIN, 1, [this](server::Role& ann) {
        server::admit(server::foundGuild(ann, "Moths", 1), named("Bo"));
    });
    enterCompetition();
    tap("place_3.btn_place");
    tap("btn_guild");
    // Guild pages count from 0, unlike those of friends.
    EXPECT_EQ(lastAsked<pb::GroupMemberListReq>("groupbattle.getgroupplayer").start(), 0);
    tap("cell_1.btn_accept");
    EXPECT_EQ(lastAsked<pb::TeamFightInviteReq>("competition.invite").username(),
              named("Bo").username());
    back();
    tap("btn_share");
    EXPECT_TRUE(shows(chat::CHAT));
    EXPECT_EQ(ixo.chat->getData(),
              (ChatLink{.tp = ChatLink::TEAM, .id = newts().id(), .name = "Newts"}));
}

TEST_F(OwnTeam, AMateIsBefriendedOnceLookedAtAndTalkedTo) {
    show(CAPTAIN);
    // Her own place leads straight to her character; a mate's place opens a menu first.
    tap("place_1.btn_place");
    EXPECT_TRUE(shows("Character"));
    back();
    tap("place_2.btn_place");
    tap("btn_friend");
    EXPECT_TRUE(tells("common.request_sent"));
    tap("btn_friend");
    EXPECT_EQ(timesAsked("apply.friend"), 1);
    tap("btn_details");
    EXPECT_TRUE(shows("Character"));
    back();
    tap("btn_chat");
    EXPECT_TRUE(shows(chat::CHAT));
}

TEST_F(OwnTeam, WithoutItsStateTheScreenCloses) {
    show(CAPTAIN);
    // Takes the state away under the open screen; the next tap has to notice that it is gone.
    competition().reset();
    tap("btn_enter");
    EXPECT_TRUE(tells("competition.please_open_again"));
    EXPECT_FALSE(shows(MAIN_COMPETITION));
}

}  // namespace game::competition
