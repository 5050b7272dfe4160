#include "app/module/heroes/character/foster/quality/QualityJobCell.h"

#include "app/config/Folders.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GameManager.h"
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
#include "app/services/ModuleUtils.h"
#include "engine/draw/Sprite.h"

namespace game::character {

using namespace engine;

namespace {

struct TargetLook {
    std::string icon, words;
    int64_t count = 0, need = 1;
};

TargetLook lookOfTarget(const JobTarget& row, const TaskProgress& progress) {
    const TaskTarget& target = row.target;
    const auto sign = [](const std::string& name) {
        return "View/TaskUI2/icon/task_icon_" + name + ".png";
    };
    const auto noted = [&](const std::string& usual) {
        return row.note ? ixo.string(row.note) : usual;
    };
    if (target.type == "item")
        return {common::itemPicture(target.id),
                ixo.text("task.find_before_item") + common::itemName(target.id),
                common::held(target.id), target.num};
    if (target.type == "star")
        return {sign("pet_upstar"), noted(ixo.text("foster.task_leader_stars", target.num)),
                ixo.user->leader.star, target.num};
    if (target.type == "refinedweapon")
        return {sign("jinglian"), noted(ixo.text("task.refine_equipment")), progress.num,
                target.num};
    if (target.type == "acpetnum")
        return {sign("pet_levelup"), noted(ixo.text("task.raise_companion_levels")),
                int64_t(ixo.user->pets.list.size()), target.num};
    if (target.type == "monster")
        return {HEAD_PATH + std::to_string(target.id) + ".png", noted(""), progress.is_completed};
    return {sign("stage"), noted(ixo.text("task.win_the_stage")), progress.is_completed};
}

void goToTarget(const JobTarget& row) {
    const TaskRecord* task = ixo.user->tasks.tasks.get(row.task);
    const std::string& type = row.target.type;
    if (type == "star") {
        ixo.evt->post(CHANGE_FOSTER_UITAB, {Growth::STAR});
    } else if (type == "refinedweapon") {
        ixo.game->openUI(equip::EQUIP,
                         {.selectChar = ixo.user->leader.id, .selectEquip = Seat::WEAPON});
    } else if (type == "acpetnum") {
        ixo.game->openUI(summon::SUMMON);
    } else if (task && (type == "item" || type == "stage")) {
        ixo.module->setBattleReturn({BattleReturn::FOSTER});
        ixo.game->openUI(task::TASK_TARGET_DETAIL,
                         {.taskGuid = task->guid, .targetIndex = row.number});
    }
}

}  // namespace

std::vector<JobTarget> jobTargets(const TaskRow& task) {
    const std::pair<const TaskTarget&, const TaskNote&> columns[] = {{task.TAG_1, task.NOTE_1},
                                                                     {task.TAG_2, task.NOTE_2},
                                                                     {task.TAG_3, task.NOTE_3},
                                                                     {task.TAG_4, task.NOTE_4}};
    std::vector<JobTarget> rows;
    for (const auto& [target, note] : columns)
        if (!target.type.empty())
            rows.push_back({task.ID, int(rows.size()) + 1, target, note.string});
    return rows;
}

void QualityJobCell::setData(const JobTarget& row) {
    const TaskRecord* task = ixo.user->tasks.tasks.get(row.task);
    const bool known = task && row.number <= std::ssize(task->targeting);
    const TaskProgress progress = known ? task->targeting[size_t(row.number) - 1] : TaskProgress{};
    const TargetLook look = lookOfTarget(row, progress);

    ex::set(get<Sprite>("i_icon"), op().img(look.icon)).forceSize({68, 68});
    write(*this, "t_words", look.words);
    const Node& need = write(*this, "t_need", "/" + std::to_string(look.need));
    Label& count = write<Label>(*this, "t_count", std::to_string(look.count));
    count.setTextColor(progress.is_completed ? WHITE : Color{255, 0, 0});
    count.setX(need.boundingBox().x);
    click("i_bg", [row] { goToTarget(row); });
}

}  // namespace game::character
