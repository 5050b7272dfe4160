#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/manager/sdk/ChannelSpec.h"
#include "app/manager/sdk/SDKManager.h"

namespace game {

/// Chooses the edition's adapter from the rows that the channels' files announce:
///
///     const SDKHelper rows{SDKHelper::OTHERS, {{.editions = {"sivet"}, .pay = …}, …}};
class SDKHelper {
public:
    /// One edition may have an adapter of its own for Apple's phones.
    enum System { IOS, OTHERS };

    SDKHelper(System system, std::vector<ChannelSpec> channels);
    SDKHelper(const SDKHelper&) = delete;

    template <class Adapter>
    static std::unique_ptr<SDKManager> adapter(const ChannelSpec& spec) {
        return std::make_unique<Adapter>(spec);
    }
    /// That of this build; an edition without an adapter gets the plain manager.
    static std::unique_ptr<SDKManager> make();
    /// The keys of all editions with an adapter on a system, sorted.
    static std::vector<std::string> editions(System system);

private:
    std::vector<ChannelSpec> channels_;
};

}  // namespace game
