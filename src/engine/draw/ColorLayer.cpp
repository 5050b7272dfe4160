#include "engine/draw/ColorLayer.h"

namespace engine {

ColorLayer::ColorLayer(Color color, Size size) {
    setColor({color.r, color.g, color.b, 255});
    setOpacity(color.a);
    setSize(size);
}

void ColorLayer::onTouch(TouchHandler handler) {
    handler_ = std::move(handler);
    touch_ = true;
}

void ColorLayer::touched(TouchPhase phase, const Touch& touch) {
    if (const TouchHandler handler = handler_) handler(phase, touch);  // it may set another
}

void ColorLayer::draw(Renderer& renderer, const Look& look) {
    renderer.fill(contentRect(), WHITE, look, blend_);
}

}  // namespace engine
