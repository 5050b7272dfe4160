/*
 * Gathers the lines above Info while it lives and judges them in its destructor, so a line may be
 * announced before or after it is logged.
 */
#include "app/ExpectedLog.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/Log.h"

ExpectedLog::ExpectedLog() {
    engine::setLogHook([this](engine::LogLevel level, auto tag, std::string_view text) {
        if (level != engine::LogLevel::Info)
            logged_.insert("[" + std::string(tag) + "] " + std::string(text));
    });
}

ExpectedLog::~ExpectedLog() {
    engine::setLogHook({});
    std::set<std::string> unannounced = logged_;
    for (const Announced& one : announced_) {
        const auto meant = [&](const auto& line) { return line.find(one.words) != line.npos; };
        std::erase_if(unannounced, meant);
        // This looks through logged_, not through what is left of it: two announcements may fit
        // the same line, and both are then met.
        if (one.required && std::ranges::none_of(logged_, meant))
            ADD_FAILURE() << "Expected in the log, but never came: " << one.words;
    }
    for (const std::string& line : unannounced)
        ADD_FAILURE() << "Logged, and not announced with expectLogged: " << line;
}

void ExpectedLog::announce(std::string words, bool required) {
    announced_.push_back({std::move(words), required});
}
