/*
 * Turns the leader into another row of the character table and gives him the task that leads to
 * the next form. The task is looked up by the leader's present id, so after a change become has to
 * run before openJobTask.
 */
#include "server/game/heroes/Callings.h"

#include <algorithm>
#include <utility>

#include "app/config/battle/SkillRules.h"
#include "app/config/heroes/Joblevel_task.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/town/Task.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/town/Tasks.h"

namespace server {

void become(Role& role, const game::CharacterRow& character) {
    pb::Leader& leader = *role.data().mutable_leader();
    const auto& former = rowOf<game::CharacterRow>(role.tables(), leader.id());
    // Old and new form are listed by the same rule, with the same stars and rebirth, so that a
    // place in one list answers to the same place in the other.
    const auto skillsIn = [&](const game::CharacterRow& form) {
        Skills skills;
        openSkills(skills, form, leader.star());
        if (leader.reincarnat_lev_size() > 0)
            for (const int64_t id : game::rebirthSkillsOf(form)) {
                skills.Add()->set_id(id);
                skills.rbegin()->set_level(1);
            }
        return skills;
    };
    const Skills before = skillsIn(former);
    Skills skills = skillsIn(character);
    // Levels pass by place, not by id: if the first old skill was at level 4, the first new one
    // gets 4. Places beyond the shorter list keep their starting level.
    for (int i = 0; i < std::min(skills.size(), before.size()); ++i) {
        const auto known = std::ranges::find(leader.skill_list(), before[i].id(), &pb::Learned::id);
        if (known != leader.skill_list().end()) skills[i].set_level(known->level());
    }
    leader.set_id(character.ID);
    *leader.mutable_skill_list() = std::move(skills);
}

void openJobTask(Role& role) {
    const pb::Leader& leader = std::as_const(role).data().leader();
    const game::Job job = rowOf<game::CharacterRow>(role.tables(), leader.id()).Job_Type;
    // The quality must lie from OPEN to Evolve, both included. A task that the role already has is
    // skipped, so this can be called again at each login.
    for (const auto& step : role.tables().all<game::Joblevel_taskRow>())
        if (step.Job_Type == int(job) && step.LEVEL == game::getChangeJob(leader.id()) + 1 &&
            leader.evolve() >= step.OPEN && leader.evolve() <= step.Evolve &&
            !findTask(role, step.Task_ID))
            giveTask(role, rowOf<game::TaskRow>(role.tables(), step.Task_ID));
}

}  // namespace server
