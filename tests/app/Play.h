#pragma once

#include <gmock/gmock.h>

#include "app/LocalGame.h"
#include "engine/debug/Fingers.h"

/// The whole client against the local server, in one process: a test opens screens, taps, lets time
/// pass, and looks at what the server was asked, what the records hold and what the screen shows.
class Play : public testing::Test, protected LocalGame {
protected:
    /// As soon as something of this name shows.
    void tap(const std::string& node) {
        ASSERT_TRUE(until([&] { return shows(node); })) << node << " doesn't show";
        frames(BETWEEN_TAPS);
        tap(*engine::fingers::find(node));
    }
    void tap(const engine::Node& node) {
        engine::fingers::tap(node);
        frames(BETWEEN_TAPS);
    }
    static bool shows(const std::string& node) { return engine::fingers::find(node); }
    /// What a text or a button says, or "" when it doesn't show.
    static std::string text(const std::string& node) {
        const engine::Node* found = engine::fingers::find(node);
        return found ? found->describe() : "";
    }
    /// Whether these words stand anywhere on the screen.
    static bool says(const std::string& words) {
        return says(engine::director().overlay(), words) ||
               says(*engine::director().scene(), words);
    }

private:
    /// Of two quick clicks the game takes one, and none while a screen comes in.
    static constexpr int BETWEEN_TAPS = 20;

    static bool says(const engine::Node& node, const std::string& words) {
        return node.visible() && (node.describe().find(words) != std::string::npos ||
                                  std::ranges::any_of(node.children(), [&](const auto& child) {
                                      return says(*child, words);
                                  }));
    }
};
