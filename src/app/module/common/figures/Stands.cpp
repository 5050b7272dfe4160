/*
 * Fills the slots of a formation panel with figures and turns a touch on them into either a tap or
 * a drag from one slot to another. status_ follows the touch from NORMAL over TRACKING to DRAGING,
 * while dragInfo_ is set from beginDrag() to finishDrag() and tells whether a figure is held.
 * During a drag the figures merely glide about to preview the exchange; the lasting change is left
 * to lift() and drop() in the derived class. A figure's position is relative to the feet of its
 * slot, so {} means home.
 */
#include "app/module/common/figures/Stands.h"

#include <cmath>

#include "app/extension/Ex.h"

namespace game::common {

namespace {

using namespace engine;

/// The lower lanes cover the upper ones, and the target of a drag covers all.
constexpr int DRAW_LEVELS[TEAM_PLACES] = {2, 1, 3, 2, 1, 3, 2}, TARGET_LEVEL = 4;
constexpr double CANCEL_DISTANCE = 10, HELD_SCALE = 1.2, GLIDE = 0.2;
constexpr double FIRST_ARRIVAL = 0.2, NEXT_ARRIVAL = 0.15, PUFF = 0.1, PUFF_ABOVE = 30;
constexpr int GLIDE_TAG = 1;

// One glide at a time: a new one replaces the former, so two never pull a figure to different
// places, and drag() can ask by the tag whether it is still under way.
void glide(Node& figure, const Action& way) {
    figure.stopTag(GLIDE_TAG);
    figure.run(way, GLIDE_TAG);
}

void glideTo(Node& figure, Vec2 place) { glide(figure, act::moveTo(GLIDE, place).ease("backOut")); }

// Stops whatever runs, not just a glide, so a figure caught in the middle of appear() ends at full
// size instead of staying shrunk.
void putDown(Node& figure) {
    figure.stopActions();
    figure.setScale(1);
    figure.setPosition({});
}

}  // namespace

Stands::Stands(Node& panel, bool showLife) {
    for (int i = 0; i < TEAM_PLACES; ++i) {
        Slot& slot = slots_[size_t(i)];
        slot.container = &panel.get("pos_" + std::to_string(i + 1));
        slot.bg = &slot.container->get("bg");
        slot.figure = make<Character>(
            CharacterLook{},
            CharacterOptions{
                .showBase = true, .autoFit = true, .showHPBar = showLife, .onlyIdle = true});
        slot.figure->get("hit").setTouch(false);
        Node& feet = slot.container->get("stand");
        feet.removeChildren();
        feet.add(slot.figure);
        // Needs the container and the bg of the slot, which are set above.
        light(i, false);
    }
    setTouchListener({.began = [this](const Touch& touch) { return onTouchBegan(touch.position); },
                      .moved = [this](const Touch& touch) { onTouchMoved(touch); },
                      .ended = [this](const Touch& touch) { onTouchEnded(touch.position); },
                      .cancelled = [this](const Touch&) { onTouchEnded({}); },
                      .swallow = false});
}

// ---- The figures

void Stands::show(int slot, const CharacterLook& look) {
    Character& standing = figure(slot);
    putDown(standing);
    standing.setData(look);
}

// With 2 before him it is 0.2 + 0.15 * 2 = 0.5 seconds. In appear() the puff then comes at 0.5,
// and the figure grows from 0.6 to 0.8.
double Stands::arrivalDelay(int before) { return FIRST_ARRIVAL + NEXT_ARRIVAL * before; }

void Stands::appear(int slot, double delay) {
    Character& standing = figure(slot);
    const auto puff = [&feet = *standing.parent()] {
        const ex::Op once = op().pos(0, PUFF_ABOVE).autoRemoveOnFinish(true).to(feet);
        ex::effect(once.with(op().file("View/Team/5050061/5050061.gaf")));
        ex::effect(once.with(op().file("View/Team/5050061_Add/5050061_Add.gaf")));
    };
    standing.setScale(0);
    standing.run(act::sequence(act::delay(delay), act::call(puff), act::delay(PUFF),
                               act::scaleTo(GLIDE, 1).ease("backOut")));
}

void Stands::light(int slot, bool lighted) {
    const Slot& lit = slots_[size_t(slot)];
    lit.bg->get<Sprite>("plate").setPicture(lighted ? "View/TeamUI/team_bg_character_lighted.png"
                                                    : "View/TeamUI/team_bg_character.png");
    lit.container->setZ(lighted ? TARGET_LEVEL : DRAW_LEVELS[slot]);
}

std::optional<int> Stands::slotAt(Vec2 point) const {
    for (int i = 0; i < TEAM_PLACES; ++i)
        if (slots_[size_t(i)].bg->containsScreenPoint(point)) return i;
    return {};
}

Vec2 Stands::placeOf(int slot, const Node& from) const {
    return figure(slot).parent()->toNode(from, {});
}

// ---- The finger

bool Stands::onTouchBegan(Vec2 point) {
    const std::optional<int> slot = slotAt(point);
    if (!slot || status_ != Status::NORMAL || !takesTouches()) return false;
    status_ = Status::TRACKING;
    trackingTarget_ = *slot;
    moveDistance_ = 0;
    glide(figure(*slot),
          act::parallel(act::scaleTo(GLIDE, HELD_SCALE), act::moveTo(GLIDE, {})).ease("sineOut"));
    return true;
}

void Stands::onTouchMoved(const Touch& touch) {
    if (dragging()) return drag(touch.position);
    if (status_ != Status::TRACKING) return;
    // Adds up the path, not the distance from the start: two moves of (3, 4) make 10, which isn't
    // over the limit yet, and any further movement begins the drag.
    moveDistance_ += std::hypot(touch.delta().x, touch.delta().y);
    if (moveDistance_ <= CANCEL_DISTANCE) return;
    status_ = Status::DRAGING;
    beginDrag(trackingTarget_, touch.position);
}

void Stands::onTouchEnded(std::optional<Vec2> point) {
    // The figures go home before finishDrag(), so drop() finds them at rest.
    for (const Slot& slot : slots_) putDown(*slot.figure);
    status_ = Status::NORMAL;
    if (dragging()) return finishDrag();
    const std::optional<int> slot = point ? slotAt(*point) : std::nullopt;
    if (slot) tapped(*slot);
}

// ---- Dragging

void Stands::beginDrag(int slot, Vec2 point) {
    const CharacterLook look = figure(slot).data();
    // An empty slot has nothing to hold: dragInfo_ stays unset, so later moves do nothing until
    // the touch ends.
    if (look.id == 0) return;
    const double scale = figure(slot).parent()->scaleX();
    const NodePtr content =
        ex::node(op().name("dragged").pos(fromScreen(point)).scale(scale).to(*this));
    const auto held = make<Character>(look, CharacterOptions{.autoFit = true, .onlyIdle = true});
    ex::set(*held, op().pos(placeOf(slot, *content)).scale(HELD_SCALE).to(content));
    glide(*held, act::moveTo(GLIDE, {}).ease("sineOut"));
    // Set before lift(), so dragging() is already true there. The look was copied above, as lift()
    // may empty the figure in the slot.
    dragInfo_ = Drag{slot, {}, content, held};
    lift(slot);
    drag(point);
}

// A move first settles the target, then the position; the slot of origin counts as no target. From
// slot 0 onto slot 3, stickto(3) starts the glides and the content waits for them; after that it
// follows the finger again while the figure stays on slot 3. Going straight on to slot 4 runs
// unstick() and stickto(4) in the same call.
void Stands::drag(Vec2 point) {
    Drag& info = *dragInfo_;
    std::optional<int> under = slotAt(point);
    if (under == info.from) under.reset();
    if (info.to && under != info.to) unstick();
    if (under && !info.to) return stickto(*under);
    if (info.to && info.figure->runningTag(GLIDE_TAG)) return;
    info.content->setPosition(fromScreen(point));
    // Measured after the content has moved, which cancels that move for the figure and keeps it on
    // the target.
    if (info.to) info.figure->setPosition(placeOf(*info.to, *info.content));
}

/// Whoever stands on the target makes way, as he will if the finger lets go.
void Stands::stickto(int slot) {
    Drag& info = *dragInfo_;
    Character& standing = figure(slot);
    info.to = slot;
    glideTo(standing, placeOf(info.from, *standing.parent()));
    glideTo(*info.figure, placeOf(slot, *info.content));
    light(slot, true);
}

void Stands::unstick() {
    const int slot = *std::exchange(dragInfo_->to, std::nullopt);
    glideTo(*dragInfo_->figure, {});
    glideTo(figure(slot), {});
    light(slot, false);
}

void Stands::finishDrag() {
    if (!dragging()) return;
    // Taken out first, so dragging() is already false when drop() runs and a nested finishDrag()
    // does nothing.
    const Drag info = *std::exchange(dragInfo_, std::nullopt);
    if (info.to) light(*info.to, false);
    info.content->remove();
    drop(info.from, info.to.value_or(info.from));
}

void Stands::cancelDrag() {
    if (!dragging()) return;
    // unstick() clears the target, so finishDrag() ends in drop(from, from).
    if (dragInfo_->to) unstick();
    finishDrag();
}

}  // namespace game::common
