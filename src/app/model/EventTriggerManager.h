#pragma once

#include <cstdint>
#include <functional>

namespace game {

struct GuideRecord;

/// The story and guide engine (`ixo.trigger`), as the layers below it call it.
class EventTriggerManager {
public:
    virtual ~EventTriggerManager() = default;

    /// Stops everything that is being told.
    virtual void clearEvents() = 0;

    /// Gets the stories of a campsite ready, then calls back.
    virtual void initCampsite(int64_t campsite, std::function<void()> ready) = 0;
    /// Lifts the darkness in which a story may have ended.
    virtual void removeBlack() = 0;

    /// Where a story event waits for the player to come by.
    struct Campsite {
        int64_t Target = 0;     ///< a row of Camp, 0 for anywhere
        bool Entrance = false;  ///< behind an entrance that the town shows
        bool Black = false;     ///< behind a dark screen
    };
    /// Null when the event doesn't begin in a town.
    virtual const Campsite* getCampsiteEvent(int64_t event) const = 0;

    /// Whether a guide still has something to teach.
    virtual bool check(const GuideRecord& guide) const = 0;
    virtual void activateGuide(int64_t guide) = 0;
    /// Clears away what the current guide shows.
    virtual void clearCurrentGuide() = 0;
    /// Tells the server that a guide is over.
    virtual void requestFinishGuide(int64_t guide) = 0;
};

}  // namespace game
