#pragma once

#include "app/manager/triggers/core/TriggerEvent.h"

namespace game::triggers {

/// Whether the player has come as far as a town's event asks.
bool checkTrigger(const EventCondition& condition);

/// A story told in town. It holds the UI locked, and reports to the server.
class CampsiteTriggerEvent : public BaseTriggerEvent {
public:
    CampsiteTriggerEvent(TriggerEngine& manager, const EventRow& row)
        : BaseTriggerEvent(manager, row, "CampsiteTriggerEvent") {}

    /// Skips the rest of the chain.
    void quickFinish();  ///< unused
    void onEventComplete() override;

private:
    bool checkStart() override;
    void start() override;
    bool mayStart() const;
};

/// A scripted moment of a fight.
class BattleTriggerEvent : public BaseTriggerEvent {
public:
    BattleTriggerEvent(TriggerEngine& manager, const EventRow& row)
        : BaseTriggerEvent(manager, row, "BattleTriggerEvent") {}

    void onEventComplete() override;

private:
    bool checkStart() override;
    void start() override;
};

/// A chain made at run time, of which the server knows nothing.
class CustomTriggerEvent : public BaseTriggerEvent {
public:
    CustomTriggerEvent(TriggerEngine& manager, const EventRow& row)
        : BaseTriggerEvent(manager, row, "CustomTriggerEvent"), occasion_(row.Trigger) {}

    void onEventComplete() override;

private:
    bool checkStart() override;

    const std::optional<EventOccasion> occasion_;  ///< the first row's counts for all
};

}  // namespace game::triggers
