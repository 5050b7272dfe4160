#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/extension/mvc/View.h"
#include "app/module/guild/war/Combatant.h"

namespace game::ex {
class TableNode;
}

namespace game::guild {

/// The list of one side at an edge of the territory's screen, into which it slides.
class SidePanel {
public:
    /// The defenders' stands at the left. Its node has the children "field" and "list".
    SidePanel(engine::Node& panel, WarSide side, std::function<void(const Combatant&)> tapped);
    SidePanel(const SidePanel&) = delete;

    /// In with the name of a field, out for NONE.
    void slide(PvpField field, bool animated);
    /// The list stays where it is scrolled to.
    void show(std::vector<Combatant> entries);
    /// Null when he isn't listed any more.
    const Combatant* find(const Combatant& entry) const;

private:
    void fill(View& row, const Combatant& entry) const;
    void showFighter(View& row, const GuildFighter& fighter) const;

    engine::Node& panel_;
    const WarSide side_;
    engine::Vec2 home_;
    std::vector<Combatant> entries_;
    std::shared_ptr<ex::TableNode> list_;
};

/// For `countDown`: the bare number.
inline std::string wholeSeconds(double seconds) { return std::to_string(int64_t(seconds)); }

}  // namespace game::guild
