/*
 * Finds its nodes by name in the view and writes the state of the battle to them. It keeps only
 * what the nodes cannot tell: the drop counts, the combo time that is left and the queue of
 * notices. startComboTime puts up the countdown, updateComboTime runs it down, and stopComboTime
 * takes it away.
 */
#include "app/module/battle/hud/BattleHud.h"

#include <algorithm>
#include <cmath>

#include "app/components/figures/BattleEffectFactory.h"
#include "app/extension/Ex.h"
#include "app/module/battle/drops/BattleBoxes.h"
#include "app/module/common/controls/NewsLine.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/draw/Progress.h"
#include "engine/scene/Director.h"
#include "engine/text/DigitStrip.h"

namespace game::battle {

using namespace engine;

namespace {

// Maps life to the marker's place along the bar: 0 percent gives -190, 50 gives -47.5 and 100
// gives 95.
double markerX(double percent) { return -190 + 285 * percent / 100; }

}  // namespace

void BattleHud::updateTime(double secondsLeft) const {
    view_.get<DigitStrip>("timerLabel").setText(getMinTime(secondsLeft));
}

void BattleHud::showRound(const std::string& label) const {
    view_.get<DigitStrip>("roundLabel").setText(label);
}

// ---- Drops

DigitStrip& BattleHud::coinLabel() const { return view_.get<DigitStrip>("coinLabel"); }

DigitStrip& BattleHud::chestLabel() const { return view_.get<DigitStrip>("chestLabel"); }

void BattleHud::getDrop(int kind) {
    constexpr int COINS_IN_A_BAG = 100;
    // A coin box adds 100 to the money, and a box of another kind adds one chest: two coin boxes
    // and a gem box show 200 and 1.
    if (kind == COIN_BOX)
        coinLabel().setText(std::to_string(dropMoney_ += COINS_IN_A_BAG));
    else
        chestLabel().setText(std::to_string(++dropBoxNum_));
}

// ---- The boss

void BattleHud::checkBossBattle(const BattleRoleList& roleList) const {
    Node& node = view_.get("boss");
    const BattleBaseRole* boss = roleList.checkBoss(node);
    // The same node serves round after round, so whatever still runs on it ends before its
    // visibility is set.
    node.stopActions();
    node.setVisible(boss);
    if (!boss) return;
    node.get<Sprite>("boss_hp_border")
        .setPicture(UI_PATH + std::string("Battle/battle_bossType_") +
                    std::to_string(boss->data().showBossHpBar) + ".png");
    node.get<Sprite>("bossIcon")
        .setPicture(HEAD_PATH + std::to_string(boss->data().look()) + ".png");
}

void BattleHud::updateBossHp(double percent) const {
    constexpr double SLIVER = 2;
    // A boss who still lives keeps a visible rest: 0.5 percent is drawn as 2, while zero or less
    // empties the bar.
    percent = percent > 0 ? std::max(percent, SLIVER) : 0;
    Node &front = view_.get("bossHpBar"), &trail = view_.get("bossHpTrail"),
         &marker = view_.get("bossHpPoint");
    // A second hit may come within BAR_TIME; without this the old and the new action would pull
    // the bar to different lengths.
    for (Node* moving : {&front, &trail, &marker}) moving->stopActions();
    front.run(act::progressTo(BAR_TIME, percent));
    // The trail sets out when the front bar has arrived, so the life just lost stays visible for a
    // moment.
    trail.run(act::sequence(act::delay(BAR_TIME), act::progressTo(BAR_TIME, percent)));
    marker.run(act::moveTo(BAR_TIME, {markerX(percent), marker.position().y}));
}

// ---- The chain of combos

void BattleHud::startComboTime(double seconds) {
    // Only one countdown may show, so a new one replaces the old.
    stopComboTime();
    const auto effect = BattleEffectFactory::createEffect(view_, {.path = "Effect/View/Battle/",
                                                                  .file = "battle_combo_count",
                                                                  .pos = {view_.width() / 2, 142},
                                                                  .autoRem = true});
    // The node tree owns the effect and its label. The weak pointers let either go first, and each
    // use has to lock them.
    comboEffect_ = effect;
    comboCoolTimeLabel_ = ex::cmlabel(op().name("comboCoolTime")
                                          .path(FONT_PATH)
                                          .file("num_battle_combo_count.png")
                                          .width(15)
                                          .height(22)
                                          .scale(0.7)
                                          .anchor(CENTER)
                                          .pos(20, 0)
                                          .to(*effect));
    comboCoolTime_ = seconds;
    // Passing zero writes the first text at once without taking any time.
    updateComboTime(0);
}

void BattleHud::stopComboTime() {
    if (const NodePtr effect = std::exchange(comboEffect_, {}).lock()) effect->remove();
}

void BattleHud::updateComboTime(double seconds) {
    const auto label = comboCoolTimeLabel_.lock();
    if (!label) return;
    comboCoolTime_ -= seconds;
    // With the label gone, later updates return at the lock above.
    if (comboCoolTime_ <= 0) return label->remove();  // the flame burns down
    // Rounding once, before the digits are split, keeps the carry right: 3.456 becomes 346 and
    // shows as 3:46, and 2.999 shows as 3:00.
    const long hundredths = std::lround(comboCoolTime_ * 100);
    label->setText(std::to_string(hundredths / 100) + ":" + std::to_string(hundredths / 10 % 10) +
                   std::to_string(hundredths % 10));
}

// ---- Notices

void BattleHud::showTip(std::string text) {
    tipsQueue_.push_back(std::move(text));
    // A size of one means that nothing was showing before. Otherwise the notice waits until the
    // one ahead of it calls `next`.
    if (tipsQueue_.size() == 1) showTipInQueue();
}

void BattleHud::showTipInQueue() {
    // The notice stays at the front while it shows, which is how showTip knows that the line is
    // busy. The callback holds `this`, so the hud must outlive its running notices.
    const auto next = [this] {
        tipsQueue_.pop_front();
        if (!tipsQueue_.empty()) showTipInQueue();
    };
    const auto line = common::newsLine(tipsQueue_.front());
    ex::set(*line,
            op().name("notice").opacity(0).pos(view_.width() / 2, view_.height() - 60).to(view_))
        .run(act::sequence(act::moveBy(0.2, {0, 5}), act::fadeIn(0.2), act::moveBy(2, {0, 5}),
                           act::moveBy(1, {0, 10}), act::fadeOut(1), act::call(next),
                           act::removeSelf()));
}

}  // namespace game::battle
