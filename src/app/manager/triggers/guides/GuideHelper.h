#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "app/manager/triggers/guides/GuideLock.h"

namespace game {
class Controller;
struct ScreenRow;
}  // namespace game

namespace game::triggers {

class TriggerEngine;
class UITriggerEvent;

/// Scripts name screens by small numbers; these matter to the engine itself.
namespace page {
constexpr int TOWN_MENU = 4, TOWN_ENTRANCE = 60, TOWN_STORY = 61;
}

/// Finds pages among the open screens, and starts guides.
class GuideHelper {
public:
    explicit GuideHelper(TriggerEngine& manager) : manager_(manager) {}

    // ---- pages ---------------------------------------------------------------------------------

    struct Page {
        int id = 0;
        std::string_view path = "not set page";
    };
    /// 0 for a screen that is no page; empty for a page that there isn't.
    static int get_page_id(std::string_view path);
    static std::string_view path(int id);
    static Page getTopUI();
    /// The path of the foremost screen that was opened by name, page or not; "" in town.
    static std::string frontScreen();
    /// The open screen, or null.
    static Controller* subForPath(std::string_view path);
    static Controller* subForId(int page);
    /// A scene as the scene, others as a pop-up (`trans`) or plainly.
    static void openModule(int page, bool trans);

    // ---- guides --------------------------------------------------------------------------------

    /// The first event of a guide's script; 0 for none.
    static int64_t getStepEvent(int64_t guide);
    void activateGuide(int64_t guide) const;
    bool isMainGuide(int64_t guide) const;
    /// The first unfinished guide, or null.
    std::shared_ptr<UITriggerEvent> getGuideEvent() const;
    /// The page that it waits for, unless it is weak; else 0.
    int getGuidePage() const;
    /// Two custom events that walk the leader to somebody; answers the first.
    int64_t createGuideToNPC(int64_t campsite, int64_t npc);

    /// What a guide that is over has left locked for whatever follows it.
    GuideLock endlock;

private:
    TriggerEngine& manager_;
    int walks_ = 0;
};

}  // namespace game::triggers
