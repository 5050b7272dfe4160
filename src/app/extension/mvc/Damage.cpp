/*
 * Builds a red strip out of a Label and a Panel and lays it over the director's overlay. The first
 * message stays: the strip's name marks that one is already shown.
 */
#include "app/extension/mvc/Damage.h"

#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "engine/ui/Panel.h"

namespace game {

using namespace engine;

void showDamage(const std::string& words) {
    constexpr double MARGIN = 16;
    constexpr int ABOVE_ALL = 100'000;
    Node& overlay = director().overlay();
    if (overlay.find("damage")) return;
    const Size screen = director().screen();
    const auto label = std::make_shared<Label>(words, TextStyle{.size = 22});
    // The wrap comes first, since the strip takes its height from the label. A screen 800 wide
    // leaves 768 for the words.
    label->setWrap(screen.width - 2 * MARGIN);
    label->setTextAlign(anchor::CENTER);
    const auto strip = std::make_shared<Panel>(Size{screen.width, label->height() + 2 * MARGIN});
    strip->setName("damage");
    strip->setFill({120, 30, 30, 235});
    strip->setPosition(0, screen.height - strip->height());
    label->setPosition(strip->contentRect().centre());
    strip->add(label);
    overlay.add(strip, ABOVE_ALL);
}

}  // namespace game
