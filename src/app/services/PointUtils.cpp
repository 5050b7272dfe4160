/*
 * Works out which red points are lit and draws the marks on widgets. Groups of rules are evaluated
 * into `lit_`, activities and achievements into sets of their own, and the menu buttons ask
 * `getMenuFlag`. Events trigger the updates; changes are gathered and announced by one
 * UPDATE_POINT_DATA in the next frame. `initData` builds everything anew without announcing it.
 */
#include "app/services/PointUtils.h"

#include <algorithm>

#include "app/Service.h"
#include "app/components/ReminderRender.h"
#include "app/events/ActivityEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/town/task/Options.h"
#include "app/services/town/AchievementManager.h"

namespace game {

namespace {

/// The buttons that show a group's flag.
constexpr std::pair<MenuDot, Dot> BY_GROUP[] = {
    {MenuDot::MenuChat, Dot::Chat},         {MenuDot::MenuPvp, Dot::Pvp},
    {MenuDot::MenuTask, Dot::Task},         {MenuDot::MenuSummon, Dot::Summon},
    {MenuDot::MenuSummonEx, Dot::SummonEx}, {MenuDot::MenuActive, Dot::Activity},
};

/// The groups that stay off while a screen is locked.
constexpr std::pair<Dot, ScreenName> LOCKED_WITH[] = {
    {Dot::Task, task::TASK},
    {Dot::Summon, summon::SUMMON},
    {Dot::SummonEx, summon::SUMMON_EX},
};

// The lock is tested before the rules, so a rule that holds cannot light a group whose screen is
// still locked. Groups outside LOCKED_WITH depend on their rules alone.
bool isDue(Dot group) {
    for (const auto& [locked, screen] : LOCKED_WITH)
        if (locked == group && !ixo.module->checkLock(screen)) return false;
    return DotRule::anyHolds(group);
}

}  // namespace

std::vector<const DotRule*>& DotRule::all() {
    // Built at the first call, so it is ready even for a caller that runs while other files'
    // globals are being initialised.
    static std::vector<const DotRule*> announced;
    return announced;
}

bool DotRule::anyHolds(Target lights) {
    return std::ranges::any_of(
        all(), [lights](const DotRule* rule) { return rule->lights == lights && rule->holds(); });
}

// ---- Marks

void PointUtils::update(engine::Node& widget, Mark mark, engine::Vec2 offset) {
    ReminderRender& render = ReminderRender::of(widget);
    render.setPointOffset(offset);
    render.check(mark == Mark::DOT ? Badge::POINT : mark == Mark::PLUS ? Badge::PLUS : BadgeSet());
}

void PointUtils::update2(engine::Node& slot, BadgeSet badges, bool plus) {
    ReminderRender& render = ReminderRender::of(slot);
    render.standOnSlot();
    // A slot with both a plus and a point due gets no new point: it keeps whichever of the two
    // marks it shows already. A slot showing only a plus stays at the plus. This has to be read
    // before `check` replaces the marks.
    if (plus && badges.has(Badge::POINT)) {
        badges.remove(Badge::POINT);
        for (const Badge kept : {Badge::POINT, Badge::PLUS})
            if (render.shows(kept)) badges.add(kept);
    } else if (plus) {
        badges.add(Badge::PLUS);
    }
    render.check(badges);
}

// ---- Flags

PointUtils::PointUtils() : listeners_(*ixo.evt) {
    listeners_.add(FREE_DRAWS_CHANGED, [this] { updateSummonEggAndBox(); });
    listeners_.add(ACHIEVEMENT_COMPLETED, [this] { updateHallFlag(); });
    listeners_.add(TASK_ADD_NEW, [this] { updateTaskFlag(); });
    listeners_.add(TASK_CHANGED, [this] { updateTaskFlag(); });
    // Only sets a flag, so many of these events in one frame cost a single refresh.
    listeners_.add(RED_POINTS_STALE, [this] { setUpdatePointFlag(true); });
    timers_.perFrame([this] { refreshStale(); });
}

void PointUtils::initData() {
    lit_.clear();
    for (const auto& [button, group] : BY_GROUP)
        if (isDue(group)) lit_.insert(group);
    // Has to follow the loop, because it overrules what the rules said about Dot::Activity.
    initActivityFlag();
    initAchievementFlag();
}

void PointUtils::initActivityFlag() {
    activities_.clear();
    // What has ended keeps its count until logout, but has no tab on which to collect anything.
    for (const auto& [kind, count] : ixo.user->activity.pointList)
        if (ixo.user->activity.hasActivity(kind)) activities_.insert(kind);
    lit_.erase(Dot::Activity);
    if (!activities_.empty()) lit_.insert(Dot::Activity);
}

void PointUtils::initAchievementFlag() {
    achievements_.clear();
    // Achievements of type CONDITION light nothing here, even with a reward waiting.
    for (const AchievementRecord* waiting : achi::getAchiWithReward())
        if (waiting->type != AchievementType::CONDITION) achievements_.insert(waiting->id);
}

void PointUtils::updateSummonEggAndBox() {
    refresh(Dot::Summon);
    refresh(Dot::SummonEx);
}

void PointUtils::updateHallFlag() {
    initAchievementFlag();
    announce();
}

void PointUtils::updateActivityFlag(bool notify) {
    initActivityFlag();
    announce();
    if (notify) ixo.evt->post(UPDATE_MAIN_MENU_ACTIVITY);
}

void PointUtils::refreshStale() {
    if (!stale_ || !ixo.module->checkInMain()) return;
    // Cleared before the work, so that a new request made during the refresh is kept for the next
    // frame. Away from the main screen the flag simply waits.
    stale_ = false;
    ixo.user->activity.updatePointGodOfWealth(true);
    updateActivityFlag();
}

void PointUtils::refresh(Dot group) { setValue(group, isDue(group)); }

void PointUtils::setValue(Dot group, bool lit) {
    if (lit)
        lit_.insert(group);
    else
        lit_.erase(group);
    announce();
}

void PointUtils::announce() {
    // An announcement is already on its way and will cover this change too: refreshing both summon
    // groups posts one event, not two.
    if (announcement_) return;
    announcement_ = timers_.nextFrame([this] {
        // Cleared before posting, so that a listener that changes a flag gets a further
        // announcement instead of being ignored.
        announcement_ = {};
        ixo.evt->post(UPDATE_POINT_DATA);
    });
}

// ---- The main menu

bool PointUtils::getMenuFlag(MenuDot button) const {
    for (const auto& [shown, group] : BY_GROUP)
        if (shown == button) return getValue(group);
    // Buttons without a group have no kept flag; their rules are evaluated at each call.
    return DotRule::anyHolds(button);
}

const Service pointUtils{&Registry::point};

}  // namespace game
