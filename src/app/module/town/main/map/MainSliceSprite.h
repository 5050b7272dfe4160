#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace game::town {

/// A wide picture from its pieces (`slicesOf`) side by side. Its position is its centre.
class MainSliceSprite : public engine::Node {
public:
    enum class Source { FRAMES, FILES };
    /// The pieces stand on its lower edge; it is at least `height` high.
    MainSliceSprite(const std::string& name, Source source, double height = 0);

    const char* kind() const override { return "slices"; }
};

}  // namespace game::town
