/*
 * Runs the tab of two carnivals, which share one controller and differ by a CarnivalKind that
 * holds their layouts, request and counter. The configuration supplies the tasks and the shared
 * record their progress; the selected day and tab decide which of them getList returns. A claim
 * goes to the server first, and its reply makes getRewardResp bring the local record, the dots and
 * the rows in line. Days run from 1, with 0 for the tasks that span the whole carnival, and tabs
 * are numbered from 1 while their types are indexed from 0.
 */
#include <algorithm>
#include <set>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/text/FormatText.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/TaskRow.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/CellList.h"
#include "proto/activity_claims.pb.h"

namespace game::activity {

using namespace engine;

namespace {

constexpr int DAYS = 5, TABS = 4;
/// The day of the tasks that span the whole carnival, and the tab under which their dots count.
constexpr int WHOLE = 0, WHOLE_TAB = 20;

// A type outside 1 to 22 gets an empty title instead of a text lookup; 3 looks up
// activity.carnival_tab_3.
std::string titleOfTab(int64_t tab) {
    constexpr int64_t LAST_TAB = 22;
    if (tab < 1 || tab > LAST_TAB) return {};
    return ixo.text("activity.carnival_tab_" + std::to_string(tab));
}

// The reply's content is ignored: its arrival is what runs the callback, and the caller updates
// the record itself.
template <class Request, class Response>
void ask(const char* keyword, const Task& task, std::function<void()> claimed) {
    Request req;
    req.set_type(task.type);
    req.set_idx(task.index);
    sendRequest(keyword, req, {.rewards = true}, [claimed](const Response&) { claimed(); });
}

struct CarnivalKind {
    const char *layout, *rowLayout, *keyword;
    // Spelled with one pair of messages, yet it fits every instance of ask, since the message
    // types don't appear in its parameters.
    decltype(&ask<pb::CarnivalRewardReq, pb::CarnivalRewardResp>) send;
    int counter;  ///< the goal that counts the claimed tasks
    /// The button of an unfinished task can be pressed, and a claimed one has a mark in its place.
    bool festival = false;
};
constexpr CarnivalKind CARNIVAL{
    "View/ActivityUI/ActivityCarnivalUI.csb", "View/ActivityUI/ActivityCarnivalCell.csb",
    "activity.carnival.reward", ask<pb::CarnivalRewardReq, pb::CarnivalRewardResp>,
    goal_type::CARNIVAL_TASKS};
constexpr CarnivalKind FESTIVAL{"View/ActivityUI/ActivityCarnivaSpelUI.csb",
                                "View/ActivityUI/ActivityCarnivalSpeCell.csb",
                                "activity.carnivalspe.reward",
                                ask<pb::FestivalCarnivalRewardReq, pb::FestivalCarnivalRewardResp>,
                                goal_type::FESTIVAL_TASKS,
                                true};

/// Five days of tasks; each day has up to four tabs of them.
class CarnivalController : public ActivityTab {
public:
    // The callback of the tabs uses list_, which is bound after tabs_, so it must not run before
    // construction has passed both. The titles start empty and are set by selectDay.
    CarnivalController(const TabOptions& options, const CarnivalKind& kind)
        : ActivityTab(kind.layout, options),
          kind_(kind),
          tabs_(common::tabsIn(get("tabs"), {.titles = std::vector<std::string>(TABS),
                                             .changed = [this](int) { list_.show(getList()); }})),
          list_(common::listIn<Task>(get("n_tv"), {.layout = kind.rowLayout})) {
        list_.fill = [this](View& row, const Task& task, int) { fillRow(row, task); };
        for (int day = WHOLE; day <= DAYS; ++day)
            clicks().setClick(dayButton(day), [this, day] { selectDay(day); });
        for (int day = 1; day <= DAYS; ++day)
            dayButton(day).get<Label>("caption").setText(ixo.text("activity.carnival_day", day));
    }

    void onEnter() override {
        const int day =
            record() ? carnivalDay(ixo.time->toLocal({record()->got_time()}), ixo.time->nowtime())
                     : 1;
        get<Label>("t_cur").setText(ixo.text("activity.carnival_day", day));
        countDownToEnd("t_time", "common.ends_in");
        // Day 7 is still shown as 7 in the caption, but counts as 5 here, which opens every day
        // and selects the last one. Set before selectDay, because fillRow compares each task's day
        // with it.
        today_ = std::clamp(day, 1, DAYS);
        selectDay(today_);
        ixo.evt->regist(this, UPDATE_REWARD_CARNIVAL, [this] { updatePoint(); });
        // The rows are rebuilt only when the fetch reports back, by which time the tab may be
        // gone; hence weakly.
        ixo.evt->regist(this, UPDATE_MONEY, [this] {
            fetchActivityInfo(activity().kind(), weakly(this, [this] { list_.update(getList()); }));
        });
    }

private:
    /// Null while the server has told of none.
    pb::GoalList* record() const {
        const ActivityListData& all = ixo.user->activity;
        // The presence is tested first because a mutable accessor would create an empty record
        // where there was none. The pointer is mutable so that a claim can be entered in it.
        if (!kind_.festival)
            return all.state().has_carnival() ? all.info->mutable_carnival() : nullptr;
        return all.state().has_festival_carnival() ? all.info->mutable_festival_carnival()
                                                   : nullptr;
    }

    Node& dayButton(int day) const {
        return get(day == WHOLE ? "b_all" : "day_btn_" + std::to_string(day));
    }

    // The set drops duplicates and sorts: tasks with the types 7, 3, 7 give 3 and 7, so the first
    // tab shows 3. selectDay, getList and updatePoint all rely on this same order.
    std::vector<int64_t> tabsOf(int day) const {
        std::set<int64_t> tabs;
        for (const auto& task : conf().carnival_conf().carnival_desc())
            if (task.days() == day) tabs.insert(task.tabtype());
        return {tabs.begin(), tabs.end()};
    }

    void selectDay(int selected) {
        // Stored first, because getList and updatePoint read it.
        selected_ = selected;
        for (int day = WHOLE; day <= DAYS; ++day) {
            Node& button = dayButton(day);
            button.get("sel").setVisible(day == selected);
            button.get("nor").setVisible(day != selected);
            button.setEnabled(day != selected);
        }
        const std::vector<int64_t> types = tabsOf(selected);
        for (int tab = 1; tab <= TABS; ++tab) {
            // A day with two types shows two tabs and hides the others; types beyond the fourth
            // get no tab.
            tabs_.setShown(tab, tab <= std::ssize(types));
            if (tab <= std::ssize(types)) tabs_.setTitle(tab, titleOfTab(types[size_t(tab) - 1]));
        }
        // The rows aren't filled here but by the callback of the tabs, so the titles and selected_
        // have to be set by now.
        tabs_.select(1);
        updatePoint();
    }

    /// The rows of the selected day and tab.
    std::vector<Task> getList() const {
        const std::vector<int64_t> types = tabsOf(selected_);
        // With no tab selected, 0 - 1 turns into a huge unsigned number, which the check below
        // rejects along with tabs that the day lacks.
        const auto tab = size_t(tabs_.selected() - 1);
        if (!record() || tab >= types.size()) return {};
        std::vector<Task> tasks;
        for (const auto& task : conf().carnival_conf().carnival_desc())
            if (task.days() == selected_ && task.tabtype() == types[tab])
                tasks.push_back(taskOf(task));
        // By type and then by index: (2, 1), (1, 3), (1, 1) become (1, 1), (1, 3), (2, 1).
        std::ranges::sort(tasks, {},
                          [](const Task& task) { return std::pair(task.type, task.index); });
        return withProgress(std::move(tasks), *record());
    }

    // Dots are counted by activity and tab type. A day is lit if one of its types is, while the
    // tasks of the whole carnival count under WHOLE_TAB whatever their own types are.
    void updatePoint() {
        const auto lit = [this](int64_t tab) {
            return ixo.user->activity.getPointListInner(activity().id, tab) > 0;
        };
        dayButton(WHOLE).get("dot").setVisible(lit(WHOLE_TAB));
        for (int day = 1; day <= DAYS; ++day)
            dayButton(day).get("dot").setVisible(std::ranges::any_of(tabsOf(day), lit));
        const std::vector<int64_t> types = tabsOf(selected_);
        for (size_t i = 0; i < std::min<size_t>(types.size(), TABS); ++i)
            tabs_.setDot(int(i) + 1, lit(selected_ == WHOLE ? WHOLE_TAB : types[i]));
    }

    void fillRow(View& row, const Task& task) {
        // On day 3 a task of day 4 is closed: it is drawn as unreached, without a button and with
        // the day on which it opens. Tasks of day 0 are always open.
        const bool open = task.day <= today_, taken = open && task.claim == Claim::TAKEN;
        fillTaskRow(row, task, open ? task.claim : Claim::UNREACHED);
        Label& later = row.get<Label>("t_live");
        later.setVisible(!open);
        later.setText(ixo.text("activity.carnival_from_day", task.day));
        // In the festival the mark takes the place of a claimed task's button; the other carnival
        // keeps the button and lets showClaim draw its state.
        row.get("b_get").setVisible(open && !(kind_.festival && taken));
        if (kind_.festival)
            row.get("i_got").setVisible(taken);
        else
            showClaim(row.get<Button>("b_get"), task.claim);
        // The task is captured by value, as the reference needn't outlive this call.
        row.click("b_get", [this, task] { claim(task); });
    }

    void claim(const Task& task) {
        if (refusedAsOver()) return;
        // Matters for the festival, where the button of an unfinished task can be pressed: it
        // gives a tip and sends nothing.
        if (task.claim == Claim::UNREACHED)
            return ixo.game->showTip(ixo.text("common.not_finished_yet"));
        kind_.send(kind_.keyword, task, [self = shared(this), task] { self->getRewardResp(task); });
    }

    void getRewardResp(const Task& task) {
        if (pb::GoalList* goals = record()) {
            completeTask(*goals, task.type, task.index);
            pb::GoalList::Goal* counter = findGoal(*goals, kind_.counter);
            // The counter goal counts claimed tasks, so it goes up here too, from 4 to 5 for
            // example. Claiming a task of the counter's own type doesn't raise it, and a counter
            // without a value is left alone.
            if (task.type != kind_.counter && counter && counter->entity1().has_curval())
                counter->mutable_entity1()->set_curval(counter->entity1().curval() + 1);
        }
        // Removed before updatePoint, which counts what is left.
        ixo.user->activity.removePointListInner(activity().id, task.tab);
        updatePoint();
        list_.show(getList());
        removePoint();
    }

    // A reference, so the kind must outlive the tab, as the two constants above do.
    const CarnivalKind& kind_;
    common::TabBar& tabs_;
    common::CellList<Task>& list_;
    int today_ = 1;  ///< at most the last day
    int selected_ = 1;
};

// Both tabs use the same class; the kind is passed as a template argument.
const TabKind carnival{activity_kind::CARNIVAL, tab<CarnivalController, CARNIVAL>};
const TabKind festival{activity_kind::FESTIVAL_CARNIVAL, tab<CarnivalController, FESTIVAL>};

}  // namespace

}  // namespace game::activity
