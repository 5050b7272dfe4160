/*
 * Finds, moves and completes the chains of a role's story, and tells whether a stage was won. A
 * role has one entry for each chain, found by `main_id`, while `id` and `sub_id` say where it
 * stands.
 */
#include "server/game/story/Story.h"

#include <algorithm>

#include "app/config/story/Event.h"
#include "server/game/campaign/Stages.h"

namespace server {

bool hasPassed(Role& role, int64_t stage) {
    const pb::Stage* found = findStage(role, stage);
    return found && found->pass_num() > 0;
}

pb::GameEvent* findChain(Role& role, int64_t event) {
    auto& chains = *role.data().mutable_event_list()->mutable_events();
    const auto found = std::ranges::find(chains, game::chainOf(event), &pb::GameEvent::main_id);
    return found == chains.end() ? nullptr : &*found;
}

pb::GameEvent& moveChain(Role& role, int64_t event) {
    pb::GameEvent* chain = findChain(role, event);
    if (!chain) {
        chain = role.data().mutable_event_list()->add_events();
        chain->set_main_id(game::chainOf(event));
        chain->set_create_time(role.now());
    }
    chain->set_id(event);
    chain->set_sub_id(game::eventStep(event));
    return *chain;
}

void completeChain(Role& role, int64_t event) {
    // Leaves a finished chain as it is, so its last event and its first finish time stay.
    if (const pb::GameEvent* known = findChain(role, event); known && known->is_comp()) return;
    pb::GameEvent& chain = moveChain(role, event);
    chain.set_is_comp(1);
    chain.set_finish_time(role.now());
}

}  // namespace server
