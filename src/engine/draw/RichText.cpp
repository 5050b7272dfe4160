/*
 * Sets text and nodes together in lines, as one flow. Each change to elements, style or box runs
 * layOut(), which joins all elements into one text, breaks it and has makeLine() cut each line
 * back into parts; placeLines() then sets the heights of lines and moves the nodes. draw() paints
 * only the text, since nodes are children of this one. Elements and children must agree, so
 * removing a node goes through childRemoved().
 */
#include "engine/draw/RichText.h"

#include "engine/draw/LineBreaks.h"

namespace engine {

namespace {

/// Stands for a node in the text of all elements; a line may break on both sides of it.
constexpr std::string_view NODE_MARK = "\uFFFC";

Size sizeOf(const Node& node) {
    const Rect box = node.boundingBox();
    return {box.width, box.height};
}

double lineHeight(const TextStyle& style) {
    const faces::Height height = TextLine::height(style);
    return height.ascent + height.descent;
}

}  // namespace

RichText::RichText(TextStyle style) : style_(std::move(style)) {
    setAnchor(anchor::CENTER);
    layOut();
}

// ---- elements ----------------------------------------------------------------------------------

void RichText::insert(size_t place, Element element) {
    if (element.node) add(element.node);
    // A place past the end appends.
    elements_.insert(elements_.begin() + long(std::min(place, elements_.size())),
                     std::move(element));
    layOut();
}

void RichText::appendAll(std::vector<Element> elements) {
    for (Element& element : elements) {
        if (element.node) add(element.node);
        elements_.push_back(std::move(element));
    }
    // Once for all, where inserting one by one would lay out each time.
    layOut();
}

void RichText::removeElement(size_t place) {
    if (place >= elements_.size()) return;
    // Removing the child leads to childRemoved(), which erases the element and lays out; erasing
    // here too would hit the next element.
    if (const NodePtr node = elements_[place].node) return node->remove();
    elements_.erase(elements_.begin() + long(place));
    layOut();
}

void RichText::clear() {
    // The list is emptied first, so childRemoved() finds nothing and the lines are laid out just
    // once, below.
    for (const Element& element : std::exchange(elements_, {}))
        if (element.node) element.node->remove();
    layOut();
}

void RichText::childRemoved(Node& child) {
    const auto isChild = [&](const Element& element) { return element.node.get() == &child; };
    // Children that are no elements leave the lines alone.
    if (std::erase_if(elements_, isChild)) layOut();
}

void RichText::childrenCloned() {
    // The copied elements still point to the nodes of the original.
    for (Element& element : elements_) {
        if (!element.node) continue;
        // A copy is found by the place of its original among the siblings, so both lists of
        // children must have the same order.
        const auto& originals = element.node->parent()->children();
        element.node =
            children()[size_t(std::ranges::find(originals, element.node) - originals.begin())];
    }
    layOut();
}

std::string RichText::describe() const {
    std::string text;
    for (const Element& element : elements_) text += element.node ? "*" : element.text;
    return text;
}

// ---- looks -------------------------------------------------------------------------------------

void RichText::setStyle(TextStyle style) {
    style_ = std::move(style);
    layOut();
}

void RichText::setFont(std::string font) {
    style_.font = std::move(font);
    layOut();
}

void RichText::setFontSize(double size) {
    style_.size = size;
    layOut();
}

void RichText::setTextColor(Color color) {
    style_.color = color;
    layOut();
}

void RichText::setOutline(Color color, double width) {
    outlineColor_ = color;
    outline_ = width;
    layOut();
}

void RichText::setBox(Size box) {
    box_ = box;
    layOut();
}

void RichText::setTextAlign(Vec2 align) {
    align_ = align;
    // Alignment changes neither breaks nor sizes, so the lines only move.
    placeLines();
}

void RichText::setLineSpacing(double spacing) {
    spacing_ = spacing;
    layOut();
}

TextStyle RichText::styleOf(const Element& element) const {
    // An element's own style replaces the common one entirely, so setFont() and the like don't
    // reach it; the common outline still goes over both.
    TextStyle style = element.style.value_or(style_);
    if (outline_ > 0) {
        style.outline = outline_;
        style.outlineColor = outlineColor_;
    }
    return style;
}

// ---- lines -------------------------------------------------------------------------------------

void RichText::layOut() {
    // Words may run on from element to element, so lines are broken in the text of all of them.
    std::string all;
    // Where each element begins in `all`, in bytes. "Hi ", a node and "you" give 0, 3 and 6, as
    // the mark takes three bytes.
    std::vector<size_t> starts;
    for (const Element& element : elements_) {
        starts.push_back(all.size());
        all += element.node ? NODE_MARK : element.text;
    }
    // Measures with the same code that builds the lines, so mixed styles and nodes count at their
    // real width.
    const auto measure = [&](std::string_view part) { return makeLine(part, all, starts).width; };

    lines_.clear();
    std::string_view rest = all;
    // Runs once even for an empty text, and a line feed at the end adds an empty line.
    for (bool more = true; more;) {
        const size_t end = rest.find('\n');
        const std::string_view paragraph = rest.substr(0, end);
        if (box_.width > 0)
            for (const std::string_view line : lineBreaks::wrap(paragraph, box_.width, measure))
                lines_.push_back(makeLine(line, all, starts));
        else
            lines_.push_back(makeLine(paragraph, all, starts));
        more = end != rest.npos;
        if (more) rest.remove_prefix(end + 1);
    }

    // Spacing lies only between lines: three of 20 with a spacing of 5 are 70 high.
    textSize_ = {0, spacing_ * double(lines_.size() - 1)};
    for (const Line& line : lines_) {
        textSize_.width = std::max(textSize_.width, line.width);
        textSize_.height += line.height;
    }
    // Without elements there is still one empty line, which must not give the node a size.
    if (elements_.empty()) textSize_ = {};
    setSize({box_.width > 0 ? box_.width : textSize_.width,
             box_.height > 0 ? box_.height : textSize_.height});
    placeLines();
}

/// The parts of all elements that lie in a stretch of the whole text.
RichText::Line RichText::makeLine(std::string_view stretch, std::string_view all,
                                  const std::vector<size_t>& starts) {
    Line line;
    // Works on addresses, so the stretch must be a view into `all`, never a copy.
    const size_t begin = size_t(stretch.data() - all.data()), end = begin + stretch.size();
    for (size_t i = 0; i < elements_.size() && starts[i] < end; ++i) {
        const Element& element = elements_[i];
        const size_t first = std::max(begin, starts[i]);
        const size_t last = std::min(end, i + 1 < starts.size() ? starts[i + 1] : all.size());
        // Skips elements that end before the stretch, and empty ones. With starts 0, 3 and 6, the
        // stretch from 3 to 9 leaves out the first.
        if (first >= last) continue;
        const TextStyle style = styleOf(element);
        const TextLine text(element.node ? "" : all.substr(first, last - first), style);
        const Size size =
            element.node ? sizeOf(*element.node) : Size{text.width(), lineHeight(style)};
        line.parts.push_back({text, style, element.node, line.width});
        line.width += size.width;
        line.height = std::max(line.height, size.height);
    }
    // An empty line is as high as one in the common style.
    if (line.parts.empty()) line.height = lineHeight(style_);
    return line;
}

void RichText::placeLines() {
    // Places count from the bottom: in a height of 100, text of 40 aligned at 0.5 starts at 70 and
    // ends at 30.
    double top = textSize_.height + (height() - textSize_.height) * align_.y;
    for (Line& line : lines_) {
        line.bottom = top - line.height;
        top = line.bottom - spacing_;
        const double left = (width() - line.width) * align_.x;
        for (const Part& part : line.parts) {
            if (!part.node) continue;
            const Rect box = part.node->boundingBox();
            // Moves by the distance from the box's corner to its target, so the node's anchor
            // doesn't matter.
            part.node->setPosition(part.node->position() +
                                   Vec2{left + part.x - box.x, line.bottom - box.y});
        }
    }
}

void RichText::draw(Renderer& renderer, const Look& look) {
    for (const Line& line : lines_) {
        const double left = (width() - line.width) * align_.x;
        for (const Part& part : line.parts) {
            if (part.node) continue;
            // Letters stand on the base line, which lies above the line's bottom by the descent of
            // their own style.
            const double base = line.bottom + TextLine::height(part.style).descent;
            part.text.draw(renderer, look, {left + part.x, base}, part.style);
        }
    }
}

}  // namespace engine
