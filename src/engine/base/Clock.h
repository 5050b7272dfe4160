#pragma once

namespace engine {

/// The frame's length in seconds: every frame advances the game by exactly this much.
inline constexpr double FRAME = 1.0 / 60.0;

/// Times closer than this are the same, so that multiples of FRAME hit their frame.
inline constexpr double SAME_TIME = 1e-6;

/// Monotonic seconds of the real clock, untouched by the time scale and by slow frames.
/// Under a test's control it advances by FRAME a frame.
double realNow();

/// Stops the real clock; from now on only advanceRealClock moves it.
void controlRealClock(bool control);
bool realClockControlled();
void advanceRealClock(double seconds);
/// Stops it at a given time, so that sums of frames round alike in every run.
void setRealClock(double seconds);

}  // namespace engine
