/*
 * Shows the month's sign-in calendar and claims today's reward. The reward list is put into the
 * calendar once, on construction; what changes afterwards is read from the shared activity record
 * while the cells are drawn. So a claim copies the reply into that record first and then calls
 * refresh(), which redraws the cells, the two labels and the red points. A change of VIP level
 * leads to the same refresh().
 */
#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/activity/ActivityStates.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/CellList.h"
#include "proto/activity_claims.pb.h"

namespace game::activity {

using namespace engine;

namespace {

constexpr int WEEK = 7, WEEKS_IN_VIEW = 4;

/// From 1; 0 while the server has told of no sign-in.
int64_t today() {
    // The server's index is taken as the next day to sign for, so it is one ahead once today is
    // signed: 5 before signing gives 5, and 6 with the status set gives 5 again.
    const ActivityListData& record = ixo.user->activity;
    return record.state().qian_dao().day_idx() - (record.getCheckInStatus() ? 1 : 0);
}

/// The month's calendar: one reward a day, which VIPs get twice on the marked days.
class CheckInController : public ActivityTab {
public:
    explicit CheckInController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/CheckInUI.csb", options),
          calendar_(common::listIn<CheckInDay>(
              get("calendar"),
              {.layout = "View/ActivityUI/CheckInCell.csb", .columns = WEEK, .gap = 10})) {
        // The list counts cells from 0, the days count from 1.
        calendar_.fill = [this](View& cell, const CheckInDay& day, int index) {
            fillDay(cell, day, index + 1);
        };
        calendar_.show(getCheckInData(conf().qian_dao_conf()));
    }

    void onEnter() override {
        refresh();
        // Starts three weeks before today, so that today's row is the last of the four in view. On
        // day 30 this gives index 8, in the second row, while today's index 29 is in the fifth; up
        // to day 22 it gives 0.
        calendar_.scrollTo(std::max(int(today()) - 1 - (WEEKS_IN_VIEW - 1) * WEEK, 0));
        ixo.evt->regist(this, UPDATE_VIP, [this] { refresh(); });
    }

private:
    void refresh() {
        ActivityListData& record = ixo.user->activity;
        calendar_.redraw();
        get("totals").setVisible(record.state().has_qian_dao());
        get<Label>("lab_total")
            .setText(ixo.text("activity.days_signed_in") +
                     formatText("{1}/{2}", record.state().qian_dao().day_idx() - 1,
                                calendar_.items().size()));
        get<Label>("lab_today")
            .setText(ixo.text(record.getCheckInStatus() ? "activity.signed_in_today"
                                                        : "activity.not_signed_in_today"));
        record.updatePointCheckIn(false);
        showPoints();
    }

    void fillDay(View& cell, const CheckInDay& day, int number) {
        common::rewardIconIn(cell.get("icon"), {.data = iconOf(ItemCount{day.id, day.num}),
                                                .enableTipOnScreen = true});
        cell.get<Label>("day").setText(std::to_string(number));
        Sprite& badge = cell.get<Sprite>("vipImage");
        badge.setVisible(day.vip.has_value());
        if (day.vip) badge.setPicture(formatText("View/ActivityUI/sign/v{1}.png", *day.vip));

        const ActivityListData& record = ixo.user->activity;
        // While today() is 0 no cell matches, since numbers start from 1.
        const bool waits = number == today() && record.checkInWaits();
        cell.get("passImage").setVisible(number <= today());
        cell.get("signIcon").setVisible(number <= today() && !waits);
        // A reward that waits though today is already signed for gets the other icon, mendIcon,
        // instead.
        cell.get("getIcon").setVisible(waits && !record.getCheckInStatus());
        cell.get("mendIcon").setVisible(waits && record.getCheckInStatus());
        // Today's cell keeps the tap from the reward's tip, also with nothing left to claim.
        cell.get("hitButton").setVisible(number == today());
        // Holds the value of waits from this drawing, so a cell must be redrawn after a claim for
        // its tap to change.
        cell.click("hitButton", [this, waits] {
            if (waits) claim();
        });
    }

    void claim() {
        pb::QianDaoRewardReq req;
        req.set_type(int(SignIn::MONTHLY));
        sendRequest("activity.checkin.reward", req, {.rewards = true},
                    [self = shared(this)](const pb::QianDaoRewardResp& resp) {
                        // A reply without the record leaves the old one in place, and the tab is
                        // redrawn from that.
                        if (resp.has_qian_dao())
                            *editActivity().mutable_qian_dao() = resp.qian_dao();
                        self->refresh();
                    });
    }

    common::CellList<CheckInDay>& calendar_;
};

const TabKind checkIn{activity_kind::CHECK_IN, tab<CheckInController>};

}  // namespace

}  // namespace game::activity
