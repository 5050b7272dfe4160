#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/text/TextLine.h"

namespace engine {

/// A row of texts in several styles and of nodes between them (icons, buttons, animations), on one
/// line or wrapped. Its size is right at once. Letters of all sizes stand on one line, and nodes on
/// the lower edge of it.
class RichText : public Node {
public:
    /// The style is that of the texts that bring none of their own.
    explicit RichText(TextStyle style = {});

    /// A text, or a node, which takes the room of its content at its scale.
    struct Element {
        std::string text = {};
        std::optional<TextStyle> style = {};
        NodePtr node = {};
        int tag = 0;
    };
    void append(Element element) { insert(elements_.size(), std::move(element)); }
    /// Quicker than one by one, since lines are broken once.
    void appendAll(std::vector<Element> elements);
    void insert(size_t place, Element element);
    void removeElement(size_t place);  ///< unused
    void clear();
    const std::vector<Element>& elements() const { return elements_; }

    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);  ///< unused
    void setFont(std::string font);
    void setFontSize(double size);
    void setTextColor(Color color);
    void setShadow(Color color, Vec2 offset, double blur = 0);
    /// Around all texts; width 0 leaves each its own.
    void setOutline(Color color, double width);

    /// Lines break at this width, which is then the node's own; 0 keeps all on one line but for
    /// "\n".
    void setWrap(double width) { setBox({width, 0}); }
    /// As setWrap, with a fixed height; 0 leaves it to the text.
    void setBox(Size box);
    void forceSize(Size size) override { setBox(size); }
    /// Where the lines stand in the box and to one another: anchor::CENTER …
    void setTextAlign(Vec2 align);
    Vec2 textAlign() const { return align_; }
    /// Between the lines.
    void setLineSpacing(double spacing);

    /// What the elements themselves take, in or out of a box.
    Size textSize() const { return textSize_; }
    int lineCount() const { return int(lines_.size()); }
    /// To be called when a node among the elements has changed its size.
    void layOut();

    const char* kind() const override { return "rich text"; }
    std::string describe() const override;

protected:
    RichText(const RichText&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new RichText(*this)); }
    void childrenCloned() override;
    void childRemoved(Node& child) override;
    void draw(Renderer& renderer, const Look& look) override;

private:
    /// A stretch of one text on one line, or a node.
    struct Part {
        TextLine text;
        TextStyle style;
        NodePtr node;
        double x;
    };
    struct Line {
        std::vector<Part> parts;
        double width = 0, height = 0;
        double descent = 0;  ///< of its letters
        double bottom = 0;   ///< in the node's space
    };
    /// The text of all elements, where each begins, and where the last one ends.
    struct Source {
        std::string_view all;
        const std::vector<size_t>& starts;
    };

    TextStyle styleOf(const Element& element) const;
    template <class Call>
    void eachPart(std::string_view stretch, const Source& source, Call call) const;
    double widthOf(std::string_view stretch, const Source& source) const;
    Line makeLine(std::string_view stretch, const Source& source) const;
    void placeLines();

    std::vector<Element> elements_;
    std::vector<Line> lines_;
    TextStyle style_;
    Color outlineColor_;
    Size box_, textSize_;
    Vec2 align_ = anchor::LEFT_TOP;
    double outline_ = 0, spacing_ = 0;
};

}  // namespace engine
