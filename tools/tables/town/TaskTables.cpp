// What tasks have monsters drop.
#include <algorithm>

#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/Item.h"
#include "app/config/town/TaskTargets.h"
#include "app/config/town/Task_Drop.h"
#include "tools/tables/Rows.h"

using namespace game;

namespace {

/// Whoever waits at the end of these stages.
std::vector<int64_t> lastMonsters(const Tables& tables, const std::vector<int64_t>& stages) {
    std::vector<int64_t> monsters;
    for (const int64_t id : stages)
        if (const StageRow* stage = findStage(tables, id))
            for (const int64_t monster : stage->Monster_List.back())
                if (monster && !std::ranges::count(monsters, monster)) monsters.push_back(monster);
    return monsters;
}

/// What is only carried for a task drops where the task's note says; all else comes by lottery.
const Maker taskDrops("Task_Drop", [](const Tables& tables) {
    std::vector<Task_DropRow> rows;
    for (const TaskRow& task : tables.all<TaskRow>()) {
        const TaskNote* notes[] = {&task.NOTE_1, &task.NOTE_2, &task.NOTE_3, &task.NOTE_4};
        Task_DropRow row{task.ID};
        size_t n = 0;
        for (const TaskTarget& target : taskTargets(task)) {
            const std::vector<int64_t>& stages = notes[n++]->stage;
            const ItemRow* item = target.type == "item" ? tables.find<ItemRow>(target.id) : nullptr;
            if (!item || item->KIND != ItemKind::ERRAND) continue;
            row.Item_ID.push_back(item->ID);
            row.Stage.push_back(stages);
            row.Monster.push_back(lastMonsters(tables, stages));
        }
        if (!row.Item_ID.empty()) rows.push_back(row);
    }
    return tableOf(rows);
});

}  // namespace
