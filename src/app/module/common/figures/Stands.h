#pragma once

#include <array>
#include <memory>
#include <optional>

#include "app/components/figures/Character.h"
#include "app/config/heroes/TeamRules.h"

namespace game::common {

/// The slots of a formation, counted from 0, with figures that a finger drags from one to
/// another. Who stands where is for a derived class to know.
class Stands : public engine::Node {
public:
    bool dragging() const { return dragInfo_.has_value(); }
    /// Puts a dragged figure down, on the target or where it came from.
    void finishDrag();
    /// Puts it back in any case.
    void cancelDrag();

protected:
    /// `panel` holds the slots "pos_1" to "pos_7"; this node is to lie over it.
    Stands(engine::Node& panel, bool showLife);

    virtual bool takesTouches() const { return true; }
    /// A drag has taken a figure off its slot, which is to show nobody meanwhile.
    virtual void lift(int slot) = 0;
    /// Whoever stands on the target takes the other slot. Both are the same without a target.
    virtual void drop(int from, int to) = 0;
    virtual void tapped(int /*slot*/) {}

    Character& figure(int slot) const { return *slots_[size_t(slot)].figure; }
    void show(int slot, const CharacterLook& look);
    /// The slot's figure comes in a puff.
    void appear(int slot, double delay);
    /// For several that come one by one: of the one who has so many before him.
    static double arrivalDelay(int before);

private:
    struct Slot {
        engine::Node* container = nullptr;
        engine::Node* bg = nullptr;  ///< the touch area
        std::shared_ptr<Character> figure;
    };
    struct Drag {
        int from;
        std::optional<int> to;
        engine::NodePtr content;  ///< at the finger
        std::shared_ptr<Character> figure;
    };
    enum class Status { NORMAL, TRACKING, DRAGING };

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

    std::array<Slot, TEAM_PLACES> slots_;
    Status status_ = Status::NORMAL;
    int trackingTarget_ = 0;
    double moveDistance_ = 0;
    std::optional<Drag> dragInfo_;
};

}  // namespace game::common
