#include "monkey/Curiosity.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <set>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "engine/debug/Fingers.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

/// With fewer buttons a screen may be a picture that is to be tapped itself.
constexpr size_t FEW = 6;
constexpr const char* PURSE = ".strip.";
/// How much of the appeal of new things falls on the button that has brought them up.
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

struct View {
    std::vector<Candidate> found;
    std::set<std::string> screens;  ///< all that are open, also behind others
};

/// In the order of drawing, so that a cover takes away all that was found before it.
void collect(const NodePtr& node, std::string_view screen, View& view) {
    if (const auto* controller = dynamic_cast<game::Controller*>(node.get()))
        view.screens.emplace(screen = controller->name());
    if (!node->visible()) return;
    const auto& children = node->children();
    auto child = children.begin();
    for (; child != children.end() && (*child)->z() < 0; ++child) collect(*child, screen, view);
    if (node->touch() && node->enabled()) {
        if (!fillsScreen(*node))
            view.found.push_back({node, std::string(screen)});
        else if (node->swallow() != Swallow::No)
            view.found.clear();
    }
    for (; child != children.end(); ++child) collect(*child, screen, view);
}

/// Neither a price or a countdown makes a button a new one, nor another row of a list, nor another
/// screen under the purse.
std::string keyOf(const Node& node) {
    const std::string path = node.path();
    if (const size_t strip = path.find(PURSE); strip != path.npos) return path.substr(strip);
    const auto erasedDigits = [](std::string text) {
        std::erase_if(text, [](unsigned char letter) { return std::isdigit(letter); });
        return text;
    };
    const bool inList = path.find(".cell_") != path.npos;
    return inList ? erasedDigits(path) : path + " " + erasedDigits(fingers::words(node));
}

}  // namespace

NodePtr Curiosity::choose() {
    View view;
    if (director().scene() && director().sceneShown()) collect(director().scene(), "", view);
    collect(director().overlay().shared_from_this(), "", view);
    std::vector<Candidate>& candidates = view.found;

    std::map<std::string, int> alike;  // the rows of a list share one chance
    for (Candidate& candidate : candidates) ++alike[candidate.key = keyOf(*candidate.node)];
    std::map<std::string, double> promises;
    double revealed = 0;
    for (Candidate& candidate : candidates) {
        const double wanted = appeal(known_[candidate.key]);
        promises[candidate.screen] = std::max(promises[candidate.screen], wanted);
        if (!inSight_.contains(candidate.key)) revealed = std::max(revealed, wanted);
        candidate.rank = -std::log(whim_.between(0, 1)) * alike[candidate.key] / wanted;
    }
    if (last_) last_->reveals = revealed;
    inSight_ = std::move(alike);
    double ahead = 0, behind = 0;
    for (const auto& [screen, promise] : promises) {
        promise_[screen] = promise;
        ahead = std::max(ahead, promise);
    }
    for (const std::string& screen : view.screens)
        if (!promises.contains(screen)) behind = std::max(behind, promise_[screen]);
    bored_ = ahead > 0 && ahead < HANDED_BACK * behind;

    std::ranges::stable_sort(candidates, {}, &Candidate::rank);
    last_ = nullptr;
    if (candidates.size() < FEW && whim_.oneIn(3)) return nullptr;
    for (const Candidate& candidate : candidates) {
        Known& known = known_[candidate.key];
        ++known.tries;  // what is out of reach loses its charm as well
        if (!fingers::obstacle(*candidate.node).empty()) continue;
        // The purse is on every screen, and would lead away from all of them.
        if (!candidate.key.starts_with(PURSE)) last_ = &known;
        return candidate.node;
    }
    return nullptr;
}

double Curiosity::appeal(const Known& known) {
    return std::max(1 / std::pow(1 + known.tries, 2), HANDED_BACK * known.reveals);
}
