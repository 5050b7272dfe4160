/*
 * Feeds items to the leader or a pet. The items are taken from the role and their experience is
 * added up, then digest turns the sum into feed levels along the curve that the eater's row names.
 * Power is worked out anew before the hero goes into the reply, so that the copy is up to date.
 */
#include <algorithm>

#include "app/config/goods/Item.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "proto/feed.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

/// What is left over at the top of the curve is lost.
void digest(const game::Tables& tables, int curve, pb::Feeding& fed, int64_t exp) {
    int level = int(fed.level());
    // Both helpers see the level by reference, so they follow it as the loop below raises it.
    const auto atTop = [&] { return game::getFeedData(tables, curve, level + 1).ID == 0; };
    const auto needed = [&] { return game::getFeedData(tables, curve, level).Next_Exp; };
    require(!atTop(), "Not another bite will fit.");
    // With 30 saved, 120 eaten and 100 needed at level 2, the sum of 150 leaves 50 and reaches
    // level 3; if that level needs more than 50, the loop ends there.
    for (exp += fed.exp(); !atTop() && exp >= needed(); ++level) exp -= needed();
    fed.set_level(level);
    fed.set_exp(atTop() ? 0 : exp);
}

pb::FeedResp feed(Role& role, const pb::FeedReq& req) {
    require(req.food_size() > 0, "Say what to feed.");
    const game::Tables& tables = role.tables();
    // A request without a target feeds the leader.
    const int64_t target = req.target() ? req.target() : LEADER;
    pb::FeedResp resp;
    Trade trade(role, resp);
    withHero(role, target, [&](auto& hero) {
        const auto& eater = rowOf<game::CharacterRow>(tables, hero.id());
        int64_t exp = 0;
        for (const pb::Item& food : req.food()) {
            require(food.num() > 0 && std::ranges::count(eater.Feed_Item, food.id()),
                    "That is no food.");
            trade.take(food.id(), food.num());
            exp += rowOf<game::ItemRow>(tables, food.id()).FEEDEXP * food.num();
        }
        digest(tables, eater.Feed_Type, *hero.mutable_feed(), exp);
    });
    updatePower(role);
    putHero(resp, role, target);
    return resp;
}

const Answers feedingAnswers{{"feed", feed}};

}  // namespace

}  // namespace server
