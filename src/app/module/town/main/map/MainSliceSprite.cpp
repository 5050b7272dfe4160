/*
 * Lays the pieces of a picture in a row from left to right and takes their total width and
 * greatest height as its own size.
 */
#include "app/module/town/main/map/MainSliceSprite.h"

#include <algorithm>

#include "app/config/town/MainMap.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Files.h"

namespace game::town {

using namespace engine;

MainSliceSprite::MainSliceSprite(const std::string& name, Source source, double height) {
    const auto exists = [&](const std::string& piece) {
        return source == Source::FRAMES ? pictures::hasFrame(piece) : files::exists(piece);
    };
    double width = 0;
    for (const std::string& piece : slicesOf(name, exists)) {
        const auto sprite = make<Sprite>(piece);
        sprite->setAnchor(anchor::LEFT_BOTTOM);
        sprite->setX(width);
        add(sprite);
        // Each piece starts where the last one ended: widths of 512 and 300 put them at 0 and 512,
        // and make 812 in all.
        width += sprite->width();
        height = std::max(height, sprite->height());
    }
    setSize({width, height});
    setAnchor(anchor::CENTER);
}

}  // namespace game::town
