/*
 * Brings the badges of a widget in line with a wanted set. check() compares the set with
 * reminders_, which holds the node of each badge on show, and calls show() or hide() just for the
 * differences, so that a badge already there is not built anew. SHAKE turns the widget itself
 * besides adding a node; the others are nodes hung on it.
 */
#include "app/components/ReminderRender.h"

#include <algorithm>

#include "app/components/Marks.h"
#include "app/extension/Ex.h"
#include "engine/anim/FlipBook.h"

namespace game {

using namespace engine;

namespace {

/// Which corner of the badge stands in the same corner of the widget, and how far from it.
struct Look {
    Badge badge;
    const char* picture;
    Vec2 corner, offset;
};
// addIcon() uses what it finds here without a test, so a badge that reaches the search needs a
// row.
constexpr Look LOOKS[] = {
    {Badge::POINT, "reward_p", RIGHT_TOP, {}},
    {Badge::LOCK, "module_lock", CENTER, {}},
    {Badge::ARROW, "module_arrow", RIGHT_TOP, {}},
    {Badge::EXCHANGE, "module_exchange", LEFT_BOTTOM, {10, 25}},
    {Badge::CARD, "module_card", RIGHT_BOTTOM, {-10, 25}},
    {Badge::CHEST, "module_chest", RIGHT_TOP, {0, 5}},
    {Badge::TASK, "module_task", RIGHT_TOP, {-30, 5}},
    {Badge::RUIN, "module_ruin", RIGHT_TOP, {-63, 10}},
};

/// Three times to and fro, then a rest.
Action shaking() {
    // The turns add up to 0. A round takes 0.24 seconds of shaking and 0.66 of rest.
    return act::forever(act::sequence(
        act::repeat(3, act::sequence(act::rotateBy(0.02, -12), act::rotateBy(0.04, 24),
                                     act::rotateBy(0.02, -12))),
        act::delay(0.16 + 0.5)));
}

/// The widget's own picture as a light that comes and goes.
NodePtr makeGlow(const Sprite& widget) {
    // Added onto the same picture, it brightens the widget and fades again in 1.2 seconds.
    const auto glow = ex::sprite(op().blend(blend::ADDITIVE).z(1).opacity(0));
    glow->setPicture(widget.picture());
    ex::set(*glow, op().size(widget.size()).pos(widget.width() / 2, widget.height() / 2));
    glow->run(act::forever(act::sequence(act::fadeTo(0.6, 255), act::fadeTo(0.6, 0))));
    return glow;
}

}  // namespace

ReminderRender& ReminderRender::of(Node& widget) {
    ReminderRender* const render = widget.attached<ReminderRender>();
    return render ? *render : widget.attach<ReminderRender>(widget);
}

void ReminderRender::check(BadgeSet badges) {
    // Walks the enum by number, so just badges from POINT to PLUS are seen.
    for (int number = int(Badge::POINT); number <= int(Badge::PLUS); ++number) {
        const auto badge = Badge(number);
        if (badges.has(badge) == reminders_.contains(badge)) continue;
        if (badges.has(badge))
            show(badge);
        else
            hide(badge);
    }
}

void ReminderRender::show(Badge badge) {
    NodePtr& reminder = reminders_[badge];
    if (badge == Badge::SHAKE) {
        // Saved before the shaking starts, since hide() may stop it in mid-swing.
        rotation_ = widget_.rotation();
        shaking_ = widget_.run(shaking());
        const auto* const sprite = dynamic_cast<const Sprite*>(&widget_);
        // For a widget without a picture an empty node fills the entry, so that hide() has
        // something to remove.
        reminder = sprite ? makeGlow(*sprite) : ex::node();
        widget_.add(reminder);
    } else {
        reminder = addIcon(badge);
    }
}

NodePtr ReminderRender::addIcon(Badge badge) const {
    if (badge == Badge::PLUS) return component::addPlus(widget_);
    if (onSlot_ && BadgeSet{Badge::ARROW, Badge::EXCHANGE, Badge::CARD}.has(badge))
        return component::addEquipIcon(widget_, badge);
    Look look = *std::ranges::find(LOOKS, badge, &Look::badge);
    if (badge == Badge::POINT || badge == Badge::ARROW) {
        // The offset set for this widget replaces the one in LOOKS.
        look.offset = pointOffset_;
        if (widget_.flipX()) look.corner = LEFT_TOP;
    }
    // A card on a widget of 100 by 80 has its lower right corner at (90, 25).
    return ex::sprite(op().name(badge == Badge::POINT ? "point" : look.picture)
                          .path("View/Common/other/")
                          .img(look.picture)
                          .anchor(look.corner)
                          .pos(look.offset + Vec2{widget_.width() * look.corner.x,
                                                  widget_.height() * look.corner.y})
                          .scale(badge == Badge::POINT ? pointScale_ : 1)
                          .to(widget_));
}

void ReminderRender::hide(Badge badge) {
    if (badge == Badge::SHAKE) {
        widget_.stop(shaking_);
        widget_.setRotation(rotation_);
    }
    // Relies on check(), which hides just badges that the map holds.
    reminders_.extract(badge).mapped()->remove();
}

}  // namespace game
