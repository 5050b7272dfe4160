/*
 * Runs the entrance: the town's zoom, the veil, the bars and the title start side by side, and the
 * card closes when the last of them ends.
 */
#include "app/module/town/main/MainEntranceController.h"

#include "app/Registry.h"
#include "app/config/town/Camp.h"
#include "app/module/town/main/CampsiteTitle.h"
#include "app/module/town/main/Options.h"
#include "engine/base/Errors.h"
#include "engine/text/Label.h"

namespace game::town {

using namespace engine;

void MainEntranceController::viewDidLoad() {
    // A campsite whose Content is 0 gets an empty line.
    const TextId line = fillTitle(view()).Content;
    view().get<Label>("introText").setText(line ? ixo.string(line) : "");
    setVisible(false);
}

void MainEntranceController::startMovie(std::function<void()> done) {
    // Three sums meet at 4.5 seconds: ZOOM + STAY, VEIL and 1 second for the bars, and the title's
    // 1.5 + 2 + 1.
    constexpr double ZOOM = 2.5, STAY = 2, VEIL = 3.5, BARS = 90;
    if (const NodePtr town = arguments(MAIN_ENTRANCE).sceneNode.lock())
        town->run(act::scaleTo(ZOOM, 1));
    after(ZOOM + STAY, [this, done = std::move(done)] {
        callBack(done);
        close();
    });
    view().get("entranceBG").run(act::fadeOut(VEIL));
    view().get("topPanel").run(act::sequence(act::delay(VEIL), act::moveBy(1, {0, BARS})));
    view().get("bottomPanel").run(act::sequence(act::delay(VEIL), act::moveBy(1, {0, -BARS})));
    playTitle(view(), 2, 1);
}

}  // namespace game::town
