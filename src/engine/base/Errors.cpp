/*
 * Counts each reported exception, logs its text unless the same text came up within the last
 * second, and then passes it to the hook. The hook, the count and the times of the texts are
 * globals that all callers share.
 */
#include "engine/base/Errors.h"

#include <unordered_map>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

std::function<void(const std::string&)> errorHook;
int caught = 0;
std::unordered_map<std::string, double> lastSeen;

std::string textOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

/// An error that comes back in every frame makes one line, not sixty a second.
bool isNews(const std::string& text) {
    constexpr double SILENCE = 1;
    constexpr size_t MOST_KNOWN = 1000;
    // Keeps the table bounded when texts vary without end; texts known before then count as new.
    if (lastSeen.size() > MOST_KNOWN) lastSeen.clear();
    const double now = realNow();
    const auto [seen, isNew] = lastSeen.try_emplace(text, now);
    // The time is renewed on each call, so silence runs from the last occurrence, not the last
    // logged line: an error every half second is logged once. A new text differs from itself by 0
    // and needs isNew.
    return now - std::exchange(seen->second, now) > SILENCE || isNew;
}

}  // namespace

void setErrorHook(std::function<void(const std::string&)> hook) { errorHook = std::move(hook); }

int caughtErrors() { return caught; }

void forgetErrors() { lastSeen.clear(); }

void reportError(const std::exception_ptr& error) {
    ++caught;
    const std::string text = textOf(error);
    if (isNews(text)) logError("ERROR", text);
    if (!errorHook) return;
    try {
        const auto running = errorHook;  // the hook may replace itself
        running(text);
    } catch (...) {
        logError("ERROR", "in the error hook: " + textOf(std::current_exception()));
    }
}

}  // namespace engine
