/*
 * Wraps the sprite's drawing in a clip and paints the plain colour beneath the picture, laying its
 * content out again after each resize.
 */
#include "engine/ui/Panel.h"

#include "engine/layout/LayoutRules.h"

namespace engine {

Panel::Panel(Size size) {
    setAnchor(anchor::LEFT_BOTTOM);
    setSize(size);
}

void Panel::resized() { layOut(*this); }

void Panel::visit(Renderer& renderer, const Look& parent) {
    if (!clip_ || !visible()) return Sprite::visit(renderer, parent);
    // An invisible panel has returned above, and each push here has its pop below.
    renderer.pushClip(contentRect(), parent.transform * toParent());
    Sprite::visit(renderer, parent);
    renderer.popClip();
}

void Panel::draw(Renderer& renderer, const Look& look) {
    if (fill_.a) renderer.fill(contentRect(), fill_, look, {});
    if (picture()) Sprite::draw(renderer, look);
}

}  // namespace engine
