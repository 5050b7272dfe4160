/*
 * Answers what the game asks about its device: name, network, a lasting id and the opening of web
 * pages. Name and network set by the caller are kept in optionals and go before the built-in ones;
 * setting nullopt brings those back. An address must pass isPage before either the given browser
 * or the system's gets it.
 */
#include "engine/platform/Platform.h"

#include <SDL.h>

#include <algorithm>
#include <random>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace engine::platform {

namespace {

#if defined(__ANDROID__)
constexpr const char* OWN_NAME = "android";
#elif defined(__IPHONEOS__)
constexpr const char* OWN_NAME = "ios";
#elif defined(__APPLE__)
constexpr const char* OWN_NAME = "mac";
#elif defined(_WIN32)
constexpr const char* OWN_NAME = "windows";
#else
constexpr const char* OWN_NAME = "linux";
#endif

constexpr const char* ID_FILE = "device.id";

std::optional<std::string> givenName;
std::optional<Network> givenNetwork;
std::function<void(const std::string&)> givenBrowser;

std::string newId() {
    std::random_device source;  // not the game's generator: that one may be seeded to repeat
    std::string id;
    // Each digit carries 4 bits, so 32 of them make 128. The range of random_device is a multiple
    // of 16, so no digit is favoured.
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[source() % 16];
    return id;
}

/// Whether the address is one of the web, and holds nothing that a browser could take otherwise.
bool isPage(const std::string& address) {
    const auto startsWith = [&](std::string_view start) {
        return address.size() > start.size() &&
               SDL_strncasecmp(address.c_str(), start.data(), start.size()) == 0;
    };
    return (startsWith("http://") || startsWith("https://")) &&
           std::ranges::all_of(address, [](unsigned char c) { return c > ' ' && c != 0x7f; });
}

}  // namespace

std::string name() { return givenName.value_or(OWN_NAME); }
void setName(std::optional<std::string> name) { givenName = std::move(name); }

Network network() { return givenNetwork.value_or(Network::WiFi); }
void setNetwork(std::optional<Network> network) { givenNetwork = network; }

std::string deviceId() {
    static std::string id;
    // The file is read only while no id is held in memory. A missing and an empty file both lead
    // to a new id, which is written at once.
    if (id.empty()) id = files::read(ID_FILE).value_or("");
    if (id.empty()) files::write(ID_FILE, id = newId());
    return id;
}

bool openPage(const std::string& address) {
    if (!isPage(address)) {
        logWarning("platform", "not a page for the browser: " + address);
        return false;
    }
    if (givenBrowser) {
        givenBrowser(address);
        return true;
    }
    if (SDL_OpenURL(address.c_str()) == 0) return true;  // starts the browser without a shell
    logError("platform", std::string("no browser: ") + SDL_GetError());
    return false;
}

void setBrowser(std::function<void(const std::string&)> browser) {
    givenBrowser = std::move(browser);
}

}  // namespace engine::platform
