/*
 * Lists the damage ranges of a world boss's stage with the reward for each. viewDidLoad builds the
 * list and its cell filler, then init loads the rows for the stage given in the arguments, so it
 * relies on list_ being set already.
 */
#include "app/module/challenge/worldboss/WorldBossChestUIController.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/module/challenge/worldboss/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/text/Label.h"

namespace game::challenge {

void WorldBossChestUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    list_ = &common::listIn<DamageChest>(view().get("list"),
                                         {.layout = "View/Pve/WorldBossChestCell.csb",
                                          .gap = 0,
                                          .slider = "View/PetUI/slider_font.png"});
    list_->fill = [](View& cell, const DamageChest& chest, int) {
        constexpr double GAP = 12;
        const auto [low, high] = chest.damage;
        engine::Label& damage = cell.get<engine::Label>("damage");
        // An upper bound of 0 means open-ended: {500, 1000} reads as a range, {1000, 0} as "from
        // 1000".
        damage.setText(
            ixo.text(high > 0 ? "worldboss.damage_between" : "worldboss.damage_from", low, high));
        // The text may reach to 12 units before the first reward slot. With the slot's left edge
        // at 200 and the label at 20, it gets 168.
        common::shrinkTo(damage, cell.get("item_1").boundingBox().x - GAP - damage.position().x);
        common::fillRewardSlots(cell, "item_", iconsOf(chest.reward));
    };
}

void WorldBossChestUIController::init() {
    list_->show(getWorldBossDamageData(*ixo.data, arguments(PVE_WORLD_BOSS_CHEST).stage));
}

}  // namespace game::challenge
