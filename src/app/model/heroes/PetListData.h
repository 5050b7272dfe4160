#pragma once

#include <vector>

#include "app/config/heroes/Relationship.h"
#include "app/config/heroes/Units.h"
#include "app/model/RecordList.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

/// The player's pets. Where the leader counts as one more character, the id LEADER or the leader's
/// own id stands for it.
class PetListData {
public:
    RecordList<CharacterRecord, &CharacterRecord::id> list;

    /// A pet or the leader; null when the player has no such character.
    CharacterRecord* getPet(int64_t character);
    /// A pet, never the leader.
    CharacterRecord* getPetDataById(int64_t pet) { return list.edit(pet); }
    bool checkInPetList(int64_t pet) const { return list.has(pet); }

    /// A pet joins, or takes the place of the same pet.
    void addPet(CharacterRecord pet);
    /// A pet has changed; null when the player has no such pet.
    CharacterRecord* syncPet(CharacterRecord pet);
    void syncExp(int64_t pet, int64_t exp);  ///< unused
    void syncFate(int64_t pet, FateList fates);
    /// Puts a piece in the place of the worn one with its guid, whoever wears it (or one character
    /// alone), and posts GROW_PET_EQUIP_SYNCED or GROW_LEADER_EQUIP_SYNCED. False when nobody does.
    bool syncEquipOn(const EquipRecord& equip, int64_t character = 0);

    // ---- Worn equipment

    const EquipRecord* getEquipOn(int64_t character, int64_t equip);  ///< unused
    /// The pet that wears a piece.
    const CharacterRecord* findEquipOn(int64_t guid) const;  ///< unused
    /// Whether a character wears equipment of a kind; without a character, whether some pet does.
    bool findEquipOnById(int64_t character, int64_t equip) const;  ///< unused

    struct Worn {
        const EquipRecord* equip = nullptr;
        const CharacterRecord* wearer = nullptr;
        explicit operator bool() const { return equip; }
    };
    /// The worn piece that holds a card.
    Worn findEquipByCard(int64_t card) const;

    // ---- Orders

    enum class Order {
        FORMATION = 1,   ///< owned pets: the campaign's team, then the others, by their power
        STAR = 2,        ///< all, by the stars that they are born with
        COLLECTION = 3,  ///< all: those that can be made now, the team, the others, the missing
    };
    struct Sorted {
        std::vector<int64_t> pets;
        int have = 0;  ///< how many stand before the missing; for COLLECTION only
    };
    Sorted sort(std::vector<int64_t> pets, Order order) const;
    /// The pets of the game of one job, or of all jobs for GENERAL.
    std::vector<int64_t> getPetListByType(Job job) const;

    // ---- Bonds

    struct BondState {
        const RelationshipRow* bond = nullptr;
        std::vector<bool> state;  ///< for each of its ID_List, whether it is there
    };
    std::vector<BondState> getRelationshipState(int64_t character);
    /// Whether a bond became complete when this pet joined.
    bool checkActiveRelationship(int64_t pet) const;
};

}  // namespace game
