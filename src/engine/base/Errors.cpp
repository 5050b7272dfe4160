#include "engine/base/Errors.h"

#include "engine/base/Log.h"

namespace engine {

namespace {

std::function<void(const std::string&)> hook;
int caught = 0;

std::string textOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

}  // namespace

void setErrorHook(std::function<void(const std::string&)> newHook) { hook = std::move(newHook); }

int caughtErrors() { return caught; }

void reportError(const std::exception_ptr& error) {
    ++caught;
    const std::string text = textOf(error);
    logError("ERROR", text);
    if (!hook) return;
    try {
        const auto running = hook;  // the hook may replace itself
        running(text);
    } catch (...) {
        logError("ERROR", "in the error hook: " + textOf(std::current_exception()));
    }
}

}  // namespace engine
