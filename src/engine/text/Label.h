#pragma once

#include "engine/scene/Node.h"
#include "engine/text/TextLine.h"

namespace engine {

/// Shows a text. Its size is right at once, on or off the scene.
class Label : public Node {
public:
    explicit Label(std::string text = {}, TextStyle style = {});

    const std::string& text() const { return text_; }
    void setText(std::string text);

    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);
    /// A font file, with or without its folder; the default font when empty.
    void setFont(std::string font);
    void setFontSize(double size);
    /// Apart from the node's tint.
    void setTextColor(Color color);
    void setOutline(Color color, double width);
    void setShadow(Color color, Vec2 offset, double blur = 0);

    /// Lines break at this width, which is then the label's own; 0 only breaks at "\n".
    void setWrap(double width) { setBox({width, 0}); }
    double wrap() const { return box_.width; }
    /// As setWrap, with a fixed height; 0 leaves it to the text.
    void setBox(Size box);
    /// A text that would run wider gets smaller letters, which stay sharp; 0 lets it run.
    void setRoom(double width);
    /// Where the text stands in the box and its lines to one another: anchor::CENTER …
    void setTextAlign(Vec2 align);
    Vec2 textAlign() const { return align_; }
    void forceSize(Size size) override { setBox(size); }
    /// From line to line; 0 leaves it to the font.
    void setLineHeight(double height);  ///< unused
    /// Leaves out the font's empty margins: a line is then as high as the font size.
    void setTrim(bool trim);

    /// What the text itself takes, in or out of a box.
    Size textSize() const { return textSize_; }
    int lineCount() const { return int(lines_.size()); }
    double lineHeight() const;
    /// Where the next letter would begin, at the lower edge of its line.
    Vec2 endOfText() const;

    const char* kind() const override { return "label"; }
    std::string describe() const override { return text_; }

protected:
    Label(const Label&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new Label(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    void layOut();
    void addLines();

    std::string text_;
    TextStyle style_;
    std::vector<TextLine> lines_;
    Size box_, textSize_;
    double room_ = 0;
    double letters_ = 0;  ///< their size, smaller than the style's where the room is short
    Vec2 align_ = anchor::LEFT_TOP;
    double lineHeight_ = 0;
    bool trim_ = false;
};

}  // namespace engine
