/*
 * Fills a task row from the task's text, counters and rewards; the light and the grey follow the
 * `claim` argument, not the state stored in the task.
 */
#include "app/module/activity/TaskRow.h"

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/ui/Bar.h"

namespace game::activity {

using namespace engine;

void fillTaskRow(View& row, const Task& task, Claim claim) {
    row.get<Label>("t_name").setText(task.text);

    // A rank is reached or not.
    const bool rank = task.type == goal_type::ARENA_RANK;
    // With a needed rank of 50, rank 30 shows 1 of 1, while rank 80 shows 0 of 1. Rank 0 counts as
    // not reached.
    const int64_t cur = rank ? task.cur > 0 && task.cur <= task.cond : task.cur;
    const int64_t cond = rank ? 1 : task.cond;
    row.get<Label>("t_target")
        .setText(ixo.text("common.number_of", formatNumber(cur), formatNumber(cond)));
    // A goal with nothing to count shows a full bar, which also avoids dividing by zero.
    row.get<Bar>("bar").setPercent(cond > 0 ? 100.0 * double(cur) / double(cond) : 100);

    common::fillRewardSlots(row, "item_", iconsOf(task.rewards));
    row.get("lit").setVisible(claim == Claim::WAITS);
    const auto grey = claim == Claim::TAKEN ? std::optional(Effect::Grey) : std::nullopt;
    row.get("n_item").setTreeEffect(grey);
    row.get("Image_2").setEffect(grey);
}

}  // namespace game::activity
