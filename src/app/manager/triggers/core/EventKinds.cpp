/*
 * Decides when town, battle and run-time events may start, and what happens when a step of them
 * ends. checkStart tests the place and the conditions, start takes the UI lock for town and battle
 * events, and onEventComplete goes on to a following step or completes the event. Town events also
 * save the town after each step and report to the service, whose answer arrives later through
 * callbacks.
 */
#include "app/manager/triggers/core/EventKinds.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/combat/StoryHooks.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/GuideListData.h"

namespace game::triggers {

// All three parts must hold, and an event or guide of 0 asks for nothing. The level is inclusive:
// a condition of 10 passes for a leader of level 10.
bool checkTrigger(const EventCondition& condition) {
    const UserInfoCache& user = *ixo.user;
    return (!condition.event || user.events.getEventCompleted(condition.event)) &&
           (!condition.guide || user.guide.hasHistory(condition.guide)) &&
           condition.level <= user.leader.level;
}

// ---- in town -----------------------------------------------------------------------------------

bool CampsiteTriggerEvent::mayStart() const {
    const EventRow& row = eventinfo();
    const int top = manager.current_page_id();
    return manager.town.incampsite &&
           (top == page::TOWN_MENU || top == page::TOWN_ENTRANCE || top == page::TOWN_STORY) &&
           (!row.campsite() || row.campsite() == ixo.user->role.campsite) &&
           (!row.C_Trigger || checkTrigger(*row.C_Trigger));
}

bool CampsiteTriggerEvent::checkStart() {
    // While the UI is being unlocked the event only waits and keeps its locks; they are given back
    // only when it may not start at all.
    if (mayStart()) return !ixo.layers->unlockingUI();
    locks.giveBack();  // whatever it waits for, the player has to do it
    return false;
}

void CampsiteTriggerEvent::start() {
    locks.holdUI();
    BaseTriggerEvent::start();
}

void CampsiteTriggerEvent::onEventComplete() {
    const int64_t id = eventid();
    // Saved before going on, under the id of the step just finished, because the next step's
    // restore looks for it there.
    manager.cache.saveEventCache(id);
    if (!eventinfo().reported()) return void(next());

    manager.town.stopMaster();
    setCompleted();
    locks.giveBack();
    // The answer may come when this event is gone, so the callbacks capture the engine and the id
    // instead of the event.
    TriggerEngine& engine = manager;
    const auto accepted = [&engine, id, last = !eventinfo().Follow] {
        if (last) engine.cache.clearEventCache(id);
    };
    // It stays listed, and is told again at the next visit; until then the town is free.
    manager.service.requestFinishEvent({id}, accepted, [&engine] { engine.town.giveUp(); });
}

void CampsiteTriggerEvent::quickFinish() {
    if (!inited() || iscompleted()) return;
    const int64_t id = eventid();
    // Checked before anything is changed, so an event with nothing to follow it simply keeps
    // running.
    const std::vector<int64_t> ids = manager.configure.getFollows(id);
    if (ids.empty()) return print("quickFinish=>event follow len 0 ");

    print("quickFinish=>");
    setCompleted();
    removeAllBehaviors();
    manager.town.release();
    locks.unlock(HeldLocks::UI, "quickFinish", true);
    locks.giveBack();
    TriggerEngine& engine = manager;
    const auto accepted = [&engine, id] {
        ixo.user->events.completeEvent(id);
        engine.removeEvent(id);
        engine.cache.clearEventCache(id);
        engine.town.resumeNPCs();
    };
    // The failure callback needs the event itself, so it checks that the event still exists before
    // resuming it.
    manager.service.requestFinishEvent(ids, accepted, [this, self = weak_from_this()] {
        if (!self.expired()) resume();
    });
}

// ---- in battle ---------------------------------------------------------------------------------

bool BattleTriggerEvent::checkStart() {
    const EventRow& row = eventinfo();
    battle::Scene* scene = manager.battle.scene();
    if (!scene || !std::ranges::count(row.Target, manager.battle.stageid())) return false;
    if (manager.battle.battle_auto_lock && ixo.layers->unlockingUI()) return false;
    if (!row.C_Trigger) return true;
    // A condition can only be tested against a running simulation; until there is one, the event
    // doesn't start.
    combat::Simulation* fight = scene->core_fight().simulation();
    return fight && combat::StoryHooks(*fight).check_condition(row.C_Trigger->inBattle);
}

void BattleTriggerEvent::start() {
    if (manager.battle.battle_auto_lock) locks.holdUI();
    BaseTriggerEvent::start();
}

void BattleTriggerEvent::onEventComplete() {
    // A further step keeps the UI lock held, so the lock is released only after the last one.
    if (next()) return;
    setCompleted();
    locks.unlock(HeldLocks::UI, "BattleTriggerEvent", true);
    manager.removeEvent(eventid());
}

// ---- made at run time --------------------------------------------------------------------------

bool CustomTriggerEvent::checkStart() {
    // Without an occasion the event may start anywhere. With entercamp 3 it needs the player in
    // town at campsite 3, and an entercamp of 0 never matches.
    const bool there = !occasion_ || (occasion_->entercamp && manager.town.incampsite &&
                                      occasion_->entercamp == ixo.user->role.campsite);
    if (!there) locks.giveBack();
    return there;
}

void CustomTriggerEvent::onEventComplete() {
    // A follower is armed in this same event, which therefore stays listed until a step has none.
    if (eventinfo().Follow) return arm(eventinfo().Follow);
    setCompleted();
    print("custom event ended ");
    manager.removeEvent(eventid());
}

}  // namespace game::triggers
