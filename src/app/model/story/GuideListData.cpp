/*
 * Holds at most one running tutorial beside a history with no id twice; the event trigger decides
 * whether a new one may start.
 */
#include "app/model/story/GuideListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/model/story/EventTriggerManager.h"

namespace game {

void GuideListData::add(const GuideRecord& guide) {
    if (!ixo.trigger->check(guide)) return ixo.trigger->requestFinishGuide(guide.id);
    if (has(guide.id)) return;
    // Another guide may still run; the trigger drops it before current is overwritten and the new
    // id is activated.
    if (current) ixo.trigger->clearCurrentGuide();
    current = guide;
    ixo.trigger->activateGuide(guide.id);
}

void GuideListData::add_history(const GuideRecord& guide) {
    if (!hasHistory(guide.id)) history_list.push_back(guide);
}

void GuideListData::remove(int64_t guide) {
    current.reset();
    // The entry carries only the id, which is all that hasHistory compares.
    add_history({.id = guide});
}

void GuideListData::removeHistory(int64_t guide) {
    std::erase_if(history_list, [&](const GuideRecord& known) { return known.id == guide; });
}

bool GuideListData::hasHistory(int64_t guide) const {
    return std::any_of(history_list.begin(), history_list.end(),
                       [&](const GuideRecord& known) { return known.id == guide; });
}

}  // namespace game
