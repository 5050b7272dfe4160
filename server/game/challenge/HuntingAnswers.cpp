// The hunting ladder, which starts again each Monday, and its shop.
#include <algorithm>

#include "app/combat/Setups.h"
#include "app/combat/record/Wire.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/challenge/HuntingRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ModeShop.h"
#include "app/model/challenge/HuntingData.h"
#include "proto/fights.pb.h"
#include "proto/hunting.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

namespace combat = game::combat;
using game::BattleType;
using game::HuntingData;
using game::Stage_LeyuanRow;

// Hands out the role's saved hunt itself and not a copy, so whatever the other functions write
// through it is kept. The level and the resets are filled in when they were not set yet.
pb::EdenHunt& huntOf(Role& role) {
    pb::EdenHunt& hunt = *role.data().mutable_eden_hunt();
    if (!hunt.has_cur_level()) hunt.set_cur_level(1);
    if (!hunt.has_manual_reset_times()) hunt.set_manual_reset_times(game::HUNTING_RESETS_A_WEEK);
    hunt.set_max_manual_reset_times(game::HUNTING_RESETS_A_WEEK);
    return hunt;
}

// Entering a level clears its count of fights, so each level starts with the full number. The
// record can only rise, so it outlasts the way back to level 1.
void goToLevel(Role& role, int64_t level) {
    const auto top = int64_t(role.tables().all<Stage_LeyuanRow>().size());
    pb::EdenHunt& hunt = huntOf(role);
    hunt.set_cur_level(level);
    hunt.set_today_cur_level_calngtms(0);
    // Passing the last level leads one beyond the table, but the record stops at its end: with 50
    // rows, passing 50 sets the level to 51 and the record to 50.
    hunt.set_history_max_level(std::max(hunt.history_max_level(), std::min(level, top)));
}

void beginDay(Role& role) {
    // Looked up as const, since mutable access would create a hunt for somebody who has none.
    if (!std::as_const(role).data().has_eden_hunt()) return;
    huntOf(role).set_today_cur_level_calngtms(0);
    // On other days the climb goes on from the same level, with its fights given back.
    if (Weekday(role.world.clock.calendar().weekday) != Weekday::MONDAY) return;
    goToLevel(role, 1);
    huntOf(role).set_manual_reset_times(game::HUNTING_RESETS_A_WEEK);
}

/// Gives what the ladder shows for the current level, and climbs to the next.
void passLevel(Role& role, Trade& trade) {
    const int level = int(huntOf(role).cur_level());
    const Stage_LeyuanRow* stage = game::huntingLevel(role.tables(), level);
    require(stage, "There is no such level.");
    trade.give(stage->Show_Drop);
    goToLevel(role, level + 1);
}

pb::EdenHuntInfoGetResp fetch(Role& role) {
    pb::EdenHuntInfoGetResp resp;
    *resp.mutable_eden_hunt() = huntOf(role);
    return resp;
}

pb::BattleRecord fightOn(const Role& role, const Stage_LeyuanRow& stage) {
    const game::Tables& tables = role.tables();
    const auto fight = combat::create_role_list_group_pve(
        {.tables = tables, .total_time = game::roundTime(tables, BattleType::HUNTING)},
        teamOf(role), stage);
    combat::playToEnd(*fight);
    return combat::toMessage(fight->get_rcd());
}

void beforeFight(Role& role, int64_t stage) {
    // This hook sees the stages of other modes too and lets them pass.
    if (!role.tables().find<Stage_LeyuanRow>(stage)) return;
    const pb::EdenHunt& hunt = huntOf(role);
    const Stage_LeyuanRow* current = game::huntingLevel(role.tables(), int(hunt.cur_level()));
    require(current && current->Stage_ID == stage, "This is not your level.");
    require(hunt.today_cur_level_calngtms() < HuntingData::getChalleneMax(),
            "No fights are left today.");
}

/// Fought as soon as it is asked for; so midnight can only come before it.
pb::EdenHuntFightResp fight(Role& role, const pb::EdenHuntFightReq& req) {
    // Needed although beforeFight follows, because that returns without complaint for a stage
    // outside this table.
    require(role.tables().find<Stage_LeyuanRow>(req.stage_id()), "This is not your level.");
    endPreparedFight(role, req.stage_id());
    beforeFight(role, req.stage_id());
    pb::EdenHunt& hunt = huntOf(role);
    const Stage_LeyuanRow* stage = game::huntingLevel(role.tables(), int(hunt.cur_level()));
    // Counted before the outcome is known, so a defeat uses up a fight. A win clears the count
    // when passLevel goes on to the next level.
    hunt.set_today_cur_level_calngtms(hunt.today_cur_level_calngtms() + 1);

    pb::EdenHuntFightResp resp;
    *resp.mutable_rcd() = fightOn(role, *stage);
    resp.set_win(isWon(resp.rcd()));
    if (resp.win()) {
        Trade trade(role, resp);
        // The stage pointer stays on the beaten level, so the experience below is still that
        // level's.
        passLevel(role, trade);
        *resp.mutable_pet_list() = trainParty(role, trade, BattleType::PVE, stage->Hero_Exp);
        reportSlain(role, resp.rcd());
        *resp.mutable_leader() = role.data().leader();
    }
    *resp.mutable_eden_hunt() = huntOf(role);
    return resp;
}

/// From shortly before next Monday on.
bool isWeekOver(const World& world) {
    return Weekday(world.clock.calendar().weekday) == Weekday::SUNDAY &&
           world.clock.today(DAY) - world.now() <= game::HUNTING_LAST_FIGHT_BEFORE;
}

/// It leads back to the first level and gives all its fights, as the new week does for nothing.
pb::EdenHuntResetResp reset(Role& role) {
    pb::EdenHunt& hunt = huntOf(role);
    require(hunt.manual_reset_times() > 0, "No resets are left this week.");
    // Level 1 with a fight used can be reset, level 1 with none can't, so nobody pays for no
    // change.
    require(hunt.cur_level() > 1 || hunt.today_cur_level_calngtms() > 0,
            "This hunt has only just begun. There is nothing to reset.");
    require(!isWeekOver(role.world), "The new week will reset the hunt in a moment.");
    pb::EdenHuntResetResp resp;
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, game::HUNTING_RESET_DIAMOND);
    hunt.set_manual_reset_times(hunt.manual_reset_times() - 1);
    goToLevel(role, 1);
    *resp.mutable_eden_hunt() = hunt;
    return resp;
}

// Passes levels without fighting. Each gives its drop through passLevel, as a win does, but the
// heroes get no experience. From level 3 with a last of 6 it passes 3, 4 and 5 and stands on 6.
pb::EdenHuntSweepResp sweep(Role& role) {
    const pb::EdenHunt& hunt = huntOf(role);
    // The record holds copies, so the offer stays fixed while passLevel moves the hunt. The loop
    // sees each move, because hunt refers to the saved one.
    const HuntingData record{
        {.cur_level = int(hunt.cur_level()), .history_max_level = int(hunt.history_max_level())}};
    const std::optional<HuntingData::Sweep> offer = record.getSweepData();
    require(offer.has_value(), "There is nothing to sweep.");
    pb::EdenHuntSweepResp resp;
    Trade trade(role, resp);
    while (hunt.cur_level() < offer->last) passLevel(role, trade);
    *resp.mutable_eden_hunt() = hunt;
    return resp;
}

// ---- The shop

pb::Item itemOf(const game::ItemCount& amount) {
    auto item = withId<pb::Item>(amount.id);
    item.set_num(amount.count);
    return item;
}

pb::EdenHuntShopGetResp fetchShop(const Role& role) {
    pb::EdenHuntShopGetResp resp;
    for (const game::Leyuan_ShopRow& row : role.tables().all<game::Leyuan_ShopRow>()) {
        pb::EdenHuntShopGetResp::Goods& goods = *resp.add_shop();
        goods.set_idx(row.Index);
        *goods.mutable_item() = itemOf({row.Item, row.Number});
        for (const game::ItemCount& cost : row.Price) *goods.add_cost_items() = itemOf(cost);
    }
    return resp;
}

pb::EdenHuntShopBuyResp buy(Role& role, const pb::EdenHuntShopBuyReq& req) {
    constexpr int64_t MOST = 1'000'000;
    const auto& row = rowOf<game::Leyuan_ShopRow>(role.tables(), req.idx());
    // The lower bound matters as much as the upper: a negative number would turn the price into a
    // gain. The upper one keeps the products below small.
    require(req.num() >= 1 && req.num() <= MOST, "You can't buy that many.");
    pb::EdenHuntShopBuyResp resp;
    Trade trade(role, resp);
    // A row with several prices takes all of them. At 30 a piece, 4 pieces cost 120.
    for (const game::ItemCount& cost : row.Price) trade.take(cost.id, cost.count * req.num());
    trade.give(row.Item, row.Number * req.num());
    return resp;
}

const Answers huntingAnswers{
    {"hunting.get", fetch},   {"hunting.fight", fight},        {"hunting.reset", reset},
    {"hunting.sweep", sweep}, {"hunting.shop.get", fetchShop}, {"hunting.shop.buy", buy},
};

// Login goes through huntOf, so that a new player's hunt exists before he opens the ladder.
const Hooks huntingHooks{
    BeforeFight{beforeFight},
    OnLogin{[](Role& role, pb::LoginResp&) { huntOf(role); }},
    OnNewDay{beginDay},
};

}  // namespace

}  // namespace server
