/*
 * Requests for assets wait in one queue, which a polled function works off from the front until
 * the frame's share of time is spent. Each request passes through deliverLater before it touches
 * the queue; there it joins a waiting load of the same kind and name or adds one at the end.
 * Results are handed out only when the round's loading is over.
 */
#include "engine/files/LoadQueue.h"

#include <algorithm>
#include <deque>
#include <vector>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Clock.h"
#include "engine/base/Errors.h"

namespace engine::detail {

namespace {

struct Load {
    std::type_index kind;
    std::string name;
    std::function<std::shared_ptr<void>()> load;
    std::vector<std::function<void(const std::shared_ptr<void>&)>> callers;
};

std::deque<Load> queue;

void workOff() {
    const double end = realNow() + WORK_A_FRAME;
    std::vector<std::pair<Load, std::shared_ptr<void>>> loaded;
    // The first load of a round is made whatever the clock says, so the queue shrinks even when a
    // single load outlasts the time allowed.
    while (!queue.empty() && (loaded.empty() || realNow() < end)) {
        loaded.emplace_back(std::move(queue.front()), nullptr);
        queue.pop_front();
        guarded([&, &entry = loaded.back()] { entry.second = entry.first.load(); });
    }
    // Only now, so that what a callback asks for waits for the next frame.
    for (const auto& [load, asset] : loaded)
        for (const auto& done : load.callers) guarded([&, &asset = asset] { done(asset); });
}

}  // namespace

void loadLater(std::type_index kind, const std::string& name,
               std::function<std::shared_ptr<void>()> load,
               std::function<void(const std::shared_ptr<void>&)> done) {
    [[maybe_unused]] static const bool polled = (addPoll(workOff, [] { queue.clear(); }), true);
    deliverLater([=] {
        const auto same = std::ranges::find_if(queue, [&](const Load& waiting) {
            return waiting.kind == kind && waiting.name == name;
        });
        if (same != queue.end())
            same->callers.push_back(done);
        else
            queue.push_back({kind, name, load, {done}});
    });
}

}  // namespace engine::detail
