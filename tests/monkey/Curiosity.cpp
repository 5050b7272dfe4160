#include "monkey/Curiosity.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "engine/debug/Dump.h"
#include "engine/debug/Fingers.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

/// How much of a screen's promise falls on the button that opens it.
constexpr double HANDED_BACK = 0.7;

struct Candidate {
    NodePtr node;
    std::string screen;
    std::string key = {};
    double rank = 0;
};

bool fillsScreen(const Node& node) {
    const Size screen = director().screen();
    const Rect seen = node.screenRect().cut({0, 0, screen.width, screen.height});
    return seen.width * seen.height > 0.98 * screen.width * screen.height;
}

/// In the order of drawing, so that a cover takes away all that was found before it.
void collect(const NodePtr& node, std::string_view screen, std::vector<Candidate>& found) {
    if (!node->visible()) return;
    if (const auto* controller = dynamic_cast<game::Controller*>(node.get()))
        screen = controller->name();
    const auto& children = node->children();
    auto child = children.begin();
    for (; child != children.end() && (*child)->z() < 0; ++child) collect(*child, screen, found);
    if (node->touch() && node->enabled()) {
        if (!fillsScreen(*node))
            found.push_back({node, std::string(screen)});
        else if (node->swallow() != Swallow::No)
            found.clear();
    }
    for (; child != children.end(); ++child) collect(*child, screen, found);
}

/// A price or a countdown doesn't make a button a new one.
std::string keyOf(const Node& node) {
    std::string words = fingers::words(node);
    std::erase_if(words, [](unsigned char letter) { return std::isdigit(letter); });
    return debug::pathOf(node) + " " + words;
}

}  // namespace

NodePtr Curiosity::choose() {
    std::vector<Candidate> candidates;
    if (director().scene() && director().sceneShown()) collect(director().scene(), "", candidates);
    collect(director().overlay().shared_from_this(), "", candidates);

    std::map<std::string, int> alike;  // the rows of a list share one chance
    for (Candidate& candidate : candidates) ++alike[candidate.key = keyOf(*candidate.node)];
    std::map<std::string, double> promises;
    for (Candidate& candidate : candidates) {
        const double wanted = appeal(known_[candidate.key]);
        promises[candidate.screen] = std::max(promises[candidate.screen], wanted);
        candidate.rank = -std::log(whim_.between(0, 1)) * alike[candidate.key] / wanted;
    }
    for (const auto& [screen, promise] : promises) promise_[screen] = promise;

    std::ranges::stable_sort(candidates, {}, &Candidate::rank);
    last_ = nullptr;
    for (const Candidate& candidate : candidates) {
        Known& known = known_[candidate.key];
        ++known.tries;  // what is out of reach loses its charm as well
        if (!fingers::obstacle(*candidate.node).empty()) continue;
        last_ = &known;
        return candidate.node;
    }
    return nullptr;
}

void Curiosity::opened(const std::string& screen) {
    if (last_) last_->leadsTo = screen;
}

double Curiosity::appeal(const Known& known) const {
    const double fresh = 1 / std::pow(1 + known.tries, 2);
    const auto beyond = promise_.find(known.leadsTo);
    const bool leads = !known.leadsTo.empty() && beyond != promise_.end();
    return std::max(fresh, leads ? HANDED_BACK * beyond->second : 0);
}
