/*
 * Teaches the table reader the cell types special to events and builds the list of event tables.
 * The chapter tables, Z_Event and D_Event share the columns and row type of "Event" and differ in
 * name and id prefix. The lists are made on first use and kept for the whole run, so references to
 * their table types stay valid.
 */
#include "app/config/story/Event.h"

#include <deque>

#include "app/config/table/TableReader.h"

namespace game {

namespace cells {

template <>
struct Form<EventType> {
    static void read(const CellValue& value, EventType& result) {
        using enum EventType;
        constexpr std::pair<std::string_view, EventType> NAMES[] = {
            {"campsite", CAMPSITE}, {"battle", BATTLE}, {"ui", UI}, {"custom", CUSTOM}};
        // An unknown name leaves the result as it was, which is OTHER in a new row.
        for (const auto& [name, type] : NAMES)
            if (value.text() == name) result = type;
    }
};

template <>
struct Form<EventCondition> {
    static void read(const CellValue& value, EventCondition& result) {
        if (!value.isRecord()) wrong(value, "named values");
        CellParts values(value);
        std::string name;
        for (CellValue field; values.next(name, field);) {
            // Both readers are offered the same key, so town, guide and battle conditions can
            // stand side by side in one record. A key that neither knows is kept by name instead
            // of failing the row.
            FieldReader<EventCondition> own{name, field, result};
            FieldReader<BattleCondition> inBattle{name, field, result.inBattle};
            EventCondition::fields(own);
            BattleCondition::fields(inBattle);
            if (!own.known && !inBattle.known) result.ignored.push_back(name);
        }
    }
};

template <>
struct Form<EventStep> {
    static void read(const CellValue& value, EventStep& result) {
        if (!value.isNothing()) result = EventStep(value.written());
    }
};

}  // namespace cells

template const TableType& tableType<EventRow>();

namespace {

constexpr int FIRST_CHAPTER_PREFIX = 11, CHAPTER_PREFIX_AHEAD = 24;
constexpr int BATTLE_PREFIX = 68, DREAM_PREFIX = 99;

/// A further table with the rows of "Event".
const TableType& tableNamed(std::string name) {
    // Deques, because growing one at its end doesn't move its elements: the table types keep
    // pointers into these names, and callers keep references to the types. Each call adds another
    // type, so callers store the result in a static.
    static std::deque<std::string> names;
    static std::deque<TableType> types;
    return types.emplace_back(
        names.emplace_back(std::move(name)).c_str(), false, tableType<EventRow>().newTable,
        [](TableType& type) { type.columns = tableType<EventRow>().columns; });
}

}  // namespace

const std::vector<EventTable>& eventTables() {
    static const std::vector<EventTable> tables = [] {
        std::vector<EventTable> all{
            {tableType<EventRow>(), FIRST_CHAPTER_PREFIX, EventType::CAMPSITE}};
        for (int chapter = 2; chapter <= CHAPTER_TABLES; ++chapter)
            all.push_back({tableNamed(EventRow::TABLE + std::to_string(chapter)),
                           chapter + CHAPTER_PREFIX_AHEAD, EventType::CAMPSITE});
        all.push_back({tableNamed("Z_Event"), BATTLE_PREFIX, EventType::BATTLE});
        return all;
    }();
    return tables;
}

const EventTable& dreamTable() {
    static const EventTable table{tableNamed("D_Event"), DREAM_PREFIX, EventType::BATTLE};
    return table;
}

}  // namespace game
