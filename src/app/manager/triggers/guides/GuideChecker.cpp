#include "app/manager/triggers/guides/GuideChecker.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/story/EventConfigure.h"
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

bool wears(const CharacterRecord& character, Seat seat) {
    const auto& equip = character.equip_list[seat];
    return equip && equip->guid > 0;
}

bool leaderWears(Seat seat) { return wears(ixo.user->leader, seat); }

/// As the pet list shows them, owned or not; 0 when the game has no pets.
int64_t firstPet() {
    const PetListData& pets = ixo.user->pets;
    const auto all = pets.sort(pets.getPetListByType(Job::GENERAL), PetListData::Order::COLLECTION);
    return all.pets.empty() ? 0 : all.pets.front();
}

bool firstPetWears(Seat seat) {
    const CharacterRecord* pet = ixo.user->pets.getPetDataById(firstPet());
    return pet && wears(*pet, seat);
}

bool checkPetSlices() {
    const auto* pet = ixo.data->find<CharacterRow>(firstPet());
    return pet && !ixo.user->pets.checkInPetList(pet->ID) &&
           canBeMade(*pet, ixo.user->items.getItemNum(getChipID(pet->ID)));
}

/// The first talent of the first page's middle line is still to be learnt.
bool checkLeaderTalent() {
    const LeaderData& leader = ixo.user->leader;
    const auto* tree = ixo.data->find<Talent_ProjectRow>(leader.id);
    const int64_t talent = tree && tree->Lines.size() > 1 ? tree->Lines[1][0].talent : 0;
    const Learned* learned = leader.getTalentById(talent);
    return talent && (!learned || learned->level == 0);
}

bool checkPveTeam() {
    const auto isTaken = [](int64_t member) { return member > 0; };
    return std::ranges::count_if(ixo.user->formation.pve.role_list, isTaken) <
           ixo.user->leader.getActiveCount().open;
}

bool checkPveBox(int64_t area, int chest) {
    return std::ranges::count(ixo.user->pve.getChestInfo(area), chest) == 0;
}

/// A guide that isn't listed is always needed.
struct Need {
    int64_t guide;
    bool (*holds)();
};
constexpr Need NEEDS[] = {
    {650010002, checkPveTeam},
    {650010004, [] { return !leaderWears(Seat::CLOTHES); }},
    {650010005, checkPetSlices},
    {650010006, [] { return !leaderWears(Seat::WEAPON); }},
    {650010007, [] { return leaderWears(Seat::WEAPON); }},
    {650010008, [] { return leaderWears(Seat::WEAPON); }},
    {650010010, [] { return skill::checkLvlUp(1); }},
    {650010012, [] { return ixo.user->tasks.isTaskCompleted(550010001); }},
    {650010013, checkLeaderTalent},
    {650010022, checkPveTeam},
    {650010023, checkPveTeam},
    {650010024, [] { return leaderWears(Seat::WING); }},
    {650010028, [] { return !firstPetWears(Seat::WING); }},
    {650010035, [] { return !leaderWears(Seat::WING); }},
    {650020004, [] { return checkPveBox(80020001, 20); }},
};

}  // namespace

bool GuideChecker::check(const GuideRecord& guide) const {
    if (!build.GUIDE_SWITCH) return false;
    // Without a script it would stay current for ever, and hold back the back key and pop-ups.
    if (!scripts_.getUIEvent(GuideHelper::getStepEvent(guide.id))) return false;
    if (const EventRow* done = scripts_.getUIEvent(guide.step); done && isIgnore(done->Follow))
        return false;
    const Need* need = std::ranges::find(NEEDS, guide.id, &Need::guide);
    return need == std::end(NEEDS) || need->holds();
}

bool GuideChecker::isIgnore(int64_t event) const {
    const std::vector<const EventRow*> steps = scripts_.getChain(event);
    return !steps.empty() && std::ranges::all_of(steps, &EventRow::Ignore);
}

}  // namespace game::triggers
