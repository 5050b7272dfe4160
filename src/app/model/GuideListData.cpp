/*
 * Keeps the current guide and those that are over, and has the story engine, when there is one,
 * show the current one.
 */
#include "app/model/GuideListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/model/EventTriggerManager.h"

namespace game {

void GuideListData::add(const GuideRecord& guide) {
    EventTriggerManager* teller = ixo.trigger;
    // A guide with nothing left to teach is reported as finished and never becomes current.
    if (teller && !teller->check(guide)) {
        teller->requestFinishGuide(guide.id);
        return;
    }
    if (has(guide.id)) return;
    // What the former guide shows is cleared while `current` still names it.
    if (teller && current) teller->clearCurrentGuide();
    current = guide;
    if (teller) teller->activateGuide(guide.id);
}

void GuideListData::add_history(const GuideRecord& guide) {
    if (!hasHistory(guide.id)) history_list.push_back(guide);
}

void GuideListData::remove(int64_t guide) {
    current.reset();
    add_history({.id = guide});
}

bool GuideListData::hasHistory(int64_t guide) const {
    return std::any_of(history_list.begin(), history_list.end(),
                       [&](const GuideRecord& known) { return known.id == guide; });
}

}  // namespace game
