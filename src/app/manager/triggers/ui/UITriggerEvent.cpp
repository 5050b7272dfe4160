/*
 * Lets a guide step start once its page is current and that page's screen is ready, and at the end
 * either moves on or reports to the server.
 */
#include "app/manager/triggers/ui/UITriggerEvent.h"

#include "app/extension/mvc/Controller.h"
#include "app/manager/triggers/core/TriggerEngine.h"

namespace game::triggers {

bool UITriggerEvent::checkStart() {
    const auto& condition = eventinfo().C_Trigger;
    if (!condition) return true;
    // A condition that names no page never holds.
    if (!condition->enterui || condition->enterui != manager.current_page_id()) return false;
    const Controller* screen = GuideHelper::subForId(condition->enterui);
    return screen && screen->guideReady();
}

void UITriggerEvent::onEventComplete() {
    const EventRow& row = eventinfo();
    if (!row.reported()) return void(next());
    setCompleted();
    manager.service.requestFinishGuide(row.Step, row.Follow ? row.ID : 0, row.ID);
}

}  // namespace game::triggers
