/*
 * Teaches the cell reader the form of a task's target, then instantiates tableType for the rows of
 * stages, places, talks and tasks.
 */
#include "app/config/Achievement.h"
#include "app/config/Camp.h"
#include "app/config/Fortress.h"
#include "app/config/Fortress_Yiji.h"
#include "app/config/IdleTalk.h"
#include "app/config/NPC.h"
#include "app/config/Qiyu.h"
#include "app/config/Stage.h"
#include "app/config/TableReader.h"
#include "app/config/Talk.h"
#include "app/config/Task.h"
#include "app/config/Task_Drop.h"
#include "app/config/Yiji_Refresh.h"

namespace game {

/// {"stage": [50020008, 1]} or {"petlevel": [20]}: a kind and its values.
template <>
struct cells::Form<TaskTarget> {
    // {"stage": [50020008, 1]} gives id 50020008 and num 1; {"petlevel": [20]} gives num 20 and
    // leaves id alone.
    static void read(const CellValue& value, TaskTarget& result) {
        std::map<std::string, std::vector<int64_t>> named;
        cells::read(value, named);
        // An empty cell leaves the target as it was.
        if (named.empty()) return;
        const auto& [type, values] = *named.begin();
        // An empty list must not get past this check, because values[0] and values.back() need an
        // element.
        if (named.size() > 1 || values.empty() || values.size() > 2) wrong(value, "one target");
        result.type = type;
        // With two values the first is the id whatever its size; a single one counts as an id from
        // 10,000,000 upwards.
        const bool isId = values.size() == 2 || values[0] >= LOWEST_ID;
        if (isId) result.id = values[0];
        // A single id leaves num unchanged.
        if (!isId || values.size() == 2) result.num = values.back();
    }
    static constexpr int64_t LOWEST_ID = 10'000'000;  // a smaller single value is a count
};

// These lines follow Form<TaskTarget> because a specialization must be declared before its first
// use.
template const TableType& tableType<AchievementRow>();
template const TableType& tableType<StageRow>();
// Rows derived from StageRow need their own lines, since TABLE and columns are chosen by the named
// type at compile time.
template const TableType& tableType<Stage_YijiRow>();
template const TableType& tableType<Stage_ghRow>();
template const TableType& tableType<Stage_LeyuanRow>();
template const TableType& tableType<Stage_CatlabRow>();
template const TableType& tableType<Stage_InfluenceRow>();
template const TableType& tableType<FortressRow>();
template const TableType& tableType<Fortress_YijiRow>();
template const TableType& tableType<Yiji_RefreshRow>();
template const TableType& tableType<CampRow>();
template const TableType& tableType<NPCRow>();
template const TableType& tableType<TalkRow>();
template const TableType& tableType<TaskRow>();
template const TableType& tableType<Bar_TalkRow>();
template const TableType& tableType<Fighting_TalkRow>();
template const TableType& tableType<Task_DropRow>();
template const TableType& tableType<QiyuRow>();

}  // namespace game
