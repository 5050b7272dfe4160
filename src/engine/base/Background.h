#pragma once

#include <functional>

namespace engine {

/// Work that goes on beside the frames (downloads, asset loads, TCP in the background …) is polled
/// once a frame, before timers and actions, on the frame thread. The poll delivers what has
/// finished since, in the order in which it finished.
///
/// A poll stays until the process ends; each facility adds its own when first used.
void addPoll(std::function<void()> poll);

/// Runs every poll once; called by the frame loop, or by a test without one.
void runPolls();

/// Runs a function in the next frame's background step.
void deliverLater(std::function<void()> call);

}  // namespace engine
