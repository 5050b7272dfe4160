#pragma once

#include <functional>

#include "app/extension/mvc/Controller.h"

namespace game::town {

/// The card that tells a campsite's story while the camera wanders over it.
class MainStoryController : public Controller {
public:
    /// Title and narration. The skip button calls back.
    void playStory(std::function<void()> skipped);
    /// The skip button goes, and the screen darkens; calls back when it is black.
    void fadeInStory(std::function<void()> black);
    /// The darkness lifts, and the card closes.
    void fadeOutStory();

private:
    void viewDidLoad() override;
};

}  // namespace game::town
