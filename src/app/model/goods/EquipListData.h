#pragma once

#include <array>
#include <optional>
#include <vector>

#include "app/model/RecordList.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

struct CharacterRow;

/// The equipment in the bag. What is worn is with its wearer.
class EquipListData {
public:
    RecordList<EquipRecord, &EquipRecord::guid> list;

    /// Both post BAG_ITEM_CHANGED when something has changed.
    void addEquip(const EquipRecord& equip);
    void costEquip(int64_t guid);
    /// Puts a piece in the place of the one with its guid and posts GROW_EQUIP_SYNCED; false when
    /// it isn't in the bag.
    bool syncEquip(const EquipRecord& equip);

    bool hasEquip(int64_t guid) const { return list.has(guid); }  ///< unused
    const EquipRecord* getEquip(int64_t guid) const { return list.find(guid); }
    bool hasEquipById(int64_t id) const { return getEquipNum(id) > 0; }
    int getEquipNum(int64_t id) const;
    /// The piece that holds a card.
    const EquipRecord* getEquipFromEquipedCard(int64_t card) const;
    /// Pieces for a seat and made for a job. In a seat that all jobs share the job doesn't matter.
    int getEquipCount(std::optional<Seat> seat = {}, std::optional<Job> job = {}) const;
    /// The weapon that was made for a character.
    const EquipRecord* getDestinyEquipForCharacter(int64_t character) const;

    // ---- Better equipment

    /// Guids of what a character should put on, at most one piece for a seat.
    std::vector<int64_t> getBestEquips(const CharacterRecord& wearer) const;
    /// Whether the bag holds something better than what a character wears in a seat. The answer is
    /// kept until the bag or the character's equipment changes: ask as often as you like.
    bool hasBetterEquipBelowLevel(const CharacterRecord& wearer, Seat seat) const;
    /// In any seat.
    bool hasBetterEquipBelowLevel(const CharacterRecord& wearer) const;

    struct Place {
        const EquipRecord* worn = nullptr;  ///< tells the seat and the job when it is given
        std::optional<Seat> seat = {};
        std::optional<Job> job = {};  ///< matters for weapons
        std::optional<int> level = {};
    };
    /// For nobody in particular, so that only the quality counts.
    bool hasBetterEquipBelowLevel(const Place& place) const;  ///< unused

private:
    /// A piece as the choice of the best one sees it.
    struct Candidate {
        int64_t guid = 0;  ///< 0: nothing
        int64_t id = 0;
        int star = 0;
        int level = 0;
        const EquipRow* row = nullptr;

        bool isSame(const Candidate& other) const {
            return guid == other.guid && id == other.id && star == other.star &&
                   level == other.level;
        }
    };
    using Seats = std::array<Candidate, EquipSlots::COUNT>;

    /// What the bag has for each seat, worked out once after each change.
    struct Choice {
        uint64_t revision = 0;
        std::array<std::vector<Candidate>, EquipSlots::COUNT> seats;  ///< the finest first
        std::unordered_map<int64_t, int> byId;
    };
    const Choice& choice() const;

    /// For each seat the piece from the bag that is better than the worn one.
    struct Advice {
        uint64_t revision = 0;
        int level = 0;
        Seats worn;
        Seats better;
    };
    const Seats& advise(const CharacterRecord& wearer) const;
    static Candidate better(Candidate worn, const std::vector<Candidate>& bag,
                            const CharacterRow& wearer, int level);

    mutable Choice choice_;
    mutable std::unordered_map<int64_t, Advice> advices_;  ///< by character
};

}  // namespace game
