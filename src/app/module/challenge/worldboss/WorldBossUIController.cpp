/*
 * Runs the world boss's screen on the fetched state and on the life kept by ixo.wbdmg between
 * fetches. onFetched stores the state and works out the next opening and closing; a tick each
 * second turns these into the text and countdown. When the boss's hours begin or end, or its
 * renewal time passes, boss_ is dropped and fetched anew. Code using boss_ must therefore allow
 * for its being empty.
 */
#include "app/module/challenge/worldboss/WorldBossUIController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/config/TimeSpans.h"
#include "app/config/challenge/WorldBossRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/ChallengeEvents.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/model/challenge/BossParsing.h"
#include "app/module/challenge/worldboss/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/heroes/team/Scene.h"
#include "app/services/challenge/WBDamageManager.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/base/Random.h"
#include "engine/base/Weakly.h"
#include "engine/text/DigitStrip.h"
#include "engine/text/Label.h"
#include "net/Nets.h"
#include "proto/challenge.pb.h"
#include "proto/common.pb.h"

namespace game::challenge {

using namespace engine;

namespace {

constexpr const char* FETCH = "worldboss.fetch";
constexpr double RETRY_AFTER = 10;

/// Spreads what all watching clients would ask in one moment.
double someSeconds() { return double(random(0, 10'000)) / 1000; }

/// The same time of day, not before now.
double comingUp(LocalTime time) {
    // A time still ahead gives 0 days behind and stays as it is. One passed by an hour rounds up
    // to one day and moves to tomorrow; one passed by two and a half days moves on by three.
    const double behind = std::max(ixo.time->now() - double(time.seconds), 0.0);
    return double(time.seconds) + double(DAY) * std::ceil(behind / double(DAY));
}

/// The boss may have fallen while the player was lining up.
void startIfAlive(const std::shared_ptr<team::Scene>& formation) {
    // The callback holds the formation by shared pointer, which keeps it alive until the answer
    // arrives.
    ixo.wbdmg->fetch([formation](const BossAttr& life) {
        if (life.boss_curhp > 0) return formation->startBattle();
        ixo.game->showTip(ixo.text("worldboss.is_down"));
        formation->close();
    });
}

}  // namespace

WorldBossUIController::WorldBossUIController()
    : BossScreen("View/Common/txt/common_txt_navi_worldboss.png") {}

void WorldBossUIController::viewDidLoad() {
    // Goes first, since the base builds the ranking that later refreshes fill.
    BossScreen::viewDidLoad();
    view().click("btn_chest", [this] {
        if (boss_) ixo.game->openUI(PVE_WORLD_BOSS_CHEST, {boss_->boss_stage_id});
    });
    every(1, [this] { tick(); });
}

void WorldBossUIController::onEnter() {
    ixo.evt->regist(this, WORLDBOSS_DAMAGE, [this](const BossStruck& hit) { onDamage(hit.blow); });
    ixo.evt->regist(this, WORLDBOSS_DEAD, [this] { onDead(); });
}

// Both the close button and the system's back action come through here, so the damage manager is
// disabled either way.
bool WorldBossUIController::leave() {
    ixo.wbdmg->disable();
    return popSelf();
}

void WorldBossUIController::onBtnHelpClick() {
    if (boss_) ixo.game->openUI(common::WORLD_BOSS_RANK_RULER, {boss_->boss_stage_id});
}

// ---- the boss of the day -----------------------------------------------------------------------

void WorldBossUIController::fetch(bool retry) {
    // Set before asking, so that the ticks leave this request ten seconds before they try again.
    fetchDue_ = ixo.time->now() + RETRY_AFTER;
    // Holds the screen weakly: an answer that comes after it is gone is dropped, and the lock
    // keeps it alive while the answer is handled.
    const auto fetched = [screen = std::weak_ptr(shared(this))](const pb::WorldBossGetResp& resp) {
        if (const auto self = screen.lock()) self->onFetched(resp);
    };
    retry ? nets.ask(FETCH, fetched, QUIETLY) : nets.ask(FETCH, fetched);
}

void WorldBossUIController::onFetched(const pb::WorldBossGetResp& resp) {
    // Without a boss in the answer the state stays as it was; if boss_ is empty, tick() asks again
    // once fetchDue_ has passed.
    if (!resp.has_world_boss()) return;
    const WorldBoss boss = parseWorldBossInfo(resp.world_boss());
    boss_ = boss;
    own_ = parseRoleWBInfo(resp.role_wbinfo());
    // Comes before the tick below, because checkWindow() and fight() read the life from the
    // manager, not from boss_.
    ixo.wbdmg->sync(boss.boss_attr);

    const double now = ixo.time->now();
    nextBegin_ = comingUp(boss.begin_time);
    nextEnd_ = comingUp(boss.end_time);
    // Uses the fetched times themselves, not the next ones: after today's closing, nextEnd_
    // already lies on a later day. Both ends are exclusive, so at the exact opening second the
    // countdown still shows 0.
    open_ = double(boss.begin_time.seconds) < now && now < double(boss.end_time.seconds);
    // The exchange clears the flag, so each closing seen by checkWindow() is reported once, after
    // the next boss has arrived.
    if (std::exchange(ended_, false)) notify();
    refresh(parseWorldBossRankInfo(resp.wbrank()));
    if (open_ && boss.boss_attr.boss_curhp > 0) ixo.wbdmg->enable(weakly(this, [this] { tick(); }));
    tick();
}

// Needs boss_ to be set; onFetched() fills it just before.
void WorldBossUIController::refresh(const DamageRanking& ranking) {
    showBoss(*boss_, "worldboss.last_blow_earns");
    showStanding(ranking, own_.total_damage);
    common::write(
        view(), "lab_title",
        ixo.text("worldboss.boss_number", boss_->boss_stage_id % WORLD_BOSS_STAGE_PREFIX));
    common::write(view(), "lab_times",
                  ixo.text("worldboss.fights_left") +
                      formatText("{1}/{2}", own_.challenge_times, own_.max_challenge_times));
    // The dimmed button can still be tapped, so fight() checks the count again and explains the
    // refusal.
    view().get("btn_battle").setBright(own_.challenge_times > 0);
}

// ---- its hours ---------------------------------------------------------------------------------

void WorldBossUIController::tick() {
    const double now = ixo.time->now();
    if (!boss_) {
        // While no boss is known, asks only when the delay is over, the socket is connected and no
        // earlier request is pending.
        if (now >= fetchDue_ && nets.socket.isConnected() && !nets.socket.waits(FETCH)) fetch(true);
        return;
    }
    if (const LocalTime renewal = boss_->next_refresh_time;
        renewal && double(renewal.seconds) <= now) {
        boss_.reset();
        // The random delay of up to ten seconds keeps clients from all asking at the moment of
        // renewal. Later ticks wait in the branch above until then.
        fetchDue_ = now + someSeconds();
    }
    checkWindow();
}

// A fallen boss takes precedence over the countdown. Otherwise the time left runs to the closing
// if the window is open, or to the opening if not; 0 still counts as left, and only below it is a
// new state fetched.
void WorldBossUIController::checkWindow() {
    if (open_ && ixo.wbdmg->getPercent() <= 0) return showState("worldboss.is_down");
    const double left = (open_ ? nextEnd_ : nextBegin_) - ixo.time->now();
    if (left >= 0) return showState(open_ ? "worldboss.leaves_in" : "worldboss.wakes_in", left);
    showState(open_ ? "worldboss.has_gone_home" : "worldboss.is_waking");
    // True only when the window closes, not when it opens, so an opening isn't reported as an end.
    ended_ = open_;
    boss_.reset();
    fetch();
}

void WorldBossUIController::showState(TextName text, std::optional<double> left) {
    view().get<Label>("lab_info").setText(ixo.text(text));
    DigitStrip& countdown = view().get<DigitStrip>("countdown");
    countdown.setVisible(left.has_value());
    if (left) countdown.setText(formatTimeStamp(*left));
}

void WorldBossUIController::notify() {
    once(someSeconds(), [] {
        nets.ask(
            "worldboss.active", [](const pb::Result&) {}, QUIETLY);
    });
}

// ---- the fight ---------------------------------------------------------------------------------

/// A whole server's blows come here: they share one movement of the bar a frame.
void WorldBossUIController::onDamage(const BossBlow& blow) {
    // Reads the life when the frame comes, not when the blow does, so later blows of the same
    // frame are included.
    nextFrame("life", [this] { showLife({ixo.wbdmg->curhp, ixo.wbdmg->maxhp}, 0.2); });
    ixo.game->showTip(ex::plain(blow.nickname) + ixo.text("worldboss.deals_damage", blow.damage));
}

void WorldBossUIController::onDead() {
    ixo.game->showTip(ixo.text("worldboss.just_fell"));
    view().get("countdown").setVisible(false);
    notify();
}

// Each check has its own message, from the boss's hours to the player's remaining fights. The boss
// can still fall while the team is chosen, so startIfAlive asks for its life again before the
// battle starts.
void WorldBossUIController::fight() {
    if (!boss_) return;
    if (!open_) return ixo.game->showTip(ixo.text("worldboss.not_at_home"));
    if (ixo.wbdmg->getPercent() <= 0) return ixo.game->showTip(ixo.text("worldboss.already_down"));
    if (own_.challenge_times <= 0)
        return ixo.game->showTip(ixo.text("common.no_fights_left_bosses_competition"));
    ixo.game->openUI(team::TEAM, {.type = BattleType::WORLD_BOSS,
                                  .args = {.stage = boss_->boss_stage_id,
                                           .mode = WorldBossArgs{boss_->boss_guid}},
                                  .onBattle = startIfAlive});
}

}  // namespace game::challenge
