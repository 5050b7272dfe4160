#include "app/manager/sdk/SDKHelper.h"

#include <map>
#include <string>

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "engine/platform/Platform.h"

namespace game {

namespace {

using Key = std::pair<SDKHelper::System, std::string>;

std::map<Key, SDKHelper::Make>& adapters() {
    static std::map<Key, SDKHelper::Make> all;
    return all;
}

}  // namespace

SDKHelper::SDKHelper(System system, std::initializer_list<const char*> editions, Make make) {
    for (const char* edition : editions) adapters()[{system, edition}] = make;
}

std::unique_ptr<SDKManager> SDKHelper::make() {
    const System system = engine::platform::name() == "ios" ? IOS : OTHERS;
    const auto found = adapters().find({system, build.PLATFORM_TYPE});
    return found == adapters().end() ? std::make_unique<SDKManager>() : found->second();
}

const Service service{&Registry::sdk, [] { return SDKHelper::make(); }};

}  // namespace game
