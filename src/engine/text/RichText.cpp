/*
 * Lays out texts and nodes as one row that may wrap. layOut joins the elements into one string
 * with a mark for each node and has it broken into lines; makeLine turns each line back into parts
 * with their x, placeLines sets the heights and moves the nodes, and draw paints the texts. Nodes
 * among the elements are also children, so both lists must change together. Parts hold copies of
 * the styles, so even a new colour needs layOut.
 */
#include "engine/text/RichText.h"

#include "engine/text/LineBreaks.h"

namespace engine {

namespace {

/// Stands for a node in the text of all elements; a line may break before it.
constexpr std::string_view NODE_MARK = "\uFFFC";

}  // namespace

RichText::RichText(TextStyle style) : style_(std::move(style)) {
    setAnchor(anchor::CENTER);
    layOut();
}

// ---- elements ----------------------------------------------------------------------------------

void RichText::insert(size_t place, Element element) {
    if (element.node) add(element.node);
    elements_.insert(elements_.begin() + long(std::min(place, elements_.size())),
                     std::move(element));
    layOut();
}

void RichText::appendAll(std::vector<Element> elements) {
    for (Element& element : elements) {
        if (element.node) add(element.node);
        elements_.push_back(std::move(element));
    }
    layOut();
}

void RichText::removeElement(size_t place) {
    if (place >= elements_.size()) return;
    // The removal comes back through childRemoved, which drops the element and lays out. The
    // copied pointer keeps the node alive meanwhile.
    if (const NodePtr node = elements_[place].node) return node->remove();
    elements_.erase(elements_.begin() + long(place));
    layOut();
}

void RichText::clear() {
    // The list is emptied first, so childRemoved finds no element to erase: the loop runs over an
    // untouched list, and lines are broken once, at the end.
    for (const Element& element : std::exchange(elements_, {}))
        if (element.node) element.node->remove();
    layOut();
}

void RichText::childRemoved(Node& child) {
    const auto isChild = [&](const Element& element) { return element.node.get() == &child; };
    if (std::erase_if(elements_, isChild)) layOut();
}

void RichText::childrenCloned() {
    // The copied elements still point to the nodes of the original.
    for (Element& element : elements_) {
        if (!element.node) continue;
        // The copy's children must stand in the same order as the original's, since a node is
        // matched by its index among them.
        const auto& originals = element.node->parent()->children();
        element.node =
            children()[size_t(std::ranges::find(originals, element.node) - originals.begin())];
    }
    // The copied lines hold the original's nodes too, so they are built anew.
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

void RichText::setShadow(Color color, Vec2 offset, double blur) {
    style_.shadowColor = color;
    style_.shadowOffset = offset;
    style_.shadowBlur = blur;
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
    placeLines();
}

void RichText::setLineSpacing(double spacing) {
    spacing_ = spacing;
    layOut();
}

TextStyle RichText::styleOf(const Element& element) const {
    // An element's own style replaces the shared one as a whole; only the common outline goes over
    // both.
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
    std::vector<size_t> starts;
    for (const Element& element : elements_) {
        starts.push_back(all.size());
        all += element.node ? NODE_MARK : element.text;
    }
    starts.push_back(all.size());
    const Source source{all, starts};

    lines_.clear();
    const auto measure = [&](std::string_view part) { return widthOf(part, source); };
    for (const std::string_view line : lineBreaks::lines(all, box_.width, measure))
        lines_.push_back(makeLine(line, source));

    // Even an empty text gives one line, so the count minus one can't wrap around.
    textSize_ = {0, spacing_ * double(lines_.size() - 1)};
    for (const Line& line : lines_) {
        textSize_.width = std::max(textSize_.width, line.width);
        textSize_.height += line.height;
    }
    if (elements_.empty()) textSize_ = {};
    setSize({box_.width > 0 ? box_.width : textSize_.width,
             box_.height > 0 ? box_.height : textSize_.height});
    placeLines();
}

/// Calls for each element that has a part in a stretch of the whole text.
template <class Call>
void RichText::eachPart(std::string_view stretch, const Source& source, Call call) const {
    // The place is found by address, so the stretch must be a view into source.all, not a copy.
    const size_t begin = size_t(stretch.data() - source.all.data()), end = begin + stretch.size();
    // The last element that begins at or before the stretch. For "ab", "" and "cde" the starts are
    // 0, 2, 2 and 5; a stretch from 2 to 4 begins at the third element and gives "cd".
    size_t i = size_t(std::ranges::upper_bound(source.starts, begin) - source.starts.begin()) - 1;
    for (; i < elements_.size() && source.starts[i] < end; ++i) {
        const size_t first = std::max(begin, source.starts[i]);
        const size_t last = std::min(end, source.starts[i + 1]);
        if (first < last) call(elements_[i], source.all.substr(first, last - first));
    }
}

double RichText::widthOf(std::string_view stretch, const Source& source) const {
    double width = 0;
    eachPart(stretch, source, [&](const Element& element, std::string_view text) {
        width += element.node ? element.node->boundingBox().width
                              : TextLine::width(text, element.style ? *element.style : style_);
    });
    return width;
}

RichText::Line RichText::makeLine(std::string_view stretch, const Source& source) const {
    Line line;
    // Ascent and descent are kept apart because the letters share a baseline: 20 over 5 beside 12
    // over 8 needs 28, not 25.
    faces::Height letters{0, 0};
    const auto addHeight = [&](const TextStyle& style) {
        const faces::Height height = TextLine::height(style);
        letters.ascent = std::max(letters.ascent, height.ascent);
        letters.descent = std::max(letters.descent, height.descent);
    };
    eachPart(stretch, source, [&](const Element& element, std::string_view text) {
        if (element.node) {
            const Size size = element.node->boundingBox().size();
            line.parts.push_back({TextLine("", {}), {}, element.node, line.width});
            line.width += size.width;
            line.height = std::max(line.height, size.height);
        } else {
            TextStyle style = styleOf(element);
            addHeight(style);
            const TextLine words(text, style);
            const double x = std::exchange(line.width, line.width + words.width());
            line.parts.push_back({words, std::move(style), nullptr, x});
        }
    });
    // A line without parts takes the height of the shared style, so that blank lines keep their
    // room.
    if (line.parts.empty()) addHeight(style_);
    line.height = std::max(line.height, letters.ascent + letters.descent);
    line.descent = letters.descent;
    return line;
}

void RichText::placeLines() {
    // Y grows upwards. In a box 100 high, a text of 40 with align.y 0.5 has its top at 40 + 60 *
    // 0.5 = 70 and its bottom at 30.
    double top = textSize_.height + (height() - textSize_.height) * align_.y;
    for (Line& line : lines_) {
        line.bottom = top - line.height;
        top = line.bottom - spacing_;
        const double left = (width() - line.width) * align_.x;
        for (const Part& part : line.parts) {
            if (!part.node) continue;
            const Rect box = part.node->boundingBox();
            // The node moves by the distance from where its box lies now, so a second call leaves
            // it in place, whatever its anchor.
            part.node->setPosition(part.node->position() +
                                   Vec2{left + part.x - box.x, line.bottom - box.y});
        }
    }
}

void RichText::draw(Renderer& renderer, const Look& look) {
    for (const Line& line : lines_) {
        // The left edge must be reckoned as in placeLines, or the texts and nodes of a line would
        // drift apart.
        const Vec2 start{(width() - line.width) * align_.x, line.bottom + line.descent};
        for (const Part& part : line.parts)
            if (!part.node) part.text.draw(renderer, look, start + Vec2{part.x, 0}, part.style);
    }
}

}  // namespace engine
