/*
 * Fights guild wars from choosing the hour to the final letter, by tapping through the client
 * while the war itself is kept by a server in the same process. `goToStillWar` gives a war in
 * which the made-up players don't act on their own, so `post`, `setLife` and `attackAnn` decide
 * what happens and when. Notices, cut lines and withheld replies then test how the open screens
 * catch up with the server. Moths are the player's guild and defend at 21:00, Lamplighters are the
 * enemy and defend at 19:00, and a war lasts half an hour.
 */
#include "AtWar.h"
#include "app/StandIn.h"
#include "app/events/GuildEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/guild/war/PvpAttackUIController.h"
#include "app/module/social/chat/LinkPops.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/main/Options.h"
#include "app/services/challenge/GroupBattleService.h"
#include "app/services/social/ChatManager.h"
#include "engine/debug/Fingers.h"
#include "engine/ui/TextField.h"
#include "proto/social.pb.h"

namespace game::guild {
namespace {

using testing::HasSubstr;

class GuildWars : public AtWar<> {
protected:
    static constexpr const char* RESULT = "BattleGuildPvpResult";

    // Rows count from 1, like the cells of the list.
    static engine::Node& defender(int row, const char* part) {
        return node(formatText("defenders.cell_{1}", row)).get(part);
    }
    // Opens the panel of the row, reads the button and closes the panel again by tapping beside
    // it, so the next call starts from a clear field.
    static bool canAttack(const std::string& row) {
        tap(row);
        const bool enabled = node("role.btn_attack").enabled();
        tapAt({20, 320});
        return enabled;
    }
    /// Through the replay and its result, back into the territory.
    void watchFight(const std::string& outcome) {
        // An ASSERT leaves only this helper, not the test that called it, so a failure here is
        // followed by the caller's further steps.
        ASSERT_TRUE(until([] { return shows(RESULT); }, 20'000));
        // The inner parentheses make a std::string first, since two plain character pointers can't
        // be added.
        EXPECT_TRUE(until([&] { return shows(RESULT + ("." + outcome)); }));
        ASSERT_TRUE(until([] { return ixo.game->inScene(GUILD) && shows(GUILD_PVP); }, 2'000));
        settle();
        wait(1s);
    }
    void throwAnnOut() {
        // The server forgets the member before the notice goes out, so whatever the client asks in
        // response is answered for somebody outside the guild.
        dismiss(moths(), role());
        pb::GroupDataNotify notify;
        notify.mutable_gkick_role()->set_kicked_username(role().username());
        push("guild.data.notify", notify);
    }
    // New letters are appended, so the last is the latest. The box must not be empty.
    const pb::Mail& lastLetter() { return *role().data().mail_list().mail().rbegin(); }
};

// ---- The war room and the targets

TEST_F(GuildWars, OfficersChooseTheNextHour) {
    arrive(GuildOffice::DEPUTY);
    tap("scroll.pvp.btn");
    EXPECT_EQ(text("lab_today"), "Defence: 21:00-21:30");
    tap("btn_settime");
    EXPECT_EQ(text("cell_1.time"), "12:30 - 13:00");
    // The hour in force can't be chosen again and causes no request.
    tapCovered("cell_3");
    // A refused choice must leave the mark on the old hour. Together with the accepted one it
    // makes the two requests counted below.
    refuse("guild.pvp.settime");
    tap("cell_1.btn");
    tap("btn_confirm");
    EXPECT_TRUE(shows("cell_3.chosen"));
    mend();
    tap("cell_2.time");
    EXPECT_TRUE(shows("cell_2.chosen") && shows("cell_3.btn"));
    EXPECT_EQ(text("lab_settime"), "19:00-19:30");
    // A new hour is meant for the next war, so today's defence stays where it was.
    EXPECT_EQ(text("lab_today"), "Defence: 21:00-21:30");
    EXPECT_EQ(timesAsked("guild.pvp.settime"), 2);
    // A war across midnight counts on past 24 instead of starting again at 0: 23:45 and thirty
    // minutes give 24:15.
    EXPECT_EQ(warWindowFrom(23, 45), "23:45-24:15");
}

TEST_F(GuildWars, TheWarRoomsButtonsSayWhatCannotBeDoneNow) {
    arrive(GuildOffice::MEMBER);
    open(GUILD_PVP);
    tap("btn_settime");
    EXPECT_TRUE(tells("guildwar.officers_choose_hour"));
    tap("btn_defense");
    EXPECT_TRUE(tells("guildwar.nobody_attacks_you"));

    // The territory opens half an hour before the war. No formation has been saved, so the button
    // first leads to setting one, and the server isn't asked to let the player in until that is
    // confirmed.
    skipTo("20:30");
    tap("btn_defense");
    EXPECT_TRUE(node("btn_start_battle").shown() && tells("guildwar.defend_button"));
    EXPECT_EQ(timesAsked("guild.pvp.enter"), 0);
    tap("btn_start_battle");
    tap("btn_confirm");
    wait(1s);
    EXPECT_TRUE(shows("hint"));
    // A second has passed since 20:30, so the clock has just dropped below thirty minutes.
    EXPECT_THAT(text("lab_clock"), HasSubstr("Begins in 29:"));
    back();
    EXPECT_FALSE(records().territory);
    tap("btn_attack");
    EXPECT_TRUE(shows(GUILD_PVP_ATTACK));
    back();

    // Once the own defence has begun, attacks on others are barred.
    skipTo("21:00");
    tap("GuildPvp.btn_attack");
    EXPECT_TRUE(tells("guildwar.needed_at_home"));
}

TEST_F(GuildWars, AGuildThatHasJustGrownUpIsDefendedOnTheSameDay) {
    arrive(GuildOffice::MEMBER, [](server::Guild& guild) { guild.set_level(2); });
    // The client was told of level 2 and isn't informed of the rise. Opening the war room must
    // fetch the war's data once more to find today's defence.
    moths().set_level(3);
    const int asked = timesAsked("guild.pvp.fetch");
    open(GUILD_PVP);
    settle();
    EXPECT_EQ(text("lab_today"), "Defence: 21:00-21:30");
    EXPECT_EQ(timesAsked("guild.pvp.fetch"), asked + 1);

    // Takes the defence out of the client's copy again, so the welfare window must find it for
    // itself. Below, the defence button has to do the same.
    records().pvp->today_fight_idx = 0;
    open(GUILD_WELFARE);
    settle();
    EXPECT_EQ(text("lab_time"), "Defence: 21:00-21:30");
    back();

    records().pvp->today_fight_idx = 0;
    skipTo("21:00");
    tap("btn_defense");
    EXPECT_TRUE(shows("Team"));
}

TEST_F(GuildWars, TargetsAreListedAndLookedUp) {
    arrive();
    open(GUILD_PVP_ATTACK);
    settle();
    EXPECT_EQ(text("cell_1.name"), "Lamplighters");
    EXPECT_EQ(text("cell_1.time"), "19:00-19:30");
    tap("pager.next");
    EXPECT_EQ(text("pager.page"), "2/2");
    // The button is found by its caption.
    tap(saying(ixo.text("guildwar.results_button")));
    EXPECT_TRUE(tells("guildwar.nobody_came"));

    // Words are stopped as no number, and the unknown 77 leaves the list on its page. A hit
    // replaces the list by a single page.
    type("input", "soup");
    tap("btn_search");
    EXPECT_TRUE(tells("common.enter_a_number"));
    tap("btn_confirm");
    type("input", "77");
    tap("btn_search");
    EXPECT_TRUE(tells("guildwar.no_such_guild"));
    EXPECT_EQ(text("pager.page"), "2/2");
    type("input", "1001");
    tap("btn_search");
    EXPECT_EQ(text("cell_1.name"), "Moths");
    EXPECT_EQ(text("pager.page"), "1/1");
}

TEST_F(GuildWars, WithoutTargetsTheListHasOnePage) {
    // A world that counts as populated gets no other guilds, so the list is empty and must still
    // read 1/1, not 1/0.
    arrive(GuildOffice::MASTER,
           [this](server::Guild&) { world().state<saved::Guilds>().set_populated(true); });
    open(GUILD_PVP_ATTACK);
    settle();
    EXPECT_TRUE(tells("guildwar.no_targets"));
    EXPECT_EQ(text("pager.page"), "1/1");
}

TEST_F(GuildWars, MidnightBringsNewAttacksToThoseWhoStay) {
    arrive();
    const int attacks = membership().gf_challenge_times;
    // Only the client's copy is emptied. The full number is kept above for comparison with the
    // label after midnight.
    membership().gf_challenge_times = 0;
    ixo.center->inGame = true;
    skipTo("23:59:50");
    open(GUILD_PVP_ATTACK);
    settle();
    EXPECT_THAT(text("lab_times"), HasSubstr("0/"));
    EXPECT_TRUE(tells("guildwar.results_button"));
    // Ten seconds to midnight and eight beyond it, with the screen open all the while.
    wait(18s);
    EXPECT_THAT(text("lab_times"), HasSubstr(formatText("{1}/{1}", attacks)));
    EXPECT_FALSE(tells("guildwar.results_button"));
}

TEST_F(GuildWars, WhoSleepsOverTheTargetsWakesToTodaysWars) {
    arrive();
    skipTo("20:00");
    // The server's count is emptied too, so the 2 attacks at the end can come only from the new
    // day.
    role().data().mutable_group_data()->set_gf_challenge_times(0);
    membership().gf_challenge_times = 0;
    open(GUILD_PVP_ATTACK);
    settle();
    EXPECT_TRUE(tells("guildwar.results_button"));
    cutLine();
    // The night passes while the line is cut, so the client misses midnight. The next tap
    // discovers the loss, and reconnecting must bring today's state.
    skipTo("08:00");
    tap("pager.next");
    tap("btn_confirm");
    wait(2s);
    EXPECT_THAT(text("lab_times"), HasSubstr("2/2"));
    EXPECT_FALSE(tells("guildwar.results_button"));
}

TEST_F(GuildWars, TheFirstReasonAgainstAnAttackIsTold) {
    arrive();
    const LocalTime now = ixo.time->nowtime();
    // At the start each of the reasons below applies at once: the target is full, its war begins
    // in a second, the last war is too recent, and there are neither attacks nor a formation.
    GuildWar::Defence target{.groupid = 5, .deftime = now + 1};
    records().pvp->fightHistory = {{.groupid = 6, .deftime = now, .is_over = true}};
    membership().gf_challenge_times = 0;
    ixo.user->formation.group_fight.reset();
    // A row holds the reason expected now and the deed that removes it, so the order of rows is
    // the order of the checks. A guild already in the history costs no new attack, hence group 6
    // settles the first reason. A war runs from its start for 1800 seconds with the end excluded,
    // so both now + 1 and now - 1800 are outside and now is inside.
    const std::pair<TextName, std::function<void()>> steps[] = {
        {"guildwar.no_attacks_left", [&] { target.groupid = 6; }},
        {"guildwar.too_many_attackers", [&] { target.max_attacker_count = 1; }},
        {"guildwar.last_war_goes_on", [&] { records().pvp->fightHistory[0].deftime = now - 1800; }},
        {"guildwar.not_at_war", [&] { target.deftime = now - 1800; }},
        {"guildwar.not_at_war", [&] { target.deftime = now; }},
        {"guildwar.set_formation_first", [&] { saveFormation(); }},
    };
    // The check comes before the mending: the first removed reason must uncover the second, and so
    // on until none is left.
    for (const auto& [text, mendIt] : steps) {
        EXPECT_EQ(whyNotAttack(target).name, text.name);
        mendIt();
    }
    EXPECT_FALSE(whyNotAttack(target));
}

// ---- Whole wars

TEST_F(GuildWars, AnAttackIsFoughtToTheLastGate) {
    // The Lamplighters defend from 19:00, so the target can be attacked straight away.
    skipTo("19:00");
    arrive();
    saveFormation();
    tap("scroll.pvp.btn");
    tap("btn_attack");
    tap("cell_1.btn_target");
    tap("btn_confirm");
    ASSERT_TRUE(shows(GUILD_PVP_TERRITORY));
    EXPECT_FALSE(shows(GUILD_PVP_ATTACK));
    EXPECT_EQ(membership().gf_challenge_times, 1);
    // From here the made-up players stand still, and the lives set below decide the fights.
    holdMadeUpStill(LAMPLIGHTERS);
    // Noted before the war, because the winners receive half of these points.
    const int64_t savings = guildOf(world(), LAMPLIGHTERS).artifacts().artifact_val();
    // The two fields have no living guard and gates with 100 life, so a single won fight brings a
    // gate down.
    for (const int64_t npc : {PVP_NPC_FRONT, PVP_NPC_BASE}) setLife(npc, 0);
    for (const int64_t npc : {PVP_NPC_FRONT_GATE, PVP_NPC_BASE_GATE}) setLife(npc, 100);

    // The main gate can't be approached before a side gate has fallen.
    tap("base.btn");
    EXPECT_TRUE(tells("guildwar.side_gate_first"));
    for (const char* place : {"front", "base"}) {
        walkTo(place);
        skip(25s);
        tap("defenders.cell_1");
        tap("role.btn_attack");
        watchFight("win");
    }
    // The fight's result and the war's result share one window name. `watchFight` has already seen
    // the first one go, so this is the war's.
    ASSERT_TRUE(shows(RESULT + std::string(".win")));
    EXPECT_EQ(text("info.rank"), "1");
    EXPECT_FALSE(records().territory);
    wait(3s);
    tap("btn_complete");
    EXPECT_FALSE(shows(RESULT) || shows(GUILD_PVP_TERRITORY));
    // The letter after a won attack is 11. A lost attack brings 12 and a held defence 8.
    EXPECT_EQ(lastLetter().tempid(), 11);
    EXPECT_EQ(moths().artifacts().artifact_val(), savings / 2);

    saveFormation();
    tap("btn_attack");
    EXPECT_TRUE(shows("cell_1.attacked"));
    tap(saying(ixo.text("guildwar.results_button")));
    EXPECT_EQ(text("cell_1.nickname"), "Ann");
}

TEST_F(GuildWars, AMadeUpGuildBesiegesThePlayersUntilTheTimeIsUp) {
    arrive();
    skipTo("21:00");
    saveFormation();
    open(GUILD_PVP);
    tap("btn_defense");
    walkTo("front");
    // Sixty steps of 3 seconds make three minutes of war. Small steps give the besiegers their
    // turns in between.
    for (int turn = 0; turn < 60; ++turn) skip(3s);
    const server::GuildWar& war = warIn(MOTHS);
    ASSERT_EQ(war.attackers_size(), 1);
    // Both rankings must have a first entry that has done damage, which shows that the two sides
    // really fought.
    for (const bool defenders : {true, false})
        EXPECT_GT(server::ranking(war, defenders).front()->score().total_damage(), 0);

    skipTo("21:30");
    ASSERT_TRUE(until([] { return shows(RESULT + std::string(".win")); }));
    EXPECT_EQ(lastLetter().tempid(), 8);
    EXPECT_FALSE(moths().gates_fell());
}

TEST_F(GuildWars, WhoIsThrownOutSeesNoResult) {
    goToStillWar(LAMPLIGHTERS);
    enterTerritory();
    walkTo("front");
    throwAnnOut();
    wait(2s);
    // He is no longer part of the war, so the client mustn't even ask for his figures, and the
    // server has taken him off the field.
    EXPECT_EQ(timesAsked("guild.pvp.my.info"), 0);
    EXPECT_FALSE(server::findWarrior(theWar(), role().username()));
    EXPECT_TRUE(tells("guild.no_longer_member"));
    tap("btn_confirm");
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
}

TEST_F(GuildWars, OutsideTheGuildsSceneTheTerritoryItselfTellsHim) {
    // Stands in for the town, so the territory can lie over a scene that isn't the guild's. Its
    // own message is expected here, unlike in the test above.
    const StandIn<town::MainOptions> inTown{town::MAIN, ScreenKind::SCENE};
    goToStillWar(LAMPLIGHTERS);
    open(town::MAIN);
    enterTerritory();
    throwAnnOut();
    wait(1s);
    EXPECT_TRUE(tells("guildwar.thrown_out_of_guild"));
    back();
    EXPECT_FALSE(shows(GUILD_PVP_TERRITORY) || shows(RESULT));
}

TEST_F(GuildWars, ThrownOutDuringAFightHeIsToldOnHisWayBack) {
    goToStillWar(LAMPLIGHTERS);
    setLife(PVP_NPC_BACK, 100);
    enterTerritory();
    walkTo("back");
    tap("defenders.cell_1");
    tap("role.btn_attack");
    ASSERT_TRUE(until([] { return shows("Battle"); }));
    // The notice arrives in the middle of the fight. It may be told only when the fight is over,
    // and the way back must not end in the war room.
    throwAnnOut();
    ASSERT_TRUE(until([] { return tells("guild.no_longer_member"); }, 20'000));
    wait(1s);
    EXPECT_FALSE(shows(GUILD_PVP));
}

TEST_F(GuildWars, TheKitchenHearsAtOnceThatTheLastGateHasFallen) {
    goToStillWar(MOTHS);
    open(GUILD_WELFARE);
    settle();
    EXPECT_FALSE(shows("btn_claim"));
    setLife(PVP_NPC_BASE_GATE, 0);
    // The window is already open and has to react to the event. The old amount beside the new one
    // appears because the gates have fallen.
    ixo.evt->post(GUILD_FIGHT_END);
    settle();
    EXPECT_TRUE(shows("btn_claim") && shows("right.old"));
}

// ---- In the territory

TEST_F(GuildWars, TheWayToAFieldTakesItsTime) {
    goToStillWar(MOTHS);
    enterTerritory();
    EXPECT_FALSE(shows("defenders"));
    tap("base.btn");
    EXPECT_FALSE(shows("hint"));
    EXPECT_EQ(text("destination"), "On the way to the Great Gate");
    // A second goal is refused while he walks, so the first stays in force.
    tap("front.btn");
    EXPECT_TRUE(tells("guildwar.fight_still_on_way"));
    // The way takes ten seconds.
    wait(10s);
    EXPECT_FALSE(shows("moving"));
    EXPECT_EQ(text("defenders.field"), "Great Gate");
    EXPECT_TRUE(defender(1, "self").shown());
    tap("base.btn");
    EXPECT_TRUE(tells("guildwar.standing_there"));

    // Bo has set out but not arrived, so his row counts down in place of his guild's name.
    post(warrior("Bo"), PvpField::BASE, false);
    wait(1s);
    EXPECT_EQ(defender(1, "name").describe(), "Ann");
    EXPECT_THAT(defender(2, "guild").describe(), HasSubstr("Arrives in"));
    wait(10s);
    EXPECT_EQ(defender(2, "guild").describe(), "Moths");
    // Comrades can be looked at but not attacked.
    EXPECT_FALSE(canAttack("defenders.cell_2"));

    post(lamplighter(0), PvpField::BASE, false);
    wait(1s);
    // The panel is opened while the enemy is still on his way and stays open. Its button must come
    // alive on his arrival without another tap.
    tap("attackers.cell_1");
    EXPECT_FALSE(node("role.btn_attack").enabled());
    wait(10s);
    EXPECT_TRUE(node("role.btn_attack").enabled()) << "he has arrived";
}

TEST_F(GuildWars, AGateIsOutOfReachWhileAnybodyDefendsIt) {
    goToStillWar(LAMPLIGHTERS);
    enterTerritory();
    walkTo("front");
    EXPECT_TRUE(canAttack("defenders.cell_1"));
    EXPECT_FALSE(canAttack("defenders.cell_2"));

    // The panel of the gate is open before the news comes, so it has to change in place.
    tap("defenders.cell_2");
    pb::GroupFightBattleNotify news;
    news.add_char_list()->set_npc_id(PVP_NPC_FRONT);
    // The news gives a maximum and no remaining life, so the guard is dead and the gate within
    // reach. The defender sent off next doesn't shield it before he arrives.
    news.mutable_char_list(0)->set_max_hp(1);
    push("guild.pvp.battle.notify", news);
    post(lamplighter(0), PvpField::FRONT, false);
    wait(0.5s);
    EXPECT_EQ(text("role.name"), ixo.text("guildwar.field_south_gate"));
    EXPECT_FALSE(shows("role.vip")) << "a gate has no VIP level";
    EXPECT_TRUE(node("role.btn_attack").enabled());

    wait(10s);
    // By now he stands there, so the gate is covered again: the attack is refused and the panel
    // closes.
    tap("role.btn_attack");
    EXPECT_TRUE(tells("guildwar.out_of_reach"));
    EXPECT_FALSE(shows("role"));
    EXPECT_TRUE(defender(1, "master").shown());
    tap("defenders.cell_1");
    // Leaving the field takes the chosen defender away, so his panel must go as well.
    post(lamplighter(0), PvpField::BACK);
    wait(0.5s);
    EXPECT_FALSE(shows("role"));

    tap("defenders.cell_1");
    EXPECT_TRUE(shows("role"));
    back();
    EXPECT_FALSE(shows(GUILD_PVP_TERRITORY)) << "the key closes the screen, not the panel";
}

TEST_F(GuildWars, TheFallenWaitOrPayAndCanWatchTheirDefeat) {
    goToStillWar(MOTHS);
    enterTerritory();
    walkTo("front");
    // Two revivals already bought make the next cost 250. The first one costs 50, as the tests of
    // time-outs and double taps show.
    warrior("Ann").mutable_shown()->set_buy_revive_times(2);
    attackAnn(post(lamplighter(0), PvpField::FRONT));
    ASSERT_TRUE(shows("dead"));
    EXPECT_EQ(node("dead.price").children().at(0)->describe(), "250");
    // Exactly the price, so that paying leaves 0.
    give(ITEM_DIAMOND_ID, 250 - player().diamond);
    tap("btn_revive");
    EXPECT_EQ(player().diamond, 0);
    EXPECT_EQ(text("defenders.field"), ixo.text("guildwar.field_resting_place"));
    // After paying he needs about three seconds to get up before he may walk.
    tap("front.btn");
    EXPECT_TRUE(tells("guildwar.getting_up"));
    wait(3s);
    walkTo("front");

    attackAnn(lamplighter(0));
    // This time he doesn't pay: after a minute he rises for nothing.
    skip(1min);
    wait(0.5s);
    EXPECT_FALSE(shows("dead"));
    tap("btn_record");
    EXPECT_TRUE(shows("cell_2.lose"));
    EXPECT_EQ(text("cell_2.time"), "1 min ago");
    tap("cell_1.btn_replay");
    watchFight("lose");
    EXPECT_TRUE(shows(GUILD_PVP_TERRITORY));
    // The return from the replay continues in the territory that is still held, without entering a
    // second time.
    EXPECT_EQ(timesAsked("guild.pvp.enter"), 1);
}

TEST_F(GuildWars, WhoFallsAsHeArrivesIsShownDead) {
    goToStillWar(MOTHS);
    enterTerritory();
    tap("front.btn");
    // He is struck two seconds before the end of his ten-second way, so the arrival and the death
    // must not hide each other.
    wait(8s);
    attackAnn(lamplighter(0));
    wait(2s);
    EXPECT_TRUE(shows("dead"));
}

TEST_F(GuildWars, ATerritoryThatIsStillHeldFromAnEarlierWarIsEnteredAnew) {
    goToStillWar(MOTHS);
    enterTerritory();
    ASSERT_TRUE(records().territory);
    // This way out of the territory leads into town without closing the war, so the old record
    // stays behind.
    GroupBattleService::goTo({groupbattle::GROUP_BATTLE});
    ASSERT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
    settle();
    // Leads to the next day, shortly before the next war. The leftover record belongs to a
    // finished war and would bring up its result if it were used again.
    skip(23h + 40min);
    settle();
    ixo.game->closeAll();
    comeHome();
    saveFormation();
    open(GUILD_PVP);
    settle();
    const int before = timesAsked("guild.pvp.enter");
    tap("btn_defense");
    wait(2s);
    EXPECT_EQ(timesAsked("guild.pvp.enter"), before + 1);
    EXPECT_FALSE(shows(RESULT)) << "a war that hasn't begun is over";
    EXPECT_TRUE(shows("hint"));
}

TEST_F(GuildWars, NoticesTakeTurns) {
    goToStillWar(MOTHS);
    enterTerritory();
    ixo.evt->post(GUILD_FIGHT_NOTIFY, {"first news", "second news"});
    // A notice lasts a little over three seconds, and the next waits for it to go.
    wait(3s);
    EXPECT_TRUE(says("first news") && !says("second news"));
    wait(0.5s);
    EXPECT_TRUE(!says("first news") && says("second news"));
    wait(3s);
    EXPECT_FALSE(says("second news"));

    // The second of these is still waiting when the screen closes. Neither may reappear on the
    // next visit.
    ixo.evt->post(GUILD_FIGHT_NOTIFY, {"old news", "old news"});
    back();
    enterTerritory();
    EXPECT_FALSE(says("old news"));
}

TEST_F(GuildWars, TheResultComesAlsoWithoutItsFigures) {
    goToStillWar(LAMPLIGHTERS);
    enterTerritory();
    server.answerWith(
        {{"guild.pvp.my.info", [](server::Role&, const pb::GroupFightMyFightInfoReq&) {
              pb::GroupFightMyFightInfoResp refusal;
              // An error code turns the reply into a refusal. The result must then come without
              // its figures, not stay away.
              refusal.set_errcode(1);
              return refusal;
          }}});
    skipTo("19:30");
    ASSERT_TRUE(until([] { return shows(RESULT + std::string(".lose")); }));
    EXPECT_FALSE(shows(RESULT + std::string(".info")));
    EXPECT_EQ(lastLetter().tempid(), 12);
}

TEST_F(GuildWars, ATimeOutLosesNoStepOfAWar) {
    const auto timeOut = [this](const char* keyword, const std::function<void()>& deed) {
        neverAnswer(keyword);
        deed();
        // Long enough for the client to give up waiting. Answers are restored before the
        // confirmation, so the repeated request gets through.
        wait(11s);
        mend();
        tap("ConnectAlert.btn_confirm");
        wait(1s);
    };
    const auto press = [](const char* button) {
        return [button] { tapAt(node(button).screenRect().centre()); };
    };
    goToStillWar(MOTHS);
    give(ITEM_DIAMOND_ID, 1'000 - player().diamond);
    open(GUILD_PVP);
    timeOut("guild.pvp.enter", press("btn_defense"));
    ASSERT_TRUE(shows("hint"));
    timeOut("guild.pvp.move", press("front.btn"));
    ASSERT_EQ(text("defenders.field"), ixo.text("guildwar.field_south_gate"));

    attackAnn(post(lamplighter(0), PvpField::FRONT));
    timeOut("guild.pvp.revive", press("btn_revive"));
    // The server may have carried out the first request though its reply was lost. The repetition
    // must not charge again: 1,000 less one payment of 50.
    EXPECT_EQ(player().diamond, 950);
    EXPECT_FALSE(shows("dead"));

    wait(3s);
    walkTo("front");
    tap("attackers.cell_1");
    timeOut("guild.pvp.battle", press("role.btn_attack"));
    watchFight("lose");
    ASSERT_TRUE(shows("dead"));

    // Posting the event ends the war for the client at once, so the request for the figures falls
    // into the time-out.
    timeOut("guild.pvp.my.info", [] { ixo.evt->post(GUILD_FIGHT_END); });
    EXPECT_TRUE(until([] { return shows(RESULT + std::string(".info")); }));
}

TEST_F(GuildWars, ADoubleTapAsksAndPaysOnce) {
    const auto tapTwice = [](const char* button) {
        const engine::Node& target = node(button);
        // Both taps are made before anything settles, so the second comes while the first is still
        // unanswered.
        for (int i = 0; i < 2; ++i) {
            engine::fingers::putOn(target);
            engine::fingers::lift();
        }
        settle();
        wait(1s);
    };
    goToStillWar(MOTHS);
    give(ITEM_DIAMOND_ID, 1'000 - player().diamond);
    open(GUILD_PVP);
    tapTwice("btn_defense");
    tapTwice("front.btn");
    // Passes the ten seconds of the way, so that Ann stands in the field when she is struck.
    skip(10s);
    wait(0.5s);
    attackAnn(post(lamplighter(0), PvpField::FRONT));
    tapTwice("btn_revive");
    EXPECT_EQ(player().diamond, 950);
    // Counted before the walk below, which would add to the requests for moving.
    for (const char* keyword : {"guild.pvp.enter", "guild.pvp.revive"})
        EXPECT_EQ(timesAsked(keyword), 1) << keyword;
    // The second is the way to the cemetery.
    EXPECT_EQ(timesAsked("guild.pvp.move"), 2);
    wait(3s);
    walkTo("front");
    tap("attackers.cell_1");
    tapTwice("role.btn_attack");
    EXPECT_EQ(timesAsked("guild.pvp.battle"), 1);
}

TEST_F(GuildWars, AfterALostLineTheTerritoryIsFetchedAgain) {
    goToStillWar(MOTHS);
    enterTerritory();
    walkTo("front");
    cutLine();
    wait(1s);
    // Bo's arrival happens while the line is cut, so no notice can tell the client of it.
    post(warrior("Bo"), PvpField::FRONT);
    tap("back.btn");
    tap("btn_confirm");
    ASSERT_TRUE(until([this] { return timesAsked("guild.pvp.enter") == 2; }));
    wait(1s);
    EXPECT_FALSE(shows(RESULT));
    // The tap towards the back met the dead line. Whatever became of it, client and server must
    // agree on where Ann stands.
    EXPECT_EQ(int(records().territory->field), warrior("Ann").shown().field_id());
}

TEST_F(GuildWars, AFailedReturnClosesTheTerritoryWithoutAWinner) {
    goToStillWar(MOTHS);
    enterTerritory();
    // The player is already inside when entering anew is refused. The screen must close without
    // showing a result, since nobody has won.
    refuse("guild.pvp.enter");
    war::openTerritory(MOTHS, true);
    tap("btn_confirm");
    EXPECT_FALSE(shows(RESULT) || shows(GUILD_PVP_TERRITORY));
}

TEST_F(GuildWars, TheRankingKeepsItsPagesAndTurnsOnlyToOnesThatCame) {
    goToStillWar(MOTHS);
    for (int more = 0; more < 7; ++more) {
        // The twin is a full copy within the war, so its score can be changed without touching
        // Bo's.
        Warrior& twin = *theWar().add_fighters() = warrior("Bo");
        twin.mutable_score()->set_contribution(1);
    }
    enterTerritory();
    tap("btn_rank");
    EXPECT_EQ(text("lab_rank"), "Your place: 11");
    // Ann is eleventh and stands first on the second page, so a page holds ten. Her row shows a
    // number in place of a medal.
    tap("pager.next");
    EXPECT_EQ(text("cell_1.nickname"), "Ann");
    EXPECT_TRUE(shows("place.place") && !shows("place.medal"));

    refuse("guild.pvp.rank.fetch");
    tap("tab_2");
    tap("btn_confirm");
    // The refused tab leaves the old list on its page. It turns only when the other ranking has
    // arrived.
    EXPECT_EQ(text("pager.page"), "2/2");
    mend();
    tap("tab_2");
    EXPECT_EQ(text("pager.page"), "1/1");
    EXPECT_FALSE(shows("lab_rank"));
    tap("tab_1");
    // The opening, the refused tab, the same tab again and the way back. Turning pages asks for
    // nothing.
    EXPECT_EQ(timesAsked("guild.pvp.rank.fetch"), 4);
}

// ---- Talking

TEST_F(GuildWars, TheWarHasTwoChatsOfItsOwn) {
    goToStillWar(MOTHS);
    enterTerritory();
    tap("btn_chat");
    // An empty line isn't sent.
    tap("btn_send");
    EXPECT_EQ(timesAsked("send.chat"), 0);
    tap("tab_2");
    type("ChatUF.input", "Hold the south!");
    tap("btn_send");
    const pb::Chat sent = lastAsked<pb::ChatReq>("send.chat").chat();
    // The second tab speaks on channel 5, which belongs to one side, under the number of the
    // defending guild.
    EXPECT_EQ(std::pair(sent.channel(), sent.groupid()), std::pair(int64_t(5), MOTHS));
    EXPECT_EQ(node<engine::TextField>("ChatUF.input").text(), "");
    EXPECT_TRUE(says("Hold the south!"));
    tap("tab_1");
    EXPECT_FALSE(says("Hold the south!"));
    // Once for each of the two tabs. Coming back to the first needs no third request.
    EXPECT_EQ(timesAsked("get.chat.history"), 2);

    server::Session bo(world()), foe(world());
    bo.play(member("Bo"));
    foe.play(world().role(lamplighter(0).shown().username()));
    // Asks for the history as the given listener and returns how many lines he gets, so it shows
    // what the server lets him read.
    const auto hears = [&](server::Session& listener, int64_t channel) {
        pb::ChatRecordReq ask;
        ask.set_num(10);
        ask.set_channel(channel);
        ask.set_groupid(MOTHS);
        return server::ask<pb::ChatRecordResp>(listener, "get.chat.history", ask).chats_size();
    };
    EXPECT_EQ(hears(bo, sent.channel()), 1);
    EXPECT_EQ(hears(foe, sent.channel()), 0) << "the attackers plan in a room of their own";
    pb::ChatReq req;
    *req.mutable_chat() = sent;
    // The sent line is used as a pattern and moved to channel 4, which both sides hear: the foe
    // finds one line there further below.
    req.mutable_chat()->set_channel(4);
    req.mutable_chat()->set_msg("Coming");
    server::ask<pb::ChatResp>(bo, "send.chat", req);
    wait(0.5s);
    tap("lines.head");
    tap("ChatInfo.btn_chat");
    wait(1s);
    EXPECT_EQ(ixo.chat->ptarget.nickname, "Bo");
    type("Chat.input", "Where are you?");

    // Now the private chat already lies beneath this one. Choosing it again must bring it back in
    // working order.
    open(chat::CHAT_UF, {.gid = MOTHS});
    tap("ChatUF.head");
    tap("ChatInfo.btn_chat");
    wait(1s);
    type("Chat.input", "The chat lay open below.");

    EXPECT_EQ(hears(foe, 4), 1);
    // Two jumps lead across midnight to the minute before the next war, whose common chat must
    // start empty.
    skipTo("23:59:59");
    skipTo("20:59");
    beginStillWar(MOTHS);
    EXPECT_EQ(hears(foe, 4), 0) << "yesterday's";
}

TEST_F(GuildWars, ACallInTheGuildsChatLeadsIntoTheTerritory) {
    goToStillWar(LAMPLIGHTERS);
    enterTerritory();
    tap("btn_call");
    ASSERT_TRUE(ixo.chat->hasData());
    EXPECT_EQ(ixo.chat->getData()->guid, LAMPLIGHTERS);
    // The link carries the end of the war in the server's time, which is half an hour after its
    // beginning.
    EXPECT_EQ(ixo.chat->getData()->lvl,
              ixo.time->toServer(records().territory->begin_time + 1800).seconds);
    // Copied before sending, so the link can still be followed whatever becomes of the chat's
    // pending data.
    const ChatLink call = *ixo.chat->getData();
    tap("btn_send");
    chat::followLink(call, ChatKey::GUILD);
    settle();
    wait(1s);
    // Setting out proves that the link has led to a territory that works, not just to its picture.
    tap("front.btn");
    EXPECT_TRUE(shows("moving"));
}

}  // namespace
}  // namespace game::guild
