/*
 * Holds the player's pets by id, takes in changes to them and answers questions about worn
 * equipment, display order and bonds. Whole records come in through addPet and syncPet, which
 * bring the destiny up to date and then post UNLOCKS_STALE; single fields and worn pieces have
 * narrower ways in. The leader isn't in the list, so lookups that may concern him go through
 * getPet or turn to ixo.user->leader after the pets. Orders and bonds are worked out afresh on
 * each call from the list, the formation and the config tables.
 */
#include "app/model/heroes/PetListData.h"

#include <algorithm>
#include <tuple>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/BondRules.h"
#include "app/config/heroes/Character.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"

namespace game {

namespace {

/// Puts those with the greatest rank first; the rank is taken once from each.
template <class Rank>
void sortBy(std::vector<int64_t>& pets, Rank rank) {
    // Pairs compare by rank first and by id second, and sorting through reverse iterators puts the
    // greatest at the front. Equal ranks thus fall to the higher id: ids 10, 11, 12 with ranks 3,
    // 5, 3 become 11, 12, 10.
    std::vector<std::pair<decltype(rank(0)), int64_t>> ranked;
    for (const int64_t pet : pets) ranked.emplace_back(rank(pet), pet);
    std::sort(ranked.rbegin(), ranked.rend());
    std::transform(ranked.begin(), ranked.end(), pets.begin(),
                   [](const auto& entry) { return entry.second; });
}

std::vector<int64_t> joined(std::initializer_list<std::vector<int64_t>> groups) {
    std::vector<int64_t> all;
    for (const auto& group : groups) all.insert(all.end(), group.begin(), group.end());
    return all;
}

int bornStars(int64_t pet) {
    // An id without a table row counts as 0 stars instead of failing.
    const CharacterRow* row = ixo.data->find<CharacterRow>(pet);
    return row ? row->Star_Level : 0;
}

/// The fragments that the player has of a pet, and those that make it.
std::pair<int64_t, int64_t> fragments(int64_t pet) {
    // As a rank this pair compares the fragments in hand first; the number needed only breaks
    // ties.
    const CharacterRow* row = ixo.data->find<CharacterRow>(pet);
    return {ixo.user->items.getItemNum(petFragment(pet)), row ? row->PIECE : 0};
}

bool isReady(int64_t pet) {
    const CharacterRow* row = ixo.data->find<CharacterRow>(pet);
    return !row || canBeMade(*row, fragments(pet).first);
}

}  // namespace

CharacterRecord* PetListData::getPet(int64_t character) {
    return isLeader(character) ? &ixo.user->leader : getPetDataById(character);
}

void PetListData::addPet(CharacterRecord pet) {
    // A pet already owned is replaced, not added twice. syncPet posts the event itself, hence the
    // return.
    if (list.has(pet.id)) {
        syncPet(std::move(pet));
        return;
    }
    pet.syncDestiny();
    list.add(std::move(pet));
    // Posted after the list has changed, so that a listener reading the list finds the new pet.
    ixo.evt->post(UNLOCKS_STALE);
}

CharacterRecord* PetListData::syncPet(CharacterRecord pet) {
    CharacterRecord* known = getPetDataById(pet.id);
    if (!known) return nullptr;
    *known = std::move(pet);
    // The record was replaced as a whole, so the destiny has to be brought up to date again on the
    // stored copy.
    known->syncDestiny();
    ixo.evt->post(UNLOCKS_STALE);
    return known;
}

void PetListData::syncExp(int64_t pet, int64_t exp) {
    if (CharacterRecord* known = getPetDataById(pet)) known->exp = exp;
}

void PetListData::syncFate(int64_t pet, FateList fates) {
    // Changes the one field in place, without an event; an unknown pet is ignored.
    if (CharacterRecord* known = getPetDataById(pet)) known->fate_list = std::move(fates);
}

bool PetListData::syncEquipOn(const EquipRecord& equip, int64_t character) {
    for (const CharacterRecord& pet : list) {
        // With character 0 each pet is looked at; otherwise those with another id are passed over.
        // The leader's id matches no pet, so the loop runs out and the leader is asked below.
        if ((character && pet.id != character) || !pet.equip_list.find(equip.guid)) continue;
        // The loop sees the pets as const, so the change goes through getPetDataById. sync hands
        // back the former piece, which the event carries along with the new one.
        const auto old = getPetDataById(pet.id)->equip_list.sync(equip);
        ixo.evt->post(GROW_PET_EQUIP_SYNCED, {*old, equip});
        return true;
    }
    return ixo.user->leader.syncEquipOn(equip);
}

const EquipRecord* PetListData::getEquipOn(int64_t character, int64_t equip) {
    const CharacterRecord* wearer = getPet(character);
    return wearer ? wearer->equip_list.findById(equip) : nullptr;
}

const CharacterRecord* PetListData::findEquipOn(int64_t guid) const {
    for (const CharacterRecord& pet : list)
        if (pet.equip_list.find(guid)) return &pet;
    return nullptr;
}

bool PetListData::findEquipOnById(int64_t character, int64_t equip) const {
    if (character && isLeader(character)) return ixo.user->leader.equip_list.findById(equip);
    return std::any_of(list.begin(), list.end(), [&](const CharacterRecord& pet) {
        return (!character || pet.id == character) && pet.equip_list.findById(equip);
    });
}

PetListData::Worn PetListData::findEquipByCard(int64_t card) const {
    // Pets are searched before the leader. If nobody has the card, the empty Worn converts to
    // false.
    for (const CharacterRecord& pet : list)
        if (const EquipRecord* equip = pet.equip_list.findByCard(card)) return {equip, &pet};
    const LeaderData& leader = ixo.user->leader;
    if (const EquipRecord* equip = leader.equip_list.findByCard(card)) return {equip, &leader};
    return {};
}

PetListData::Sorted PetListData::sort(std::vector<int64_t> pets, Order order) const {
    // Owned or not makes no difference here, so nothing is split into groups and `have` stays 0.
    if (order == Order::STAR) {
        sortBy(pets, bornStars);
        return {std::move(pets)};
    }

    // Owned pets go to `team` or `others`. The rest are kept for COLLECTION alone and dropped for
    // FORMATION.
    std::vector<int64_t> ready, team, others, missing;
    for (const int64_t pet : pets)
        if (list.has(pet))
            (ixo.user->formation.checkInPveList(pet) ? team : others).push_back(pet);
        else if (order == Order::COLLECTION)
            (isReady(pet) ? ready : missing).push_back(pet);

    // By what the server has sent: to work all powers out anew takes long.
    const auto power = [this](int64_t pet) { return list.find(pet)->power; };
    // The power lookup dereferences what it finds without a check, so it may only rank groups
    // whose members passed list.has above. `ready` isn't sorted and keeps the order of the input.
    sortBy(team, power);
    sortBy(others, power);
    sortBy(missing, fragments);
    // joined copies the groups, so their sizes can still be read here. With 1 ready, 2 in the
    // team, 3 others and 4 missing, `have` is 6 of 10.
    return {joined({ready, team, others, missing}),
            int(ready.size() + team.size() + others.size())};
}

std::vector<int64_t> PetListData::getPetListByType(Job job) const {
    std::vector<int64_t> pets;
    for (const CharacterRow& row : ixo.data->all<CharacterRow>())
        if (isPet(row) && (job == Job::GENERAL || row.Job_Type == job)) pets.push_back(row.ID);
    return pets;
}

std::vector<PetListData::BondState> PetListData::getRelationshipState(int64_t character) {
    const CharacterRecord* self = getPet(character);
    // Companions count when the player has them, the leader included. For other kinds of bond the
    // character itself must wear the item, so they are false for one the player lacks.
    const auto present = [&](BondKind kind, int64_t member) {
        if (kind == BondKind::COMPANIONS) return getPet(member) != nullptr;
        return self && self->equip_list.findById(member);
    };
    std::vector<BondState> states;
    // self->id turns the id LEADER into the leader's own. For a character that the player lacks,
    // the given id still lists its bonds.
    for (const RelationshipRow* bond : bondsOf(*ixo.data, self ? self->id : character)) {
        BondState& state = states.emplace_back(BondState{bond, {}});
        for (const int64_t member : bond->ID_List)
            state.state.push_back(present(bondKind(bond->ID), member));
    }
    return states;
}

bool PetListData::checkActiveRelationship(int64_t pet) const {
    // This asks about pets only, so the leader's id is handed over separately.
    const auto owned = [this](int64_t id) { return list.has(id); };
    return !bondsCompletedBy(*ixo.data, pet, ixo.user->leader.id, owned).empty();
}

}  // namespace game
