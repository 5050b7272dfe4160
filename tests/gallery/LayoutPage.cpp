#include "engine/layout/Layouts.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

const Page LAYOUT("layout", [](Node& root) {
    const NodePtr stage = layouts::load("stage.csb");
    if (!stage) return;
    root.add(stage);
    Label* word = stage->find<Label>("word");
    stage->run(act::forever(layouts::timeline(
        "stage.csb", "roll", [word](const std::string& event) { word->setText(event); })));
});

/// A page like those of the game, to see how its art goes together.
const Page WINDOW("window", [](Node& root) {
    if (const NodePtr page = layouts::load("window.csb")) root.add(page);
});

}  // namespace

}  // namespace gallery
