/*
 * Reads the cells of unit tables that have a layout of their own and instantiates tableType() for
 * the row types. The Form specialisations let cells::read() parse a cell as a plain list of
 * numbers, or as one line, and put the result into the fields. They must stand before the
 * instantiations at the end, because C++ wants a specialisation declared before the first use that
 * would instantiate the general template.
 */
#include "app/config/battle/Ai.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Damage_Derate.h"
#include "app/config/battle/Monster.h"
#include "app/config/battle/Raise_Eff.h"
#include "app/config/battle/Skill.h"
#include "app/config/battle/Time.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Intro_Avatar.h"
#include "app/config/heroes/Job_baoxiang.h"
#include "app/config/heroes/Joblevel_task.h"
#include "app/config/heroes/Pos.h"
#include "app/config/heroes/Relationship.h"
#include "app/config/heroes/growth/Nature.h"
#include "app/config/heroes/growth/Quality.h"
#include "app/config/heroes/growth/Skill_Upgrade.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/heroes/growth/Wakeup.h"
#include "app/config/table/TableReader.h"
#include "app/config/town/Handbook.h"

namespace game {

/// Side, kind, and then as many limits as the kind has.
template <>
struct cells::Form<SkillRange> {
    static void read(const CellValue& value, SkillRange& result) {
        std::vector<int64_t> numbers;
        cells::read(value, numbers);
        // Side and kind are indexed right below, so two numbers are the least. 1, 3, 200, 50 gives
        // side 1, kind 3 and limits 200 and 50; with just two numbers the limits are empty.
        if (numbers.size() < 2) wrong(value, "side, kind and limits");
        result.side = int(numbers[0]);
        result.kind = int(numbers[1]);
        result.limits.assign(numbers.begin() + 2, numbers.end());
    }
};

/// Talent, level, previous level and quality step; where the lines meet, the levels of the lines
/// above and below stand before the step.
template <>
struct cells::Form<TalentCell> {
    static void read(const CellValue& value, TalentCell& result) {
        std::vector<int> numbers;
        cells::read(value, numbers);
        if (numbers.size() != 4 && numbers.size() != 6) wrong(value, "four or six numbers");
        // The step is last in both layouts, hence back(). 7, 2, 1, 5 is talent 7, level 2,
        // previous level 1, step 5; in 7, 2, 1, 3, 4, 5 the step is still 5, with 3 above and 4
        // below.
        result = {numbers[0], numbers[1], numbers[2], numbers.back()};
        if (numbers.size() == 4) return;
        result.above = numbers[3];
        result.below = numbers[4];
    }
};

/// One more line of a talent tree.
template <>
struct cells::Form<std::vector<TalentLine>> {
    static void read(const CellValue& value, std::vector<TalentLine>& result) {
        // Appends instead of replacing, so cells read into the same vector gather one line each. A
        // cell with nothing in it adds no line, and an index in the vector therefore counts filled
        // cells, not columns.
        if (!value.isNothing()) cells::read(value, result.emplace_back());
    }
};

// Each line makes the compiler emit the function here, where the row types and the Forms above are
// both visible.
template const TableType& tableType<AiRow>();
template const TableType& tableType<AttributeRow>();
template const TableType& tableType<BuffRow>();
template const TableType& tableType<CharacterRow>();
template const TableType& tableType<Damage_DerateRow>();
template const TableType& tableType<HandbookRow>();
template const TableType& tableType<Intro_AvatarRow>();
template const TableType& tableType<Job_baoxiangRow>();
template const TableType& tableType<Joblevel_taskRow>();
template const TableType& tableType<MonsterRow>();
template const TableType& tableType<NatureRow>();
template const TableType& tableType<PosRow>();
template const TableType& tableType<QualityRow>();
template const TableType& tableType<Raise_EffRow>();
template const TableType& tableType<RelationshipRow>();
template const TableType& tableType<SkillRow>();
template const TableType& tableType<Skill_UpgradeRow>();
template const TableType& tableType<TalentRow>();
template const TableType& tableType<Talent_ProjectRow>();
template const TableType& tableType<TimeRow>();
template const TableType& tableType<WakeupRow>();
template const TableType& tableType<Att_NatureRow>();

}  // namespace game
