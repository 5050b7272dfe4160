/*
 * Plays the formation screen from opening to the reply of the server, for ordinary fights, the
 * tower, the guild war and the team competition. Taps and drags change a line-up on the screen;
 * closing or starting sends it as `pve.prepare`, or as `competition.set` for a captain. The tests
 * therefore compare three things: the texts and screens shown, the request last sent, and the
 * line-up on record afterwards. Refused, delayed and hand-made replies show when the screen stays,
 * when it closes and which line-up remains.
 */
#include <gmock/gmock.h>

#include "app/config/goods/ItemIds.h"
#include "app/config/text/FormatText.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/RoleData.h"
#include "app/module/arena/competition/Options.h"
#include "app/module/common/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/heroes/team/Roster.h"
#include "app/module/heroes/team/Scene.h"
#include "app/services/arena/CompetitionManager.h"
#include "engine/debug/Fingers.h"
#include "proto/competition.pb.h"
#include "proto/fights.pb.h"
#include "tests/app/module/battle/Fights.h"

namespace game::team {
namespace {

using battle::EASY_STAGE;
using enum BattleType;
using Places = std::vector<int64_t>;
using testing::ElementsAre;

class Team : public battle::WholeFights<Play> {
protected:
    /// With the leader in slot 4, `first` in slot 1, and six more pets at home.
    void enterWithRoster() {
        enterAt(50, [this](server::Role& role) {
            const auto pets = server::allPets(role.tables());
            // Goes through the table until the role has seven pets, passing over those it already
            // owns, as they would not make the list longer. The table must hold enough pets, for
            // the index has no other bound.
            for (size_t i = 0; role.data().pet_list_size() < 7; ++i)
                if (!server::findPet(role, pets[i]->ID)) server::Trade(role).give(pets[i]->ID);
            first = role.data().pet_list(0).id();
            const Places places{first, 0, 0, LEADER, 0, 0, 0};
            server::savedFormation(role, PVE).mutable_role_list()->Assign(places.begin(),
                                                                          places.end());
        });
    }
    // Reads the places from the last request, so it fits only after a `pve.prepare` has been sent.
    // It tells what the client asked for, whatever the server made of it.
    Places saved() const {
        const auto places = lastAsked<pb::FightReadyReq>("pve.prepare").zhenxing_roleid();
        return {places.begin(), places.end()};
    }
    static std::string cell(int number) { return "cell_" + std::to_string(number); }

    int64_t first = 0;
};

TEST_F(Team, LeadsThroughAFightToItsRewardAndBackToTheMap) {
    enterWithTeam();
    const int64_t coins = player().zcoin;
    setRole("auto", "true");
    open(TEAM, {.type = PVE, .args = {.stage = EASY_STAGE}});
    tap("btn_auto_select");
    tap("btn_auto_select");
    engine::fingers::tap("btn_start_battle");
    frames(10);
    engine::fingers::tap(engine::Vec2{908, 56});
    ASSERT_TRUE(until([] { return shows(battle::BATTLE_EXP_RESULT); }, 20'000));
    // Choosing automatically, even twice, sends nothing by itself. The single request belongs to
    // the start of the fight.
    EXPECT_EQ(timesAsked("pve.prepare"), 1);
    EXPECT_EQ(lineUp(), saved());
    EXPECT_FALSE(shows(TEAM));
    tap("btn_complete");
    wait(3s);
    picture("victory");
    EXPECT_TRUE(shows(battle::BATTLE));
    ASSERT_TRUE(until([&] { return !onMap.openings.empty(); }));
    EXPECT_GT(player().zcoin, coins);
    // The reward has to reach both sides: the client's coins have grown and agree with what the
    // server holds.
    EXPECT_EQ(player().zcoin, server::Trade(role()).has(ITEM_COIN_ID));
}

TEST_F(Team, TapsAddAndRemoveAndOnlyAChangeIsSaved) {
    enterWithRoster();
    open(TEAM, {.type = FRIEND_FIGHT});
    // Slot 4 holds the leader, and a tap doesn't send him home. So nothing has changed, and
    // closing asks nothing of the server.
    tap("pos_4.bg");
    tap("btn_close");
    EXPECT_EQ(timesAsked("pve.prepare"), 0);

    open(TEAM, {.type = FRIEND_FIGHT});
    // Two stand in the team already. Three of these taps bring it to 5:5, and the fourth only gets
    // the message that it is full.
    for (const int number : {3, 4, 5, 6}) tap(cell(number));
    EXPECT_EQ(text("lab_count"), "5:5");
    EXPECT_TRUE(tells("team.is_full"));
    // Takes `first` out of slot 1, and the next tap removes the member in the first cell, since
    // cells work both ways: 5 - 2 = 3.
    tap("pos_1.bg");
    tap(cell(1));
    EXPECT_EQ(text("lab_count"), "3:5");
    tap("btn_start_battle");
    EXPECT_TRUE(shows(common::ALERT));
    // Going back while the question about empty places is open saves the change and closes both.
    back();
    EXPECT_FALSE(shows(TEAM));
    EXPECT_FALSE(shows(common::ALERT)) << "its question goes when it has saved";
    EXPECT_EQ(lastAsked<pb::FightReadyReq>("pve.prepare").zhenxing_id(), 1);
    EXPECT_EQ(saved()[0], 0);
    enterAgain();
    EXPECT_EQ(lineUp(), saved());
}

TEST_F(Team, DragsMoveSwapOrPutBack) {
    enterWithRoster();
    const struct {
        const char *from, *to;
        Places after;
    } drags[] = {
        {"pos_1.bg", "pos_7.bg", {0, 0, 0, 1, 0, 0, first}},
        {"pos_4.bg", "pos_7.bg", {0, 0, 0, first, 0, 0, 1}},
        {"pos_4.bg", "btn_start_battle", {0, 0, 0, first, 0, 0, 1}},
    };
    // The rounds build on each other, as every one opens with the line-up that the last has saved:
    // a move to an empty slot, a swap of two members, and a release over something that is no
    // slot.
    for (const auto& each : drags) {
        const int before = timesAsked("pve.prepare");
        open(TEAM, {.type = PVE});
        drag(each.from, each.to);
        EXPECT_FALSE(shows("dragged"));
        tap("btn_close");
        // Holds for the third round too: a drag that puts the member back still costs a request on
        // closing, though the places are the same.
        EXPECT_EQ(timesAsked("pve.prepare"), before + 1);
        EXPECT_EQ(lineUp(), each.after);
    }
}

// The leader is in the air over slot 6 when the screen goes. He must be saved there, not left out,
// and the finger is released only afterwards, when there is no screen left to finish the drag.
TEST_F(Team, ClosingInTheMiddleOfADragLosesNobody) {
    enterWithRoster();
    open(TEAM, {.type = PVE});
    wait(1s);
    engine::fingers::press("pos_4.bg");
    engine::fingers::move("pos_6.bg");
    back();
    engine::fingers::release();
    EXPECT_THAT(saved(), ElementsAre(first, 0, 0, 0, 0, LEADER, 0));
}

TEST_F(Team, ALateReplyReachesTheRecordOfAClosedScreen) {
    enterWithRoster();
    // The reply is still under way when the screen is gone, so the record can't depend on the
    // screen being alive to receive it.
    delay("pve.prepare", 3s);
    open(TEAM, {.type = PVE});
    tap("pos_1.bg");
    tap("btn_close");
    ixo.game->closeUI(TEAM);
    settle();
    EXPECT_EQ(lineUp()[0], 0);
}

TEST_F(Team, ATabShowsOneJob) {
    enterRich();
    open(TEAM, {.type = PVE});
    tap("tab_archer");
    EXPECT_FALSE(node("tab_archer").enabled());
    // The cell's icon describes itself by the pet's id, which leads to the row and its job.
    const int64_t shown = std::stoll(node(cell(1)).get("icon").children().at(0)->describe());
    EXPECT_EQ(ixo.data->get<CharacterRow>(shown).Job_Type, Job::ARCHER);
}

TEST_F(Team, EmptyPlacesAreAskedAboutOnceAndAHookDecidesOnTheStart) {
    enterWithRoster();
    // Holds on to the screens handed to the hook, so that the test can still call them after the
    // taps.
    std::vector<std::shared_ptr<Scene>> hooked;
    open(TEAM,
         {.type = WORLD_BOSS, .onBattle = [&](const auto& screen) { hooked.push_back(screen); }});
    tap("btn_start_battle");
    tap("btn_cancel");
    // Cancelling the question about empty places is no start, so the hook hears nothing.
    EXPECT_TRUE(hooked.empty());
    tap("btn_start_battle");
    tap("btn_confirm");
    tap("btn_start_battle");
    // One call comes from the confirmed question and one from the third start, which goes through
    // without being asked again.
    ASSERT_EQ(hooked.size(), 2u);
    hooked[0]->close();
    hooked[1]->startBattle();
    settle();
    // With a hook in place the decision is its own: neither closing nor starting from its side
    // sends the line-up.
    EXPECT_EQ(timesAsked("pve.prepare"), 0);
}

TEST_F(Team, TheTowerKeepsOutTheDeadAndTheLow) {
    enterWithRoster();
    const TeamOptions scratched{.type = CLIMB_TOWER,
                                .hpMap = {{{.char_id = first, .cost_hp = 1e9}}}};
    // Even a loss of 1e9 leaves a little life, above 0 and below 5 percent. Death has to be stated
    // with `Wounds::DEAD`, as for the leader below.
    EXPECT_THAT(lineUpFor(scratched)->at(0)->percent,
                testing::AllOf(testing::Gt(0), testing::Lt(5)));

    open(TEAM, {.type = CLIMB_TOWER,
                .hpMap = {{{.char_id = LEADER, .cost_hp = Wounds::DEAD}}},
                .minLv = 30});
    tap(cell(2));
    EXPECT_TRUE(tells("team.level_too_low", 30));
    // With the leader dead, `first` is the only one standing. Sending him home leaves nobody to
    // start with.
    tap("pos_1.bg");
    tap("btn_start_battle");
    EXPECT_TRUE(tells("team.somebody_cannot_fight"));
    tap("btn_confirm");
    tap("btn_close");
    // The tower keeps a line-up of its own, now seven empty places, while the ordinary one still
    // has `first` in slot 1.
    EXPECT_EQ(ixo.user->formation.climb_tower.role_list, Places(7));
    EXPECT_EQ(lineUp()[0], first);
}

TEST_F(Team, ForTheGuildWarItOnlySaves) {
    enterWithRoster();
    int told = 0;
    const TeamOptions war{.type = GUILD_PVP, .disableBattle = true, .onSaved = [&] { ++told; }};
    open(TEAM, war);
    tap("btn_close");
    // Saying no to the question leaves without a request.
    tap("btn_cancel");
    EXPECT_EQ(timesAsked("pve.prepare"), 0);
    for (const char* button : {"btn_close", "btn_start_battle"}) {
        open(TEAM, war);
        tap(button);
        tap("btn_confirm");
        EXPECT_FALSE(shows(TEAM));
    }
    // Two confirmed closings, one by each button, but `onSaved` is called just once.
    EXPECT_EQ(told, 1);

    open(TEAM, war);
    tap("btn_close");
    // Going back here only takes the question away. It counts as neither yes nor no, so the screen
    // stays.
    back();
    EXPECT_FALSE(shows(common::ALERT));
    EXPECT_TRUE(shows(TEAM)) << "nobody has said no";
    EXPECT_EQ(ixo.user->formation.getFormationByType(GUILD_PVP)->role_list, saved());

    refuse("pve.prepare");
    // However often the server refuses, the screen stays for the guild war. An ordinary fight lets
    // go after two refusals of the same line-up.
    for (int refused = 0; refused < 3; ++refused) {
        tap("btn_close");
        tap("btn_confirm");  // to save
        tap("btn_confirm");  // the refusal
        EXPECT_TRUE(shows(TEAM));
    }
}

TEST_F(Team, AnErrorCodeClosesItWithAWordAndARefusalLeavesIt) {
    enterWithRoster();
    refuse("pve.prepare");
    open(TEAM, {.type = PVE});
    tap("pos_1.bg");
    tap("btn_close");
    tap("btn_confirm");
    // A refused request keeps the screen and the change, so the same button works once the server
    // answers again.
    EXPECT_TRUE(shows(TEAM));
    mend();
    tap("btn_close");
    EXPECT_FALSE(shows(TEAM));
    EXPECT_EQ(lineUp()[0], 0);

    pb::FightReadyResp resp;
    // This is a proper reply that carries an error code, unlike the refusal above. The screen
    // tells the reason and closes, and the record keeps the line-up from before the tap.
    resp.set_errcode(2);
    server.answerWith(
        {{"pve.prepare", [&](const server::Role&, const pb::FightReadyReq&) { return resp; }}});
    open(TEAM, {.type = PVE});
    tap(cell(1));
    tap("btn_close");
    EXPECT_TRUE(tells("guildwar.in_another_war"));
    EXPECT_FALSE(shows(TEAM));
    EXPECT_EQ(lineUp()[0], 0);
}

TEST_F(Team, ALineUpThatTheServerWontHaveKeepsNobodyForGood) {
    enterWithRoster();
    refuse("pve.prepare");
    open(TEAM, {.type = PVE});
    // Each change gives the screen two more tries. Had the count not begun anew with the second
    // change, its first closing would have let go without asking.
    for (const char* change : {"pos_1.bg", "cell_1"}) {
        tap(change);
        for (int times = 0; times < 2; ++times) {
            tap("btn_close");
            tap("btn_confirm");
        }
        EXPECT_TRUE(shows(TEAM));
    }
    tap("btn_close");
    EXPECT_FALSE(shows(TEAM));
    // Two changes with two tries each make 4 requests. The fifth closing sends nothing and simply
    // closes.
    EXPECT_EQ(timesAsked("pve.prepare"), 4);
}

TEST_F(Team, ACaptainPlacesTwinsAndEntersTheSeasonAtTheSecondTry) {
    // Both have the same image and differ only in `guid`, so the screen must tell them apart by
    // that and send 7 and 8.
    const auto twin = [](int64_t guid) {
        CompetitionMember member;
        member.image = 12000000;
        member.guid = guid;
        return member;
    };
    enterWithRoster();
    pb::TeamFightEnterSeasonResp started;
    pb::TeamFightGetResp state;
    state.mutable_teamfight_season()->mutable_myteamfight_info()->set_teamfight_id(5);
    // The handlers for start and info capture their replies by reference. Changing `started` later
    // in the test changes what the server answers, with no need to install them again.
    server.answerWith({{"competition.set",
                        [](const server::Role&, const pb::TeamFightSetZhenXingReq&) {
                            return pb::TeamFightSetZhenXingResp();
                        }},
                       {"competition.start", [&](const server::Role&) { return started; }},
                       {"competition.get.info", [&](const server::Role&) { return state; }}});
    const TeamOptions captain{.type = COMPETITION,
                              .disableBattle = true,
                              .isteamfight = true,
                              .team = {twin(7), twin(8)}};
    open(TEAM, captain);
    tap("btn_start_battle");
    EXPECT_TRUE(tells("team.ask_save_for_competition"));
    tap("btn_cancel");
    tap("btn_auto_select");
    // Saving the places succeeds but entering the season fails, so the word is shown and the
    // screen stays for another try.
    started.set_errcode(-1);
    tap("btn_start_battle");
    tap("btn_confirm");
    EXPECT_THAT(lastAsked<pb::TeamFightSetZhenXingReq>("competition.set").zhenxing_role_list(),
                ElementsAre(1, 7, 8, 0, 0, 0, 0));
    EXPECT_TRUE(tells("common.did_not_work"));

    started.set_errcode(0);
    tap("btn_start_battle");
    tap("btn_confirm");
    EXPECT_FALSE(shows(TEAM));
    EXPECT_TRUE(shows(competition::FIGHT_COMPETITION));
    back();

    open(TEAM, captain);
    // The line-up sent before is there again on reopening, with the captain and both twins.
    EXPECT_EQ(text("lab_count"), "3:3");
    tap("pos_2.bg");
    tap("btn_close");
    EXPECT_EQ(timesAsked("competition.set"), 2);
    EXPECT_TRUE(shows(competition::FIGHT_COMPETITION));
}

}  // namespace
}  // namespace game::team
