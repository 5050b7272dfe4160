/*
 * Checks the war for a guild's territory: entering, moving between fields, fighting, the spoils,
 * the chat and, at the end, the guild's own stages. Ann attacks and Bob defends, each through a
 * session of their own, and the helpers turn an answer into its error code, where 0 means
 * accepted. The war of the Crows starts half an hour after the fixture's noon, so most tests pass
 * 30 minutes first. A player has to enter the territory before moving, and fights follow the field
 * where both stand.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildWarRules.h"
#include "proto/guild_hall.pb.h"
#include "proto/guild_war.pb.h"
#include "proto/social.pb.h"
#include "server/Served.h"
#include "server/game/Trade.h"
#include "server/game/guild/GuildWarFights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/RaisedRoles.h"

namespace server {
namespace {

using enum PvpField;

/// At noon. Ann's Moths defend at 21:00, Bob's Crows at 12:30; there are no other guilds.
class TerritoryWars : public Served {
protected:
    // The guild that the fixture founds second. It is the territory in move and hit, so those two
    // always mean Bob's.
    static constexpr int64_t CROWS = 1002;

    TerritoryWars() : bob(enter(visit, "bob", "Bob")) {
        // Set before anything asks for the guilds, so that the world doesn't add its own.
        world.state<saved::Guilds>().set_populated(true);
        raise(ann, 60);
        train(ann, {LEADER}, 1);
        // Moths before Crows, since the id above belongs to the second.
        foundGuild(ann, "Moths", 1).set_level(3);
        foundGuild(bob, "Crows", 2).set_level(3);
    }

    static int64_t goTo(Session& who, int64_t territory) {
        pb::GroupFightEnterReq req;
        req.set_groupid(territory);
        return ask<pb::GroupFightEnterResp>(who, "guild.pvp.enter", req).errcode();
    }
    // Takes a field that doesn't exist too, so that its refusal can be tested.
    static int64_t move(Session& who, PvpField field) {
        pb::GroupFightChangeFieldReq req;
        req.set_groupid(CROWS);
        req.set_field_id(int(field));
        return ask<pb::GroupFightEnterResp>(who, "guild.pvp.move", req).errcode();
    }
    // Aims at the player if there is one, and otherwise at the guardian with the given id.
    static pb::GroupFightBattleResp hit(Session& who, const Role* player, int64_t npc = 0) {
        pb::GroupFightBattleReq req;
        req.set_groupid(CROWS);
        player ? req.set_username(player->username()) : req.set_npc_id(npc);
        return ask<pb::GroupFightBattleResp>(who, "guild.pvp.battle", req);
    }
    GuildWar& war() { return warFor(world, guildOf(bob)); }

    Session visit{world};
    Role& bob;
};

TEST_F(TerritoryWars, DefendersComeEarlyAndAttackersPayOnce) {
    // At noon the attacker is too early, but the defender is let in.
    EXPECT_EQ(goTo(session, CROWS), 2);
    EXPECT_EQ(goTo(visit, CROWS), 0);
    pass(30 * MINUTE);
    // The war has begun, but Ann hasn't entered it, so she can't move in it.
    EXPECT_EQ(move(session, FRONT), 15);
    ann.data().mutable_group_data()->set_gf_challenge_times(0);
    EXPECT_EQ(goTo(session, CROWS), 3);
    ann.data().mutable_group_data()->set_gf_challenge_times(1);
    // A formation whose only entry is 0 counts as empty. Once the leader stands beside it, she is
    // let in.
    savedFormation(ann, game::BattleType::GUILD_PVP).Clear();
    savedFormation(ann, game::BattleType::GUILD_PVP).add_role_list(0);
    EXPECT_EQ(goTo(session, CROWS), 16);
    savedFormation(ann, game::BattleType::GUILD_PVP).add_role_list(LEADER);
    EXPECT_EQ(goTo(session, CROWS), 0);
    // Entering again is accepted and free: the one attempt is spent once, and the war lists two
    // fighters, not three.
    EXPECT_EQ(goTo(session, CROWS), 0);
    EXPECT_EQ(ann.data().group_data().gf_challenge_times(), 0);
    EXPECT_EQ(war().fighters_size(), 2);
}

TEST_F(TerritoryWars, FightsKeepToTheRulesOfTheField) {
    pass(30 * MINUTE);
    goTo(session, CROWS);
    goTo(visit, CROWS);
    EXPECT_EQ(hit(session, &bob).errcode(), 6);
    // The way to the base leads over the front, so it is refused from where she enters, like a
    // field that isn't there.
    EXPECT_EQ(move(session, BASE), 9);
    EXPECT_EQ(move(session, PvpField(99)), 9);
    move(session, FRONT);
    move(visit, FRONT);
    // Both have only just arrived. Ten seconds later the same attack is accepted.
    EXPECT_EQ(hit(session, &bob).errcode(), 4);
    pass(10);
    EXPECT_EQ(hit(session, nullptr, game::PVP_NPC_FRONT_GATE).errcode(), 9);
    // Bob defends this guardian, so he can't attack it.
    EXPECT_EQ(hit(visit, nullptr, game::PVP_NPC_FRONT).errcode(), 9);
    EXPECT_EQ(hit(session, &ann).errcode(), 6);

    const pb::GroupFightBattleResp won = hit(session, &bob);
    EXPECT_EQ(won.rcd().result().winner(), 1);
    EXPECT_GT(won.self_battle_contribution(), 0);
    // Ann is still busy with the fight against Bob. The answer tells her that she can fight again
    // in 25 seconds.
    EXPECT_EQ(hit(session, nullptr, game::PVP_NPC_FRONT).next_fight_time(), world.now() + 25);
    EXPECT_EQ(move(visit, BACK), 8);
    // Asks for the notice anew on each call, so it shows the state after the latest pass.
    const auto news = [&] { return push<pb::GroupFightBattleNotify>("guild.pvp.battle.notify"); };
    pass(1);
    // The first notice gives the two fighters but not the outcome. After 1 + 24 = 25 seconds, when
    // her fight is over, the next one names the beaten player.
    EXPECT_EQ(news().char_list_size(), 2);
    EXPECT_FALSE(news().has_mdinfo() || news().has_series_killinfo());  // she still watches it
    pass(24);
    EXPECT_EQ(news().mdinfo().master_nickname(), "Bob");
    EXPECT_FALSE(news().has_rcd());
    EXPECT_EQ(hit(session, &bob).errcode(), 7);

    // The guardian is as strong as the guild's screens say, and keeps its wounds.
    const pb::GroupFightBattleResp lost = hit(session, nullptr, game::PVP_NPC_FRONT);
    // The last unit of the preview is the guardian, whose strength and remaining health are
    // compared.
    const pb::BattleRecord::Unit& guardian = *lost.rcd().preview().rbegin();
    EXPECT_EQ(guardian.max_hp(), 3'000'000);
    // Within one point, as the saved health and the record's may differ in rounding.
    EXPECT_NEAR(double(war().guards(1).cur_hp()), guardian.left_hp(), 1);
}

TEST_F(TerritoryWars, AFallenTerritoryPaysTheSpoilsThatTheListHasShown) {
    // An odd number, to show how the half is rounded: 50 go to the attackers and 51 stay.
    Trade(bob).give(game::ITEM_GUILD_DKP, 101);
    pass(30 * MINUTE);
    goTo(session, CROWS);
    // Fells all the guards by hand. The next second lets the world notice it, and the hour after
    // that brings the war to its close.
    for (pb::GroupGuard& guard : *war().mutable_guards()) guard.set_cur_hp(0);
    pass(1);
    pass(HOUR);
    EXPECT_EQ(guildOf(ann).artifacts().artifact_val(), 50);
    EXPECT_EQ(guildOf(bob).artifacts().artifact_val(), 51);
    EXPECT_TRUE(guildOf(bob).gates_fell());
    EXPECT_EQ(std::ranges::count(ann.data().mail_list().mail(), 11, &pb::Mail::tempid), 1);
    EXPECT_EQ(game::warSpoils(world.tables, 0, 3).diamonds, 1);

    // The next day clears the war and the mark of the fallen gates, and Ann has two attempts
    // again.
    pass(DAY);
    EXPECT_FALSE(findWar(world, CROWS));
    EXPECT_FALSE(guildOf(bob).gates_fell());
    EXPECT_EQ(ann.data().group_data().gf_challenge_times(), 2);
}

TEST_F(TerritoryWars, ThreePlayersOfLevel35CanTakeAYoungGuildsTerritory) {
    for (const char* name : {"Cy", "Di", "Ed"}) admit(guildOf(ann), world.addPlayer(name, 35));
    Guild& giants = foundGuild(world.addPlayer("Giant", 100), "Giants", 3);
    // Guild and master are strong, but the test shows that weak players can still win. The defence
    // is copied from the Crows in the next step, so this war starts at 12:30 too.
    giants.set_level(3);
    *giants.mutable_defence() = guildOf(bob).defence();
    pass(30 * MINUTE);
    ASSERT_EQ(goTo(session, giants.id()), 0);
    GuildWar& raid = warFor(world, giants);
    EXPECT_TRUE(ranking(raid, true).empty());

    // Each has time for some fifty fights.
    int fights = 0;
    // First the front and then the base, since the base opens only after it.
    for (const PvpField field : {FRONT, BASE})
        for (;; ++fights) {
            // Counts the fights of both fields together, because the counter isn't set back
            // between them. A hundred without a victory fails the test instead of running on for
            // ever.
            ASSERT_LT(fights, 100);
            // The three take turns: fights 0, 1 and 2 go to one each, and fight 3 to the first
            // again.
            Warrior& next = *raid.mutable_fighters(fights % 3);
            march(world, raid, next, field);
            // Zero means that no guard is left on this field, so the raid goes on to the next one.
            const int64_t guard = guardToFight(world, raid, next);
            if (!guard) break;
            attack(world, raid, next, guard);
        }
    EXPECT_FALSE(isRaging(world, raid));
}

TEST_F(TerritoryWars, WhoTakesPartHearsItsChatButNotTheOtherSidesPlansNorYesterdays) {
    constexpr int EVERYBODY = 4, OWN_SIDE = 5;
    // Gives the number of messages, or -1 if the history is refused. An empty history is 0, so the
    // two can be told apart.
    const auto heard = [](Session& who, int channel) {
        pb::ChatRecordReq req;
        req.set_num(10);
        req.set_channel(channel);
        req.set_groupid(CROWS);
        const auto resp = ask<pb::ChatRecordResp>(who, "get.chat.history", req);
        return resp.result() == "OK" ? resp.chats_size() : -1;
    };
    pass(30 * MINUTE);
    goTo(visit, CROWS);
    EXPECT_EQ(heard(session, EVERYBODY), -1);
    goTo(session, CROWS);
    for (const int channel : {EVERYBODY, OWN_SIDE}) {
        pb::ChatReq req;
        // Only creates the speaker, so that the message has one. Nothing is filled in.
        req.mutable_chat()->mutable_speeker();
        req.mutable_chat()->set_msg("To the gate!");
        req.mutable_chat()->set_channel(channel);
        req.mutable_chat()->set_groupid(CROWS);
        EXPECT_EQ(ask<pb::ChatResp>(visit, "send.chat", req).result(), "OK");
        EXPECT_EQ(heard(visit, channel), 1);
    }
    // Ann hears what was said to everybody but not what Bob told his own side.
    EXPECT_EQ(heard(session, EVERYBODY), 1);
    EXPECT_EQ(heard(session, OWN_SIDE), 0);
    // The next day's war has the same territory but begins without the old messages.
    pass(DAY);
    goTo(visit, CROWS);
    EXPECT_EQ(heard(visit, EVERYBODY), 0);
}

TEST_F(TerritoryWars, AStageTakesOneMemberAtATimeAndEachFightCountsOnce) {
    constexpr int64_t FIRST = 780100001;
    // Bob has to leave his own guild before Ann's can take him in. Both then share the same
    // stages.
    dismiss(guildOf(bob), bob);
    admit(guildOf(ann), bob);
    const auto prepare = [](Session& who, int64_t stage) {
        pb::GroupPVEFightReadyReq req;
        req.set_stage_id(stage);
        req.set_zhenxing_id(1);
        req.add_zhenxing_roleid(LEADER);
        return ask<pb::GroupPVEFightReadyResp>(who, "guild.pve.prepare", req).errcode();
    };
    const auto settle = [](Session& who) {
        pb::GroupPVEFightReq req;
        req.set_stage_id(FIRST);
        return ask<pb::GroupPVEFightResp>(who, "guild.pve.battle", req).errcode();
    };
    // The second stage is closed while the first isn't beaten.
    EXPECT_EQ(prepare(session, FIRST + 1), 1);
    EXPECT_EQ(prepare(session, FIRST), 0);
    EXPECT_EQ(prepare(visit, FIRST), 3);
    // Ann's hold on the stage ends after five minutes. Bob takes it over, and her late report is
    // refused while his counts.
    pass(5 * MINUTE);
    EXPECT_EQ(prepare(visit, FIRST), 0);
    EXPECT_EQ(settle(session), 1);
    EXPECT_EQ(settle(visit), 0);
    // The first report has ended the fight, so there is nothing left to settle.
    EXPECT_EQ(settle(visit), 1);
    EXPECT_EQ(ann.data().group_data().pve_challenge_times(), 3);
    // The field holds the attempts left, so 0 means that he may not fight any more today.
    bob.data().mutable_group_data()->set_pve_challenge_times(0);
    EXPECT_EQ(prepare(visit, FIRST), 2);
}

}  // namespace
}  // namespace server
