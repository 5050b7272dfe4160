/*
 * Loads tower buffs from the config table, adds up those that go together and writes them out as
 * text. A buff is either a plain amount or percent, and value decides which: above 0 it is plain.
 * Merging and the texts both go by that.
 */
#include "app/model/challenge/TowerBuff.h"

#include <stdexcept>

#include "app/Registry.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"

namespace game {

bool TowerBuff::exists(int64_t id) {
    // A row without effects counts as missing, which is why load may take the front one unasked.
    const Tower_buffRow* row = ixo.data->find<Tower_buffRow>(id);
    return row && !row->Value_Eff.empty();
}

TowerBuff TowerBuff::load(int64_t id) {
    if (!exists(id))
        throw std::out_of_range("the Tower_buff config not found: " + std::to_string(id));
    const Tower_buffRow& row = ixo.data->get<Tower_buffRow>(id);
    const TowerBuffEffect& effect = row.Value_Eff.front();
    return {id, effect.kind, effect.value.absolute, effect.value.percent, row.Cost};
}

std::string TowerBuff::getName() const {
    // The key ends in the number of the kind, so renumbering TowerBuffKind would change the names
    // shown.
    return ixo.text("tower.buff_" + std::to_string(int(type)));
}

bool TowerBuff::canMerge(const TowerBuff& other) const {
    return type == other.type && isAbsolute() == other.isAbsolute();
}

bool TowerBuff::merge(const TowerBuff& other) {
    if (!canMerge(other)) return false;
    // Two percent buffs of 5 and 10, each with value 0, make a valueP of 15. The id and cost stay
    // those of this buff.
    value += other.value;
    valueP += other.valueP;
    return true;
}

std::string TowerBuff::getDescription(std::string_view pattern) const {
    return formatText(pattern, getName(), getValue(), getUnit());
}

std::string TowerBuff::getBuffString() const {
    // For a kind that goes to one fighter, the words for raising are left out.
    const bool once = isForOneFighter(type);
    return formatText("{1} {2} {3}{4}", getName(), once ? "" : ixo.text("tower.raised_by"),
                      getValue(), getUnit());
}

}  // namespace game
