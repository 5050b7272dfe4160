/*
 * Instantiates the table readers for this group of row types and teaches the cell reader one more
 * form, that of SkillRange. Each instantiated reader also enters its table among
 * Tables::loaders(), since readRows refers to isListed.
 */
#include "app/config/Ai.h"
#include "app/config/Attribute.h"
#include "app/config/Buff.h"
#include "app/config/Character.h"
#include "app/config/Damage_Derate.h"
#include "app/config/Handbook.h"
#include "app/config/Intro_Avatar.h"
#include "app/config/Job_baoxiang.h"
#include "app/config/Joblevel_task.h"
#include "app/config/Monster.h"
#include "app/config/Nature.h"
#include "app/config/Pos.h"
#include "app/config/Quality.h"
#include "app/config/Raise_Eff.h"
#include "app/config/Relationship.h"
#include "app/config/Skill.h"
#include "app/config/Skill_Upgrade.h"
#include "app/config/TableReader.h"
#include "app/config/Talent.h"
#include "app/config/Talent_Project.h"
#include "app/config/Time.h"
#include "app/config/Wakeup.h"

namespace game {

/// Side, kind, and then as many limits as the kind has.
template <>
struct cells::Form<SkillRange> {
    // This specialization has to stand before the instantiations below: a row with a SkillRange
    // column would otherwise already have used the general Form.
    static void read(const CellValue& value, SkillRange& result) {
        std::vector<int64_t> numbers;
        // Read as a list first, so an empty cell or 0 gives no numbers and a single value gives
        // one; both fail the size check. The exception gets table, line and column added in
        // readRows.
        cells::read(value, numbers);
        if (numbers.size() < 2) wrong(value, "side, kind and limits");
        result.side = int(numbers[0]);
        result.kind = int(numbers[1]);
        // From [1,2,5,8] come side 1, kind 2 and the limits 5 and 8; [1,2] leaves the limits
        // empty.
        result.limits.assign(numbers.begin() + 2, numbers.end());
    }
};

template Table<AiRow> readTable(std::string_view);
template Table<AttributeRow> readTable(std::string_view);
template Table<BuffRow> readTable(std::string_view);
template Table<CharacterRow> readTable(std::string_view);
template Table<Damage_DerateRow> readTable(std::string_view);
template Table<HandbookRow> readTable(std::string_view);
template Table<Intro_AvatarRow> readTable(std::string_view);
template Table<Job_baoxiangRow> readTable(std::string_view);
template Table<Joblevel_taskRow> readTable(std::string_view);
template Table<MonsterRow> readTable(std::string_view);
template Table<NatureRow> readTable(std::string_view);
template Table<PosRow> readTable(std::string_view);
template Table<QualityRow> readTable(std::string_view);
template Table<Raise_EffRow> readTable(std::string_view);
template Table<RelationshipRow> readTable(std::string_view);
template Table<SkillRow> readTable(std::string_view);
template Table<Skill_UpgradeRow> readTable(std::string_view);
template Table<TalentRow> readTable(std::string_view);
template Table<Talent_ProjectRow> readTable(std::string_view);
template Table<TimeRow> readTable(std::string_view);
template Table<WakeupRow> readTable(std::string_view);

}  // namespace game
