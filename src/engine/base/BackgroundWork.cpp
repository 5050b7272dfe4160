/*
 * Keeps the polls for good and the one-time deliveries until they are taken, and runs the
 * deliveries first.
 */
#include "engine/base/BackgroundWork.h"

#include <deque>
#include <utility>

#include "engine/base/Errors.h"

namespace engine {

namespace {
std::deque<std::function<void()>> polls;
std::vector<std::function<void()>> deliveries, abandoners;
}  // namespace

void addPoll(std::function<void()> poll, std::function<void()> abandon) {
    polls.push_back(std::move(poll));
    if (abandon) abandoners.push_back(std::move(abandon));
}

void abandonBackground() {
    for (const auto& abandon : abandoners) abandon();
    takeDeliveries();
}

void deliverLater(std::function<void()> call) { deliveries.push_back(std::move(call)); }

// Leaves an empty list behind, so a call queued while these run waits for the next take.
std::vector<std::function<void()>> takeDeliveries() { return std::exchange(deliveries, {}); }

void runPolls(const std::vector<std::function<void()>>& due) {
    for (const auto& call : due) guarded(call);
    // Goes by index, since a poll may add another while it runs.
    for (size_t i = 0; i < polls.size(); ++i) guarded(polls[i]);
}

}  // namespace engine
