/*
 * Base for the tests of battle views: it owns a Bout without a fight, adds units with known life,
 * collects events and finds visible nodes by kind. Tests act on the views directly, step frames
 * and then read what was recorded or drawn. Listeners are registered on the bout's root node.
 */
#pragma once

#include "Bout.h"
#include "app/Play.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"
#include "app/module/common/ChangeRow.h"

namespace game::battle {

/// A field without a fight: the test tells the views what happens.
class OnTheField : public Play {
protected:
    static constexpr int64_t WARRIOR = 11000000, THIEF = 13000000, PET = 10010050;
    static constexpr int64_t BLOW = 21010001, ARROW = 21010004;

    /// With 1000 life.
    static UnitRow unit(int guid, int64_t id = PET) {
        return unitRowOf({.guid = guid,
                          .id = id,
                          .type = combat::UnitType::PET,
                          .max_hp = 1000,
                          .comming_hp = 1000});
    }
    BattleBaseRole& add(int guid, int64_t id = PET) { return bout.add(unit(guid, id)); }

    /// Keeps what an event carries from now on.
    template <class Payload, class Read>
    auto& record(const Event<Payload>& event, Read read) {
        using Value = decltype(read(std::declval<Payload>()));
        // The listener shares ownership of the vector, so the returned reference stays good as
        // long as the listener is registered. Read chooses what is kept of each payload.
        const auto heard = std::make_shared<std::vector<Value>>();
        ixo.evt->regist(bout.root.get(), event,
                        [=](const Payload& payload) { heard->push_back(read(payload)); });
        return *heard;
    }
    // Keeps whole payloads.
    template <class Payload>
    std::vector<Payload>& record(const Event<Payload>& event) {
        return record(event, [](Payload payload) { return payload; });
    }
    // Starts at 0 and is kept alive by its listener too.
    int& count(const Event<>& event) {
        const auto times = std::make_shared<int>();
        ixo.evt->regist(bout.root.get(), event, [times] { ++*times; });
        return *times;
    }

    /// All that is visible of one kind, in drawing order.
    static std::vector<engine::Node*> all(std::string_view kind, const engine::Node& tree) {
        std::vector<engine::Node*> found;
        for (const engine::NodePtr& child : tree.children()) {
            // A hidden node takes its whole subtree with it, so a visible box below a hidden
            // parent isn't found. The visibility of the tree's own top is not asked.
            if (!child->visible()) continue;
            // A node comes before its descendants, and siblings keep their order.
            if (child->kind() == kind) found.push_back(child.get());
            for (engine::Node* deeper : all(kind, *child)) found.push_back(deeper);
        }
        return found;
    }
    std::vector<engine::Node*> all(std::string_view kind) const { return all(kind, *bout.root); }
    /// The numbers that fly above the units.
    std::vector<std::string> numbers() const {
        std::vector<std::string> texts;
        // Searches only below layer 2.
        for (const engine::Node* digits : all("digits", *bout.field.layerManager.layer(2)))
            texts.push_back(digits->describe());
        return texts;
    }

    // As a member of the derived class it is destroyed before the Play part of the fixture.
    Bout bout;
};

}  // namespace game::battle
