#include "server/game/roles/Unlocks.h"

#include "app/config/Function.h"
#include "server/game/story/Story.h"

namespace server {

bool isUnlocked(Role& role, int64_t function) {
    const auto* row = role.tables().find<game::FunctionRow>(function);
    if (!row || !row->Condition) return true;
    const game::UnlockCondition& condition = *row->Condition;
    return (!condition.event || findChain(role, condition.event)) &&
           (!condition.role || role.level() >= condition.role->lvl);
}

}  // namespace server
