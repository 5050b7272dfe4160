/*
 * Shows the campsite's text and title, plays the narration, and covers the change to the town with
 * a dark mask. The calls come in the order playStory, fadeInStory, fadeOutStory.
 */
#include "app/module/town/main/MainStoryController.h"

#include "app/Registry.h"
#include "app/config/town/Camp.h"
#include "app/manager/IxoAudio.h"
#include "app/module/town/main/CampsiteTitle.h"
#include "engine/text/Label.h"

namespace game::town {

using namespace engine;

void MainStoryController::viewDidLoad() {
    view().get<Label>("printText").setText(ixo.string(fillTitle(view()).Des));
}

void MainStoryController::playStory(std::function<void()> skipped) {
    view().click("skipButton", std::move(skipped));
    after(1, [] { ixo.audio->playCampsiteStory(); });
    playTitle(view(), 5, 0.5);
}

// The button goes first, so that a late tap can't end the story again during the 2 seconds to
// black.
void MainStoryController::fadeInStory(std::function<void()> black) {
    view().get("skipButton").setVisible(false);
    const auto hideCard = [this] {
        for (const char* part : {"topPanel", "bottomPanel", "title"})
            view().get(part).setVisible(false);
    };
    view()
        .get("maskPanel")
        .run(act::sequence(act::delay(1), act::fadeIn(1), act::call(hideCard),
                           act::call(std::move(black))));
}

void MainStoryController::fadeOutStory() {
    ixo.audio->stopCampsiteStory();
    // The card closes only when the mask has faded, 0.5 seconds later.
    view().get("maskPanel").run(act::sequence(act::fadeOut(0.5), act::call([this] { close(); })));
}

}  // namespace game::town
