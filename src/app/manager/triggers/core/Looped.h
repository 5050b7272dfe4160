#pragma once

#include <algorithm>

#include "app/manager/triggers/core/BehaviorFactory.h"

namespace game::triggers {

/// Parameters with a `loop` beside them, which scripts write as a count or as a flag.
template <class P>
struct Looped : P {
    Looped() = default;
    explicit Looped(const StepCall& call)
        : P(readParams<P>(call.without("loop"))), endless(call.field("loop").written() == "true") {
        loop = std::max(int(call.field("loop").whole().value_or(1)), 1);
    }

    int loop = 1;
    bool endless = false;  ///< it was true
};

}  // namespace game::triggers
