#pragma once

#include <array>
#include <functional>

#include "app/module/common/figures/Stands.h"
#include "app/module/heroes/team/LineUp.h"

namespace game::team {

/// The seven slots with the members' figures. A tap on one sends a pet home, and a drag moves or
/// swaps members.
class TeamSlots : public common::Stands {
public:
    /// `panel` holds the slots "pos_1" to "pos_7"; this node is to lie over it.
    TeamSlots(engine::Node& panel, LineUp& lineUp, bool showLife);

    /// A drag has changed the line-up.
    std::function<void()> moved;
    /// A tap has emptied a slot.
    std::function<void()> removed;

    /// How those appear who are new in their slots, or with the last one everybody.
    enum class Arrival { PLAIN, IN_A_PUFF, ONE_BY_ONE, ALL_IN_A_PUFF };
    void updateTeam(Arrival arrival);

private:
    void lift(int slot) override;
    void drop(int from, int to) override;
    void tapped(int slot) override;
    void showEntry(int slot, const Entry* entry);

    LineUp& lineUp_;
    std::array<const Entry*, TEAM_PLACES> shown_{};
    const Entry* lifted_ = nullptr;
};

}  // namespace game::team
