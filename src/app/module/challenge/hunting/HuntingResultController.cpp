#include "app/module/challenge/hunting/HuntingResultController.h"

#include "app/Registry.h"
#include "app/components/Character.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/parse/Heroes.h"
#include "app/module/battle/Options.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/base/Weakly.h"
#include "engine/draw/Progress.h"
#include "proto/fights.pb.h"

namespace game::hunting {

using namespace engine;

void HuntingResultController::viewDidLoad() {
    constexpr int NO_STARS = 0;
    constexpr double REBORN_FONT = 20;
    initEffect({.show_star = false});
    const pb::EdenHuntFightResp& resp = *arguments(HUNTING_RESULT).data;
    const ResourceSummary& gains = *arguments(HUNTING_RESULT).gains;
    if (resp.has_leader()) syncLeader(resp.leader());

    const LeaderData& leader = ixo.user->leader;
    gained_ = gains.exp[0];
    growth_ = battle::leaderExpGain(leader, gained_);
    bar().show(growth_.from);
    if (leader.rebornLv() > 0) {  // the text has its own "Lv."
        ex::set(bar().level, op().fontSize(REBORN_FONT).x(bar().level.position().x - 10));
        view().get("txt_lv").setVisible(false);
    }
    view().get<Label>("lab_coin").setText(std::to_string(gains.gets.zcoin));
    view().get<Label>("lab_exp").setText(std::to_string(gained_));
    common::rewardsIn(view().get("items"), iconsOf(gains.gets.items), {.align = LEFT_CENTER});
    loadRole(ownLook(LEADER), -1, view().get("nod_char"),
             {.showBase = true, .autoFit = true, .onlyIdle = true});

    view().click("btn_to_step_2", [this] { finish(); });
    playEffect(NO_STARS, [this] { reveal(); });
}

battle::ExpBar HuntingResultController::bar() const {
    return {view().get<Progress>("char_exp"), view().get<Label>("nod_lv")};
}

void HuntingResultController::reveal() {
    constexpr double FADE = 0.5;
    view().get("step_1.ui").run(act::fadeIn(FADE));
    after(FADE, [this] { growLeader(); });
}

void HuntingResultController::growLeader() {
    constexpr Vec2 CHEST{0, 70};
    view().get("gains").setVisible(true);
    scheduleFinish();
    const Node& figure = view().get("nod_char");
    if (growth_.any())
        ixo.game->showStr(figure.parent(), figure.position() + CHEST,
                          {formatText("+{1} {2}", gained_, ixo.text("common.exp_word"))}, 1.2);
    bar().playGetExpEffect(
        growth_, [this](int level) { leaderReached(level); }, [this] { unlock(); });
}

void HuntingResultController::leaderReached(int level) {
    ixo.audio->playCommon(IxoAudio::LEVEL_UP);
    unlock();
    LeaderData& leader = ixo.user->leader;
    if (level != leader.totalLv()) return;
    const auto levelUp = leader.clearLevelUpData();
    if (!levelUp) return;
    stop(finishing_);
    ixo.game->openUI(battle::BATTLE_LEVEL_UP,
                     {.prevLv = levelUp->prevLv,
                      .curLv = levelUp->curLv,
                      .onClose = weakly(this, [this] { scheduleFinish(); })});
}

void HuntingResultController::unlock() {
    lock = false;
    view().get("btn_to_step_2").setVisible(true);
}

void HuntingResultController::scheduleFinish() {
    constexpr double FINISH_AFTER = 5;
    finishing_ = once(FINISH_AFTER, [this] { finish(); });
}

void HuntingResultController::finish() {
    if (lock || std::exchange(finished_, true)) return;
    ixo.user->leader.clearLevelUpData();
    if (const auto told = arguments(HUNTING_RESULT).onComplete) told();
}

}  // namespace game::hunting
