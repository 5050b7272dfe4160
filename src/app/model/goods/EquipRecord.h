#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <vector>

#include "app/config/goods/equip/Equip.h"

namespace game {

/// A piece of equipment that somebody owns.
struct EquipRecord {
    int64_t guid = 0;
    int64_t id = 0;  ///< its kind: a row of Equip
    int level = 0;
    int star = 0;
    int bless_level = 0;
    std::vector<int64_t> cards;  ///< guids of the cards in its holes, in their order

    bool holds(int64_t card) const { return std::count(cards.begin(), cards.end(), card) > 0; }
    bool operator==(const EquipRecord&) const = default;
};

/// What somebody wears:
///
///     if (const auto& hat = leader.equip_list[Seat::HEAD]) …
class EquipSlots {
public:
    static constexpr int COUNT = 8;

    std::optional<EquipRecord>& operator[](Seat seat) { return slots_[int(seat) - 1]; }
    const std::optional<EquipRecord>& operator[](Seat seat) const { return slots_[int(seat) - 1]; }
    /// The kind of the piece in a seat, 0 for an empty one.
    int64_t id(Seat seat) const { return (*this)[seat] ? (*this)[seat]->id : 0; }
    const EquipRecord* find(int64_t guid) const;
    const EquipRecord* findById(int64_t id) const;
    const EquipRecord* findByCard(int64_t card) const;
    /// Puts a piece in the place of the worn one with its guid, and gives that one.
    std::optional<EquipRecord> sync(const EquipRecord& equip);

    auto begin() { return slots_.begin(); }
    auto end() { return slots_.end(); }
    auto begin() const { return slots_.begin(); }
    auto end() const { return slots_.end(); }

private:
    std::array<std::optional<EquipRecord>, COUNT> slots_;
};

}  // namespace game
