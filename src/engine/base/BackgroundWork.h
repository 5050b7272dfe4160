#pragma once

#include <functional>
#include <vector>

namespace engine {

/// Work that goes on beside the frames (requests, downloads, asset loads …) is polled once a frame,
/// before timers and actions, on the frame thread. The poll delivers what has finished since, in
/// the order in which it finished.
///
/// A poll stays until the process ends; each facility adds its own when first used. `abandon` drops
/// the work that is under way, and calls nobody.
void addPoll(std::function<void()> poll, std::function<void()> abandon = {});
/// Drops all work under way and all that waits to be delivered.
void abandonBackground();

/// How many seconds of a frame loading, and unpacking an update, may take on the frame thread.
inline constexpr double WORK_A_FRAME = 0.008;

/// Runs a function in the next frame's background step.
void deliverLater(std::function<void()> call);

/// The functions that are due now. The frame loop takes them before the window's events, since what
/// a tap asks for belongs to the next frame.
std::vector<std::function<void()>> takeDeliveries();

/// Runs what is due, then every poll once; called by the frame loop, or by a test without one.
void runPolls(const std::vector<std::function<void()>>& due = takeDeliveries());

}  // namespace engine
