/*
 * Breaks a text into lines, shrinks it if it must fit a width, and draws it aligned in its box.
 * Setters that affect measures run `layOut`, which leaves `letters_`, `lines_` and `textSize_`
 * ready for `draw`. Color and alignment are only stored, since `draw` reads them afresh.
 */
#include "engine/text/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/text/LineBreaks.h"

namespace engine {

namespace {
/// Of a trimmed line: capitals and most Chinese characters end there.
constexpr double TRIMMED_ASCENT = 0.86;
}  // namespace

Label::Label(std::string text, TextStyle style) : text_(std::move(text)), style_(std::move(style)) {
    setAnchor(anchor::CENTER);
    layOut();
}

void Label::setText(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    layOut();
}

void Label::setStyle(TextStyle style) {
    style_ = std::move(style);
    layOut();
}

void Label::setFont(std::string font) {
    style_.font = std::move(font);
    layOut();
}

void Label::setFontSize(double size) {
    style_.size = size;
    layOut();
}

void Label::setTextColor(Color color) { style_.color = color; }

void Label::setOutline(Color color, double width) {
    style_.outlineColor = color;
    style_.outline = width;
    layOut();
}

void Label::setShadow(Color color, Vec2 offset, double blur) {
    style_.shadowColor = color;
    style_.shadowOffset = offset;
    style_.shadowBlur = blur;
    layOut();
}

void Label::setBox(Size box) {
    box_ = box;
    layOut();
}

void Label::setRoom(double width) {
    if (width == room_) return;
    room_ = width;
    layOut();
}

void Label::setTextAlign(Vec2 align) { align_ = align; }

void Label::setLineHeight(double height) {
    lineHeight_ = height;
    layOut();
}

void Label::setTrim(bool trim) {
    trim_ = trim;
    layOut();
}

// Goes by the size in the style, not by `letters_`, so a text that was shrunk to its room keeps
// the line height of the full size.
double Label::lineHeight() const {
    if (lineHeight_ > 0) return lineHeight_;
    const faces::Height height = TextLine::height(style_);
    return trim_ ? style_.size : height.ascent + height.descent;
}

// Needs at least one line. In a box 200 wide, a last line of 80 with `align_.x` 0.5 starts at 60
// and ends at 140; y is the lower edge of the text block.
Vec2 Label::endOfText() const {
    const double last = lines_.back().width();
    return {(size().width - last) * align_.x + last, (size().height - textSize_.height) * align_.y};
}

void Label::layOut() {
    constexpr double STEP = 0.5;  // so that a screen needs few sizes of a font
    letters_ = style_.size;
    addLines();
    if (room_ > 0 && textSize_.width > room_) {
        // Rounds down to a step: size 20 with a text 300 wide and a room of 200 gives 13.33, so
        // 13. It never goes below 0.5, even if the text is still too wide.
        letters_ = std::max(std::floor(letters_ * room_ / textSize_.width / STEP), 1.0) * STEP;
        addLines();
    }
    // Comes after the last `addLines`, as smaller letters may break into fewer lines.
    textSize_.height = lineHeight() * double(lines_.size());
    // A box side of 0 follows the text.
    setSize({box_.width > 0 ? box_.width : textSize_.width,
             box_.height > 0 ? box_.height : textSize_.height});
}

// Sets only the width of `textSize_`; `layOut` adds the height.
void Label::addLines() {
    lines_.clear();
    TextStyle style = style_;
    style.size = letters_;
    const auto measure = [&](std::string_view part) { return TextLine::width(part, style); };
    for (const std::string_view line : lineBreaks::lines(text_, box_.width, measure))
        lines_.emplace_back(line, style);
    textSize_.width = 0;
    for (const TextLine& line : lines_) textSize_.width = std::max(textSize_.width, line.width());
}

void Label::draw(Renderer& renderer, const Look& look) {
    const faces::Height font = faces::height(style_.font);  // for letters of size 1
    const double height = lineHeight();
    // A line's letters stand in its middle, whatever its height.
    const double ascent =
        trim_ ? TRIMMED_ASCENT * letters_ + (height - letters_) / 2
              : font.ascent * letters_ + (height - (font.ascent + font.descent) * letters_) / 2;
    // y runs upward, so this starts at the top line. With a node 100 high, a text of 40 and
    // `align_.y` 0.5, the text's upper edge is at 70, and the first base lies `ascent` below it.
    double base = textSize_.height + (size().height - textSize_.height) * align_.y - ascent;
    for (const TextLine& line : lines_) {
        line.draw(renderer, look, {(size().width - line.width()) * align_.x, base}, style_);
        base -= height;
    }
}

}  // namespace engine
