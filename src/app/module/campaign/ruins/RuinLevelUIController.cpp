/*
 * Shows one ruin as a list of stages with the details of the chosen one, and starts its fights,
 * sweeps, resets and the claim of its chest. init settles the ruin and the first stage to show,
 * then onStageSynced builds the list from the player's records and redraws the rest. The same
 * method runs again on both sync events and after a login. The choice is kept as an index, shown_,
 * through which the actions find their stage, so it must fit the list.
 */
#include "app/module/campaign/ruins/RuinLevelUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/config/battle/FightStars.h"
#include "app/config/campaign/SweepRules.h"
#include "app/config/table/Tables.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/module/campaign/ruins/RuinRequests.h"
#include "app/module/campaign/stage/Stages.h"
#include "app/module/campaign/stage/Sweep.h"
#include "app/module/common/Options.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/services/ReminderChecker.h"
#include "engine/ui/Bar.h"
#include "proto/pve.pb.h"

namespace game::campaign {

using namespace engine;

// Looks the record up afresh at each call, so a Level kept in the list still gives current counts.
// Only its available flag stays as it was until onStageSynced builds the list again.
StageRecord RuinLevelUIController::Level::data() const {
    const StageRecord* record = ixo.user->pve.getRuinLevel(row->Stage_ID);
    return record ? *record : StageRecord();
}

// With a limit of 5 and 3 passes today, 2 are left. A count above the limit gives 0, which lets
// callers test for exactly 0.
int RuinLevelUIController::Level::passesLeft() const {
    return std::max(0, ixo.user->pve.ruinPassLimit - data().today_pass_num);
}

std::string RuinLevelUIController::Level::times() const {
    return std::to_string(passesLeft()) + "/" + std::to_string(ixo.user->pve.ruinPassLimit);
}

// ---- coming and going --------------------------------------------------------------------------

void RuinLevelUIController::viewDidLoad() {
    view().click("ui.btn_close", [this] { popSelf(false); });
    view().click("ui.btn_battle", [this] { battle(); });
    view().click("ui.btn_reset", [this] { askForRestTimes(); });
    view().click("ui.btn_sweep_once", [this] { sweep(1); });
    view().click("ui.btn_sweep_ten", [this] { sweep(MOST_RUIN_SWEEPS); });
    view().click("ui.btn_chest", [this] {
        ixo.game->openUI(
            common::CHEST,
            {.title = ixo.text("campaign.ruin_chest"),
             .drop = ruin_->PHASE_REWARD.reward,
             .onOpen = weakly(this, [this](Controller& chest) { claimChest(chest); })});
    });
    levels_ = &common::listIn<Level>(view().get("levels"),
                                     {.layout = "View/Pve/RuinLevelCell.csb", .gap = 0});
    levels_->fill = [this](View& cell, const Level& level, int index) {
        fillCell(cell, level, index);
    };
    levels_->tapped = [this](const Level& level, int index) {
        if (level.available) showLevel(index);
    };
}

void RuinLevelUIController::init() {
    const RuinLevelOptions& wanted = arguments(PVE_RUIN_LEVEL);
    ruin_ = ixo.data->find<Fortress_YijiRow>(wanted.id);
    if (!ruin_) return nextFrame("close", [this] { close(); });
    view().get<Label>("lab_title").setText(ixo.string(ruin_->NAME));
    const std::vector<int64_t>& stages = ruin_->STAGE_LIST;
    auto first = std::ranges::find(stages, wanted.stage);
    // Reached when the wanted stage isn't in this ruin. The search stops before the last stage, so
    // that one is the fallback when all earlier ones are passed. Of stages 11, 12 and 13 with only
    // 11 passed it picks 12; with all passed it picks 13. The list must hold at least one stage.
    if (first == stages.end())  // the furthest that is open
        first = std::find_if(stages.begin(), stages.end() - 1,
                             [](int64_t id) { return !ixo.user->pve.isRuinLevelPassed(id); });
    shown_ = int(first - stages.begin());
    // Needs ruin_ and shown_ to be set, as it builds the list from the one and shows the stage at
    // the other.
    onStageSynced();
}

void RuinLevelUIController::onEnter() {
    ixo.evt->regist(this, PVE_RUIN_STAGE_SYNCED, [this] { onStageSynced(); });
    ixo.evt->regist(this, PVE_RUINS_SYNCED, [this] { onStageSynced(); });
}

// ---- what it shows -----------------------------------------------------------------------------

void RuinLevelUIController::onStageSynced() {
    // A sync or a login can also arrive while no ruin has been found, for init closes the screen
    // only on the next frame.
    if (!ruin_) return;
    std::vector<Level> levels;
    for (const int64_t id : ruin_->STAGE_LIST) {
        // The current stage isn't in the list yet, so back() is the one before it. The first stage
        // is open from the start; the third opens once the second has been passed at least once,
        // on whatever day.
        const bool available = levels.empty() || levels.back().data().pass_num > 0;
        levels.push_back({&ixo.data->get<Stage_YijiRow>(id), available});
    }
    levels_->update(std::move(levels));
    // Forced, because the index is the same as before while the records behind it may have
    // changed.
    showLevel(shown_, true);
    showChest();
}

void RuinLevelUIController::fillCell(View& cell, const Level& level, int index) const {
    common::CharIcon& icon = common::charIconIn(
        cell.get("icon"),
        {.data = iconOf(level.row->Boss_Image.character), .showJob = false, .hideQua = true});
    icon.select(index == shown_).setGray(!level.available);
    cell.get<Label>("times").setText(level.times());
}

void RuinLevelUIController::showLevel(int index, bool force) {
    if (index == shown_ && !force) return;
    shown_ = index;
    // fillCell marks the cell whose index equals shown_, so the list is redrawn after shown_ has
    // changed; otherwise the mark would stay on the old stage.
    levels_->redraw();
    const Level& level = showingLevel();
    const int stars = level.data().star;
    view().get<Label>("ui.lab_name").setText(ixo.string(level.row->Stage_Name));
    view().get<Label>("ui.lab_des").setText(ixo.string(level.row->Describe));
    view().get<Label>("ui.lab_tp").setText(std::to_string(level.row->Stamina));
    view().get<Label>("ui.lab_times").setText(level.times());
    showStars(view().get("ui.stars"), stars);
    view().get("ui.img_got").setVisible(stars >= ALL_STARS);
    const common::RewardGridOptions row{.scale = 0.8, .align = LEFT_CENTER};
    common::rewardsIn(view().get("drops"), possibleDrops(*level.row), row);
    common::rewardsIn(view().get("extra_drops"), iconsOf(level.row->First_Reward), row);
    showBoss(level.row->Boss_Image.character);
    // The two tests exclude each other, so either the fight or the reset is on offer. battle()
    // tests the passes again, since the count may have moved on since this was drawn.
    view().get("ui.btn_battle").setVisible(level.passesLeft() > 0);
    view().get("ui.btn_reset").setVisible(level.passesLeft() == 0);
}

void RuinLevelUIController::showBoss(int64_t character) {
    constexpr double SCALE = 0.6;
    Node& holder = view().get("ui.card");
    // Cleared before the test below, so that a stage without a character doesn't keep the card of
    // the one shown before.
    holder.removeChildren();
    if (!character) return;
    const auto card = make<common::CharacterCard>(
        common::CharacterCardOptions{.id = character, .left = 725, .fill = true});
    // The negative horizontal scale mirrors the card, while its size stays at 0.6 both ways.
    ex::set(*card, op().anchor(RIGHT_BOTTOM).scaleX(-SCALE).scaleY(SCALE).to(holder));
}

void RuinLevelUIController::showChest() {
    const int stars = calStarCount(), needed = ruin_->PHASE_REWARD.star;
    const bool taken = ixo.user->pve.isRuinRewardGot(ruin_->ID);
    view()
        .get<Label>("ui.lab_star_reward")
        .setText(std::to_string(stars) + "/" + std::to_string(needed));
    // 9 stars of 15 needed fill 60 percent. A chest that needs none counts as full, which also
    // avoids a division by zero.
    view().get<Bar>("ui.pcs.bar").setPercent(needed ? 100.0 * stars / needed : 100);
    Node& chest = view().get("ui.btn_chest");
    ex::gray(chest, taken);
    ReminderRender::of(chest).check(checker::checkRuinPhaseReward(taken, stars, needed));
}

bool RuinLevelUIController::isNextLevelAvailable() const {
    const std::vector<Level>& levels = levels_->items();
    // The bound is tested first, so the last stage answers false without reading past the end.
    return shown_ + 1 < std::ssize(levels) && levels[size_t(shown_ + 1)].available;
}

int RuinLevelUIController::calStarCount() const {
    const RuinRecord* record = ixo.user->pve.getRuin(ruin_->ID);
    return record ? record->stars() : 0;
}

// ---- what the player does ----------------------------------------------------------------------

void RuinLevelUIController::battle() {
    const Level& level = showingLevel();
    // Locked stages can't be tapped in the list, but init shows whichever stage the opener wanted,
    // so the lock has to be tested here too. The ruin itself must also have a record.
    if (!level.available || !ixo.user->pve.getRuin(ruin_->ID))
        return ixo.game->showTip(ixo.text("common.not_open_yet"));
    if (level.passesLeft() == 0) return askForRestTimes();
    const int64_t next = isNextLevelAvailable() ? level.row->Stage_ID : 0;
    prepareBattle(*level.row, {.ruin = CampaignArgs::Ruin{ruin_->ID, next}});
}

void RuinLevelUIController::sweep(int runs) {
    const Level& level = showingLevel();
    // A retry runs this method again with the same number of runs. It asks for the shown stage and
    // its remaining passes anew, so it follows the player's choice at that time.
    trySweep(*level.row, {.runs = runs,
                          .task = arguments(PVE_RUIN_LEVEL).task,
                          .retry = weakly(this, [this, runs] { sweep(runs); }),
                          .passesLeft = level.passesLeft(),
                          .noPassLeft = [this] { askForRestTimes(); }});
}

void RuinLevelUIController::askForRestTimes() {
    const int64_t stage = showingLevel().row->Stage_ID;
    const int resets = showingLevel().data().today_reset_num;
    // With a limit of 2, a stage reset 0 or 1 times today leads to the price dialog, and one reset
    // twice to the notice that none is left.
    if (resets >= ixo.user->pve.ruinResetLimit) {
        ixo.game->openUI(PVE_NO_RESET);
        return;
    }
    // The callback holds the stage's id by value, so the answer applies to the stage that was
    // asked about, whichever is shown by then.
    ixo.game->openUI(PVE_RESET, {.reset = resets, .cb = [stage](bool confirmed) {
                                     if (confirmed) resetRuinStage(stage);
                                 }});
}

void RuinLevelUIController::claimChest(Controller& chest) {
    const int64_t id = ruin_->ID;
    // The chest's dialog can be opened at any star count, so whether it may be claimed is decided
    // here, before a request is sent.
    if (ixo.user->pve.isRuinRewardGot(id) || calStarCount() < ruin_->PHASE_REWARD.star)
        return ixo.game->showTip(ixo.text("campaign.chest_needs_stars"));
    pb::PVERewardReq req;
    req.set_id(id);
    const std::function<void()> closeChest = weakly(&chest, [&chest] { chest.close(); });
    sendRequest("pve.reward", req, {.rewards = true},
                [self = shared(this), id, closeChest](const pb::PVERewardResp&) {
                    // Recorded before showChest, which reads this mark to grey the chest and to
                    // settle its reminder.
                    ixo.user->pve.setRuinRewardGot(id);
                    closeChest();
                    self->showChest();
                });
}

Controller::GuideButton RuinLevelUIController::getGuideButton(std::string_view name) {
    if (name != "fight_btn") return {};
    return {&view(), &view().get("ui.btn_battle")};
}

}  // namespace game::campaign
