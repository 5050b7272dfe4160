/*
 * Fills a node's rectangle with the node's own colour and opacity.
 */
#include "engine/draw/ColorLayer.h"

namespace engine {

ColorLayer::ColorLayer(Color color, Size size) {
    // Alpha goes into the opacity alone, so that it isn't applied twice.
    setColor({color.r, color.g, color.b, 255});
    setOpacity(color.a);
    setSize(size);
}

NodePtr ColorLayer::copy() const {
    const auto twin = std::shared_ptr<Node>(new ColorLayer(*this));
    twin->setTouch(false);
    return twin;
}

void ColorLayer::draw(Renderer& renderer, const Look& look) {
    renderer.fill(contentRect(), WHITE, look, blend_);
}

}  // namespace engine
