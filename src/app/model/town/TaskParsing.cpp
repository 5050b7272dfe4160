/*
 * Translates the server's task and achievement messages into the game's records. parseTaskList
 * builds both task lists in full before it hands them over, so a task that the message lacks
 * disappears. parseAchvList instead merges into what is known already, and moves what is over out
 * of the list of those under way. The helpers unpack rewards, notes and targets.
 */
#include "app/model/town/TaskParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "proto/task.pb.h"

namespace game {

namespace {

/// The server may name types that this client doesn't know; such tasks count as limited in time.
TaskType taskType(int64_t type) {
    // Both ends are included. The cast relies on the enumerators from MAIN to DAY having no gaps
    // between them.
    return type >= int(TaskType::MAIN) && type <= int(TaskType::DAY) ? TaskType(type)
                                                                     : TaskType::LIMIT;
}

std::vector<ItemCount> parseTaskReward(const pb::TaskDetail::Rewards& message) {
    std::vector<ItemCount> rewards;
    // Entries that hold something other than an item are skipped, so the result can be shorter
    // than the message.
    for (const pb::ResourceSync::Entry& entry : message.reward())
        if (entry.has_item())
            rewards.push_back({entry.item().item().id(), entry.item().item().num()});
    return rewards;
}

TaskNote parseTaskNote(const pb::TaskDetail::Notes& message) {
    TaskNote note;
    for (const pb::TaskDetail::Notes::Note& part : message.desc()) {
        // A part without values counts as 0, since val(0) needs at least one element. Only "stage"
        // takes the whole list; an unknown key changes nothing.
        const int64_t first = part.val_size() ? part.val(0) : 0;
        if (part.key() == "stage") take(note.stage, part.val());
        if (part.key() == "des") note.des = first;
        if (part.key() == "info") note.info = first;
        if (part.key() == "string") note.string = first;
        if (part.key() == "desc") note.desc = first;
        if (part.key() == "type") note.type = int(first);
    }
    return note;
}

TaskRecord::Detail parseTaskDetail(const pb::TaskDetail& message) {
    TaskRecord::Detail detail;
    TAKE(detail, message, desc, limit_time, power, pic);
    detail.name = message.title();
    detail.rewards = parseTaskReward(message.reward());
    detail.targets = parseTaskTargets(message.targets());
    for (const pb::TaskDetail::Notes& notes : message.tnotes()) {
        int target = 0;
        take(target, notes.idx());
        // Filed under the target's index; of two notes with the same index the later one stays.
        detail.target_froms[target] = parseTaskNote(notes);
    }
    return detail;
}

std::vector<AchievementRecord::Target> parseAchvTargets(const Messages<pb::TaskTarget>& list) {
    return parseEach(list, [](const pb::TaskTarget& message) {
        AchievementRecord::Target target;
        TAKE(target, message, idx, tid, tnum, is_fit);
        // Set by hand, because TAKE goes by one name for both sides and the message calls this
        // field ttype.
        target.type = message.ttype();
        return target;
    });
}

}  // namespace

TaskRecord parseTask(const pb::Task& message) {
    TaskRecord task;
    TAKE(task, message, id, camp_id, accept_npc, submit_npc, is_completed, start_time, finish_time,
         reward_flag, read_flag);
    // This is the number by which TaskList tells tasks apart when it adds or syncs them.
    task.guid = message.ins_id();
    task.type = taskType(message.type());
    task.targeting = parseTaskTargets(message.targeting());
    // The detail must be both flagged and present. Otherwise it stays unset, and the task's name
    // is looked up in the Task table.
    if (message.force_detail() != 0 && message.has_detail())
        task.detail = parseTaskDetail(message.detail());
    return task;
}

std::vector<TaskProgress> parseTaskTargets(const Messages<pb::TaskTarget>& list) {
    return parseEach(list, [](const pb::TaskTarget& message) {
        TaskProgress target;
        target.type = message.ttype();
        take(target.id, message.tid());
        take(target.num, message.tnum());
        take(target.index, message.idx());
        take(target.is_completed, message.is_fit());
        take(target.cost, message.tcost());
        target.name = message.tdesc();
        return target;
    });
}

void parseTaskList(const pb::TaskList& message) {
    std::vector<TaskRecord> taken;
    // The groups are joined in this order, which becomes the order of the player's list: two main
    // tasks and a daily one give main, main, daily. A task's type comes from its own message, not
    // from its group.
    for (const auto* group :
         {&message.main(), &message.branch(), &message.class_(), &message.activity(),
          &message.limit(), &message.special(), &message.daily()})
        for (const pb::Task& task : *group) taken.push_back(parseTask(task));
    ixo.user->tasks.assign(std::move(taken), parseEach(message.acceptable(), parseTask));
}

AchievementRecord parseAchv(const pb::Achievement& message) {
    AchievementRecord achievement;
    TAKE(achievement, message, id, type, is_completed, reward_flag, finish_time);
    achievement.targets = parseAchvTargets(message.targets());
    achievement.targeting = parseAchvTargets(message.targeting());
    return achievement;
}

void parseAchvList(const pb::AchievementList& message) {
    AchievementListData& achievements = ixo.user->achi;
    // One that is known under the same type and id is overwritten where it stands, so a repeated
    // message adds no doubles.
    for (const pb::Achievement& achievement : message.achving())
        achievements.addProcessAchievement(parseAchv(achievement));
    for (const AchievementRecord& achievement : parseEach(message.history(), parseAchv)) {
        // It may still be known as unclaimed, when the reply to the claim was lost.
        achievements.removeProcessAchievement(achievement.id, achievement.type);
        achievements.addCompletedAchievement(achievement);
    }
    take(achievements.score, message.point());
    take(achievements.level, message.level());
}

}  // namespace game
