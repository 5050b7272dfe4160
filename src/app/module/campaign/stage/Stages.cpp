#include "app/module/campaign/stage/Stages.h"

#include "app/Registry.h"
#include "app/config/battle/FightStars.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/campaign/stage/Sweep.h"
#include "app/module/common/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/town/main/Options.h"
#include "engine/ui/CheckBox.h"

namespace game::campaign {

namespace {

void offerStamina() {
    if (ixo.user->items.hasExchangePowerItem()) {
        ixo.game->openUI(common::EXCHANGE_POWER);
        return;
    }
    ixo.game->confirm(ixo.text("common.ask_buy_stamina"),
                      [] { ixo.game->openUI(town::MAIN_BUY_POWER); });
}

SweepPlan sweepOf(const StageRow& stage, int runs, std::optional<int> passesLeft) {
    return planSweep({.vip = ixo.user->role.vip_level,
                      .level = ixo.user->leader.level,
                      .stamina = ixo.user->role.phypower.val,
                      .cost = stage.Stamina,
                      .passed = ixo.user->pve.passedTimes(stage.Stage_ID) > 0,
                      .stars = ixo.user->pve.getStarCount(stage.Stage_ID),
                      .passesLeft = passesLeft},
                     runs);
}

}  // namespace

void showStars(const engine::Node& holder, int stars, const std::string& prefix) {
    for (int star = 1; star <= ALL_STARS; ++star)
        holder.get<engine::CheckBox>(prefix + std::to_string(star)).setSelected(star <= stars);
}

std::vector<IconData> possibleDrops(const StageRow& stage) {
    std::vector<IconData> icons;
    for (const ItemCount& drop : stage.Show_Drop) icons.push_back(iconOf(drop.id));
    return icons;
}

bool mayFight(const StageRow& stage) { return ixo.user->role.phypower.val >= stage.Stamina; }

void prepareBattle(const StageRow& stage, CampaignArgs args) {
    if (!mayFight(stage)) return offerStamina();
    ixo.game->openUI(team::TEAM, {.type = BattleType::PVE,
                                  .args = {.stage = stage.Stage_ID, .mode = std::move(args)}});
}

bool maySweep(const StageRow& stage, int runs, std::optional<int> passesLeft) {
    return sweepOf(stage, runs, passesLeft).obstacle == SweepObstacle::NONE;
}

void trySweep(const StageRow& stage, SweepOrder order) {
    const bool isRuin = order.passesLeft.has_value();
    const SweepPlan plan = sweepOf(stage, order.runs, order.passesLeft);
    switch (plan.obstacle) {
        case SweepObstacle::RANK:
            return ixo.game->showTip(
                ixo.text(isRuin ? "campaign.sweep_three_from" : "campaign.sweep_ten_from"));
        case SweepObstacle::NEVER_PASSED:
            return ixo.game->showTip(ixo.text("campaign.win_once_first"));
        case SweepObstacle::NO_PASS_LEFT:
            return order.noPassLeft();
        case SweepObstacle::STARS:
            return ixo.game->showTip(ixo.text("campaign.win_five_stars_first"));
        case SweepObstacle::STAMINA:
            return offerStamina();
        case SweepObstacle::NONE:
            return sweep(stage.Stage_ID, plan.runs,
                         {.task = order.task,
                          .onRetry = std::move(order.retry),
                          .retryStr = ixo.text("battle.fight_again_times", order.runs),
                          .isRuin = isRuin});
    }
}

}  // namespace game::campaign
