/*
 * Answers whether a function is open by handing the shared rule the role's story, pet levels and
 * leader level.
 */
#include "server/game/roles/Unlocks.h"

#include "app/config/UnlockRules.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/story/Story.h"

namespace server {

bool isUnlocked(Role& role, int64_t function) {
    const auto petLevel = [&role](int64_t id) {
        const pb::Pet* pet = findPet(role, id);
        // A pet that the role lacks counts as level 0, since the rule asks for a number.
        return pet ? int(pet->level()) : 0;
    };
    return game::isUnlocked(role.tables().find<game::FunctionRow>(function),
                            {.story = [&role](int64_t event) { return findChain(role, event); },
                             .petLevel = petLevel,
                             .leaderLevel = int(role.data().leader().level())});
}

}  // namespace server
