#pragma once

#include <memory>
#include <utility>

namespace game::triggers {

/// Makes callbacks that do nothing once it has ended or is gone.
class CallbackGuard {
public:
    template <class Call>
    auto guard(Call call) const {
        return [alive = std::weak_ptr(token_), call = std::move(call)](auto&&...) {
            if (!alive.expired()) call();
        };
    }
    /// Silences all callbacks made so far.
    void end() { token_ = std::make_shared<bool>(); }

private:
    std::shared_ptr<bool> token_ = std::make_shared<bool>();
};

}  // namespace game::triggers
