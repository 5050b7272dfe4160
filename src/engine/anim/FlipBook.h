#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/anim/FlipBookAsset.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

/// An effect that plays its frames. The position is the stage's top-left corner: the stage hangs
/// down and to the right. Frames count from 1; 0 also means the first.
///
/// Any callback may jump, play something else or remove the node; the rest of that step is dropped.
class FlipBook : public Node {
public:
    /// By the name "X.gaf"; one that can't be read shows nothing and is finished at once.
    explicit FlipBook(const std::string& file) : FlipBook(FlipBookAsset::get(file)) {}
    explicit FlipBook(FlipBookAssetPtr asset);
    const FlipBookAssetPtr& asset() const { return asset_; }

    // ---- playing -------------------------------------------------------------------------------

    /// Plays the whole animation from the start.
    void play(bool loop = false);
    /// Stops where it is.
    void stop() { playing_ = false; }
    void gotoAndPlay(int frame);
    void gotoAndStop(int frame);
    void setLoop(bool loop) { loop_ = loop; }
    bool isPlaying() const { return playing_; }
    int frame() const { return frame_; }
    int frameCount() const { return asset_ ? asset_->frames : 1; }

    /// Frames per second; without a rate of its own the asset's counts.
    void setFps(std::optional<double> fps) { fps_ = fps; }
    double fps() const { return fps_.value_or(asset_ ? asset_->fps : 30); }
    /// From the last frame to the first.
    void setReversed(bool reversed) { reversed_ = reversed; }

    /// Plays one stretch of frames; false, and nothing changes, when there is none of that name.
    bool playSequence(const std::string& name, bool loop = false);
    /// Play goes on from here through the whole animation.
    void leaveSequence();
    /// The first frame of a sequence, by its name or its place in the file from 1; 0 for none.
    int firstFrame(const std::string& sequence) const;
    int firstFrame(int place) const;

    // ---- callbacks -----------------------------------------------------------------------------

    /// Every frame played, in order, also when one step passes several.
    void onFrame(std::function<void(int frame)> callback) { onFrame_ = std::move(callback); }
    /// A sequence's last frame has been played, or a frame that the file names.
    void onEvent(std::function<void(const std::string& name)> callback) {
        onEvent_ = std::move(callback);
    }
    void onNextLoop(std::function<void()> callback) { onNextLoop_ = std::move(callback); }
    /// A run without loop has ended, and no callback started anything new.
    void onFinished(std::function<void()> callback) { onFinished_ = std::move(callback); }
    /// Otherwise it stays on its last frame.
    void setRemoveWhenFinished(bool remove) { removeWhenFinished_ = remove; }

    // ---- looks ---------------------------------------------------------------------------------

    /// For all parts; without it each has its own.
    void setAdditive(bool additive) {
        blend_ = additive ? std::optional(blend::ADDITIVE) : std::nullopt;
    }
    void setBlend(std::optional<Blend> blend) { blend_ = blend; }

    const char* kind() const override { return "flipbook"; }
    std::string describe() const override { return std::to_string(frame_); }
    void advance(double seconds) override;

protected:
    FlipBook(const FlipBook& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new FlipBook(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    void jump(int frame);
    void playFrames(int first, int last, bool loop);
    int begin() const { return reversed_ ? last_ : first_; }
    int end() const { return reversed_ ? first_ : last_; }
    template <class Callback, class... Values>
    bool tell(const Callback& callback, const Values&... values);
    bool enterFrame();
    bool leaveFrame();
    void finish();

    FlipBookAssetPtr asset_;
    std::optional<double> fps_;
    std::optional<Blend> blend_;
    int first_ = 1, last_ = 1;  ///< the stretch that is played
    int frame_ = 1;
    double shown_ = 0;   ///< how much of the present frame has passed, from 0 to 1
    bool told_ = false;  ///< the present frame was reported
    bool playing_ = false, loop_ = false, reversed_ = false, removeWhenFinished_ = false;
    int64_t startedIn_ = -1;  ///< the engine's frame; it first advances in the next one
    uint64_t jumps_ = 0;
    std::function<void(int)> onFrame_;
    std::function<void(const std::string&)> onEvent_;
    std::function<void()> onNextLoop_, onFinished_;
};

}  // namespace engine
