#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/SkeletonAsset.h"
#include "engine/scene/Node.h"

namespace engine {

/// What happens while a skeleton plays. Start comes first; at the end of every run and every loop
/// pass comes Complete; End is the last of an animation, also when it is replaced or cleared.
struct SkeletonEvent {
    enum Kind { Start, Keyed, Complete, End };
    Kind kind;
    int track;
    std::string animation;
    std::string name;  ///< of a keyed event
};

/// A figure of bones and pictures that plays its animations, several at once on numbered tracks: a
/// higher track overrides what it keys. A finished animation holds its last pose.
class Skeleton : public Node {
public:
    /// By the base name of its files; one that can't be read shows nothing.
    explicit Skeleton(const std::string& file) : Skeleton(SkeletonAsset::get(file)) {}
    explicit Skeleton(SkeletonAssetPtr asset);
    const SkeletonAssetPtr& asset() const { return asset_; }

    // ---- playing -------------------------------------------------------------------------------

    /// Starts from the beginning, also when it is the one that plays already.
    void setAnimation(int track, const std::string& name, bool loop);
    /// Starts when the present one completes.
    void queueAnimation(int track, const std::string& name, bool loop);
    /// The pose stays until the next animation or the set-up pose.
    void clearTrack(int track);
    void clearTracks();
    void setToSetupPose();
    /// Cross-fades whenever the second animation follows the first.
    void setMix(const std::string& from, const std::string& to, double seconds);
    /// 0 stops.
    void setTimeScale(double scale) { timeScale_ = scale; }
    double timeScale() const { return timeScale_; }

    double duration(const std::string& name) const;
    /// The name of what plays on a track, or was played to its end there; else empty.
    std::string animation(int track) const;
    double trackTime(int track) const;
    void setTrackTime(int track, double seconds);

    /// One handler for each kind; setting another replaces it. A handler may change or remove
    /// anything; when it starts another animation, the rest of the old one's events are dropped.
    void on(SkeletonEvent::Kind kind, std::function<void(const SkeletonEvent&)> handler);

    // ---- the present pose ----------------------------------------------------------------------

    bool hasBone(std::string_view name) const { return asset_ && asset_->boneNumber(name) >= 0; }
    /// In the skeleton's own space, or in its parent's, with mirroring and scale.
    Vec2 bonePosition(std::string_view name) const;
    Vec2 bonePositionInParent(std::string_view name) const;
    /// Degrees, anticlockwise: negate it for nodes.
    double boneRotation(std::string_view name) const;
    double boneScaleX(std::string_view name) const;
    /// The box around all that shows, in the skeleton's own space.
    Rect poseBox() const;

    // ---- looks ---------------------------------------------------------------------------------

    /// Shows a picture of another atlas in a slot, through all animations; no atlas, or a picture
    /// that is missing, empties the slot.
    void setLook(const std::string& slot, const std::string& atlas, const std::string& picture);
    /// The slot shows its own pictures again.
    void dropLook(const std::string& slot);
    /// For all pictures, whatever their own blending.
    void setBlend(std::optional<Blend> blend) { blend_ = blend; }
    void setDrawBones(bool draw) { drawBones_ = draw; }

    const char* kind() const override { return "skeleton"; }
    std::string describe() const override { return animation(0); }
    void advance(double seconds) override;

protected:
    Skeleton(const Skeleton& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new Skeleton(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    /// An animation and how far it has run.
    struct Run {
        const SkeletonAsset::Animation* animation = nullptr;
        bool loop = false;
        double time = 0;
        void move(double seconds);
    };
    /// What a track plays.
    struct Play {
        uint64_t id = 0;
        std::string name;
        Run run;
        int64_t setIn = 0;  ///< the frame; it first advances in the next one
        bool started = false, ended = false;
        Run before;  ///< fades out during the first `mix` seconds
        double mix = 0, mixed = 0;
        std::deque<std::pair<std::string, bool>> queue;
    };
    struct BonePose {
        Vec2 position;
        double rotation;
        Vec2 scale;
    };
    struct SlotPose {
        int picture;
        std::array<double, 4> color;
    };
    struct Pose {
        std::vector<BonePose> bones;
        std::vector<SlotPose> slots;
    };
    struct WorldBone {
        Transform place;
        double rotation = 0;
        Vec2 scale{1, 1};
    };

    void begin(int track, const std::string& name, bool loop);
    void advanceTrack(int track, double seconds);
    std::vector<SkeletonEvent> moveOn(int track, Play& play, double seconds);
    void endFromOutside(int track);
    void tell(const SkeletonEvent& event);

    static void toSetup(const SkeletonAsset& asset, Pose& pose);
    static void apply(const SkeletonAsset& asset, const Run& run, Pose& pose);
    /// The pose of this moment, worked out when somebody wants to see it.
    const std::vector<WorldBone>& world() const;
    const WorldBone& bone(std::string_view name) const;
    struct Shown {
        Picture picture;  // none for a plain box
        Transform place;
        Size size;
    };
    /// What a slot shows; nothing when it is empty.
    std::optional<Shown> shownIn(size_t number) const;

    SkeletonAssetPtr asset_;
    std::map<int, Play> tracks_;
    std::map<std::pair<std::string, std::string>, double> mixes_;
    std::map<int, Picture> looks_;
    std::function<void(const SkeletonEvent&)> handlers_[4];
    std::optional<Pose> held_;    ///< what a cleared track leaves behind
    std::optional<int> telling_;  ///< the track whose events are being told
    std::optional<Blend> blend_;
    double timeScale_ = 1;
    bool drawBones_ = false;
    mutable Pose pose_;
    mutable std::vector<WorldBone> world_;
    mutable bool posed_ = false;
};

}  // namespace engine
