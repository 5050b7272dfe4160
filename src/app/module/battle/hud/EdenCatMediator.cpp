/*
 * Once a second compares the fight's damage with the total on show, and turns any growth into
 * boxes and a higher reward counter. In a cat run it also moves the progress bar and brings
 * released units onto the stage every frame. When the result arrives, a last count catches up with
 * the damage and stops both timers.
 */
#include "app/module/battle/hud/EdenCatMediator.h"

#include "app/Registry.h"
#include "app/combat/StoryHooks.h"
#include "app/config/challenge/EdenRules.h"
#include "app/events/EventManager.h"
#include "app/module/battle/BattleController.h"
#include "engine/draw/Progress.h"
#include "engine/text/DigitStrip.h"

namespace game::battle {

EdenCatMediator::EdenCatMediator(BattleController& scene)
    : scene_(scene), boxes_(scene.field(), scene.roleList()) {}

bool EdenCatMediator::isCatRun() const { return scene_.battle().type == BattleType::CAT_RUN; }

void EdenCatMediator::init() {
    view().get("catNode").setVisible(isCatRun());
    total_ = BattleNumFactory::showComboTotal(view().get("dmgTextNode"), {});
}

void EdenCatMediator::onEnter() {
    // The final count runs from the view's timer, not inside the event's own dispatch.
    ixo.evt->regist(&view(), BATTLE_RESULT_EVENT,
                    [this] { view().once(0, [this] { finalCount(); }); });
    ticks_ = view().every(1, [this] { tick(); });
    if (isCatRun()) runUpdates_ = view().perFrame([this](double dt) { updateRun(dt); });
}

// ---- Damage and its reward

bool EdenCatMediator::checkDamage() {
    // The fight reports a running total, so only the difference is added: 500 on show and 800
    // reported give 300 more.
    const int64_t more = int64_t(scene_.core_fight().get_total_hit(1)) - total_->hitValue();
    if (more <= 0) return false;
    total_->showDamage(double(more));
    view().get("dmgTitle").setVisible(true);
    return true;
}

std::optional<int64_t> EdenCatMediator::reward() const {
    const auto* gate = std::get_if<GateArgs>(&scene_.battle().args->mode);
    // Without a gate there is no reward to work out, and callers then leave the counters alone.
    if (!gate || !gate->id) return {};
    return catReward(*ixo.data, gate->id, total_->hitValue());
}

void EdenCatMediator::showReward(int64_t reward) const {
    const BattleHud& hud = scene_.hud();
    (scene_.battle().type == BattleType::CAT_COIN ? hud.coinLabel() : hud.chestLabel())
        .setText(std::to_string(reward));
}

void EdenCatMediator::tick() {
    if (!checkDamage()) return;
    const std::optional<int64_t> worth = reward();
    if (!worth) return;
    if (isCatRun()) return collectFood(*worth);
    boxes_.addBox(scene_.battle().type == BattleType::CAT_COIN ? COIN_BOX : GEM_BOX);
    // New damage has already dropped a box, but the boxes are gathered only when the reward itself
    // has grown.
    if (*worth <= counter_) return;
    showReward(counter_ = *worth);
    boxes_.getBox();
}

// One box falls for each unit of food, so a rise from 3 to 5 drops two. They lie until a later
// tick brings damage but no more food; then they are gathered and the counter catches up.
void EdenCatMediator::collectFood(int64_t food) {
    if (food > counter_) {
        for (; counter_ < food; ++counter_) boxes_.addBox(FINE_BOX);
        boxesWait_ = true;
    } else if (std::exchange(boxesWait_, false)) {
        boxes_.getBox();
        showReward(counter_);
    }
}

void EdenCatMediator::finalCount() {
    // Takes in the damage done since the last tick; the reward is then written directly, with no
    // boxes.
    checkDamage();
    if (const std::optional<int64_t> worth = reward()) showReward(*worth);
    view().stop(ticks_);
    view().stop(runUpdates_);
}

// ---- The cat run

void EdenCatMediator::updateRun(double dt) {
    constexpr double RUN_TIME = 60;
    // The bar moves only while the clock runs, and stops at its end: 15 seconds give 25 percent.
    // Units are released below either way.
    if (scene_.timeFlag()) {
        runTime_ = std::min(runTime_ + dt, RUN_TIME);
        auto& bar = view().get<engine::Progress>("bar");
        bar.setPercent(runTime_ / RUN_TIME * 100);
        view().get("cat").setX(bar.width() * runTime_ / RUN_TIME);
    }

    combat::CatRun* run = scene_.core_fight().simulation()->catRun();
    if (!run) return;
    for (combat::Unit* unit : run->update().released) {
        // A unit without a figure on the field is still reported to the story. A figure gets its
        // place before it flashes and joins the list.
        if (const RolePtr role = scene_.field().roleOf(unit->g_guid())) {
            role->setPosition(scene_.field().toStage(unit->position()));
            role->show_flash();
            scene_.roleList().add(role, POSITION_NUM + unit->slot());
        }
        combat::StoryHooks::add_one_unit(*unit);
    }
}

}  // namespace game::battle
