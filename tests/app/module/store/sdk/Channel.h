#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/BuildConfig.h"
#include "app/Play.h"
#include "app/StandIn.h"
#include "app/events/EventManager.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/manager/sdk/desktop/ChannelStandIn.h"
#include "app/module/login/Options.h"
#include "engine/base/Json.h"
#include "server/accounts/AccountService.h"

using engine::Json;
using Texts = std::vector<std::string>;

/// The game as one channel's edition, with a stand-in for the phone and the local account service.
class Channel : public Play {
protected:
    /// 35 for 70 diamonds and as many on top, and the month card for 179.
    static constexpr int64_t DIAMONDS = 67020001, CARD = 67010001;

    Channel();
    ~Channel() override;

    /// Starts the game anew, on an empty scene; the settings stay. Payments succeed unasked.
    void start(const std::string& edition, const std::string& system = {});
    /// The same, on to the login scene.
    void startAtLogin(const std::string& edition, const std::string& system = {});
    /// Through the login screens as far as the notice; where there is a choice, as a guest.
    void signIn();
    /// On into the world, with a new role.
    void enterGame();
    /// All three.
    void play(const std::string& edition, const std::string& system = {});
    /// Confirms what the edition asks before the channel's payment, and waits for the result.
    void buy(int64_t product = DIAMONDS);
    /// The same in the world, where he then connects again.
    void buyOverABrokenLine();

    /// What the channel's method was given at each call so far.
    std::vector<Json> given(const std::string& method) const;
    /// Throws when it wasn't called.
    const engine::native::Call& lastCall(const std::string& method) const;
    Json lastGiven(const std::string& method) const;
    /// The "event" of each call.
    Texts events(const std::string& method) const;
    /// Throws when nothing was posted there.
    server::Form posted(const std::string& path) const;
    /// The record of the last account check.
    Json checked() const { return Json::parse(posted("auth/")("data")); }
    /// The SDK's events of the next seconds and those not taken yet, as "sdk.pay -102".
    Texts heard(TimeSpan within = 2s);
    /// Whether these words show within two seconds.
    static bool comes(const std::string& words);

    server::AccountService& accounts;
    std::unique_ptr<game::ChannelStandIn> phone;
    Json lastNews;  ///< the record of the SDK's last event

private:
    void stop();

    const game::Screens::Substitute login_;
    std::unique_ptr<game::ListenerSet> listeners_;
    Texts heard_;
};
