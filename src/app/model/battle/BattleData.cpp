/*
 * Holds a fighter's SP and a chosen part of its attributes. The constructor alone decides which
 * ids are kept; later calls read or change these.
 */
#include "app/model/battle/BattleData.h"

#include "app/config/heroes/Attribute.h"

namespace game {

BattleData::BattleData(double sp, const std::map<int, double>& attributes) : sp_(sp) {
    for (const auto& [id, value] : attributes)
        if ((id >= Attrib::MAXHP && id <= Attrib::MAGDEF) ||
            (id >= Attrib::BLOCK && id <= Attrib::MAGCRI))
            attributes_[id] = value;
}

std::optional<double> BattleData::getatt(int attribute) const {
    const auto found = attributes_.find(attribute);
    return found == attributes_.end() ? std::nullopt : std::optional(found->second);
}

// Ignores an id that wasn't kept, so the set of attributes never grows.
void BattleData::setatt(int attribute, double value) {
    const auto found = attributes_.find(attribute);
    if (found != attributes_.end()) found->second = value;
}

}  // namespace game
