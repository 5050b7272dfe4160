/*
 * Keeps the table of script keywords and makes behaviours from it. Keywords objects fill the
 * table, find looks a name up, and parse runs create for each call of a step, so the keywords must
 * be announced before a script that uses them is parsed.
 */
#include "app/manager/triggers/core/BehaviorFactory.h"

#include <map>
#include <stdexcept>

#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/base/Errors.h"

namespace game::triggers {

namespace {

std::map<std::string_view, Keyword>& announced() {
    // Local to the function, so it exists at the first announcement, whatever order the source
    // files' static objects are built in. The keys are views: the names must outlive the table.
    static std::map<std::string_view, Keyword> keywords;
    return keywords;
}

}  // namespace

Keywords::Keywords(std::initializer_list<Keyword> keywords) {
    for (const Keyword& keyword : keywords)
        if (!announced().emplace(keyword.name, keyword).second)
            throw std::logic_error("two behaviours are called " + std::string(keyword.name));
}

GameObject* namedFigure(TriggerEngine& manager, const StepCall& call) {
    const auto id = call.field("npc").whole();
    return id ? dynamic_cast<story::CharacterNPC*>(manager.town.getNPC(*id)) : nullptr;
}

GameObject* leaderFigure(TriggerEngine& manager, const StepCall&) { return manager.town.master(); }

namespace BehaviorFactory {

const Keyword* find(std::string_view keyword) {
    const auto found = announced().find(keyword);
    return found == announced().end() ? nullptr : &found->second;
}

std::shared_ptr<Behavior> create(TriggerEngine& manager, const StepCall& call) {
    const Keyword* keyword = find(call.keyword);
    return keyword ? keyword->make(manager, call) : nullptr;
}

std::vector<MadeBehavior> parse(TriggerEngine& manager, const EventStep& step) {
    std::vector<MadeBehavior> made;
    for (const StepCall& call : step.calls)
        engine::guarded([&] {
            // Null means an unknown keyword or a behaviour that isn't waited for; neither gets an
            // entry.
            if (auto behavior = create(manager, call))
                made.push_back({std::move(behavior), {call.delay, call.tag}});
        });
    return made;
}

}  // namespace BehaviorFactory

}  // namespace game::triggers
