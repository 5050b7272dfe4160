/*
 * Settles finished battles: reports the fights that were simulated here, applies what the server
 * answers and shows the matching result screen. Fights that the server decided beforehand are
 * shown from the battle's arguments, without a new request. Result screens receive a callback that
 * leads the player back, so the battle isn't left until they close. Replies come after the settle
 * function has returned, hence the callbacks copy the Battle and any number they need from the
 * record. Counters and gains are mostly synced before a screen is loaded.
 */
#include "app/module/battle/flow/Settlements.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/combat/record/Wire.h"
#include "app/config/story/GuideIds.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/connection/ClientReport.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/campaign/PveData.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/challenge/TowerParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MarriageData.h"
#include "app/model/story/GuideListData.h"
#include "app/module/battle/flow/WaysBack.h"
#include "app/module/challenge/eden/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/influence/Options.h"
#include "app/services/town/MainService.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "proto/fights.pb.h"

namespace game::battle::settle {

namespace {

using combat::BattleRecord;

// Holds the Battle by value, which keeps its arguments alive for as long as a screen may still
// call this.
std::function<void()> wayBackOf(const Battle& battle) {
    return [battle] { battle.wayBack(); };
}

void apologize(const std::string& text, std::function<void()> then) {
    ixo.game->showMsg(ixo.text("common.sorry_title"), text, std::move(then));
}

/// For a reply that says with an `errcode` that the fight didn't count.
void apologize(const Battle& battle, int64_t errcode) {
    // Code 1 has a text of its own, and other codes share a general one. The player is led back
    // once the message is closed.
    apologize(ixo.text(errcode == 1 ? "battle.came_too_late" : "common.did_not_work_guild_fights"),
              wayBackOf(battle));
}

/// Sends the record, without its frames. A refusal is told before the player is led back.
template <class Request, class Settled>
void report(const char* keyword, Request req, const BattleRecord& rcd, const Battle& battle,
            Settled settled) {
    *req.mutable_rcd() = combat::toReport(rcd);
    // The last callback handles a refusal. It is generic, so any reply type fits that has a
    // result() text.
    nets.ask(keyword, req, std::move(settled),
             [then = wayBackOf(battle)](const auto& resp) { apologize(resp.result(), then); });
}

template <class Response>
std::shared_ptr<const pb::ResourceSync> rsyncOf(const Response& resp) {
    // Null tells the screen that the reply had no resources, which an empty message would hide.
    return resp.has_rsync() ? std::make_shared<pb::ResourceSync>(resp.rsync()) : nullptr;
}

template <class Response>
std::shared_ptr<const pb::Leader> leaderOf(const Response& resp) {
    return resp.has_leader() ? std::make_shared<pb::Leader>(resp.leader()) : nullptr;
}

void syncPets(const Messages<pb::Pet>& pets) {
    for (CharacterRecord& pet : parsePetList(pets)) ixo.user->pets.syncPet(std::move(pet));
}

// The caller fills in at most the rewards; type and onComplete are set here and would overwrite
// its own. The player's choice on the screen decides where wayBack leads.
void showDefeat(const Battle& battle, LoseOptions shown = {}) {
    shown.type = battle.type;
    shown.onComplete = [battle](LoseChoice choice) { battle.wayBack(choice); };
    ixo.game->loadUI(BATTLE_LOSE, std::move(shown));
}

template <class Response>
void showDamage(Screen<DmgResultOptions> screen, const Battle& battle, const Response& resp,
                double damage) {
    ixo.game->loadUI(screen, {rsyncOf(resp), damage, wayBackOf(battle)});
}

// ---- The campaign

/// A guide that leads the player on from the map comes first: no story may call him to town.
bool opensStory(const pb::PVEResp::Notify& opened) {
    // There may be no current guide, hence the null check. A story opens only if the victory
    // brought events and neither the running guide nor a newly opened one leads on from the map.
    const auto& current = ixo.user->guide.current;
    return !opened.events().empty() && !(current && GUIDE_ID::leadsOnFromMap(current->id)) &&
           std::ranges::none_of(opened.guides(), GUIDE_ID::leadsOnFromMap);
}

// Plays the story that has become active. If none has come in time, it reports the awaited events
// and takes the usual way back to the campaign.
void followStory(const Battle& battle, const pb::PVEResp::Notify& opened) {
    if (const auto* story = ixo.ms->getActiveEvent())
        return ixo.trigger->showScreenDialog(story->BeginTalk, [] {
            ixo.ms->setChapter();
            preloadMain();
        });
    // Joined by commas without one at the end: events 3 and 7 give "3,7".
    std::string events;
    for (const int64_t event : opened.events())
        events += (events.empty() ? "" : ",") + std::to_string(event);
    report_log({"EVENT", events});
    // A copy, so that clearing turnBack changes this one way back and not the arguments that
    // others may share.
    BattleArgs args = *battle.args;
    args.of<CampaignArgs>().turnBack = nullptr;
    back::campaign(args, LoseChoice::CLOSE);
}

/// The stories that a victory has opened come in a push of their own, which may be late.
void awaitStory(const Battle& battle, const pb::PVEResp::Notify& opened) {
    constexpr int64_t PATIENCE = 5;
    const LocalTime until = ixo.time->nowtime() + PATIENCE;
    // Asks once per frame, on a timer of the current scene. The battle and the opened notice are
    // captured by value, since the poll outlives this call.
    engine::director().scene()->perFrame([=](double, engine::TimerId poll) {
        if (!ixo.ms->hasActiveEvent(false) && ixo.time->nowtime() < until) return;
        // Stopped first, so that followStory runs once and not again on the next frame.
        engine::timers::stop(poll);
        followStory(battle, opened);
    });
}

void passStage(const StageRecord& stage) {
    PveData& pve = ixo.user->pve;
    ixo.tracking->tell_battle_reward(stage.id);
    // Has to be read before syncStage, which may move the current process on to the next stage. A
    // stage with a pass_num of 0 never counts.
    const bool wasFrontier = stage.pass_num > 0 && stage.id == pve.getCurrentProcess().stage;
    pve.syncStage(stage);
    // Looks at the process after the sync: passNew is set only if the stage was the current one
    // and the new process has no enterLevel.
    if (wasFrontier && !pve.getCurrentProcess().enterLevel) pve.passNew = true;
}

// Splits victory from defeat. On a defeat the rewards are only handed to the screen, while a
// victory first updates the stage, the leader and the pets.
void campaignSettled(const Battle& battle, const pb::PVEResp& resp) {
    const bool isRuin = battle.args->of<CampaignArgs>().ruin.has_value();
    // Set before the outcome is looked at, so a lost ruin fight marks the data as well.
    if (isRuin) ixo.user->pve.ruinDirty = true;
    if (resp.win() != 1)
        return showDefeat(battle, {.rsync = rsyncOf(resp), .leader = leaderOf(resp)});

    if (resp.has_stage()) passStage(parseStage(resp.stage()));
    if (resp.has_leader()) syncLeader(resp.leader());
    syncPets(resp.pet_list());
    ExpResultOptions shown{.data = std::make_shared<pb::PVEResp>(resp), .isRuin = isRuin};
    // With a story ahead the screen gets aniComplete in place of onComplete, so the story takes
    // over after the animation and no ordinary way back competes with it.
    if (opensStory(resp.notify()))
        shown.aniComplete = [battle, opened = resp.notify()] { awaitStory(battle, opened); };
    else
        shown.onComplete = wayBackOf(battle);
    ixo.game->loadUI(BATTLE_EXP_RESULT, std::move(shown));
}

// ---- The modes

void towerSettled(const Battle& battle, const pb::ClimbTowerFightResp& resp) {
    TowerData& tower = ixo.user->tower;
    syncGeneral(resp.rsync());
    // The reply carries the new total, so the gain must be taken before tower.sync replaces the
    // old one: 120 against a stored 100 shows 20. Without a total in the reply the gain is 0.
    const int64_t stones = resp.has_xingleishi() ? resp.xingleishi() - tower.data.xingleishi : 0;
    TowerData::Changes changes{.selfCharsExt = parseTowerChars(resp.mychars()),
                               .peerCharsExt = parseTowerChars(resp.left_npc_chars())};
    // From here on, a value is put into the changes only if the reply has it, so that an absent
    // field isn't taken for a zero.
    if (resp.has_cur_level()) changes.floor = int(resp.cur_level());
    if (resp.has_challenge_times()) changes.challengeTimes = int(resp.challenge_times());
    if (resp.has_reward()) changes.reward = parseTowerReward(resp.reward());
    if (resp.has_xingleishi()) changes.xingleishi = resp.xingleishi();
    tower.sync(std::move(changes));
    tower.selectedLevel = battle.args->of<TowerArgs>().level;
    // The tower data is synced by now, so a defeat also keeps the state of both sides' characters.
    if (resp.win() <= 0) return showDefeat(battle);
    ixo.game->loadUI(tower::TOWER_FIGHT_RESULT, {stones, int(resp.star())});
}

/// A cat gate that has yielded nothing shows no result.
template <class Response, class Request>
void reportCats(const char* keyword, const Request& req, const Battle& battle,
                const BattleRecord& rcd) {
    // The damage is read now and captured as a number, because the record is only lent and may be
    // gone when the reply comes.
    const auto settled = [battle, damage = rcd.result.hit[0]](const Response& resp) {
        // PUMO_ACT is excepted and shows its result even without resources.
        if (!resp.has_rsync() && battle.type != BattleType::PUMO_ACT) return back::toEdenGate(0);
        // The gains are synced while the options are built, so the screen shows what has just been
        // credited. CAT_FRAGMENT sets `hide`, and the other types don't.
        ixo.game->loadUI(eden::EDEN_RESULT, {.type = battle.type,
                                             .damage = damage,
                                             .hide = battle.type == BattleType::CAT_FRAGMENT,
                                             .data = syncGeneral(resp.rsync()),
                                             .onComplete = wayBackOf(battle)});
    };
    report(keyword, req, rcd, battle, settled);
}

// Request comes first among the template parameters because it can't be deduced from the
// arguments.
template <class Request, class Response>
void reportGate(const char* keyword, const Battle& battle, const BattleRecord& rcd) {
    Request req;
    // Without a difficulty in the arguments the field stays unset, which the server can tell from
    // a 0.
    if (const auto difficulty = battle.args->of<GateArgs>().diff) req.set_type(*difficulty);
    reportCats<Response>(keyword, req, battle, rcd);
}

// Stage and challenge data are taken over even from a reply with an errcode, so that the counts
// are right when the player is led back.
void guildStageSettled(const Battle& battle, const pb::GroupPVEFightResp& resp, double damage) {
    if (resp.has_stage()) syncGroupStage(resp.stage());
    if (resp.has_role_group_data()) {
        pb::RoleGroupData own = resp.role_group_data();
        own.set_pve_challenge_times(own.pve_challenge_times());  // none are left when it is absent
        ixo.user->role.syncGroupData(parseGroupData(own, ixo.user->role.group_data));
    }
    if (resp.has_errcode()) return apologize(battle, resp.errcode());
    showDamage(BATTLE_GUILD_PVE_RESULT, battle, resp, damage);
}

// The caller supplies what its reply brought; stage, reward and way back come from the battle's
// arguments for both kinds of mine fight.
void showMine(const Battle& battle, influence::ResultOptions shown) {
    const auto& mine = battle.args->of<MineArgs>();
    shown.stage = battle.args->stage;
    shown.reward_type = mine.reward_type;
    shown.reward_num = mine.reward_num;
    shown.onComplete = wayBackOf(battle);
    ixo.game->loadUI(influence::INF_RESULT, std::move(shown));
}

void mineStageSettled(const Battle& battle, const pb::IFPVEFightResp& resp) {
    // Checked before the sync, so a fight that didn't count brings no gains.
    if (resp.has_errcode()) return apologize(battle, resp.errcode());
    syncGeneral(resp.rsync());
    if (resp.win() != 1) return showDefeat(battle);
    // An absent ob_num stays empty instead of turning into 0.
    showMine(battle, {.rsync = std::make_shared<pb::ResourceSync>(resp.rsync()),
                      .leader = leaderOf(resp),
                      .ob_num = resp.has_ob_num() ? std::optional(resp.ob_num()) : std::nullopt});
}

}  // namespace

void campaign(const Battle& battle, const BattleRecord& rcd) {
    pb::PVEReq req;
    req.set_stage_id(battle.args->stage);
    *req.mutable_rcd() = combat::toReport(rcd);
    // Doesn't go through report(), since a refusal here leads straight to the campaign map without
    // an apology.
    nets.ask(
        "pve.battle", req, [battle](const pb::PVEResp& resp) { campaignSettled(battle, resp); },
        [args = battle.args](const pb::PVEResp&) { back::campaignMap(*args); });
}

void tower(const Battle& battle, const BattleRecord& rcd) {
    pb::ClimbTowerFightReq req;
    const auto& place = battle.args->of<TowerArgs>();
    // The names shift by one: the place's level is sent as the type, and its floor as the level.
    req.set_type(place.level);
    req.set_level(place.floor);
    report("tower.fight", req, rcd, battle,
           [battle](const pb::ClimbTowerFightResp& resp) { towerSettled(battle, resp); });
}

void devil(const Battle& battle, const BattleRecord& rcd) {
    pb::DevilTrialFightReq req;
    req.set_stage_id(battle.args->stage);
    report("devil.battle", req, rcd, battle,
           [battle, damage = rcd.result.hit[0]](const pb::DevilTrialFightResp& resp) {
               showDamage(BATTLE_DMG_RESULT, battle, resp, damage);
           });
}

void worldBoss(const Battle& battle, const BattleRecord& rcd) {
    pb::WorldBossFightReq req;
    // The boss is named by its guid from the arguments, not by the stage.
    req.set_boss_guid(battle.args->of<WorldBossArgs>().guid);
    report("worldboss.fight", req, rcd, battle,
           [battle, damage = rcd.result.hit[0]](const pb::WorldBossFightResp& resp) {
               showDamage(BATTLE_WORLD_BOSS_RESULT, battle, resp, damage);
           });
}

void weddingBoss(const Battle& battle, const BattleRecord& rcd) {
    // The room may have gone during the fight; then nothing is reported and the player goes
    // straight back.
    if (!ixo.user->marriage.room) return battle.wayBack();
    pb::WeddingBossFightReq req;
    req.set_roomid(battle.args->of<WeddingBossArgs>().roomid);
    report("marriage.boss.fight", req, rcd, battle,
           [battle, damage = rcd.result.hit[0]](const pb::WeddingBossFightResp& resp) {
               if (resp.room_distory() != 1)
                   return showDamage(BATTLE_WORLD_BOSS_RESULT, battle, resp, damage);
               // The reply says that the room is gone, so it is forgotten before the way back, and
               // no damage is shown.
               ixo.user->marriage.room.reset();
               battle.wayBack();
           });
}

void guildStage(const Battle& battle, const BattleRecord& rcd) {
    pb::GroupPVEFightReq req;
    req.set_stage_id(battle.args->stage);
    // The hit is copied out of the record for the damage screen, as the other boss fights do.
    report("guild.pve.battle", req, rcd, battle,
           [battle, damage = rcd.result.hit[0]](const pb::GroupPVEFightResp& resp) {
               guildStageSettled(battle, resp, damage);
           });
}

void mineStage(const Battle& battle, const BattleRecord& rcd) {
    pb::IFPVEFightReq req;
    req.set_stage_id(battle.args->stage);
    // The outcome is taken from the reply's win and not from the local record.
    report("influence.pve.fight", req, rcd, battle,
           [battle](const pb::IFPVEFightResp& resp) { mineStageSettled(battle, resp); });
}

void catCoin(const Battle& battle, const BattleRecord& rcd) {
    reportGate<pb::EdenCatFightReq, pb::EdenCatFightResp>("cat.coin.fight", battle, rcd);
}

void catExp(const Battle& battle, const BattleRecord& rcd) {
    reportGate<pb::EdenExpCatFightReq, pb::EdenExpCatFightResp>("cat.exp.fight", battle, rcd);
}

void catRun(const Battle& battle, const BattleRecord& rcd) {
    reportGate<pb::EdenRunCatFightReq, pb::EdenRunCatFightResp>("cat.run.fight", battle, rcd);
}

void catDiamond(const Battle& battle, const BattleRecord& rcd) {
    reportGate<pb::EdenDiaCatFightReq, pb::EdenDiaCatFightResp>("cat.diamond.fight", battle, rcd);
}

// Reported like a cat gate, with the difficulty from GateArgs.
void mascot(const Battle& battle, const BattleRecord& rcd) {
    reportGate<pb::TibboMusouFightReq, pb::TibboMusouFightResp>("activity.pumo.fight", battle, rcd);
}

// Names the stage where the gates name a difficulty, so it builds its own request and calls
// reportCats directly.
void catLab(const Battle& battle, const BattleRecord& rcd) {
    pb::CatLabsFightReq req;
    req.set_stageid(battle.args->stage);
    reportCats<pb::CatLabsFightResp>("cat.libfight.fight", req, battle, rcd);
}

void duel(const Battle& battle, const BattleRecord& rcd) {
    // Stored in the arguments because the screen receives them as its data. Nothing is sent, as
    // the server has already decided the duel.
    battle.args->of<DuelArgs>().winner = rcd.result.winner;
    ixo.game->loadUI(BATTLE_PVP_WIN, {.data = battle.args,
                                      .roleList = rcd.preview,
                                      .type = battle.type,
                                      .result = rcd.result,
                                      .onComplete = wayBackOf(battle)});
}

// The record isn't needed: names, series and contributions were put into the arguments when the
// server answered.
void guildWar(const Battle& battle, const BattleRecord&) {
    ixo.game->loadUI(
        BATTLE_GUILD_PVP_RESULT,
        {.data = battle.args, .onComplete = [battle](Controller&) { battle.wayBack(); }});
}

void hunt(const Battle& battle, const BattleRecord&) {
    auto& args = battle.args->of<HuntArgs>();
    // Needs the reply that enter::hunt stored. The reference stays valid because the arguments own
    // the message.
    const pb::EdenHuntFightResp& resp = *args.resp;
    syncPets(resp.pet_list());
    if (resp.has_eden_hunt()) ixo.user->hunt.data = parseHunting(resp.eden_hunt());
    if (resp.win() == 1) {
        ixo.game->loadUI(hunting::HUNTING_RESULT,
                         {args.resp, args.gains, battle.args->stage, wayBackOf(battle)});
        ixo.evt->post(HUNTING_UPLEVEL);
    } else {
        // A lost hunt shows the leader from the reply but no resources.
        showDefeat(battle, {.leader = leaderOf(resp)});
    }
    // The hook goes before the held notification is passed on, and after the result screen is
    // loaded, so that the level-up follows the result.
    ixo.center->pushes.setLevelupHook({});
    // The exchange empties the slot, so the same level-up can't be announced twice. It is null
    // when no level was gained.
    if (const auto levelUp = std::exchange(args.levelupEvent, nullptr))
        ixo.center->pushes.onLeaderLevelUpNotify(*levelUp);
}

void mineAttack(const Battle& battle, const BattleRecord&) {
    const auto& args = battle.args->of<MineArgs>();
    // The outcome comes from the arguments, where mineFought stored it along with the gains.
    if (!args.win) return showDefeat(battle);
    showMine(battle, {.rsync = args.rsync, .ob_num = args.ob_num});
}

void group(const Battle& battle, const BattleRecord&) {
    const auto show = [](bool win) { ixo.game->loadUI(groupbattle::GROUP_BATTLE_RESULT, {win}); };
    // A victory shows at once. Any other outcome, a missing winner included, counts as a defeat.
    if (battle.args->of<GroupArgs>().formresult == combat::Winner::SIDE_1) return show(true);
    // The delay runs on the current scene's timer, and `show` is captured by value because it
    // fires after this call has ended.
    engine::director().scene()->once(GROUP_DEFEAT_DELAY, [show] { show(false); });
}

// For battles that aren't reported and have no result screen.
void nothing(const Battle& battle, const BattleRecord&) { battle.wayBack(); }

}  // namespace game::battle::settle
