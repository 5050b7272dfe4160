/*
 * Plays an animation frame by frame, reports its progress to callbacks and draws the present
 * frame. advance() adds up the time; each frame that is full goes through leaveFrame(), which
 * moves on, loops or finishes, and enterFrame(), which reports the new one. Callbacks may change
 * the play, so all but onFinished_ go through tell(), whose false makes its callers return at
 * once. jump() underlies every start and raises jumps_, by which such changes are noticed.
 */
#include "engine/anim/FlipBook.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {

// Added-up fractions can end just below 1; without this the frame would last one step too long.
constexpr double TOLERANCE = 1e-6;  // of a frame

}  // namespace

FlipBook::FlipBook(FlipBookAssetPtr asset) : asset_(std::move(asset)) {
    setAnchor(anchor::LEFT_TOP);
    if (asset_) setSize(asset_->size);
    last_ = frameCount();
    setAnimated(true);
}

// Callbacks are not copied, and neither is the progress within the frame: the copy starts its
// present frame afresh.
FlipBook::FlipBook(const FlipBook& other)
    : Node(other),
      asset_(other.asset_),
      fps_(other.fps_),
      blend_(other.blend_),
      first_(other.first_),
      last_(other.last_),
      frame_(other.frame_),
      playing_(other.playing_),
      loop_(other.loop_),
      reversed_(other.reversed_),
      removeWhenFinished_(other.removeWhenFinished_) {
    setAnimated(true);
}

// ---- playing -----------------------------------------------------------------------------------

void FlipBook::jump(int frame) {
    frame_ = std::clamp(frame, 1, frameCount());
    shown_ = 0;
    told_ = false;
    // Keeps advance() from charging the new frame with time that passed before it began.
    startedIn_ = director().frameCount();
    ++jumps_;
}

void FlipBook::playFrames(int first, int last, bool loop) {
    first_ = first;
    last_ = last;
    loop_ = loop;
    playing_ = true;
    jump(begin());
}

void FlipBook::play(bool loop) { playFrames(1, frameCount(), loop); }

void FlipBook::gotoAndPlay(int frame) {
    playing_ = true;
    // In a stretch of 10 to 20, frame 15 keeps it, while 25 widens play to the whole animation.
    if (frame < first_ || frame > last_) leaveSequence();
    jump(frame);
}

void FlipBook::gotoAndStop(int frame) {
    playing_ = false;
    jump(frame);
}

bool FlipBook::playSequence(const std::string& name, bool loop) {
    const auto* sequence = asset_ ? asset_->sequence(name) : nullptr;
    if (!sequence) {
        logOnce("flipbook", "there is no sequence " + name);
        return false;
    }
    playFrames(sequence->first, sequence->last, loop);
    return true;
}

void FlipBook::leaveSequence() {
    first_ = 1;
    last_ = frameCount();
}

int FlipBook::firstFrame(const std::string& sequence) const {
    const auto* found = asset_ ? asset_->sequence(sequence) : nullptr;
    return found ? found->first : 0;
}

int FlipBook::firstFrame(int place) const {
    const bool known = asset_ && place >= 1 && place <= int(asset_->sequences.size());
    return known ? asset_->sequences[size_t(place - 1)].first : 0;
}

/// Calls back; false when the callback started something new, stopped the play or removed the node.
template <class Callback, class... Values>
bool FlipBook::tell(const Callback& callback, const Values&... values) {
    const uint64_t jumps = jumps_;
    callBack(callback, values...);
    return jumps == jumps_ && playing_ && inScene();
}

void FlipBook::advance(double seconds) {
    if (!playing_ || startedIn_ == director().frameCount()) return;
    if (!told_ && !enterFrame()) return;
    // At 30 frames a second, a step of 0.1 seconds adds 3, so the loop passes three frames and
    // reports each. A negative rate counts as 0.
    shown_ += seconds * std::max(0.0, fps());
    while (shown_ >= 1 - TOLERANCE) {
        shown_ = std::max(0.0, shown_ - 1);
        if (!leaveFrame()) return;
    }
}

bool FlipBook::enterFrame() {
    // Set before the callbacks: a jump in one of them clears it again, and setting it afterwards
    // would leave the new frame unreported.
    told_ = true;
    if (!tell(onFrame_, frame_)) return false;
    if (!asset_) return true;
    const auto event = asset_->events.find(frame_);
    return event == asset_->events.end() || tell(onEvent_, std::string(event->second));
}

bool FlipBook::leaveFrame() {
    const FlipBookAssetPtr asset = asset_;  // a callback may be the last to hold it
    if (asset)
        for (const auto& sequence : asset->sequences)
            if (sequence.last == frame_ && !tell(onEvent_, sequence.name)) return false;
    if (frame_ != end()) {
        frame_ += reversed_ ? -1 : 1;
        return enterFrame();
    }
    if (!loop_) {
        finish();
        return false;
    }
    // Told before frame_ goes back, so the callback still finds the last frame played.
    if (!tell(onNextLoop_)) return false;
    frame_ = begin();
    return enterFrame();
}

void FlipBook::finish() {
    playing_ = false;
    // tell() wouldn't do here, as playing_ is already false. The count shows whether the callback
    // started something new; if so, the node isn't removed.
    const uint64_t jumps = jumps_;
    callBack(onFinished_);
    if (removeWhenFinished_ && jumps == jumps_) removeNextFrame();
}

// ---- looks -------------------------------------------------------------------------------------

void FlipBook::draw(Renderer& renderer, const Look& look) {
    if (!asset_) return;
    if (!asset_->cells.empty()) {
        // Frames count from 1, cells from 0. Frames beyond the last cell keep showing it: with 5
        // cells, frame 8 takes cell 4.
        const size_t cell = std::min(size_t(frame_), asset_->cells.size()) - 1;
        return renderer.picture(asset_->cells[cell], contentRect(), look,
                                blend_.value_or(blend::NORMAL));
    }
    for (const FlipBookAsset::Part& part : asset_->parts) {
        if (!part.picture) continue;
        // Between two frames the parts glide on, but not into the next sequence.
        const double now =
            std::clamp(frame_ + (reversed_ ? -shown_ : shown_), double(first_), double(last_));
        const auto one = [now](const Curve<1>& curve, double otherwise) {
            return curve.empty() ? otherwise : curve.at(now)[0];
        };
        const auto two = [now](const Curve<2>& curve, Vec2 otherwise) {
            if (curve.empty()) return otherwise;
            const auto value = curve.at(now);
            return Vec2{value[0], value[1]};
        };
        const Vec2 place = two(part.place, {}), scale = two(part.scale, {1, 1});
        Look own = look;
        own.transform = look.transform * Transform::placed(place, one(part.rotation, 0), scale);
        // The curve gives opacity on a scale to 255, so a value of 51 leaves a fifth.
        own.opacity *= one(part.opacity, 255) / 255;
        const Size size = part.picture.size();
        renderer.picture(part.picture, {-size.width / 2, -size.height / 2, size.width, size.height},
                         own, blend_.value_or(part.additive ? blend::ADDITIVE : blend::NORMAL));
    }
}

}  // namespace engine
