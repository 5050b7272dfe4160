#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// The frame loop with its one running scene and the overlay above it.
///
/// A frame runs in this order: window events, finished background work, real-clock timers, actions,
/// animations, per-frame callbacks and timers; then removed nodes are freed and the picture drawn.
class Director {
public:
    /// The visible area in points, constant after the start: see ScreenSize.h.
    Size screen() const { return screen_; }
    Vec2 centre() const { return {screen_.width / 2, screen_.height / 2}; }
    /// Sets the area from the window's pixels, before any node exists.
    void fitScreen(int windowWidth, int windowHeight);

    const NodePtr& scene() const { return scene_; }
    const std::string& sceneName() const { return sceneName_; }
    /// Takes effect at once: the old tree gets its exit notices, then the new one enters.
    void replaceScene(const NodePtr& root, std::string name = {});
    /// Hidden, a scene is not drawn and takes no touches; everything else goes on.
    void showScene(bool shown) { sceneShown_ = shown; }
    bool sceneShown() const { return sceneShown_; }
    /// Drawn above whatever scene runs; it survives scene changes without notices.
    Node& overlay();

    double timeScale() const { return timeScale_; }
    void setTimeScale(double scale) { timeScale_ = scale; }

    /// Runs until `quit`, 60 frames a second or as many as come.
    void run(bool paced = true);
    void quit() { quitting_ = true; }
    bool quitting() const { return quitting_; }
    /// Runs n frames without waiting, all clocks moving by FRAME each: for tests.
    void step(int frames = 1);
    /// Steps until the condition holds; false when it still doesn't after n frames.
    bool stepUntil(const std::function<bool()>& condition, int frames = 600);
    /// The number of the frame that runs, or ran last.
    int64_t frameCount() const { return frame_; }
    /// How long the last frame's work took, in real seconds.
    double frameSeconds() const { return frameSeconds_; }

    /// The window hooks itself in here; without one the engine runs unseen.
    std::function<void()> pollEvents;
    std::function<void()> drawFrame;

    /// The app went to the background, or came back: it is silent while it is away.
    void setActive(bool active);

    /// Keeps a node alive to the end of the frame, since one of its callbacks may be running.
    void keepForFrame(NodePtr node) { kept_.push_back(std::move(node)); }
    /// Forgets scene, overlay, timers and background work.
    void reset();

private:
    Director();
    friend Director& director();
    void frame();

    Size screen_{1136, 640};
    NodePtr scene_, overlay_;
    std::string sceneName_;
    std::vector<NodePtr> kept_;
    double timeScale_ = 1, frameSeconds_ = 0;
    int64_t frame_ = 0;
    bool sceneShown_ = true, quitting_ = false;
};

Director& director();

}  // namespace engine
