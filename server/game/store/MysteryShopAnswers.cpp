// The mystery shop comes to players who are online and have paid before; the others are offered the
// gift for the first recharge.
#include <algorithm>

#include "app/config/goods/DropRules.h"
#include "app/config/store/Spshop.h"
#include "proto/vip.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/social/Mail.h"
#include "server/game/store/MysteryShop.h"

namespace server {

namespace {

using game::Spshop_GoodRow;
using game::Spshop_RuleRow;

/// The diamonds recharged in the last seven days, or in the seven before.
int64_t rechargedInWeek(const Role& role, int weeksAgo) {
    int64_t diamonds = 0;
    // Whole weeks by integer division: a recharge 3 days old falls in week 0, one 10 days old in
    // week 1, and one exactly 7 days old already in week 1.
    for (const pb::Recharge::Record& record : role.data().recharge().records())
        if ((role.now() - record.time()) / WEEK == weeksAgo) diamonds += record.diamond();
    return diamonds;
}

/// See ShopCondition.
int64_t figureOf(const Role& role, char letter) {
    switch (letter) {
        case 'd':
            return role.data().vip_info().vip_level();
        case 'e':
            return role.level();
        case 'f':
            return role.data().wealth().diamond();
        case 'g':
            return rechargedInWeek(role, 0);
        case 'h':
            return rechargedInWeek(role, 1);
        // An unknown letter adds nothing to the sum in fits.
        default:
            return 0;
    }
}

// Every condition must hold, and each one tests the sum of its letters' figures: with g at 300 and
// h at 200, a condition on both tests 500. A rule without conditions fits everybody.
bool fits(const Role& role, const Spshop_RuleRow& rule) {
    return std::ranges::all_of(rule.Rule, [&](const game::ShopCondition& condition) {
        int64_t sum = 0;
        for (const char letter : condition.figures) sum += figureOf(role, letter);
        return condition.range.holds(sum);
    });
}

// The offer last opened, even if its time is up, so callers compare stop_time themselves. Null
// when the table has no row for the saved id.
const Spshop_GoodRow* goodOf(const Role& role) {
    return role.tables().find<Spshop_GoodRow>(role.data().spshop().good_id());
}

/// The rule for the next offer: the last that fits, as the later ones know the player better.
const Spshop_RuleRow* dueRule(const Role& role) {
    // Having paid is judged by the recharge records, so one purchase ever made is enough.
    if (!role.online() || role.data().recharge().records().empty()) return nullptr;
    const Spshop_GoodRow* last = goodOf(role);
    // The cooldown starts when the offer stops, so this also covers the time it is still running.
    // With Last 24 and Cooldown 48, the next offer can come 72 hours after this one opened.
    if (last && role.now() < role.data().spshop().stop_time() + last->Cooldown * HOUR)
        return nullptr;
    const Spshop_RuleRow* due = nullptr;
    // No early exit: a later match replaces the earlier one, so the order of the table's rows
    // matters.
    for (const Spshop_RuleRow& rule : role.tables().all<Spshop_RuleRow>())
        if (fits(role, rule)) due = &rule;
    return due;
}

/// What was paid for and not taken comes by mail once the shop has moved on.
void clearCounter(Role& role) {
    const pb::MysteryShop& known = std::as_const(role).data().spshop();
    // Earned by recharging, but not claimed.
    const auto waits = [](const auto& tier) { return tier.flag() && !tier.get(); };
    const Spshop_GoodRow* good = goodOf(role);
    // While the offer runs the player can still claim, so nothing is mailed before stop_time.
    if (!good || role.now() < known.stop_time() || std::ranges::none_of(known.item_list(), waits))
        return;
    std::vector<game::ItemCount> rewards;
    pb::MysteryShop& shop = *role.data().mutable_spshop();
    for (int tier = 0; tier < shop.item_list_size(); ++tier) {
        if (!waits(shop.item_list(tier))) continue;
        // Marked as taken before mailing; otherwise the next visit would send the same rewards
        // again.
        shop.mutable_item_list(tier)->set_get(1);
        // Tiers and the rows of Reward share their index. The rewards of all waiting tiers go into
        // one letter.
        std::ranges::copy(good->Reward.at(size_t(tier)), std::back_inserter(rewards));
    }
    mailUnclaimed(role,
                  {.title = "You left something in the shop",
                   .content = "The mystery shop had to move on, and what you had paid for was "
                              "still on the counter. Here it is.",
                   .reward = std::move(rewards)});
}

void visitPlayers(World& world) {
    // Has to finish with a role before a new offer opens for it, because openMysteryShop wipes the
    // tiers and with them what was earned. Offline roles are cleared as well, though dueRule gives
    // them no new offer.
    for (Role* role : world.roles()) clearCounter(*role);
    for (Role* role : world.roles())
        if (const Spshop_RuleRow* rule = dueRule(*role))
            openMysteryShop(*role, game::pickWeighted(rule->Good, rollDice));
}

void countRecharge(Role& role, const Deed& deed) {
    if (deed.kind != Deed::RECHARGE) return;
    const Spshop_GoodRow* good = goodOf(role);
    // Recharges made outside the running offer don't count towards it.
    if (!good || role.now() >= role.data().spshop().stop_time()) return;
    pb::MysteryShop& shop = *role.data().mutable_spshop();
    shop.set_total_recharge(shop.total_recharge() + deed.count);
    // Limits are compared with the total since the offer opened, so one recharge can earn several
    // tiers. With limits of 60 and 300, a total of 100 earns the first and 320 both.
    for (int tier = 0; tier < shop.item_list_size(); ++tier)
        shop.mutable_item_list(tier)->set_flag(shop.total_recharge() >=
                                               good->Limit.at(size_t(tier)));
}

pb::GetSpShopResp showOffer(const Role& role, const pb::GetSpShopReq&) {
    constexpr int EXPENSIVE_SORT = 3;
    pb::GetSpShopResp resp;
    *resp.mutable_spshop() = role.data().spshop();
    // Without an offer the answer holds just the saved state. An offer that has ended is still
    // described, together with its stop_time.
    const Spshop_GoodRow* good = goodOf(role);
    if (!good) return resp;
    resp.set_type(good->Type);
    resp.set_expensive(good->Sort >= EXPENSIVE_SORT);
    resp.mutable_limit()->Add(good->Limit.begin(), good->Limit.end());
    // One list for each tier, in the table's order, so that the client can match them with the
    // limits.
    for (const auto& tier : good->Reward) {
        auto& rewards = *resp.add_reward_list();
        for (const game::ItemCount& reward : tier)
            (*rewards.add_item_list() = withId<pb::Item>(reward.id)).set_num(reward.count);
    }
    return resp;
}

pb::GetSpShopRewardResp claimTier(Role& role, const pb::GetSpShopRewardReq& req) {
    const Spshop_GoodRow* good = goodOf(role);
    pb::MysteryShop& shop = *role.data().mutable_spshop();
    // From stop_time on, clearCounter mails what was earned, so a claim is refused here.
    require(good && role.now() < shop.stop_time(), "The shop has moved on.");
    require(req.item_idx() >= 1 && req.item_idx() <= shop.item_list_size(),
            "There is no such reward.");
    // The client counts tiers from 1, the lists from 0.
    const int tier = int(req.item_idx()) - 1;
    require(shop.item_list(tier).flag(), "This reward isn't earned yet.");
    require(!shop.item_list(tier).get(), "You have taken this reward already.");
    // Set before the shop is copied into the answer, so the client sees the tier as taken.
    shop.mutable_item_list(tier)->set_get(1);

    pb::GetSpShopRewardResp resp;
    *resp.mutable_spshop() = shop;
    Trade(role, resp).give(good->Reward.at(size_t(tier)));
    return resp;
}

const Answers mysteryShopAnswers{{"mysteryshop.get", showOffer}, {"mysteryshop.linqu", claimTier}};

// A player may wait up to five minutes after a cooldown for the next offer, or after a stop for
// the letter.
const Hooks mysteryShopHooks{Every{5 * MINUTE, visitPlayers}, OnDeed{countRecharge}};

}  // namespace

// Drops the earlier offer with all its tiers. Rewards still waiting there must have been mailed by
// clearCounter first.
void openMysteryShop(Role& role, int64_t good) {
    const Spshop_GoodRow& row = role.tables().get<Spshop_GoodRow>(good);
    pb::MysteryShop& shop = *role.data().mutable_spshop();
    // Also sets the recharge total back to 0, so each offer counts from its own start.
    shop.Clear();
    shop.set_good_id(good);
    shop.set_stop_time(role.now() + row.Last * HOUR);
    // One tier, neither earned nor taken, for each limit. Reward needs at least as many rows, as
    // it is read with the same index.
    for (size_t tier = 0; tier < row.Limit.size(); ++tier) shop.add_item_list();
}

}  // namespace server
