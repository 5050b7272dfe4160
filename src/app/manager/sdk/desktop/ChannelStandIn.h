#pragma once

#include <map>
#include <optional>
#include <string>

#include "app/manager/sdk/SdkRecord.h"
#include "app/manager/sdk/WebCalls.h"
#include "engine/platform/Native.h"

namespace game {

/// Plays an edition on a desktop. While it lives the build is that edition, the system is its
/// phone's, and the calls to the phone's classes are answered as the channel's SDK would: a login
/// finds the one player of this device, a payment is told to the pay service before the game hears
/// of it. A call out of order, or with another descriptor than its arguments, is a logged error.
class ChannelStandIn {
public:
    /// Without a system, "android" or "ios", the first that has the edition. Throws when none has.
    explicit ChannelStandIn(const std::string& edition, std::string system = {});
    ~ChannelStandIn();

    /// How "init", "login", "pay", "logout", "share" or "exit" ends from now on; with nothing it is
    /// never answered. Unless told so they succeed, and "pay" and "exit" ask the player.
    void ends(const std::string& act, std::optional<SdkCode> code) { endings_[act] = code; }
    /// A callback that nobody has asked for.
    void tell(const SdkRecord& record);
    /// The record of a login that succeeds, with the fields of all channels.
    SdkRecord loginRecord() const;
    /// What a call has given: its record, or else its arguments by place, "1", "2" …
    static SdkRecord recordOf(const engine::native::Call& call);

    /// Has the calls so far, and takes other answers for single methods.
    engine::native::Stand stand;

private:
    engine::native::Result called(const engine::native::Call& call);
    void check(const engine::native::Call& call) const;
    /// Calls back with the act's ending, unless it has none.
    void answer(const std::string& act, SdkRecord record);
    /// The same after a question to the player, unless the ending is set.
    void decide(const std::string& act, const std::string& question, SdkCode confirmed,
                std::function<void(SdkCode)> decided);
    void pay(const SdkRecord& order);
    void paid(const SdkRecord& order);

    std::map<std::string, std::optional<SdkCode>> endings_;
    std::string notify_;  ///< of the editions that give it with "init"
    bool inited_ = false;
    WebCalls web_;
};

}  // namespace game
