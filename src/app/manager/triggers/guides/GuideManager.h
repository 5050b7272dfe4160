#pragma once

#include <memory>

#include "app/events/EventManager.h"
#include "app/module/story/guide/GuideLightLayer.h"

namespace game {

class Controller;

/// Moves the one light layer of the tutorial from screen to screen (`ixo.guide`).
class GuideManager {
public:
    GuideManager();
    ~GuideManager();

    /// Puts the layer on a screen and shows a step: a button, a talk or a picture, weak or strong.
    story::GuideLightLayer& nextGuideLayer(story::LightOptions step, Controller& screen);
    /// Empties the layer; it stays on its screen, where that of a strong step takes all touches.
    void clearGuide();
    /// Takes it off its screen.
    void clearGuideLayer();
    void setWeakEnable(bool shown);

    /// Null until the first step has been shown.
    story::GuideLightLayer* current() const { return current_.get(); }

private:
    std::shared_ptr<story::GuideLightLayer> current_;
    ListenerSet listeners_;
};

}  // namespace game
