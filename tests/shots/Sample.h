#pragma once

#include <functional>
#include <map>
#include <string>

/// How a screen is opened for its picture when its name alone would show little:
///
///     const Sample question("Alert", [] { ixo.game->showQes("", "Leave the game?", {}); });
struct Sample {
    Sample(const std::string& screen, std::function<void()> open) {
        all()[screen] = std::move(open);
    }

    static std::map<std::string, std::function<void()>>& all() {
        static std::map<std::string, std::function<void()>> samples;
        return samples;
    }
};
