#include <gmock/gmock.h>

#include "app/BuildConfig.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/story/GuideIds.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/challenge/TowerData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/social/MarriageData.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/battle/flow/FriendFightSeries.h"
#include "app/module/challenge/eden/Options.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/services/challenge/WBDamageManager.h"
#include "app/services/social/MarriageDamageManager.h"
#include "app/services/town/MainService.h"
#include "engine/files/Files.h"
#include "proto/fights.pb.h"
#include "proto/pve.pb.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/roles/RaisedRoles.h"
#include "tests/app/module/battle/Fights.h"

namespace game::battle {
namespace {

using combat::Winner;
using server::Role;
using testing::AllOf;
using testing::EndsWith;
using testing::StartsWith;
using enum BattleType;

// What finish() hands in. It doesn't decide what the player sees: in the tower test the server's
// reply has no win, and the defeat screen opens in spite of SIDE_1. The first hit, 1234, is the
// damage that result screens are expected to show.
const combat::BattleRecord WON{.result = {.winner = Winner::SIDE_1, .hit = {1234, 5}}};

/// The ways into and out of battles, mostly without the scene between them.
class BattleFlow : public Fights<Play> {
protected:
    BattleFlow() { build.SKIP_BATTLE = true; }
    // The flags outlive the fixture, so both are reset here, whichever of them a test or EachType
    // has changed.
    ~BattleFlow() override { build.SKIP_BATTLE = build.BATTLE_SIMULATOR = false; }

    // With the scene skipped, the fight is reported and its result screen opened by the time this
    // returns.
    void begin(BattleType type, BattleArgs args) {
        ixo.battle->enter(lineUp(), type, std::move(args));
        settle();
    }
    // Goes straight to the exit, so nothing that enter() asks or checks happens here.
    void finish(BattleType type, BattleArgs args = {}) {
        ixo.battle->exit(WON, type, std::make_shared<BattleArgs>(std::move(args)));
        settle();
    }
    template <class Request, class Response>
    void answer(const char* keyword, Response resp) {
        // The reply is captured by value. A test that changes its message afterwards has to call
        // answer() again, or the server keeps sending the old one.
        server.answerWith({{keyword, [resp](const Role&, const Request&) { return resp; }}});
    }
    /// The stand-in for the town doesn't do it.
    static void openWaits() {
        ixo.ms->openWaits();
        wait(1s);
    }
};

TEST_F(BattleFlow, AStageIsFoughtAsItsVariantOnceAndGivesItsFirstRewardOnce) {
    constexpr int64_t stage = 50020008;
    enter([](Role& ann) {
        server::setLevel(ann, 10);
        server::skipToStage(ann, stage);
    });
    const auto& reward = findStage(*ixo.data, stage)->First_Reward;
    begin(PVE, {.stage = stage});

    // The request names the variant, stage + FIRST_TIME, but the reply below names the plain
    // stage. The second fight asks for the plain id, because the stage has been passed by then.
    EXPECT_EQ(lastAsked<pb::PVEReq>("pve.battle").stage_id(), stage + FIRST_TIME);
    const pb::PVEResp& resp = *victory.openings.at(0).data;
    EXPECT_EQ(resp.stage().id(), stage);
    EXPECT_EQ(resp.star(), 5);
    EXPECT_EQ(resp.first_5star_rd().get_list_size(), std::ssize(reward));
    // Without this, a table row with no reward would let the size comparison above pass as 0 == 0.
    EXPECT_FALSE(reward.empty());
    EXPECT_TRUE(ixo.user->pve.passNew);

    begin(PVE, {.stage = stage});
    EXPECT_EQ(lastAsked<pb::PVEReq>("pve.battle").stage_id(), stage);
    EXPECT_FALSE(victory.openings.at(1).data->has_first_5star_rd());
}

TEST_F(BattleFlow, TheServerRefusesWhatCannotBeFought) {
    enterWithTeam();
    // Enters and tells whether there is still no victory screen. The openings add up over the
    // test, so one fight that got through would make the later cases fail too.
    const auto refusal = [&](std::vector<int64_t> team, int64_t stage) {
        ixo.battle->enter(team, PVE, {.stage = stage});
        settle();
        return victory.openings.empty();
    };
    // The first three cases vary the team: only zeros, the same id twice, and 4711 next to 1. The
    // fourth takes a team of one to another stage.
    EXPECT_TRUE(refusal({0, 0}, EASY_STAGE));
    EXPECT_TRUE(refusal({1, 1}, EASY_STAGE));
    EXPECT_TRUE(refusal({1, 4711}, EASY_STAGE));
    EXPECT_TRUE(refusal({1}, 50110010));
    // Takes away as much stamina as the player has, leaving zero. This comes last, since an empty
    // store could by itself explain a refusal in the cases above.
    give(ITEM_PHYPOWER_ID, -server::Trade(role()).has(ITEM_PHYPOWER_ID));
    EXPECT_TRUE(refusal({1}, EASY_STAGE));
    // Each case was turned down before a battle was reported.
    EXPECT_EQ(timesAsked("pve.battle"), 0);
}

TEST_F(BattleFlow, AFightIsSettledOnceAndARefusalLeadsToTheMap) {
    enterWithTeam();
    const int64_t stamina = server::Trade(role()).has(ITEM_PHYPOWER_ID);
    begin(PVE, {.stage = EASY_STAGE});
    // The skipped fight was already settled by begin(), so this reports the same one a second
    // time. The stamina must fall by the price of one fight, and there must still be a single
    // victory screen.
    finish(PVE, {.stage = EASY_STAGE});
    EXPECT_EQ(server::Trade(role()).has(ITEM_PHYPOWER_ID),
              stamina - findStage(*ixo.data, EASY_STAGE)->Stamina);
    EXPECT_EQ(victory.openings.size(), 1u);
    EXPECT_FALSE(shows("btn_confirm")) << "no message is between";
    // The refused report opens the map, at the area of the stage.
    EXPECT_EQ(onMap.openings.at(0).area, placeOfStage(*ixo.data, EASY_STAGE)->area);
}

TEST_F(BattleFlow, AfterAStageThePlayerIsBackWhereHeCameFrom) {
    const StandIn foster(pet::PET_FOSTER);
    const StandIn ruin(campaign::PVE_RUIN_LEVEL);
    enterWithTeam();
    const auto leave = [](BattleArgs args, LoseChoice choice) {
        args.stage = EASY_STAGE;
        // Built by hand and asked for its way back, so no fight or result screen has a part in it.
        // The args are a copy, which lets each case share fromEquipment.
        Battle{PVE, std::make_shared<BattleArgs>(args)}.wayBack(choice);
    };
    int turnedBack = 0;
    const CampaignArgs fromEquipment{.turnBack = [&] { ++turnedBack; }};
    leave({.mode = fromEquipment}, LoseChoice::CLOSE);
    EXPECT_EQ(turnedBack, 1);
    // A choice for another screen outranks turnBack: the count stays at 1 and the map opens
    // instead. That is the map's first opening, so the ruin case below looks at index 1.
    leave({.mode = fromEquipment}, LoseChoice::NEW_PET);
    EXPECT_EQ(turnedBack, 1) << "he asked for a pet, not for the equipment that he came from";
    EXPECT_EQ(onMap.openings.size(), 1u);

    leave({.mode = CampaignArgs{.brd = {BattleReturn::PET_FOSTER, 77}}}, LoseChoice::CLOSE);
    // The foster screen is queued until the town opens what waits for it.
    openWaits();
    EXPECT_EQ(foster.openings.at(0).rid, 77);

    leave({.mode = CampaignArgs{.ruin = CampaignArgs::Ruin{.id = 5}, .brd = {BattleReturn::TASK}}},
          LoseChoice::IMPROVE_PET);
    // The test plays the map's part here by reporting that its view is loaded, and then looks for
    // the level of the ruin with its id of 5.
    onMap.openings.at(1).onViewLoaded();
    EXPECT_EQ(ruin.openings.at(0).id, 5);
    // IMPROVE_PET decides the tab, although the fight was started from a task.
    EXPECT_EQ(foster.openings.at(1).tab, Growth::LEVEL);
}

TEST_F(BattleFlow, AStoryThatNeverComesIsAwaitedForFiveSeconds) {
    enterWithTeam();
    pb::PVEResp resp;
    resp.set_win(1);
    // Announces an event whose story never starts in this test, so the way back is held up until
    // the time runs out.
    resp.mutable_notify()->add_events(110010001);
    answer<pb::PVEReq>("pve.battle", resp);
    begin(PVE, {.stage = EASY_STAGE});
    // The wait begins when the victory screen says that its animation is done. The map is still
    // closed after 3.5 s and open after 3.5 + 2 = 5.5 s, which puts the limit of five seconds
    // between the two checks.
    victory.openings.at(0).aniComplete();
    wait(3.5s);
    EXPECT_TRUE(onMap.openings.empty());
    wait(2s);
    EXPECT_EQ(onMap.openings.size(), 1u);

    resp.mutable_notify()->add_guides(GUIDE_ID::STAR_CHEST);
    answer<pb::PVEReq>("pve.battle", resp);
    begin(PVE, {.stage = EASY_STAGE});
    // With a guide in the reply the screen is handed an empty callback, so it mustn't be called as
    // above.
    EXPECT_FALSE(victory.openings.at(1).aniComplete);
}

TEST_F(BattleFlow, TheLadderMovesAWinnerUpAndARevengeIsNotCounted) {
    const StandIn arena(pvp::PVP);
    enterWithTeam();
    pb::PvpFightResp fought;
    fought.set_win(1);
    fought.set_top_rank(40);
    fought.add_tag_list()->set_rank_idx(39);
    answer<pb::PvpFightReq>("pvp.battle", fought);
    pb::PvpRevengeResp avenged;
    avenged.set_win(1);
    answer<pb::PvpRevengeReq>("pvp.revenge", avenged);

    begin(PVP, {.mode = DuelArgs{.username = "bob", .pvpType = pvp::LADDER, .rank = 40}});
    // The revenge, marked by reverg, is answered under its own keyword. Its opponent stands at 50,
    // below the player's 40, so taking over that rank would move the player down.
    begin(PVP, {.mode = DuelArgs{.username = "bob", .rank = 50, .myRank = 40, .reverg = 9}});
    const PvpData::LadderData& ladder = ixo.user->pvp.ladderData;
    // The rank is that of the first opponent, 40, and the revenge leaves it alone. Only the ladder
    // fight counts in fight_num, while total_times counts both, hence 1 and 2.
    EXPECT_EQ(ladder.rank_idx, 40);
    EXPECT_EQ(ladder.top_rank, 40);
    EXPECT_EQ(ladder.fight_num, 1);
    EXPECT_EQ(ladder.total_times, 2);
    EXPECT_EQ(ladder.tag_list.size(), 1u);

    // Completing the result screen queues the arena, which then opens with the result of the
    // ladder fight.
    duelResult.openings.at(0).onComplete();
    openWaits();
    EXPECT_EQ(arena.openings.at(0).result, 1);
}

TEST_F(BattleFlow, ARecordThatCannotBeShownStillGivesItsResult) {
    enterWithTeam();
    pb::FriendFightResp resp;
    *resp.mutable_rcd() = combat::toMessage(duel());
    // Spoils the first unit of an otherwise good record, so that the record can't be shown while
    // its result stays whole.
    resp.mutable_rcd()->mutable_preview(0)->set_id(4711);
    answer<pb::FriendFightReq>("friend.fight", resp);
    expectLogged("bad battle record");
    begin(FRIEND_FIGHT, {.stage = ARENA_STAGE, .mode = DuelArgs{.username = "bob"}});
    // The result screen still opens, with the winner that the record names.
    EXPECT_EQ(int(duelResult.openings.at(0).result.winner), resp.rcd().result().winner());
}

TEST_F(BattleFlow, ASeriesOfFriendFightsIsWrittenDown) {
    enterWithTeam();
    // With this flag a single begin() fights the whole series instead of one fight.
    build.BATTLE_SIMULATOR = true;
    pb::FriendFightResp resp;
    auto& result = *resp.mutable_rcd()->mutable_result();
    result.set_winner(1);
    // Guids, nicknames and hits are parallel lists, so every fighter needs an entry in each, in
    // the same order.
    for (const std::string& name : {role().username(), std::string("bob")}) {
        result.add_guid(name);
        result.add_nickname(name);
        result.add_hit(1);
    }
    answer<pb::FriendFightReq>("friend.fight", resp);
    begin(FRIEND_FIGHT, {.mode = DuelArgs{.username = "bob"}});
    // The file is written when the series is over, so it is awaited instead of being read right
    // after begin(). As each reply names side 1 the winner, its last line tells of 50 won, 0 lost
    // and 50 in all.
    ASSERT_TRUE(until([] { return engine::files::exists("ff.txt"); }));
    EXPECT_THAT(*engine::files::read("ff.txt"), testing::EndsWith("胜利：50，失败：0，共50场"));
}

TEST_F(BattleFlow, AnErrorCodeKeepsThePlayerOutOfTheFight) {
    enterWithTeam();
    pb::GroupPVEFightReadyResp stage;
    stage.set_errcode(2);
    answer<pb::GroupPVEFightReadyReq>("guild.pve.prepare", stage);
    begin(GUILD_PVE, {});
    EXPECT_TRUE(tells("battle.guild_stage_no_fights"));

    pb::GroupFightBattleResp war;
    war.set_errcode(10);
    // The server sends a point in time and not a duration, so the check below takes the client's
    // own clock from it.
    war.set_next_fight_time(role().now() + 30);
    answer<pb::GroupFightBattleReq>("guild.pvp.battle", war);
    begin(GUILD_PVP, {.mode = GuildWarArgs{.guild = 3, .npc_id = 8}});
    // Leaves a second of play, because time goes on between the reply and the check.
    EXPECT_NEAR(double(ixo.user->guild.nextFightTime - ixo.time->nowtime()), 30, 1);
    // The opponent is given by npc_id, so the request carries no username.
    EXPECT_FALSE(lastAsked<pb::GroupFightBattleReq>("guild.pvp.battle").has_username());

    pb::IFPVEFightReadyResp mine;
    mine.set_errcode(9);
    answer<pb::IFPVEFightReadyReq>("influence.pve.ready", mine);
    begin(INFLUENCE_PVE, {});
    EXPECT_TRUE(tells("common.did_not_work"));
    // Stands at the end to cover the three refusals together: none of them may have led into the
    // battle scene.
    EXPECT_FALSE(ixo.game->inScene(BATTLE));
}

TEST_F(BattleFlow, TheTowerKeepsWoundsAndShowsTheStonesWon) {
    const StandIn result(tower::TOWER_FIGHT_RESULT);
    enterWithTeam();
    ixo.user->tower.data.xingleishi = 10;
    pb::ClimbTowerFightResp resp;
    resp.set_win(1);
    resp.set_xingleishi(16);
    resp.add_mychars()->set_cost_hp(99);
    answer<pb::ClimbTowerFightReq>("tower.fight", resp);
    finish(CLIMB_TOWER, {.mode = TowerArgs{.level = 2, .floor = 3}});
    // The screen shows the gain and not the new total: 16 in the reply less the 10 held before
    // gives 6.
    EXPECT_EQ(result.openings.at(0).xinleishi, 6);
    EXPECT_EQ(ixo.user->tower.data.selfCharsExt.at(0).cost_hp, 99);
    EXPECT_EQ(ixo.user->tower.selectedLevel, 2);

    // An empty reply means a lost fight. Its stones read as zero, but they mustn't replace the 16
    // that the player has.
    answer<pb::ClimbTowerFightReq>("tower.fight", pb::ClimbTowerFightResp());
    finish(CLIMB_TOWER);
    EXPECT_EQ(ixo.user->tower.data.xingleishi, 16);
    defeat.openings.at(0).onComplete(LoseChoice::CLOSE);
    // After a defeat both tower screens are shown again.
    EXPECT_TRUE(until([] { return shows(tower::TOWER_ENTRY) && shows(tower::TOWER); }));
}

TEST_F(BattleFlow, ACatGateShowsAResultOnlyWithGains) {
    const StandIn result(eden::EDEN_RESULT);
    const StandIn gates(eden::EDEN_GATE);
    enterWithTeam(90);
    pb::EdenRunCatFightResp resp;
    answer<pb::EdenRunCatFightReq>("cat.run.fight", resp);
    finish(CAT_RUN, {.mode = GateArgs{.diff = 2}});
    // The reply has no gains, and the gates open without anybody completing a result screen.
    ASSERT_TRUE(until([&] { return gates.openings.size() == 1; }));
    EXPECT_EQ(gates.openings.at(0).index, 0);

    // Touching the field is enough to make it present, even with nothing in it, and its presence
    // is what brings up the result.
    resp.mutable_rsync();
    answer<pb::EdenRunCatFightReq>("cat.run.fight", resp);
    finish(CAT_RUN, {.mode = GateArgs{.diff = 2}});
    EXPECT_EQ(result.openings.at(0).damage, 1234);
    result.openings[0].onComplete();
    ASSERT_TRUE(until([&] { return gates.openings.size() == 2; }));
    // This time the gates wait for the result to be completed, and they open at index 7 instead of
    // 0.
    EXPECT_EQ(gates.openings.at(1).index, 7);
}

TEST_F(BattleFlow, ALevelFromTheHuntWaitsForItsResult) {
    enterWithTeam();
    build.SKIP_BATTLE = false;
    const pb::BattleRecord rcd = combat::toMessage(duel());
    // Not done with answer(), because this reply has to change the role: the trade gives the
    // experience and enters it in the same response.
    server.answerWith({{"hunting.fight", [rcd](Role& role, const pb::EdenHuntFightReq&) {
                            pb::EdenHuntFightResp resp;
                            resp.set_win(1);
                            *resp.mutable_rcd() = rcd;
                            server::Trade(role, resp).give(ROLE_EXP_ID, 100'000);
                            return resp;
                        }}});
    fight(HUNTING, {.stage = ARENA_STAGE, .formation = PVE});
    // The reply with the experience is already there, as the fight is a replay of its record. The
    // level must stay at 30 until the result screen, or the player would learn the outcome during
    // the fight.
    EXPECT_EQ(ixo.user->leader.level, 30);
    tap("Button_skip");
    EXPECT_TRUE(shows(hunting::HUNTING_RESULT));
    EXPECT_GT(ixo.user->leader.level, 30);
    // The level-up is still noted for the result screen to use, and this call takes the note away.
    EXPECT_TRUE(ixo.user->leader.clearLevelUpData());
}

TEST_F(BattleFlow, AGuildStageThatCameTooLateLeadsBackToIt) {
    const StandIn home(guild::GUILD, ScreenKind::SCENE);
    const StandIn chapters(guild::GUILD_PVE);
    const StandIn map(guild::GUILD_PVE_MAP);
    const StandIn level(guild::GUILD_PVE_LEVEL);
    enterWithTeam(90);
    pb::GroupPVEFightResp resp;
    resp.set_errcode(1);
    answer<pb::GroupPVEFightReq>("guild.pve.battle", resp);
    // The stage, 11, and the fortress, 22, have to survive the refusal, since the map and the
    // level screen are opened with them after the message is confirmed.
    finish(GUILD_PVE, {.stage = 11, .mode = GuildStageArgs{22}});
    EXPECT_TRUE(tells("battle.came_too_late"));
    tap("btn_confirm");
    EXPECT_EQ(map.openings.at(0).fortress, 22);
    EXPECT_EQ(level.openings.at(0).stage, 11);
}

TEST_F(BattleFlow, BossesShowTheDamageAndLeaveTheirRewardToTheScreen) {
    const StandIn devil(BATTLE_DMG_RESULT), boss(BATTLE_WORLD_BOSS_RESULT);
    enterWithTeam();
    answer<pb::DevilTrialFightReq>("devil.battle", pb::DevilTrialFightResp());
    finish(DEVIL_TRIALS);
    EXPECT_EQ(devil.openings.at(0).damage, 1234);
    // The reply had no gains, so there are none to hand on. The world boss below gets an empty but
    // present field, which reaches its screen.
    EXPECT_FALSE(devil.openings[0].rsync);

    pb::WorldBossFightResp resp;
    resp.mutable_rsync();
    answer<pb::WorldBossFightReq>("worldboss.fight", resp);
    finish(WORLD_BOSS, {.mode = WorldBossArgs{8}});
    EXPECT_EQ(lastAsked<pb::WorldBossFightReq>("worldboss.fight").boss_guid(), 8);
    EXPECT_TRUE(boss.openings.at(0).rsync);
}

/// The battle types that no other test leads through the scene.
class EachType : public BattleFlow {
protected:
    // Runs after the constructor of BattleFlow, which had switched the scene off. Its destructor
    // resets the flag for the next test.
    EachType() {
        build.SKIP_BATTLE = false;
        enterWithTeam(60);
        // The days and hours of the modes are the server's business.
        answer<pb::FightReadyReq>("pve.prepare", pb::FightReadyResp());
    }
    /// A few seconds of it, and then its end.
    void play(BattleType type, BattleArgs args) {
        // Names the type in each failure below, since several tests call this in a row or in a
        // loop.
        SCOPED_TRACE(int(type));
        fight(type, std::move(args));
        wait(1s);
        EXPECT_GT(scene().core_fight().cur_time(), 0);
        // Ends the fight long before it is decided, so the screens that follow depend on the
        // canned reply or the record and not on the blows.
        scene().onEnd(true);
        settle();
    }
    // For replies whose rsync only has to be present; it stays empty.
    template <class Response>
    static Response withGains() {
        Response resp;
        resp.mutable_rsync();
        return resp;
    }
    static double lifeLost(const combat::Preview& unit) { return unit.max_hp - unit.comming_hp; }
    // Looks at the last unit of the preview, which is one of the enemy's. The preview keeps the
    // life that units came with, so it can be read after play().
    static double enemysWound() { return lifeLost(scene().core_fight().preview().back()); }
};

TEST_F(EachType, OfTheCatsEndsWithItsGains) {
    const StandIn result(eden::EDEN_RESULT);
    answer<pb::EdenExpCatFightReq>("cat.exp.fight", withGains<pb::EdenExpCatFightResp>());
    answer<pb::EdenDiaCatFightReq>("cat.diamond.fight", withGains<pb::EdenDiaCatFightResp>());
    answer<pb::CatLabsFightReq>("cat.libfight.fight", withGains<pb::CatLabsFightResp>());
    // This one comes without gains and still shows its result, which makes the four openings
    // counted below.
    answer<pb::TibboMusouFightReq>("activity.pumo.fight", pb::TibboMusouFightResp());
    for (const auto& [type, cat] :
         {std::pair{CAT_EXP, CatType::EXP}, {CAT_DIAMOND, CatType::DIAMOND}}) {
        const EdenRow& gate = *gatesOf(*ixo.data, cat).front();
        play(type, {.stage = gate.Stage_ID, .mode = GateArgs{gate.Eden_ID, 1}});
    }
    play(CAT_FRAGMENT, {.stage = ixo.data->all<Stage_CatlabRow>()[0].Stage_ID, .formation = PVE});
    play(PUMO_ACT, {.stage = 50910017, .formation = PVE});

    ASSERT_EQ(result.openings.size(), 4u);
    for (const eden::ResultOptions& shown : result.openings)
        EXPECT_EQ(shown.hide, shown.type == CAT_FRAGMENT);
    EXPECT_FALSE(lastAsked<pb::TibboMusouFightReq>("activity.pumo.fight").has_type());
}

TEST_F(EachType, OfTheLabHasGuardsWhoGrewWithThePlayerSinceHisLogin) {
    const StandIn result(eden::EDEN_RESULT);
    answer<pb::CatLabsFightReq>("cat.libfight.fight", withGains<pb::CatLabsFightResp>());
    // Plays the stage to its end each time, as the guards' life is set when the fight is made.
    const auto lifeOfGuard = [&] {
        play(CAT_FRAGMENT, {.stage = 850010011, .formation = PVE});
        return scene().core_fight().preview().back().max_hp;
    };
    const double before = lifeOfGuard();
    pb::ZhenxingPowerNotify grown;
    grown.add_zhenxings()->set_zhenxing_id(int(PVE));
    // Three times the power the player has now, so the life of the guard is expected to grow by
    // the same factor of 3.
    grown.mutable_zhenxings(0)->set_power(3 * ixo.user->formation.pve.power);
    push("zhengxing.power.notify", grown);
    EXPECT_NEAR(lifeOfGuard() / before, 3, 0.01);
}

TEST_F(EachType, OfTheBossesBeginsWithTheirWounds) {
    constexpr int64_t BOSS_STAGE = 50940001;
    const StandIn result(BATTLE_WORLD_BOSS_RESULT);
    answer<pb::WorldBossFightReq>("worldboss.fight", pb::WorldBossFightResp());
    answer<pb::WeddingBossFightReq>("marriage.boss.fight", pb::WeddingBossFightResp());
    // The wounds follow from these numbers: 1000 - 900 = 100 for the world boss and 1000 - 800 =
    // 200 for the wedding boss.
    ixo.wbdmg->maxhp = ixo.mddmg->maxhp = 1000;
    ixo.wbdmg->curhp = 900;
    ixo.mddmg->curhp = 800;
    // The wedding boss needs a room that is still there; without one its fight isn't reported.
    ixo.user->marriage.room.emplace();

    play(WORLD_BOSS, {.stage = BOSS_STAGE});
    EXPECT_EQ(enemysWound(), 100);
    play(MARRIAGE_BOSS, {.stage = BOSS_STAGE, .formation = WORLD_BOSS, .mode = WeddingBossArgs{4}});
    EXPECT_EQ(enemysWound(), 200);
    // The wedding ends while its result is shown. Both bosses use the same result screen, so the
    // second opening is the wedding's, and completing it finds the church closed.
    ixo.user->marriage.room.reset();
    result.openings.at(1).onComplete();
    EXPECT_TRUE(tells("battle.church_closed"));
}

TEST_F(EachType, OfTheOtherStagesIsReported) {
    const StandIn guildResult(BATTLE_GUILD_PVE_RESULT);
    answer<pb::ClimbTowerFightReq>("tower.fight", pb::ClimbTowerFightResp());
    answer<pb::GroupPVEFightReadyReq>("guild.pve.prepare", pb::GroupPVEFightReadyResp());
    answer<pb::GroupPVEFightReq>("guild.pve.battle", pb::GroupPVEFightResp());
    answer<pb::IFPVEFightReadyReq>("influence.pve.ready", pb::IFPVEFightReadyResp());
    answer<pb::IFPVEFightReq>("influence.pve.fight", pb::IFPVEFightResp());

    ixo.user->tower.data.selfCharsExt = {{.char_id = LEADER, .cost_hp = 50}};
    play(CLIMB_TOWER, {.stage = towerStage(*ixo.data, 1, 1), .mode = TowerArgs{1, 1}});
    // Searches all units, so it holds wherever the leader stands in the preview.
    EXPECT_THAT(scene().core_fight().preview(), testing::Contains(testing::ResultOf(lifeLost, 50)));
    play(GUILD_PVE, {.stage = ixo.data->all<Stage_ghRow>()[0].Stage_ID, .formation = PVE});
    play(INFLUENCE_PVE, {.stage = ixo.data->all<Stage_InfluenceRow>()[0].Stage_ID});
    EXPECT_EQ(guildResult.openings.size(), 1u);
    // The empty replies of the tower and the influence stage count as defeats, while the guild
    // stage has a result screen of its own.
    EXPECT_EQ(defeat.openings.size(), 2u);
}

TEST_F(EachType, ThatTheServerDecidesIsReplayed) {
    const StandIn warResult(BATTLE_GUILD_PVP_RESULT);
    const auto record = std::make_shared<combat::BattleRecord>(duel());
    // Generic, so that one duel can be put into each kind of reply that has a record.
    const auto recorded = [&](auto resp) {
        *resp.mutable_rcd() = combat::toMessage(*record);
        return resp;
    };
    answer<pb::PvpFightReq>("pvp.battle", recorded(pb::PvpFightResp()));
    answer<pb::FriendFightReq>("friend.fight", recorded(pb::FriendFightResp()));
    answer<pb::GroupFightBattleReq>("guild.pvp.battle", recorded(pb::GroupFightBattleResp()));
    for (const BattleType type : {PVP, FRIEND_FIGHT, GUILD_PVP}) play(type, {.stage = ARENA_STAGE});
    play(GUILD_PVP_REPLAY, {.stage = ARENA_STAGE, .pvp_rcd = record});
    // The competition gets its stage and record through the scene's options here, because the
    // play() below brings neither.
    ixo.game->openScene(BATTLE, {ARENA_STAGE, COMPETITION,
                                 std::make_shared<BattleArgs>(BattleArgs{.pvp_rcd = record})});
    play(COMPETITION, {});

    // The guild fight and its replay make two. The ladder, the friend and the competition make the
    // three duels below.
    EXPECT_EQ(warResult.openings.size(), 2u);
    ASSERT_EQ(duelResult.openings.size(), 3u);
    // Each replay was cut off after a second, so an equal result can only come from the record.
    for (const PvpWinOptions& shown : duelResult.openings) EXPECT_EQ(shown.result, record->result);
}

TEST_F(BattleFlow, AWeddingThatIsOverTakesNoReport) {
    enterWithTeam();
    // No room was set up, so the wedding counts as over: nothing is sent, and the player is told
    // and led to town.
    finish(MARRIAGE_BOSS);
    EXPECT_EQ(timesAsked("marriage.boss.fight"), 0);
    EXPECT_TRUE(tells("battle.church_closed"));
    EXPECT_EQ(inTown.openings.size(), 1u);
}

TEST_F(BattleFlow, FiftyFriendFightsAreTallied) {
    enter();
    int fights = 0;
    const auto decide = [&](const server::Role& role, const pb::FriendFightReq&) {
        pb::FriendFightResp resp;
        auto& result = *resp.mutable_rcd()->mutable_result();
        // Every fifth fight is lost: 1 to 4 leave a remainder and go to side 1, 5 leaves none and
        // goes to side 2. Over 50 fights that makes 40 won and 10 lost.
        result.set_winner(++fights % 5 ? 1 : 2);
        for (const std::string& name : {role.username(), std::string("otis")})
            result.add_guid(name);
        // Differs from the guids on purpose of the check below, which expects these names in the
        // file.
        for (const char* name : {"Ann", "Otis"}) result.add_nickname(name);
        for (const double hit : {900, 70}) result.add_hit(hit);
        return resp;
    };
    server.answerWith({{"friend.fight", decide}});
    // Starts the series directly, without entering a battle.
    getFriendFightResult({});
    ASSERT_TRUE(until([] { return engine::files::exists("ff.txt"); }));
    EXPECT_THAT(*engine::files::read("ff.txt"),
                AllOf(StartsWith("第 1 场---winner: Ann.  伤害：Ann--900，Otis--70,\n第 2 场"),
                      EndsWith("我方：Ann，胜利：40，失败：10，共50场")));
    // The tally in the file could be right by itself; this shows that the server was asked once
    // for each fight.
    EXPECT_EQ(fights, 50);
}

}  // namespace
}  // namespace game::battle
