/*
 * Keeps the pets in the garden with the time of each one's next gift, and works out from them
 * whether a dot is due. Login data replaces the list, additions and claims are merged into it, and
 * a removal drops one pet. These changes go through updaetList, which also refreshes the hall
 * flag; PLAYER_LEFT just clears the list.
 */
#include "app/module/town/hall/garden/GardenManager.h"

#include <algorithm>

#include "app/Service.h"
#include "app/config/Const.h"
#include "app/config/table/Tables.h"
#include "app/events/LoginEvents.h"
#include "app/events/TownEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/services/PointUtils.h"
#include "proto/login.pb.h"

namespace game {

std::vector<GardenEntry> parseGardenPets(const GardenPetMessages& pets) {
    std::vector<GardenEntry> entries;
    for (const pb::Garden::Pet& pet : pets)
        entries.push_back({pet.pet_id(), {pet.next_reward_time()}});
    return entries;
}

GardenManager::GardenManager() : listeners_(*ixo.evt) {
    listeners_.add(LOGIN_DATA, [this](const LoginData& login) {
        const pb::RoleData& role = login.resp.role_data();
        // A login without bar info leaves the list as it was.
        if (role.has_bar_info()) parser(role.bar_info().bar_pets());
    });
    listeners_.add(PLAYER_LEFT, [this] { list.clear(); });
    for (const auto& event : {ADD_GARDEN_PET, GET_REWARD_GARDEN_PET})
        listeners_.add(event, [this](const GardenPets& pets) { merge(pets.list); });
    listeners_.add(REMOVE_GARDEN_PET, [this](const GardenLeaver& pet) { remove(pet.id); });
}

void GardenManager::updaetList(std::vector<GardenEntry> entries) {
    list = std::move(entries);
    ixo.point->updateHallFlag();
}

// Known ids are overwritten, new ones appended, and pets not mentioned stay. If the list holds 7
// and 9, a change for 9 and 12 leaves 7, the new 9 and 12.
void GardenManager::merge(const std::vector<GardenEntry>& changed) {
    std::vector<GardenEntry> entries = list;
    for (const GardenEntry& entry : changed) {
        const auto known = std::ranges::find(entries, entry.id, &GardenEntry::id);
        (known == entries.end() ? entries.emplace_back() : *known) = entry;
    }
    updaetList(std::move(entries));
}

void GardenManager::remove(int64_t pet) {
    std::vector<GardenEntry> entries = list;
    std::erase_if(entries, [pet](const GardenEntry& entry) { return entry.id == pet; });
    updaetList(std::move(entries));
}

bool GardenManager::hasPoint() const {
    const ServerTime now = ixo.time->serverTime();
    const auto isDue = [now](const GardenEntry& entry) { return entry.time <= now; };
    return std::ranges::any_of(list, isDue) || hasPetFree();
}

// Compares counts only. With a limit of 10 and 4 pets in the garden, owning 4 gives false and
// owning 5 gives true.
bool GardenManager::hasPetFree() const {
    return std::ssize(list) < ixo.data->constants().BAR_MAX_PET_COUNT &&
           list.size() < ixo.user->pets.list.size();
}

const Service gardenManager{&Registry::garden};

}  // namespace game
