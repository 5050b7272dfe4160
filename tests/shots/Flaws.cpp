/*
 * Walks the nodes that show and collects what a player would stumble over. Texts are measured by
 * their letters, not their boxes, and compared in turn with their own box, the picture behind
 * them, earlier neighbours, and the clips and screen around them. Buttons are tried at the point
 * where a finger would land, and covers that look intended are excused. Because of those excuses,
 * a last check asks whether any button works at all. Nothing is changed in the scene, so positions
 * have to be settled beforehand.
 */
#include "shots/Flaws.h"

#include <optional>

#include "app/extension/mvc/ClickHandler.h"
#include "app/extension/mvc/Controller.h"
#include "engine/debug/Fingers.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touches.h"
#include "engine/text/RichText.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"

using namespace engine;

namespace {

constexpr double SLACK = 2;  ///< points that nobody notices
/// A line's empty margin above and below its letters, as a part of the font's size.
constexpr double MARGIN = 0.25;

Rect wholeScreen() { return {0, 0, director().screen().width, director().screen().height}; }

// With an outer right edge at 100, an inner one at 102 still passes and one at 103 leaves.
bool leaves(const Rect& inner, const Rect& outer) {
    return inner.x < outer.x - SLACK || inner.right() > outer.right() + SLACK ||
           inner.y < outer.y - SLACK || inner.top() > outer.top() + SLACK;
}

// An overlap this thin in either direction counts as none, so texts that barely touch don't run
// into each other.
bool empty(const Rect& rect) { return rect.width <= SLACK || rect.height <= SLACK; }

template <class Text>
Rect lettersOf(const Text& text) {
    // The alignment shares out the free space: letters 120 wide in a box of 200, aligned at 0.5,
    // start at 40. When the letters are larger than the box the corner may turn negative, which is
    // how textFlaw notices. At a font size of 20, 5 points are taken off above and below.
    const Size size = text.textSize();
    const Vec2 corner =
        Vec2{text.width() - size.width, text.height() - size.height} * text.textAlign();
    const double margin = text.style().size * MARGIN;
    return {corner.x, corner.y + margin, size.width, size.height - 2 * margin};
}

/// Where a node's letters stand in its own space; nothing when it has none.
std::optional<Rect> letters(const Node& node) {
    // A text field counts as having no letters, so it is neither measured itself nor treated as a
    // neighbour that others run into.
    if (fingers::words(node).empty() || dynamic_cast<const TextField*>(&node)) return {};
    if (const auto* label = dynamic_cast<const Label*>(&node)) return lettersOf(*label);
    if (const auto* text = dynamic_cast<const RichText*>(&node)) return lettersOf(*text);
    // The title's rectangle goes from its own space to its parent's, and is then moved by the
    // button's centre, from which the title's place is counted.
    if (const auto* button = dynamic_cast<const Button*>(&node))
        return Transform::translation(node.contentRect().centre()) *
               (button->title().toParent() * lettersOf(button->title()));
    // Other nodes with words can't be measured more closely, so their whole box stands for the
    // letters.
    return node.contentRect();
}

/// What the nodes above a text do to it. Along its direction a list may hide anything.
std::string cutOff(const Node& node, Rect shown) {
    for (const Node* above = node.parent(); above; above = above->parent()) {
        const auto* panel = dynamic_cast<const Panel*>(above);
        if (!panel || !panel->clip()) continue;
        const auto* list = dynamic_cast<const ScrollView*>(panel);
        // Zero for a plain clipping panel, so both directions are checked. A vertical list may
        // shorten a text's height but not its width.
        const int scrolls = list ? int(list->direction()) : 0;
        const Rect box = panel->screenRect(), inside = shown.cut(box);
        // A text scrolled wholly out of view is no flaw. This has to come before the size checks,
        // which an empty remainder would fail.
        if (list && empty(inside)) return {};
        if ((!(scrolls & int(Direction::Horizontal)) && inside.width < shown.width - SLACK) ||
            (!(scrolls & int(Direction::Vertical)) && inside.height < shown.height - SLACK))
            return "is cut off by " + panel->path();
        // Only what is still visible goes on to the next clip, so a part hidden by a list isn't
        // blamed on a panel further out or on the screen.
        shown = inside;
    }
    return leaves(shown, wholeScreen()) ? "leaves the screen" : "";
}

/// The plate or banner behind a point of a text, or else its parent's picture; in the parent's
/// space.
std::optional<Rect> groundOf(const Node& text, Vec2 point) {
    const auto pictured = [](const Node& node) {
        const auto* sprite = dynamic_cast<const Sprite*>(&node);
        return sprite && sprite->picture() && sprite->visible();
    };
    const Node& parent = *text.parent();
    std::optional<Rect> ground;
    // The parent's picture is only the fallback: a plate found among the children replaces it.
    if (pictured(parent) && parent.contentRect().contains(point)) ground = parent.contentRect();
    for (const NodePtr& other : parent.children()) {
        // Siblings after the text aren't behind it. Among several plates before it, the last one
        // wins, being the nearest.
        if (other.get() == &text) break;
        const Rect box = other->boundingBox();
        if (!pictured(*other) || !box.contains(point)) continue;
        // A count may stick out of an icon, and a heading out of a thin ornament.
        const bool plate = box.width > 2 * box.height && box.height >= text.boundingBox().height;
        // A box of 200 by 40 is a plate for a text 30 high; an icon of 60 by 60 isn't, as 60 is
        // not more than 120.
        if (plate) ground = box;
    }
    return ground;
}

// Returns the first flaw found, or an empty string. The node needs a parent, whose space is used
// for the ground and the neighbours.
std::string textFlaw(const Node& node, const Rect& own) {
    if (leaves(own, node.contentRect())) return "is too large for its box";
    // The check against its own box holds even in motion; those below depend on where the node
    // comes to rest.
    if (node.runningActions() > 0) return {};  // on its way somewhere
    const Node& parent = *node.parent();
    const Rect placed = node.toParent() * own;
    if (const auto ground = groundOf(node, placed.centre()); ground && leaves(placed, *ground))
        return "leaves the picture that it stands on";
    // Looking only at earlier siblings reports an overlapping pair once, at the later of the two.
    for (const NodePtr& other : parent.children()) {
        if (other.get() == &node) break;
        const auto theirs =
            other->visible() && other->opacity() > 0 ? letters(*other) : std::nullopt;
        if (theirs && !empty(placed.cut(other->toParent() * *theirs)))
            return "runs into \"" + fingers::words(*other) + "\"";
    }
    return cutOff(node, node.toScreenTransform() * own);
}

// A node that merely takes touches, without a click handler or one of these types, isn't a button.
bool isButton(const Node& node) {
    return node.touch() && node.enabled() &&
           (game::ClickHandler::handles(node) || dynamic_cast<const Button*>(&node) ||
            dynamic_cast<const CheckBox*>(&node) || dynamic_cast<const TextField*>(&node));
}

template <class Kind>
const Node* nearest(const Node& node) {
    // The search starts at the node itself, so a controller is its own nearest controller. Null
    // when there is none up to the root.
    const Node* above = &node;
    while (above && !dynamic_cast<const Kind*>(above)) above = above->parent();
    return above;
}

/// A list that the node lies in, or one around that list, is scrolled elsewhere.
bool scrolledAway(const Node& node, Vec2 middle) {
    for (const Node* above = &node; above; above = above->parent())
        if (dynamic_cast<const ScrollView*>(above) && !above->containsScreenPoint(middle))
            return true;
    return false;
}

// The arguments are swapped on purpose: the screen must not stick out of the node.
bool fillsScreen(const Node& node) { return !leaves(wholeScreen(), node.screenRect()); }

std::string buttonFlaw(const Node& button) {
    const Vec2 middle = fingers::Spot(button).point;
    // A button as large as the screen may well have others over its middle, and one scrolled out
    // of its list can be brought back.
    if (fillsScreen(button) || scrolledAway(button, middle)) return {};
    const std::string obstacle = fingers::obstacle(button);
    // Only being covered can be intended. Any other obstacle is returned as it is, including the
    // empty string for a button that can be reached.
    if (!obstacle.starts_with("lies under")) return obstacle;
    // A pop-up covers on purpose, and a list can be scrolled out from under something.
    const Node* const list = nearest<ScrollView>(button);
    const NodePtr cover = touches::reached(middle).back();
    // The cover is excused when it belongs to another controller, fills the screen, or lies
    // outside the button's list.
    const bool meant = nearest<game::Controller>(*cover) != nearest<game::Controller>(button) ||
                       fillsScreen(*cover) || (list && !cover->isWithin(*list));
    return meant ? "" : obstacle;
}

template <class Call>
void eachShown(const Node& node, Call call) {
    // Children are skipped along with a hidden parent, as they can't show either.
    if (!node.visible() || node.opacity() == 0 || node.scaleX() == 0 || node.scaleY() == 0) return;
    call(node);
    for (const NodePtr& child : node.children()) eachShown(*child, call);
}

/// False when a pop-up's cover has slipped over its own buttons as well.
bool anyButtonWorks() {
    bool works = false;
    // Both roots are searched, not just the screen under test, so a working button in a pop-up
    // above it is enough.
    for (const Node* root : {&director().overlay(), director().scene().get()})
        eachShown(*root, [&](const Node& node) {
            // Once one button works, the short circuit spares the rest the obstacle test, though
            // the walk goes on.
            works = works || (isButton(node) && fingers::obstacle(node).empty());
        });
    return works;
}

}  // namespace

std::vector<Flaw> findFlaws(const Node& screen) {
    std::vector<Flaw> flaws;
    bool hasButtons = false;
    eachShown(screen, [&](const Node& node) {
        if (const auto own = letters(node))
            if (const std::string what = textFlaw(node, *own); !what.empty())
                flaws.push_back({node.path(), "\"" + fingers::words(node) + "\" " + what});
        // A node can have two entries, one for its text and one for being out of reach.
        if (!isButton(node)) return;
        hasButtons = true;
        if (const std::string what = buttonFlaw(node); !what.empty())
            flaws.push_back({node.path(), "can't be tapped: it " + what});
    });
    // buttonFlaw forgives a cover that fills the screen, so one that blocks everything is caught
    // only here.
    if (hasButtons && !anyButtonWorks())
        flaws.push_back({screen.path(), "has no button that can be tapped"});
    return flaws;
}
