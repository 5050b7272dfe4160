/*
 * Builds a tower buff from its config row, sums up buffs of the same sort and words them for
 * display.
 */
#include "app/model/tower/TowerBuff.h"

#include <stdexcept>

#include "app/Registry.h"
#include "app/config/FormatText.h"
#include "app/config/Tables.h"

namespace game {

TowerBuff TowerBuff::load(int64_t id) {
    const Tower_buffRow* row = ixo.data->find<Tower_buffRow>(id);
    // Just the first effect is used, so a row without effects is refused like a missing one;
    // front() needs at least one element.
    if (!row || row->Value_Eff.empty())
        throw std::out_of_range("the Tower_buff config not found: " + std::to_string(id));
    const TowerBuffEffect& effect = row->Value_Eff.front();
    return {id, effect.kind, effect.value.absolute, effect.value.percent, row->Cost};
}

std::string TowerBuff::getName() const {
    // The names follow the order of the kinds: kind 1 reads string 600183, kind 3 reads 600185.
    constexpr int64_t FIRST = 600183;
    return ixo.string(FIRST + int(type) - 1);
}

bool TowerBuff::canMerge(const TowerBuff& other) const {
    // Absolute and percent amounts stay apart, so that a sum keeps one unit.
    return type == other.type && isAbsolute() == other.isAbsolute();
}

bool TowerBuff::merge(const TowerBuff& other) {
    if (!canMerge(other)) return false;
    value += other.value;
    valueP += other.valueP;
    return true;
}

std::string TowerBuff::getDescription(std::string_view pattern) const {
    return formatText(pattern, getName(), getValue(), getUnit());
}

std::string TowerBuff::getBuffString() const {
    constexpr int64_t RAISED = 600263;
    const bool once = type == TowerBuffKind::BUFF_SP || type == TowerBuffKind::BUFF_RELIVE ||
                      type == TowerBuffKind::BUFF_RES_HP;
    return formatText("{1} {2} {3}{4}", getName(), once ? "" : ixo.string(RAISED), getValue(),
                      getUnit());
}

}  // namespace game
