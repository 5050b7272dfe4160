/*
 * Shows one target of a job task in a cell: a picture, some words, how far it is met and a way to
 * work on it. The task's row is first turned into numbered targets, and a cell then looks up the
 * kind of its target in a table that says what to show and where a tap leads. Progress comes from
 * the player's task record or, for some kinds, from what the player has now. A new kind needs an
 * entry in the table and a picture.
 */
#include "app/module/heroes/character/foster/quality/QualityJobCell.h"

#include <algorithm>
#include <string_view>

#include "app/config/Folders.h"
#include "app/config/town/TaskTargets.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/town/TaskListData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/town/task/Options.h"
#include "engine/draw/Sprite.h"

namespace game::character {

using namespace engine;

namespace {

/// What a target of a kind shows, and where a tap on it leads.
struct JobTargetKind {
    // The key by which setData finds the entry; a target of a type without one is not shown.
    std::string_view type;
    const char* icon = "";  ///< items and monsters show their own
    std::string (*words)(const TaskTarget& target) = nullptr;
    /// How many there are of those it asks for. Without it, it is met or not.
    int64_t (*count)(const TaskTarget& target, const TaskProgress& progress) = nullptr;
    // Null means that a tap does nothing, as for monsters.
    void (*go)(const JobTarget& row) = nullptr;
};

// Needs the player's own record of the task for its guid, so a tap does nothing until there is
// one. The return to this screen is set before the details open, from where a battle may start.
void findInStages(const JobTarget& row) {
    const TaskRecord* task = ixo.user->tasks.tasks.get(row.task);
    if (!task) return;
    ixo.module->setBattleReturn({BattleReturn::FOSTER});
    ixo.game->openUI(task::TASK_TARGET_DETAIL, {.taskGuid = task->guid, .targetIndex = row.number});
}

/// Those of CALLING_TARGETS.
const JobTargetKind JOB_TARGET_KINDS[] = {
    {.type = "item",
     .words =
         [](const TaskTarget& target) {
             return ixo.text("task.find_before_item") + common::itemName(target.id);
         },
     .count = [](const TaskTarget& target, const TaskProgress&) { return common::held(target.id); },
     .go = findInStages},
    {.type = "stage",
     .icon = "stage",
     .words = [](const TaskTarget&) { return ixo.text("task.win_the_stage"); },
     .go = findInStages},
    {.type = "monster"},
    {.type = "star",
     .icon = "pet_upstar",
     .words =
         [](const TaskTarget& target) { return ixo.text("foster.task_leader_stars", target.num); },
     .count = [](const TaskTarget&, const TaskProgress&) { return int64_t(ixo.user->leader.star); },
     .go = [](const JobTarget&) { ixo.evt->post(CHANGE_FOSTER_UITAB, {Growth::STAR}); }},
    {.type = "refinedweapon",
     .icon = "jinglian",
     .words = [](const TaskTarget&) { return ixo.text("task.refine_equipment"); },
     .count = [](const TaskTarget&, const TaskProgress& progress) { return progress.num; },
     .go =
         [](const JobTarget&) {
             ixo.game->openUI(equip::EQUIP,
                              {.selectChar = ixo.user->leader.id, .selectEquip = Seat::WEAPON});
         }},
    {.type = "acpetnum",
     .icon = "pet_levelup",
     .words = [](const TaskTarget&) { return ixo.text("task.raise_companion_levels"); },
     .count = [](const TaskTarget&,
                 const TaskProgress&) { return int64_t(ixo.user->pets.list.size()); },
     .go = [](const JobTarget&) { ixo.game->openUI(summon::SUMMON); }}};

// Items and monsters are tested first, as their entries have no icon name to build a path from.
std::string pictureOf(const JobTargetKind& kind, const TaskTarget& target) {
    if (target.type == "item") return common::itemPicture(target.id);
    if (target.type == "monster") return HEAD_PATH + std::to_string(target.id) + ".png";
    return "View/TaskUI2/icon/task_icon_" + std::string(kind.icon) + ".png";
}

// A note from the task's row goes before the kind's own words, except for items, which are named
// by their id. A kind without words or a note, such as a monster, gets an empty text.
std::string wordsOf(const JobTargetKind& kind, const JobTarget& row) {
    if (row.note && kind.type != "item") return ixo.string(row.note);
    return kind.words ? kind.words(row.target) : "";
}

}  // namespace

std::vector<JobTarget> jobTargets(const TaskRow& task) {
    const TaskTarget* const targets[] = {&task.TAG_1, &task.TAG_2, &task.TAG_3, &task.TAG_4};
    const auto notes = taskNotes(task);
    std::vector<JobTarget> rows;
    // Empty targets are skipped and the rest numbered without gaps: with just the first and third
    // filled, the third gets number 2. Notes are still matched by the original index, and there
    // must be no more of them than the four targets.
    for (size_t i = 0; i < notes.size(); ++i)
        if (!targets[i]->type.empty())
            rows.push_back({task.ID, int(rows.size()) + 1, *targets[i], notes[i]->string});
    return rows;
}

void QualityJobCell::setData(const JobTarget& row) {
    const auto* kind = std::ranges::find(JOB_TARGET_KINDS, row.target.type, &JobTargetKind::type);
    // Leaves before anything is written, so the cell keeps what it had.
    if (kind == std::end(JOB_TARGET_KINDS)) return;
    const TaskRecord* task = ixo.user->tasks.tasks.get(row.task);
    // The record counts from 0 and the row from 1, so number 2 reads entry 1. Without a record, or
    // with too short a one, the target counts as not met.
    const bool known = task && row.number <= std::ssize(task->targeting);
    const TaskProgress progress = known ? task->targeting[size_t(row.number) - 1] : TaskProgress{};
    // A kind without a count turns the flag into 0 or 1, to go with the "/1" written below.
    const int64_t count = kind->count ? kind->count(row.target, progress) : progress.is_completed;

    ex::set(get<Sprite>("i_icon"), op().img(pictureOf(*kind, row.target))).forceSize({76, 76});
    write(*this, "t_words", wordsOf(*kind, row));
    const Node& need =
        write(*this, "t_need", "/" + std::to_string(kind->count ? row.target.num : 1));
    Label& shown = write<Label>(*this, "t_count", std::to_string(count));
    // The colour follows the record's flag and not the two numbers, so 3/3 stays red until the
    // target is marked as completed.
    shown.setTextColor(progress.is_completed ? WHITE : Color{255, 0, 0});
    // The need has to be written first, since its left edge places the count.
    shown.setX(need.boundingBox().x);
    // Keeping a pointer to the kind works because the table lasts as long as the program; the row
    // is copied, as the caller's may not last.
    click("i_bg", [row, kind] {
        if (kind->go) kind->go(row);
    });
}

}  // namespace game::character
