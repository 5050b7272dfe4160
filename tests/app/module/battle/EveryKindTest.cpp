// Every kind of battle, one after the other in the life of one player.
#include "app/BuildConfig.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/manager/LayerManager.h"
#include "app/model/GameSettings.h"
#include "app/model/activity/ActivityListData.h"
#include "app/module/activity/Options.h"
#include "app/module/campaign/OnMap.h"
#include "app/module/challenge/Challenges.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/guild/AtWar.h"
#include "app/module/influence/InInfluenceWar.h"
#include "app/module/social/friend/Options.h"
#include "app/module/social/marriage/Couples.h"
#include "engine/ui/PageView.h"
#include "proto/server_activity.pb.h"
#include "server/game/arena/competition/Seasons.h"

namespace game::battle {
namespace {

/// From the town to the fight and back, wherever it was.
struct Occasion {
    // Clock time to which the day is moved before the fight; the table keeps these in rising
    // order.
    const char* time;
    // Compared with the type of the battle that really started, so that a wrong entrance is
    // noticed.
    BattleType type;
    std::function<void()> begin;       ///< from the screen on which a player finds it
    // Path of the node to tap. Its appearance is also the sign that the result is on screen.
    const char* leave;                 ///< on the result
    // All of them must show at the same time, with the loading screen gone.
    std::vector<std::string> wayBack;  ///< the screens that he finds himself on
};

using AtInfluence = influence::InInfluenceWar<Play>;
using AtWedding = marriage::Couples<AtInfluence>;
using InGuildWar = guild::AtWar<AtWedding>;
using OnCampaign = campaign::OnMap<InGuildWar>;

// Holds the ways into each fight and the shared course of fight and return. settleDown runs once;
// after that each occasion goes through begin, fight and returnToTown, so what one leaves behind
// is there for the next. The base classes bring the campaign, guild, wedding and influence
// helpers.
class EveryKind : public challenge::InHub<OnCampaign> {
protected:
    /// She has a place in everything: the guild, the war, the competition and the cup.
    void settleDown() {
        // The date is set before the server state is filled, as the calendar's opening and the cup
        // entry are reckoned from the server's clock.
        skipTo("2026-05-08 12:05");
        AtInfluence::arrive(90, 0, [this](server::Role& ann) {
            // Opens the activity calendar 21 days before the present of the test.
            server.state<saved::ActivityCalendar>().set_opened(server.now() - 21 * server::DAY);
            server::enlist(ann);
            for (const CharacterRow* pet : server::allPets(ann.tables()))  // the lab asks for some
                if (!server::findPet(ann, pet->ID)) server::Trade(ann).give(pet->ID);
            (*server.state<saved::CupEntries>().mutable_days())[ann.username()] =
                server.clock.dayId();
            // The players must exist before member can find them for the guild, the friendship and
            // the team.
            for (const char* name : {"Bo", "Cleo", "Dusty"}) server.addPlayer(name, 60);
            server::Guild& moths = foundGuild(ann, "Moths", 4);
            moths.set_level(3);
            admit(moths, member("Bo"));
            befriend(ann, member("Bo"));
            updateMembers(server, moths);
            // The competition is opened first; the team is then founded and filled, and only after
            // that entered for the season.
            server::competition::openCompetition(server);
            server::competition::Team& newts = server::competition::foundTeam(ann, "Newts");
            for (const char* name : {"Cleo", "Dusty"})
                server::competition::admit(newts, member(name));
            server::competition::enterSeason(newts);
        });
        ixo.center->onLogin([] {});
        settle();
        InfluenceData::setAnimFLag();
        bob = &addFriend("Bob");
        // Nobody taps during a battle in fight, so the settings have to make battles play
        // themselves, and faster.
        ixo.sets->addToRole("auto", "true");
        ixo.sets->addToRole("speed", "2.4");
        ixo.user->formation.ignoreNotify = true;
        // Each way to a fight starts from the town, the first one included.
        goToTown();
    }

    // ---- the way to each fight ------------------------------------------------------------------

    void goToMap() {
        tap("go_btn");
        awaitMap();
    }
    void fightStage() {
        goToMap();
        tap(guided("level_1_btn"));
        // A talk may come before the stage panel; it is heard only if the battle button isn't
        // there yet.
        if (!shows("btn_battle")) hearTalk();
        tap("btn_battle");
    }
    void fightInRuin() {
        goToMap();
        openMap(2, 80020002);
        tap(guided("ruins1"));
        tap("btn_battle");
    }
    // Common entrance to the numbered stations. A failed ASSERT leaves only this helper, and the
    // caller carries on with its taps.
    void goToStation(int station, const char* screen) {
        tap("pve2Node.button");
        ASSERT_TRUE(rests());
        InHub::visit(station, screen);
    }
    void climb() {
        goToStation(1, "TowerEntry");
        tap("btn_fight");
        // fight looks for the start button just once and at once, so the team screen must be up
        // before this returns.
        ASSERT_TRUE(until([] { return shows("Team"); }));
    }
    void tryDevil() {
        goToStation(2, "PveDevilTrialsSelect");
        tap("day_5.btn");
        tap("btn_enter");
        tap("btn_battle");
    }
    /// Turns these cards to the front one after the other, and opens the last.
    void openCard(std::initializer_list<int> way) {
        goToStation(4, "EdenGate");
        for (const int number : way) {
            const std::string card = "card_" + std::to_string(number);
            // The front card is the one at scale 1. A tap on any other card's button brings it
            // forward, while a tap on the front card's button opens it, so a card already in front
            // must be skipped here.
            if (node(card).scaleX() != 1) tap(card + ".startButton");
            ASSERT_TRUE(until([&] { return node(card).scaleX() == 1; }));
        }
        // For {2, 3}, card 2 comes forward, then card 3, and this last tap opens card 3. The list
        // must not be empty.
        tap("card_" + std::to_string(*std::rbegin(way)) + ".startButton");
    }
    void fightCat(int card) {
        openCard({card});
        tap("fightButton");
    }
    void fightInLab() {
        openCard({2, 3});
        tap("cell_1");
        tap("b_fight");
    }
    void hunt() {
        goToStation(5, "Hunting");
        tap("btn_fight");
    }
    void fightWorldBoss() {
        goToStation(6, "PveWorldBoss");
        tap("btn_battle");
    }
    void climbLadder() {
        openLadder();
        tap(easiest().get("btn_fight"));
    }
    void fightFriend() {
        open(friends::FRIEND);
        tap("cell_1.head");
        tap("btn_fight");
    }
    void fightMascot() {
        // The tab number is looked up, because it depends on which activities are listed.
        open(activity::ACTIVITY_FRAME, {.index = ixo.user->activity.tabOf(activity_kind::MASCOT)});
        tap("fightBtn");
    }
    void fightInGuild() {
        comeHome();
        tap("scroll.pve.btn");
        tap("btn_enter");
        tap("centerPanel.1.btn");
        tap("btn_battle");
    }
    void fightInOwnMine() {
        open(pvp::PVP);
        tap("influence.btn");
        // The map must have arrived before its button can be tapped.
        ASSERT_TRUE(until([] { return shows(influence::INF_MAP); }));
        tap("btn_my_mine");
        const auto& pages = node<engine::PageView>("pages");
        // Goes through the current page's own child, not by name from the top, since the name
        // Node_1 alone wouldn't say which page is meant.
        tap(pages.inner().children().at(size_t(pages.page()))->get("Node_1").get("btn_stage"));
    }
    // Relies on the team that settleDown founded and entered for the season.
    void fightForTeam() {
        open(pvp::PVP, {pvp::COMPETITION});
        tap("cell_1.btn_fight");
    }
    void watchCup() {
        openCup();
        tap("cell_1.btn_record");
        wait(1s);
        // Without a reward the first tap has already started the replay. With one, the reward is
        // closed and the record has to be tapped again.
        if (!shows("ShowReward")) return;  // a victory is paid first
        back();
        tap("cell_1.btn_record");
    }
    void fightWeddingBoss() {
        // Needs bob, whom settleDown added as a friend.
        marryBob();
        tap("btn_accept");
        tap("btn_boss");
        tap("btn_battle");
    }
    /// In the evening the server and a friend call her to the walls.
    void refuseCalls() {
        // Gives the calls time to come, so that they don't open over a later tap. Either may be
        // missing, so each is closed only if it shows.
        wait(5s);
        for (const char* way : {"GroupBattleInviteList.btn_close", "Alert.btn_cancel"})
            if (shows(way)) tap(way);
    }
    void defendWalls() {
        refuseCalls();
        open(groupbattle::GROUP_BATTLE, {1});
        settle();
        tap("btn_fight");
        tap("btn_join");
        tap("btn_ready");
    }
    void fightInTerritory() {
        beginStillWar(LAMPLIGHTERS);
        // The war has begun by now and the calls must be out of the way before she goes home to
        // the guild.
        refuseCalls();
        // Cuts the life of this defender to 100 before the attack.
        setLife(PVP_NPC_BACK, 100);
        comeHome();
        tap("scroll.pvp.btn");
        enterTerritory();
        walkTo("back");
        tap("defenders.cell_1");
        tap("role.btn_attack");
    }
    void fightDemo() {
        // The flag is global and is not reset here; the demo stands last in the table, so no other
        // occasion runs with it.
        build.BATTLE_SIMULATOR = true;
        tap("pveNode.button");
    }

    // ---- the fight and the way back -------------------------------------------------------------

    static BattleController& scene() { return node<BattleController>("Battle"); }

    // Takes over where begin stopped: starts the battle if a team screen is in between, waits for
    // the result, leaves it and waits for the screens of the way back.
    void fight(const Occasion& occasion) {
        if (shows("btn_start_battle")) tap("btn_start_battle");
        ASSERT_TRUE(until([] { return shows("Battle") && scene().timeFlag(); }));
        EXPECT_EQ(scene().battle().type, occasion.type);
        // These battles are ended by hand after 10 s.
        if (kindOf(occasion.type).overlay == BattleKind::DAMAGE) {
            wait(10s);
            scene().onEnd(true);  // it would take all of its time
        }
        const auto isOver = [&] { return shows(occasion.leave); };
        // Waits for whichever comes first, the result or the skip button. After a skip the result
        // still has to be awaited.
        ASSERT_TRUE(until([&] { return isOver() || shows("Button_skip"); }, 20'000));
        if (!isOver()) tap("Button_skip");
        ASSERT_TRUE(until(isOver, 20'000));
        wait(3s);
        tap(occasion.leave);

        const auto isBack = [&] {
            const auto isThere = [](const std::string& screen) { return shows(screen); };
            return !shows("Loading") && std::ranges::all_of(occasion.wayBack, isThere);
        };
        // The outcome is not asserted, because a first reward may stand in the way instead. It is
        // closed then, and the wait below decides.
        until([&] { return isBack() || shows("BattleFirstReward"); }, 3000);
        if (!isBack()) tap("BattleFirstReward.btn_close");
        ASSERT_TRUE(until(isBack));
        settle();
    }
    // Leaves one screen per pass until the town is the scene and a single entry is left in the UI
    // layer. The limit of 12 keeps a screen that won't close from looping for ever.
    void returnToTown() {
        const auto isThere = [] {
            return ixo.game->inScene(town::MAIN) && ixo.layers->uiLayer->order().size() == 1;
        };
        for (int screens = 0; screens < 12 && !isThere(); ++screens) {
            // With no window open, back is not used for the map, the guild and the PVE menu; each
            // of these has its own button out.
            const bool alone = ixo.layers->uiLayer->order().empty();
            if (alone && shows(campaign::PVE))
                tap("ui_area.bottom_pannel.btn_camp");
            else if (alone && shows(guild::GUILD))
                tap("strip.btn_close");
            else if (alone && shows("PveMenu"))
                tap("PveMenu.btn_close");
            else
                back();
            wait(1s);
            // Leaving some screens asks for a confirmation, which would block the next pass.
            if (shows("btn_confirm")) tap("btn_confirm");
        }
        ASSERT_TRUE(isThere());
        // Taps of the next occasion must not fall into a time when the UI is still locked.
        ASSERT_TRUE(until([] { return ixo.layers->uiLocks() == 0; }));
    }
};

TEST_F(EveryKind, IsFoughtFromItsOwnScreenAndLeadsBackThere) {
    // The order matters, since it is all one player's day: rising times, the evening fights late,
    // and the simulator at the end.
    const Occasion occasions[] = {
        {"12:10",
         BattleType::WORLD_BOSS,
         [&] { fightWorldBoss(); },
         "BattleWorldBossResult.btn_complete",
         {"PveWorldBoss"}},
        {"13:00", BattleType::PVE, [&] { fightStage(); }, "btn_complete", {"Pve"}},
        {"13:05", BattleType::PVE, [&] { fightInRuin(); }, "btn_complete", {"PveRuinLevel"}},
        {"13:10", BattleType::CLIMB_TOWER, [&] { climb(); }, "TowerFightResult.content", {"Tower"}},
        {"13:15",
         BattleType::DEVIL_TRIALS,
         [&] { tryDevil(); },
         "btn_complete",
         {"PveDevilTrials"}},
        {"13:20", BattleType::CAT_COIN, [&] { fightCat(1); }, "EdenResult.hitButton", {"EdenGate"}},
        {"13:25", BattleType::CAT_EXP, [&] { fightCat(2); }, "EdenResult.hitButton", {"EdenGate"}},
        {"13:30", BattleType::CAT_RUN, [&] { fightCat(7); }, "EdenResult.hitButton", {"EdenGate"}},
        {"13:32",
         BattleType::CAT_FRAGMENT,
         [&] { fightInLab(); },
         "EdenResult.hitButton",
         {"EdenGate"}},
        {"13:35", BattleType::HUNTING, [&] { hunt(); }, "btn_to_step_2", {"Hunting"}},
        {"13:40", BattleType::PVP, [&] { climbLadder(); }, "BattlePvpWin.btn_close", {"PvpLadder"}},
        {"13:45",
         BattleType::FRIEND_FIGHT,
         [&] { fightFriend(); },
         "BattlePvpWin.btn_close",
         {"Friend"}},
        {"13:50",
         BattleType::PUMO_ACT,
         [&] { fightMascot(); },
         "EdenResult.hitButton",
         {"ActivityFrame"}},
        {"13:55",
         BattleType::GUILD_PVE,
         [&] { fightInGuild(); },
         "BattleGuildPveResult.btn_complete",
         {"GuildPve", "GuildPveMap", "GuildPveLevel"}},
        {"14:00",
         BattleType::INFLUENCE_PVP,
         [&] { fightInOwnMine(); },
         "InfResult.btn_to_step_2",
         {"InfMyMine"}},
        {"14:05",
         BattleType::COMPETITION,
         [&] { fightForTeam(); },
         "BattlePvpWin.btn_close",
         {"FightCompetition"}},
        {"14:10", BattleType::REPLAY, [&] { watchCup(); }, "BattlePvpWin.btn_close", {"PvpCup"}},
        {"14:15",
         BattleType::MARRIAGE_BOSS,
         [&] { fightWeddingBoss(); },
         "BattleWorldBossResult.btn_complete",
         {"MarriageBoss"}},
        {"18:59",
         BattleType::GUILD_PVP,
         [&] { fightInTerritory(); },
         "BattleGuildPvpResult.btn_complete",
         {"GuildPvp", "GuildPvpTerritory"}},
        {"19:40",
         BattleType::FORM_TEAM,
         [&] { defendWalls(); },
         "ShowReward.okButton",
         {"GroupBattle"}},
        {"19:50", BattleType::SIMULATOR, [&] { fightDemo(); }, "menuHand", {"MainMenu"}},
    };
    settleDown();
    for (const Occasion& occasion : occasions) {
        // Names the battle type by its number in any failure below, as the helpers are shared by
        // all occasions.
        SCOPED_TRACE(int(occasion.type));
        skipTo(occasion.time);
        occasion.begin();
        fight(occasion);
        returnToTown();
        // A fatal failure inside a helper returns only from that helper, so it is asked for here.
        // The later occasions need the town as their start, so the test takes a picture of where
        // it got lost and stops.
        if (HasFatalFailure()) return picture("lost");
    }
}

}  // namespace
}  // namespace game::battle
