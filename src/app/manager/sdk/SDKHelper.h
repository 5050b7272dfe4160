#pragma once

#include <initializer_list>
#include <memory>

#include "app/manager/sdk/SDKManager.h"

namespace game {

/// The adapter of some editions, announced in its own file:
///
///     const SDKHelper vozz{SDKHelper::OTHERS, {"vozz", "vozz_j"},
///                          SDKHelper::adapter<VozzAndroid>};
class SDKHelper {
public:
    /// One edition may have an adapter of its own for Apple's phones.
    enum System { IOS, OTHERS };
    using Make = std::unique_ptr<SDKManager> (*)();

    SDKHelper(System system, std::initializer_list<const char*> editions, Make make);

    template <class Adapter>
    static std::unique_ptr<SDKManager> adapter() {
        return std::make_unique<Adapter>();
    }
    /// That of this build; an edition without an adapter gets the plain manager.
    static std::unique_ptr<SDKManager> make();
};

}  // namespace game
