/*
 * Shows the boss of the current wedding with its life and damage ranking, and sends the player
 * into the fight. Each opening empties the screen and fetches the boss; the reply fills boss_,
 * fought_ and atHome_ and hands the boss's life to the damage manager. Blows reported later redraw
 * the bar from that manager. Before a fight obstacle() is asked, and the life is fetched once more
 * when the battle is about to start.
 */
#include "app/module/social/marriage/boss/BossController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/challenge/WorldBossRules.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/BossParsing.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/heroes/team/Scene.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "app/services/social/MarriageDamageManager.h"
#include "engine/draw/Sprite.h"
#include "net/Nets.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

namespace {

/// Only the stages of the world bosses have a level in their id.
std::string titleOf(int64_t stage) {
    // If the prefix were 70000, stage 70012 would give number 12 and stage 312 no title.
    if (stage < WORLD_BOSS_STAGE_PREFIX) return "";
    return ixo.text("worldboss.boss_number", stage % WORLD_BOSS_STAGE_PREFIX);
}

bool isAtHome(const WorldBoss& boss) {
    const double now = ixo.time->now();
    // Both ends are excluded: for a boss from 100 to 200, it is away at exactly 100 and at exactly
    // 200.
    return double(boss.begin_time.seconds) < now && now < double(boss.end_time.seconds);
}

/// The boss may have fallen, or the church closed, while the player was lining up.
void startIfAlive(const std::shared_ptr<team::Scene>& formation) {
    // Holding the formation by shared pointer keeps it alive until the reply about the boss's life
    // has come.
    const auto giveUp = [formation](TextName why) {
        ixo.game->showTip(ixo.text(why));
        formation->close();
    };
    if (!record().room) return giveUp("marriage.church_closed");
    ixo.mddmg->fetch([formation, giveUp](const BossAttr& life) {
        life.boss_curhp > 0 ? formation->startBattle() : giveUp("marriage.boss_gone");
    });
}

}  // namespace

void BossController::viewDidLoad() {
    BossScreen::viewDidLoad();
    view().get<Sprite>("backdrop").setPicture("View/Marriage/boss.jpg");
    // A world boss floats; this one stands there with the cake in his hands.
    ex::set(view().get("boss"), op().scale(0.65).pos(203, 76));
    view().click("btn_chest", [this] {
        // Until the reply has filled boss_ there is no stage to show rewards for, and the button
        // does nothing.
        if (boss_) ixo.game->openUI(MARRIAGE_BOSS_CHEST, {boss_->boss_stage_id});
    });
}

void BossController::init() {
    // Kept from an earlier opening, the screen may show the boss of another wedding.
    boss_.reset();
    showBoss({}, "marriage.boss_last_blow_earns");
    showStanding({}, 0);
    common::write(view(), "lab_title", "");
    fetch();
}

void BossController::onEnter() {
    ixo.evt->regist(this, MARRIAGE_BOSS_DAMAGE,
                    [this](const WeddingBossStruck& hit) { onDamage(hit.blow); });
    ixo.evt->regist(this, MARRIAGE_BOSS_DEAD,
                    [] { ixo.game->showTip(ixo.text("marriage.boss_is_down")); });
    onChurchClosed(*this, [this] { close(); });
}

void BossController::onBtnCloseClick() {
    // Counterpart of enable() in onFetched().
    ixo.mddmg->disable();
    popSelf(false);
}

void BossController::onBtnHelpClick() {
    if (boss_) ixo.game->openUI(common::MARRIAGE_BOSS_RULER, {boss_->boss_stage_id});
}

void BossController::fetch() {
    pb::WeddingBossGetReq req;
    req.set_roomid(record().getCurrRoomId());
    nets.ask("marriage.boss.fetch", req,
             [self = shared(this)](const pb::WeddingBossGetResp& resp) { self->onFetched(resp); });
}

void BossController::onFetched(const pb::WeddingBossGetResp& resp) {
    // Leaves everything as it was: after init() boss_ is still empty, and fight() answers that the
    // boss is not at home.
    if (!resp.has_bossdata()) return;
    // A reference into boss_, good until boss_ is filled or reset again.
    const WorldBoss& boss = boss_.emplace(parseWorldBossInfo(resp.bossdata()));
    const DamageRanking ranking = parseWorldBossRankInfo(resp.wbrank());
    const auto own = std::ranges::find(ranking.list, ixo.user->role.username,
                                       [](const auto& entry) { return entry.role.username; });
    // Whoever stands in the ranking has fought; only then may the entry found be read for its
    // damage.
    fought_ = own != ranking.list.end();
    atHome_ = isAtHome(boss);

    showBoss(boss, "marriage.boss_last_blow_earns");
    showStanding(ranking, fought_ ? own->damage : 0);
    view().get("btn_battle").setBright(!fought_);
    common::write(view(), "lab_title", titleOf(boss.boss_stage_id));
    ixo.mddmg->sync(boss.boss_attr);
    if (atHome_ && boss.boss_attr.boss_curhp > 0) ixo.mddmg->enable();
}

void BossController::onDamage(const BossBlow& blow) {
    // The bar takes its figures from the manager; the blow itself only supplies the message.
    showLife({ixo.mddmg->curhp, ixo.mddmg->maxhp}, 0.2, ixo.mddmg->getPercent());
    ixo.game->showTip(ex::literal(blow.nickname) + ixo.text("marriage.boss_damage", blow.damage));
}

TextName BossController::obstacle() const {
    // This test comes first, since before a fetch the other values say nothing about this boss. If
    // the boss is dead and the player has fought too, he is told of the death. An empty name means
    // that nothing stands in the way.
    if (!boss_ || !atHome_) return "worldboss.not_at_home";
    if (ixo.mddmg->getPercent() <= 0) return "marriage.boss_gone";
    if (fought_) return "marriage.boss_already_fought";
    return {};
}

void BossController::fight() {
    if (const TextName why = obstacle()) return ixo.game->showTip(ixo.text(why));
    // From here on boss_ is filled, as obstacle() has seen to it. The battle is of its own type
    // but uses the line-up of the world boss, and it carries the id of the church.
    ixo.game->openUI(team::TEAM, {.type = BattleType::MARRIAGE_BOSS,
                                  .args = {.stage = boss_->boss_stage_id,
                                           .formation = BattleType::WORLD_BOSS,
                                           .mode = WeddingBossArgs{record().getCurrRoomId()}},
                                  .onBattle = startIfAlive});
}

}  // namespace game::marriage
