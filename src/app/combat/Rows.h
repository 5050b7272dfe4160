#pragma once

#include <string>

#include "app/combat/CombatError.h"
#include "app/config/table/Tables.h"

namespace game::combat {

/// A row that has to be there. The error is "<name> <id> not find".
template <class Row>
const Row& rowOf(const Tables& tables, int64_t id, const char* name = Row::TABLE) {
    if (const Row* row = tables.find<Row>(id)) return *row;
    throw CombatError(name + (" " + std::to_string(id)) + " not find");
}

}  // namespace game::combat
