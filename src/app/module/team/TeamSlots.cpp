/*
 * Shows the line-up as figures in its slots and turns touches into changes of it. A touch on a
 * slot is tracked first: if it ends before it has travelled far, it asks the line-up to remove a
 * member, and otherwise beginDrag() lifts the entry into dragInfo_, drag() carries it, and
 * finishDrag() drops it. The figures in the slots take on new entries only in updateTeam(), which
 * nothing here calls after a change. The owner must set moved and removed before touches arrive,
 * because they are called unchecked.
 */
#include "app/module/team/TeamSlots.h"

#include <cmath>

#include "app/extension/Ex.h"
#include "engine/draw/Pictures.h"

namespace game::team {

namespace {

using namespace engine;

/// The lower lanes cover the upper ones, and the target of a drag covers all.
constexpr int DRAW_LEVELS[SLOTS] = {2, 1, 3, 2, 1, 3, 2}, TARGET_LEVEL = 4;
constexpr double CANCEL_DISTANCE = 10, HELD_SCALE = 1.2, GLIDE = 0.2;
constexpr double FIRST_ARRIVAL = 0.2, NEXT_ARRIVAL = 0.15, PUFF = 0.1, PUFF_ABOVE = 30;
constexpr double PURGE_AFTER = 0.1, LIFE_BELOW = 26;
constexpr int GLIDE_TAG = 1, PURGE_TAG = 2;

// The tag lets a new glide replace the last one without stopping the figure's other actions, and
// lets drag() ask whether one still runs.
void glide(Node& figure, const Action& way) {
    figure.stopTag(GLIDE_TAG);
    figure.run(way, GLIDE_TAG);
}

void glideTo(Node& figure, Vec2 place) { glide(figure, act::moveTo(GLIDE, place).ease("backOut")); }

}  // namespace

// Keeps the line-up by reference and the panel's nodes as plain pointers, so both must outlive
// this node.
TeamSlots::TeamSlots(Node& panel, LineUp& lineUp, bool showLife) : lineUp_(lineUp) {
    for (int i = 0; i < SLOTS; ++i) {
        Slot& slot = slots_[size_t(i)];
        slot.container = &panel.get("pos_" + std::to_string(i + 1));
        slot.bg = &slot.container->get("bg");
        slot.figure = make<Character>(
            CharacterLook{},
            CharacterOptions{
                .showBase = true, .autoFit = true, .showHPBar = showLife, .onlyIdle = true});
        // The figures take no touches themselves; slotAt() decides by each slot's bg.
        slot.figure->get("hit").setTouch(false);
        Node& feet = slot.container->get("stand");
        feet.removeChildren();
        feet.add(slot.figure);
        light(i, false);
    }
    setTouchListener({.began = [this](const Touch& touch) { return onTouchBegan(touch.position); },
                      .moved = [this](const Touch& touch) { onTouchMoved(touch); },
                      .ended = [this](const Touch& touch) { onTouchEnded(touch.position); },
                      .cancelled = [this](const Touch&) { onTouchEnded({}); },
                      .swallow = false});
}

// ---- The figures

void TeamSlots::updateTeam(Arrival arrival) {
    // Counts the filled slots so far, new or not: with ONE_BY_ONE the third member waits 0.2 +
    // 0.15 * 2 = 0.5 seconds.
    int before = 0;
    for (int i = 0; i < SLOTS; ++i) {
        Slot& slot = slots_[size_t(i)];
        const Entry* entry = lineUp_.at(i);
        // Compared by address, so a slot whose entry has not changed keeps its figure undisturbed.
        if (entry != slot.shown) {
            show(slot, entry);
            if (entry && arrival == Arrival::IN_A_PUFF) appear(slot, 0);
            if (entry && arrival == Arrival::ONE_BY_ONE)
                appear(slot, FIRST_ARRIVAL + NEXT_ARRIVAL * before);
        }
        if (entry) ++before;
    }
}

void TeamSlots::show(Slot& slot, const Entry* entry) {
    // Only a member who has left the team altogether gives up his cached skeleton, and not during
    // a drag, which may still put him back. The old entry is read here, so it must stay valid
    // until its slot is updated.
    if (slot.shown && !dragging() && !lineUp_.alreadyInTeam(*slot.shown)) {
        slot.figure->skeleton()->uncache();
        // Restarting the timer joins several departures into one purge, 0.1 seconds after the
        // last.
        stopTag(PURGE_TAG);
        after(PURGE_AFTER, pictures::purge, PURGE_TAG);
    }
    slot.shown = entry;
    slot.figure->stopActions();
    slot.figure->setScale(1);
    slot.figure->setPosition({});
    slot.figure->setData(entry ? entry->look : CharacterLook{});
    slot.figure->get("hp").setY(-LIFE_BELOW);  // above the head it would lie on the lane behind
}

void TeamSlots::appear(Slot& slot, double delay) {
    const auto puff = [&feet = *slot.figure->parent()] {
        const ex::Op once = op().pos(0, PUFF_ABOVE).autoRemoveOnFinish(true).to(feet);
        ex::effect(once.with(op().file("View/Team/5050061/5050061.gaf")));
        ex::effect(once.with(op().file("View/Team/5050061_Add/5050061_Add.gaf").additive(true)));
    };
    // The figure stays at scale 0 until the puff has run for 0.1 seconds, and then springs up.
    slot.figure->setScale(0);
    slot.figure->run(act::sequence(act::delay(delay), act::call(puff), act::delay(PUFF),
                                   act::scaleTo(GLIDE, 1).ease("backOut")));
}

void TeamSlots::light(int slot, bool lighted) {
    const Slot& lit = slots_[size_t(slot)];
    lit.bg->get<Sprite>("plate").setPicture(lighted ? "View/TeamUI/team_bg_character_lighted.png"
                                                    : "View/TeamUI/team_bg_character.png");
    lit.container->setZ(lighted ? TARGET_LEVEL : DRAW_LEVELS[slot]);
}

std::optional<int> TeamSlots::slotAt(Vec2 point) const {
    for (int i = 0; i < SLOTS; ++i)
        if (slots_[size_t(i)].bg->containsScreenPoint(point)) return i;
    return {};
}

Vec2 TeamSlots::placeOf(int slot, const Node& from) const {
    return slots_[size_t(slot)].figure->parent()->toNode(from, {});
}

// ---- The finger

bool TeamSlots::onTouchBegan(Vec2 point) {
    const std::optional<int> slot = slotAt(point);
    if (!slot || status_ != Status::NORMAL) return false;
    status_ = Status::TRACKING;
    trackingTarget_ = *slot;
    moveDistance_ = 0;
    glide(*slots_[size_t(*slot)].figure,
          act::parallel(act::scaleTo(GLIDE, HELD_SCALE), act::moveTo(GLIDE, {})).ease("sineOut"));
    return true;
}

void TeamSlots::onTouchMoved(const Touch& touch) {
    if (dragging()) return drag(touch.position);
    if (status_ != Status::TRACKING) return;
    // Adds up the length of the path, not the distance from its start: 6 out and 6 back make 12
    // and begin a drag.
    moveDistance_ += std::hypot(touch.delta().x, touch.delta().y);
    if (moveDistance_ <= CANCEL_DISTANCE) return;
    status_ = Status::DRAGING;
    beginDrag(trackingTarget_, touch.position);
}

void TeamSlots::onTouchEnded(std::optional<Vec2> point) {
    // Ends the glides and the enlargement in every slot, so that a figure that made way stands in
    // its own place again before the line-up changes.
    for (const Slot& slot : slots_) {
        slot.figure->stopActions();
        slot.figure->setScale(1);
        slot.figure->setPosition({});
    }
    status_ = Status::NORMAL;
    if (dragging()) return finishDrag();
    const std::optional<int> slot = point ? slotAt(*point) : std::nullopt;
    if (slot && lineUp_.removeFromTeam(*slot)) removed();
}

// ---- Dragging

void TeamSlots::beginDrag(int slot, Vec2 point) {
    // If there is nothing to lift, status_ stays DRAGING without a drag, and further moves are
    // ignored until the touch ends.
    const Entry* entry = lineUp_.lift(slot);
    if (!entry) return;
    const double scale = slots_[size_t(slot)].figure->parent()->scaleX();
    const NodePtr content =
        ex::node(op().name("dragged").pos(fromScreen(point)).scale(scale).to(*this));
    const auto figure =
        make<Character>(entry->look, CharacterOptions{.autoFit = true, .onlyIdle = true});
    // The copy starts where the slot's figure stands and glides to the origin of the content node,
    // which is at the finger.
    ex::set(*figure, op().pos(placeOf(slot, *content)).scale(HELD_SCALE).to(content));
    glide(*figure, act::moveTo(GLIDE, {}).ease("sineOut"));
    dragInfo_ = Drag{entry, slot, {}, content, figure};
    moved();
    drag(point);
}

// The slot he came from counts as no target. A target is left before another is taken, so at most
// one slot is lit and one figure displaced.
void TeamSlots::drag(Vec2 point) {
    Drag& info = *dragInfo_;
    std::optional<int> under = slotAt(point);
    if (under == info.from) under.reset();
    if (info.to && under != info.to) unstick();
    if (under && !info.to) return stickto(*under);
    // The glide aims at a place measured from the content node, so that node waits until the glide
    // is over. From then on it follows the finger, and the figure is set back onto the target
    // after each move.
    if (info.to && info.figure->runningTag(GLIDE_TAG)) return;
    info.content->setPosition(fromScreen(point));
    if (info.to) info.figure->setPosition(placeOf(*info.to, *info.content));
}

/// Whoever stands on the target makes way, as he will if the finger lets go.
void TeamSlots::stickto(int slot) {
    Drag& info = *dragInfo_;
    Character& standing = *slots_[size_t(slot)].figure;
    info.to = slot;
    glideTo(standing, placeOf(info.from, *standing.parent()));
    glideTo(*info.figure, placeOf(slot, *info.content));
    light(slot, true);
}

void TeamSlots::unstick() {
    const int slot = *std::exchange(dragInfo_->to, std::nullopt);
    glideTo(*dragInfo_->figure, {});
    glideTo(*slots_[size_t(slot)].figure, {});
    light(slot, false);
}

void TeamSlots::finishDrag() {
    if (!dragging()) return;
    // Emptied first, so that dragging() is already false when moved() runs and a repeated call
    // returns at once.
    const Drag info = *std::exchange(dragInfo_, std::nullopt);
    if (info.to) light(*info.to, false);
    // Without a target the entry goes back to the slot it was lifted from.
    lineUp_.drop(*info.entry, info.from, info.to.value_or(info.from));
    info.content->remove();
    moved();
}

}  // namespace game::team
