/*
 * Turns names, texts and points into the touches of one simulated finger. A lookup gathers the
 * shown candidates from the overlay and the scene and, when there are several, prefers one that a
 * touch on its middle would reach. Tap, hold and drag are built from press, move and release,
 * which send a touch event and then step the director; putOn, slide and lift send the event
 * without a step. They share the finger's last position, so a gesture has to begin with press or
 * putOn.
 */
#include "engine/debug/Fingers.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/Utf8.h"
#include "engine/scene/Director.h"
#include "engine/scene/TextInput.h"
#include "engine/scene/Touches.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/DigitStrip.h"
#include "engine/text/RichText.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"

namespace engine::fingers {

namespace {

constexpr int FINGER = 0;
// Where the finger was last put or slid to; lift ends the touch here, as it is given no point.
Vec2 present;

/// A node's own child goes before namesakes deeper down, such as those of an icon in it.
Node* below(const Node& node, std::string_view path) {
    for (const NodePtr& child : node.children())
        if (child->name() == path) return child.get();
    return node.find(path);
}

/// All shown nodes that the path may mean; its first name may stand at any depth.
void collect(const Node& root, std::string_view path, std::vector<Node*>& found) {
    // Without a dot the first name is the whole path. For "bag.close" a node called bag is sought,
    // and close below it.
    const size_t dot = path.find('.');
    for (const NodePtr& child : root.children()) {
        if (!child->visible()) continue;
        if (child->name() == path.substr(0, dot)) {
            Node* const node = dot == path.npos ? child.get() : below(*child, path.substr(dot + 1));
            if (node && node->shown()) found.push_back(node);
        }
        // Goes on below a match too, so that namesakes further in become candidates as well.
        collect(*child, path, found);
    }
}

void collectWords(const Node& root, std::string_view wanted, std::vector<Node*>& found) {
    for (const NodePtr& child : root.children()) {
        if (!child->visible()) continue;
        // Any part of the text will do, in the same case: "Sell" finds "Sell all".
        if (words(*child).find(wanted) != std::string::npos) found.push_back(child.get());
        collectWords(*child, wanted, found);
    }
}

/// Whether a touch that these nodes take is one on the given node.
bool arrives(const std::vector<NodePtr>& takers, const Node& node) {
    // A button, or a node with touch on, must get the touch itself or through a part inside it.
    // Anything else, such as a label on a button, also counts as reached when a node around it
    // takes the touch.
    const bool widget = node.touch() || dynamic_cast<const Button*>(&node);
    return std::ranges::any_of(takers, [&](const NodePtr& taker) {
        return taker->isWithin(node) || (!widget && node.isWithin(*taker));
    });
}

Node* search(decltype(collect) gather, std::string_view what) {
    std::vector<Node*> found;
    // The overlay goes first, so that its nodes win when no candidate can be reached.
    gather(director().overlay(), what, found);
    if (director().scene() && director().sceneShown()) gather(*director().scene(), what, found);
    // A single candidate isn't tested for reach: a covered node is still found, and obstacle can
    // tell what is in its way.
    if (found.size() < 2) return found.empty() ? nullptr : found.front();
    const auto best = std::ranges::find_if(found, [](const Node* node) {
        return arrives(touches::reached(Spot(*node).point), *node);
    });
    return best == found.end() ? found.front() : *best;
}

template <class... Kinds>
bool isOneOf(const Node& node) {
    return (dynamic_cast<const Kinds*>(&node) || ...);
}

}  // namespace

Node* find(std::string_view path) { return search(collect, path); }

Node* findWords(std::string_view words) { return search(collectWords, words); }

std::string words(const Node& node) {
    if (const auto* button = dynamic_cast<const Button*>(&node)) return button->title().text();
    return isOneOf<Label, RichText, TextField, DigitStrip, BitmapText>(node) ? node.describe() : "";
}

void reveal(const Node& node) {
    // From the innermost list outwards, taking the node's place anew for each, as a list further
    // in may have moved it.
    for (Node* above = node.parent(); above; above = above->parent()) {
        auto* const list = dynamic_cast<ScrollView*>(above);
        if (!list || list->containsScreenPoint(Spot(node).point)) continue;
        const Vec2 middle{list->width() / 2, list->height() / 2};
        // With a list 200 high, offset 0 and the node at 350, this wants 0 + 100 - 350 = -250; a
        // least offset of -150 then makes it -150.
        const Vec2 wanted = list->offset() + middle - list->fromScreen(Spot(node).point);
        const Vec2 least = list->leastOffset(), greatest = list->greatestOffset();
        list->scrollTo({std::max(least.x, std::min(wanted.x, greatest.x)),
                        std::max(least.y, std::min(wanted.y, greatest.y))});
    }
}

std::string obstacle(const Node& node) {
    const Vec2 point = Spot(node).point;
    const Size screen = director().screen();
    if (!node.shown()) return "is hidden";
    if (!Rect{0, 0, screen.width, screen.height}.contains(point)) return "is off the screen";
    for (const Node* above = node.parent(); above; above = above->parent())
        if (!above->showsPoint(point)) return "is cut off by " + above->path();
    // A button with touch off ends here, while a label without touch goes on, since a node around
    // it may take the touch.
    if (!node.enabled() || (!node.touch() && isOneOf<Button>(node))) return "is switched off";
    const auto takers = touches::reached(point);
    if (arrives(takers, node)) return {};
    return takers.empty() ? "takes no touches" : "lies under " + takers.back()->path();
}

Spot::Spot(std::string_view path) {
    const Node* const node = find(path);
    if (!node) throw std::runtime_error("no node " + std::string(path) + " is shown");
    point = middle(*node);
}

std::vector<std::string> press(const Spot& spot) {
    present = spot.point;
    auto takers = touches::began(FINGER, present);
    director().step();
    return takers;
}

bool putOn(const Node& node) {
    // Keeps the node alive: what the touch sets off may remove it before arrives looks at it.
    const auto kept = node.shared_from_this();
    present = Spot(node).point;
    touches::began(FINGER, present);
    return arrives(touches::holders(FINGER), node);
}

void slide(Vec2 point) { touches::moved(FINGER, present = point); }

void lift() { touches::ended(FINGER, present); }

void move(const Spot& spot) {
    slide(spot.point);
    director().step();
}

void release() {
    lift();
    director().step();
}

std::vector<std::string> tap(const Spot& spot) {
    auto takers = press(spot);
    release();
    return takers;
}

void hold(const Spot& spot, double seconds) {
    press(spot);
    // Comes on top of the frame that press has already taken.
    director().step(int(std::lround(seconds / FRAME)));
    release();
}

void drag(const Spot& from, const Spot& to, double seconds) {
    press(from);
    // At least one step, so that a drag of 0 seconds still gets to its goal. With 4 steps the
    // finger stops at a quarter, a half, three quarters and the end.
    const int steps = std::max(1, int(std::lround(seconds / FRAME)));
    for (int i = 1; i <= steps; ++i)
        move(from.point + (to.point - from.point) * (double(i) / steps));
    release();
}

void key(Key key) {
    // Backspace goes to the text field while one is being edited, and otherwise counts as a key
    // like the rest.
    if (key == Key::Backspace && textInput::active())
        textInput::erased();
    else
        keys::released(key);
    director().step();
}

void type(std::string_view text) {
    // Split by characters, not bytes, so that a letter of several bytes arrives whole; the entire
    // text takes one frame.
    for (const std::string& character : utf8Characters(text)) textInput::typed(character);
    director().step();
}

}  // namespace engine::fingers
