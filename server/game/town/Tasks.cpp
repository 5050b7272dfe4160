/*
 * Keeps a role's tasks from the time they are due until they are handed in. openTasks goes through
 * the task table and either offers a due task, which then waits for acceptTask, or gives it at
 * once; begin puts it into the group of its type. Deeds arrive in countDeed, which moves the
 * targets on through progressAfter and pushes what has changed. handIn removes a completed task
 * and notes its id as handed in, which keeps it from coming back and lets its follower come.
 * headStart and progressAfter work for targets in general, not just for those of a running task.
 */
#include "server/game/town/Tasks.h"

#include <algorithm>
#include <optional>

#include "app/config/Const.h"
#include "app/config/FunctionIds.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/story/Event.h"
#include "app/config/town/Camp.h"
#include "app/config/town/TaskTargets.h"
#include "app/config/town/Task_Drop.h"
#include "engine/base/Random.h"
#include "proto/server_tasks.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Unlocks.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

using game::TaskRow;
using game::TaskTarget;
using game::TaskType;
using TaskGroup = google::protobuf::RepeatedPtrField<pb::Task>;

// Counting, finding and dropping go through these types, so a type left out here would have tasks
// that nobody counts or finds.
constexpr TaskType TYPES[] = {TaskType::MAIN,     TaskType::BRANCH, TaskType::LIMIT,
                              TaskType::ACTIVITY, TaskType::JOB,    TaskType::SPECIAL,
                              TaskType::DAY};

const TaskGroup& groupOf(const pb::TaskList& list, TaskType type) {
    // The order has to follow the numbers of TaskType, which begin at 1: type 1 picks the first
    // group. A number without a group here would read past the end of the array.
    const TaskGroup* groups[] = {&list.main(),   &list.branch(),  &list.limit(), &list.activity(),
                                 &list.class_(), &list.special(), &list.daily()};
    return *groups[int(type) - 1];
}

TaskGroup& groupOf(Role& role, TaskType type) {
    // Casting the const away is allowed, since the group belongs to the role's own changeable
    // list.
    return const_cast<TaskGroup&>(groupOf(*role.data().mutable_task_list(), type));
}

// The pointer leads into the group and holds until that group is changed.
const pb::Task* findIn(const TaskGroup& group, int64_t id) {
    const auto found = std::ranges::find(group, id, &pb::Task::id);
    return found == group.end() ? nullptr : &*found;
}

// An id that isn't there is passed over, which dropTask relies on when it tries every group.
void eraseFrom(TaskGroup& group, int64_t id) {
    const auto found = std::ranges::find(group, id, &pb::Task::id);
    if (found != group.end()) group.erase(found);
}

// ---- Counting

/// How a kind of target follows the deeds.
struct Counter {
    enum Way { SUM, BEST };  ///< of the deeds' counts; of their values
    std::string_view type;
    Deed::Kind deed;
    Way way = SUM;
};
// A type may follow several deeds, as "stage" does, and a deed may serve several types. A
// PET_LEVEL deed with count 3 and value 40 brings "petlevel" from 38 to 40 and adds 3 to
// "countpetlevel". No pair of type and deed may appear twice, because progressAfter would let only
// the last one count.
constexpr Counter COUNTERS[] = {
    {"stage", Deed::STAGE_WON},
    {"stage", Deed::RUIN_WON},
    {"stagestar", Deed::STAGE_WON, Counter::BEST},
    {"monster", Deed::MONSTER_SLAIN},
    {"event", Deed::STORY_EVENT},
    {"achievement", Deed::ACHIEVEMENT},
    {"rolelevel", Deed::LEADER_LEVEL, Counter::BEST},
    {"petlevel", Deed::PET_LEVEL, Counter::BEST},
    {"jobevolvecount", Deed::LEADER_EVOLVE},
    {"countroletalentlevel", Deed::LEADER_TALENT},
    {"countpetlevel", Deed::PET_LEVEL},
    {"countpetstar", Deed::PET_STAR},
    {"countpetjobevolve", Deed::PET_EVOLVE},
    {"countpettalentlevel", Deed::PET_TALENT},
    {"countskilllevel", Deed::SKILL_LEVEL},
    {"countequiplevel", Deed::EQUIP_LEVEL},
    {"countequipgrow", Deed::EQUIP_STAR},
    {"acstagenum", Deed::STAGE_WON},
    {"acrelic", Deed::RUIN_WON},
    {"pvpcount", Deed::ARENA_FIGHT},
    {"actower", Deed::TOWER_FLOOR},
    {"acownboss", Deed::DEVIL_TRIAL},
    {"acteamboss", Deed::GROUP_BATTLE},
    {"ghpve", Deed::GUILD_STAGE},
    {"actalk", Deed::CHAT},
    {"acshare", Deed::SHARE},
};

// A goal of 0 or less counts as 1, or the target would be met before anything was done.
int64_t goalOf(const TaskTarget& target) { return std::max<int64_t>(target.num, 1); }

/// A task may name the variant in which a stage is fought the first time. The skills that it counts
/// are the leader's.
bool isAbout(const Role& role, const TaskTarget& target, int64_t subject) {
    if (target.type == "countskilllevel") return subject == role.data().leader().id();
    // A target without an id accepts any subject.
    return !target.id || target.id == subject ||
           (target.type == "stage" &&
            target.id == game::stageToFight(role.tables(), subject, subject));
}

/// The leader has only so many skills and talents: whoever has raised them all before a task asks
/// for it could never do it. A skill begins at level 1, a talent at 0.
std::optional<int64_t> raisedBefore(const pb::Leader& leader, std::string_view type) {
    // Counts the steps above the beginning: skills at levels 1, 4 and 3 make 0 + 3 + 2 = 5. Types
    // other than these two get no value at all, which differs from a sum of 0.
    const auto sum = [](const auto& all, int64_t begin) {
        int64_t levels = 0;
        for (const pb::Learned& each : all) levels += each.level() - begin;
        return levels;
    };
    if (type == "countskilllevel") return sum(leader.skill_list(), 1);
    if (type == "countroletalentlevel") return sum(leader.talent_list(), 0);
    return {};
}

int64_t weaponStars(const Role& role) {
    const auto& worn = role.data().leader().equip_list();
    const auto seat = std::ranges::find(worn, int(game::Seat::WEAPON), &pb::EquipPos::posi);
    return seat == worn.end() ? 0 : seat->equip().data().star();
}

/// What the role has, for the targets that ask for that rather than for deeds.
std::optional<int64_t> possessions(Role& role, const TaskTarget& target) {
    // These are read from the role as it is now, so their progress can also fall, for instance
    // when items are used up. No value means that the target follows deeds.
    if (target.type == "item") return Trade(role).has(target.id);
    if (target.type == "acpetnum") return role.data().pet_list_size();
    if (target.type == "star") return role.data().leader().star();
    if (target.type == "refinedweapon") return weaponStars(role);
    return {};
}

// An event counts as over only when the whole chain to which it belongs is complete.
bool isOver(const Role& role, int64_t event) {
    return std::ranges::any_of(role.data().event_list().events(), [&](const auto& chain) {
        return chain.main_id() == game::chainOf(event) && chain.is_comp();
    });
}

// Progress stops at the goal: 12 of 10 is kept as 10.
void setProgress(pb::TaskTarget& progress, const TaskTarget& target, int64_t count) {
    progress.set_tnum(std::min(count, goalOf(target)));
    progress.set_is_fit(count >= goalOf(target));
}

// Has to follow every change of the targets. It can also take the completion back, when the role
// no longer has what a target asks for.
void updateCompleted(pb::Task& task) {
    task.set_is_completed(std::ranges::all_of(task.targeting(), &pb::TaskTarget::is_fit));
}

// Keeps the number and the place of the task. The targets are built anew from the row and begin
// with what already counts for them, not necessarily at 0.
void startOver(Role& role, pb::Task& task, const TaskRow& row) {
    task.set_start_time(role.now());
    task.clear_targeting();
    for (const TaskTarget& target : taskTargets(row)) {
        pb::TaskTarget& progress = *task.add_targeting();
        progress.set_idx(task.targeting_size());
        progress.set_ttype(target.type);
        progress.set_tid(target.id);
        setProgress(progress, target, headStart(role, target));
    }
    updateCompleted(task);
}

/// The time of a timed task runs from its first step, since no screen shows a clock for it.
bool isOverdue(const Role& role, const pb::Task& task, const TaskRow& row) {
    // A timed task without any progress counts as overdue, so each deed starts its clock again
    // until one brings a first step. With a TIME of 600, a task given at 1000 whose first step
    // comes at 5000 runs until 5600. A TIME of 0 sets no limit, and a completed task can't run
    // out.
    return row.TIME > 0 && !task.is_completed() &&
           (role.now() > task.start_time() + row.TIME ||
            std::ranges::none_of(task.targeting(), &pb::TaskTarget::tnum));
}

void note(pb::TaskProcessNotify& notify, const pb::Task& task) {
    auto& process = *notify.add_process();
    process.set_task_ins_id(task.ins_id());
    *process.mutable_targeting() = task.targeting();
}

/// Whether the deed has changed anything.
bool count(Role& role, pb::Task& task, const Deed& deed) {
    // A task whose row is gone from the tables has no targets to compare with, so its progress
    // stays as it is.
    const TaskRow* row = role.tables().find<TaskRow>(task.id());
    const std::vector<TaskTarget> targets = row ? taskTargets(*row) : std::vector<TaskTarget>();
    bool changed = false;
    if (row && isOverdue(role, task, *row)) {
        // Falling back is a change too, if there was any progress to lose. The deed itself is then
        // counted on the fresh targets below.
        changed = std::ranges::any_of(task.targeting(), &pb::TaskTarget::tnum);
        startOver(role, task, *row);
    }
    // A saved task may have more or fewer targets than its row has now, so both ends are watched.
    for (int i = 0; i < task.targeting_size() && i < std::ssize(targets); ++i) {
        pb::TaskTarget& progress = *task.mutable_targeting(i);
        const TaskTarget& target = targets[size_t(i)];
        const int64_t before = progress.tnum();
        setProgress(progress, target, progressAfter(role, target, before, deed));
        changed |= progress.tnum() != before;
    }
    updateCompleted(task);
    return changed;
}

void countDeed(Role& role, const Deed& deed) {
    pb::TaskProcessNotify notify;
    for (const TaskType type : TYPES)
        for (pb::Task& task : groupOf(role, type))
            if (count(role, task, deed)) note(notify, task);
    if (notify.process_size()) role.tell("task.updateNotify", notify);
    // Only after the loop, since openTasks adds to the very groups that it goes through. These are
    // the deeds after which further tasks may be due.
    if (deed.kind == Deed::STAGE_WON || deed.kind == Deed::STORY_EVENT ||
        deed.kind == Deed::LEADER_LEVEL)
        openTasks(role);
}

// ---- Coming and going

pb::Task newTask(Role& role, const TaskRow& row) {
    // The numbers are saved and go up by one, so after 41 comes 42, even if the task with 41 is
    // long gone. An offer that is accepted keeps its number.
    saved::Tasks& kept = role.state<saved::Tasks>();
    kept.set_last_ins_id(kept.last_ins_id() + 1);
    pb::Task task;
    task.set_ins_id(kept.last_ins_id());
    task.set_id(row.ID);
    task.set_type(int(row.TYPE));
    task.set_camp_id(row.CAMP);
    task.set_accept_npc(row.Accept_NPC);
    task.set_submit_npc(row.Submit_NPC);
    return task;
}

// Works on a copy, so the offer itself stays untouched until the caller removes it. Time and
// targets start here, not when the task was offered. The reference returned holds until the group
// changes.
const pb::Task& begin(Role& role, const pb::Task& offered, const TaskRow& row) {
    pb::Task task = offered;
    startOver(role, task, row);
    return *groupOf(role, row.TYPE).Add() = std::move(task);
}

void give(Role& role, const pb::Task& task, const TaskRow& row) {
    pb::TaskAddNotify notify;
    *notify.add_task() = begin(role, task, row);
    role.tell("task.addNotify", notify);
}

// A place that isn't in the table holds nothing back.
bool hasReached(const Role& role, int64_t campsite) {
    const game::CampRow* camp = role.tables().find<game::CampRow>(campsite);
    return !camp || camp->Camp_ID <= chapterReached(role);
}

bool isHandedIn(const Role& role, int64_t id) {
    return std::ranges::count(role.state<saved::Tasks>().handed_in(), id) > 0;
}

/// A task outside the story waits for the task list, and for the places to which it leads.
bool canBeDone(Role& role, const TaskRow& row) {
    namespace id = game::MODULE_ID;
    // Targets that can't be worked on until their function is unlocked. Kinds that aren't named
    // here are not held back for that reason.
    constexpr std::pair<std::string_view, int64_t> PLACES[] = {{"pvpcount", id::pvp_ladder},
                                                               {"actower", id::pve_2_tower},
                                                               {"acownboss", id::pve_2_trial},
                                                               {"acteamboss", id::pve_2_defend},
                                                               {"actalk", id::chat}};
    // One target out of reach is enough to hold the whole task back.
    for (const TaskTarget& target : taskTargets(row)) {
        if (target.type == "acrelic" && role.data().pve().relic_list().relics().empty())
            return false;
        if (target.type == "actalk" && role.level() < role.tables().constants().Speak_lv)
            return false;
        for (const auto& [type, function] : PLACES)
            if (type == target.type && !isUnlocked(role, function)) return false;
    }
    return isUnlocked(role, id::task);
}

bool isDue(Role& role, const TaskRow& row) {
    // Tasks of this type don't come by themselves: they are put in place through giveTask, which
    // doesn't ask whether they are due.
    if (row.TYPE == TaskType::JOB) return false;
    if (row.TYPE != TaskType::MAIN && !canBeDone(role, row)) return false;
    // The row that names this one as its follower. If row 101 has the FOLLOW_ID 102, then 102
    // waits until 101 has been handed in.
    const auto before = role.tables().all<TaskRow>().having<&TaskRow::FOLLOW_ID>(row.ID);
    // A task that is handed in, running or already offered isn't due, so openTasks can be called
    // at any time without creating it twice.
    return hasReached(role, row.CAMP) && (before.empty() || isHandedIn(role, before[0]->ID)) &&
           !isHandedIn(role, row.ID) && !findTask(role, row.ID) &&
           !findIn(role.data().task_list().acceptable(), row.ID) &&
           std::ranges::all_of(row.OPEN.event, [&](int64_t id) { return isOver(role, id); }) &&
           std::ranges::all_of(row.OPEN.firstcamp,
                               [&](int64_t id) { return hasReached(role, id); });
}

/// In a town that the story has left behind nobody would look for its next task.
bool isOffered(const Role& role, const TaskRow& row) {
    // Without somebody to accept it from, a task is given at once, and so is a story task whose
    // town lies behind the chapter reached.
    const auto* camp = role.tables().find<game::CampRow>(row.CAMP);
    const bool behind = camp && camp->Camp_ID < chapterReached(role);
    return row.Accept_NPC && !(behind && row.TYPE == TaskType::MAIN);
}

// The offer has neither targets nor a starting time yet; begin adds them when it is accepted.
void offer(Role& role, const TaskRow& row) {
    pb::TaskAcceptableNotify notify;
    *notify.add_task() = *role.data().mutable_task_list()->add_acceptable() = newTask(role, row);
    role.tell("task.acceptNotify", notify);
}

/// No push takes a task away, so those that the role still has begin anew in their place. The
/// reward of one that was done, and isn't any more, comes by mail.
void renewTasks(Role& role) {
    if (role.madeUp()) return;
    auto& handedIn = *role.state<saved::Tasks>().mutable_handed_in();
    pb::TaskProcessNotify notify;
    std::vector<game::ItemCount> unclaimed;
    for (const TaskType type : {TaskType::DAY, TaskType::LIMIT}) {
        // Forgets that the tasks of these types were handed in, so that isDue lets them come
        // again.
        for (const TaskRow* row : role.tables().all<TaskRow>().having<&TaskRow::TYPE>(type))
            handedIn.erase(std::remove(handedIn.begin(), handedIn.end(), row->ID), handedIn.end());
        for (pb::Task& task : groupOf(role, type)) {
            const TaskRow& row = rowOf<TaskRow>(role.tables(), task.id());
            // Must be read before startOver, which decides the completion anew.
            const bool wasDone = task.is_completed();
            startOver(role, task, row);
            note(notify, task);
            // A task that is still complete after its new start can be handed in as usual, so
            // mailing its reward as well would pay twice.
            if (!wasDone || task.is_completed()) continue;
            std::ranges::copy(row.REWARD, std::back_inserter(unclaimed));
        }
    }
    mailUnclaimed(role, {.title = "For yesterday's tasks",
                         .content = "You did all that was asked of you, and left before anybody "
                                    "could thank you. Here is what you earned.",
                         .reward = std::move(unclaimed)});
    if (notify.process_size()) role.tell("task.updateNotify", notify);
    // For a role that is away, the hook at login opens the tasks.
    if (role.online()) openTasks(role);
}

const Hooks taskHooks{OnDeed{countDeed}, OnNewDay{renewTasks},
                      OnLogin{[](Role& role, pb::LoginResp&) { openTasks(role); }}};

}  // namespace

// Asks neither whether the task is due nor whether the role has it already; that is up to the
// caller.
void giveTask(Role& role, const TaskRow& row) { give(role, newTask(role, row), row); }

const pb::Task& acceptTask(Role& role, int64_t id, int64_t npc) {
    TaskGroup& offers = *role.data().mutable_task_list()->mutable_acceptable();
    const pb::Task* offered = findIn(offers, id);
    require(offered && offered->accept_npc() == npc, "Nobody here asks that of you.");
    // The offer must still be there while begin copies it, so it is erased afterwards. The
    // accepted task lies in another group, and the reference to it outlives that.
    const pb::Task& accepted = begin(role, *offered, rowOf<TaskRow>(role.tables(), id));
    eraseFrom(offers, id);
    return accepted;
}

// Searches the running tasks, not the offers. The pointer holds until the group that it leads into
// is changed.
const pb::Task* findTask(const Role& role, int64_t id) {
    for (const TaskType type : TYPES)
        if (const pb::Task* task = findIn(groupOf(role.data().task_list(), type), id)) return task;
    return nullptr;
}

// Leaves no note that the task was handed in, so one that is merely dropped may become due again.
void dropTask(Role& role, int64_t id) {
    for (const TaskType type : TYPES) eraseFrom(groupOf(role, type), id);
}

void handIn(Role& role, int64_t id, Trade& trade) {
    const pb::Task* task = findTask(role, id);
    require(task && task->is_completed(), "That isn't done yet.");
    const TaskRow& row = rowOf<TaskRow>(role.tables(), id);
    // From here on the pointer to the task is no longer valid. What follows uses the row, which
    // belongs to the tables.
    dropTask(role, id);
    if (!isHandedIn(role, id)) role.state<saved::Tasks>().add_handed_in(id);
    // The items asked for are taken in the amount of the goal, and anything beyond that stays with
    // the role.
    for (const TaskTarget& target : taskTargets(row))
        if (target.type == "item") trade.take(target.id, goalOf(target));
    // The follower isn't opened here: it is due from now on, but waits for the next call of
    // openTasks.
    trade.give(row.REWARD);
}

void openTasks(Role& role) {
    for (const TaskRow& row : role.tables().all<TaskRow>())
        if (isDue(role, row)) isOffered(role, row) ? offer(role, row) : giveTask(role, row);
    TaskGroup& offers = *role.data().mutable_task_list()->mutable_acceptable();
    // Goes through a copy, because the offers are erased from the original on the way. These are
    // the ones that were offered while the story was still in their town and must now be given
    // instead.
    for (const pb::Task& task : TaskGroup(offers)) {
        const TaskRow& row = rowOf<TaskRow>(role.tables(), task.id());
        if (isOffered(role, row)) continue;
        eraseFrom(offers, task.id());
        give(role, task, row);
    }
}

int64_t headStart(Role& role, const TaskTarget& target) {
    // Becomes 1 if the event's chain is over and 0 if not.
    if (target.type == "event") return isOver(role, target.id);
    if (target.type == "rolelevel") return role.level();
    if (const auto raised = raisedBefore(role.data().leader(), target.type)) return *raised;
    if (target.type != "stage") return possessions(role, target).value_or(0);
    // Past victories count once at most: a target that asks for 3 begins at 1, even if the stage
    // has been won 5 times.
    for (const pb::Chapter& chapter : role.data().pve().chapter_list())
        for (const pb::Fortress& area : chapter.fortress_list())
            for (const pb::Stage& stage : area.stage_list())
                if (stage.pass_num() > 0 && isAbout(role, target, stage.id())) return 1;
    return 0;
}

int64_t progressAfter(Role& role, const TaskTarget& target, int64_t before, const Deed& deed) {
    // What the role holds replaces the old progress, whatever the deed was.
    if (const auto held = possessions(role, target)) return *held;
    int64_t after = before;
    // A deed that matches no counter leaves the progress as it was.
    for (const Counter& counter : COUNTERS)
        if (counter.deed == deed.kind && counter.type == target.type &&
            isAbout(role, target, deed.target))
            after =
                counter.way == Counter::SUM ? before + deed.count : std::max(before, deed.value);
    // Older saves have tasks that were given without their head start.
    return std::max(after, raisedBefore(role.data().leader(), target.type).value_or(0));
}

std::vector<game::ItemCount> taskDrops(const Role& role, int64_t stage) {
    std::vector<game::ItemCount> drops;
    for (const game::Task_DropRow& row : role.tables().all<game::Task_DropRow>()) {
        // Items drop only while their task is running, not while it is merely offered.
        const pb::Task* task = findTask(role, row.Task_ID);
        for (size_t i = 0; task && i < row.Item_ID.size(); ++i) {
            // Once the target is met the item stops dropping.
            const auto lacks = [&](const pb::TaskTarget& target) {
                return target.tid() == row.Item_ID[i] && !target.is_fit();
            };
            // Each item has its own list of stages at the same position, so both columns must be
            // equally long. The dice come last and are rolled only if the item is wanted: with a
            // Probability of 25 the numbers 1 to 25 win, 0 gives nothing and 100 always succeeds.
            if (std::ranges::count(row.Stage.at(i), stage) &&
                std::ranges::any_of(task->targeting(), lacks) &&
                engine::random(1, 100) <= row.Probability)
                drops.push_back({row.Item_ID[i], 1});
        }
    }
    return drops;
}

}  // namespace server
