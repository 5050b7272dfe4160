/*
 * Turns taps on skill buttons into requests, at once or after a drag marker has supplied the
 * point, and hands them to the fight or to the server.
 */
#include "app/module/battle/skills/LeaderSkills.h"

#include "app/Registry.h"
#include "app/config/battle/Skill.h"
#include "app/config/table/Tables.h"
#include "app/module/battle/hud/BattleFormTeamHandler.h"
#include "app/module/battle/skills/BattleDragSkill.h"

namespace game::battle {

LeaderSkills::LeaderSkills(combat::Fight& fight, const BattleRoleList& roleList, bool streamed)
    : fight_(fight), roleList_(roleList), streamed_(streamed) {}

void LeaderSkills::tap(int button, int64_t skill) {
    const SkillRow* row = ixo.data->find<SkillRow>(skill);
    const bool isAimed = row && row->Script_Type == SkillScript::DURATIVE;
    // One marker at a time: another aimed skill is ignored until endAim().
    if (isAimed && aiming_) return;
    cast_ = button;
    if (!isAimed) return request({});
    aiming_ = true;
    aimed_ = button;
    engine::make<BattleDragSkill>(*row, *roleList_.getTargetByID(0));
}

void LeaderSkills::request(combat::ManualRequest request) {
    // A point means that the marker was dragged. If button 2 is being aimed and 1 is tapped
    // meanwhile, cast_ is 1, and this restores 2.
    if (request.point) cast_ = aimed_;
    request.skill_idx = cast_;
    if (streamed_ && request.kind == combat::ManualRequest::CAST)
        BattleFormTeamHandler::sendSkill(cast_, request.point);
    else
        fight_.do_QTE(request);
}

}  // namespace game::battle
