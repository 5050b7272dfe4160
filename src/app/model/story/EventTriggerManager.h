#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace engine {
class Node;
}

namespace game {

struct GuideRecord;
namespace battle {
class Story;
}
namespace town {
class Story;
}

/// The story and guide engine (`ixo.trigger`), as the layers below it call it.
class EventTriggerManager {
public:
    virtual ~EventTriggerManager() = default;

    /// What the two scenes call: see Scene.h in their folders.
    virtual town::Story& townStory() = 0;
    virtual battle::Story& battleStory() = 0;

    /// Reads the scripts ahead of their first use.
    virtual void loadEvents() = 0;
    /// Stops everything that is being told.
    virtual void clearEvents() = 0;

    /// Gets the stories of a campsite ready, then calls back.
    virtual void initCampsite(int64_t campsite, std::function<void()> ready) = 0;
    /// Lifts the darkness in which a story may have ended.
    virtual void removeBlack() = 0;
    /// A talk that fills the screen; for 0, the one that calls the player back to town.
    virtual void showScreenDialog(int64_t talk, std::function<void()> callback) = 0;
    /// The campaign map, where the player's way goes on; closing it leads back to town.
    virtual void openPVE() = 0;
    /// With names in place of all "[NPC=id]".
    virtual std::string replaceStringNPC(const std::string& text) const = 0;  ///< unused

    /// Where a story event waits for the player to come by.
    struct Campsite {
        int64_t Target = 0;                  ///< a row of Camp, 0 for anywhere
        bool Entrance = false;               ///< behind an entrance that the town shows
        bool Black = false;                  ///< behind a dark screen
        int64_t BeginTalk = 0;               ///< tells the player that it waits
        std::optional<double> masterx = {};  ///< of its `Init`: where the leader stands at first
    };
    /// Null when the event doesn't begin in a town.
    virtual const Campsite* getCampsiteEvent(int64_t event) const = 0;
    /// Whether the `C_Trigger` of such an event holds; true for one without.
    virtual bool checkTrigger(int64_t event) const = 0;
    /// Has the leader walk to somebody as soon as the player is in that campsite.
    virtual void guideToNpc(int64_t campsite, int64_t npc) = 0;

    /// The town's menu, which holds what is shown over the town; null while there is no town.
    virtual engine::Node* townMenu() const = 0;
    /// The top page is the town's menu: no screen lies over it.
    virtual bool isMenuOnTop() const = 0;

    /// A step of a guide is under way, or the screens are locked until the next one shows.
    virtual bool isTeaching() const = 0;
    /// Whether a guide still has something to teach.
    virtual bool check(const GuideRecord& guide) const = 0;
    virtual void activateGuide(int64_t guide) = 0;
    /// Whether a guide begins at the town's menu (`u_guide.main` of its first step).
    virtual bool isMainGuide(int64_t guide) const = 0;
    /// Removes the running steps of guides ("ui" events) and the weak highlight.
    virtual void dropGuideSteps() = 0;
    /// Clears away what the current guide shows.
    virtual void clearCurrentGuide() = 0;
    /// Tells the server that a guide is over.
    virtual void requestFinishGuide(int64_t guide) = 0;
};

}  // namespace game
