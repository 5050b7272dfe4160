#pragma once

#include "app/manager/triggers/core/TriggerEvent.h"

namespace game::triggers {

/// A guide while it runs: each step waits for its page, and some are reported to the server.
class UITriggerEvent : public BaseTriggerEvent {
public:
    UITriggerEvent(TriggerEngine& manager, const EventRow& row)
        : BaseTriggerEvent(manager, row, "UITriggerEvent") {}

    void onEventComplete() override;

private:
    bool checkStart() override;
};

}  // namespace game::triggers
