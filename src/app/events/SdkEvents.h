#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// What comes of the player's dealings with the publisher of the game.
namespace game {

/// The publisher's numbers, and two of the game's own.
enum class SdkCode {
    SUCCESS = 0,
    ERROR = -100,
    FAIL = -101,
    CANCEL = -102,
    ING = -105,             ///< a payment that takes its time
    EXIT = -110,            ///< the player wants to leave the game
    SIGNED_IN = 9999,       ///< by the publisher; the account service has still to agree
    ACCOUNT_FAULT = -9999,  ///< the account service doesn't
};

struct SdkNews {
    SdkCode code = SdkCode::SUCCESS;
    std::string msg;      ///< for the player, where something went wrong
    std::string user_id;  ///< after SDK_LOGIN with SUCCESS the name of the game's account
    const nlohmann::ordered_json& data;
};
inline constexpr Event<SdkNews> SDK_INIT{"sdk.init"};
inline constexpr Event<SdkNews> SDK_LOGIN{"sdk.login"};
inline constexpr Event<SdkNews> SDK_LOGOUT{"sdk.logout"};
inline constexpr Event<SdkNews> SDK_PAY{"sdk.pay"};

/// A picture was shared, or not: the screen that offered it can go.
inline constexpr Event<> CLOSE_SHARE_UI{"closeShareUI", channel::SHARE};

}  // namespace game
