#pragma once

#include <string>

#include "app/Registry.h"
#include "app/Sandbox.h"
#include "engine/scene/Node.h"

/// The player's fingers and eyes. A gesture waits until its node shows and can be reached, scrolls
/// it into view, and afterwards lets the game answer. One that can't be made throws, which ends the
/// test and says why.
class Hands {
public:
    /// A node, or its name or path: "close", "Bag.close". The first name may stand at any depth.
    struct Target {
        Target(const char* path) : Target(std::string(path)) {}
        Target(const std::string& path);
        Target(const engine::Node& node);
        Target(std::string name, std::function<const engine::Node*()> find)
            : name(std::move(name)), find(std::move(find)) {}

        std::string name;
        std::function<const engine::Node*()> find;
    };
    /// Whatever shows these words: `tap(saying("Isle 7"))`.
    static Target saying(const std::string& words);

    static void tap(const Target& target);
    /// Taps where the node is, and fails when it does get the touch.
    static void tapCovered(const Target& target);
    /// Whatever is there.
    static void tapAt(engine::Vec2 point);
    static void hold(const Target& target, TimeSpan time);
    static void drag(const Target& from, engine::Vec2 by, TimeSpan time = 0.25s);
    static void drag(const Target& from, const Target& to, TimeSpan time = 0.25s);
    /// Taps a text field, and types in place of what it holds.
    static void type(const Target& field, const std::string& text);
    /// The phone's back key.
    static void back();

    static bool shows(const std::string& path);
    /// Whether these words stand anywhere on the screen.
    static bool says(const std::string& words);
    /// The same of a text by its name.
    template <class... Values>
    static bool tells(std::string_view text, const Values&... values) {
        return says(ixo.text(text, values...));
    }
    /// Whether a red dot calls to a button.
    static bool hasDot(const std::string& path);
    /// What a text or a button says, or which picture a node has; "" when it doesn't show.
    static std::string text(const std::string& path);
    /// Throws when nothing of this name and type shows.
    template <class T = engine::Node>
    static T& node(const std::string& path) {
        return dynamic_cast<T&>(shown(path));
    }
    /// An item of a list, or of the table in a holder, from 0.
    static engine::Node& item(const std::string& list, int index);

private:
    static engine::Node& shown(const std::string& path);
};
