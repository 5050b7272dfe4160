#pragma once

#include <map>
#include <string>
#include <utility>

#include "engine/scene/Node.h"
#include "monkey/Whim.h"

/// Chooses what to touch next: rather what hasn't been tried, or what has brought up things that
/// haven't been.
class Curiosity {
public:
    explicit Curiosity(Whim& whim) : whim_(whim) {}

    /// Something smaller than the screen that a finger can reach; null when there is nothing.
    engine::NodePtr choose();
    /// At the last choice, what lies behind this screen promised more than all that is on it. Holds
    /// until another screen shows, or once.
    bool bored() { return std::exchange(bored_, false); }
    void screenOpened() { bored_ = false; }

private:
    struct Known {
        int tries = 0;
        double reveals = 0;  ///< the greatest appeal of what its last touch has brought up
    };
    static double appeal(const Known& known);

    Whim& whim_;
    std::map<std::string, Known> known_;     ///< by path and words
    std::map<std::string, double> promise_;  ///< by screen: the greatest appeal last seen on it
    std::map<std::string, int> inSight_;     ///< at the last choice, by the same keys
    Known* last_ = nullptr;
    bool bored_ = false;
};
