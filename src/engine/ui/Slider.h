#pragma once

#include "engine/draw/Sprite.h"

namespace engine {

/// A thumb on a track, dragged from 0 to 100 percent. The own picture is the track; it is as long
/// as the node and keeps its height.
class Slider : public Sprite {
public:
    Slider();

    /// Laid over the track from its start to the thumb.
    void setFillPicture(Picture picture) { fill_ = std::move(picture); }
    void setThumb(Picture picture);
    /// Without pictures of their own, both states show the normal thumb.
    void setPressedThumb(Picture picture) { pressedThumb_ = std::move(picture); }
    void setDisabledThumb(Picture picture) { disabledThumb_ = std::move(picture); }

    double percent() const { return percent_; }
    /// Calls nobody; only the player's hand does.
    void setPercent(double percent) { percent_ = std::clamp(percent, 0.0, 100.0); }
    void onDragged(std::function<void(double percent)> callback) { dragged_ = std::move(callback); }

    const char* kind() const override { return "slider"; }
    Size naturalSize() const override;
    void touched(TouchPhase phase, const Touch& touch) override;

protected:
    Slider(const Slider& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new Slider(*this)); }
    void draw(Renderer& renderer, const Look& look) override;
    bool dimmed() const override { return !bright() && !disabledThumb_; }

private:
    const Picture& thumb() const;
    double trackHeight(const Picture& track) const {
        return std::min(height(), track.size().height);
    }

    Picture fill_, thumb_, pressedThumb_, disabledThumb_;
    std::function<void(double)> dragged_;
    double percent_ = 0;
    bool held_ = false;
};

}  // namespace engine
