/*
 * Plays the result of a won hunt in a fixed order: the opening effect, a fade-in of the loot, then
 * the growth of the leader's experience. A timer or the button ends the screen, and both go
 * through finish, which acts once and not while the screen is locked.
 */
#include "app/module/challenge/hunting/HuntingResultController.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/extension/Ex.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/base/Weakly.h"
#include "proto/fights.pb.h"

namespace game::hunting {

using namespace engine;

void HuntingResultController::viewDidLoad() {
    constexpr int NO_STARS = 0;
    const ResultOptions& result = arguments(HUNTING_RESULT);
    // Both pointers are followed below without another test.
    require(result.data && result.gains);
    initEffect({.show_star = false});
    const pb::EdenHuntFightResp& resp = *result.data;
    const ResourceSummary& gains = *result.gains;
    // The gains were applied before the screen opened, but the leader in the answer was not, so it
    // is applied here, ahead of the growth display and the figure.
    if (resp.has_leader()) syncLeader(resp.leader());

    gained_ = gains.exp[0];
    leader_.emplace(view(), gained_);
    leader_->showBefore(view().get("txt_lv"));
    view().get<Label>("lab_coin").setText(std::to_string(gains.gets.zcoin));
    view().get<Label>("lab_exp").setText(std::to_string(gained_));
    common::rewardsIn(view().get("items"), iconsOf(gains.gets.items), {.align = LEFT_CENTER});
    loadRole(ownLook(LEADER), Facing::RIGHT, view().get("nod_char"),
             {.showBase = true, .autoFit = true, .onlyIdle = true});

    view().exit("btn_to_step_2", [this] { finish(); });
    playEffect(NO_STARS, [this] { reveal(); });
}

void HuntingResultController::reveal() {
    constexpr double FADE = 0.5;
    view().get("step_1.ui").run(act::fadeIn(FADE));
    after(FADE, [this] { growLeader(); });
}

void HuntingResultController::growLeader() {
    view().get("gains").setVisible(true);
    scheduleFinish();
    battle::floatExp(view().get("nod_char"), gained_, 1.2);
    leader_->play([this](bool last) { leaderReached(last); }, [this] { unlock(); });
}

void HuntingResultController::leaderReached(bool last) {
    unlock();
    // While the pop-up for a new level is open the timer stands still; closing it starts a full
    // five seconds again.
    if (last && leader_->openLevelUp(weakly(this, [this] { scheduleFinish(); }))) stop(finishing_);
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
    // The lock is tested first, so a call that it turns away doesn't set finished_ and a later one
    // can still end the screen.
    if (lock || std::exchange(finished_, true)) return;
    ixo.user->leader.clearLevelUpData();
    // A copy is called, so the function outlives the screen's arguments if the call closes the
    // screen.
    if (const auto told = arguments(HUNTING_RESULT).onComplete) told();
}

}  // namespace game::hunting
