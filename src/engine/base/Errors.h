#pragma once

#include <exception>
#include <functional>
#include <string>
#include <utility>

namespace engine {

/// Told of every exception that left a callback, after it was logged.
void setErrorHook(std::function<void(const std::string& text)> hook);

/// How many errors were caught since the start.
int caughtErrors();
/// An error that keeps coming is logged once; after this it is logged again.
void forgetErrors();

/// Logs an exception and tells the hook; an error inside the hook is only logged.
void reportError(const std::exception_ptr& error);

/// Calls into game code: an exception ends this one callback and nothing else.
template <class Call>
void guarded(Call&& call) {
    try {
        call();
    } catch (...) {
        reportError(std::current_exception());
    }
}

/// Calls a callback if there is one. It may replace itself meanwhile.
template <class Callback, class... Values>
void callBack(const Callback& callback, Values&&... values) {
    if (const Callback running = callback)
        guarded([&] { running(std::forward<Values>(values)...); });
}

}  // namespace engine
