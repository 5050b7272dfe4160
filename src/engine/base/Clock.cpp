/*
 * Gives one reading, either from the steady system clock or from a number that is moved by hand.
 */
#include "engine/base/Clock.h"

#include <chrono>

namespace engine {

namespace {
bool controlled = false;
double controlledNow = 0;

double steadyNow() {
    using namespace std::chrono;
    return duration<double>(steady_clock::now().time_since_epoch()).count();
}
}  // namespace

double realNow() { return controlled ? controlledNow : steadyNow(); }

void controlRealClock(bool control) {
    // Read before the switch, so that a clock being stopped goes on from its present reading.
    controlledNow = realNow();
    controlled = control;
}

bool realClockControlled() { return controlled; }

void advanceRealClock(double seconds) { controlledNow += seconds; }

void setRealClock(double seconds) {
    controlledNow = seconds;
    controlled = true;
}

}  // namespace engine
