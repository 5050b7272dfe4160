#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/Renderer.h"
#include "engine/text/Faces.h"

namespace engine {

/// How letters look; lengths in points.
struct TextStyle {
    std::string font =
        {};  ///< a font file, with or without its folder; the default font when empty
    double size = 20;
    Color color = {};
    double outline = 0;  ///< width
    Color outlineColor = BLACK;
    Color shadowColor{0, 0, 0, 0};  ///< no shadow while transparent
    Vec2 shadowOffset = {};
    double shadowBlur = 0;

    bool operator==(const TextStyle&) const = default;
};

/// One line of text in one style, measured at once and drawn at the window's resolution.
class TextLine {
public:
    TextLine(std::string_view text, const TextStyle& style);

    double width() const { return width_; }
    static double width(std::string_view text, const TextStyle& style);
    /// Above and below the line on which the letters stand.
    static faces::Height height(const TextStyle& style);

    /// `start` is where the first letter stands. The style gives the colours and widths; font and
    /// size stay those of the beginning.
    void draw(Renderer& renderer, const Look& look, Vec2 start, const TextStyle& style) const;

private:
    /// The letters of one font file, as pictures: shadow, outline and letters proper.
    struct Part {
        faces::Run run;
        double x;
    };
    struct Mask {
        std::shared_ptr<const Picture> picture;
        int left = 0, base = 0;
    };

    void makeMasks(double scale, const TextStyle& style) const;

    std::vector<Part> parts_;
    double size_, width_ = 0;
    mutable std::vector<Mask> masks_;  ///< three for each part
    mutable double scale_ = 0;         ///< pixels a point in the masks
};

}  // namespace engine
