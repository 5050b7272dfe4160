/*
 * Turns announced states into tests. Each State lists itself with a function that makes its shot,
 * and Shot::all adds a plain one for screens without any. Whoever makes a shot first points `next`
 * at its order. The test then poses, waits, looks for the screen, reports its flaws and saves the
 * picture.
 */
#include "shots/Shot.h"

#include "app/manager/LayerManager.h"
#include "engine/debug/Screenshot.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"
#include "server/game/roles/RaisedRoles.h"
#include "shots/Flaws.h"

using engine::director;
using engine::Node;

namespace {

constexpr TimeSpan COMING_IN = 1s;
constexpr engine::Color BACKDROP{110, 150, 160, 255};

/// Nodes inside a screen may have a screen's name too.
game::Controller* findScreen(Node& root, const std::string& name) {
    // A hidden node hides its whole branch, so a screen inside it counts as not open.
    if (!root.visible()) return nullptr;
    auto* const screen = dynamic_cast<game::Controller*>(&root);
    if (screen && root.name() == name) return screen;
    for (const engine::NodePtr& child : root.children())
        if (game::Controller* const found = findScreen(*child, name)) return found;
    return nullptr;
}

class AsItOpens : public Shot {
    void pose() override {
        enterAt(server::ALL_OPEN_LEVEL);
        open(order.screen);
    }
};

}  // namespace

Shot::State::State(std::string screen, std::string name, Shot* (*make)())
    : screen(std::move(screen)), name(std::move(name)), make(make) {
    // The list keeps a copy, so a temporary State is enough to announce one.
    announced().push_back(*this);
}

std::vector<Shot::State>& Shot::announced() {
    // Created at first use, because states in other files announce themselves at program start in
    // no fixed order.
    static std::vector<State> states;
    return states;
}

const std::vector<Shot::State>& Shot::all() {
    // A second call adds nothing, as each listed screen has a state by then.
    for (const game::ScreenRow* row : game::Screens::all())
        if (std::ranges::count(announced(), std::string(row->name), &State::screen) == 0)
            State(std::string(row->name), "", []() -> Shot* { return new AsItOpens; });
    // Stable, so a screen's states keep the order in which they were announced.
    std::ranges::stable_sort(announced(), {}, &State::screen);
    return announced();
}

// `next` must be set by now: the width is read here and the order copied, after which `next` may
// change.
Shot::Shot() : Play(next->width) {
    director().replaceScene(std::make_shared<engine::ColorLayer>(BACKDROP, director().screen()));
}

game::Controller* Shot::show() {
    pose();
    wait(COMING_IN);
    game::Controller* const screen = findScreen(director().overlay(), order.screen);
    return screen ? screen : findScreen(*director().scene(), order.screen);
}

void Shot::TestBody() {
    const Node* const screen = show();
    if (!screen) ADD_FAILURE() << order.screen << " isn't open";
    // Without a screen there is nothing to check, but the test goes on to save a picture of what
    // is there instead.
    for (const Flaw& flaw : screen ? findFlaws(*screen) : std::vector<Flaw>()) {
        const auto covers = [&](const std::string& path) {
            return flaw.path.find(path) != path.npos;
        };
        if (std::ranges::none_of(tolerated_, covers))
            ADD_FAILURE() << flaw.path << " " << flaw.what << "; see " << order.file;
    }
    // This comes last, since the failures above decide whether an extra width is saved.
    if (!order.ifFlawed || HasFailure()) engine::debug::screenshot(order.file);
}
