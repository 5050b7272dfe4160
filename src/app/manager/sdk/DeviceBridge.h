#pragma once

#include <cstdint>
#include <string>

#include "app/manager/sdk/SdkRecord.h"

namespace game {

/// The device as the login tells of it; what it doesn't know stays empty.
struct DeviceInfo {
    std::string device_model;
    std::string resolution;
    std::string carrier;
    std::string network_type;
    std::string mcc;
    std::string device_id;  ///< the publishers' name for a guest
};

/// The app's own class on the phone, which every edition has. A desktop knows nothing.
class DeviceBridge {
public:
    DeviceInfo get_devices_info() const;
    SdkRecord get_cpu_info() const;    ///< unused
    int64_t get_avali_memory() const;  ///< unused
    /// What the player has started the game for, by a shortcut of iOS: 1 activities, 2 the chat.
    int get_short_flag() const;

protected:
    /// Android's side keeps one record in the game's settings, and asks for it back.
    void save_game_data(const SdkRecord& record);
    void get_game_data();
};

}  // namespace game
