#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/draw/ColorLayer.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

/// The gallery shows all that the engine can draw, page by page, to be looked at. A page is one
/// function that fills a root of screen size; it registers itself:
///
///     const gallery::Page TEXTS("texts", [](Node& root) { … });
///
///     build/gallery                                  leafs through the pages: left, right
///     build/gallery --page texts --shot FILE.png     saves one, after --frames N (1)
namespace gallery {

using namespace engine;

inline constexpr Color RED{230, 80, 70, 255}, GREEN{90, 210, 110, 255}, BLUE{90, 150, 250, 255},
    GOLD{250, 200, 70, 255};

struct Page {
    using Fill = std::function<void(Node& root)>;
    Page(std::string name, Fill fill);
    static std::vector<Page>& all();

    std::string name;
    Fill fill;
};

/// A small line of text by its top left corner, to name what stands below it.
void caption(Node& root, const std::string& text, double x, double y);
template <class T>
std::shared_ptr<T> put(Node& root, std::shared_ptr<T> node, double x, double y) {
    node->setPosition(x, y);
    root.add(node);
    return node;
}

/// Pictures made in code.
Image image(int width, int height, const std::function<Color(int x, int y)>& colorAt);
Picture picture(int width, int height, const std::function<Color(int x, int y)>& colorAt);
/// A framed plate with round corners, for nine-slices and buttons.
Picture plate(Color color, int size = 30);
/// A ball with light and shade, transparent around it.
Picture ball(Color color, int size = 48);

}  // namespace gallery
