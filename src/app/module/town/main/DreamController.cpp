/*
 * Plays the opening film on a phone, or shows two text nodes for a second elsewhere, and then
 * loads the town. Both ways end in goToTown; the film gets there through playover, called by its
 * end or by the skip button.
 */
#include "app/module/town/main/DreamController.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/LayerManager.h"
#include "app/manager/SceneManager.h"
#include "app/services/town/MainService.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Video.h"

namespace game::town {

namespace {

void goToTown() {
    ixo.ms->setChapter();
    preloadMain();
}

}  // namespace

void DreamController::viewDidLoad() {
    ixo.audio->setMusicVolume(0);
    view().click("skipButton", [this] { playover(); });
    const std::string system = engine::platform::name();
    if (system == "ios" || system == "android") return playFilm();
    view().get("Text").setVisible(true);
    view().get("night").setVisible(true);
    once(1, goToTown);
}

void DreamController::onEnter() { ixo.layers->lockUI("dream"); }

void DreamController::onExit() { ixo.layers->unlockUI("dream"); }

/// A film that is missing or can't be played is over at once.
void DreamController::playFilm() {
    video_ = engine::make<engine::Video>(std::string(VIDEO_PATH) + "dream.mp4");
    // Set before play, so that a film that ends at once is still noticed.
    video_->onCompleted([this] { playover(); });
    add(video_, -1);
    video_->play();
}

void DreamController::playover() {
    view().get("skipButton").setVisible(false);
    video_->stop();
    // The film's own callback may be running here, so the film is removed only in the next frame.
    nextFrame("over", [this] {
        video_->remove();
        goToTown();
    });
}

}  // namespace game::town
