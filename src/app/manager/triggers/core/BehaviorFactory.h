#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <string_view>
#include <type_traits>
#include <vector>

#include "app/components/figures/GameObject.h"
#include "app/config/story/EventStep.h"
#include "app/config/table/CellReader.h"

namespace game::triggers {

class TriggerEngine;

/// The parameters of a keyword that has none.
struct Unread {
    Unread() = default;
    explicit Unread(const StepCall&) {}
};

/// Names that the struct doesn't know are left unread.
template <class Params>
void readKnownFields(const CellValue& record, Params& params) {
    CellParts values(record);
    std::string name;
    for (CellValue field; values.next(name, field);) {
        cells::FieldReader<Params> reader{name, field, params};
        Params::fields(reader);
    }
}

/// Reads a call's value as a table's cell would be: a number, a flag, a list, a struct with FIELDS.
/// A struct that can be made from the StepCall reads it by itself. Throws for what doesn't fit.
template <class Params>
Params readParams(const StepCall& call) {
    if constexpr (std::is_constructible_v<Params, const StepCall&>) {
        return Params(call);
    } else {
        Params params{};
        const CellValue value = call.value();
        if constexpr (cells::HasFields<Params>)
            if (!call.checked && value.isRecord()) return readKnownFields(value, params), params;
        cells::read(value, params);
        return params;
    }
}

/// How the behaviours of one keyword come to be.
struct Keyword {
    std::string_view name;
    /// Null when the event has nothing to wait for.
    std::function<std::shared_ptr<Behavior>(TriggerEngine&, const StepCall&)> make;
    /// Throws what is wrong with the parameters.
    std::function<void(const StepCall&)> check;
};

/// A struct's own `void check() const` throws for what only the tables can tell: an unknown page.
template <class Params>
void checkParams(StepCall call) {
    call.checked = true;
    [[maybe_unused]] const Params params = readParams<Params>(call);
    if constexpr (requires { params.check(); }) params.check();
}

/// A keyword whose behaviour runs in the event.
template <class T>
Keyword keyword(std::string_view name) {
    using Params = typename T::Params;
    const auto make = [](TriggerEngine&, const StepCall& call) {
        const auto behavior = std::make_shared<T>();
        behavior->setParams(readParams<Params>(call));
        return behavior;
    };
    return {name, make, checkParams<Params>};
}

/// The registered figure that the call's `npc` names, or the leader; null when it isn't there.
GameObject* namedFigure(TriggerEngine& manager, const StepCall& call);
GameObject* leaderFigure(TriggerEngine& manager, const StepCall& call);

/// A keyword whose behaviour lives on a figure; one that the figure has already only gets the new
/// parameters. `Params` must convert to the behaviour's.
template <class T, class Params = typename T::Params>
Keyword attached(std::string_view name,
                 GameObject* (*host)(TriggerEngine&, const StepCall&) = namedFigure) {
    const auto make = [host](TriggerEngine& manager, const StepCall& call) {
        if (GameObject* figure = host(manager, call))
            figure->addBehavior<T>(readParams<Params>(call.without("npc")), {call.delay, call.tag});
        return nullptr;
    };
    return {name, make, [](const StepCall& call) { checkParams<Params>(call.without("npc")); }};
}

/// The keywords of one source file, announced once at its end. Throws for one that is taken.
class Keywords {
public:
    Keywords(std::initializer_list<Keyword> keywords);
};

struct MadeBehavior {
    std::shared_ptr<Behavior> behavior;
    Behavior::Options options;
};

/// Turns the keywords of scripts into behaviours.
namespace BehaviorFactory {

/// Null for a keyword that nobody has announced.
const Keyword* find(std::string_view keyword);
/// Not yet started; null when the call leaves nothing to wait for.
std::shared_ptr<Behavior> create(TriggerEngine& manager, const StepCall& call);
/// Those of a whole phase, in their order. A call that throws is logged and left out.
std::vector<MadeBehavior> parse(TriggerEngine& manager, const EventStep& step);

}  // namespace BehaviorFactory

}  // namespace game::triggers
