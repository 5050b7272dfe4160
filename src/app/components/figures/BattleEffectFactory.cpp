/*
 * Builds a node for an effect spec and hides a flip-book, a skeleton or a particle system behind
 * the same start and stop calls. createEffect picks the class by type, starts it and puts it below
 * the root. replay keeps loop and speed for the next time and starts the player. When a run
 * without loop is over, the player calls finished, which rewinds, may schedule the removal, and
 * then turns to the callback.
 */
#include "app/components/figures/BattleEffectFactory.h"

#include <cmath>
#include <stdexcept>

#include "app/extension/AssetCache.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Skeleton.h"
#include "engine/base/Errors.h"

namespace game {

using namespace engine;

EffectNode::EffectNode(const EffectSpec& spec)
    : loop_(spec.loop), autoRem_(spec.autoRem), callBack_(spec.callBack) {}

void EffectNode::replay() { replay(loop_, timeScale_); }

void EffectNode::replay(bool loop, double timeScale) {
    loop_ = loop;
    timeScale_ = timeScale;
    setVisible(true);
    // Undoes an earlier pauseTree, so a held effect runs again.
    resumeTree();
    startPlayer(loop, timeScale);
}

void EffectNode::rewind() {
    setVisible(false);
    stopPlayer();
}

// Only the sign changes: a scale of 1.5 or -1.5 becomes -1.5 when scaleOf gives -1, so mirroring
// twice to one side does no harm.
void EffectNode::mirror(Facing flip) { setScaleX(std::copysign(scaleX(), scaleOf(flip))); }

void EffectNode::finished() {
    const NodePtr self = shared_from_this();  // the callback may remove it
    // Comes before the callback, so that a replay from inside it isn't hidden and stopped again.
    rewind();
    if (autoRem_) removeNextFrame();
    callBack(callBack_);
}

// ---- the three types ---------------------------------------------------------------------------

namespace {

using BattleEffectFactory::effectFile;

class FlipBookEffect : public EffectNode {
public:
    explicit FlipBookEffect(const EffectSpec& spec)
        : EffectNode(spec), book_(make<FlipBook>(ex::gafAssets().cache(effectFile(spec)))) {
        book_->setAdditive(ex::isLight(effectFile(spec)));
        book_->onFinished([this] { finished(); });
        // The rate before any replay changes it. startPlayer multiplies from here, so two replays
        // at speed 2 give twice the rate, not four times.
        ownFps_ = book_->fps();
        add(book_);
        setScale(scaleOf(spec.flip) * spec.zoom, spec.zoom);
    }

private:
    void startPlayer(bool loop, double timeScale) override {
        book_->setFps(ownFps_ * timeScale);
        book_->play(loop);
    }
    void stopPlayer() override { book_->gotoAndStop(1); }

    std::shared_ptr<FlipBook> book_;
    double ownFps_ = 0;
};

class SkeletonEffect : public EffectNode {
public:
    explicit SkeletonEffect(const EffectSpec& spec)
        : EffectNode(spec), skeleton_(make<Skeleton>(effectFile(spec))), animation_(spec.anim) {
        skeleton_->on(SkeletonEvent::Complete, [this](const SkeletonEvent&) {
            // The end of a round within a loop is no end of the effect.
            if (!looping_) finished();
        });
        add(skeleton_);
    }

private:
    void startPlayer(bool loop, double timeScale) override {
        looping_ = loop;
        skeleton_->setTimeScale(timeScale);
        skeleton_->setAnimation(0, animation_, loop);
    }
    // Holds the pose; the next startPlayer sets both speed and animation anew.
    void stopPlayer() override { skeleton_->setTimeScale(0); }

    std::shared_ptr<Skeleton> skeleton_;
    std::string animation_;
    bool looping_ = false;
};

class ParticleEffect : public EffectNode {
public:
    explicit ParticleEffect(const EffectSpec& spec) : EffectNode(spec) {
        ParticleStyle style = ParticleStyle::read(effectFile(spec));
        style.movement = ParticleStyle::Movement::Grouped;
        style.source.value = spec.pos;
        particles_ = make<Particles>(std::move(style));
        particles_->setScaleX(-1);
        add(particles_);
        setScaleX(scaleOf(spec.flip));
    }

private:
    // The time scale has no influence on particles, though replay still remembers it.
    void startPlayer(bool loop, double /*timeScale*/) override {
        looping_ = loop;
        particles_->reset();
        setAnimated(true);
    }
    void stopPlayer() override {
        particles_->reset();
        // reset sets emission going again, which the loop in advance relies on, so the stop has to
        // follow it.
        particles_->stopEmission();
        setAnimated(false);
    }
    void advance(double /*seconds*/) override {
        // A run is over when nothing is emitted any more and the last particle is gone, not as
        // soon as emission ends.
        if (particles_->emitting() || particles_->count() > 0) return;
        looping_ ? particles_->reset() : finished();
    }

    std::shared_ptr<Particles> particles_;
    bool looping_ = false;
};

[[noreturn]] void refuse(EffectType type) {
    throw std::invalid_argument("error effectType:" + std::to_string(int(type)));
}

std::shared_ptr<EffectNode> effectOf(const EffectSpec& spec) {
    switch (spec.type) {
        case EffectType::FLIP_BOOK:
            return make<FlipBookEffect>(spec);
        case EffectType::SKELETON:
            return make<SkeletonEffect>(spec);
        case EffectType::PARTICLES:
            return make<ParticleEffect>(spec);
        default:
            refuse(spec.type);
    }
}

}  // namespace

// ---- the factory -------------------------------------------------------------------------------

std::shared_ptr<EffectNode> BattleEffectFactory::createEffect(Node& root, const EffectSpec& spec) {
    // A type that is none of the three throws here, before the root has changed.
    const auto effect = effectOf(spec);
    effect->replay();
    // replay has just made it visible, so hiding has to come after it.
    effect->setVisible(!spec.hide);
    effect->setPosition(spec.pos);
    root.add(effect, spec.zOrder);
    return effect;
}

void BattleEffectFactory::removeEffect(const EffectSpec& spec) {
    ex::gafAssets().uncache(effectFile(spec));
}

// File "flash" with index 2 gives path + "flash/flash2.gaf" as a flip-book and the same with
// ".plist" as particles; a skeleton's name stays without an ending.
std::string BattleEffectFactory::effectFile(const EffectSpec& spec) {
    const std::string stem = spec.path + spec.file.text + "/" + spec.file.text + spec.index.text;
    switch (spec.type) {
        case EffectType::FLIP_BOOK:
            return stem + ".gaf";
        case EffectType::SKELETON:
            return stem;
        case EffectType::PARTICLES:
            return stem + ".plist";
        default:
            refuse(spec.type);
    }
}

}  // namespace game
