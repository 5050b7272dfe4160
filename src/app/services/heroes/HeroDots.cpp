/*
 * Works out whether the leader or a pet has something to gain right now. The checks build on each
 * other: equipment is added to growth, growth is a quality step or a star, and with all stars the
 * star check passes on to the awakening. The rules at the end tie them to the dots of the main
 * menu, where the pets' dot has two rules, one for the team and one for pets still to be made.
 */
#include "app/services/heroes/HeroDots.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/services/PointUtils.h"
#include "app/services/ReminderChecker.h"
#include "app/services/goods/Purse.h"
#include "app/services/heroes/QualityManager.h"

namespace game {

namespace {

int64_t chipsOf(int64_t character) { return held(getChipID(character)); }

}  // namespace

bool canGrow(int64_t character) {
    return qua::checkHasImprove(character) || checkImproveStarUp(character);
}

bool canImprove(const CharacterRecord& character) {
    return canGrow(character.id) || checker::checkCharacter(character);
}

bool checkImproveStarUp(int64_t character) {
    const CharacterRecord* record = getBaseData(character);
    // A character the player doesn't have counts as star 0. The record is therefore there whenever
    // the next line dereferences it.
    const int star = record ? record->star : 0;
    if (star >= MAX_STAR) return checkImproveAwake(*record);
    const CharacterRow* row = getCharacterRow(character);
    const StarCost cost = row ? starCost(*ixo.data, row->Qualifications, star) : StarCost{};
    // An empty cost means that there is no price, as for a character without a row. Untested, it
    // would pass as a price of zero that can be paid.
    return cost != StarCost{} && canPay({ITEM_COIN_ID, cost.coins}) &&
           canPay({getChipID(character), cost.chips});
}

bool checkImproveAwake(const CharacterRecord& character) {
    if (!isPastStars(*ixo.data, character)) return false;
    // Before the awakening its conditions decide; afterwards, whether a level can still be raised.
    if (!character.awakedata.state) return meetsAwakening(*ixo.data, character);
    const Const& limits = ixo.data->constants();
    // Negative levels don't count as low. With -1 and AWAKE_LEVEL_MAX as the sole levels there is
    // nothing to raise, however many chips are held.
    const auto isLow = [&](int level) { return level >= 0 && level < limits.AWAKE_LEVEL_MAX; };
    return std::ranges::any_of(character.awakedata.list(), isLow) &&
           chipsOf(character.id) >= limits.AWAKE_PER_LV_COST_PIECE;
}

JobTaskState checkImproveChangeJob() {
    const LeaderData& leader = ixo.user->leader;
    const CharacterRow* row = getCharacterRow(LEADER);
    const int64_t task =
        row ? jobTask(*ixo.data, row->Job_Type, leader.evolve, getChangeJob(leader.id)) : 0;
    if (!task) return JobTaskState::NONE;
    return ixo.user->tasks.isTaskCompleted(task) ? JobTaskState::DONE : JobTaskState::UNDONE;
}

bool checkIsReincarnat() {
    const LeaderData& leader = ixo.user->leader;
    return leader.rebornLv() == 0 && !missingForRebirth(*ixo.data, leader, true, held);
}

// ---- On the main menu

namespace {

bool leaderCanImprove() {
    // A task that is still open raises no dot, just a finished one.
    return canImprove(ixo.user->leader) || checkImproveChangeJob() == JobTaskState::DONE ||
           checkIsReincarnat();
}

bool teamCanImprove() {
    return std::ranges::any_of(ixo.user->pets.list, [](const CharacterRecord& pet) {
        // Pets outside of the PvE formation are left out, even if they could grow.
        return ixo.user->formation.checkInPveList(pet.id) && canImprove(pet);
    });
}

bool anyPetCanBeMade() {
    return std::ranges::any_of(
        ixo.data->all<CharacterRow>().having<&CharacterRow::AI_Type>(AiType::FIGHTER),
        [](const CharacterRow* row) {
            return row->Show && !ixo.user->pets.checkInPetList(row->ID) &&
                   canBeMade(*row, chipsOf(row->ID));
        });
}

const DotRule leaderDot{MenuDot::MenuChar, leaderCanImprove};
const DotRule teamDot{MenuDot::MenuPet, teamCanImprove};
const DotRule newPetDot{MenuDot::MenuPet, anyPetCanBeMade};

}  // namespace

}  // namespace game
