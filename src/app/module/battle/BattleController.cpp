/*
 * Drives a battle from loading to the way out. update loads until the field is ready and then
 * steps the rounds, the units and the fight; a winner reported by the fight goes through decide
 * and resultBattle, and roundWon leads on to the next round or to gameOver. phase_ guards this
 * path: late callbacks and repeated results check it and do nothing if the battle has moved on. In
 * a streamed battle the server's pushes feed the fight and may decide it as well.
 */
#include "app/module/battle/BattleController.h"

#include "app/Registry.h"
#include "app/combat/record/RecordCheck.h"
#include "app/combat/record/Wire.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/battle/FirstFights.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/LayerManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/battle/field/BattleMapEffects.h"
#include "app/module/battle/fighters/Crowd.h"
#include "app/module/battle/flow/Settlements.h"
#include "app/module/battle/hud/BattleFormTeamHandler.h"
#include "app/module/battle/hud/BattleFrameUI.h"
#include "app/services/challenge/GroupBattleService.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"

namespace game::battle {

using namespace engine;
using combat::Winner;

namespace {

/// Seconds for which the field stays as it is after a round has been won.
constexpr double AFTERMATH = 2;

Story& story() { return ixo.trigger->battleStory(); }

/// Whether the player has anything to tap or to wait for above the scene.
bool isAnythingGoingOn() {
    // An open window on one of the layers or a busy connection is enough.
    for (int layer = 0; layer < LayerManager::COUNT; ++layer)
        if (!ixo.layers->layer(layer)->order().empty()) return true;
    return nets.socket.busying();
}

}  // namespace

// ---- Coming and going

void BattleController::viewDidLoad() {
    const BattleOptions& options = arguments(BATTLE);
    // Options without args get empty ones, so that later code can read battle_.args without
    // testing it.
    battle_ = {options.type, options.args ? options.args : std::make_shared<BattleArgs>()};
    hud_.emplace(view());
    try {
        setUp();
    } catch (const std::exception& fault) {
        // Not before the scene has opened, since it may be left at once.
        once(0, [this, reason = std::string(fault.what())] { breakOff(reason); });
        // Neither the music nor the frame updates are started, since the stage and the other
        // members they use may not exist.
        return;
    }
    once(1, [this] { ixo.audio->playBattleMusic(stage_->Stage_ID); });
    view().perFrame([this](double dt) { update(dt); });
}

// The order matters: the leader skills and the switches take the fight, and the loading takes the
// stage, fight, field and parallax, so those must exist first. A throw on the way leaves later
// members unset, which end() and breakOff() allow for.
void BattleController::setUp() {
    const int64_t stage = arguments(BATTLE).stage;
    const BattleKind& kind = kindOf(battle_.type);
    stage_ = findStage(*ixo.data, stage);
    if (!stage_) throw std::runtime_error("no stage " + std::to_string(stage));
    ixo.tracking->tell_enter_battle(stage);

    field_.emplace(*this, battle_.type);
    if (kind.field == BattleKind::SCROLLING && BattleMapEffects::scrolls(stage_->Map))
        field_->ROUND_SIZE = BattleRounds::roundSize();
    ground_ = make<Node>();
    ground_->setName("ground");
    parallax_ = make<Parallax>();
    parallax_->setY(director().centre().y);
    ground_->add(parallax_);
    add(ground_, -1);

    fight_ = kind.setUp(battle_,
                        {.tables = *ixo.data,
                         .dt = FPS,
                         .ctrl = this,
                         .total_time = roundTime(*ixo.data, battle_.type)},
                        *stage_);
    leaderSkills_.emplace(*fight_, roleList_, is(BattleKind::STREAMED));
    initCombos();
    switches_.emplace(view(), battle_, *field_, *fight_);
    addBattleFrameUI(*this);
    // In a replay there is nothing for the player to trigger or collect, so these panes are
    // hidden.
    if (is(BattleKind::REPLAYED))
        for (const char* pane : {"skills", "combo", "nod_coin", "nod_chest"})
            view().get(pane).setVisible(false);
    loading_.emplace(
        BattleLoadingHandler::Parts{*stage_, *fight_, *field_, *parallax_, roleList_, monCache_});
}

void BattleController::onEnter() {
    EventManager& events = *ixo.evt;
    events.regist(this, GUILD_FIGHT_NOTIFY, [this](const std::vector<std::string>& notices) {
        for (const std::string& notice : notices) hud_->showTip(notice);
    });
    events.regist(this, BATTLE_FORMTEAM_EVENT,
                  [this](const GroupBattleMoment& moment) { onFormTeam(moment.notify); });
    // Updates that came in before this screen was listening are taken over after the handler is
    // registered, in the order in which they are handed out.
    for (const pb::P2pBattleUpdateNotify& early : ixo.gbs->takeStream()) onFormTeam(early);
}

// Called once loading is complete, because these handlers use the rounds' and controls' members
// without testing them.
void BattleController::initMessage() {
    const auto on = [this](const auto& event, auto call) { ixo.evt->regist(this, event, call); };
    on(BATTLE_SHAKE_EVENT, [this] { critShake({}, true); });
    on(BATTLE_PAUSE_EVENT, [this] { pauseBattle(false); });
    on(BATTLE_RESUME_EVENT, [this] { resumeBattle(); });
    on(BATTLE_COMBO_EVENT, [this](ComboCue cue) { combos_->handlerNotify(cue); });
    on(BATTLE_CHANGEBTN_EVENT, [this](bool enabled) { switchUIBtn(enabled); });
    on(BATTLE_DROP_EVENT, [this](const Drop& drop) {
        // Drops exist only if the battle was opened with some, and end() discards them again.
        if (drops_) drops_->createDrop(drop);
    });
    on(BATTLE_DROP_GET_EVENT, [this](int kind) { hud_->getDrop(kind); });
    on(BATTLE_SKILL_EVENT,
       [this](const SkillRequest& skill) { leaderSkills_->request(skill.request); });
    on(BATTLE_DRAG_EVENT, [this] { leaderSkills_->endAim(); });
    on(BATTLE_DEAD_EVENT, [this](int skillIndex) { unitFell(skillIndex); });
    on(BATTLE_BOSSHP_EVENT, [this](double percent) { hud_->updateBossHp(percent); });
    on(BATTLE_HP_EVENT,
       [this](const UnitHp& hp) { buttons_->updateHP(hp.skillIndex, hp.percent); });
    on(BATTLE_SLIENT_EVENT,
       [this](const UnitSilence& unit) { buttons_->switchSlient(unit.skillIndex, unit.on); });
}

void BattleController::loadingComplete() {
    // Set before the rounds and the story are started, since the callback given to rounds_ does
    // nothing in another phase.
    phase_ = Phase::ENTERING;
    story().enterBattle(*this);
    rounds_.emplace(*field_, *parallax_, roleList_, monCache_, *stage_, [this] {
        if (phase_ != Phase::ENTERING) return;
        hud_->checkBossBattle(roleList_);
        story().onBattleRoundReady(rounds_->round());
    });
    if (const auto& drop = arguments(BATTLE).drop) drops_.emplace(*field_, *drop, monCache_);
    initControls();
    initMessage();

    // Comes before init_sp_to_ctrl, so that the controls start from the changed value.
    if (FULL_SP_STAGES.holds(stage_->Stage_ID)) fight_->set_sp();
    fight_->init_sp_to_ctrl();
    fight_->update_skill_cd_to_ctrl();
    if (is(BattleKind::SIMULATED)) switches_->checkAuto();
    // Put off so that the story begins after this method has returned and the setting up is
    // finished.
    once(0, [] { story().onBattleBegining(); });
}

void BattleController::onExit() {
    phase_ = Phase::ENDED;
    // The director outlives this screen, so a changed time scale would carry over to the next one.
    director().setTimeScale(1);
    shaker_.dispose();
    roleList_.removeAll();
}

// ---- The frames

void BattleController::update(double dt) {
    try {
        if (phase_ != Phase::LOADING)
            step(dt);
        else if (loading_->update())
            loadingComplete();
    } catch (const std::exception& fault) {
        // A fault after the end is passed on, because breakOff has no second battle to end and
        // would show its message again.
        if (phase_ == Phase::ENDED) throw;
        breakOff(fault.what());
    }
}

void BattleController::step(double dt) {
    if (phase_ == Phase::ENDED) return;
    // A combo's animation holds up the rounds and units. A streamed fight still has to keep pace
    // with the server; a winner that do_frame returns here is not used, as the result arrives
    // through onFormTeam.
    if (combos_->isPlaying()) {
        combos_->update(dt);
        if (is(BattleKind::STREAMED)) fight_->do_frame();
        return;
    }
    // A pause stops the simulated time but not dt, so animations that run on dt go on.
    const double simulated = battle_paused() ? 0 : fight_->get_real_dt();
    hud_->updateComboTime(simulated);
    rounds_->update(dt, simulated);
    roleList_.update(dt);
    if (timeFlag()) spreadCrowd(roleList_, dt);
    if (const Winner winner = fight_->do_frame(); winner != Winner::NONE) decide(winner);
}

void BattleController::entrance() {
    // Late calls from the story can't reopen a battle that is over.
    if (phase_ >= Phase::OVER) return;
    phase_ = Phase::ENTERING;
    rounds_->entrance();
    hud_->updateTime(fight_->total_time());
    hud_->showRound(rounds_->label());
    fight_->next_round();
}

void BattleController::startBattle() {
    if (phase_ != Phase::ENTERING) return;
    if (is(BattleKind::STREAMED)) BattleFormTeamHandler::sendLoaded();
    phase_ = Phase::FIGHTING;
    leaderSkills_->endAim();
    switchUIBtn(pause_ != Pause::CLOCK);
    // While paused the phase is already FIGHTING but the fight isn't run, and a delayed result
    // stays waiting.
    if (battle_paused()) return;
    fight_->run();
    // A result may have arrived while the units were still entering; it is settled as soon as the
    // round starts.
    if (delayResult_ != Winner::NONE) resultBattle(delayResult_);
}

// A guarded shake is dropped while another is running; an unguarded one is started regardless.
void BattleController::critShake(ShakeOptions how, bool guarded) {
    if (guarded && shaking_) return;
    // The flag is cleared before the caller's own callback runs, so that callback can start a
    // guarded shake itself.
    how.done = [this, done = std::move(how.done)] {
        shaking_ = false;
        if (done) done();
    };
    shaker_.shake(ground_, std::move(how));
    shaking_ = true;
}

// ---- Results and the end

void BattleController::decide(Winner winner) {
    // Ensures that a round is settled once, even if the fight goes on reporting its winner in
    // later frames.
    if (phase_ != Phase::FIGHTING) return;
    if (battle_paused())
        delayResult_ = winner;
    else
        resultBattle(winner);
}

void BattleController::resultBattle(Winner winner) {
    // Cleared so that a delayed result can't be applied again when the next round starts.
    delayResult_ = Winner::NONE;
    phase_ = Phase::DECIDED;
    ixo.evt->post(BATTLE_RESULT_EVENT);
    switchUIBtn(false);
    hud_->stopComboTime();
    roleList_.idleAll();
    // One lost round loses the whole battle, with no aftermath to wait for.
    if (winner == Winner::SIDE_2) return gameOver(false);
    if (!rounds_->isLast())
        // The fight takes them off only with the next round, to which the stunned couldn't run.
        roleList_.removeAllBuffs(MY_PART);
    else if (battle_.type == BattleType::CAT_RUN)
        roleList_.fade_flash(ENEMY_PART);
    else
        roleList_.win(MY_PART);
    once(AFTERMATH, [this] { roundWon(); });
}

void BattleController::roundWon() {
    if (phase_ != Phase::DECIDED) return;
    // Tries again while a combo is still playing, since its units must not be removed under it. If
    // the battle ends meanwhile, the phase test above stops the retries.
    if (combos_->isPlaying()) return void(once(0, [this] { roundWon(); }));
    roleList_.clean();
    roleList_.removeByCamp(ENEMY_PART);
    if (rounds_->isLast()) return gameOver(true);
    // Read before next() moves on, because the story is told about the round just won.
    const int won = rounds_->round();
    rounds_->next();
    roleList_.resetFlip();
    story().onBattleRoundOver(won);
}

// Marks the battle as over and tells the story the result; leaving is a separate step, made in
// onEnd.
void BattleController::gameOver(bool won) {
    phase_ = Phase::OVER;
    story().onBattleRoundOver(rounds_->round(), won);
}

// Also reached from breakOff when setUp has failed halfway, hence the tests for the fight and the
// field. It stops the battle but doesn't leave the screen; watchWayOn covers the case that nothing
// else does.
void BattleController::end() {
    phase_ = Phase::ENDED;
    director().setTimeScale(1);
    if (fight_) fight_->stop();
    if (field_) field_->numbers.stop();
    drops_.reset();
    view().clicks().disable();
    view().get("boss").setVisible(false);
    watchWayOn();
}

// The flag isn't needed, as the fight's own record is what gets handed on. The phase test keeps a
// battle from being exited twice.
void BattleController::onEnd(bool) {
    if (phase_ == Phase::ENDED) return;
    end();
    ixo.battle->exit(fight_->get_rcd(), battle_.type, battle_.args);
}

void BattleController::skip() {
    if (phase_ == Phase::ENDED) return;
    combos_->skip();
    // Hidden at once, because the screen may stay up until the exit has been answered.
    roleList_.hideAll();
    onEnd(false);
}

void BattleController::breakOff(const std::string& reason) {
    logError("battle", reason);
    end();
    if (loading_) loading_->closeScreen();
    // This battle was decided before it was shown, so its record can be handed on as the result
    // even though the playback failed.
    if (const auto decided = battle_.args->pvp_rcd) {
        ixo.game->showTip(ixo.text("battle.cannot_show"));
        return ixo.battle->exit(*decided, battle_.type, battle_.args);
    }
    // The callback holds a copy of battle_, so it doesn't need this controller to be alive when
    // the message is closed.
    ixo.game->showMsg(ixo.text("common.sorry_title"), ixo.text("battle.broken_off"),
                      [battle = battle_] { battle.wayBack(); });
}

/// When a request is given up or refused on the way out, nothing else would lead the player away.
/// If the way back fails as well, the town is left.
void BattleController::watchWayOn() {
    constexpr double LOOK = 0.25;
    const double patience = 1 + (is(BattleKind::STREAMED) ? settle::GROUP_DEFEAT_DELAY : 0);
    // Looks every quarter of a second; with a patience of 1 the fourth idle look in a row shows
    // the message, and any activity starts the count again. A group battle gets longer, because
    // its defeat is shown after a delay.
    every(LOOK, [this, patience, idle = 0.0, tried = false]() mutable {
        idle = isAnythingGoingOn() ? 0 : idle + LOOK;
        if (idle < patience) return;
        idle = 0;
        // The first message leads back by the battle's own way; tried is then set, so later ones
        // go to preloadMain.
        const auto leave = [battle = battle_, again = std::exchange(tried, true)] {
            again ? preloadMain() : battle.wayBack();
        };
        ixo.game->showMsg(ixo.text("common.sorry_title"), ixo.text("battle.no_answer"), leave);
    });
}

// ---- The group battle

void BattleController::onFormTeam(const pb::P2pBattleUpdateNotify& push) {
    if (!fight_ || !is(BattleKind::STREAMED) || phase_ == Phase::ENDED) return;
    // A push shows that the stream is going on, so the watch set after a new login is called off.
    stop(streamWatch_);
    try {
        if (push.has_frame()) fight_->do_zdz(combat::parsePvpFrame(push.frame()));
    } catch (const combat::BadRecord& fault) {
        // A frame that can't be read is skipped, but the result in the same push is still looked
        // at below.
        logWarning("battle", fault.what());
    }
    const Winner winner = combat::parsePvpResult(push.result()).winner;
    if (winner == Winner::NONE) return;
    // Kept in the args, which are handed on when the battle is left.
    battle_.args->of<GroupArgs>().formresult = winner;
    // A result during the fight is settled at once and one before it waits for startBattle; once a
    // round is decided, a further result changes nothing here.
    if (phase_ == Phase::FIGHTING)
        resultBattle(winner);
    else if (phase_ < Phase::FIGHTING)
        delayResult_ = winner;
}

/// A stream that doesn't go on after a lost connection has ended without this player.
void BattleController::onLoginSuccess() {
    constexpr double PATIENCE = 10;
    if (!is(BattleKind::STREAMED)) return;
    // A second login restarts the wait instead of adding another watch.
    stop(streamWatch_);
    streamWatch_ = once(PATIENCE, [this] {
        // Stops the battle without a result to hand on; the watch that end() starts then offers
        // the player the way back.
        if (phase_ < Phase::OVER) end();
    });
}

}  // namespace game::battle
