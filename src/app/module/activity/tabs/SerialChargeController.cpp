/*
 * Runs an activity tab for recharging over several days. The first configured row is the grand
 * reward and the rows after it are the days, and the task type of the grand row selects the
 * progress entity and the title picture. The constructor binds the widgets to the configuration;
 * onEnter then fills the grand panel and the list and listens for ACTIVITY_NOTIFY. A notification
 * fetches the progress again, and both that fetch and a claim end in redraw. Progress is looked up
 * through goal() at each use, so no copy of it is kept here.
 */
#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/text/FormatText.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Goals.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/store/vip/Options.h"

namespace game::activity {

using namespace engine;

namespace {

using Row = pb::ActivityCell;

bool asksAnAmount(const Row& row) { return row.tasktype() == goal_type::DAYS_OF_AMOUNT; }

/// The number of a day's row, or the days that the grand reward needs.
int64_t dayOf(const Row& row) {
    // With an amount, para(0) holds the amount and the day moves to para(1); otherwise the day is
    // para(0). Parameters {500, 3} give 3 on an amount row. A row too short for its place gives 0.
    const int place = asksAnAmount(row) ? 1 : 0;
    return place < row.para_size() ? row.para(place) : 0;
}

// Adds the entries of got_conds to the conds that are past STEP_UNREACHED: 2 entries there and 1
// such step among 3 conds give 3. As a template it serves both entity1 and entity2 of a goal.
template <class Entity>
int64_t reachedSteps(const Entity& entity) {
    return entity.got_conds_size() + std::ranges::count_if(entity.conds(), [](const auto& step) {
               return step.state() != STEP_UNREACHED;
           });
}

/// Rewards for recharging day after day: the first row is the grand one, the others are the days.
class SerialChargeController : public ActivityTab {
public:
    explicit SerialChargeController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/SerialChargeUI.csb", options),
          rows_(conf().goal_actvys_conf().gai_desc()),
          grand_(rows_.empty() ? Row::default_instance() : rows_[0]),
          days_(common::listIn<const Row*>(get("list"),
                                           {.layout = "View/ActivityUI/SerialChargeCell.csb"})) {
        days_.fill = [this](View& cell, const Row* row, int) { fillDay(cell, *row); };
        get<Sprite>("titleImage")
            .setPicture(asksAnAmount(grand_) ? "View/ActivityUI/serialcharge/title_3.png"
                                             : "View/ActivityUI/serialcharge/title_1.png");
        common::fillRewardSlots(*this, "grand_", iconsOf(parseRewards(grand_)));
        click("PAY", [] { ixo.game->openUI(vip::VIP_PAY); });
        click("grandButton", [this] { claim(grand_); });
    }

    void onEnter() override {
        countDownToEnd("tipText", "activity.ends_in_time");
        showGrand();
        days_.show(listDays());
        ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] {
            fetchActivityInfo(activity().kind(), weakly(this, [this] { redraw(); }));
        });
    }

private:
    // Can be null, which listDays and showGrand allow for. The day rows are looked up under the
    // grand row's task type too.
    const pb::GoalList::Goal* goal() const {
        return ixo.user->activity.getTargetStatus(activity().id, grand_.tasktype());
    }
    Claim stateOf(const Row& row) const { return claimOf(stepOf(goal(), row.index())); }

    /// The open days by their numbers, then the claimed ones.
    std::vector<const Row*> listDays() const {
        std::vector<const Row*> days;
        // Until there is progress in the entity that belongs to the task type, the list stays
        // empty.
        if (!goal() || !(asksAnAmount(grand_) ? goal()->has_entity2() : goal()->has_entity1()))
            return days;
        for (int i = 1; i < rows_.size(); ++i) days.push_back(&rows_[i]);
        // Sorts by (taken, day), where false comes before true. Taken rows all get day 0, so the
        // stable sort leaves them in configuration order: day 1 taken with days 3 and 2 open gives
        // 2, 3, 1.
        std::ranges::stable_sort(days, {}, [this](const Row* row) {
            const bool taken = stateOf(*row) == Claim::TAKEN;
            return std::pair(taken, taken ? 0 : dayOf(*row));
        });
        return days;
    }

    void showGrand() {
        // The default instance stands in for missing progress, so the count of reached days is 0.
        const auto& steps = goal() ? *goal() : pb::GoalList::Goal::default_instance();
        const int64_t reached =
            asksAnAmount(grand_) ? reachedSteps(steps.entity2()) : reachedSteps(steps.entity1());
        const int64_t needed = dayOf(grand_);
        // Capped at the days needed: 9 reached of 7 shows as 7.
        get<Label>("done").setText(
            ixo.text("activity.recharge_days_done", std::min(reached, needed)));
        get<Label>("needed").setText(ixo.text("activity.recharge_days_needed", needed));
        get("grandLit").setVisible(stateOf(grand_) == Claim::WAITS);
        showClaim(get<Button>("grandButton"), stateOf(grand_));
    }

    void fillDay(View& cell, const Row& row) {
        // The amount text reads para(0), so an amount row without parameters takes the plain text
        // instead.
        cell.get<Label>("t_name").setText(
            asksAnAmount(row) && !row.para().empty()
                ? ixo.text("activity.recharge_amount_on_day", dayOf(row), row.para(0))
                : ixo.text("activity.recharge_on_day", dayOf(row)));
        common::fillRewardSlots(cell, "item_", iconsOf(parseRewards(row)));
        cell.get("lit").setVisible(stateOf(row) == Claim::WAITS);
        showClaim(cell.get<Button>("b_get"), stateOf(row));
        // The captured row is an element of the configuration, not a local of this call, so the
        // reference outlasts fillDay.
        cell.click("b_get", [this, &row] { claim(row); });
    }

    /// The rows keep their places.
    void redraw() {
        showGrand();
        // Draws the cells again without calling listDays, so a day claimed now moves behind the
        // open ones only at the next onEnter.
        days_.redraw();
    }

    void claim(const Row& row) {
        // Checked at the click, because the state may have changed since the button was drawn.
        if (refusedAsOver() || stateOf(row) != Claim::WAITS) return;
        claimTarget(activity().id, row.tasktype(), row.index(), [self = shared(this)] {
            self->redraw();
            self->removePoint();
        });
    }

    // Must stay declared before grand_: members are initialised in order of declaration, and
    // grand_ is bound to rows_[0].
    const google::protobuf::RepeatedPtrField<Row>& rows_;
    const Row& grand_;
    common::CellList<const Row*>& days_;
};

const TabKind serialCharge{activity_kind::SERIAL_CHARGE, tab<SerialChargeController>};

}  // namespace

}  // namespace game::activity
