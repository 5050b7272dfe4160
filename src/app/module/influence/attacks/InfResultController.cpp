/*
 * Presents the result of a fight in a fixed sequence: gains and ore are filled in first, then the
 * effect plays, the panel fades in, and the leader's experience grows. After that the screen
 * leaves by itself or by the button, both through finish(). Two flags guard the way out: `lock`
 * holds it while the leader grows, and `finished_` keeps it from being taken twice.
 */
#include "app/module/influence/attacks/InfResultController.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/extension/Ex.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/players/Figure.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "engine/text/Label.h"
#include "proto/sync.pb.h"

namespace game::influence {

using namespace engine;

namespace {

constexpr double FADE = 0.5, FINISH_AFTER = 5;

}  // namespace

void InfResultController::viewDidLoad() {
    initEffect({.show_star = false});
    view().exit("btn_to_step_2", [this] { finish(); });
    // This comes before the leader's part, which is built with the `exp_` that showGains() reads
    // from the rewards.
    showGains();
    showOre();

    if (result().leader) syncLeader(*result().leader);
    leader_.emplace(view(), exp_);
    leader_->showBefore(view().get("lab_lv"));
    common::figureIn(view().get("figure"), ownLook(LEADER));

    playEffect({}, [this] {
        view().get("ui").run(act::fadeIn(FADE));
        after(FADE, [this] { growLeader(); });
    });
}

/// The battle has put them into the records already.
void InfResultController::showGains() {
    int64_t coins = 0;
    std::vector<IconData> items;
    // Both branches are lvalues, so the reference binds without a copy, and the default instance
    // gives an empty list.
    const pb::ResourceSync& sync =
        result().rsync ? *result().rsync : pb::ResourceSync::default_instance();
    for (const pb::ResourceSync::Entry& entry : sync.get_list()) {
        const pb::Item& item = entry.item().item();
        if (item.id() == ITEM_COIN_ID)
            coins = item.num();
        else if (item.id() == ROLE_EXP_ID)
            exp_ = std::clamp<int64_t>(item.num(), 0, INT32_MAX);
        else if (item.id() != ITEM_PHYPOWER_ID && item.num() > 0)
            items.push_back({.id = item.id(), .num = item.num()});
    }
    view().get("coins").setVisible(coins > 0);
    view().get("exp").setVisible(exp_ > 0);
    write(view(), "lab_coin", coins);
    write(view(), "lab_exp", exp_);
    common::rewardsIn(view().get("items"), std::move(items),
                      {.scale = 0.7, .gap = 37, .align = anchor::LEFT_CENTER});
}

void InfResultController::showOre() {
    const int64_t change = result().reward_num, taken = result().ob_num.value_or(0);
    view().get("lab_output").setVisible(result().reward_type == PRODUCTION);
    // A negative change brings its own sign, so only the others get a plus: 66 gives "+66/h", -12
    // gives "-12/h".
    write(view(), "lab_output",
          ixo.text("influence.output_is") + (change >= 0 ? " +" : "") + perHour(double(change)));

    // `ob_num` counts here even when it is 0, while the plunder panel needs more than 0.
    if (result().ob_num || result().reward_type == PLUNDER)
        war().updateMineData(InfluenceData::PLUNDERED);
    Node& plunder = view().get("plunder");
    plunder.setVisible(taken > 0);
    if (result().reward_type == PLUNDER) plunder.setX(view().get("coins").position().x);
    write(plunder, "lab_plunder", "+" + std::to_string(taken));
}

void InfResultController::growLeader() {
    view().get("gains").setVisible(true);
    view().get("btn_to_step_2").setVisible(true);
    scheduleFinish();
    // Without a leader nothing grows, so the way out is open at once.
    lock = result().leader != nullptr;
    if (!lock) return;
    battle::floatExp(view().get("figure"), exp_);
    leader_->play([this](bool last) { leaderReached(last); }, [this] { lock = false; });
}

void InfResultController::leaderReached(bool last) {
    lock = false;
    // The level-up window opens only after the last step. The pending finish is then stopped, so
    // that the screen doesn't leave beneath it, and closing the window starts a new wait.
    if (last && leader_->openLevelUp(weakly(this, [this] { scheduleFinish(); }))) stopActions();
}

void InfResultController::scheduleFinish() {
    after(FINISH_AFTER, [this] { finish(); });
}

void InfResultController::finish() {
    constexpr double RETRY_AFTER = 2;
    // `lock` is tested first, so a call that it turns away doesn't set `finished_`.
    if (lock || std::exchange(finished_, true)) return;
    // This has to precede the retry timer below, which it would otherwise stop as well.
    stopActions();
    ixo.user->leader.clearLevelUpData();
    // The way back begins with a request, which may fail.
    after(RETRY_AFTER, [this] { finished_ = false; });
    // The function is copied first, so it outlives the screen if leaving destroys that.
    if (const auto leave = result().onComplete) leave();
}

}  // namespace game::influence
