/*
 * Draws a unit's life bar, made once and hidden until a change shows it, and a cast bar with its
 * glow, which are made for each cast. A unit with `showBossHpBar` gets no life bar: `hpNode_`
 * stays null, and `fall` hides the node from `setBossNode` instead. A cast is under way as long as
 * `singNode_` is set, so the cast's two nodes are set and cleared together.
 */
#include "app/module/battle/fighters/RoleBars.h"

#include "app/components/figures/BattleEffectFactory.h"
#include "app/extension/Ex.h"
#include "engine/draw/Progress.h"

namespace game::battle {

using namespace engine;

namespace {

constexpr int BAR_Z = 10, GLOW_Z = 3;
constexpr double HP_ABOVE = 20, CAST_ABOVE = 40;
constexpr double MOVES = 0.2, STAYS = 2;
constexpr Color FRIEND{126, 232, 104}, FOE{255, 104, 88};

NodePtr addGroove(Node& role, const char* name, double height) {
    const NodePtr node = ex::node(op().name(name).y(height).z(BAR_Z).to(role));
    ex::sprite(op().img("View/Battle/battle_hpBg.png").to(node));
    return node;
}

std::shared_ptr<Progress> addBar(Node& groove, const char* picture, double percent,
                                 Color color = {}) {
    const auto bar = make<Progress>(UI_PATH + std::string(picture));
    bar->setAnchor(anchor::CENTER);
    bar->setPercent(percent);
    bar->setColor(color);
    groove.add(bar);
    return bar;
}

}  // namespace

// `Zoom` counts in thousandths: a box 200 high with a `Zoom` of 1500 gives a height of 300.
RoleBars::RoleBars(Node& role, const UnitRow& data)
    : role_(role), height_(data.Bounding_Box.height * data.Zoom / 1000) {
    if (data.showBossHpBar) return;
    hpNode_ = addGroove(role, "hpNode", height_ + HP_ABOVE);
    hpNode_->setVisible(false);
    hpBar_ = addBar(*hpNode_, "Battle/battle_hpBar1.png", data.comming_hp / data.HP * 100,
                    data.round == combat::PLAYERS_GROUP ? FRIEND : FOE);
    hpBar_->setName("hpBar");
}

void RoleBars::showHp(double percent) {
    if (!hpNode_) return;
    // Drops the hide that an earlier change has pending, which would otherwise take the bar away
    // too soon.
    hpNode_->stopActions();
    hpBar_->stopActions();
    hpNode_->setVisible(true);
    // The bar moves for 0.2 seconds and stays for 2, so it goes after 2.2.
    hpNode_->run(act::sequence(act::delay(MOVES + STAYS), act::hide()));
    hpBar_->run(act::progressTo(MOVES, percent));
}

void RoleBars::hideHp() {
    if (hpNode_) hpNode_->setVisible(false);
}

void RoleBars::fall() {
    // The delay lets the bar's last move play to its end. If the boss node is gone or was never
    // set, nothing happens.
    if (const NodePtr node = hpNode_ ? hpNode_ : bossNode_.lock())
        node->run(act::sequence(act::delay(MOVES), act::hide()));
}

void RoleBars::startCast(double seconds, Facing flip, std::function<void()> full) {
    // Ends a cast that is still under way; its nodes would otherwise stay on the unit once the
    // members point to new ones.
    stopCast();
    singNode_ = addGroove(role_, "singBar", height_ + CAST_ABOVE);
    addBar(*singNode_, "Battle/battle_sing_progress.png", 0)
        ->run(act::sequence(act::progressTo(seconds, 100), act::call(std::move(full))));

    singEft_ = ex::node(op().z(GLOW_Z).to(role_));
    // A plain pointer, because the callback belongs to an effect on this very node: an owning one
    // would let the glow keep itself alive.
    const auto keepGlowing = [glow = singEft_.get(), flip] {
        BattleEffectFactory::createEffect(
            *glow, {.file = "effect_sing", .index = "_2_Add", .flip = flip, .loop = true});
    };
    BattleEffectFactory::createEffect(*singEft_, {.file = "effect_sing",
                                                  .index = "_1_Add",
                                                  .flip = flip,
                                                  .autoRem = true,
                                                  .callBack = keepGlowing});
}

void RoleBars::stopCast() {
    if (!isCasting()) return;
    // `singNode_` is cleared before its node is removed, so `isCasting` is already false for
    // whatever the removal sets off.
    std::exchange(singNode_, {})->remove();
    std::exchange(singEft_, {})->remove();
}

}  // namespace game::battle
