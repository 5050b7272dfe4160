#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/anim/Curve.h"
#include "engine/draw/Renderer.h"
#include "engine/files/SharedAsset.h"

namespace engine {

/// A picture with named parts: what a figure wears and is made of.
class Atlas : public SharedAsset<Atlas> {
public:
    /// By the name of its file, with or without ".atlas".
    static Ptr read(const std::string& name);
    /// Nothing when there is no such part.
    Picture find(const std::string& part) const;

private:
    TexturePtr texture_;
    std::unordered_map<std::string, Rect> regions_;
};

/// The bones, pictures and movements of a figure, from the files X.json and X.atlas. Figures that
/// look and move alike share one.
class SkeletonAsset : public SharedAsset<SkeletonAsset> {
public:
    /// By the base name X.
    static Ptr read(const std::string& name);

    struct Bone {
        std::string name;
        int parent = -1;  // stands before its children in the list
        Vec2 position;
        double rotation = 0;  // degrees, anticlockwise
        Vec2 scale{1, 1};
    };
    struct Slot {
        std::string name;
        int bone = 0;
        int picture = -1;  // in `pictures`; -1 for none
        std::optional<Size> size;
        bool box = false;  // a plain box in the slot's colour
        Vec2 position;
        double rotation = 0;
        Color color;
        Blend blend;
    };
    struct BoneKeys {
        int bone;
        Curve<1> rotate;
        Curve<2> move, scale;
    };
    struct SlotKeys {
        int slot;
        std::vector<std::pair<double, int>> pictures;  // from this time on; -1 for none
        Curve<4> color;
    };
    struct Animation {
        std::string name;
        double length = 0;
        std::vector<std::pair<double, std::string>> events;  // in order of time
        std::vector<BoneKeys> bones;
        std::vector<SlotKeys> slots;
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;  // in drawing order
    std::vector<Picture> pictures;
    std::unordered_map<std::string, Animation> animations;

    const Animation* animation(const std::string& name) const;
    /// The place of a bone or slot in its list, or -1.
    int boneNumber(std::string_view name) const;
    int slotNumber(std::string_view name) const;
};

using SkeletonAssetPtr = SkeletonAsset::Ptr;

}  // namespace engine
