/*
 * Shows the shop and the rank rulers in particular states. Shop shots enter the game, hand out the
 * currency that the shop's own row names and then open it, so prices can be paid. Activity shots
 * first move time forward until the wanted kind runs, then pass that activity to the ruler as its
 * options.
 */
#include "app/config/challenge/Boss_Paiming.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/config/table/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/Options.h"
#include "app/module/common/rulers/Options.h"
#include "shots/Shot.h"

using namespace game;
using namespace game::common;

namespace {

class InShop : public Shot {
protected:
    void visit(int type) {
        enterAt(40);
        give(ixo.data->find<Shop_CurrencyRow>(type)->Currency, 1200);
        open(SHOP, {Shop_CurrencyRow::Shop(type)});
        wait(1.5s);
    }
};

class DuringActivity : public Shot {
protected:
    /// Lets the days pass until one of this kind runs.
    ActivityRulerOptions await(int kind) {
        enter();
        // Looks on days 0, 2, 4 and so on up to 88, which makes 45 looks; each skip is followed by
        // a fresh entry before the next one.
        for (int day = 0; day < 90; day += 2) {
            if (const Activity* running = ixo.user->activity.hasActivity(kind)) return {*running};
            skip(48h);
            enterAgain();
        }
        // Fails the shot instead of opening a ruler without an activity.
        throw std::runtime_error("no such activity runs");
    }
};

}  // namespace

SHOT_F(InShop, Shop, arena) { visit(1); }
SHOT_F(InShop, Shop, guild) { visit(3); }
SHOT_F(InShop, Shop, groupBattle) { visit(4); }
SHOT_F(InShop, Shop, marriage) { visit(5); }
SHOT_F(InShop, Shop, towerSold) {
    visit(2);
    tap("items.2");
    tap("Buy.buy");
    wait(1s);
    // Closing the reward uncovers the shop, so the picture shows the row after the purchase.
    ixo.game->closeUI("ShowReward");
    wait(1s);
}
SHOT_F(InShop, Shop, buying) {
    visit(2);
    tap("items.2");
}
SHOT_F(InShop, Shop, unanswered) {
    enter();
    // Set before the shop opens, so that its first request already meets the refusal.
    refuse("shop.fetch");
    open(SHOP);
    tap("btn_confirm");
}

SHOT(WorldBossRankRuler, full) {
    enter();
    open(WORLD_BOSS_RANK_RULER, {ixo.data->all<Boss_PaimingRow>()[0].Stage_ID});
}
SHOT(WorldBossRankRuler, empty) {
    enter();
    open(WORLD_BOSS_RANK_RULER);
}
SHOT_F(DuringActivity, PayRankRuler, running) { open(PAY_RANK_RULER, await(206)); }
SHOT_F(DuringActivity, PowerRankRuler, running) { open(POWER_RANK_RULER, await(205)); }
SHOT_F(DuringActivity, ScoreRankRuler, running) { open(SCORE_RANK_RULER, await(217)); }
SHOT_F(DuringActivity, TibboShopRuler, running) { open(TIBBO_SHOP_RULER, await(218)); }
