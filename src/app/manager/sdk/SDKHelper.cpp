/*
 * Maps edition keys to channel specs and builds this build's SDK manager from them. Constructing
 * an SDKHelper enters its rows; make() later looks up PLATFORM_TYPE among them.
 */
#include "app/manager/sdk/SDKHelper.h"

#include <map>

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/manager/sdk/NativeClass.h"
#include "app/manager/sdk/StandardSDK.h"

namespace game {

namespace {

// The maps are created at first use, so global rows in other files can register in any order of
// initialisation.
std::map<std::string, const ChannelSpec*>& announced(SDKHelper::System system) {
    static std::map<std::string, const ChannelSpec*> ios, others;
    return system == SDKHelper::IOS ? ios : others;
}

}  // namespace

SDKHelper::SDKHelper(System system, std::vector<ChannelSpec> channels)
    : channels_(std::move(channels)) {
    // The map keeps pointers into channels_, so the helper must outlive the lookups. A later row
    // for the same edition replaces the earlier one.
    for (const ChannelSpec& channel : channels_)
        for (const char* edition : channel.editions) announced(system)[edition] = &channel;
}

std::unique_ptr<SDKManager> SDKHelper::make() {
    const auto& channels = announced(isIOS() ? IOS : OTHERS);
    const auto found = channels.find(build.PLATFORM_TYPE);
    if (found == channels.end()) return std::make_unique<SDKManager>();
    const ChannelSpec& spec = *found->second;
    return spec.adapter ? spec.adapter(spec) : adapter<StandardSDK>(spec);
}

std::vector<std::string> SDKHelper::editions(System system) {
    std::vector<std::string> keys;
    for (const auto& [key, spec] : announced(system)) keys.push_back(key);
    return keys;
}

const Service sdkHelper{&Registry::sdk, [] { return SDKHelper::make(); }};

}  // namespace game
