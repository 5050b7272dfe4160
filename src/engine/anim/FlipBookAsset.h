#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/anim/Curve.h"
#include "engine/draw/Texture.h"
#include "engine/files/SharedAsset.h"

namespace engine {

/// The frames of an effect, from the files X.gaf.json and X.png.
class FlipBookAsset : public SharedAsset<FlipBookAsset> {
public:
    /// By the name "X.gaf", with or without the ending.
    static Ptr read(const std::string& name);

    /// A stretch of frames that can be played by itself.
    struct Sequence {
        std::string name;
        int first = 1;
        int last = 1;
    };
    /// A picture that moves over the stage.
    struct Part {
        Picture picture;
        bool additive = false;
        Curve<2> place, scale;  // over frames; the place from the stage's bottom left
        Curve<1> rotation, opacity;
    };

    Size size;        ///< of the stage
    double fps = 30;  ///< of all that have no rate of their own
    int frames = 1;   ///< their number
    std::vector<Sequence> sequences;
    std::map<int, std::string> events;
    std::vector<Part> parts;
    std::vector<Picture> cells;  ///< in place of parts: one for each frame

    const Sequence* sequence(const std::string& name) const;
};

using FlipBookAssetPtr = FlipBookAsset::Ptr;

}  // namespace engine
