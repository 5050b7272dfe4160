/*
 * Picks the features that a leader's level-up opens by scanning the whole Function table, in table
 * order.
 */
#include "app/config/FunctionRules.h"

namespace game {

std::vector<const FunctionRow*> getNewFunction(const Tables& tables, int level) {
    std::vector<const FunctionRow*> opening;
    // Equality, not "at least": features of earlier levels stay out. A pet or event in the same
    // condition is not checked.
    for (const FunctionRow& row : tables.all<FunctionRow>())
        if (row.Condition && row.Condition->role && row.Condition->role->lvl == level)
            opening.push_back(&row);
    return opening;
}

}  // namespace game
