#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>

#include "engine/TempFolder.h"
#include "engine/base/Geometry.h"

using namespace std::chrono_literals;
using TimeSpan = std::chrono::duration<double>;

/// What every test of the game stands on: an empty scene, a fixed date and seed, and nothing left
/// from the test before. Nothing fails silently here. The test fails on
///  - a caught exception, an error or a warning that it hasn't announced (missing layouts, pictures
///    and texts and requests without an answer are warnings), see ExpectedLog.h;
///  - a node that outlives it, as a screen does whose own button holds it.
class Sandbox {
public:
    /// Wednesday, 6 May 2026, 14:00 in the time zone of device and server.
    static constexpr int64_t START = 1'778'047'200;
    static constexpr int TIMEZONE = 8 * 3600;

    explicit Sandbox(int width = 1136);
    ~Sandbox();
    Sandbox(const Sandbox&) = delete;
    Sandbox& operator=(const Sandbox&) = delete;

    /// Errors or warnings that hold these words are right in this test, and one must come.
    void expectLogged(std::string words);
    /// They may come or not: for what depends on something outside the test.
    void allowLogged(std::string words);

    static void frames(int count = 1);
    /// Runs every frame of this time.
    static void wait(TimeSpan time);
    /// Runs frames until the condition holds; false when it doesn't after so many.
    static bool until(const std::function<bool()>& condition, int frames = 1200);

    /// Saves what the screen shows as FOLDER/Suite.Test.name.png when the tests run with
    /// PICTURES=FOLDER in their environment; otherwise it does nothing.
    static void picture(const std::string& name);
    /// Lets `engine::window::capture` work; frames stay undrawn.
    static void openWindow(int width);

    TempFolder own;  ///< the game's writable folder

private:
    struct Watch;
    std::unique_ptr<Watch> watch_;
};
