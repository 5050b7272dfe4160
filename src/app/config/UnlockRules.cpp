/*
 * Decides whether a function is open to a player by holding its condition against what has been
 * reached, and lists the functions that a leader level opens.
 */
#include "app/config/UnlockRules.h"

#include "engine/base/Log.h"

namespace game {

namespace {

// A needed level of 0 or less counts as never reached.
bool isLevelReached(int needed, int level) { return needed > 0 && needed <= level; }

bool isPetReached(const UnlockCondition::Pet& pet, const Reached& reached) {
    if (!pet.id) engine::logError("module", "'Function' config not found key 'pet.id'");
    return pet.id && isLevelReached(pet.lvl, reached.petLevel(pet.id));
}

}  // namespace

bool isMet(const UnlockCondition& condition, const Reached& reached) {
    const auto& [event, pet, role] = condition;
    // A condition that names nothing is never met, whereas isUnlocked takes a function without a
    // condition as open.
    if (!event && !pet && !role) return false;
    return (!event || reached.story(event)) && (!pet || isPetReached(*pet, reached)) &&
           (!role || isLevelReached(role->lvl, reached.leaderLevel));
}

bool isUnlocked(const FunctionRow* function, const Reached& reached) {
    return !function || !function->Condition || isMet(*function->Condition, reached);
}

// Compares for equality and ignores story and pet: level 10 lists only functions that need exactly
// 10.
std::vector<const FunctionRow*> getNewFunction(const Tables& tables, int level) {
    std::vector<const FunctionRow*> opening;
    for (const FunctionRow& row : tables.all<FunctionRow>())
        if (row.Condition && row.Condition->role && row.Condition->role->lvl == level)
            opening.push_back(&row);
    return opening;
}

}  // namespace game
