/*
 * Reads a bitmap font and sets a line of text in it, in one of two ways. `read` fills the glyphs
 * if the file has them, else only the style. `layOut` goes by whether the glyph map is empty and
 * fills either `letters_` or `line_`, which `draw` then puts out. A new font or text is laid out
 * at once.
 */
#include "engine/text/BitmapFont.h"

#include "engine/base/Utf8.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Entry.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

void readStyle(const Entry& file, TextStyle& style) {
    style.font = file["font"].text();
    style.size = file["size"].number(style.size);
    style.color = file["color"].color();
    const Entry outline = file["outline"];
    if (!outline.given()) return;
    style.outlineColor = outline.at(0).color(BLACK);
    style.outline = outline.at(1).number(1);
}

void readGlyphs(const Entry& file, const std::string& name, BitmapFont& font) {
    // Without an `image` entry, "digits.fnt" takes its picture from "digits.png".
    const Entry image = file["image"];
    const Picture sheet = pictures::find(image.given() ? files::beside(name, image.text())
                                                       : name.substr(0, name.rfind('.')) + ".png");
    file["glyphs"].members([&](const std::string& letter, const Entry& entry) {
        if (entry.size() != 7) entry.fail("[x, y, w, h, dx, dy, advance] is expected");
        const auto value = [&](size_t place) { return entry.at(place).number(0); };
        const Rect region{value(0), value(1), value(2), value(3)};
        if (letter.empty() || region.width < 0 || region.height < 0) entry.fail("no such glyph");
        // A glyph without an area, such as a blank, or without a sheet still gets its advance, so
        // the text keeps its width.
        const bool drawn = sheet && region.width > 0 && region.height > 0;
        // Only the first character of the key counts.
        font.glyphs[utf8At(letter, 0).code] = {
            drawn ? Picture{sheet.texture, region.cut(sheet.region)} : Picture(),
            {value(4), value(5)},
            value(6)};
        // The lowest edge of any glyph, measured from the top of the line: a height of 20 with dy
        // 4 needs 24. A `lineHeight` in the file overrides the result.
        font.lineHeight = std::max(font.lineHeight, region.height + value(5));
    });
    font.lineHeight = file["lineHeight"].number(font.lineHeight);
}

}  // namespace

BitmapFont::Ptr BitmapFont::read(const std::string& file) {
    const auto font = std::make_shared<BitmapFont>();
    const bool good = readEntries(file, [&](const Entry& entry) {
        if (entry["glyphs"].given())
            readGlyphs(entry, file, *font);
        else
            readStyle(entry, font->style);
    });
    return good ? font : nullptr;
}

BitmapText::BitmapText(const std::string& file, std::string text) : text_(std::move(text)) {
    setAnchor(anchor::CENTER);
    setFont(file);
}

void BitmapText::setFont(const std::string& file) {
    font_ = BitmapFont::get(file);
    layOut();
}

void BitmapText::setText(std::string text) {
    text_ = std::move(text);
    layOut();
}

void BitmapText::layOut() {
    letters_.clear();
    line_.reset();
    // Without a font nothing is drawn, but the node keeps its former size.
    if (!font_) return;
    if (font_->glyphs.empty()) {
        line_.emplace(text_, font_->style);
        const faces::Height height = TextLine::height(font_->style);
        return setSize({line_->width(), height.ascent + height.descent});
    }
    double x = 0;
    for (size_t place = 0; place < text_.size();) {
        const Utf8Char character = utf8At(text_, place);
        place += character.length;
        const auto glyph = font_->glyphs.find(character.code);
        // A character that the font lacks takes no room at all.
        if (glyph == font_->glyphs.end()) continue;
        const auto& [picture, offset, advance] = glyph->second;
        const Size size = picture.size();
        // Offsets run down from the top of the line, places up from the node's lower edge. With a
        // line height of 30, dy 4 and a height of 20, the top is at 26 and the lower edge at 6.
        const double top = font_->lineHeight - offset.y;
        if (picture)
            letters_.push_back(
                {picture, {x + offset.x, top - size.height, size.width, size.height}});
        x += advance;
    }
    setSize({x, font_->lineHeight});
}

void BitmapText::draw(Renderer& renderer, const Look& look) {
    for (const Letter& letter : letters_) renderer.picture(letter.picture, letter.place, look);
    // The line stands higher by the descent, so that letters reaching below it stay inside the
    // node.
    if (line_)
        line_->draw(renderer, look, {0, TextLine::height(font_->style).descent}, font_->style);
}

}  // namespace engine
