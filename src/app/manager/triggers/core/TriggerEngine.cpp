/*
 * Owns the live story and guide events and drives them. An id is looked up in the configuration,
 * turned into an event of the fitting kind, listed and made ready; from then on the frame timer
 * updates it until it is removed, which also stops it. Screen changes arrive through listeners:
 * they tell a waiting guide that its page has opened, and rest or resume the town's sprites.
 * Events can add or remove others while they run, so loops here work on copies or by index.
 */
#include "app/manager/triggers/core/TriggerEngine.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/events/ScreenEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/EventKinds.h"
#include "app/manager/triggers/guides/UITriggerEvent.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventListData.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"

namespace game::triggers {

TriggerEngine::TriggerEngine() : configure(*ixo.data), listeners_(*ixo.evt) {
    listeners_.add(SCREEN_WANTED, [this] {
        if (story::CharacterNPC* leader = town.master()) leader->stopmove();
    });
    listeners_.add(CONTROLLER_DID_PUSH,
                   [this](const ScreenChange& push) { onScreenPushed(push.screen); });
    listeners_.add(CONTROLLER_DID_POP, [this] { updateTopPage(); });
    listeners_.add(TASK_ADD_ACCEPT, [this] { onAddAccecpTask(); });
    timers_.perFrame([this](double seconds) { update(seconds); });
}

// The events are stopped in the body because they use the town and the helpers, which are members
// and are destroyed only after it.
TriggerEngine::~TriggerEngine() { TriggerEngine::clearEvents(); }

// The cast is to a reference, so it throws if the registry holds another kind of trigger manager.
TriggerEngine& TriggerEngine::running() { return dynamic_cast<TriggerEngine&>(*ixo.trigger); }

void TriggerEngine::print(const std::string& text) {
    engine::logInfo("TRIGGER===EventTriggerManager", text);
}

// ---- live events -------------------------------------------------------------------------------

void TriggerEngine::addEvent(int64_t id) {
    const EventRow* row = configure.getEvent(id);
    if (!row) return print("not found event " + std::to_string(id));
    if (!build.GUIDE_SWITCH) return service.quickSkip(*row);
    // `getEvent()` compares chains, so a later step is refused too while any step of its chain is
    // live.
    if (getEvent(id)) return print("exists event " + std::to_string(id));
    if (const EventPtr event = makeEvent(*row)) {
        // The event is listed before `ready()`, so that whatever this sets off can already find
        // it. The local pointer keeps it alive even if it is removed again meanwhile.
        events_.push_back(event);
        event->ready();
    }
}

TriggerEngine::EventPtr TriggerEngine::makeEvent(const EventRow& row) {
    switch (row.Type) {
        case EventType::CAMPSITE:
            return std::make_shared<CampsiteTriggerEvent>(*this, row);
        case EventType::BATTLE:
            return std::make_shared<BattleTriggerEvent>(*this, row);
        case EventType::UI:
            return std::make_shared<UITriggerEvent>(*this, row);
        case EventType::CUSTOM:
            return std::make_shared<CustomTriggerEvent>(*this, row);
        default:
            // `addEvent()` adds nothing for such a row.
            return nullptr;
    }
}

void TriggerEngine::initEvents() {
    // A test id replaces the player's records altogether.
    if (build.TEST_TRIGGER_ID) return addEvent(build.TEST_TRIGGER_ID);
    // The copy keeps the loop valid if an event changes the records as it gets ready.
    for (const EventRecord& record : std::vector(ixo.user->events.processes)) addEvent(record.id);
}

TriggerEngine::EventPtr TriggerEngine::getEvent(int64_t id) const {
    const auto found = std::ranges::find(
        events_, chainOf(id), [](const EventPtr& event) { return chainOf(event->eventid()); });
    return found == events_.end() ? nullptr : *found;
}

std::vector<TriggerEngine::EventPtr> TriggerEngine::getEvents(EventType type) const {
    std::vector<EventPtr> found = events_;
    std::erase_if(found, [type](const EventPtr& event) { return event->type() != type; });
    return found;
}

void TriggerEngine::remove(const EventPtr& event) {
    // `event` must not refer to an element of `events_`, since erasing shifts the elements; the
    // callers therefore pass pointers of their own. Erasing comes before `stop(true)`, so code run
    // by the stop no longer finds the event.
    std::erase(events_, event);
    event->stop(true);
    print("clear event => " + std::to_string(event->eventid()));
}

void TriggerEngine::removeEvent(int64_t id) {
    if (const EventPtr event = getEvent(id)) remove(event);
}

void TriggerEngine::removeEvents(EventType type) {
    for (const EventPtr& event : getEvents(type)) remove(event);
}

void TriggerEngine::removeAllEvents() {
    for (const EventPtr& event : std::vector(events_)) remove(event);
}

void TriggerEngine::clearEvents() {
    // Leaving the town takes its own events and the custom ones that have started; custom ones
    // still waiting for a town go with `removeAllEvents()`.
    town.exitCampsite();
    battle.exitBattle();
    removeAllEvents();
    guidehelper.endlock.giveBack();
    service.forgetReports();
}

/// Events come and go meanwhile; one that is passed over has its turn in the next frame.
void TriggerEngine::update(double seconds) {
    // The size is read anew in each round and the pointer is copied, so an event may add others,
    // or remove itself, without ending its own life in mid-update.
    for (size_t i = 0; i < events_.size(); ++i)
        engine::guarded([event = events_[i], seconds] { event->update(seconds); });
    town.update(seconds);
}

void TriggerEngine::dump() const {
    for (const EventPtr& event : events_)
        print(std::to_string(event->eventid()) + (event->iscompleted() ? " completed" : " on"));
}

// ---- pages -------------------------------------------------------------------------------------

void TriggerEngine::onScreenPushed(const Controller& screen) {
    // 0 means that no guide waits for a page.
    if (const int awaited = guidehelper.getGuidePage()) {
        const int page = GuideHelper::get_page_id(screen.row().path);
        print("============>push=>" + std::string(screen.row().path) + "==>" +
              std::to_string(page) + "=" + std::to_string(awaited));
        if (page == awaited) guidehelper.getGuideEvent()->onPageOpens();
    }
    // The guide is told first, so during `onPageOpens()` the current page id is still that of the
    // page before.
    updateTopPage();
}

void TriggerEngine::updateTopPage() {
    const GuideHelper::Page top = GuideHelper::getTopUI();
    // Without a change of page nothing is paused or resumed, as when a window that is no page
    // opens over the menu.
    if (top.id == current_page_id_) return;
    top.id == page::TOWN_MENU ? town.resumeCampsite() : town.pauseCampsite();
    current_page_id_ = top.id;
    print("current page=>" + std::to_string(top.id) + " " + std::string(top.path));
}

// ---- the town ----------------------------------------------------------------------------------

void TriggerEngine::initCampsite(int64_t campsite, std::function<void()> ready) {
    town.exitCampsite();
    service.requestEnterCamp(campsite, std::move(ready));
}

void TriggerEngine::onAddAccecpTask() {
    for (const auto& [id, figure] : town.figures())
        if (figure->cid() && figure->isfixed() && figure->behaviorState())
            figure->resumeBehaviors();
}

const EventTriggerManager::Campsite* TriggerEngine::getCampsiteEvent(int64_t event) const {
    const EventRow* row = configure.getCampsiteEvent(event);
    if (!row) return nullptr;
    // The result points into a map, whose elements don't move, so it stays valid when other events
    // are asked for. Asking for the same event again overwrites what it points to.
    return &(campsites_[event] = {row->campsite(), row->Entrance, row->Black, row->BeginTalk,
                                  row->Init.masterx});
}

bool TriggerEngine::checkTrigger(int64_t event) const {
    const EventRow* row = configure.getCampsiteEvent(event);
    // An event that is unknown or has no condition passes.
    return !row || !row->C_Trigger || triggers::checkTrigger(*row->C_Trigger);
}

void TriggerEngine::guideToNpc(int64_t campsite, int64_t npc) {
    addEvent(guidehelper.createGuideToNPC(campsite, npc));
}

engine::Node* TriggerEngine::townMenu() const {
    return town.scene() ? town.scene()->menu() : nullptr;
}

void TriggerEngine::showScreenDialog(int64_t talk, std::function<void()> callback) {
    TriggerHelper::showScreenDialog(talk, std::move(callback));
}

std::string TriggerEngine::replaceStringNPC(const std::string& text) const {
    return TriggerHelper::replaceStringNPC(text);
}

// ---- guides ------------------------------------------------------------------------------------

TriggerEngine::EventPtr TriggerEngine::getWeakEvent() const {
    for (const EventPtr& step : getEvents(EventType::UI))
        if (step->isstarted() && !step->iscompleted() && step->eventinfo().Weak) return step;
    return nullptr;
}

void TriggerEngine::pauseWeakGuide(const std::string& path) {
    const EventPtr step = getWeakEvent();
    if (!step) return;
    // Unlike `remove()`, this stops the step without `true` and leaves it in `events_`, so it can
    // begin again.
    step->stop();
    print("pauseWeakGuide=>" + path);
}

void TriggerEngine::setGuided(Controller* screen) {
    // Ending the guard first releases the screen pointed into before; when that one leaves, it no
    // longer pauses the guide. Null does only this.
    guided_.end();
    if (!screen) return;
    // The key is copied now, so the callback needs nothing from the screen that is leaving.
    screen->onLeft(guided_.guard([this, path = screen->key()] {
        setGuided(nullptr);
        pauseWeakGuide(path);
    }));
}

bool TriggerEngine::isTeaching() const {
    const auto isUnderWay = [this](const EventPtr& step) {
        if (!step->isstarted() || step->iscompleted()) return false;
        const EventRow& row = step->eventinfo();
        const int id = row.C_Trigger ? row.C_Trigger->enterui : 0;
        // What the player opens over the hand of a weak step is his own business.
        if (row.Weak && id && id != current_page_id_) return false;
        // On the map any step can begin below a window, for not all windows count as pages.
        const Controller* page = GuideHelper::subForId(id);
        const bool onMap = page && page->above() == ixo.layers->sceneLayer.get();
        // Elsewhere than on the map a step under way counts at once; on the map it counts only
        // while no screen is in front.
        return !onMap || GuideHelper::frontScreen().empty();
    };
    // A locked UI is enough by itself, even with no guide step live.
    return ixo.layers->uiLocks() > 0 || std::ranges::any_of(getEvents(EventType::UI), isUnderWay);
}

void TriggerEngine::dropGuideSteps() {
    removeEvents(EventType::UI);
    // `clearCurrentGuide()` removes the same steps but leaves this lock held.
    guidehelper.endlock.giveBack();
}

void TriggerEngine::clearCurrentGuide() {
    print("GuideManager:clearCurrentGuide()");
    removeEvents(EventType::UI);
}

// `running()` relies on this entry, which puts a `TriggerEngine` into the registry's `trigger`
// slot.
const Service triggerEngine{&Registry::trigger, Service::of<TriggerEngine>};

}  // namespace game::triggers
