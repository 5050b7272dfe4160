#pragma once

#include <functional>
#include <type_traits>
#include <utility>

namespace game {

/// A callback that is told something, but need not take it: `[](Node& button) {…}` or `[] {…}`.
template <class... Told>
class Call {
public:
    Call() = default;
    template <class F>
    requires(std::is_invocable_v<F&, Told...> || std::is_invocable_v<F&>) Call(F call) {
        if constexpr (requires { call.operator bool(); })
            if (!call) return;  // an empty function
        if constexpr (std::is_invocable_v<F&, Told...>)
            call_ = std::move(call);
        else
            call_ = [call = std::move(call)](Told...) mutable { call(); };
    }

    explicit operator bool() const { return bool(call_); }
    /// Nothing happens without a callback. A callback may replace itself.
    void operator()(Told... told) const {
        if (const auto call = call_) call(std::forward<Told>(told)...);
    }

private:
    std::function<void(Told...)> call_;
};

}  // namespace game
