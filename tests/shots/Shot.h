#pragma once

#include <string>
#include <vector>

#include "app/Play.h"

/// Brings a screen into one state for its picture, with the verbs of Play. A feature's shots stand
/// beside its tests, in files whose names end with "Shots.cpp":
///
///     SHOT(PetFoster, empty) {
///         enter();
///         open(pet::PET_FOSTER, {.rid = CAT});
///     }
///
/// Each runs in a narrow, a middle and a wide window under the rules of every test, and also fails
/// on text that leaves its box or the screen and on buttons that can't be reached. A screen without
/// a shot is opened without options by a player who has everything unlocked.
class Shot : public Play {
public:
    /// Finds no flaw in the nodes whose path holds this: for what is meant to stick out, such as a
    /// town that is wider than the screen.
    void tolerate(std::string path) { tolerated_.push_back(std::move(path)); }

    /// Announces a shot; see SHOT.
    struct State {
        State(std::string screen, std::string name, Shot* (*make)());
        std::string title() const { return name.empty() ? screen : screen + "." + name; }

        std::string screen, name;
        Shot* (*make)();
    };
    /// At least one of each screen, by the screens' names.
    static const std::vector<State>& all();

    /// What the next shot that is made has to do.
    struct Order {
        std::string screen;
        int width = 1136;
        std::string file = {};  ///< for the picture
        bool ifFlawed = false;  ///< it is saved only then
    };
    static inline const Order* next = nullptr;

    /// Null when the screen isn't open then.
    game::Controller* show();

protected:
    Shot();
    virtual void pose() = 0;

    const Order order = *next;

private:
    void TestBody() final;
    static std::vector<State>& announced();

    std::vector<std::string> tolerated_;
};

/// For shots that share a set-up, which stands in a class derived from Shot.
#define SHOT_F(Fixture, screen, state)                                              \
    namespace {                                                                     \
    struct screen##_##state : Fixture {                                             \
        void pose() override;                                                       \
    };                                                                              \
    const Shot::State screen##_##state##_announced(#screen, #state, []() -> Shot* { \
        return new screen##_##state;                                                \
    });                                                                             \
    }                                                                               \
    void screen##_##state::pose()

#define SHOT(screen, state) SHOT_F(Shot, screen, state)
