/*
 * Answers whether a character or the leader can be improved right now: by a star, by awakening, by
 * a change of job or by rebirth. Each check compares the player's records with limits or costs
 * from the tables and with what the player owns. The star check passes a character with full stars
 * on to the awakening check. Nothing is stored here, so an answer holds only until the records
 * change.
 */
#include "app/services/Improvements.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Character.h"
#include "app/config/Const.h"
#include "app/config/GrowthRules.h"
#include "app/config/JobRules.h"
#include "app/model/ItemListData.h"
#include "app/model/LeaderData.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/services/SkillManager.h"

namespace game {

namespace {

int64_t chipsOf(int64_t character) { return ixo.user->items.getItemNum(getChipID(character)); }

// Levels of 3, 5 and 2 give 10; a character without talents gives 0.
int talentLevels(const CharacterRecord& character) {
    int sum = 0;
    for (const Learned& talent : character.talent_list) sum += talent.level;
    return sum;
}

bool canAwaken(const CharacterRecord& character, const Const& limits) {
    const auto isTrained = [&](int64_t id) {
        // A null here means that the skill is not learned, which counts as untrained. A character
        // with an empty skill list passes this part, as `all_of` holds for nothing.
        const Learned* learned = skill::getSkill(id, character.id);
        return learned && learned->level >= limits.AWAKE_CHAR_SKILL_LV_LIMIT;
    };
    return character.level >= limits.AWAKE_CHAR_LV_LIMIT &&
           character.evolve >= limits.AWAKE_CHAR_EVOLVE_LIMIT &&
           talentLevels(character) >= limits.AWAKE_CHAR_COST_TALENT_LIMIT &&
           std::ranges::all_of(skill::getSkillList(character.id), isTrained);
}

bool meets(const CharacterRecord& character, const RebirthNeed& need) {
    switch (need.kind) {
        case RebirthNeed::LEVEL:
            return character.level >= need.value;
        case RebirthNeed::STAR:
            return character.star >= need.value;
        case RebirthNeed::QUALITY:
            return character.evolve >= need.value;
        case RebirthNeed::TALENTS:
            return talentLevels(character) >= need.value;
        default:
            // For any other kind, `value` is the item's id and `count` the number needed; the
            // kinds above compare `value` itself and ignore `count`.
            return ixo.user->items.getItemNum(need.value) >= need.count;
    }
}

}  // namespace

bool checkImproveStarUp(int64_t character) {
    const CharacterRecord* record = getBaseData(character);
    // Without a record the character counts as having 0 stars, so with a MAX_STAR above 0 the
    // record is there when it is dereferenced.
    const int star = record ? record->star : 0;
    if (star >= MAX_STAR) return checkImproveAwake(*record);
    const CharacterRow* row = getCharacterRow(character);
    const StarCost cost = row ? starCost(*ixo.data, row->Qualifications, star) : StarCost{};
    // A cost equal to the default one means that no price is known, and gives false however much
    // the player owns.
    return cost != StarCost{} && cost.coins <= ixo.user->role.zcoin &&
           cost.chips <= chipsOf(character);
}

bool checkImproveAwake(const CharacterRecord& character) {
    const Const& limits = ixo.data->constants();
    if (character.awakedata.state != 1) return canAwaken(character, limits);
    // With a maximum of 10, level 9 can still rise, while 10 and any negative level cannot. One
    // such level is enough, if the chips pay for a step.
    const auto canRise = [&](int level) { return level >= 0 && level < limits.AWAKE_LEVEL_MAX; };
    return std::ranges::any_of(character.awakedata.list(), canRise) &&
           chipsOf(character.id) >= limits.AWAKE_PER_LV_COST_PIECE;
}

JobTaskState checkImproveChangeJob() {
    const LeaderData& leader = ixo.user->leader;
    const CharacterRow* row = getCharacterRow(LEADER);
    const int64_t task =
        row ? jobTask(*ixo.data, row->Job_Type, leader.evolve, getChangeJob(leader.id)) : 0;
    // A task id of 0 covers both a missing table row and no task for this job step.
    if (!task) return JobTaskState::NONE;
    return ixo.user->tasks.isTaskCompleted(task) ? JobTaskState::DONE : JobTaskState::UNDONE;
}

bool checkIsReincarnat() {
    const LeaderData& leader = ixo.user->leader;
    // Only a leader with a rebirth level of 0 qualifies, and every need has to be met.
    return leader.rebornLv() == 0 &&
           std::ranges::all_of(ixo.data->constants().REINCARNAT_LIMIT,
                               [&](const RebirthNeed& need) { return meets(leader, need); });
}

}  // namespace game
