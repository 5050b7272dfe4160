#pragma once

#include "app/config/story/Event.h"

namespace game::triggers {

class TriggerEngine;

/// Decides when one step of a guide may start. It only looks: a status stays raised.
class UIChecker {
public:
    UIChecker(const TriggerEngine& manager, const EventRow& step)
        : manager_(manager), step_(step) {}

    enum class Answer {
        ELSEWHERE,
        ON_PAGE,  ///< its page is on top, but isn't ready for it
        READY,
    };
    Answer check() const;
    /// The player has gone further by himself.
    bool checkSkip() const;
    /// The bag holds the equipment that the step needs.
    bool is_condition() const;

private:
    bool holds(const SkipCondition& skip) const;
    bool isInPlace(const EventCondition& start) const;

    const TriggerEngine& manager_;
    const EventRow& step_;
};

}  // namespace game::triggers
