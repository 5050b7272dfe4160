/*
 * Shows a campaign stage with its stars, possible drops and boss, and leads to the fight or to a
 * sweep. Everything starts from stage(), which looks up the row anew from the opener's arguments
 * at each call, so no row is stored here. The boss variant runs the same init and adds the first
 * reward with its marks.
 */
#include "app/module/campaign/stage/LevelUIController.h"

#include "app/Registry.h"
#include "app/config/battle/FightStars.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/SweepRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/stage/Stages.h"
#include "app/module/campaign/stage/Sweep.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/text/Label.h"

namespace game::campaign {

using namespace engine;

const StageRow& LevelUIController::stage() const {
    // Static because a reference to it is returned. An unknown stage thus needs no null test; init
    // sees its empty Stage_ID and leaves title and stamina blank.
    static const StageRow NONE;
    const StageRow* row = findStage(*ixo.data, arguments(PVE_LEVEL).stage);
    return row ? *row : NONE;
}

void LevelUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    view().click("btn_sweep_once", [this] { sweep(1); });
    view().click("btn_sweep_ten", [this] { sweep(MOST_SWEEPS); });
    view().click("btn_battle",
                 [this] { prepareBattle(stage(), {.turnBack = arguments(PVE_LEVEL).turnBack}); });
}

void LevelUIController::init() {
    const StageRow& row = stage();
    view().get<Label>("lab_title").setText(row.Stage_ID ? ixo.string(row.Stage_Name) : "");
    view().get<Label>("lab_tp").setText(row.Stage_ID ? std::to_string(row.Stamina) : "");
    showOverview();
    showStars(view().get("centerPanel.content.stars"), ixo.user->pve.getStarCount(row.Stage_ID));
    common::rewardsIn(view().get("table"), possibleDrops(row), {.least = 5});
}

void LevelUIController::showOverview() {
    const StageRow& row = stage();
    // Without a map number the picture from the layout stays.
    if (row.Map)
        view()
            .get<Sprite>("spr_overview_bg")
            .setPicture("View/Pve/pve_level_bg_" + std::to_string(row.Map) + ".jpg");
    if (!row.Boss_Image.character) return;
    const auto card =
        make<common::CharacterCard>(common::CharacterCardOptions{.id = row.Boss_Image.character});
    Node& holder = view().get("nod_overview_ct");
    // The card sits inside the scaled holder, so the frame's size is converted to the holder's
    // units. At a scale of 0.5, a frame 300 wide becomes 600 for the card.
    card->autoFocus(view().get("nod_overview").size() * (1 / holder.scaleX()));
    holder.removeChildren();
    holder.add(card);
}

void LevelUIController::sweep(int runs) {
    trySweep(stage(), {.runs = runs,
                       .task = arguments(PVE_LEVEL).task,
                       .retry = weakly(this, [this, runs] { sweep(runs); })});
}

Controller::GuideButton LevelUIController::getGuideButton(std::string_view name) {
    if (name != "fight_btn") return {};
    return {&view(), &view().get("btn_battle")};
}

void BossLevelUIController::init() {
    // The base fills the shared part of the view; only the first reward and the marks are added
    // here.
    LevelUIController::init();
    common::rewardsIn(view().get("firsttable"), iconsOf(stage().First_Reward), {.scale = 0.85});
    // Both marks hang on the full star count, so a boss beaten with fewer stars shows neither.
    const bool perfect = ixo.user->pve.getStarCount(stage().Stage_ID) >= ALL_STARS;
    view().get("img_perfect").setVisible(perfect);
    view().get("img_first_got").setVisible(perfect);
}

}  // namespace game::campaign
