#include "shots/Shot.h"

#include "app/manager/LayerManager.h"
#include "engine/debug/Screenshot.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"
#include "shots/Flaws.h"

using engine::director;
using engine::Node;

namespace {

constexpr TimeSpan COMING_IN = 1s;
constexpr engine::Color BACKDROP{110, 150, 160, 255};

/// Nodes inside a screen may have a screen's name too.
const Node* findScreen(const Node& root, const std::string& name) {
    if (!root.visible()) return nullptr;
    if (root.name() == name && dynamic_cast<const game::Controller*>(&root)) return &root;
    for (const engine::NodePtr& child : root.children())
        if (const Node* found = findScreen(*child, name)) return found;
    return nullptr;
}

}  // namespace

Shot::State::State(std::string screen, std::string name, Shot* (*make)())
    : screen(std::move(screen)), name(std::move(name)), make(make) {
    all().push_back(*this);
}

std::vector<Shot::State>& Shot::all() {
    static std::vector<State> states;
    return states;
}

Shot::Shot() : Play(next->width) {
    director().replaceScene(std::make_shared<engine::ColorLayer>(BACKDROP, director().screen()));
}

void Shot::TestBody() {
    pose();
    wait(COMING_IN);
    const Node* screen = findScreen(director().overlay(), order.screen);
    if (!screen) screen = findScreen(*director().scene(), order.screen);
    if (!screen) ADD_FAILURE() << order.screen << " isn't open";
    for (const Flaw& flaw : screen ? findFlaws(*screen) : std::vector<Flaw>()) {
        const auto covers = [&](const std::string& path) {
            return flaw.path.find(path) != path.npos;
        };
        if (std::ranges::none_of(tolerated_, covers))
            ADD_FAILURE() << flaw.path << " " << flaw.what << "; see " << order.file;
    }
    if (!order.ifFlawed || HasFailure()) engine::debug::screenshot(order.file);
}
