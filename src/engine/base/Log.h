#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// Writes one line to the console: "[tag] text".
void log(LogLevel level, std::string_view tag, std::string_view text);
inline void logInfo(std::string_view tag, std::string_view text) { log(LogLevel::Info, tag, text); }
inline void logWarning(std::string_view tag, std::string_view text) {
    log(LogLevel::Warning, tag, text);
}
inline void logError(std::string_view tag, std::string_view text) {
    log(LogLevel::Error, tag, text);
}

/// Writes a line only the first time that this very text comes up: for causes met every frame.
void logOnce(std::string_view tag, std::string_view text);

/// Keeps lines below this level off the console.
void setConsoleLevel(LogLevel least);

/// Sees every line beside the console; an empty function removes it. To a new hook every text of
/// `logOnce` is new.
void setLogHook(std::function<void(LogLevel, std::string_view tag, std::string_view text)> hook);

}  // namespace engine
