/*
 * Turns a test's gestures into touches, and runs the game's frames in between. Most gestures wait
 * in await until their target is ready, then press puts the finger down and release lifts it;
 * slideBy moves it in between and releases it itself. A Target carries a way to find its node, not
 * the node, so the search is repeated while screens come and go. The plain questions, such as
 * shows and text, look once and don't wait.
 */
#include "app/Hands.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "app/extension/ui/TableNode.h"
#include "engine/debug/Fingers.h"
#include "engine/scene/TextInput.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TableView.h"

using namespace engine;

namespace {

/// Of two quick clicks the game takes one, and none while a screen comes in.
constexpr int PAUSE = 20;

using Held = std::shared_ptr<const Node>;

// Here trouble names what is wrong with the node, or gives an empty string when it is ready. The
// last reason ends up in the exception.
Held await(const Hands::Target& target, const std::function<std::string(const Node&)>& trouble) {
    std::string reason;
    const auto ready = [&] {
        const Node* const node = target.find();
        reason = node ? trouble(*node) : "doesn't show";
        return reason.empty();
    };
    if (Sandbox::until(ready)) Sandbox::frames(PAUSE);
    // The target may have moved or been covered during the pause, so it is checked again. After a
    // first wait in vain, reason isn't empty and the limit is 0, so no second long wait follows.
    if (!Sandbox::until(ready, reason.empty() ? 1200 : 0))
        throw std::runtime_error(target.name + " " + reason);
    // The shared pointer keeps the node alive even if the touch makes the game remove it.
    return target.find()->shared_from_this();
}

Held awaitShown(const Hands::Target& target) {
    return await(target, [](const Node& node) { return node.shown() ? "" : "is hidden"; });
}

/// Puts the finger down, and answers where.
Vec2 press(const Hands::Target& target) {
    // This runs at every check, so the node is scrolled into view again if the list changes during
    // the wait.
    const Held node = await(target, [](const Node& node) {
        fingers::reveal(node);
        return fingers::obstacle(node);
    });
    const Vec2 point = fingers::Spot(*node).point;
    if (!fingers::putOn(*node))
        throw std::runtime_error(target.name + " didn't get the touch: a listener took it");
    Sandbox::frames();
    return point;
}

void release() {
    fingers::release();
    Sandbox::frames(PAUSE);
}

void slideBy(Vec2 from, Vec2 by, TimeSpan time) {
    const int steps = std::max(1, int(std::lround(time.count() / FRAME)));
    // Points are reckoned from the start, so rounding doesn't add up: four steps reach a quarter,
    // a half, three quarters and the whole of the way. A time of 0 still makes one step, to the
    // end.
    for (int i = 1; i <= steps; ++i) fingers::move(from + by * (double(i) / steps));
    release();
}

}  // namespace

Hands::Target::Target(const std::string& path)
    : Target(path, [path] { return fingers::find(path); }) {}

// Once the node is gone the weak pointer yields null, and the target counts as not showing.
Hands::Target::Target(const Node& node)
    : Target(node.path(), [weak = node.weak_from_this()] { return weak.lock().get(); }) {}

Hands::Target Hands::saying(const std::string& words) {
    return {"\"" + words + "\"", [words] { return fingers::findWords(words); }};
}

void Hands::tap(const Target& target) {
    press(target);
    release();
}

// It waits only until the node is shown, because press would wait for the very obstacle to go
// away.
void Hands::tapCovered(const Target& target) {
    if (fingers::putOn(*awaitShown(target)))
        throw std::runtime_error(target.name + " got the touch");
    release();
}

void Hands::tapAt(Vec2 point) {
    Sandbox::frames(PAUSE);
    fingers::press(point);
    release();
}

void Hands::hold(const Target& target, TimeSpan time) {
    press(target);
    Sandbox::wait(time);
    release();
}

void Hands::drag(const Target& from, Vec2 by, TimeSpan time) { slideBy(press(from), by, time); }

void Hands::drag(const Target& from, const Target& to, TimeSpan time) {
    const Vec2 start = press(from);
    // Looked up after the press, which may have scrolled the goal to another place. Unlike the
    // start, the goal isn't waited for.
    const Node* const goal = to.find();
    if (!goal) throw std::runtime_error(to.name + " doesn't show");
    slideBy(start, fingers::Spot(*goal).point - start, time);
}

void Hands::type(const Target& field, const std::string& text) {
    tap(field);
    if (!textInput::active()) throw std::runtime_error(field.name + " takes no text");
    for (size_t left = fingers::words(*field.find()).size(); left > 0; --left) textInput::erased();
    fingers::type(text);
    fingers::key(Key::Enter);
}

void Hands::back() {
    Sandbox::frames(PAUSE);
    fingers::key(Key::Back);
    Sandbox::frames(PAUSE);
}

bool Hands::shows(const std::string& path) { return fingers::find(path); }

bool Hands::says(const std::string& words) { return fingers::findWords(words); }

// Looks only at direct children. A button that doesn't show throws, so false always means a button
// without a dot.
bool Hands::hasDot(const std::string& path) {
    return std::ranges::any_of(shown(path).children(), [](const NodePtr& child) {
        return child->visible() && child->describe().ends_with("reward_p.png");
    });
}

std::string Hands::text(const std::string& path) {
    const Node* const found = fingers::find(path);
    return found ? found->describe() : "";
}

Node& Hands::shown(const std::string& path) {
    Node* const found = fingers::find(path);
    if (!found) throw std::runtime_error(path + " doesn't show");
    return *found;
}

/// The node itself, or the table that it holds as its only child.
static TableView* tableIn(Node& node) {
    if (auto* table = dynamic_cast<TableView*>(&node)) return table;
    if (auto* list = dynamic_cast<game::ex::TableNode*>(&node)) return &list->table();
    return node.children().size() == 1 ? tableIn(*node.children()[0]) : nullptr;
}

Node& Hands::item(const std::string& list, int index) {
    Node& shownList = shown(list);
    if (const auto* items = dynamic_cast<ListView*>(&shownList))
        return *items->items().at(size_t(index));
    if (TableView* table = tableIn(shownList)) {
        // A row may have no cell until the table is moved to it, so a missing one is looked for a
        // second time after focus.
        if (!table->cell(index)) table->focus(index);
        if (Node* const cell = table->cell(index)) return *cell;
        throw std::runtime_error(list + " has no row " + std::to_string(index));
    }
    return *shownList.holder().children().at(size_t(index));
}
