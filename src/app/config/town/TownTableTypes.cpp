/*
 * Teaches the table reader the cell form of task targets and instantiates the types of the town's
 * tables. A target cell goes through Form<TaskTarget>, whose readValues also serves the record
 * form of TaskTargets.
 */
#include "app/config/table/TableReader.h"
#include "app/config/town/Ach_Project.h"
#include "app/config/town/Achievement.h"
#include "app/config/town/Camp.h"
#include "app/config/town/Handbook.h"
#include "app/config/town/Qiyu.h"
#include "app/config/town/Task.h"
#include "app/config/town/Task_Drop.h"

namespace game {

/// {"stage": [50020008, 1]} or {"petlevel": [20]}: a kind and its values. The longest form is
/// {"item": [id, count, cost, "name"], "desc": text}.
template <>
struct cells::Form<TaskTarget> {
    static void read(const CellValue& value, TaskTarget& result) {
        // An empty cell leaves the target's type empty, which is where taskTargets stops.
        if (value.isNothing()) return;
        if (!value.isRecord()) wrong(value, "one target");
        CellParts named(value);
        std::string name;
        for (CellValue part; named.next(name, part);) {
            if (name == "desc") {
                cells::read(part, result.desc);
                continue;
            }
            // Besides "desc" only one name may occur, in either order; a second kind is refused.
            if (!result.type.empty()) wrong(value, "one target");
            result.type = name;
            readValues(part, result);
        }
    }
    static void readValues(const CellValue& list, TaskTarget& result) {
        std::vector<std::string> values;
        cells::read(list, values);
        if (values.empty() || values.size() > 4) wrong(list, "one to four values");
        // Noted before the list is padded to four, after which the count would be lost.
        const bool single = values.size() == 1;
        values.resize(4);
        cells::read(CellValue(values[0]), result.id);
        cells::read(CellValue(values[1]), result.num);
        cells::read(CellValue(values[2]), result.cost);
        result.name = values[3];
        // For {"petlevel": [20]} the 20 is read as the id and moves to num, leaving id 0. A lone
        // 50020008 stays the id, and with two or more values nothing is swapped.
        if (single && result.id < LOWEST_ID) std::swap(result.id, result.num);
    }
    static constexpr int64_t LOWEST_ID = 10'000'000;  // a smaller single value is a count
};

void TaskTargets::read(const CellValue& value) {
    if (value.isNothing()) return;
    CellParts targets(value);
    if (value.isList()) {
        for (CellValue target; targets.next(target);) cells::read(target, emplace_back());
        return;
    }
    std::string type;
    for (CellValue values; targets.next(type, values);) {
        // Each name is a kind here, so {"stage": 50020008, "rolelevel": 8} makes two targets, the
        // first with that id, the second with num 8.
        push_back({.type = type});
        cells::Form<TaskTarget>::readValues(values, back());
    }
}

// These must stay below Form<TaskTarget>: a specialisation has to be declared before anything
// instantiates it.
template const TableType& tableType<Ach_ProjectRow>();
template const TableType& tableType<AchievementRow>();
template const TableType& tableType<CampRow>();
template const TableType& tableType<HandbookRow>();
template const TableType& tableType<QiyuRow>();
template const TableType& tableType<Task_DropRow>();
template const TableType& tableType<TaskRow>();

}  // namespace game
