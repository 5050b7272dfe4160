#pragma once

#include <cstdint>
#include <optional>

#include "engine/scene/Action.h"

namespace engine {

/// Names one run of an action on a node; never used again.
struct ActionId {
    uint64_t value = 0;
    explicit operator bool() const { return value != 0; }
    bool operator==(const ActionId&) const = default;
};

/// All running actions, in the order in which they were started. Screens use the operations of
/// Node.
namespace actions {

ActionId run(Node& node, const Action& action, std::optional<int> tag);
void stop(Node& node, ActionId id);
void stopTag(Node& node, int tag);
void stopAll(Node& node);
bool running(const Node& node, ActionId id);
bool runningTag(const Node& node, int tag);
int count();

/// Advances every action whose node is in the running scene and not paused.
void advance(double seconds);

}  // namespace actions

/// True once the action whose step is running at this moment was stopped from within.
bool presentActionStopped();

}  // namespace engine
