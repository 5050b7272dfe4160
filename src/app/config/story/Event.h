#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/config/battle/BattleCondition.h"
#include "app/config/story/EventStep.h"
#include "app/config/table/TableType.h"
#include "app/config/table/Values.h"

namespace game {

/// Where an event takes place; scripts write "campsite", "battle", "ui" or "custom".
enum class EventType { OTHER, CAMPSITE, BATTLE, UI, CUSTOM };

/// The occasion on which the server opens a chain; 0 for what doesn't matter.
struct EventOccasion {
    int64_t entercamp = 0;
    int64_t completestage = 0;
    int64_t enterbattle = 0;  ///< unused
    FIELDS(EventOccasion, entercamp, completestage, enterbattle)
};

/// When an event may start: all that is given for its type must hold.
struct EventCondition {
    // In town.
    int64_t event = 0;  ///< the chain of this event is complete
    int64_t guide = 0;  ///< this guide is finished
    int level = 0;      ///< the leader has reached it
    // In a guide.
    int enterui = 0;     ///< this page is on top
    bool main = false;   ///< the player is in town, and not on his way out
    int64_t battle = 0;  ///< this stage is being fought, or its first-time variant
    int status = 0;      ///< the page has raised this GuideStatus
    FIELDS(EventCondition, event, guide, level, enterui, main, battle, status)

    BattleCondition inBattle;
    std::vector<std::string> ignored;  ///< keys that mean nothing
};

/// What the bag must hold for a guide's step: equipment of this id, or for 0 any of that seat. The
/// first that is given counts.
struct EquipCondition {
    std::optional<int64_t> equip_wing, equip_head, equip_clothes, equip_cloak, equip_weapon,
        equip_shoes, equip_necklace, equip_ring;
    FIELDS(EquipCondition, equip_wing, equip_head, equip_clothes, equip_cloak, equip_weapon,
           equip_shoes, equip_necklace, equip_ring)
};

/// When a guide's step is passed over.
struct SkipCondition {
    int ui = 0;          ///< this page is open
    int status = 0;      ///< and has raised this GuideStatus
    int battle_num = 0;  ///< or: fewer units are left in the battle
    FIELDS(SkipCondition, ui, status, battle_num)
};

/// Marks an event that is reported to the server by itself, also in the middle of a chain.
struct PropertyChange {
    bool ignore = true;
    std::vector<ItemCount> give;  ///< what the local server hands out for it
    int64_t guide = 0;            ///< and the guide that it begins then
    FIELDS(PropertyChange, ignore, give, guide)
};

/// One step of a story or guide: what it waits for, its four phases, and the step that follows.
///
/// The files, in config/events, are JSON lists of rows that name only the columns they need.
struct EventRow {
    static constexpr const char* TABLE = "Event";
    int64_t ID = 0;
    EventType Type = EventType::OTHER;
    std::vector<int64_t> Target;  ///< the campsite (none: any), or the stages
    int64_t Follow = 0;
    int Run_Times = 0;  ///< never read
    bool Skip = false;  ///< unused
    bool Black = false;
    bool Entrance = false;  ///< the town opens with its entrance for this step
    int64_t BeginTalk = 0;  ///< tells a player who is elsewhere that it waits
    std::optional<EventOccasion> Trigger;
    std::optional<EventCondition> C_Trigger;
    EventStep READY, Init, CONTENT, END;
    std::optional<PropertyChange> Property_Change;
    // Of guides.
    int64_t Rollback = 0;  ///< where it goes on after a pause
    int64_t Step = 0;      ///< the guide
    bool Weak = false;
    bool Ignore = false;  ///< only closes screens
    EquipCondition CONDITIONS;
    int Level = 0;  ///< the leader's highest at which it may start
    std::vector<SkipCondition> Auto;
    std::string Tag;  ///< of a first step: for the next screen that asks for it
    TextId Talk;
    std::string Image;
    bool LOCAL = false;    ///< of a last step: the server doesn't know this guide
    bool ENDLOCK = false;  ///< of a last step: the screens stay locked
    COLUMNS(EventRow, ID, Type, Target, Follow, Run_Times, Skip, Black, Entrance, BeginTalk,
            Trigger, C_Trigger, READY, Init, CONTENT, END, Property_Change, Rollback, Step, Weak,
            Ignore, CONDITIONS, Level, Auto, Tag, Talk, Image, LOCAL, ENDLOCK)

    /// Whether the server is told when it is over.
    bool reported() const { return !Follow || Property_Change; }
    int64_t campsite() const { return Target.empty() ? 0 : Target.front(); }
};
extern template const TableType& tableType<EventRow>();

/// The chain of any event: ids of seven digits (guides, custom events) have three for the step, all
/// others four.
constexpr int64_t chainOf(int64_t event) {
    return event >= 1'000'000 && event < 10'000'000 ? event / 1000 : event / 10000;
}
/// The place of a story's event in its chain, from 1.
constexpr int eventStep(int64_t event) { return int(event % 10000); }

/// The town's story has a table for each chapter: "Event", "Event2" … "Event16".
constexpr int CHAPTER_TABLES = 16;

/// A file of events. Its rows' ids have nine digits, of which it owns the first two.
struct EventTable {
    const TableType& type;
    int prefix;
    EventType rows;
};
/// The chapters' in their order, then Z_Event.
const std::vector<EventTable>& eventTables();
/// D_Event, which no game loads.
const EventTable& dreamTable();

}  // namespace game
