/*
 * Checks that a screen left open overnight says in the morning what it says when opened anew.
 * LeftOpen holds the course of a test: something is used up, the screen is shown and its words are
 * kept, a night passes in one of three ways, and the words are compared with those of a screen
 * just opened. LEFT_OPEN makes a fixture and its three tests from each row, and the braces after
 * it are the body of useUp. Most rows borrow the steps into their part of the game from a fixture
 * that is built on LeftOpen.
 */
#include <regex>

#include "app/manager/connection/CenterNotify.h"
#include "app/module/activity/Offering.h"
#include "app/module/arena/competition/InCompetition.h"
#include "app/module/campaign/OnMap.h"
#include "app/module/challenge/eden/Cats.h"
#include "app/module/challenge/groupbattle/OnTheWalls.h"
#include "app/module/challenge/hunting/Hunts.h"
#include "app/module/challenge/tower/InTower.h"
#include "app/module/goods/summon/Luck.h"
#include "app/module/guild/AtWar.h"
#include "app/module/heroes/heirlooms/Heirlooms.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "app/module/influence/InInfluenceWar.h"
#include "app/module/social/friend/WithBob.h"
#include "app/module/social/marriage/Couples.h"
#include "app/module/store/vip/Patron.h"
#include "app/module/town/main/Options.h"
#include "app/module/town/task/Options.h"
#include "engine/debug/Fingers.h"
#include "engine/ui/Button.h"

using namespace game;

namespace {

/// Something is used up for the day, and the screen that tells of it stays open through the night.
/// In the morning it says what it says when it is opened anew.
class LeftOpen : public Play {
protected:
    // The order matters: useUp() enters the game, then the flags are set, and only then is the
    // screen opened, so that the evening's words show what is used up. The calls are virtual and
    // would not reach the row's own functions from a constructor.
    void SetUp() override {
        useUp();
        ixo.center->inGame = ixo.center->checkAutoConnect = true;  // as in the town
        show();
        settle();
        evening_ = told();
    }
    virtual void useUp() = 0;
    // Called twice in a test, in the evening and again after the screen was closed, so it must
    // work both times.
    virtual void show() = 0;
    // Must name something that the new day changes, as compare() fails if evening and morning read
    // the same.
    virtual std::string told() = 0;

    void passMidnight() {
        // Ends ten seconds after midnight, with the client awake and the line up all the while.
        skipTo("23:59:55");
        wait(15s);
        compare();
    }
    /// The phone sleeps from late in the evening, and the line is lost meanwhile.
    void sleepUntilMorning() {
        skipTo("23:00");
        cutLine();
        sleepTo("08:00");
        wait(2s);
        // The player has to confirm before the client logs in again. The wait after it lets the
        // new day's data arrive before the words are read.
        tap("ConnectAlert.btn_confirm");
        wait(8s);
        compare();
    }
    /// The computer sleeps, and the server on it, so that the line survives.
    void sleepBesideTheServer() {
        skipTo("23:00");
        sleepTo("08:00");
        // No alert comes here to start a new login, so the client must notice by itself that the
        // day has changed.
        wait(8s);
        compare();
    }

    /// All that a node and those in it say, a line each, and which buttons are grey. Clocks go on.
    static std::string words(const std::string& path) {
        // Matches times of two parts or more, such as 12:34:56 or 3h 20m, and leaves a lone number
        // such as 5 as it is. Without the replacement two readings a second apart would differ by
        // their clocks alone.
        static const std::regex clock("[0-9]+[:dhms]( ?[0-9]+[:dhms]?)+");
        std::string words;
        collect(node(path), words);
        return std::regex_replace(words, clock, "(time)");
    }

private:
    void compare() {
        // Read before the screen is closed, for this is what the open screen has made of the
        // night. back() must then close just what show() had opened, or the second reading would
        // come from the same old screen.
        const std::string morning = told();
        back();
        wait(1s);
        show();
        settle();
        EXPECT_EQ(morning, told());
        // Guards against a row that tests nothing: if the evening had looked like the morning, a
        // screen that never refreshes would pass as well.
        EXPECT_NE(evening_, told()) << "nothing was used up";
    }
    static void collect(const engine::Node& node, std::string& words) {
        // A hidden node takes all its children with it, so something that appears or vanishes
        // overnight changes the words.
        if (!node.visible()) return;
        if (const std::string own = engine::fingers::words(node); !own.empty()) {
            const auto* const button = dynamic_cast<const engine::Button*>(&node);
            // Either switch is enough to make it grey. A button whose title stays the same
            // overnight still makes a difference this way.
            const bool grey = button && !(button->bright() && button->enabled());
            words += own + (grey ? " (grey)\n" : "\n");
        }
        for (const engine::NodePtr& child : node.children()) collect(*child, words);
    }

    std::string evening_;
};

}  // namespace

/// A row of the table: how the screen is opened, which node tells, and what is used up.
/// What others do meanwhile isn't listed here: rankings, letters, the cup's fights and the queue
/// for a guild's booty show what was asked for when they were opened.
#define LEFT_OPEN(title, Fixture, opening, node)                      \
    class title : public Fixture {                                    \
        void useUp() override;                                        \
        void show() override { opening; }                             \
        std::string told() override { return words(node); }           \
    };                                                                \
    TEST_F(title, OverMidnight) { passMidnight(); }                   \
    TEST_F(title, WhileThePhoneSleeps) { sleepUntilMorning(); }       \
    TEST_F(title, WhileTheComputerSleeps) { sleepBesideTheServer(); } \
    void title::useUp()

// ---- Activities

namespace game::activity {

// The third argument becomes show(), the fourth the node that told() reads, and these braces the
// body of useUp(), which has to enter the game first.
LEFT_OPEN(OpenRecharges, Festive<LeftOpen>, openTab(activity_kind::DAILY_PAY), "centerNode") {
    enterOnDay(1);
    recharge(PRICE_35);
}
LEFT_OPEN(OpenSignIn, Festive<LeftOpen>, openTab(activity_kind::CHECK_IN), "lab_today") {
    enterOnDay(1);
    openTab(activity_kind::CHECK_IN);
    // The claim uses up the day, and the tab is closed again so that show() opens it with the
    // claim already made.
    claim("hitButton");
    back();
}
// Nothing is claimed here: being a day further must change the words by itself.
LEFT_OPEN(OpenSevenDays, Festive<LeftOpen>, open(NEW_CHECK_IN_PUSH), "NewCheckInPush") {
    enterOnDay(1);
}
LEFT_OPEN(OpenDailyGift, Patron<LeftOpen>, open(ACTIVITY_VIP_EXP), "ActivityVipExp") {
    enterWithScore(2000);
    open(ACTIVITY_VIP_EXP);
    claim("getButton");
    back();
}

LEFT_OPEN(OpenMonthCard, Offering<LeftOpen>, openTab(activity_kind::CONTRACTS), "btn_get_m") {
    enterDuring(activity_kind::CONTRACTS);
    // The card is bought first, so that there is something to claim; the button that told() reads
    // is then one already used.
    recharge(MONTH_CARD);
    openTab(activity_kind::CONTRACTS);
    claim("btn_get_m");
    back();
}
LEFT_OPEN(OpenTimeOnline, Patron<LeftOpen>, open(ACTIVITY_TIME_ONLINE), "ActivityTimeOnline") {
    enterWithScore(0);
    // Time must pass in the game before the gift can be claimed.
    skip(400s);
    open(ACTIVITY_TIME_ONLINE);
    claim("getButton");
    back();
}

}  // namespace game::activity

// ---- Arena

LEFT_OPEN(OpenLadder, pvp::InArena<LeftOpen>, openLadder(), "lab_fights") {
    arrive(60, 300);
    // Writes the count straight into the ladder's data, where otherwise the fights would have to
    // be fought.
    climber().set_fights(5);
}
LEFT_OPEN(OpenSeason, competition::InCompetition<LeftOpen>, open(competition::FIGHT_COMPETITION),
          "lab_my_fights") {
    // Set before arrive(), so that the player comes in at this time.
    server.clock.set("2026-05-09 14:00");
    arrive(IN_SEASON);
    enterCompetition();
    back();
    competition::competition().season.my_fight_times = 0;
}

// ---- Challenges

LEFT_OPEN(OpenTower, tower::InTower<LeftOpen>, openEntry(), "TowerEntry") {
    enterAt(20);
    standBefore(4);
}
LEFT_OPEN(OpenTrials, challenge::InHub<LeftOpen>, open(challenge::PVE_DEVIL_TRIALS),
          "PveDevilTrials") {
    enterAt(30);
    strikeDevil(12'000);
    strikeDevil(18'000);
}
LEFT_OPEN(OpenGate, eden::AmongCats<LeftOpen>, openGate(1), "card_1") {
    // The callback shapes the server's role as the player enters, so the client learns from the
    // server what is used up.
    enterAt(40, [](server::Role& role) {
        pb::EdenCat& coins = *role.data().mutable_eden()->mutable_edencat();
        // Dated to the moment of entering, so that today's refresh counts as done.
        coins.set_last_refresh_time(role.now());
        coins.set_max_challenge_times(2);
    });
}
LEFT_OPEN(OpenHunt, hunting::OnTheHunt<LeftOpen>, open(hunting::HUNTING), "Hunting") {
    enterAt(50, [](server::Role& role) {
        role.data().mutable_eden_hunt()->set_cur_level(5);
        role.data().mutable_eden_hunt()->set_today_cur_level_calngtms(10);
    });
}
LEFT_OPEN(OpenWalls, groupbattle::OnTheWalls<LeftOpen>, open(groupbattle::GROUP_BATTLE_STAGE, {1}),
          "GroupBattleStage") {
    enterInTheEvening();
    counters().set_reward_num(5);
    open(groupbattle::GROUP_BATTLE);  // asks for them, also later
    settle();
}

// ---- Guild

namespace game::guild {

class Tired : public AtWar<LeftOpen> {
protected:
    void useUpAll() {
        arrive(GuildOffice::MASTER, [this](server::Guild& moths) {
            // These counts tell what is left, so 0 means used up, unlike those of coins or stamina
            // further down, which are set to their maximum. The allotments are counted for the
            // whole guild and therefore set on the guild, not on the role.
            pb::RoleGroupData& own = *role().data().mutable_group_data();
            own.set_contribute_times(0);
            own.set_pve_challenge_times(0);
            own.set_gf_challenge_times(0);
            moths.mutable_booty()->set_master_allot_times(0);
        });
    }
};

LEFT_OPEN(OpenDonations, Tired, open(GUILD_DONATION), "GuildDonation") { useUpAll(); }
LEFT_OPEN(OpenGuildCampaign, Tired, open(GUILD_PVE), "GuildPve") { useUpAll(); }
// The comma inside the call is harmless because it stands in parentheses; a bare one would split
// the macro's argument in two.
LEFT_OPEN(OpenGuildMap, Tired, open(GUILD_PVE_MAP, {.fortress = GARDEN}), "GuildPveMap") {
    useUpAll();
}
LEFT_OPEN(OpenGuildStage, Tired, open(GUILD_PVE_LEVEL, {.stage = IVY_WALL}), "GuildPveLevel") {
    useUpAll();
}
LEFT_OPEN(OpenBooty, Tired, open(GUILD_BOOTY_ALLOT, {.item = DUST}), "lab_times") {
    useUpAll();
    // The screen needs the guild's booty records, so they are fetched before show() opens it. What
    // matters is that they have arrived, hence the empty callback.
    records().fetchBootyData([](const GuildBooty&) {});
    settle();
}
LEFT_OPEN(OpenKitchen, Tired, open(GUILD_WELFARE), "GuildWelfare") {
    arrive();
    // The claim is made by hand at this hour. The three nights start at 23:00 or later, so the
    // clock still moves forward from here.
    skipTo("21:30");
    open(GUILD_WELFARE);
    settle();
    tap("btn_claim");
    back();
}
LEFT_OPEN(OpenTargets, Tired, open(GUILD_PVP_ATTACK), "GuildPvpAttack") { useUpAll(); }

}  // namespace game::guild

// ---- Influence war

class InTheWar : public influence::InInfluenceWar<LeftOpen> {
protected:
    void useUpAll() {
        join();
        // Takes the limits from the war itself, so that nothing is left over when a limit changes.
        // refresh() comes last, to bring the client the counts set here.
        me().set_attacks(influence::war().getMaxOccupyTimes());
        me().set_points_used(influence::war().maxDonateTimes());
        refresh();
    }
};

LEFT_OPEN(OpenRival, InTheWar, visit(rival()), "lab_attacks") {
    useUpAll();
    // The map is left open here, where other rows close what they opened, and the rival is visited
    // from it.
    open(influence::INF_MAP);
}
LEFT_OPEN(OpenWorldMines, InTheWar, open(influence::INF_WORLD_MINE), "lab_attacks") { useUpAll(); }
LEFT_OPEN(OpenWarGifts, InTheWar, open(influence::INF_DONATE), "lab_points") { useUpAll(); }

// ---- Others

LEFT_OPEN(OpenRuin, campaign::OnMap<LeftOpen>,
          open(campaign::PVE_RUIN_LEVEL, {.id = campaign::RUIN}), "PveRuinLevel") {
    enterWithRuin({5, 5, 5, 5}, 5);
}
LEFT_OPEN(OpenFriends, WithBob<LeftOpen>, open(friends::FRIEND), "Friend") {
    meet(1, 1);
    open(friends::FRIEND);
    tap("btn_give_all");
    back();
}
LEFT_OPEN(OpenBlessings, marriage::Couples<LeftOpen>, open(marriage::MARRIAGE_ZHUFU),
          "MarriageZhufu") {
    engage();
    // engage() must leave a screen open that has this button, as nothing is opened in between.
    tap("btn_zhufu");
    tap("btn_bless");
    back();
}
LEFT_OPEN(OpenHeirloom, LeftOpen, open(heirlooms::INHERIT), "Inherit") {
    enterRich([](server::Role& role) {
        // withHeirlooms(1) returns a function, which is applied to the role at once. It must run
        // first, because the next line changes entry 0 and the list has to have one.
        withHeirlooms(1)(role);
        role.data().mutable_inherit_list()->mutable_inherit(0)->set_count_10(50);
    });
}
LEFT_OPEN(OpenCoins, LeftOpen, open(town::MAIN_BUY_COIN), "MainBuyCoin") {
    enter([](server::Role& role) {
        pb::OrunTouch& coins = *role.data().mutable_orun_touch();
        // This count goes upwards, so the day's purchases are used up when it reaches its maximum.
        coins.set_cur_times(coins.max_times());
    });
}
LEFT_OPEN(OpenStamina, LeftOpen, open(town::MAIN_BUY_POWER), "MainBuyPower") {
    enter([](server::Role& role) {
        role.data().mutable_php()->set_cur_buy_times(role.data().php().max_buy_times());
    });
}
LEFT_OPEN(OpenSummon, summon::WithLuck<LeftOpen>, open(summon::SUMMON, {SummonKind::Summon_Orun}),
          "Summon") {
    enterWithMoney([](server::Role& role) {
        role.data().mutable_summon()->set_today_orun_free_num(SummonOrun1FreePreDayTimes);
    });
}
LEFT_OPEN(OpenTasks, LeftOpen, open(task::TASK), "Task") {
    enterAt(30);
    // Progress comes from a deed done, not from a count written in, and the new day has to take it
    // back.
    does({server::Deed::STAGE_WON, 0, 4});
}
