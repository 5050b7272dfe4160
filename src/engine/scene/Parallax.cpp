/*
 * Each layer carries its own ratio and offset as an attachment, and its position is worked out
 * again whenever the node moves or either value changes.
 */
#include "engine/scene/Parallax.h"

namespace engine {

void Parallax::addLayer(const NodePtr& layer, int z, Vec2 ratio, Vec2 offset) {
    layer->attach<Depth>(ratio, offset);
    add(layer, z);
    place(*layer);
}

void Parallax::setRatio(Node& layer, Vec2 ratio) {
    if (Depth* const depth = layer.attached<Depth>()) depth->ratio = ratio;
    place(layer);
}

void Parallax::setOffset(Node& layer, Vec2 offset) {
    if (Depth* const depth = layer.attached<Depth>()) depth->offset = offset;
    place(layer);
}

void Parallax::moved() {
    for (const NodePtr& child : children()) place(*child);
}

void Parallax::place(Node& layer) {
    // setPosition() takes this node's space, so the target in the parent's space goes through the
    // inverse.
    if (const Depth* const depth = layer.attached<Depth>())
        layer.setPosition(toParent().inverse() * (position() * depth->ratio + depth->offset));
}

}  // namespace engine
