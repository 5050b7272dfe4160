/*
 * Turns an event row of the story into the units it adds to a battle, through a function that
 * holds its own EventConfigure and gives nothing for an unknown id.
 */
#include "app/combat/Setups.h"
#include "app/config/story/EventConfigure.h"

namespace game::combat {

BattleEvents battleEvents(const Tables& tables) {
    return [scripts = EventConfigure(tables)](int64_t id) -> std::optional<BattleEvent> {
        const EventRow* row = scripts.getEvent(id);
        if (!row) return {};
        BattleEvent event;
        event.Follow = row->Follow;
        if (row->C_Trigger) event.round = row->C_Trigger->inBattle.round.value_or(0);
        for (const StepCall& call : row->CONTENT.calls) {
            const auto pos = call.field("pos").whole(), monster = call.field("monster_id").whole();
            // A step without both whole numbers is passed over.
            if (call.keyword == "b_add_unit" && pos && monster)
                event.b_add_unit.push_back({int(*pos), *monster});
        }
        return event;
    };
}

}  // namespace game::combat
