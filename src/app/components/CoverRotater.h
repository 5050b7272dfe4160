#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/scene/Node.h"

namespace game {

/// A ring of pictures, seen from the front: the one in front is the largest, those behind are
/// smaller and darker. A drag turns the ring, and it glides on until an open one stands in front.
///
///     ring_.setCoverParams({.touch_panel = &view().get("panel"), .center_items = weeks,
///                           .h_radius = 400, .onSelected = [this](int i) { showWeek(i); }});
///
/// A child "maskImage" of an item darkens it. Items are counted from 0.
class CoverRotater {
public:
    struct Params {
        engine::Node* touch_panel;  ///< where drags begin
        std::vector<engine::Node*> center_items;
        double h_radius = 200, v_radius = 100;
        /// Items that a drag may bring to the front; all when not given.
        std::function<bool(int index)> open = {};
        /// Another item is in front now.
        std::function<void(int index)> onSelected = {};
        /// The ring begins to turn to an item, or already stands there.
        std::function<void(int index)> onRotateTo = {};
    };

    CoverRotater() = default;
    ~CoverRotater();
    CoverRotater(const CoverRotater&) = delete;
    CoverRotater& operator=(const CoverRotater&) = delete;

    /// Places the items, the first one in front.
    void setCoverParams(Params params);
    /// Without an index it turns to the nearest open item.
    void coverRotateTo(std::optional<int> index = {}, bool animate = true);
    /// The one item that is in full size: a tap opens it, and turns to any other.
    bool inFront(int index) const { return shown_[size_t(index)] == FRONT; }

private:
    static constexpr int FRONT = 270;  // degrees

    int nearestOpen() const;
    void draw(int turn);
    double place(engine::Node& item, int angle) const;
    void glide();
    void drag(const engine::Touch& touch);
    void release(const engine::Touch& touch);

    Params params_;
    std::vector<int> angles_, shown_;  ///< of the items, at rest and as they are drawn
    std::optional<int> selected_;
    int left_ = 0, speed_ = 0;  ///< degrees: still to turn, and a frame
    engine::NodePtr mask_;      ///< hears the drags, above the items
};

}  // namespace game
