#include "engine/debug/Fingers.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/Utf8.h"
#include "engine/scene/Director.h"
#include "engine/scene/TextInput.h"
#include "engine/scene/Touches.h"

namespace engine::fingers {

namespace {

constexpr int FINGER = 0;
Vec2 present;

/// All shown nodes that the path may mean; its first name may stand at any depth.
void collect(const Node& root, std::string_view path, std::vector<Node*>& found) {
    const size_t dot = path.find('.');
    for (const NodePtr& child : root.children()) {
        if (!child->visible()) continue;
        if (child->name() == path.substr(0, dot)) {
            Node* const node = dot == path.npos ? child.get() : child->find(path.substr(dot + 1));
            if (node && node->shown()) found.push_back(node);
        }
        collect(*child, path, found);
    }
}

/// Whether nothing lies over it that takes touches.
bool reachable(const Node& node) {
    const NodePtr front = touches::front(Spot(node).point);
    return front && (front->isWithin(node) || node.isWithin(*front));
}

}  // namespace

Node* find(std::string_view path) {
    std::vector<Node*> found;
    collect(director().overlay(), path, found);
    if (director().scene()) collect(*director().scene(), path, found);
    if (found.empty()) return nullptr;
    const auto best = std::ranges::find_if(found, [](const Node* n) { return reachable(*n); });
    return best == found.end() ? found.front() : *best;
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

void move(const Spot& spot) {
    present = spot.point;
    touches::moved(FINGER, present);
    director().step();
}

void release() {
    touches::ended(FINGER, present);
    director().step();
}

std::vector<std::string> tap(const Spot& spot) {
    auto takers = press(spot);
    release();
    return takers;
}

void hold(const Spot& spot, double seconds) {
    press(spot);
    director().step(int(std::lround(seconds / FRAME)));
    release();
}

void drag(const Spot& from, const Spot& to, double seconds) {
    press(from);
    const int steps = std::max(1, int(std::lround(seconds / FRAME)));
    for (int i = 1; i <= steps; ++i)
        move(from.point + (to.point - from.point) * (double(i) / steps));
    release();
}

void key(Key key) {
    if (key == Key::Backspace && textInput::active())
        textInput::erased();
    else
        keys::released(key);
    director().step();
}

void type(std::string_view text) {
    for (const std::string& character : utf8Characters(text)) textInput::typed(character);
    director().step();
}

}  // namespace engine::fingers
