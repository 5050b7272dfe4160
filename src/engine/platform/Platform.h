#pragma once

#include <functional>
#include <optional>
#include <string>

/// The device that the game runs on. What a phone would answer can be set on a desktop, so that the
/// phone's branches of the game can be tried there.
namespace engine::platform {

/// "linux", "windows", "mac", "android" or "ios".
std::string name();
void setName(std::optional<std::string> name);

enum class Network { None, WiFi, MobileData };
/// How the device is connected; a desktop answers Wi-Fi.
Network network();
void setNetwork(std::optional<Network> network);

/// Tells this installation from all others; made at the first start and kept since.
std::string deviceId();

/// Shows a page in the system's browser. Other addresses than http and https are refused.
bool openPage(const std::string& address);
/// Takes the pages in place of the browser; an empty function gives them back to it.
void setBrowser(std::function<void(const std::string& address)> browser);

}  // namespace engine::platform
