#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

namespace pb {
class ActivityState;
}

/// News of activities and purchases.
namespace game {

/// The player has come further in some activities: those whose part is in the state.
struct ActivityChange {
    const pb::ActivityState& state;  ///< unused
};
inline constexpr Event<ActivityChange> ACTIVITY_NOTIFY{"activity.notify"};

/// The server has told of progress in a carnival's tasks, or in the activity tasks.
inline constexpr Event<> UPDATE_REWARD_CARNIVAL{"update.reward.carnival", channel::GLOBAL};
inline constexpr Event<> UPDATE_REWARD_TASK{"update.reward.task", channel::GLOBAL};

/// A card was got in the card exchange.
struct CardExchanged {
    int64_t data = 0;  ///< unused: exchanges left
};
inline constexpr Event<CardExchanged> EXCHANGE_CARD_SUCCESS{"exchange.card.success",
                                                            channel::GLOBAL};
/// A reward for the score of summons was taken.
inline constexpr Event<> ACTIVITY_SCORE_RANK_DATA_NOTIFY{"activity.scorerank.data.notify",
                                                         channel::GLOBAL};

/// All activities were asked for anew.
inline constexpr Event<> REFRESH_ACTIVITY{"refresh.activity"};
/// The red points of some activity have changed.
inline constexpr Event<> ACTIVITY_UPDATE_POINT{"activity.update.point", channel::ACTIVITY};
/// The main menu looks anew which of its offers to show.
inline constexpr Event<> UPDATE_MAIN_MENU_ACTIVITY{"update.main.menu.activity", channel::GLOBAL};

/// A reward was taken: of a new player's seven days, of the first recharges, for time online.
inline constexpr Event<> UPDATA_NEWCHECKIN{"update.activity.newcheckin"};
inline constexpr Event<> UPDATE_FIRST_REWARD{"update.first.reward", channel::GLOBAL};
inline constexpr Event<> UPDATE_ONLINE_REWARD{"update.online.reward", channel::GLOBAL};

}  // namespace game
