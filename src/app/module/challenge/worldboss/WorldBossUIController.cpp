#include "app/module/challenge/worldboss/WorldBossUIController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/config/BossRules.h"
#include "app/config/FormatText.h"
#include "app/config/MailTemp.h"
#include "app/config/Monster.h"
#include "app/config/Stage.h"
#include "app/events/ChallengeEvents.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Bosses.h"
#include "app/module/challenge/BossCard.h"
#include "app/module/challenge/Options.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/RankRow.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/team/Options.h"
#include "app/module/team/Scene.h"
#include "app/services/WBDamageManager.h"
#include "app/utils/MathUtils.h"
#include "engine/base/Random.h"
#include "engine/base/Weakly.h"
#include "engine/draw/DigitStrip.h"
#include "engine/ui/Bar.h"
#include "net/Nets.h"
#include "proto/challenge.pb.h"
#include "proto/common.pb.h"

namespace game::challenge {

using namespace engine;

namespace {

constexpr const char* FETCH = "worldboss.fetch";
constexpr double RETRY_AFTER = 10;
/// With toasts that last two seconds, no more than two show at a time.
constexpr double TOAST_EVERY = 1;

/// Spreads what all watching clients would ask in one moment.
double someSeconds() { return double(random(0, 10'000)) / 1000; }

/// The same time of day, not before now.
double comingUp(LocalTime time) {
    constexpr double DAY = 86400;
    const double behind = std::max(ixo.time->now() - double(time.seconds), 0.0);
    return double(time.seconds) + DAY * std::ceil(behind / DAY);
}

void fillRankCell(View& cell, const DamageRanking::Entry& entry, int index) {
    constexpr double ROOM = 122;
    common::rankIn(cell.get("rank"), index + 1, {.medal = "View/Pve/pve_worldboss_no_{1}.png"});
    common::charIconIn(cell.get("head"),
                       {.data = {.id = entry.role.snap.image}, .showJob = false, .hideQua = true});
    cell.get<Label>("name").setText(entry.role.snap.nickname);
    cell.get<Label>("damage").setText(ixo.string(400341) + std::to_string(entry.damage));
    for (const char* words : {"name", "damage"}) common::shrinkTo(cell.get(words), ROOM);
    cell.get("own").setVisible(entry.role.username == ixo.user->role.username);
}

/// The boss may have fallen while the player was lining up.
void startIfAlive(const std::shared_ptr<team::Scene>& formation) {
    ixo.wbdmg->fetch([formation](const BossAttr& life) {
        if (life.boss_curhp > 0) return formation->startBattle();
        ixo.game->showTip(400463);
        formation->close();
    });
}

}  // namespace

WorldBossUIController::WorldBossUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_worldboss.png",
                     .show_bg = false,
                     .show_money = false,
                     .show_help = true}) {}

void WorldBossUIController::viewDidLoad() {
    ranking_ = &common::listIn<DamageRanking::Entry>(view().get("list"),
                                                     {.layout = "View/Pve/WorldBossCell.csb",
                                                      .gap = 0,
                                                      .empty = ixo.text("challenge.nobody_yet")});
    ranking_->fill = fillRankCell;
    view().click("btn_battle", [this] { fight(); });
    view().click("btn_expand", [this] { expand(!expanded_); });
    view().click("btn_chest", [this] {
        if (boss_) ixo.game->openUI(PVE_WORLD_BOSS_CHEST, {boss_->boss_stage_id});
    });
    every(1, [this] { tick(); });
    expand(true);
}

void WorldBossUIController::onEnter() {
    ixo.evt->regist(this, WORLDBOSS_DAMAGE, [this](const BossStruck& hit) { onDamage(hit.blow); });
    ixo.evt->regist(this, WORLDBOSS_DEAD, [this] { onDead(); });
}

bool WorldBossUIController::popSelfBySystem() {
    ixo.wbdmg->disable();
    return popSelf();
}

void WorldBossUIController::onBtnHelpClick() {
    if (boss_) ixo.game->openUI(common::WORLD_BOSS_RANK_RULER, {boss_->boss_stage_id});
}

Controller::GuideButton WorldBossUIController::getGuideButton(std::string_view name) {
    if (name == "fight_btn") return {&view(), &view().get("btn_battle")};
    return SubController::getGuideButton(name);
}

// ---- the boss of the day -----------------------------------------------------------------------

void WorldBossUIController::fetch(bool retry) {
    fetchDue_ = ixo.time->now() + RETRY_AFTER;
    const auto fetched = [screen = std::weak_ptr(shared(this))](const pb::WorldBossGetResp& resp) {
        if (const auto self = screen.lock()) self->onFetched(resp);
    };
    retry ? nets.ask(FETCH, fetched, QUIETLY) : nets.ask(FETCH, fetched);
}

void WorldBossUIController::onFetched(const pb::WorldBossGetResp& resp) {
    if (!resp.has_world_boss()) return;
    const WorldBoss boss = parseWorldBossInfo(resp.world_boss());
    boss_ = boss;
    own_ = parseRoleWBInfo(resp.role_wbinfo());
    ixo.wbdmg->sync(boss.boss_attr);

    const double now = ixo.time->now();
    nextBegin_ = comingUp(boss.begin_time);
    nextEnd_ = comingUp(boss.end_time);
    open_ = double(boss.begin_time.seconds) < now && now < double(boss.end_time.seconds);
    if (std::exchange(ended_, false)) notify();
    refresh(parseWorldBossRankInfo(resp.wbrank()));
    if (open_ && boss.boss_attr.boss_curhp > 0) ixo.wbdmg->enable(weakly(this, [this] { tick(); }));
    tick();
}

void WorldBossUIController::refresh(const DamageRanking& ranking) {
    const auto write = [this](const char* label, const std::string& text) {
        view().get<Label>(label).setText(text);
    };
    const MonsterRow* monster = ixo.data->find<MonsterRow>(boss_->boss_id);
    const StageRow* stage = ixo.data->find<StageRow>(boss_->boss_stage_id);
    const MailTempRow* prize = ixo.data->find<MailTempRow>(boss_->boss_stage_id);
    write("lab_name", monster ? ixo.string(monster->NAME_ID) : "");
    write("lab_title",
          formatText(ixo.string(400541), boss_->boss_stage_id % WORLD_BOSS_STAGE_PREFIX));
    showLife(boss_->boss_attr, 0);
    write("lab_damage", std::to_string(own_.total_damage));
    write("lab_rank", ranking.rank > 0 ? std::to_string(ranking.rank) : "-");
    write("lab_times", ixo.string(400377) +
                           formatText("{1}/{2}", own_.challenge_times, own_.max_challenge_times));
    view().get("btn_battle").setBright(own_.challenge_times > 0);
    write("lab_des", stage ? ixo.string(stage->Stage_Name) : "");
    write("lab_kill", prize && !prize->REWARD.empty()
                          ? formatText(ixo.string(100009176), prize->REWARD.front().count)
                          : "");
    showBossCard(view().get("boss"), monster ? monster->C_ID : 0);
    ranking_->show(ranking.list);
}

void WorldBossUIController::showLife(const BossAttr& life, double seconds) {
    view().get<Label>("lab_hp").setText(formatText("{1}/{2}", life.boss_curhp, life.boss_maxhp));
    Bar& bar = view().get<Bar>("hp");
    bar.stopActions();
    if (seconds == 0) return bar.setPercent(life.percent());
    const auto move = [&bar, from = bar.percent(), to = life.percent()](Node&, double progress) {
        bar.setPercent(std::lerp(from, to, progress));
    };
    bar.run(act::tween(seconds, move).ease("sineOut"));
}

void WorldBossUIController::expand(bool expanded) {
    if (std::exchange(expanded_, expanded) == expanded) return;
    const auto run = [this](const char* name, const Action& action) {
        view().get(name).stopActions();
        view().get(name).run(action);
    };
    run("ranking", expanded ? act::moveTo(0.3, {0, 0}).ease("bounceOut")
                            : act::moveTo(0.2, {0, 390}).ease("out:2"));
    run("ranking_bg", act::fadeTo(0.3, expanded ? 255 : 0));
    run("btn_expand", act::rotateTo(0.2, expanded ? 180 : 0).ease("backOut"));
}

// ---- its hours ---------------------------------------------------------------------------------

void WorldBossUIController::tick() {
    const double now = ixo.time->now();
    if (!boss_) {
        if (now >= fetchDue_ && nets.socket.isConnected() && !nets.socket.waits(FETCH)) fetch(true);
        return;
    }
    if (const LocalTime renewal = boss_->next_refresh_time;
        renewal && double(renewal.seconds) <= now) {
        boss_.reset();
        fetchDue_ = now + someSeconds();
    }
    checkWindow();
}

void WorldBossUIController::checkWindow() {
    if (open_ && ixo.wbdmg->getPercent() <= 0) return showState(400463);
    const double left = (open_ ? nextEnd_ : nextBegin_) - ixo.time->now();
    if (left >= 0) return showState(open_ ? 400462 : 400464, left);
    showState(open_ ? 400466 : 400465);
    ended_ = open_;
    boss_.reset();
    fetch();
}

void WorldBossUIController::showState(int64_t text, std::optional<double> left) {
    view().get<Label>("lab_info").setText(ixo.string(text));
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

/// A whole server's blows come here: they share one redraw a frame, and only some get a toast.
void WorldBossUIController::onDamage(const BossBlow& blow) {
    nextFrame("life", [this] { showLife({ixo.wbdmg->curhp, ixo.wbdmg->maxhp}, 0.2); });
    if (ixo.time->now() < nextToast_) return;
    nextToast_ = ixo.time->now() + TOAST_EVERY;
    ixo.game->showTip(ex::plain(blow.nickname) + formatText(ixo.string(400376), blow.damage));
}

void WorldBossUIController::onDead() {
    ixo.game->showTip(400375);
    view().get("countdown").setVisible(false);
    notify();
}

void WorldBossUIController::fight() {
    if (!boss_) return;
    if (!open_) return ixo.game->showTip(400350);
    if (ixo.wbdmg->getPercent() <= 0) return ixo.game->showTip(400351);
    if (own_.challenge_times <= 0) return ixo.game->showTip(400340);
    ixo.game->openUI(team::TEAM, {.type = BattleType::WORLD_BOSS,
                                  .args = {.level = boss_->boss_stage_id, .guid = boss_->boss_guid},
                                  .onBattle = startIfAlive});
}

}  // namespace game::challenge
