#pragma once

#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

/// A callback that holds its object weakly: once the object is gone, the call does nothing.
///
///     timers::once(2.0, weakly(this, [this] { close(); }));
template <class Owner, class Call>
auto weakly(Owner* owner, Call call) {
    return [ weak = owner->weak_from_this(), call = std::move(call) ](
        auto&&... args) mutable requires std::is_invocable_v<Call&, decltype(args)...> {
        if (const auto alive = weak.lock()) call(std::forward<decltype(args)>(args)...);
    };
}

/// A strong handle to the object itself, for replies that must reach the records though the
/// screen has closed.
template <class Owner>
std::shared_ptr<Owner> shared(Owner* owner) {
    return std::static_pointer_cast<Owner>(owner->shared_from_this());
}

/// Constructs an object held by a shared pointer, then starts it if it has a `start`.
template <class T, class... Arguments>
std::shared_ptr<T> make(Arguments&&... arguments) {
    auto object = std::make_shared<T>(std::forward<Arguments>(arguments)...);
    if constexpr (requires { object->start(); }) object->start();
    return object;
}

}  // namespace engine
