#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "app/config/story/Event.h"
#include "app/manager/triggers/core/CallbackGuard.h"

namespace pb {
class GameEventFinishResp;
class GameEventNotify;
class GuideNotify;
}  // namespace pb

namespace game::triggers {

class BaseTriggerEvent;
class TriggerEngine;

/// The story's requests to the server, and the server's pushes of new events and guides.
class TriggerService {
public:
    using Callback = std::function<void()>;

    explicit TriggerService(TriggerEngine& manager);
    ~TriggerService();

    /// Reports events as over. When it is refused the player is asked whether to try again; if he
    /// doesn't, `abandoned` is called.
    void requestFinishEvent(const std::vector<int64_t>& ids, Callback accepted = {},
                            Callback abandoned = {});
    /// Calls back whatever the server says.
    void requestEnterCamp(int64_t camp, Callback done = {});
    /// Reports a step, after which its event goes on; or, without one, the whole guide, after which
    /// its event is removed. A refused step is taken again; a refused guide is over until the
    /// next login.
    void requestFinishGuide(int64_t guide, int64_t step = 0);
    /// Reports an event as over without running it.
    void quickSkip(const EventRow& row);
    /// The player has left: no reply and no question concerns the next one.
    void forgetReports();

    /// The `open_box_idx` of choices, which go with the next report.
    std::vector<int> event_submit_params;
    /// The first pet that a report has brought, until a step shows it; 0 for none.
    int64_t getpet_id = 0;

private:
    struct Report;
    void send(const std::shared_ptr<Report>& report);
    void askToRetry(const std::shared_ptr<Report>& report, const std::string& reason);
    void onFinishEvent(const Report& report, const pb::GameEventFinishResp& resp);
    void closeEvent(int64_t id, bool listed);
    std::shared_ptr<BaseTriggerEvent> getReported(int64_t step) const;
    void closeGuide(int64_t guide);
    void onEventNotify(const pb::GameEventNotify& push);
    void onGuideNotify(const pb::GuideNotify& push);

    TriggerEngine& manager_;
    CallbackGuard player_;
};

}  // namespace game::triggers
