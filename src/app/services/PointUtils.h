#pragma once

#include <set>
#include <variant>
#include <vector>

#include "app/components/BadgeSet.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "engine/scene/Timers.h"

namespace game {

/// The groups of red points that are one flag each, kept from one update to the next.
enum class Dot { Chat, Pvp, Task, Summon, SummonEx, Activity };

/// The main menu's buttons that can have a red point.
enum class MenuDot {
    MenuChar,
    MenuPet,
    MenuHall,
    MenuTask,
    MenuSummon,
    MenuSummonEx,
    MenuPvp,
    MenuChat,
    MenuActive,
    MenuVip,
    ActivityFirst,
};

/// A reason for a red point of the main menu, announced beside the feature that knows it, in a file
/// like ArenaDots.cpp:
///
///     const DotRule gardenDot{MenuDot::MenuHall, [] { return ixo.garden->hasPoint(); }};
///
/// A button asks whenever it is drawn. A group doesn't: its features call its `update…Flag` when
/// the answer may have changed.
struct DotRule {
    using Target = std::variant<Dot, MenuDot>;

    DotRule(Target lights, bool (*holds)()) : lights(lights), holds(holds) {
        all().push_back(this);
    }
    ~DotRule() { std::erase(all(), this); }
    DotRule(const DotRule&) = delete;
    static std::vector<const DotRule*>& all();
    /// Any reason for it holds.
    static bool anyHolds(Target lights);

    const Target lights;
    bool (*const holds)();
};

/// The red points of the main menu, and the marks on any widget (`ixo.point`). What lights a
/// hero's own tabs is in HeroDots.h and ReminderChecker.h.
class PointUtils {
public:
    PointUtils();

    // ---- Marks on a widget: the badges of its ReminderRender

    enum class Mark { NONE, DOT, PLUS };
    /// The offset moves a new dot from the top right corner.
    static void update(engine::Node& widget, Mark mark, engine::Vec2 offset = {});
    static void update(engine::Node& widget, bool dot, engine::Vec2 offset = {}) {
        update(widget, dot ? Mark::DOT : Mark::NONE, offset);
    }
    /// Of an equipment slot: POINT, ARROW, EXCHANGE and CARD, and the plus of an empty one. When
    /// both point and plus are asked for, neither changes.
    static void update2(engine::Node& slot, BadgeSet badges, bool plus = false);
    static void removePoint(engine::Node& widget) { update(widget, Mark::NONE); }  ///< unused

    // ---- Flags. Each is as its last update left it. After any number of updates in a frame,
    // UPDATE_POINT_DATA is posted once, in the next.

    /// All groups, without an event.
    void initData();
    void updateChatFlag() { refresh(Dot::Chat); }
    void updatePvpFlag() { refresh(Dot::Pvp); }
    void updateTaskFlag() { refresh(Dot::Task); }
    /// Runs on FREE_DRAWS_CHANGED.
    void updateSummonEggAndBox();
    /// Runs on ACHIEVEMENT_COMPLETED.
    void updateHallFlag();
    /// With `notify`, UPDATE_MAIN_MENU_ACTIVITY is posted too, at once.
    void updateActivityFlag(bool notify = false);

    /// What depends on the player's goods is worked out anew once he is in town with no screen over
    /// its menu; set on RED_POINTS_STALE.
    void setUpdatePointFlag(bool due) { stale_ = due; }
    bool getUpdatePointFlag() const { return stale_; }  ///< unused

    void setValue(Dot group, bool lit);
    bool getValue(Dot group) const { return lit_.contains(group); }
    /// Unused.
    bool getActiveFlag(int activityKind) const { return activities_.contains(activityKind); }
    /// Its reward waits; that of any achievement does.
    bool getAchiFlag(int64_t achievement) const { return achievements_.contains(achievement); }
    bool getAchiAllFlag() const { return !achievements_.empty(); }

    // ---- The main menu

    bool getMenuFlag(MenuDot button) const;
    void updateMenuPoint(engine::Node& widget, MenuDot button) const {
        update(widget, getMenuFlag(button));
    }

private:
    void refresh(Dot group);
    void refreshStale();
    void initActivityFlag();
    void initAchievementFlag();
    void announce();

    std::set<Dot> lit_;
    std::set<int> activities_;
    std::set<int64_t> achievements_;
    bool stale_ = false;
    engine::TimerId announcement_;
    engine::TimerSet timers_;
    ListenerSet listeners_;
};

}  // namespace game
