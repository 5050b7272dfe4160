// What members give to their guild.
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/guild/Guilds.h"

namespace server {

namespace {

// Bounds the number that buyContribution multiplies price and gain by, which comes from the client
// and could otherwise overflow the products.
constexpr int64_t MOST_PURCHASES = 10'000;

const game::GuildAttribute& openAttribute(const Guild& guild, int64_t id) {
    const auto attributes = game::guildAttributes();
    const auto found = std::ranges::find(attributes, id, &game::GuildAttribute::id);
    // An unknown attribute and one that the guild's level doesn't allow yet are refused alike. The
    // test for the end must come first, or there would be nothing to read available from.
    require(found != attributes.end() && found->available <= guild.level(),
            "This can't be raised yet.");
    return *found;
}

// Takes an attribute from level 0 to 1. Unlike a donation it uses up none of the day's donations
// and gives no points.
void activate(Role& role, const game::GuildAttribute& attribute, Trade trade) {
    pb::GroupUpgrade value = attributeOf(role, attribute);
    require(value.level() == 0, "This is active already.");
    // The price is the experience listed for level 0; an attribute without such an entry is
    // activated for nothing.
    trade.take(game::ITEM_CONTRIBUTION_ID,
               guildExperience(role.tables(), attribute, 0).value_or(0));
    value.set_level(1);
    // The value was only a copy, so nothing is changed until it is written back here.
    setAttribute(role, attribute, value);
}

void give(Role& role, const game::GuildAttribute& attribute, int64_t kind, Trade trade) {
    // Checked before the narrowing to int below. Kind 0 doesn't get here, as contribute treats it
    // as an activation, but negative kinds do.
    require(kind >= 1 && kind <= game::DONATION_KINDS, "There is no such donation.");
    const int cost = game::donationCost(role.tables(), int(kind));
    const pb::GroupUpgrade now = attributeOf(role, attribute);
    const int level = int(now.level());
    // Level 0 has to be activated first, and a level without an entry for its experience can't be
    // raised further.
    require(level > 0 && guildExperience(role.tables(), attribute, level),
            "This can't be raised now.");
    require(isContributeable(role.tables(), attribute, level, now.exp(), cost,
                             int(guildOf(role).level())),
            "The guild must reach the next level first.");
    pb::RoleGroupData& own = *role.data().mutable_group_data();
    require(own.contribute_times() > 0, "You have donated enough for today.");
    own.set_contribute_times(own.contribute_times() - 1);
    trade.take(game::ITEM_CONTRIBUTION_ID, cost);
    // The points follow from the cost: a donation of 50 gives 50 times ARTIFACT_POINTS_DONATED.
    trade.give(game::ITEM_GUILD_DKP, cost * game::ARTIFACT_POINTS_DONATED);
    donate(role, attribute, cost);
}

pb::ContributeResp contribute(Role& role, const pb::ContributeReq& req) {
    // The reply shows the attribute before and after, so the old state has to be copied before
    // activate or give changes it.
    const game::GuildAttribute& attribute = openAttribute(guildOf(role), req.target_type());
    pb::ContributeResp resp;
    *resp.mutable_old_data() = attributeOf(role, attribute);
    if (req.type() == 0)
        activate(role, attribute, Trade(role, resp));
    else
        give(role, attribute, req.type(), Trade(role, resp));
    tellChange(role.world, guildOf(role), &role);
    *resp.mutable_cur_data() = attributeOf(role, attribute);
    *resp.mutable_role_group_data() = role.data().group_data();
    return resp;
}

pb::BuyContributionResp buyContribution(Role& role, const pb::BuyContributionReq& req) {
    // Both numbers are checked before use: the offer is narrowed to int, and a count of zero or
    // less would turn the trade around.
    require(req.cost_type() >= 1 && req.cost_type() <= game::CONTRIBUTION_OFFERS &&
                req.buy_times() >= 1 && req.buy_times() <= MOST_PURCHASES,
            "There is no such offer.");
    const auto offer = game::contributionOffer(role.tables(), int(req.cost_type()));
    pb::BuyContributionResp resp;
    Trade trade(role, resp);
    // Price and gain grow by the same factor: 3 times an offer of 100 for 20 takes 60 and gives
    // 300.
    trade.take(offer.price.id, offer.price.count * req.buy_times());
    trade.give(game::ITEM_CONTRIBUTION_ID, offer.gain * req.buy_times());
    *resp.mutable_role_group_data() = role.data().group_data();
    return resp;
}

void renewDonations(Role& role) {
    if (role.madeUp()) return;
    pb::RoleGroupData& own = *role.data().mutable_group_data();
    // Sets the full number whatever is left, so donations can't be saved up for another day.
    own.set_contribute_times(game::DONATIONS_A_DAY);
    own.set_contribute_times_max(game::DONATIONS_A_DAY);
}

const Answers donationAnswers{
    {"guild.contribute", contribute},
    {"guild.contribute.buy", buyContribution},
};

// A new role needs its own call, or it would have to wait for the next day to donate.
const Hooks donationHooks{OnNewRole{renewDonations}, OnNewDay{renewDonations}};

}  // namespace

}  // namespace server
