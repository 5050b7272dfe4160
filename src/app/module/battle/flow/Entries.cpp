/*
 * Starts battles: most entries send the line-up to the server, store what the reply brings in the
 * battle's shared arguments and the user's data, and then open the battle scene. Simulated fights
 * open it once the server is ready, while decided fights pass their record to replay, which falls
 * back to the settlement when the record can't be shown. Gains of ladder, hunt and mine fights are
 * synced before the replay begins. Replies arrive after the entry has returned, so the callbacks
 * hold the Battle by value, which keeps its arguments alive.
 */
#include "app/module/battle/flow/Entries.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/combat/record/Wire.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/influence/InfluenceRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/requests/Refusals.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/ArenaParsing.h"
#include "app/model/arena/PvpData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/model/parse/Take.h"
#include "app/module/battle/flow/FriendFightSeries.h"
#include "app/services/battle/DecidedFight.h"
#include "app/services/influence/InfluenceData.h"
#include "net/Nets.h"
#include "proto/fights.pb.h"

namespace game::battle::enter {

namespace {

using combat::Winner;
using Drops = std::optional<std::vector<DropCell>>;

// The scene gets the same arguments object that the settlement reads later. `drop` stays empty for
// entries that have no list of drops to show.
void openScene(const Battle& battle, Drops drop = {}) {
    ixo.game->openScene(BATTLE, {battle.args->stage, battle.type, battle.args, std::move(drop)});
}

// Goes straight to the settlement with a record that holds just the winner; its other fields keep
// their defaults.
void skipScene(const Battle& battle, bool won) {
    ixo.battle->exit({.result = {.winner = won ? Winner::SIDE_1 : Winner::SIDE_2}}, battle.type,
                     battle.args);
}

/// A fight that can't be shown has still been fought and paid for: its result follows at once.
void replay(const Battle& battle, const pb::BattleRecord& rcd) {
    using combat::BattleRecord;
    // A reference into the shared arguments, so the record is stored there before the scene opens
    // or the settlement runs.
    auto& kept = battle.args->pvp_rcd;
    kept = receiveFight(rcd);
    if (kept) return openScene(battle);
    // Just the result is parsed from the message, so the settlement gets a winner but no preview
    // of the units.
    kept = std::make_shared<BattleRecord>(
        BattleRecord{.result = combat::parsePvpResult(rcd.result())});
    ixo.battle->exit(*kept, battle.type, battle.args);
}

// Works for any request type that has the repeated field zhenxing_roleid; the ids keep their
// order.
template <class Request>
Request withLineUp(const LineUp& roleIds) {
    Request req;
    req.mutable_zhenxing_roleid()->Add(roleIds.begin(), roleIds.end());
    return req;
}

// A battle without a formation of its own uses the number of its type as the formation id.
int formationId(const Battle& battle) { return int(battle.args->formation.value_or(battle.type)); }

template <class Response>
void keepFormation(const Response& resp) {
    // A reply without a formation leaves the stored one as it is. The id to store under comes from
    // the reply, not from the request.
    if (resp.has_zhenxing())
        ixo.user->formation.syncFormation(BattleType(resp.zhenxing_id()),
                                          parseFormation(resp.zhenxing()));
}

// One cell for each monster, holding the items it drops with their counts.
std::vector<DropCell> parseDropItemCellList(const Messages<pb::MonsterDrops>& cells) {
    return parseEach(cells, [](const pb::MonsterDrops& cell) {
        return DropCell{cell.monster_id(), parseEach(cell.items(), [](const pb::Item& item) {
                            return ItemCount{item.id(), item.num()};
                        })};
    });
}

// The common first request of the stage and hunt entries. `ready` runs inside the reply, after the
// formation has been stored.
void prepare(const Battle& battle, const LineUp& roleIds,
             std::function<void(const pb::FightReadyResp&)> ready) {
    auto req = withLineUp<pb::FightReadyReq>(roleIds);
    req.set_zhenxing_id(formationId(battle));
    req.set_stage_id(battle.args->stage);
    // `ready` is captured by value, because the reply comes when this call's parameters are gone.
    nets.ask("pve.prepare", req, [ready](const pb::FightReadyResp& resp) {
        keepFormation(resp);
        ready(resp);
    });
}

/// Keeps the leader's new level back until the hunt's result shows. A hunt that is refused or
/// broken off takes its arguments with it, and the hook then steps aside.
void holdLevelUp(const BattleArgsPtr& hunt) {
    // The hook holds a weak pointer, since a strong one would keep the hunt's arguments alive for
    // as long as the hook is set.
    ixo.center->pushes.setLevelupHook([weak = std::weak_ptr(hunt)](
                                          const pb::LeaderLevelUpNotify& notify) {
        if (const BattleArgsPtr args = weak.lock()) {
            // Copied, as the notification is only lent to the hook. A second one before the result
            // would replace the first.
            args->of<HuntArgs>().levelupEvent = std::make_shared<pb::LeaderLevelUpNotify>(notify);
            return;
        }
        ixo.center->pushes.setLevelupHook({});
        ixo.center->pushes.onLeaderLevelUpNotify(notify);
    });
}

// The common end of a ladder fight and a revenge, whose replies differ in type but share these
// fields. Ranks and gains are updated first, so they hold even when the replay is skipped or can't
// be shown.
template <class Response>
void ladderFought(const Battle& battle, const Response& resp) {
    auto& args = battle.args->of<DuelArgs>();
    PvpData& pvp = ixo.user->pvp;
    if (resp.has_zhenxing())
        ixo.user->formation.syncFormation(BattleType::PVP, parseFormation(resp.zhenxing()));
    pvp.updateLadderRank(int(resp.top_rank()));
    // Tells the ladder data whether this fight was a revenge.
    pvp.addFight(args.reverg.has_value());
    // A victory takes the enemy's rank only when that is better: beating rank 5 from rank 9 gives
    // 5, beating rank 9 from rank 5 changes nothing. A myRank of 0 means no rank yet, so any rank
    // above 0 is taken.
    const bool won = resp.win() == 1;
    // An avenged enemy may have dropped out of the ladder, and has no rank to take.
    if (won && args.rank != 0 && (args.rank < args.myRank || args.myRank == 0))
        pvp.updateRankIndex(args.rank);
    // Now, since a new login during the replay brings the same gains.
    if (resp.has_rsync()) args.gains = std::make_shared<ResourceSummary>(syncGeneral(resp.rsync()));
    if (build.SKIP_BATTLE) return skipScene(battle, won);
    replay(battle, resp.rcd());
}

void revenge(const Battle& battle, const LineUp& roleIds) {
    auto req = withLineUp<pb::PvpRevengeReq>(roleIds);
    const auto& args = battle.args->of<DuelArgs>();
    // Requires args.reverg to be set; ladder() checks it before it comes here.
    req.set_rcd_guid(*args.reverg);
    req.set_user_name(args.username);
    nets.ask("pvp.revenge", req,
             [battle](const pb::PvpRevengeResp& resp) { ladderFought(battle, resp); });
}

// Handles both refusals and fights. The time of the next fight is stored in either case, as a
// refusal may carry it too.
void guildWarFought(const Battle& battle, const pb::GroupFightBattleResp& resp) {
    constexpr int64_t TOO_SOON = 10;
    const LocalTime next = ixo.time->toLocal({resp.next_fight_time()});
    if (resp.has_next_fight_time()) ixo.user->guild.nextFightTime = next;
    // Comes before the other codes because its tip counts down: 12 seconds left shows 12, and a
    // moment already past shows 0 instead of a negative number.
    if (resp.errcode() == TOO_SOON)
        return ixo.game->showTip(
            ixo.text("guildwar.catch_breath", std::max<int64_t>(next - ixo.time->nowtime(), 0)));
    if (resp.has_errcode())
        return tellRefusal(resp.errcode(), {{1, "guildwar.not_in_guild"},
                                            {2, "guildwar.war_is_over"},
                                            {3, "guildwar.not_joined"},
                                            {4, "guildwar.fight_still_on_way"},
                                            {5, "guildwar.fight_still_recovering"},
                                            {6, "guildwar.opponent_left"},
                                            {7, "guildwar.opponent_down"},
                                            {8, "guildwar.opponent_busy"},
                                            {9, "guildwar.gate_must_fall"},
                                            {OTHER_CODES, "common.did_not_work_guild_fights"}});

    // Reached only when the server has let the fight happen. settle::guildWar shows these
    // arguments and ignores the record, so they must be filled before replay.
    auto& args = battle.args->of<GuildWarArgs>();
    args.enemy_nickname = resp.enemy_nickname();
    args.self_series_kill_times = int(resp.self_series_kill_times());
    args.enemy_series_kill_times = int(resp.enemy_series_kill_times());
    args.self_battle_contribution = resp.self_battle_contribution();
    args.enemy_battle_contribution = resp.enemy_battle_contribution();
    replay(battle, resp.rcd());
}

/// While the fight plays, finds out how much more the player's new mine yields.
void countProduction(const BattleArgsPtr& args) {
    // The requests are nested so that the player's own production is computed after both lists of
    // mines have arrived.
    ixo.influence->updateMineData(InfluenceData::WORLD_MINES, [args] {
        ixo.influence->updateMineData(InfluenceData::FIELD_MINES, [args] {
            ixo.influence->updateMyMineData();
            auto& mine = args->of<MineArgs>();
            // The gain is the difference from before the fight: 130 now against a curProduction of
            // 100 gives 30.
            mine.reward_num = ixo.influence->getMyMineProduction() - mine.curProduction;
        });
    });
}

void mineFought(const Battle& battle, const pb::IFPvpFightResp& resp) {
    constexpr int64_t MINE_IS_TAKEN = 1;
    // No fight took place, so the player gets a tip and a fresh list of mines, and no scene opens.
    if (resp.errcode() == MINE_IS_TAKEN) {
        ixo.game->showTip(ixo.text("influence.mine_lost_to_other"));
        return ixo.influence->updateMineData(InfluenceData::MINES);
    }
    auto& args = battle.args->of<MineArgs>();
    // Other mine types keep the reward_num they came with.
    if (args.mine_type == MineType::WORLD || args.mine_type == MineType::FIELD)
        countProduction(battle.args);
    // settle::mineAttack reads rsync, ob_num and win from the arguments and not from the record,
    // so they are stored before replay, which may settle at once.
    args.rsync = std::make_shared<pb::ResourceSync>(resp.rsync());
    args.ob_num = resp.ob_num();
    for (const pb::IFPvpFightResp::Mine& mine : resp.mine_data())
        args.mine_data.push_back(mine.id());
    args.win = resp.win() == 1;
    syncGeneral(resp.rsync());
    keepFormation(resp);
    replay(battle, resp.rcd());
}

// Stage 0 is sent for an attack on another player's mine, and the real stage for a mine's own
// stage.
pb::IFPVEFightReadyReq mineReadyReq(const LineUp& roleIds, int64_t stage) {
    auto req = withLineUp<pb::IFPVEFightReadyReq>(roleIds);
    req.set_stage_id(stage);
    // Mine fights share the campaign's formation, so a formation named in the arguments has no
    // part here.
    req.set_zhenxing_id(int(BattleType::PVE));
    return req;
}

}  // namespace

void campaign(const Battle& battle, const LineUp& roleIds) {
    // A reference, so the stage that stageToFight picks replaces the wanted one in the shared
    // arguments. The scene and the later report then name the same stage as the request.
    int64_t& wanted = battle.args->stage;
    wanted = stageToFight(*ixo.data, wanted, ixo.user->pve.getCurrentProcess().stage);
    stage(battle, roleIds);
}

void stage(const Battle& battle, const LineUp& roleIds) {
    prepare(battle, roleIds, [battle](const pb::FightReadyResp& resp) {
        // Nothing has been fought yet, so a skipped battle counts as won.
        if (build.SKIP_BATTLE) return skipScene(battle, true);
        openScene(battle, parseDropItemCellList(resp.drops()));
    });
}

// Two requests in a row: the first readies the line-up, and the second, sent from its reply, has
// the server decide the fight.
void hunt(const Battle& battle, const LineUp& roleIds) {
    prepare(battle, roleIds, [battle](const pb::FightReadyResp&) {
        // Before the request, since the push may come ahead of the reply.
        holdLevelUp(battle.args);
        pb::EdenHuntFightReq req;
        req.set_stage_id(battle.args->stage);
        nets.ask("hunting.fight", req, [battle](const pb::EdenHuntFightResp& resp) {
            auto& hunt = battle.args->of<HuntArgs>();
            // settle::hunt dereferences this reply, so it has to be stored before skipScene or
            // replay can reach the settlement.
            hunt.resp = std::make_shared<pb::EdenHuntFightResp>(resp);
            // Now, since a new login during the replay brings the same gains.
            hunt.gains = std::make_shared<ResourceSummary>(syncGeneral(resp.rsync()));
            if (build.SKIP_BATTLE) return skipScene(battle, resp.win() == 1);
            replay(battle, resp.rcd());
        });
    });
}

void ladder(const Battle& battle, const LineUp& roleIds) {
    const auto& args = battle.args->of<DuelArgs>();
    // A revenge names the old record instead of a rank, and so has a request of its own.
    if (args.reverg) return revenge(battle, roleIds);
    auto req = withLineUp<pb::PvpFightReq>(roleIds);
    req.set_rank_idx(args.rank);
    req.set_user_name(args.username);
    nets.ask("pvp.battle", req, [battle](const pb::PvpFightResp& resp) {
        // An empty list means that there are no new targets, and the old ones stay.
        if (!resp.tag_list().empty())
            ixo.user->pvp.ladderData.tag_list = parseEach(resp.tag_list(), parseLadderTarget);
        ladderFought(battle, resp);
    });
}

void friendFight(const Battle& battle, const LineUp& roleIds) {
    auto req = withLineUp<pb::FriendFightReq>(roleIds);
    req.set_user_name(battle.args->of<DuelArgs>().username);
    // In the simulator build the request starts a series of fights whose outcome goes to a file,
    // and no scene opens.
    if (build.BATTLE_SIMULATOR) return getFriendFightResult(req);
    nets.ask("friend.fight", req,
             [battle](const pb::FriendFightResp& resp) { replay(battle, resp.rcd()); });
}

void guildStage(const Battle& battle, const LineUp& roleIds) {
    auto req = withLineUp<pb::GroupPVEFightReadyReq>(roleIds);
    req.set_stage_id(battle.args->stage);
    req.set_zhenxing_id(formationId(battle));
    nets.ask("guild.pve.prepare", req, [battle](const pb::GroupPVEFightReadyResp& resp) {
        // A refusal ends the entry before the formation or the stage is touched.
        if (resp.has_errcode())
            return tellRefusal(resp.errcode(), {{1, "common.not_that_far"},
                                                {2, "battle.guild_stage_no_fights"},
                                                {3, "battle.fight_taken"},
                                                {OTHER_CODES, "common.did_not_work_guild_fights"}});
        keepFormation(resp);
        if (resp.has_stage()) syncGroupStage(resp.stage());
        openScene(battle);
    });
}

// The line-up is not sent. The guild is always named, while a username and an npc_id go along only
// when the arguments have them.
void guildWar(const Battle& battle, const LineUp&) {
    const auto& args = battle.args->of<GuildWarArgs>();
    pb::GroupFightBattleReq req;
    req.set_groupid(args.guild);
    if (!args.username.empty()) req.set_username(args.username);
    if (args.npc_id) req.set_npc_id(*args.npc_id);
    nets.ask("guild.pvp.battle", req,
             [battle](const pb::GroupFightBattleResp& resp) { guildWarFought(battle, resp); });
}

void mineAttack(const Battle& battle, const LineUp& roleIds) {
    const auto& args = battle.args->of<MineArgs>();
    // Built in full before the first request and captured by value, so the attack sent after the
    // ready reply is the one chosen here.
    auto attack = withLineUp<pb::IFPvpFightReq>(roleIds);
    attack.set_zhenxing_id(int(BattleType::PVE));
    attack.set_type(int(args.mine_type));
    if (!args.username.empty()) attack.set_username(args.username);
    if (args.cost_diamond) attack.set_cost_diamond(*args.cost_diamond);
    if (args.mine_id) attack.set_id(*args.mine_id);
    if (args.pos) attack.set_pos(*args.pos);
    // The fight is asked for from within the ready reply, so the server has the line-up first.
    nets.ask("influence.pve.ready", mineReadyReq(roleIds, 0),
             [battle, attack](const pb::IFPVEFightReadyResp&) {
                 nets.ask("influence.pvp.fight", attack,
                          [battle](const pb::IFPvpFightResp& resp) { mineFought(battle, resp); });
             });
}

void mineStage(const Battle& battle, const LineUp& roleIds) {
    const auto ready = [battle](const pb::IFPVEFightReadyResp& resp) {
        if (resp.has_errcode())
            return tellRefusal(resp.errcode(), {{1, "influence.refused_stage_before_first"},
                                                {2, "influence.stage_is_yours"},
                                                {3, "influence.too_tired"}});
        keepFormation(resp);
        // The drops come from the arguments, unlike those of an ordinary stage, which come with
        // the reply.
        openScene(battle, battle.args->of<MineArgs>().drop);
    };
    nets.ask("influence.pve.ready", mineReadyReq(roleIds, battle.args->stage), ready);
}

void atOnce(const Battle& battle, const LineUp&) { openScene(battle); }

}  // namespace game::battle::enter
