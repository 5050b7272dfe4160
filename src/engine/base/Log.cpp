/*
 * Sends a line to the console if its level is high enough, and to the hook whatever its level. The
 * hook, the level and the texts that logOnce has seen are shared by the whole program.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <unordered_set>

namespace engine {

namespace {
std::function<void(LogLevel, std::string_view, std::string_view)> logHook;
std::unordered_set<std::string> seen;
LogLevel consoleLevel = LogLevel::Info;
}  // namespace

void log(LogLevel level, std::string_view tag, std::string_view text) {
    if (level >= consoleLevel) {
        // The lengths are passed along because a string view need not end in a zero byte.
        std::fprintf(level == LogLevel::Info ? stdout : stderr, "[%.*s] %.*s\n", int(tag.size()),
                     tag.data(), int(text.size()), text.data());
        std::fflush(stdout);  // a pipe gets each line at once too
    }
    if (logHook) logHook(level, tag, text);
}

void logOnce(std::string_view tag, std::string_view text) {
    // The line break keeps tag and text apart, so "ab" with "c" is not taken for "a" with "bc".
    if (seen.insert(std::string(tag) + '\n' + std::string(text)).second)
        log(LogLevel::Warning, tag, text);
}

void setConsoleLevel(LogLevel least) { consoleLevel = least; }

void setLogHook(std::function<void(LogLevel, std::string_view, std::string_view)> hook) {
    logHook = std::move(hook);
    seen.clear();
}

}  // namespace engine
