#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/files/SharedAsset.h"
#include "engine/scene/Node.h"
#include "engine/text/TextLine.h"

namespace engine {

/// Letters and digits as small pictures, from the file "X.fnt". The file may name a font and a
/// style in place of pictures.
struct BitmapFont : SharedAsset<BitmapFont> {
    struct Glyph {
        Picture picture;
        Vec2 offset;  ///< of its top left corner from the pen at the top of the line, y down
        double advance = 0;
    };
    std::map<char32_t, Glyph> glyphs;
    double lineHeight = 0;
    TextStyle style;  ///< for a file without pictures

    static Ptr read(const std::string& file);
};
using BitmapFontPtr = BitmapFont::Ptr;

/// A line of text in the letters of a bitmap font.
class BitmapText : public Node {
public:
    explicit BitmapText(const std::string& file, std::string text = {});

    void setFont(const std::string& file);
    const std::string& text() const { return text_; }
    void setText(std::string text);

    const char* kind() const override { return "bitmap text"; }
    std::string describe() const override { return text_; }

protected:
    BitmapText(const BitmapText&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new BitmapText(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    struct Letter {
        Picture picture;
        Rect place;
    };
    void layOut();

    BitmapFontPtr font_;
    std::string text_;
    std::vector<Letter> letters_;
    std::optional<TextLine> line_;  ///< with a font that has no pictures
};

}  // namespace engine
