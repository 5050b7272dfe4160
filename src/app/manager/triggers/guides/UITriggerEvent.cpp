/*
 * Takes a guide through its steps: it waits until a step's page is ready, starts the step, and at
 * its end goes on, reports it or drops the event. The screens are locked during the waits, and the
 * state of that lock decides whether it may be taken again. A step that finds nothing to point at
 * is stopped and retried before it is submitted.
 */
#include "app/manager/triggers/guides/UITriggerEvent.h"

#include "app/Registry.h"
#include "app/config/story/Guide.h"
#include "app/config/table/Tables.h"
#include "app/events/StoryEvents.h"
#include "app/extension/mvc/Controller.h"
#include "app/manager/GameManager.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/GuideListData.h"

namespace game::triggers {

namespace {

constexpr int TRIES = 3;
constexpr double BETWEEN_TRIES = 1;
/// The longest draw of a summon takes less.
constexpr double SCREENS_COME_WITHIN = 10;

bool hasNext(int64_t guide) {
    const auto* row = ixo.data->find<GuideRow>(guide);
    return row && row->Next;
}

}  // namespace

// Whether the guide is local is read from the last row of its chain, so an earlier step knows it
// too, whatever its own LOCAL says.
UITriggerEvent::UITriggerEvent(TriggerEngine& manager, const EventRow& row)
    : BaseTriggerEvent(manager, row, "UITriggerEvent"),
      local_(manager.configure.getChain(row.ID).back()->LOCAL),
      inBattle_(manager.battle.scene() && (local_ || (row.C_Trigger && row.C_Trigger->battle))) {
    if (!row.Tag.empty()) ixo.game->setGuideTag(row.Tag);
}

// ---- waiting -----------------------------------------------------------------------------------

void UITriggerEvent::onPageOpens() {
    // Which stage a battle is about isn't known yet.
    if (isstarted() || eventinfo().C_Trigger->battle) return;
    // Comes before the hold: a lock that has run out turns FREE again, so the new one counts as a
    // first wait (HELD).
    lock.waitAnew();
    lock.hold("Controller open before");
}

bool UITriggerEvent::checkStart() {
    // An event made for a battle has no use once the battle scene is gone, so it removes itself
    // instead of waiting on.
    if (inBattle_ && !manager.battle.scene()) {
        manager.removeEvent(eventid());
        return false;
    }
    // The retry timer does nothing when it fires; that it is running is what keeps the step from
    // starting.
    if (engine::timers::running(retry_)) return false;
    using enum UIChecker::Answer;
    const UIChecker::Answer answer = checker().check();
    // Only a FREE lock is taken. After RAN_OUT the step goes on waiting for its page, but the
    // player can use the screens.
    if (answer == ON_PAGE && !eventinfo().C_Trigger->battle &&
        lock.state() == GuideLock::State::FREE)
        lock.hold("UITriggerEvent");
    if (answer == ELSEWHERE && lock.state() == GuideLock::State::HELD) checkDetour();
    return answer == READY;
}

void UITriggerEvent::checkDetour() {
    if (std::string front = GuideHelper::frontScreen(); front != front_) {
        // Remembering the screen makes each change count once; hurrying in every check would
        // restart the short countdown and it would never end.
        front_ = std::move(front);
        lock.hurry();
    }
}

bool UITriggerEvent::checkCondition() {
    if (checker().is_condition()) return true;
    if (eventinfo().Weak) submit();
    return false;
}

void UITriggerEvent::start() {
    // Takes the status down, so that the same signal doesn't start the step twice; stop() raises
    // it again for a retry.
    setStatus(false);
    BaseTriggerEvent::start();
}

void UITriggerEvent::setStatus(bool raised) {
    const auto& start = eventinfo().C_Trigger;
    Controller* page = start && start->status ? GuideHelper::subForId(start->enterui) : nullptr;
    if (!page) return;
    const auto status = GuideStatus(start->status);
    raised ? page->guide().setGuideStatus(status) : void(page->guide().getGuideStatus(status));
}

// ---- the end of a step -------------------------------------------------------------------------

void UITriggerEvent::onEventComplete() {
    const EventRow& row = eventinfo();
    checkFollowLock();
    if (!row.reported()) return void(next());
    if (row.LOCAL) return endLocally();
    setCompleted();
    manager.service.requestFinishGuide(row.Step, row.Follow ? row.ID : 0);
}

void UITriggerEvent::checkFollowLock() {
    constexpr std::string_view TAG = "UITriggerEvent.follow.check";
    const EventRow& row = eventinfo();
    front_ = GuideHelper::frontScreen();
    lock.waitAnew();
    // A strong step with a follower keeps this event's own lock for it. At the end of a guide the
    // helper's `endlock` takes over, since that doesn't depend on this event staying.
    if (row.Follow && !row.Weak)
        lock.hold(TAG);
    else if (row.ENDLOCK || (!row.Weak && hasNext(row.Step)))
        manager.guidehelper.endlock.hold(TAG);
    else
        lock.giveBack();
    checkRest(row.Follow);
}

/// As after a star for which the player had no sparks: its result never shows.
void UITriggerEvent::checkRest(int64_t next) {
    timers_.stop(rest_);
    if (!next || !manager.guidechecker.isIgnore(next)) return;
    const auto giveUp = [this, next] {
        const auto keptAlive = shared_from_this();
        // By then the event may have moved on to another step or have started this one; only one
        // still waiting as `next` is given up.
        if (eventid() == next && !isstarted()) submit();
    };
    rest_ = timers_.realEvery(SCREENS_COME_WITHIN, giveUp, 1);
}

void UITriggerEvent::endLocally() {
    ixo.user->guide.add_history({.id = eventinfo().Step});
    manager.removeEvent(eventid());
}

// ---- when it can't go on -----------------------------------------------------------------------

void UITriggerEvent::stop(bool forGood) {
    if (!forGood && isstarted()) setStatus(true);  // or it could never start again
    dismissLayer();
    lock.giveBack();
    BaseTriggerEvent::stop(forGood);
}

void UITriggerEvent::dismissLayer() {
    // The flag is cleared with the test, so a second stop posts nothing, and an event that has
    // shown no layer doesn't dismiss another's.
    if (std::exchange(hasLayer_, false)) ixo.evt->post(GUIDE_DISMISSED);
}

void UITriggerEvent::onTargetMissing() {
    print("nothing to point at=>");
    // A weak step is submitted at the first miss. A strong one is stopped at misses 1 and 2, with
    // a second's pause after each, and submitted at miss 3.
    if (eventinfo().Weak || ++misses_ == TRIES) return submit();
    stop();
    retry_ = timers_.once(BETWEEN_TRIES, [] {});
}

void UITriggerEvent::submit() {
    // Uses `local_` and not the row's LOCAL, so a local guide given up halfway is also recorded
    // here without a request.
    if (local_) return endLocally();
    manager.service.requestFinishGuide(eventinfo().Step);
    manager.removeEvent(eventid());
}

}  // namespace game::triggers
