/*
 * Reads a text of heads in double braces and turns the content behind each into words, a picture,
 * an animated figure or a link. `parseFromFormatString` cuts off one head and its content at a
 * time, `Head` reads the kind, tag and style, and `element` builds what is shown. The elements are
 * gathered first and appended together at the end. `TXT` writes the same notation that the parser
 * reads.
 */
#include "app/extension/ui/RichText.h"

#include <array>
#include <charconv>

#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "engine/anim/Skeleton.h"

namespace game::ex {

using namespace engine;

namespace {

constexpr std::string_view TAG_BEGIN = "{{", TAG_END = "}}";

/// Takes the text up to the next mark, and the mark, off the front.
std::string_view cut(std::string_view& rest, std::string_view mark) {
    // Without the mark the whole rest is the part and nothing remains, which is how the loops over
    // `cut` come to an end.
    const size_t end = rest.find(mark);
    const std::string_view part = rest.substr(0, end);
    rest.remove_prefix(end == rest.npos ? rest.size() : end + mark.size());
    return part;
}

int toNumber(std::string_view text, int otherwise) {
    int number = otherwise;
    // A text that doesn't begin with a number, or an empty one, leaves `otherwise` in place.
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

/// Red, green, blue and perhaps alpha; a missing one is full.
Color toColor(std::string_view text) {
    std::array<uint8_t, 4> parts;
    // Once the text is used up, `cut` returns nothing and the part becomes 255. "300,0" thus gives
    // 255, 0, 255, 255.
    for (uint8_t& part : parts) part = uint8_t(std::clamp(toNumber(cut(text, ","), 255), 0, 255));
    return {parts[0], parts[1], parts[2], parts[3]};
}

/// What stands between the braces.
struct Head {
    enum Kind { NONE, LIN, EFF, IMG, TXT };  // of several the last counts
    Kind kind = NONE;
    int tag = 0;
    TextStyle style;

    explicit Head(std::string_view text) {
        while (!text.empty()) {
            std::string_view value = cut(text, "|");
            // "LIN" has no '=', so it is all key and its value is empty; "t=7" splits into "t" and
            // "7".
            const std::string_view key = cut(value, "=");
            read(key, cut(value, "="));
        }
    }

private:
    void read(std::string_view key, std::string_view value) {
        constexpr std::string_view KINDS[] = {"", "LIN", "EFF", "IMG", "TXT"};
        // The order of the enum decides, not that of the text: "{{TXT|IMG}}" is a TXT.
        for (const Kind each : {LIN, EFF, IMG, TXT})
            if (key == KINDS[each]) kind = std::max(kind, each);
        if (value.empty()) return;
        if (key == "t") tag = toNumber(value, 0);
        if (key == "c") style.color = toColor(value);
        if (key == "f") style.font = value;
        if (key == "s") style.size = std::clamp(double(toNumber(value, 20)), 1.0, MOST_SIZE);
    }
};

/// "animation,file,folder"
NodePtr figure(std::string_view content) {
    const std::string animation(cut(content, ","));
    const std::string file(cut(content, ","));
    const auto figure = ex::skeleton(op().file(file)
                                         .path(std::string(cut(content, ",")))
                                         .animation({.name = animation, .loop = true}));
    const Rect pose = figure->poseBox();
    const auto box = ex::node(op().size(pose.width, pose.height));
    // Shifts the figure so that the corner of its pose falls on that of the box. With a pose that
    // starts at x = -50 the figure stands at 50.
    ex::set(*figure, op().pos(-pose.x, -pose.y).to(box));
    return box;
}

engine::RichText::Element element(const RichText& text, const Head& head, std::string content) {
    switch (head.kind) {
        case Head::TXT:
            return {.text = shown(content), .style = head.style, .tag = head.tag};
        case Head::IMG:
            return {.node = ex::sprite(op().img(content)), .tag = head.tag};
        case Head::EFF:
            return {.node = figure(content), .tag = head.tag};
        case Head::LIN: {
            // The link refers to the text itself, which must outlive it. The handler is looked up
            // at the tap, so it may be set after parsing.
            const auto link = ex::button(op().str(shown(content)).onClick([&text, tag = head.tag] {
                text.onLinkClick(tag);
            }));
            link->title().setStyle(head.style);
            return {.node = link, .tag = head.tag};
        }
        default:
            return {};
    }
}

}  // namespace

std::string RichText::TXT(std::string_view text, std::optional<Color> color,
                          std::optional<double> size) {
    std::string result = "{{TXT";
    if (color)
        result += "|c=" + std::to_string(color->r) + "," + std::to_string(color->g) + "," +
                  std::to_string(color->b) + "," + std::to_string(color->a);
    // Fractions are cut off, as the parser reads whole numbers: 24.5 is written as 24.
    if (size) result += "|s=" + std::to_string(int(*size));
    return (result += TAG_END).append(text);
}

void RichText::parseFromFormatString(std::string_view text) {
    std::vector<Element> elements;
    while (!text.empty()) {
        // Words in front of the first head count as TXT in the default style.
        Head head("TXT");
        if (text.starts_with(TAG_BEGIN)) {
            text.remove_prefix(TAG_BEGIN.size());
            head = Head(cut(text, TAG_END));
        }
        const std::string_view content = text.substr(0, text.find(TAG_BEGIN));
        text.remove_prefix(content.size());
        // A head without a known kind swallows its content: "{{ffffff}}abc" shows nothing. A head
        // that is never closed takes the rest of the text with it.
        if (!content.empty() && head.kind != Head::NONE)
            elements.push_back(element(*this, head, std::string(content)));
    }
    appendAll(std::move(elements));
}

}  // namespace game::ex
