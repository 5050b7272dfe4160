#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>

#include "app/components/Character.h"
#include "app/module/team/LineUp.h"

namespace game::team {

/// The seven slots with the members' figures. A tap on one sends a pet home, and a drag moves or
/// swaps members.
class TeamSlots : public engine::Node {
public:
    /// `panel` holds the slots "pos_1" to "pos_7"; this node is to lie over it.
    TeamSlots(engine::Node& panel, LineUp& lineUp, bool showLife);

    /// A drag has changed the line-up.
    std::function<void()> moved;
    /// A tap has emptied a slot.
    std::function<void()> removed;

    /// How those appear who are new in their slots.
    enum class Arrival { PLAIN, IN_A_PUFF, ONE_BY_ONE };
    void updateTeam(Arrival arrival);

    bool dragging() const { return dragInfo_.has_value(); }
    /// Puts a dragged member down, on the target or where he came from.
    void finishDrag();

private:
    struct Slot {
        engine::Node* container = nullptr;
        engine::Node* bg = nullptr;  ///< the touch area
        std::shared_ptr<Character> figure;
        const Entry* shown = nullptr;
    };
    struct Drag {
        const Entry* entry;
        int from;
        std::optional<int> to;
        engine::NodePtr content;  ///< at the finger
        std::shared_ptr<Character> figure;
    };
    enum class Status { NORMAL, TRACKING, DRAGING };

    void show(Slot& slot, const Entry* entry);
    void appear(Slot& slot, double delay);
    std::optional<int> slotAt(engine::Vec2 point) const;

    bool onTouchBegan(engine::Vec2 point);
    void onTouchMoved(const engine::Touch& touch);
    /// Without a point the touch was cancelled.
    void onTouchEnded(std::optional<engine::Vec2> point);

    void beginDrag(int slot, engine::Vec2 point);
    void drag(engine::Vec2 point);
    void stickto(int slot);
    void unstick();
    void light(int slot, bool lighted);
    /// Where the feet of a slot's figure belong, as seen from another node.
    engine::Vec2 placeOf(int slot, const engine::Node& from) const;

    LineUp& lineUp_;
    std::array<Slot, SLOTS> slots_;
    Status status_ = Status::NORMAL;
    int trackingTarget_ = 0;
    double moveDistance_ = 0;
    std::optional<Drag> dragInfo_;
};

}  // namespace game::team
