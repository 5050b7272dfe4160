/*
 * Helpers shared by the stage screens: star boxes, drop icons and the way into a fight.
 * prepareBattle compares the player's stamina with the stage's cost and opens either the team
 * screen or an offer of more stamina.
 */
#include "app/module/campaign/stage/Stages.h"

#include "app/Registry.h"
#include "app/config/battle/FightStars.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/common/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/town/main/Options.h"
#include "engine/ui/CheckBox.h"

namespace game::campaign {

void showStars(const engine::Node& holder, int stars, const std::string& prefix) {
    // Sets every box, not just the lit ones, so a holder used before is corrected: 3 stars light 1
    // to 3 and clear the rest.
    for (int star = 1; star <= ALL_STARS; ++star)
        holder.get<engine::CheckBox>(prefix + std::to_string(star)).setSelected(star <= stars);
}

std::vector<IconData> possibleDrops(const StageRow& stage) {
    std::vector<IconData> icons;
    for (const ItemCount& drop : stage.Show_Drop) icons.push_back(iconOf(drop.id));
    return icons;
}

void offerStamina() {
    // An item to exchange comes first; buying is offered only without one.
    if (ixo.user->items.hasExchangePowerItem()) {
        ixo.game->openUI(common::EXCHANGE_POWER);
        return;
    }
    ixo.game->confirm(ixo.text("common.ask_buy_stamina"),
                      [] { ixo.game->openUI(town::MAIN_BUY_POWER); });
}

void prepareBattle(const StageRow& stage, CampaignArgs args) {
    // Having exactly the cost is enough.
    if (ixo.user->role.phypower.val < stage.Stamina) return offerStamina();
    ixo.game->openUI(team::TEAM, {.type = BattleType::PVE,
                                  .args = {.stage = stage.Stage_ID, .mode = std::move(args)}});
}

}  // namespace game::campaign
