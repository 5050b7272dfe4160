// The month card and the year card: days of diamonds for a recharge.
#include <algorithm>
#include <utility>

#include "app/config/Const.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/store/Recharge.h"
#include "proto/activity_offers.pb.h"
#include "proto/server_offers.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/ActivityStates.h"

namespace server {

namespace {

using Parts = pb::ActivityState;

// The month card's end lives in the activity state itself, the year card's in the saved contracts,
// and the flags beside them are worked out anew from the contracts and today's day. An end names
// the last paid day, so a card that ends today still counts.
void dateCards(Role& role, Parts& state) {
    const saved::Contracts& days = std::as_const(role).state<saved::Contracts>();
    const int64_t today = role.world.clock.dayId();
    Parts::MonthCard& cards = *state.mutable_yue_ka();
    // A past end becomes 0, which lets payMonthCard take a nonzero end for a running card.
    if (cards.expired_day_id() < today) cards.set_expired_day_id(0);
    cards.set_today_status(days.month_claimed() >= today);
    cards.set_nianka_is_valid(days.year_expires() >= today);
    cards.set_nianka_today_status(days.year_claimed() >= today);
}

/// A card that still runs gets the days on top.
void issueCard(Role& role, game::RechargeRow::Card card) {
    constexpr int MONTH_DAYS = 30, YEAR_DAYS = 365;
    // Counting from yesterday makes today the first paid day. On day 100 without a card the
    // month's end becomes 99 + 30 = 129, which is 30 days including today; a card that runs to day
    // 110 gets 140 instead.
    const int64_t yesterday = role.world.clock.dayId() - 1;
    Parts::MonthCard& cards = *activityState(role).mutable_yue_ka();
    saved::Contracts& days = role.state<saved::Contracts>();
    if (card == game::RechargeRow::MONTH)
        cards.set_expired_day_id(std::max(cards.expired_day_id(), yesterday) + MONTH_DAYS);
    else
        days.set_year_expires(std::max(days.year_expires(), yesterday) + YEAR_DAYS);

    // The state is fetched again because a new year card changes the contracts and not this state;
    // the year flag in it is set by dateCards.
    Parts changed;
    *changed.mutable_yue_ka() = activityState(role).yue_ka();
    tellActivityState(role, std::move(changed));
}

void followRecharge(Role& role, const Deed& deed) {
    if (deed.kind != Deed::RECHARGE) return;
    // A product whose Yue is zero is no card, so its recharge issues nothing here.
    if (const auto card = role.tables().get<game::RechargeRow>(deed.target).Yue)
        issueCard(role, card);
}

// The shared end of both claims. The caller must work out whether diamonds wait before it writes
// the claim day, because that day is what marks today as paid.
template <class Response>
Response payDay(Role& role, bool waits, int diamonds, int doubledAs) {
    require(waits, "No diamonds are waiting today.");
    Response resp;
    *resp.mutable_data() = activityState(role).yue_ka();
    // A base of 100 diamonds pays 200 while the double reward for this kind of card is on.
    Trade(role, resp)
        .give(game::ITEM_DIAMOND_ID, diamonds * (isDoubleReward(role.world, doubledAs) ? 2 : 1));
    return resp;
}

pb::YueKaRewrdResp payMonthCard(Role& role) {
    // This must stay a copy: the claim day is written next, and the check has to see the status
    // from before it.
    const Parts::MonthCard cards = activityState(role).yue_ka();
    role.state<saved::Contracts>().set_month_claimed(role.world.clock.dayId());
    return payDay<pb::YueKaRewrdResp>(role, cards.expired_day_id() && !cards.today_status(),
                                      role.tables().constants().ACTIVITY_YUE_KA_REWARD_DIAMOND,
                                      game::Activity_DoubleRow::MONTH_CARD);
}

pb::NianKaRewardResp payYearCard(Role& role) {
    // The year card is judged by its flag, as its end day is not part of this state. The copy
    // again keeps the status from before the claim.
    const Parts::MonthCard cards = activityState(role).yue_ka();
    role.state<saved::Contracts>().set_year_claimed(role.world.clock.dayId());
    return payDay<pb::NianKaRewardResp>(role,
                                        cards.nianka_is_valid() && !cards.nianka_today_status(),
                                        role.tables().constants().ACTIVITY_NIAN_KA_REWARD_DIAMOND,
                                        game::Activity_DoubleRow::YEAR_CARD);
}

const ActivityKinds monthCardKind{{.kind = game::activity_kind::CONTRACTS,
                                   .clear = &Parts::clear_yue_ka,
                                   .begin = withActivityId<&Parts::mutable_yue_ka>,
                                   .update = dateCards}};

const Answers monthCardAnswers{{"activity.contract.reward", payMonthCard},
                               {"activity.contract.reward.year", payYearCard}};

const Hooks monthCardHooks{OnDeed{followRecharge}};

}  // namespace

}  // namespace server
