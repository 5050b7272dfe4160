#pragma once

#include <deque>
#include <functional>
#include <iosfwd>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

/// Plays a file of steps, one a line, as a player would do them; HELP lists them.
class Steps {
public:
    static const char* const HELP;

    /// Throws when the file can't be read or a line is no step.
    explicit Steps(const std::string& file);
    Steps(const Steps&) = delete;
    Steps& operator=(const Steps&) = delete;

    /// One frame's part of the play. A step that can't be done logs why and ends the game.
    void advance();
    bool failed() const { return failed_; }
    /// A step has waited for longer than the game needs by itself, fights aside: it is up to the
    /// server or to another player, whom quick frames won't hurry.
    bool awaitsOthers() const;

private:
    /// Tried once a frame. Answers what it still waits for, or nothing when it is done.
    using Try = std::function<std::string()>;
    struct Move {
        std::string line;
        Try attempt;
        int frames;  ///< to pass afterwards
    };
    /// Finds a node that shows, or null.
    using Target = std::function<const engine::Node*()>;

    void addStep(const std::string& verb, std::istream& rest);
    void add(Try attempt, int frames = 0);
    void act(std::function<void()> action, int frames = 0);
    void addPress(const Target& target);
    void addTouch(const Target& target);
    void addBack(const Target& screen);
    void addSlide(std::istream& rest);
    static Target readTarget(std::istream& rest);
    void fail(const std::string& reason);

    std::deque<Move> moves_;
    std::string line_;  ///< that is being read
    engine::Vec2 finger_, way_;
    engine::Vec2 corner_;   ///< of the node that is to be touched: it may still come in, or grow
    double patience_ = 60;  ///< seconds of the game that a step may wait
    double waitsSince_ = 0;
    int resting_ = 0, tries_ = 0;
    bool failed_ = false;
};
