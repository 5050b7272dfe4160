#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Scenery in depth: when the node moves, each layer goes along by its own ratio. With the node at
/// p a layer stands at p x ratio + offset in the space of the node's parent: far things have a
/// ratio near 0, and 1 moves with the node.
class Parallax : public Node {
public:
    void addLayer(const NodePtr& layer, int z, Vec2 ratio, Vec2 offset = {});
    void setRatio(Node& layer, Vec2 ratio);    ///< unused
    void setOffset(Node& layer, Vec2 offset);  ///< unused

    const char* kind() const override { return "parallax"; }

protected:
    NodePtr copy() const override { return std::shared_ptr<Node>(new Parallax(*this)); }
    void moved() override;

private:
    /// Hangs on each layer.
    struct Depth {
        Vec2 ratio, offset;
    };
    void place(Node& layer);
};

}  // namespace engine
