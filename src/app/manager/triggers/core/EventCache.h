#pragma once

#include <cstdint>
#include <optional>

#include "app/module/town/main/Scene.h"

namespace game::triggers {

class TownStage;

/// Keeps in the role's settings how each step of a story has left the town, so that the town can be
/// built like that again.
class EventCache {
public:
    explicit EventCache(const TownStage& town) : town_(town) {}

    /// After this step; nothing out of town.
    void saveEventCache(int64_t id) const;
    /// All of its chain.
    void clearEventCache(int64_t id) const;
    /// What the step before this one has left; none also when the setting is damaged.
    std::optional<town::Snapshot> restoreEventCache(int64_t id) const;

private:
    const TownStage& town_;
};

}  // namespace game::triggers
