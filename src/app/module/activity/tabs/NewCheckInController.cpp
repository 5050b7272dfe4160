/*
 * Shows a new player's seven days by means of a SevenDays view, which gets the rewards once and is
 * refreshed on entering, while dayClaimed() is handed to it as a free function.
 */
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/SevenDays.h"
#include "app/services/PointUtils.h"

namespace game::activity {

namespace {

/// Needs no tab, since the reply may come when the frame is gone.
void dayClaimed() {
    // The point is brought up to date before the flag and the event, so that whoever hears the
    // event finds it current.
    ixo.user->activity.updatePointNewCheckIn(true);
    ixo.point->updateActivityFlag();
    ixo.evt->post(UPDATA_NEWCHECKIN);
}

/// A new player's seven days.
class NewCheckInController : public ActivityTab {
public:
    explicit NewCheckInController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/NewCheckInUI.csb", options) {
        get("panel").add(days_);
        days_->showRewards(conf());
    }

    void onEnter() override {
        days_->refresh();
        ixo.user->activity.updatePointNewCheckIn(true);
    }

private:
    // Made before the constructor's body runs, which already adds it to the panel.
    std::shared_ptr<SevenDays> days_ = engine::make<SevenDays>(dayClaimed);
};

const TabKind newCheckIn{activity_kind::SEVEN_DAYS, tab<NewCheckInController>};

}  // namespace

}  // namespace game::activity
