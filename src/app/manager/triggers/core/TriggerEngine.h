#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/config/story/EventConfigure.h"
#include "app/events/EventManager.h"
#include "app/manager/triggers/core/BattleStage.h"
#include "app/manager/triggers/core/EventCache.h"
#include "app/manager/triggers/core/TownStage.h"
#include "app/manager/triggers/core/TriggerEvent.h"
#include "app/manager/triggers/core/TriggerHelper.h"
#include "app/manager/triggers/core/TriggerService.h"
#include "app/manager/triggers/guides/GuideChecker.h"
#include "app/manager/triggers/guides/GuideHelper.h"
#include "app/model/story/EventTriggerManager.h"

namespace game::triggers {

/// The story and guide engine (`ixo.trigger`): runs the live events in every frame, and holds what
/// they share.
class TriggerEngine : public EventTriggerManager {
public:
    using EventPtr = std::shared_ptr<BaseTriggerEvent>;

    TriggerEngine();
    ~TriggerEngine() override;
    /// `ixo.trigger`, as what it is.
    static TriggerEngine& running();
    static void print(const std::string& text);

    EventConfigure configure;
    TownStage town{*this};
    BattleStage battle{*this};
    TriggerService service{*this};
    EventCache cache{town};
    TriggerHelper helper;
    GuideHelper guidehelper{*this};
    GuideChecker guidechecker{configure};

    // ---- live events, one for a chain at most; any id of a chain names it ----------------------

    void addEvent(int64_t id);
    /// Those that the player's records list as on.
    void initEvents();
    EventPtr getEvent(int64_t id) const;
    std::vector<EventPtr> getEvents(EventType type) const;
    void removeEvent(int64_t id);
    void removeEvents(EventType type);
    void removeAllEvents();
    void update(double seconds);
    void dump() const;

    // ---- pages and guides ----------------------------------------------------------------------

    /// Of the topmost screen that is a page; 0 for none.
    int current_page_id() const { return current_page_id_; }
    /// The step of a weak guide that is being shown, or null.
    EventPtr getWeakEvent() const;
    /// It waits for its page again.
    void pauseWeakGuide(const std::string& path);
    /// A guide points into this screen, or into none: if it leaves the scene, a weak guide pauses.
    void setGuided(Controller* screen);

    // ---- for the layers below ------------------------------------------------------------------

    town::Story& townStory() override { return town; }
    battle::Story& battleStory() override { return battle; }
    void loadEvents() override { configure.loadEvents(); }
    void clearEvents() override;
    void initCampsite(int64_t campsite, std::function<void()> ready) override;
    void removeBlack() override { helper.removeBlack(); }
    void showScreenDialog(int64_t talk, std::function<void()> callback) override;
    void openPVE() override { TriggerHelper::openPVE(); }
    std::string replaceStringNPC(const std::string& text) const override;

    const Campsite* getCampsiteEvent(int64_t event) const override;
    bool checkTrigger(int64_t event) const override;
    void guideToNpc(int64_t campsite, int64_t npc) override;
    engine::Node* townMenu() const override;
    bool isMenuOnTop() const override { return current_page_id_ == page::TOWN_MENU; }

    bool isTeaching() const override;
    bool check(const GuideRecord& guide) const override { return guidechecker.check(guide); }
    void activateGuide(int64_t guide) override { guidehelper.activateGuide(guide); }
    bool isMainGuide(int64_t guide) const override { return guidehelper.isMainGuide(guide); }
    void dropGuideSteps() override;
    void clearCurrentGuide() override;
    void requestFinishGuide(int64_t guide) override { service.requestFinishGuide(guide); }

private:
    EventPtr makeEvent(const EventRow& row);
    void remove(const EventPtr& event);
    void onScreenPushed(const Controller& screen);
    void updateTopPage();
    void onAddAccecpTask();

    std::vector<EventPtr> events_;
    int current_page_id_ = 0;
    mutable std::map<int64_t, Campsite> campsites_;
    CallbackGuard guided_;
    ListenerSet listeners_;
    engine::TimerSet timers_;
};

}  // namespace game::triggers
