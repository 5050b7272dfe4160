#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/anim/FlipBook.h"

namespace game::common {

class GAFSprite;

/// One stretch of a chain: `{{"drop"}, {"dropkeep", true}}`.
struct GAFSequence {
    std::string name;
    bool loop = false;
};

/// The point of an animation's stage that lies on the sprite's position.
enum class GAFOrigin { TOP_LEFT, CENTER, BOTTOM_LEFT, LEFT_CENTER };

/// Which animation a GAFSprite shows, and how.
struct GAFOptions {
    std::string url = {};   ///< the whole path; what ends in "_Add.gaf" is drawn as light
    std::string name = {};  ///< for `getGAF`
    bool autoplay = true;
    bool loop = true;
    bool remove = true;  ///< without loop: at its end all animations of the sprite go
    std::optional<double> fps = {};
    bool reversed = false;
    bool blend = false;  ///< drawn as light, whatever its name
    std::vector<GAFSequence> sequence = {};
    /// With a twin of light, "X_Add/X_Add.gaf" beside "X/X.gaf", whose name ends in "_add".
    bool has_add = false;
    std::optional<int> add_depth = {};  ///< of the twin, where it isn't `depth`
    GAFOrigin origin = GAFOrigin::TOP_LEFT;
    std::optional<engine::Vec2> offset = {};  ///< of the stage's top left corner; beats `origin`
    double scale = 1;
    int depth = 0;
    std::function<void(int frame)> frame_callback = {};
    /// A sequence has ended, and the next one of the chain has begun.
    std::function<void(const std::string& sequence)> event_callback = {};
    std::function<void(GAFSprite& sprite)> complete_callback = {};
    std::function<void()> nextloop_callback = {};
};

/// One animation of a GAFSprite.
class GAFObject : public engine::FlipBook {
public:
    explicit GAFObject(GAFOptions options);

    /// Its callbacks may be replaced at any time.
    GAFOptions info;

    /// Plays the stretches one after the other, and its twin with it.
    void playChain(std::vector<GAFSequence> chain);

private:
    friend class GAFSprite;
    void playLink();
    void sequenceEnded(const std::string& name);

    size_t link_ = 0;
    std::weak_ptr<GAFObject> twin_;
    bool isTwin_ = false;
};

/// Flip-books that belong together: they loop unless told otherwise, may have a twin of light, play
/// chains of sequences, and go when they are over. It is as large as the largest of them.
///
///     GAFSprite::show(*this, {.url = EFFECT_PATH + "Main/GO/GO.gaf"s, .has_add = true});
class GAFSprite : public engine::Node {
public:
    GAFSprite() = default;
    explicit GAFSprite(GAFOptions options) { createGAF(std::move(options)); }
    /// A new sprite in a parent.
    static std::shared_ptr<GAFSprite> show(engine::Node& parent, GAFOptions options,
                                           engine::Vec2 position = {});

    /// Adds an animation.
    GAFObject& createGAF(GAFOptions options);
    /// Null when none has that name; without a name the first one made, also after its removal.
    GAFObject* getGAF(const std::string& name = {}) const;
    /// Stops one animation, or all; they are gone in the next frame, and the sprite stays.
    void removeGAF(GAFObject& object);
    void removeGAF();
    /// Whether any has been removed.
    bool removed() const { return removed_; }

    // Of the first animation; no for one that was removed.
    bool isGafVisible() const;
    bool isGafRunning() const;

    // For all animations.
    void playSequence(const std::vector<GAFSequence>& chain);
    void gotoAndStop(int frame);
    void gotoAndPlay(int frame);
    void pauseGAF();
    void resumeGAF();
    /// From the beginning.
    void startGAF();
    void stopGAF();

    const char* kind() const override { return "gaf"; }

protected:
    /// What plays once ends here, unreported; loops go on when the sprite comes back.
    void left() override;

private:
    GAFObject& applyADD(GAFObject& main);
    void completed(GAFObject& object);
    bool holdsFirst() const;

    std::vector<std::shared_ptr<GAFObject>> objects_;
    std::shared_ptr<GAFObject> first_;
    bool removed_ = false;
};

/// Plays the effect "FOLDER/NAME/NAME.gaf" around the middle of a node.
///
///     playIn(view().get("stage"), "View/Influence", "shilizhan1", {.loop = false});
GAFSprite& playIn(engine::Node& holder, const std::string& folder, const std::string& name,
                  GAFOptions options = {});

}  // namespace game::common
