// The rewards for recharging: so much today, so much in all, and so much at once.
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/TierStripTab.h"
#include "app/module/store/vip/Options.h"
#include "proto/activity_claims.pb.h"

namespace game::activity {

namespace {

// What sets the three tabs apart; the reward also decides which part of the record is read and
// written.
struct PayKind {
    PayReward reward;
    const char* layout;
    TextName title;
};
constexpr PayKind DAILY_PAY{PayReward::DAILY_SUM, "View/ActivityUI/DailyPayUI.csb",
                            "activity.recharge_diamonds"};
constexpr PayKind ALL_PAY{PayReward::WHOLE_SUM, "View/ActivityUI/AllPayUI.csb",
                          "activity.recharge_diamonds"};
constexpr PayKind ONE_PAY{PayReward::SINGLE, "View/ActivityUI/OnePayUI.csb",
                          "activity.pack_for_credits"};

class PayRewardController : public TierStripTab {
public:
    PayRewardController(const TabOptions& options, const PayKind& kind)
        : TierStripTab(kind.layout, options, {kind.title}), reward_(kind.reward) {
        // Single payments have their own table of rows; the daily and the whole sum share the
        // other one. reward_ is already set here, as the member list runs before the body.
        setRows(reward_ == PayReward::SINGLE ? conf().meiri_danbi_conf().reward_desc()
                                             : conf().leiji_conf().reward_desc());
        click("PAY", [] { ixo.game->openUI(vip::VIP_PAY); });
    }

private:
    Tier tierOf(const pb::ActivityCell& row) const override {
        const ActivityListData& record = ixo.user->activity;
        if (reward_ == PayReward::SINGLE) {
            // Single payments are matched by their exact amount, not by a sum: no record for that
            // amount means unreached, and a record with no rewards left means taken. There is no
            // progress to show.
            const auto* paid = record.getOnePayStatus(row.money());
            if (!paid) return {Claim::UNREACHED, row.money()};
            return {paid->reward_num() > 0 ? Claim::WAITS : Claim::TAKEN, row.money()};
        }
        const bool daily = reward_ == PayReward::DAILY_SUM;
        const int64_t total =
            (daily ? record.state().meiri_leiji() : record.state().jieduan_leiji()).total_money();
        // Below the limit the tier is unreached whatever the status says. With a limit of 500, a
        // total of 300 gives unreached with progress 300; a total of 600 gives waiting or taken,
        // as the status tells.
        if (total < row.limit()) return {Claim::UNREACHED, row.limit(), total};
        const bool open =
            daily ? record.getDailyPayStatus(row.limit()) : record.getAllPayStatus(row.limit());
        return {open ? Claim::WAITS : Claim::TAKEN, row.limit(), total};
    }

    void claim(const pb::ActivityCell& row) override {
        pb::ActivityChongzhiRewardReq req;
        // The enum's number goes to the server, so the values of PayReward can't be changed on
        // this side alone.
        req.set_id(int(reward_));
        // Goes through tierOf() to get the amount for a single payment and the limit for the sums.
        req.set_condition(tierOf(row).target);
        sendRequest("activity.get.payreward", req, {.rewards = true},
                    [self = engine::shared(this)](const pb::ActivityChongzhiRewardResp& resp) {
                        self->claimed(resp);
                    });
    }

    void claimed(const pb::ActivityChongzhiRewardResp& resp) {
        pb::ActivityState& state = editActivity();
        // The reply has one data field for both sums, so the tab's own kind decides which record
        // it replaces. Mixing them up would show one tab's total in the other.
        if (reward_ == PayReward::DAILY_SUM && resp.has_data())
            *state.mutable_meiri_leiji() = resp.data();
        if (reward_ == PayReward::WHOLE_SUM && resp.has_data())
            *state.mutable_jieduan_leiji() = resp.data();
        // Taken over whichever tab asked, as this field has a single place to go.
        if (resp.has_danbidata()) *state.mutable_meiri_danbi() = resp.danbidata();
        // Follows the copying above, since the tiers are worked out from the record.
        redraw();
        if (reward_ == PayReward::WHOLE_SUM) removePoint();
    }

    PayReward reward_;
};

const TabKind dailyPay{activity_kind::DAILY_PAY, tab<PayRewardController, DAILY_PAY>};
const TabKind allPay{activity_kind::ALL_PAY, tab<PayRewardController, ALL_PAY>};
const TabKind onePay{activity_kind::ONE_PAY, tab<PayRewardController, ONE_PAY>};

}  // namespace

}  // namespace game::activity
