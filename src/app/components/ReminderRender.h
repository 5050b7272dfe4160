#pragma once

#include <map>

#include "app/components/BadgeSet.h"
#include "engine/scene/Node.h"

namespace game {

/// The badges on a widget:
///
///     ReminderRender::of(ruinButton).check(checker::checkRuin(ruin));
class ReminderRender {
public:
    /// The widget's own one, made on first use; it lives as long as the widget.
    static ReminderRender& of(engine::Node& widget);

    /// Shows these badges and no others.
    void check(BadgeSet badges);
    bool shows(Badge badge) const { return reminders_.contains(badge); }

    /// Count for badges that come later. The offset is that of the point and the arrow, the scale
    /// that of the point.
    void setPointOffset(engine::Vec2 offset) { pointOffset_ = offset; }
    void setPointScale(double scale) { pointScale_ = scale; }
    /// Those of equipment stand at the sides of the widget, a narrow slot.
    void standOnSlot() { onSlot_ = true; }

    explicit ReminderRender(engine::Node& widget) : widget_(widget) {}
    ReminderRender(const ReminderRender&) = delete;

private:
    void show(Badge badge);
    void hide(Badge badge);
    engine::NodePtr addIcon(Badge badge) const;

    engine::Node& widget_;
    std::map<Badge, engine::NodePtr> reminders_;
    engine::ActionId shaking_;
    double rotation_ = 0;  ///< of the widget before it shook
    engine::Vec2 pointOffset_;
    double pointScale_ = 1;
    bool onSlot_ = false;
};

}  // namespace game
