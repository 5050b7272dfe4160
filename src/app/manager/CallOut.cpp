/*
 * Opens small screens beside a widget and keeps track of them by name. `show` returns the one
 * still open, or else loads the screen, records it, lets it watch its anchor and puts it where
 * `place` says. `hide` and `has` use the same table, so a name stands for one call-out at a time.
 */
#include "app/manager/CallOut.h"

#include <map>
#include <vector>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "engine/scene/Director.h"

namespace game::ex {

using namespace engine;

namespace {

constexpr double SPACE = 20;

// Weak pointers, so that the table keeps no closed screen alive.
std::map<std::string, std::weak_ptr<Node>>& callouts() {
    static std::map<std::string, std::weak_ptr<Node>> open;
    return open;
}

/// The middle of a box on one side of the anchor.
Vec2 beside(Rect anchor, Size box, CallOut::Direction side) {
    const Vec2 middle = anchor.centre();
    switch (side) {
        case CallOut::LEFT:
            return {anchor.x - SPACE - box.width / 2, middle.y};
        case CallOut::RIGHT:
            return {anchor.right() + SPACE + box.width / 2, middle.y};
        case CallOut::UP:
            return {middle.x, anchor.top() + SPACE + box.height / 2};
        default:
            // With the anchor's lower edge at y 100 and a box 40 high, the middle is at 100 - 20 -
            // 20 = 60 and the box reaches from 40 to 80.
            return {middle.x, anchor.y - SPACE - box.height / 2};
    }
}

/// Whether the screen's edge on that side lies beyond the box.
bool hasRoom(Vec2 middle, Size box, CallOut::Direction side) {
    const Size screen = director().screen();
    switch (side) {
        case CallOut::LEFT:
            return middle.x - box.width / 2 >= 0;
        case CallOut::RIGHT:
            return middle.x + box.width / 2 <= screen.width;
        case CallOut::UP:
            return middle.y + box.height / 2 <= screen.height;
        default:
            return middle.y - box.height / 2 >= 0;
    }
}

}  // namespace

std::optional<Vec2> CallOut::place(Rect anchor, Size box, Direction direction) {
    static const std::map<Direction, std::vector<Direction>> SIDES{
        {AUTO, {UP, DOWN, LEFT, RIGHT}}, {HORIZONTAL, {LEFT, RIGHT}}, {VERTICAL, {UP, DOWN}}};
    const auto sides = SIDES.find(direction);
    // SIDES holds only the collective directions; a single side misses it and is taken without
    // asking `hasRoom`.
    if (sides == SIDES.end()) return beside(anchor, box, direction);
    for (const Direction side : sides->second)
        if (const Vec2 middle = beside(anchor, box, side); hasRoom(middle, box, side))
            return middle;
    return {};
}

Controller* CallOut::show(Node& anchor, ScreenName name, ScreenOptions options,
                          Direction direction) {
    if (Controller* open = has(name)) return open;
    options.swallow = false;
    Controller* const screen = ixo.game->loadUI(name, {}, std::move(options));
    if (!screen) return nullptr;
    callouts()[std::string(name)] = screen->weak_from_this();
    // A button that leaves under the finger never hears that it was let go.
    screen->perFrame([screen, button = anchor.weak_from_this()] {
        if (const NodePtr held = button.lock(); !held || !held->inScene()) screen->close();
    });
    const Size box = screen->view().size();
    // The position is the box's lower left corner: middle {120, 60} and box 200 by 40 give {20,
    // 40}. Without a place the screen stays where opening has put it.
    if (const auto middle = place(anchor.screenRect(), box, direction))
        screen->setPosition(*middle - Vec2{box.width, box.height} * 0.5);
    return screen;
}

void CallOut::hide(ScreenName name) {
    if (Controller* const open = has(name)) open->close();
    callouts().erase(std::string(name));
}

Controller* CallOut::has(ScreenName name) {
    const auto found = callouts().find(std::string(name));
    const NodePtr screen = found == callouts().end() ? nullptr : found->second.lock();
    // A closed screen may live on in the cache, so a live pointer isn't enough. The cast holds
    // because `show` stores nothing but Controllers.
    return screen && screen->inScene() ? static_cast<Controller*>(screen.get()) : nullptr;
}

}  // namespace game::ex
