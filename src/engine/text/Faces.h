#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Texture.h"

/// The font files: which of them has a character, how wide a text runs, and how it looks. Labels
/// and everything else that shows text stand on `TextLine`.
namespace engine::faces {

struct Face;

/// A part of a text that one face can show.
struct Run {
    const Face* face = nullptr;
    std::string text;
};

/// Cuts a line of text by face: the named font, else the default ones for Latin, Thai and Chinese.
std::vector<Run> runs(std::string_view font, std::string_view text);

/// Above and below the line on which the letters stand, for a font of size 1.
struct Height {
    double ascent = 1, descent = 0;
};
Height height(std::string_view font);

/// For a font of size 1.
double width(const Run& run);
/// The same for a text, whatever faces it needs; remembered, since layouts ask again and again.
double width(std::string_view font, std::string_view text);

/// White letters, premultiplied. The start of the writing line lies `left` pixels from the left and
/// `base` pixels above the lower edge.
struct Letters {
    Image image;
    int left = 0, base = 0;
};
/// Size, outline and blur in pixels; with an outline the letters are that much fatter.
Letters draw(const Run& run, double size, int outline, int blur);

}  // namespace engine::faces
