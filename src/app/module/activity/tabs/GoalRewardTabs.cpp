// The rewards for combat power, levels, days logged in and diamonds spent.
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/Goals.h"
#include "app/module/activity/TierStripTab.h"

namespace game::activity {

namespace {

// What sets the four tabs apart; their rows come from the activity's own configuration.
struct GoalKind {
    int type;
    const char* layout;
    TextName title;
    // On for power and spending, where the tier also carries the player's current value.
    bool showsProgress = false;
};
constexpr GoalKind POWER_GOALS{goal_type::POWER, "View/ActivityUI/PowerRewardUI.csb",
                               "activity.reach_power", true};
constexpr GoalKind LEVEL_GOALS{goal_type::LEVEL, "View/ActivityUI/LevelRewardUI.csb",
                               "activity.reach_level"};
constexpr GoalKind LOGIN_GOALS{goal_type::LOGIN_DAYS, "View/ActivityUI/LoginRewardUI.csb",
                               "activity.days_played"};
constexpr GoalKind REBATE_GOALS{goal_type::DIAMONDS_SPENT, "View/ActivityUI/ConsumeRebateUI.csb",
                                "activity.spend_diamonds", true};

// The first parameter is the value to reach; a row without parameters counts as 0.
int64_t targetOf(const pb::ActivityCell& row) { return row.para().empty() ? 0 : row.para(0); }

class GoalRewardController : public TierStripTab {
public:
    GoalRewardController(const TabOptions& options, const GoalKind& kind)
        : TierStripTab(kind.layout, options, {.title = kind.title, .unreachedInWords = true}),
          kind_(kind) {
        // Called here rather than in the base's constructor, because tierOf() reads kind_, which
        // is set only by now.
        setRows(conf().goal_actvys_conf().gai_desc());
    }

private:
    /// An empty one while the server has told of none.
    const pb::GoalList::Entity1& measure() const {
        // Goals are looked up by activity and type together. The default instance lives as long as
        // the program, so returning a reference to it is sound, and its current value is 0.
        const auto* goal = ixo.user->activity.getTargetStatus(activity().id, kind_.type);
        return goal ? goal->entity1() : pb::GoalList::Entity1::default_instance();
    }

    Tier tierOf(const pb::ActivityCell& row) const override {
        // The state comes from the server's step for this target, not from comparing numbers here.
        // For a row of 5000 and a current value of 4200, a power tab gets target 5000 and progress
        // 4200.
        Tier tier{claimOf(game::find(measure(), targetOf(row))), targetOf(row)};
        if (kind_.showsProgress) tier.progress = measure().curval();
        return tier;
    }

    void claim(const pb::ActivityCell& row) override {
        const GoalStep found = game::find(measure(), targetOf(row));
        // Without a step from the server there is no index to send, so the tap does nothing.
        if (!found.step) return;
        claimTarget(activity().id, row.tasktype(), found.step->idx(),
                    [self = engine::shared(this)] {
                        self->removePoint();
                        self->redraw();
                    });
    }

    // A reference, so the kind must outlive the tab, as the constants above do.
    const GoalKind& kind_;
};

const TabKind powerGoals{activity_kind::POWER_GOALS, tab<GoalRewardController, POWER_GOALS>};
const TabKind levelGoals{activity_kind::LEVEL_GOALS, tab<GoalRewardController, LEVEL_GOALS>};
const TabKind loginGoals{activity_kind::LOGIN_GOALS, tab<GoalRewardController, LOGIN_GOALS>};
const TabKind rebateGoals{activity_kind::SPENDING_GOALS, tab<GoalRewardController, REBATE_GOALS>};

}  // namespace

}  // namespace game::activity
