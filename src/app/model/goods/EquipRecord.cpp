/*
 * Searches the worn pieces by guid, kind or held card, and replaces one of them. The three
 * searches share first(), which gives a pointer into the slots, so what it shows changes with the
 * slot.
 */
#include "app/model/goods/EquipRecord.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

template <class Test>
const EquipRecord* first(const EquipSlots& slots, Test test) {
    // Empty seats are skipped before the test, which needs a real piece.
    const auto found = std::find_if(slots.begin(), slots.end(),
                                    [&](const auto& equip) { return equip && test(*equip); });
    return found == slots.end() ? nullptr : &**found;
}

}  // namespace

const EquipRecord* EquipSlots::find(int64_t guid) const {
    return first(*this, [&](const EquipRecord& equip) { return equip.guid == guid; });
}

const EquipRecord* EquipSlots::findById(int64_t id) const {
    return first(*this, [&](const EquipRecord& equip) { return equip.id == id; });
}

const EquipRecord* EquipSlots::findByCard(int64_t card) const {
    return first(*this, [&](const EquipRecord& equip) { return equip.holds(card); });
}

// Only a seat that already holds this guid is written; otherwise nothing changes and the result is
// empty.
std::optional<EquipRecord> EquipSlots::sync(const EquipRecord& equip) {
    for (auto& slot : slots_)
        if (slot && slot->guid == equip.guid) return std::exchange(*slot, equip);
    return {};
}

}  // namespace game
