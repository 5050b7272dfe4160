/*
 * Gathers what the donation screens show of an attribute: its level from the records, its texts
 * and numbers from the config tables.
 */
#include "app/module/guild/donation/Attributes.h"

#include "app/Registry.h"
#include "app/config/guild/ghbuilding.h"
#include "app/module/guild/GuildHelpers.h"

namespace game::guild {

// The records are asked by the attribute's name, while the texts below are looked up by its id.
GuildLevel stateOf(const GuildAttribute& attribute) {
    return records().getAttriByName(attribute.name);
}

std::string nameOf(const GuildAttribute& attribute) {
    return ixo.string(ixo.data->get<ghbuildingRow>(attribute.id).Name);
}

std::string noteOf(const GuildAttribute& attribute) {
    return ixo.string(ixo.data->get<ghbuildingRow>(attribute.id).Note);
}

std::string effectOf(const GuildAttribute& attribute, int level) {
    return formattedAttriString(*ixo.data, attribute, level);
}

std::optional<int> neededAfter(const GuildAttribute& attribute, int level) {
    return guildExperience(*ixo.data, attribute, level);
}

// Returns a reference to the caller's own attribute, not a copy, so the result lives no longer
// than that does.
const GuildAttribute& orGuildLevel(const GuildAttribute* attribute) {
    return attribute ? *attribute : mainAtt(GuildBuilding::DONATION);
}

}  // namespace game::guild
