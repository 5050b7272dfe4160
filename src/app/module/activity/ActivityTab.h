#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/model/activity/ActivityListData.h"
#include "app/module/common/lists/CellList.h"

namespace game::activity {

/// What the frame tells a tab when it makes it.
struct TabOptions {
    Activity activity;
    std::optional<int> focus;  ///< see FrameOptions
    engine::Size size;         ///< of its page; without it, that of the layout
};

/// What it asks and gives; empty for an activity that the server has not sent.
const pb::ActivityConf& confOf(const Activity& activity);

/// The page of one activity in the frame. It is kept while other tabs show, and made anew when its
/// activity has changed.
class ActivityTab : public View {
public:
    const Activity& activity() const { return activity_; }
    /// Each time the frame has put it on show, with a state fresh from the server. The listeners
    /// that it registers here end when another tab is chosen.
    virtual void onEnter() = 0;
    /// It is showing what the player has just paid for, which a new day must not cut short.
    virtual bool playing() const { return false; }

protected:
    ActivityTab(const std::string& layout, const TabOptions& options);

    const pb::ActivityConf& conf() const { return confOf(activity_); }
    /// Lets a label count down to the activity's end, alone or in a text with one place for the
    /// time. It stops at zero, or says `over` from then on.
    void countDownToEnd(std::string_view label, TextName text = {}, TextName over = {});
    bool over() const;
    /// The same, which a toast then says.
    bool refusedAsOver() const;
    /// A reward was claimed: takes one red point off the activity, and shows that.
    void removePoint();
    /// The tab's red points have changed; this also reaches the menu after the frame has closed.
    void showPoints();

private:
    Activity activity_;
};

/// A number that the server sends as a text; 0 for anything else.
int64_t numberIn(std::string_view text);

/// Lists what the summon of a kind can bring now; nothing happens while the tables don't say.
void showSummonPool(int kind);

/// A strip of cards, with arrows at the sides where more lie.
common::ListLook sideways(std::string layout, int rows = 1);
/// The same with arrows that fade slowly, and stay until the very end is reached.
common::ListLook sidewaysToEnd(std::string layout, int rows = 1);

/// Asks "activity.info" for the state of a kind, puts it into the records and calls `done`.
void fetchActivityInfo(int kind, std::function<void()> done);

/// Announces the tab of a kind of activity, from the tab's own file:
///
///     const TabKind doubleReward{activity_kind::DOUBLE_REWARD, tab<DoubleRewardController>};
class TabKind {
public:
    using Make = std::shared_ptr<ActivityTab> (*)(const TabOptions&);
    /// Asks for the state of the kind, puts it into the records and calls `done`.
    using Fetch = void (*)(int kind, std::function<void()> done);

    TabKind(int kind, Make make, Fetch fetch = fetchActivityInfo);
    /// Every kind with a row of ActivityConf has one.
    static const TabKind& of(int kind);

    const Make make;
    const Fetch fetch;
};

/// Kinds that share a class name a constant that says how they differ: `tab<Carnival, FESTIVAL>`.
template <class Tab, const auto&... variant>
std::shared_ptr<ActivityTab> tab(const TabOptions& options) {
    return engine::make<Tab>(options, variant...);
}

}  // namespace game::activity
