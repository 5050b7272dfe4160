#pragma once

#include <string>

namespace game {

/// The device as the login tells of it; what it doesn't know stays empty.
struct DeviceInfo {
    std::string device_model;
    std::string resolution;
    std::string carrier;
    std::string network_type;
    std::string mcc;
};

/// The shop or publisher that has sold the game, and the device itself (`ixo.sdk`).
class SDKManager {
public:
    virtual ~SDKManager() = default;

    /// Whether this edition has a publisher with accounts and payments of its own.
    virtual bool os_supports() const = 0;
    virtual DeviceInfo get_devices_info() = 0;
    /// Forgets the publisher's login.
    virtual void reset() = 0;
    /// Ends the game at once.
    virtual void exit_game() = 0;
    /// Asks the player, in the publisher's own way, whether to end the game.
    virtual void exit_sdk() = 0;
};

}  // namespace game
