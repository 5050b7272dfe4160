// The story's scripts. What a behaviour makes of its parameters is tested with the behaviours.
#include <utility>

#include "app/config/Function.h"
#include "app/config/battle/Monster.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/story/EventConfigure.h"
#include "app/config/story/NPC.h"
#include "app/config/story/Talk.h"
#include "app/config/town/Camp.h"
#include "tools/tables/Check.h"

namespace game {

namespace {

/// A number, or those of a list.
std::vector<int64_t> numbersIn(const CellValue& value) {
    // A single number comes back as a list of one. A value that is neither a number nor a list
    // gives no numbers, so callers check nothing for it.
    if (const auto single = value.whole()) return {*single};
    std::vector<int64_t> numbers;
    if (!value.isList()) return numbers;
    CellParts parts(value);
    // A part that isn't a whole number becomes 0, which refers() accepts as no reference.
    for (CellValue part; parts.next(part);) numbers.push_back(part.whole().value_or(0));
    return numbers;
}

// Checks one row of a script table. It keeps references to its arguments and copies none, so it
// must not outlive them; checkScripts builds and runs it in one statement. Its checks record
// faults and carry on, so a row can show several at once.
class RowCheck {
public:
    RowCheck(Check& check, const EventConfigure& scripts, const EventTable& table,
             const EventRow& row)
        : check_(check), scripts_(scripts), table_(table), row_(row) {}

    void run() const {
        // The digits above the lowest seven name the table: an ID of 123'456'789 needs the prefix
        // 12.
        holds(row_.ID / 10'000'000 == table_.prefix, "ID", "belongs to another table");
        holds(row_.Type == table_.rows, "Type", "not that of its table");
        // Targets of a battle script are stages, those of other scripts are camps.
        for (const int64_t target : row_.Target)
            row_.Type == EventType::BATTLE ? refers<StageRow>("Target", target)
                                           : refers<CampRow>("Target", target);
        refers<TalkRow>("BeginTalk", row_.BeginTalk);
        chain();
        if (row_.Trigger) occasion(*row_.Trigger);
        if (row_.C_Trigger) condition(*row_.C_Trigger);
        if (row_.Property_Change)
            for (const ItemCount& gift : row_.Property_Change->give)
                refers<ItemRow, EquipRow, CardRow, CharacterRow>("Property_Change", gift.id);
        phase("READY", row_.READY);
        phase("Init", row_.Init);
        phase("CONTENT", row_.CONTENT);
        phase("END", row_.END);
    }

private:
    void holds(bool condition, const std::string& column, const std::string& fault) const {
        if (!condition) check_.fault(table_.type.name, std::to_string(row_.ID), column, fault);
    }
    template <class... Rows>
    void refers(const std::string& column, int64_t id) const {
        // 0 means no reference and passes. Otherwise one hit among the given tables is enough, as
        // with a gift, which may be an item, equipment, a card or a character.
        holds(id == 0 || (check_.tables.find<Rows>(id) || ...), column,
              "no such row: " + std::to_string(id));
    }

    void chain() const {
        if (!row_.Follow) return;
        holds(chainOf(row_.Follow) == chainOf(row_.ID), "Follow", "leaves its chain");
        // getEnd is asked from this row on, so a chain that breaks off further along is reported
        // here too.
        holds(scripts_.getEnd(row_.ID).has_value(), "Follow", "the chain has no end");
    }
    void occasion(const EventOccasion& occasion) const {
        refers<CampRow>("Trigger", occasion.entercamp);
        refers<StageRow>("Trigger", occasion.completestage);
    }
    void condition(const EventCondition& condition) const {
        // Keys listed as ignored would have no effect in the game, so each becomes a fault.
        for (const std::string& key : condition.ignored)
            holds(false, "C_Trigger", "unknown: " + key);
        if (!condition.event) return;
        holds(scripts_.getCampsiteEvent(condition.event), "C_Trigger", "no such event");
        // The comparison is strict: waiting for an event of the row's own chain is a fault as
        // well. As chains may wait only for lower ones, they can't wait for each other in a
        // circle.
        holds(chainOf(condition.event) < chainOf(row_.ID), "C_Trigger", "waits for a later chain");
    }

    void phase(const std::string& column, const EventStep& step) const {
        for (const std::string& key : step.ignored) holds(false, column, "no such keyword: " + key);
        for (const StepCall& call : step.calls) {
            const std::string where = column + "." + std::string(call.keyword);
            // On bools, <= reads as "implies": a keyword with b_ needs a battle script, while one
            // without it may stand in either kind.
            holds(call.keyword.starts_with("b_") <= (row_.Type == EventType::BATTLE), where,
                  "needs a battle");
            for (const char* name : {"npc", "xnpc"})
                for (const int64_t npc : numbersIn(call.field(name)))
                    if (npc != SCRIPTS_LEADER && npc != SCRIPTS_FLY_POINT)
                        refers<NPCRow>(where, npc);
            for (const char* name : {"paopao", "msg", "story"}) names<StringRow>(where, call, name);
            names<TalkRow>(where, call, "talk");
            names<CharacterRow>(where, call, "cid");
            names<MonsterRow>(where, call, "monster_id");
            if (call.keyword == "b_add_unit")
                holds(call.field("pos").whole() <= 10 ||
                          (row_.C_Trigger && row_.C_Trigger->inBattle.round),
                      where, "an enemy needs the round of its C_Trigger");
        }
    }
    template <class Row>
    void names(const std::string& where, const StepCall& call, const char* name) const {
        for (const int64_t id : numbersIn(call.field(name))) refers<Row>(where, id);
    }

    Check& check_;
    const EventConfigure& scripts_;
    const EventTable& table_;
    const EventRow& row_;
};

/// No rows, and a fault, when the file can't be read.
std::span<const EventRow> rowsOf(Check& check, const EventTable& table) {
    try {
        // The cast holds only if the table's type really has EventRow as its rows. The span views
        // rows that the table owns.
        return static_cast<const Table<EventRow>&>(check.tables.all(table.type)).rows();
    } catch (const std::exception& error) {
        check.fault(table.type.name, "", "", error.what());
        return {};
    }
}

void checkScripts(Check& check) {
    const EventConfigure scripts(check.tables);
    // Called just for the fault it records when the dreams can't be read; the rows are dropped.
    rowsOf(check, dreamTable());
    for (const EventTable& table : eventTables()) {
        int64_t before = 0;
        for (const EventRow& row : rowsOf(check, table)) {
            // exchange hands back the previous ID and stores this one. With 5, 9, 7, 8 the fault
            // falls on 7 alone, as 8 is compared with 7. Equal IDs pass.
            if (row.ID < std::exchange(before, row.ID))
                check.fault(table.type.name, std::to_string(row.ID), "ID", "out of order");
            RowCheck(check, scripts, table, row).run();
        }
    }
    // Functions and stages can also wait for an event; 0 means that they don't.
    for (const FunctionRow& function : check.rows<FunctionRow>())
        if (function.Condition && function.Condition->event)
            check.at(function).holds(scripts.getCampsiteEvent(function.Condition->event),
                                     "Condition", "no such event");
    for (const StageRow& stage : check.rows<StageRow>())
        if (stage.Open_Con.event)
            check.at(stage).holds(scripts.getCampsiteEvent(stage.Open_Con.event), "Open_Con",
                                  "no such event");
}

const CheckGroup eventChecks(checkScripts);

}  // namespace

}  // namespace game
