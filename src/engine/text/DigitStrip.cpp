/*
 * Cuts a cell out of the strip for each character at the time of drawing. Layout only sets the
 * size, one cell per character, whether or not the strip has it.
 */
#include "engine/text/DigitStrip.h"

#include "engine/base/Utf8.h"

namespace engine {

DigitStrip::DigitStrip(Picture strip, Size cell, char first) {
    setAnchor(anchor::CENTER);
    setStrip(std::move(strip), cell, first);
}

void DigitStrip::setStrip(Picture strip, Size cell, char first) {
    strip_ = std::move(strip);
    cell_ = cell;
    first_ = first;
    layOut();
}

void DigitStrip::setText(std::string text) {
    text_ = std::move(text);
    layOut();
}

void DigitStrip::layOut() { setSize({cell_.width * double(utf8Length(text_)), cell_.height}); }

void DigitStrip::draw(Renderer& renderer, const Look& look) {
    if (!strip_ || cell_.width <= 0 || cell_.height <= 0) return;
    // Only whole cells count. A cell larger than the strip makes `cells` 0, and the range test
    // below then also keeps `% columns` from dividing by zero.
    const int columns = int(strip_.region.width / cell_.width);
    const int cells = columns * int(strip_.region.height / cell_.height);
    double x = 0;
    for (size_t place = 0; place < text_.size();) {
        const Utf8Char character = utf8At(text_, place);
        // From '0', the character ';' is cell 11; with 4 columns it lies in column 3 of row 2,
        // both counted from 0.
        const int cell = int(character.code) - first_;
        if (cell >= 0 && cell < cells) {
            const Rect region{strip_.region.x + cell % columns * cell_.width,
                              strip_.region.y + cell / columns * cell_.height, cell_.width,
                              cell_.height};
            renderer.picture({strip_.texture, region}, {x, 0, cell_.width, cell_.height}, look,
                             blend_);
        }
        x += cell_.width;
        place += character.length;
    }
}

}  // namespace engine
