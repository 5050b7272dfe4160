/*
 * Plays the guild campaign against a real server in the same process and checks what the player
 * sees. A test usually sets up the guild in the callback of arrive, then taps through three nested
 * screens: the list of chapters, the map of a chapter and the card of a stage. Other members act
 * through their own server sessions or straight on the server's data, so a test can compare what
 * the client shows with what the server holds. Screens are named by the path of a node, and times
 * of day are reached by skipping the clock.
 */
#include "AtWar.h"
#include "app/config/guild/GuildCampaignRules.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/guild/campaign/Campaign.h"
#include "server/game/roles/RaisedRoles.h"

namespace game::guild {
namespace {

class GuildQuest : public AtWar<> {
protected:
    // Stages count from 1 on the map, while the lists in the records count from 0.
    void openStage(int number) { tap(formatText("centerPanel.{1}.btn", number)); }
    static bool isOpen(int number) { return shows(formatText("centerPanel.{1}.pcs", number)); }
    // Writes the same numbers to the server's record and to the client's copy, as the server sends
    // no notice of a change made by hand.
    void setTries(int fights, int resets) {
        pb::RoleGroupData& own = *role().data().mutable_group_data();
        own.set_pve_challenge_times(fights);
        own.set_pve_reset_challenge_times(resets);
        player().syncGroupData(parseGroupData(own));
    }
    /// From the stage's screen to the result of its fight.
    void fight() {
        ixo.user->formation.ignoreNotify = true;
        tap("btn_battle");
        tap("btn_start_battle");
        // A failed ASSERT leaves only this helper; the test that called it goes on with its next
        // line.
        ASSERT_TRUE(until([] { return shows("BattleGuildPveResult"); }, 20'000));
    }
};

// Ann is raised to level 90 so that she surely wins against the one monster that wearDown(1)
// spares.
TEST_F(GuildQuest, AStageFallsAndItsBootyIsSharedOut) {
    arrive(GuildOffice::MASTER, [this](server::Guild&) {
        server::raise(member("Ann"), 90);
        server::train(member("Ann"), {server::LEADER}, 1);
        wearDown(1);
        pb::GroupStage& stage =
            *guildOf(member("Ann")).mutable_pve()->mutable_fortress_list(0)->mutable_stage_list(0);
        // The spared monster is the last in the list, since wearDown kills from the front. It has
        // lost nearly all its life but still stands, so the map has to say 99.99% and keep stage 2
        // shut, not round up to 100%.
        stage.mutable_monsters()->rbegin()->set_cost_hp(1e12);
    });
    tap("scroll.pve.btn");
    tap("btn_enter");
    EXPECT_EQ(text("centerPanel.1.pcs.txt"), "99.99%");
    EXPECT_FALSE(isOpen(2));
    openStage(1);
    const int64_t coins = player().zcoin;
    fight();
    EXPECT_GT(player().zcoin, coins);
    EXPECT_EQ(player().zcoin, server::Trade(role()).has(ITEM_COIN_ID));
    EXPECT_EQ(player().pet_exp_pool, server::Trade(role()).has(PET_EXP_ID));

    wait(3s);
    tap("btn_complete");
    ASSERT_TRUE(until([] { return shows(GUILD_PVE_LEVEL); }));
    EXPECT_EQ(text("GuildPveLevel.lab_process"), "100%");
    EXPECT_EQ(text("GuildPveLevel.lab_times"), "Fights left: 2/3");
    // The stage is beaten though two fights are left, so it is the stage that refuses, not the
    // count.
    tap("btn_battle");
    EXPECT_TRUE(tells("battle.fight_taken"));
    tap("GuildPveLevel.btn_close");
    EXPECT_TRUE(isOpen(2));
    EXPECT_FALSE(isOpen(3));

    tap("GuildPveMap.btn_notice");
    EXPECT_FALSE(shows("cell_2.icon_1") || shows("cell_2.rank"));
    // The second icon belongs to Show_Drop[1], which is the id the application is compared with
    // below.
    tap("cell_1.icon_2");
    tap(saying(ixo.text("common.ask_button")));
    EXPECT_EQ(text("cell_1.rank"), "1");
    const int64_t wanted = ixo.data->get<Stage_ghRow>(IVY_WALL).Show_Drop[1].id;
    EXPECT_EQ(records().isApplying(), wanted);
    // The booty is shared out at 21:00. The player leaves the queue, the guild still counts two
    // pieces, and a mail comes.
    skipTo("21:00");
    wait(2s);
    EXPECT_EQ(text("cell_1.rank"), ixo.text("guild.not_in_queue"));
    EXPECT_EQ(records().getBootyCount(wanted), 2);
    EXPECT_EQ(role().data().mail_list().mail().rbegin()->title(), "Guild Booty");
}

// Ann stays at level 40 here, too weak to win alone. The damage has to remain on the stage, the
// stage has to be free again, and the guild gains artifact value even from a defeat.
TEST_F(GuildQuest, ALostFightLeavesItsWounds) {
    arrive();
    openMap();
    openStage(1);
    fight();
    const double percent = getStageProcess(campaign(), IVY_WALL);
    EXPECT_GT(percent, 0);
    EXPECT_LT(percent, 100);
    EXPECT_FALSE(fighterIn(IVY_WALL));
    EXPECT_GT(moths().artifacts().artifact_val(), 0);
}

// Each wearDown beats the stage reached so far, so seven calls finish the six of the first chapter
// and one of the second: 7/19 in all, and 1/6 on the second map.
TEST_F(GuildQuest, ChaptersOpenInTurnAndTheListFollowsThePaging) {
    arrive(GuildOffice::MASTER, [this](server::Guild&) {
        for (int stage = 0; stage < 7; ++stage) wearDown();
    });
    open(GUILD_PVE);
    settle();
    EXPECT_EQ(text("lab_total_process"), "Campaign: 7/19");
    EXPECT_TRUE(shows("btn_2.select"));
    tap("btn_3");
    EXPECT_TRUE(tells("common.cannot_go_there_yet"));

    tap("btn_enter");
    tap("btn_next");
    EXPECT_TRUE(tells("guild.campaign_area_locked"));
    EXPECT_EQ(text("GuildPveMap.lab_process"), "1/6");
    tap("btn_last");
    EXPECT_EQ(text("GuildPveMap.lab_process"), "6/6");
    EXPECT_FALSE(shows("btn_last"));
    // After the paging has come to rest, only the new map may be left in the node.
    wait(0.5s);
    EXPECT_EQ(node("maps").children().size(), 1u);
    back();
    EXPECT_TRUE(shows("btn_1.select"));
    EXPECT_FALSE(shows("btn_2.select"));
}

// Cleo prepares her fight but never sends its result, so nothing but the passing of time can free
// the stage.
TEST_F(GuildQuest, SomebodyElsesFightLocksTheStageUntilItsTimeIsUp) {
    arrive();
    openMap();
    openStage(1);
    server::Session cleo(world());
    cleo.play(member("Cleo"));
    beginStage(cleo);
    wait(1.5s);
    EXPECT_THAT(text("lab_inbattle"), testing::HasSubstr("Cleo"));
    EXPECT_FALSE(node("btn_battle").enabled());
    EXPECT_EQ(node("centerPanel.1.char").children().size(), 1u);

    skip(5min);
    wait(1s);
    EXPECT_FALSE(shows("nod_inbattle"));
    EXPECT_TRUE(node("btn_battle").enabled());
    EXPECT_TRUE(node("centerPanel.1.char").children().empty());
    // Still one fetch: both the lock and its end have to reach the open screen without asking for
    // the campaign again.
    EXPECT_EQ(timesAsked("guild.pve.fetch"), 1);
}

TEST_F(GuildQuest, AMadeUpMemberFightsEachHour) {
    arrive();
    openMap();
    skipTo("15:00");
    EXPECT_TRUE(fighterIn(IVY_WALL));
    skip(1min);
    EXPECT_FALSE(fighterIn(IVY_WALL));
    EXPECT_NE(text("centerPanel.1.pcs.txt"), "0.00%");
}

// With four resets left the price is 50, so 49 diamonds fall just short and one more is enough.
TEST_F(GuildQuest, FightsAreBoughtBackAtRisingPrices) {
    arrive();
    openMap();
    openStage(1);
    EXPECT_FALSE(shows("btn_reset"));
    give(ITEM_DIAMOND_ID, 49 - player().diamond);
    setTries(0, 4);
    tap("btn_reset");
    EXPECT_TRUE(tells("common.lacks_diamonds"));

    give(ITEM_DIAMOND_ID, 1);
    refuse("guild.pve.reset");
    tap("btn_reset");
    tap("btn_confirm");
    // The first confirmation accepts the price, the second closes the message about the refusal. A
    // refused purchase must cost nothing.
    tap("btn_confirm");
    EXPECT_EQ(player().diamond, 50);
    mend();
    tap("btn_reset");
    EXPECT_TRUE(says("Buy new fights for 50 diamonds?"));
    tap("btn_confirm");
    EXPECT_EQ(player().diamond, 0);
    EXPECT_EQ(membership().pve_reset_challenge_times, 3);
    EXPECT_TRUE(shows("btn_battle"));

    setTries(0, 0);
    tap("btn_reset");
    EXPECT_TRUE(tells("common.no_resets_left"));
    // For 5 the price is 30, below the 50 that was asked with four left.
    EXPECT_EQ(guildFightsPrice(*ixo.data, 5), 30);
}

// Two seconds before midnight the clock runs on by itself. Both the map and the list beneath it
// have to go from 0/3 to 3/3.
TEST_F(GuildQuest, MidnightBringsNewFightsToThoseWhoStay) {
    arrive();
    setTries(0, 4);
    openMap();
    EXPECT_EQ(text("GuildPveMap.lab_times"), "Fights left: 0/3");
    ixo.center->inGame = true;
    skipTo("23:59:58");
    wait(10s);
    for (const char* screen : {"GuildPveMap", "GuildPve"})
        EXPECT_EQ(text(screen + std::string(".lab_times")), "Fights left: 3/3");
}

// The line is cut before Bo beats the stage, so no notice of it reaches the client. Once the
// player confirms and is connected again, the screens already open have to catch up.
TEST_F(GuildQuest, WhoSleepsOverTheMapWakesToWhatOthersHaveBeaten) {
    arrive();
    openMap();
    cutLine();
    skipTo("08:00");
    wearDown();
    tap("btn_notice");
    tap("btn_confirm");
    wait(2s);
    EXPECT_TRUE(shows("cell_1.rank"));
    back();
    EXPECT_TRUE(isOpen(2));
    EXPECT_EQ(text("centerPanel.1.pcs.txt"), "100.00%");
    EXPECT_EQ(text("GuildPveMap.lab_process"), "1/6");
}

// The message leaves out the resets, which reads as 0. With no earlier record that means all 4 are
// left; with a record that already knows the maximum and has 0 left, it stays 0.
TEST_F(GuildQuest, ARecordWithoutResetsLeftHasThemAll) {
    pb::RoleGroupData sent;
    sent.set_max_pve_reset_challenge_times(4);
    EXPECT_EQ(parseGroupData(sent).pve_reset_challenge_times, 4);
    const RoleGuild spent{.max_pve_reset_challenge_times = 4};
    EXPECT_EQ(parseGroupData(sent, spent).pve_reset_challenge_times, 0);
}

// First the fetch is refused, then ids are opened that no table has. Each time the player must
// still be able to go back, down to the closed list.
TEST_F(GuildQuest, RefusalsAndUnknownIdsLeaveAWayOut) {
    arrive();
    refuse("guild.pve.fetch");
    open(GUILD_PVE);
    tap("btn_confirm");
    tap("btn_enter");
    EXPECT_FALSE(shows(GUILD_PVE_MAP));

    open(GUILD_PVE_MAP, {.fortress = 7});
    ixo.game->openUI(GUILD_PVE_LEVEL, {.stage = 7});
    wait(1s);
    EXPECT_FALSE(shows(GUILD_PVE_LEVEL));
    back();
    back();
    EXPECT_FALSE(shows(GUILD_PVE));
}

TEST_F(GuildQuest, AnUnknownMonsterDoesntCloseTheMap) {
    arrive(GuildOffice::MASTER, [this](server::Guild&) { wearDown(1); });
    open(GUILD_PVE);
    settle();
    // Only the client's copy is spoilt, and only after settle, when the fetched campaign has
    // arrived to be changed.
    records().pve->fortress_list[0].stage_list[0].monsters[0].monster_id = 0;
    tap("btn_enter");
    EXPECT_TRUE(isOpen(1));
    openStage(1);
    EXPECT_TRUE(shows("GuildPveLevel.btn_battle"));
}

}  // namespace
}  // namespace game::guild
