/*
 * Plays a guild member's dealings with donations, welfare, artifacts and booty by tapping through
 * the real screens, against a server that lives in the same process. A test brings the player in
 * with `arrive` or `enterAt`, sets the stage, taps, and then compares labels, client records and
 * the server's own data. `moths()` and `role()` reach the server's side, while `membership()`,
 * `records()` and `player()` read the client's copy. A change made through `moths()` alone
 * therefore stays unknown to the client until a reply or a notice brings it, and several tests
 * live on that gap.
 */
#include "InGuild.h"
#include "app/StandIn.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/guild/GuildWelfareRules.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/guild/LogUIController.h"
#include "app/module/guild/booty/BootyUIController.h"
#include "app/services/ReminderChecker.h"
#include "engine/debug/Fingers.h"
#include "engine/ui/Bar.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"

namespace game::guild {
namespace {

using testing::HasSubstr;

// ---- Donations and welfare

class Donations : public InGuild<> {
protected:
    void openPop(const char* attribute) {
        open(GUILD_DONATION_DONATE, {guildAttribute(attribute)});
    }
    // Reads the amount from the latest request, so it tells what was asked for even if the server
    // refused it.
    int64_t lastBought() const {
        return lastAsked<pb::BuyContributionReq>("guild.contribute.buy").buy_times();
    }
};

TEST_F(Donations, HoldingBuysEverFasterAndLettingGoElsewhereBuysNothing) {
    arrive();
    // `give` adds to what is there. Subtracting the present amount lands on exactly 150,000 coins,
    // and the negative gift leaves no diamonds.
    give(ITEM_COIN_ID, 150'000 - player().zcoin);
    give(ITEM_DIAMOND_ID, -player().diamond);
    open(GUILD_DONATION_EXCHANGE);
    tap("btn_exchange_diamond");
    EXPECT_TRUE(tells("common.lacks_diamonds_guild_equip_resets"));
    // The finger comes down on the button but is lifted 200 away from it, which must not count as
    // a tap: nothing is gained and nothing asked.
    drag("btn_exchange_coin", engine::Vec2{0, 200});
    EXPECT_EQ(text("lab_has"), "0");
    EXPECT_EQ(timesAsked("guild.contribute.buy"), 0);

    hold("btn_exchange_coin", 1.45s);
    EXPECT_EQ(lastBought(), 5);
    // The refusal holds during the whole second hold, so the 100 shown at the end was bought
    // during the first one. Although the second hold is longer, its last request is for 2 and not
    // for 5 or more.
    refuse("guild.contribute.buy");
    hold("btn_exchange_coin", 3s);
    EXPECT_EQ(lastBought(), 2);
    EXPECT_EQ(text("lab_has"), "100");
}

// The stage text is remembered instead of written out, because the point is that the window comes
// back from the exchange on the stage the player had turned to.
TEST_F(Donations, APreviewStaysWhileContributionIsBought) {
    arrive();
    give(ITEM_COIN_ID, 1'000'000);
    open(GUILD_DONATION);
    tap("GuildDonation.btn_next");
    const std::string stage = text("lab_stage");
    tap("btn_exchange");
    tap("btn_exchange_coin");
    back();
    EXPECT_EQ(text("lab_stage"), stage);
}

TEST_F(Donations, ATrainingIsActivatedAndThenRisesByTwoLevelsWithOneAnnouncement) {
    arrive();
    open(GUILD_DONATION, {.tab = "guild.building_office"});
    tap("cell_2.btn_active");
    // Without contribution this tap leads to the exchange. The same tap activates the training
    // once 350 have been given.
    tap("GuildDonationActive.btn_active");
    EXPECT_TRUE(shows(GUILD_DONATION_EXCHANGE));
    back();
    give(ITEM_CONTRIBUTION_ID, 350);
    tap("GuildDonationActive.btn_active");
    EXPECT_EQ(text("cell_2.lv"), "Level 1");

    // Takes the place of the announcement window and records its openings, so that they can be
    // counted.
    const StandIn news(GUILD_DONATION_LEVEL_UP);
    tap("cell_2.btn_donate");
    tap("btn_donate_3");
    wait(4s);
    // The same membership data arrives once more after the rise from level 1 to 3. It must not
    // announce the rise a second time.
    ixo.user->role.syncGroupData(membership());
    wait(4s);
    ASSERT_EQ(news.openings.size(), 1u);
    EXPECT_EQ(news.openings[0].cur, 3);
    // 120 of 170 is about 70.6 percent.
    EXPECT_NEAR(node<engine::Bar>("bar").percent(), 100.0 * 120 / 170, 0.1);
    EXPECT_EQ(membership().contribution, 0);
}

TEST_F(Donations, NothingOutgrowsTheGuildAndAMissingCountMeansNone) {
    arrive(GuildOffice::MEMBER, [](server::Guild& guild) {
        // The two upgrades stand at different limits: welfare_lv has reached its highest level,
        // while people is 50 short of the 9000 it may collect before the guild itself must rise.
        guild.mutable_upgrades()->mutable_people()->set_level(3);
        guild.mutable_upgrades()->mutable_people()->set_exp(8'950);
        guild.mutable_upgrades()->mutable_welfare_lv()->set_level(50);
    });
    give(ITEM_CONTRIBUTION_ID, 1'000);
    openPop("welfare_lv");
    tap("btn_donate_1");
    EXPECT_TRUE(tells("guild.building_at_highest_level"));
    back();
    openPop("people");
    tap("btn_donate_2");
    EXPECT_TRUE(tells("guild.raise_guild_first"));
    // The reply is empty, and a protobuf number that isn't set reads as zero. After the first
    // donation the client must hence believe that none are left, so the second tap is turned down.
    // The experience stays at 8950.
    server.answerWith({{"guild.contribute", [](server::Role&, const pb::ContributeReq&) {
                            return pb::ContributeResp();
                        }}});
    tap("btn_donate_1");
    tap("btn_donate_1");
    EXPECT_TRUE(tells("guild.no_donations_left"));
    EXPECT_EQ(text("lab_exp"), "8950/9000");
}

TEST_F(Donations, ADonationCountsThoughItsWindowHasClosed) {
    arrive();
    give(ITEM_CONTRIBUTION_ID, 100);
    openPop("guild");
    // The reply takes 3 seconds and the window is closed at once, so the reply finds no window.
    // The guild's experience must grow all the same.
    delay("guild.contribute", 3s);
    tapAt(node("btn_donate_2").screenRect().centre());
    ixo.game->closeUI(GUILD_DONATION_DONATE);
    wait(4s);
    EXPECT_EQ(summary().lv_exp, 100);
}

TEST_F(Donations, ADonationWhoseReplyIsLostWithTheLineShowsAfterTheReconnection) {
    arrive();
    give(ITEM_CONTRIBUTION_ID, 1'000);
    openPop("guild");
    // The server books the donation but its reply is held back. Cutting the line afterwards leaves
    // the client with nothing but the data it fetches on reconnecting.
    neverAnswer("guild.contribute");
    tapAt(node("btn_donate_2").screenRect().centre());
    wait(0.5s);
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    wait(2s);
    // Taken from the server's role: 1,000 less the 900 left gives 100. The labels must then read
    // 100/18000 and 900.
    const int64_t given = 1'000 - role().data().group_data().contribution();
    EXPECT_EQ(given, 100);
    EXPECT_EQ(text("lab_exp"), std::to_string(given) + "/18000");
    EXPECT_EQ(text("lab_has"), std::to_string(1'000 - given));
}

TEST_F(Donations, MidnightAllowsNewOnesToThoseWhoStay) {
    arrive();
    // What the server holds as the next defence must have become today's in the client's records
    // after midnight.
    moths().mutable_defence()->set_next_fight_idx(1);
    ixo.center->inGame = true;
    // Lowers the client's copy alone. The 20 after midnight must agree with the server's count.
    player().group_data.contribute_times = 0;
    open(GUILD_DONATION);
    EXPECT_THAT(text("lab_times"), HasSubstr("0/20"));
    // The clock jumps to two seconds before midnight and the game runs through the change itself,
    // with the window open.
    skipTo("23:59:58");
    wait(10s);
    EXPECT_EQ(membership().contribute_times, role().data().group_data().contribute_times());
    EXPECT_THAT(text("lab_times"), HasSubstr("20/20"));
    EXPECT_EQ(records().pvp->today_fight_idx, 1);
}

TEST_F(Donations, WelfareIsServedOnceAfterTheDefenceAndHalvedWhenTheGatesFell) {
    arrive();
    open(GUILD_WELFARE);
    settle();
    EXPECT_EQ(text("lab_time"), "Defence: 21:00-21:30");
    EXPECT_EQ(text("left.now"), "200");
    EXPECT_FALSE(shows("btn_claim"));
    back();

    skipTo("21:30");
    // Set on the server after the window was closed, so the reopened window has to learn of it. Of
    // the 50 shown as the old amount, 25 are paid out.
    moths().set_gates_fell(true);
    const int64_t diamonds = player().diamond;
    open(GUILD_WELFARE);
    settle();
    EXPECT_EQ(text("right.old"), "50");
    EXPECT_TRUE(checker::checkGuildHasWelfare());
    tap("btn_claim");
    EXPECT_EQ(player().diamond, diamonds + 25);
    EXPECT_FALSE(node("btn_claim").bright());
    EXPECT_FALSE(checker::checkGuildHasWelfare());
    EXPECT_EQ(guildWelfare(*ixo.data, 2, 21, true), 546);
}

// ---- Artifacts

class Artifacts : public InGuild<> {
protected:
    // The points and the artifact are put into the server's guild as part of the arrival, so the
    // window opened next finds both.
    void visit(GuildOffice office, int level, int64_t points) {
        arrive(office, [&](server::Guild& guild) {
            guild.mutable_artifacts()->set_artifact_val(points);
            forge(guild, 1, level);
        });
        tap("btn_artifact");
    }
};

TEST_F(Artifacts, ALevelIsStoredAtOnceAndShownAfterItsEffectAndAStarIsCelebrated) {
    visit(GuildOffice::DEPUTY, 8, 16'000);
    // A deputy may raise artifacts but sees no button for lending them.
    EXPECT_FALSE(shows("btn_allot"));
    tap("btn_lvup");
    // The record already holds level 9 while the cell still reads +8, because the label waits for
    // the effect. This has to be checked before the wait.
    EXPECT_EQ(records().getArtifact(1)->level, 9);
    EXPECT_THAT(text("cell_1.name"), HasSubstr("+8"));
    wait(3s);
    // 16,000 less 8,800: the step from 8 to 9 has cost 7,200.
    EXPECT_EQ(text("lab_point"), "8800");
    tap("btn_lvup");
    wait(1s);
    EXPECT_THAT(text("look.picture"), HasSubstr("800100102"));
    tap("btn_dismiss");
    tap("btn_lvup");
    EXPECT_TRUE(tells("common.cannot_afford"));
    // The third tap is turned down by the client for lack of points and doesn't reach the server.
    EXPECT_EQ(timesAsked("guild.artifact.lvup"), 2);
}

TEST_F(Artifacts, NoLevelAtTheTopNearTheDefenceOrWithPointsThatOthersHaveSpent) {
    visit(GuildOffice::MASTER, 100, 20'000);
    EXPECT_EQ(text("master.lab_cost"), "-");
    tap("btn_lvup");
    EXPECT_TRUE(tells("guild.artifact_at_highest_level"));
    tap("cell_2.btn");
    tap("btn_allot");
    EXPECT_TRUE(tells("guild.artifact_not_forged"));
    // The client still believes in 20,000 points. The attempt has to correct its label to the 5
    // that are left.
    moths().mutable_artifacts()->set_artifact_val(5);
    tap("btn_lvup");
    EXPECT_EQ(text("lab_point"), "5");
    // Nine minutes before the defence at 21:00 raising is already barred.
    skipTo("20:51");
    tap("btn_lvup");
    EXPECT_TRUE(tells("guild.busy_defending"));
}

TEST_F(Artifacts, NoTapCostsMoreThanItSaysWhenOthersHaveForgedOverALostLine) {
    visit(GuildOffice::MASTER, 3, 100'000);
    const std::string price = text("master.lab_cost");
    cutLine();
    skipTo("08:00");
    moths().mutable_artifacts()->mutable_artifact_list(0)->set_level(12);
    moths().mutable_upgrades()->mutable_artifact_discount()->set_level(3);
    // This tap was made on the old price. After the reconnection it must be dropped, not repeated:
    // the points stay at 100,000 while level and price are refreshed.
    tap("btn_lvup");
    tap("btn_confirm");
    wait(2s);
    EXPECT_THAT(text("cell_1.name"), HasSubstr("+12"));
    EXPECT_NE(text("master.lab_cost"), price);
    EXPECT_EQ(text("lab_point"), "100000");
    // The price is read from the label, so the server's store proves that the player pays what he
    // was shown.
    const int64_t cost = std::stoll(text("master.lab_cost"));
    tap("btn_lvup");
    EXPECT_EQ(moths().artifacts().artifact_val(), 100'000 - cost);
}

TEST_F(Artifacts, ATapOnLendCountsThoughSomebodyForgesMeanwhile) {
    arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
        forge(guild, 1, 0);
        forge(guild, 2, 3);
    });
    tap("btn_artifact");
    tap("btn_allot");
    // The finger stays down while news of the second artifact arrives. The list may be refreshed
    // under it, yet lifting it must still send one request.
    engine::fingers::press("cell_3.btn_allot");
    pb::GroupArtifactChangeNotify change;
    *change.mutable_artifactcell() = moths().artifacts().artifact_list(1);
    push("guild.artifact.change.notify", change);
    engine::fingers::release();
    wait(1s);
    EXPECT_EQ(timesAsked("guild.artifact.allot"), 1);
}

TEST_F(Artifacts, AMemberCarriesOneOfAKindUntilTheLoanIsOver) {
    arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
        lend(member("Ann"), forge(guild, 1, 0), member("Cleo"));
        forge(guild, 2, 35);
    });
    tap("btn_artifact");
    // Artifact 1 is with Cleo, and what is lent out can't be raised.
    tap("btn_lvup");
    EXPECT_TRUE(tells("guild.artifact_lent_out"));
    tap("cell_2.btn");
    tap("btn_allot");
    // Artifact 2 isn't lent yet, so this mark comes from the loan of artifact 1: whoever carries
    // one artifact gets no second. Once Bo has artifact 2, the next member's button goes dim as
    // well.
    EXPECT_EQ(text("cell_2.btn_allot"), "Lent");
    tap("cell_3.btn_allot");
    EXPECT_FALSE(node("cell_4.btn_allot").bright());
    back();
    EXPECT_TRUE(shows("cell_2.use"));
    tap("btn_log");
    EXPECT_TRUE(says("(Master)Ann lent " + text("cell_2.name") + " to (Member)Bo."));
    back();
    // By now the loan has run out, and the open window must notice it by itself.
    skip(73h);
    wait(2s);
    EXPECT_FALSE(shows("cell_2.use"));
}

TEST_F(Artifacts, ALoanThatHasEndedOverALostLineCanBeGivenAnew) {
    arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
        lend(member("Ann"), forge(guild, 1, 0), member("Cleo"));
    });
    tap("btn_artifact");
    tap("btn_allot");
    // Cleo's loan blocks her button. It ends while the line is cut, so the open window can learn
    // of it only by reconnecting.
    EXPECT_FALSE(node("cell_2.btn_allot").enabled());
    cutLine();
    skip(73h);
    ixo.center->tick.heartBeat();  // finds the line gone
    tap("btn_confirm");
    wait(2s);
    EXPECT_TRUE(node("cell_2.btn_allot").enabled());
}

TEST_F(Artifacts, ALoanIsWornByTheLeaderThenByAPetThenByNobody) {
    // In the picker the leader stands first. Tapping whoever is chosen takes the choice back.
    const auto pick = [](const char* part, const char* hero) {
        tap(node<View>("cell_1").get(part));
        if (hero) tap(node("CharacterSelect").get(hero));
        tap("btn_confirm");
    };
    arrive(GuildOffice::MEMBER);
    lend(member("Bo"), forge(moths(), 1, 10), role());
    tap("btn_goto");
    EXPECT_FALSE(player().checkNewArtifact());

    // A reference, so later reads see the present power, whereas `bare` keeps the value without an
    // artifact.
    const LeaderData& leader = ixo.user->leader;
    const int64_t bare = leader.power;
    pick("btn", "cell_1");
    EXPECT_GT(leader.power, bare);
    EXPECT_TRUE(leader.override_avatar.wing.show);
    tap("avatar.chk");
    EXPECT_FALSE(leader.override_avatar.wing.show);
    // Confirming an unchanged choice sends nothing, so the count stays at one.
    pick("char", nullptr);
    EXPECT_EQ(timesAsked("guild.artifact.equip"), 1);

    pick("char", "cell_2");
    // The loan's record tells which pet wears the artifact. The leader's power must drop back to
    // exactly `bare`.
    const int64_t pet = membership().artifact_list.at(0).equiped_charid;
    EXPECT_EQ(leader.power, bare);
    EXPECT_EQ(ixo.user->pets.getPet(pet)->equip_artifact_list.size(), 1u);
    pick("char", "cell_2");
    EXPECT_TRUE(ixo.user->pets.getPet(pet)->equip_artifact_list.empty());

    skip(73h);
    pick("btn", "cell_1");
    EXPECT_TRUE(tells("guild.artifact_cannot_be_worn"));
}

TEST_F(Artifacts, TheNoticeClosesThoughTheServerRefusesAndUnknownThingsDoNoHarm) {
    arrive(GuildOffice::MEMBER);
    refuse("guild.artifact.check");
    // The client knows no artifact with the id 5 and shows a question mark for its name.
    forge(moths(), 1, 10).set_id(5);
    lend(member("Bo"), *moths().mutable_artifacts()->mutable_artifact_list(0), role());
    tap("GuildArtifactReceive.btn_close");
    tap("btn_confirm");
    EXPECT_FALSE(shows(GUILD_ARTIFACT_RECEIVE));
    tap("btn_artifact");
    EXPECT_EQ(text("cell_1.name"), "?");
    EXPECT_THAT(parseLogString({.logtype = 77, .opr_nickname = "Bo"}), HasSubstr("Bo"));
}

// ---- Booty

class Booty : public InGuild<> {
protected:
    /// Gives the finest item, which stands first and is selected.
    int64_t visit(GuildOffice office) {
        arrive(office);
        tap("btn_booty");
        tap("cell_1");
        // Taken from the client's own sorted entries, so that the id belongs to the cell just
        // tapped.
        return bootyEntries(BootyKind::ALL).at(0).id;
    }
};

TEST_F(Booty, AMemberStandsInOneQueueAtATime) {
    const int64_t first = visit(GuildOffice::MEMBER);
    EXPECT_FALSE(shows("btn_allot"));
    tap("btn_apply");
    EXPECT_EQ(text("lab_rank"), "Your place: 1");
    EXPECT_EQ(records().isApplying(), first);
    tap("cell_2");
    // A second application needs a confirmation that names the item, and it gives up the first
    // place. Applying again for the same item withdraws, after which `isApplying` is 0.
    tap("btn_apply");
    EXPECT_TRUE(says("apply for " + text("lab_name") + "?"));
    tap("btn_confirm");
    EXPECT_FALSE(shows("cell_1.applied"));
    EXPECT_TRUE(shows("cell_2.applied"));
    tap("btn_apply");
    tap("btn_confirm");
    EXPECT_EQ(records().isApplying(), 0);
}

TEST_F(Booty, TheStoreIsFetchedAgainWhenTheQueuesAreServed) {
    const int64_t item = visit(GuildOffice::MEMBER);
    tap("btn_apply");
    // The client doesn't know of these 3. At 21:00 one goes to the player, so 2 must be left and
    // his place in the queue is gone.
    server::bootyOf(moths(), item).set_num(3);
    skipTo("21:00");
    wait(2s);
    EXPECT_EQ(records().getBootyCount(item), 2);
    EXPECT_FALSE(shows("nod_rank"));
}

TEST_F(Booty, TheDeputyHandsOutWhatIsInStore) {
    arrive(GuildOffice::DEPUTY,
           [](server::Guild& guild) { server::bootyOf(guild, DUST).set_num(1); });
    tap("btn_booty");
    open(GUILD_BOOTY_ALLOT, {DUST});
    tap("cell_3.btn_allot");
    tap("btn_confirm");
    EXPECT_EQ(text("lab_times"), "Gifts left to hand out: 4");
    // The single item is gone, but this tap still asks the server and is refused. After reopening,
    // the window knows the store is empty and doesn't ask.
    tap("cell_3.btn_allot");
    tap("btn_confirm");
    EXPECT_TRUE(tells("guild.booty_none_left"));
    EXPECT_EQ(timesAsked("guild.booty.allot"), 2);
    back();
    open(GUILD_BOOTY_ALLOT, {DUST});
    tap("cell_3.btn_allot");
    EXPECT_EQ(timesAsked("guild.booty.allot"), 2) << "an empty store isn't asked";

    ixo.center->inGame = true;
    // The client hears of the new item through the refresh at midnight. Otherwise the tap below
    // would be stopped without a request, as before.
    server::bootyOf(moths(), DUST).set_num(1);
    skipTo("23:59:58");
    wait(10s);
    EXPECT_EQ(text("lab_times"), "Gifts left to hand out: 5");
    tap("cell_3.btn_allot");
    tap("btn_confirm");
    EXPECT_EQ(text("lab_times"), "Gifts left to hand out: 4");
}

// ---- All of it

class Road : public InGuild<> {};

TEST_F(Road, LeadsFromFoundingAGuildToLendingItsFirstArtifact) {
    enterAt(40);
    give(ITEM_DIAMOND_ID, 5'000);
    openGuild();
    tap("btn_create");
    type("GuildCreate.input", "Moths");
    tap("btn_badge");
    tap("badge_2");
    tap("GuildCreate.btn_create");
    tap("btn_confirm");
    until([] { return shows("btn_notice"); });
    wait(4s);
    // No applicant was set up here: founding the guild has to attract them within the wait.
    EXPECT_TRUE(checker::checkGuildHasApplicants());

    tap("scroll.manage.btn");
    tap("btn_applicants");
    tap("btn_accept");
    back();
    tap("cell_2");
    tap("btn_assign");
    tap("btn_confirm");
    EXPECT_EQ(text("cell_2.job"), "Deputy");
    back();

    tap("scroll.donation.btn");
    tap("btn_exchange");
    hold("btn_exchange_more_diamond", 2.05s);
    back();
    tap("cell_1.btn_donate");
    for (int i = 0; i < 14; ++i) {
        tap("btn_donate_3");
        wait(1s);
        // The announcement covers the donation buttons and must be closed before the next round.
        if (shows(GUILD_DONATION_LEVEL_UP)) tap("GuildDonationLevelUp.btn_close");
    }
    EXPECT_EQ(summary().level, 2);
    back();
    back();

    tap("btn_artifact");
    tap("btn_lvup");
    tap("btn_dismiss");
    tap("btn_allot");
    tap("cell_2.btn_allot");
    // The second member was made deputy above, so the loan must be in the deputy's name.
    EXPECT_EQ(records().getArtifact(1)->allotinfo.username, summary().deputy.username);
}

}  // namespace
}  // namespace game::guild
