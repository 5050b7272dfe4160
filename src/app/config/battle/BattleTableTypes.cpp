/*
 * Turns cells of the battle tables into their types where one cell can be written in more than one
 * way or length, and instantiates the table descriptions of the battle rows, so that other source
 * files can link to them.
 */
#include "app/config/battle/Ai.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Damage_Derate.h"
#include "app/config/battle/Monster.h"
#include "app/config/battle/Raise_Eff.h"
#include "app/config/battle/Skill.h"
#include "app/config/battle/Time.h"
#include "app/config/table/TableReader.h"

namespace game {

/// Side, kind, and then as many limits as the kind has.
template <>
struct cells::Form<SkillRange> {
    // The cell 1, 2, 30, 40 gives side 1, kind 2 and limits 30 and 40; just two numbers leave the
    // limits empty.
    static void read(const CellValue& value, SkillRange& result) {
        std::vector<int64_t> numbers;
        cells::read(value, numbers);
        if (numbers.size() < 2) wrong(value, "side, kind and limits");
        result.side = int(numbers[0]);
        result.kind = int(numbers[1]);
        result.limits.assign(numbers.begin() + 2, numbers.end());
    }
};

// A single value is a bundle's member and leaves kind and amount untouched, so a fresh effect
// keeps kind 0.
void BuffEffect::read(const CellValue& value) {
    if (value.isList())
        cells::readParts(value, *this);
    else
        cells::read(value, member);
}

// A single number sets the group alone; the limit of a fresh StackGroup stays 0.
void StackGroup::read(const CellValue& value) {
    if (value.isList())
        cells::readParts(value, *this);
    else
        cells::read(value, group);
}

void GainText::read(const CellValue& value) {
    if (value.whole())
        cells::read(value, id);
    else
        cells::read(value, words);
}

template const TableType& tableType<AiRow>();
template const TableType& tableType<BuffRow>();
template const TableType& tableType<Damage_DerateRow>();
template const TableType& tableType<MonsterRow>();
template const TableType& tableType<Raise_EffRow>();
template const TableType& tableType<SkillRow>();
template const TableType& tableType<TimeRow>();

}  // namespace game
