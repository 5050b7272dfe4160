/*
 * Decides from the player's records whether a guide is still worth showing. check first rules out
 * guides that cannot run or have only closing steps left, and then looks the guide up in NEEDS,
 * whose small predicates read equipment, pets, team, talents and chests.
 */
#include "app/manager/triggers/guides/GuideChecker.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/story/EventConfigure.h"
#include "app/config/story/GuideIds.h"
#include "app/config/table/Tables.h"
#include "app/manager/triggers/guides/GuideHelper.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/story/GuideListData.h"
#include "app/model/town/TaskListData.h"
#include "app/services/heroes/SkillManager.h"

namespace game::triggers {

namespace {

using namespace GUIDE_ID;

bool wears(const CharacterRecord& character, Seat seat) {
    const auto& equip = character.equip_list[seat];
    return equip && equip->guid > 0;
}

bool leaderWears(Seat seat) { return wears(ixo.user->leader, seat); }

/// As the pet list shows them, owned or not; 0 when the game has no pets.
int64_t firstPet() {
    // Sorted in the order of the pet list, so that the pet tested here is the one the player sees
    // first.
    const PetListData& pets = ixo.user->pets;
    const auto all = pets.sort(pets.getPetListByType(Job::GENERAL), PetListData::Order::COLLECTION);
    return all.pets.empty() ? 0 : all.pets.front();
}

bool firstPetWears(Seat seat) {
    const CharacterRecord* pet = ixo.user->pets.getPetDataById(firstPet());
    return pet && wears(*pet, seat);
}

bool checkPetSlices() {
    // Needed only while the pet isn't owned and there are enough slices to make it; afterwards
    // there is nothing left to teach.
    const auto* pet = ixo.data->find<CharacterRow>(firstPet());
    return pet && !ixo.user->pets.checkInPetList(pet->ID) &&
           canBeMade(*pet, ixo.user->items.getItemNum(getChipID(pet->ID)));
}

/// The first talent of the first page's middle line is still to be learnt.
bool checkLeaderTalent() {
    const LeaderData& leader = ixo.user->leader;
    const auto* tree = ixo.data->find<Talent_ProjectRow>(leader.id);
    // Stays 0 without a tree or a second line, and the result is then false. A talent without a
    // record counts as not learnt, just like one at level 0.
    const int64_t talent = tree && tree->Lines.size() > 1 ? tree->Lines[1][0].talent : 0;
    const Learned* learned = leader.getTalentById(talent);
    return talent && (!learned || learned->level == 0);
}

bool checkPveTeam() {
    // Empty places hold no positive id. With 3 members and 4 open places the guide is needed, with
    // 4 members it isn't.
    const auto isTaken = [](int64_t member) { return member > 0; };
    return std::ranges::count_if(ixo.user->formation.pve.role_list, isTaken) <
           ixo.user->leader.getActiveCount().open;
}

bool checkPveBox() {
    return std::ranges::count(ixo.user->pve.getChestInfo(TAUGHT_CHEST.area), TAUGHT_CHEST.stars) ==
           0;
}

/// A guide that isn't listed is always needed.
struct Need {
    int64_t guide;
    bool (*holds)();
};
// Some guides teach how to put a thing on and need the seat empty; others, like WEAPON_LEVELS,
// work on the worn thing and need it filled.
constexpr Need NEEDS[] = {
    {FIRST_TEAM, checkPveTeam},
    {CLOTHES, [] { return !leaderWears(Seat::CLOTHES); }},
    {MAKE_PET, checkPetSlices},
    {WEAPON, [] { return !leaderWears(Seat::WEAPON); }},
    {WEAPON_LEVELS, [] { return leaderWears(Seat::WEAPON); }},
    {WEAPON_REFINING, [] { return leaderWears(Seat::WEAPON); }},
    {LEADER_SKILL, [] { return skill::checkLvlUp(1); }},
    {FIRST_TASK, [] { return ixo.user->tasks.isTaskCompleted(FIRST_MAIN_TASK); }},
    {LEADER_TALENT, checkLeaderTalent},
    {GAP_IN_TEAM, checkPveTeam},
    {LARGER_TEAM, checkPveTeam},
    {DRESS_UP, [] { return leaderWears(Seat::WING); }},
    {WINGS_FOR_PUDDING, [] { return !firstPetWears(Seat::WING); }},
    {NEW_WINGS, [] { return !leaderWears(Seat::WING); }},
    {STAR_CHEST, checkPveBox},
};

}  // namespace

bool GuideChecker::check(const GuideRecord& guide) const {
    if (!build.GUIDE_SWITCH) return false;
    // Without a script it would stay current for ever, and hold back the back key and pop-ups.
    if (!scripts_.getUIEvent(GuideHelper::getStepEvent(guide.id))) return false;
    // guide.step is the last step done. If all that follows it merely closes screens, the lesson
    // itself has been given.
    if (const EventRow* done = scripts_.getUIEvent(guide.step); done && isIgnore(done->Follow))
        return false;
    const Need* need = std::ranges::find(NEEDS, guide.id, &Need::guide);
    return need == std::end(NEEDS) || need->holds();
}

bool GuideChecker::isIgnore(int64_t event) const {
    const std::vector<const EventRow*> steps = scripts_.getChain(event);
    // The test for an empty chain is needed, because all_of is true for no elements and would
    // count a missing chain as ignorable.
    return !steps.empty() && std::ranges::all_of(steps, &EventRow::Ignore);
}

}  // namespace game::triggers
