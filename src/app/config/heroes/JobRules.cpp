/*
 * Looks up what depends on the leader's job. Tasks are found by a key put together from job, step
 * and form, chests by their item id, and awakenings by searching for a row that fits. Opening
 * rewards and choosing an icon both rely on chestContent to pick the column of a job.
 */
#include "app/config/heroes/JobRules.h"

#include "app/config/heroes/Joblevel_task.h"
#include "app/config/heroes/growth/Wakeup.h"

namespace game {

int64_t jobTask(const Tables& tables, Job job, int evolve, int form) {
    // Job number 2 at step 12 and form 3 gives 630021203. Step and form have two digits each, so
    // both must stay below 100 or they would run into the next part of the key.
    const int64_t key = 630000000 + int64_t(job) * 10000 + evolve * 100 + form;
    const Joblevel_taskRow* row = tables.find<Joblevel_taskRow>(key);
    return row ? row->Task_ID : 0;
}

int nextJobTaskStep(const Tables& tables, Job job, int evolve, int form) {
    constexpr int LAST_STEP = 31;
    // The search includes the given step itself; one past the last step finds nothing and gives 0.
    for (int step = evolve; step <= LAST_STEP; ++step)
        if (jobTask(tables, job, step, form)) return step;
    return 0;
}

// True for the ids from 730000000 to 739999999, whether or not the table has a row for them.
bool isJobChest(int64_t item) { return item / 10000000 == 73; }

const std::vector<ItemCount>& chestContent(const Job_baoxiangRow& chest, Job job) {
    switch (job) {
        case Job::WARRIOR:
            return chest.Jianshi;
        case Job::MAGE:
            return chest.Mofashi;
        case Job::THIEF:
            return chest.Daozei;
        case Job::MINISTER:
            return chest.Fushi;
        case Job::ARCHER:
            return chest.Gongjianshou;
        // Jobs without a column of their own get this one.
        default:
            return chest.Chuxinzhe;
    }
}

std::vector<ItemCount> openJobChests(const Tables& tables, const std::vector<ItemCount>& rewards,
                                     Job job) {
    std::vector<ItemCount> result;
    for (const ItemCount& reward : rewards) {
        // Here the row decides, not the range of the id, so a chest without a row stays in the
        // list as it is. The order of the rewards is kept, and chests inside a chest are not
        // opened.
        if (const Job_baoxiangRow* chest = tables.find<Job_baoxiangRow>(reward.id)) {
            const std::vector<ItemCount>& content = chestContent(*chest, job);
            result.insert(result.end(), content.begin(), content.end());
        } else {
            result.push_back(reward);
        }
    }
    return result;
}

ItemCount shownItem(const Tables& tables, ItemCount item, Job job) {
    if (!isJobChest(item.id)) return item;
    const Job_baoxiangRow* chest = tables.find<Job_baoxiangRow>(item.id);
    // A chest with no row or nothing for this job keeps its own icon; front() needs a list that
    // isn't empty.
    if (!chest || chestContent(*chest, job).empty()) return item;
    return chestContent(*chest, job).front();
}

const WakeupRow* awakening(const Tables& tables, Job job, int aptitude, int type) {
    return tables.all<WakeupRow>().first([&](const WakeupRow& row) {
        return row.Job == job && row.Qualifications == aptitude && row.Type == type;
    });
}

std::vector<AttrAmount> awakened(const Tables& tables, Job job, int aptitude,
                                 const std::array<int, 4>& levels) {
    std::vector<AttrAmount> gains;
    // Types count from 1 but the array from 0, so levels[0] belongs to type 1.
    for (int type = 1; type <= int(levels.size()); ++type) {
        const int level = levels[type - 1];
        const WakeupRow* row = level > 0 ? awakening(tables, job, aptitude, type) : nullptr;
        if (!row) continue;
        // The row holds the gain of one level: 50 at level 3 adds 150. Gains of the same attribute
        // from different types stay separate entries.
        for (const AttrAmount& gain : row->Para) gains.push_back({gain.id, gain.value * level});
    }
    return gains;
}

}  // namespace game
