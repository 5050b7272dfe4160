#pragma once

#include <functional>
#include <vector>

#include "app/config/heroes/Relationship.h"
#include "app/config/table/Tables.h"

/// Who belongs together.
namespace game {

enum class BondKind { COMPANIONS, HIDDEN, EQUIPMENT };
BondKind bondKind(int64_t bond);

/// The bonds that a character shows.
std::vector<const RelationshipRow*> bondsOf(const Tables& tables, int64_t character);

/// Whether a companion is owned, or a piece of equipment is worn.
using Present = std::function<bool(int64_t id)>;
bool isComplete(const RelationshipRow& bond, const Present& present);

/// The bonds of companions that a pet completes as it joins: its own, then those of the leader.
std::vector<const RelationshipRow*> bondsCompletedBy(const Tables& tables, int64_t pet,
                                                     int64_t leader, const Present& owned);

}  // namespace game
