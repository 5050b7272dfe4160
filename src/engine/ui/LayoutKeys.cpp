/*
 * Holds the tables that turn the words of a layout into nodes and into changes to them. A kind
 * pairs a name with a function that makes the node and a list of keys; a key's function gets the
 * node, its own value and the whole entry, so that it can read neighbouring keys. Sizes and places
 * that depend on other boxes are only noted in the node's LayoutRules. Timelines have a table of
 * properties of their own, and the three functions at the end are the way in to it all.
 */
#include "engine/ui/LayoutKeys.h"

#include <algorithm>

#include "engine/anim/FlipBook.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/draw/BitmapFont.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/DigitStrip.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/RichText.h"
#include "engine/ui/Bar.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/LayoutRules.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TableView.h"
#include "engine/ui/TextField.h"

namespace engine {

namespace {

using Asset = LayoutKey::Asset;
using Keys = std::vector<LayoutKey>;
using Measure = LayoutRules::Measure;

// ---- values ------------------------------------------------------------------------------------

/// The meaning of a word; the fault lists the words that there are.
template <class Value>
struct Word {
    std::string_view word;
    Value value;
};

// Gathers the words it has passed, so the message is complete once none has matched: "start,
// center, end" for ALIGNMENTS. It relies on fail() not returning, as no value follows it. Capitals
// count in the comparison.
template <class Value, size_t N>
Value oneOf(const Entry& value, const Word<Value> (&words)[N]) {
    const std::string text = value.text();
    std::string known;
    for (const Word<Value>& word : words) {
        if (word.word == text) return word.value;
        known += (known.empty() ? "" : ", ") + std::string(word.word);
    }
    value.fail("one of these is expected: " + known);
}

/// "left top", "bottom", "center" …: a place in a box. "center" is for an axis that no other word
/// names, the horizontal one first.
Vec2 placeIn(const Entry& value, Vec2 otherwise) {
    // Left and bottom are 0, right and top are 1; an axis still empty at the end takes its value
    // from `otherwise`.
    std::optional<double> x, y;
    int centres = 0;
    // The added space ends the last word like the others, so the loop needs no extra step after
    // it. Double spaces yield empty words, which are passed over.
    const std::string text = value.text() + " ";
    for (size_t begin = 0, end; (end = text.find(' ', begin)) != text.npos; begin = end + 1) {
        const std::string word = text.substr(begin, end - begin);
        if (word == "left" || word == "right")
            x = word == "right";
        else if (word == "top" || word == "bottom")
            y = word == "top";
        else if (word == "center")
            ++centres;
        else if (!word.empty())
            value.fail("a place like \"left top\" is expected");
    }
    // Done after all words are read, so that their order doesn't matter: "center top" and "top
    // center" both give {0.5, 1}. "center center" fills x first and then y, while a lone "center"
    // leaves y to `otherwise`.
    for (; centres > 0; --centres) (x ? y : x) = 0.5;
    return {x.value_or(otherwise.x), y.value_or(otherwise.y)};
}

// A text may name a single axis, as "left" does, and then keeps the centre on the other one.
Vec2 anchorOf(const Entry& value) {
    return value.json().is_string() ? placeIn(value, anchor::CENTER) : value.pair({});
}

/// "50%" as 0.5; nothing when the value is no text.
std::optional<double> share(const Entry& value) {
    if (!value.json().is_string()) return {};
    const std::string text = value.text();
    char* end = nullptr;
    const double percent = std::strtod(text.c_str(), &end);
    // The rest after the number must be exactly "%", so "50 %" fails. A lone "%" has that rest
    // too, which is why the first test asks whether a number was read at all. The negated
    // comparison also turns away "nan%", for which every comparison is false.
    if (end == text.c_str() || std::string_view(end) != "%" || !(std::abs(percent) <= 1e4))
        value.fail("a number or a share like \"50%\" is expected");
    return percent / 100;
}

// ---- place and size ----------------------------------------------------------------------------

LayoutRules::Length lengthOf(const Entry& value, bool hasContent) {
    // For a value that is no text the default Length stands; applySize takes it as Own and reads
    // the number itself.
    if (!value.json().is_string()) return {};
    if (value.text() == "fill") return {Measure::Fill};
    if (value.text() == "fit") return {hasContent ? Measure::Content : Measure::Fit};
    // The result can be dereferenced unchecked: the value is known to be a text here, and share()
    // fails on a bad one instead of coming back empty.
    return {Measure::Share, *share(value)};
}

void applySize(Node& node, const Entry& value, const Entry& all) {
    const bool both = value.json().is_array();
    if (both && value.size() != 2) value.fail("[width, height] is expected");
    // A single value serves both axes: 50 makes a square of 50 by 50, and "fill" fills both ways.
    const Entry width = both ? value.at(0) : value, height = both ? value.at(1) : value;
    const LayoutKind* kind = layoutKind(all["type"].text("node"));
    const bool hasContent = kind && kind->hasContent;
    const LayoutRules::Length w = lengthOf(width, hasContent), h = lengthOf(height, hasContent);
    // With both axes on Content, the node keeps the size it has, and its rules aren't touched.
    if (w.measure == Measure::Content && h.measure == Measure::Content) return;
    // An axis that the rules work out starts at 0: [100, "fill"] forces 100 by 0 and then stores
    // Own and Fill. Two plain numbers are final, so they return before any rule is stored.
    node.forceSize({w.measure == Measure::Own ? width.number(0) : 0,
                    h.measure == Measure::Own ? height.number(0) : 0});
    if (w.measure == Measure::Own && h.measure == Measure::Own) return;
    layoutRules(node).width = w;
    layoutRules(node).height = h;
}

void applyPosition(Node& node, const Entry& value, const Entry&) {
    if (value.size() != 2) value.fail("[x, y] is expected");
    const auto x = share(value.at(0)), y = share(value.at(1));
    // A share puts 0 here and leaves the axis to the rules: ["50%", 10] sets the position to (0,
    // 10) and the rule x to 0.5, while the rule y stays as it was.
    node.setPosition(x ? 0 : value.at(0).number(0), y ? 0 : value.at(1).number(0));
    if (x) layoutRules(node).x = x;
    if (y) layoutRules(node).y = y;
}

void applyMargin(Node& node, const Entry& value, const Entry&) {
    // The dock has to be set by now, which is why "dock" stands before "margin" in the common
    // keys. With the dock "bottom center" a margin of 10 keeps its y, but x becomes 0 because the
    // dock's x is 0.5. A pair is taken unchanged.
    LayoutRules& rules = layoutRules(node);
    rules.margin = value.pair({});
    if (!value.json().is_number() || !rules.dock) return;
    // One number is the distance from the edges; there is none along the middle.
    if (rules.dock->x == 0.5) rules.margin.x = 0;
    if (rules.dock->y == 0.5) rules.margin.y = 0;
}

void applyFlip(Node& node, const Entry& value, const Entry&) {
    const std::string axes = value.text();
    // Only the letters are checked, not their order or number, so "yx" equals "xy" and an empty
    // text flips neither axis.
    if (axes.find_first_not_of("xy") != axes.npos) value.fail("\"x\", \"y\" or \"xy\" is expected");
    node.setFlip(axes.find('x') != axes.npos, axes.find('y') != axes.npos);
}

constexpr Word<LayoutRules::Place> PLACES[] = {{"row", LayoutRules::Place::Row},
                                               {"column", LayoutRules::Place::Column},
                                               {"grid", LayoutRules::Place::Grid}};
constexpr Word<double> ALIGNMENTS[] = {{"start", 0}, {"center", 0.5}, {"end", 1}};
constexpr Word<Swallow> SWALLOWS[] = {
    {"auto", Swallow::Auto}, {"yes", Swallow::Yes}, {"no", Swallow::No}};
constexpr Word<Effect> EFFECTS[] = {{"none", Effect::None},
                                    {"grey", Effect::Grey},
                                    {"blur", Effect::Blur},
                                    {"outline", Effect::Outline}};
// "straight" and "premultiplied" are both accepted and lead to the same blend.
constexpr Word<Blend> BLENDS[] = {{"straight", blend::NORMAL},
                                  {"premultiplied", blend::NORMAL},
                                  {"additive", blend::ADDITIVE},
                                  {"opaque", blend::OPAQUE}};
constexpr Word<Direction> DIRECTIONS[] = {{"none", Direction::None},
                                          {"vertical", Direction::Vertical},
                                          {"horizontal", Direction::Horizontal},
                                          {"both", Direction::Both}};
constexpr Word<Progress::From> SIDES[] = {{"left", Progress::From::Left},
                                          {"right", Progress::From::Right},
                                          {"top", Progress::From::Top},
                                          {"bottom", Progress::From::Bottom}};

void applySwallow(Node& node, const Entry& value) {
    // Besides the three words, a plain true or false is understood, for yes and no.
    if (value.json().is_boolean())
        node.setSwallow(value.truth(true) ? Swallow::Yes : Swallow::No);
    else
        node.setSwallow(oneOf(value, SWALLOWS));
}

/// A key for one class of nodes; the function may leave out what it doesn't need.
template <class T = Node, class Apply>
LayoutKey key(const char* name, Apply apply, Asset asset = Asset::None) {
    // The cast to T is not checked at run time, so a key may only stand in the list of a kind
    // whose nodes are a T or derive from it. The choice between the two forms of `apply` is made
    // while compiling. `apply` is captured by value, as the key outlives this call.
    return {name,
            [apply](Node& node, const Entry& value, const Entry& all) {
                if constexpr (std::is_invocable_v<Apply, T&, const Entry&, const Entry&>)
                    apply(static_cast<T&>(node), value, all);
                else
                    apply(static_cast<T&>(node), value);
            },
            asset};
}

/// A key that another one reads.
LayoutKey readWith(const char* name) {
    // Does nothing when applied; its value is fetched from the whole entry by another function, as
    // "loop" is by the one for "animation".
    return {name, [](Node&, const Entry&, const Entry&) {}};
}

/// The rules for the children of a node, which a scrolling widget keeps in its inner part.
template <class Apply>
LayoutKey childrenKey(const char* name, Apply apply) {
    return key(name, [apply](Node& node, const Entry& value) {
        apply(layoutRules(node.holder()), value);
    });
}

const std::vector<LayoutKey>& common() {
    // Built at the first call and never destroyed, so that the span given out by
    // commonLayoutKeys() stays valid to the end of the program. The order counts: "margin" looks
    // at what "dock" has stored.
    static const auto* const keys = new Keys{
        key("tag",
            [](Node& n, const Entry& v) { n.setTag(v.whole(0, -1'000'000'000, 1'000'000'000)); }),
        key("data", [](Node& n, const Entry& v) { n.setData(v.text()); }),
        key("anchor", [](Node& n, const Entry& v) { n.setAnchor(anchorOf(v)); }),
        key("size", applySize),
        key("pos", applyPosition),
        key("scale", [](Node& n, const Entry& v) { n.setScale(v.pair({}).x, v.pair({}).y); }),
        key("rotation", [](Node& n, const Entry& v) { n.setRotation(v.number(0)); }),
        key("flip", applyFlip),
        key("color", [](Node& n, const Entry& v) { n.setColor(v.color()); }),
        key("opacity", [](Node& n, const Entry& v) { n.setOpacity(v.number(255)); }),
        key("visible", [](Node& n, const Entry& v) { n.setVisible(v.truth(true)); }),
        key("z", [](Node& n, const Entry& v) { n.setZ(v.whole(0, -1'000'000, 1'000'000)); }),
        key("dock",
            [](Node& n, const Entry& v) { layoutRules(n).dock = placeIn(v, anchor::CENTER); }),
        key("margin", applyMargin),
        childrenKey("place", [](LayoutRules& r, const Entry& v) { r.place = oneOf(v, PLACES); }),
        childrenKey("gap", [](LayoutRules& r, const Entry& v) { r.gap = v.pair({}); }),
        childrenKey("pad", [](LayoutRules& r, const Entry& v) { r.pad = v.pair({}); }),
        childrenKey("align",
                    [](LayoutRules& r, const Entry& v) { r.align = oneOf(v, ALIGNMENTS); }),
        childrenKey("justify",
                    [](LayoutRules& r, const Entry& v) { r.justify = oneOf(v, ALIGNMENTS); }),
        childrenKey("cols",
                    [](LayoutRules& r, const Entry& v) { r.columns = v.whole(0, 0, 10'000); }),
        childrenKey("cell",
                    [](LayoutRules& r, const Entry& v) {
                        r.cell = {v.pair({}).x, v.pair({}).y};
                    }),
        key("touch", [](Node& n, const Entry& v) { n.setTouch(v.truth(false)); }),
        key("enabled", [](Node& n, const Entry& v) { n.setEnabled(v.truth(true)); }),
        key("swallow", applySwallow),
        key("effect", [](Node& n, const Entry& v) { n.setEffect(oneOf(v, EFFECTS)); }),
    };
    return *keys;
}

// ---- pictures and texts ------------------------------------------------------------------------

Borders borders(const Entry& value) {
    // The Rect merely carries four numbers here: its width and height are the third and fourth
    // border, not an extent.
    const Rect r = value.region();
    return {r.x, r.y, r.width, r.height};
}

/// A state of a widget that has a picture of its own.
template <class T>
LayoutKey pictureKey(const char* name, void (T::*set)(Picture)) {
    // The setter gets a Picture that is looked up by name when the key is applied, while "img"
    // hands the name itself to setPicture(). `set` may be any member function of T that takes a
    // Picture.
    return key<T>(
        name, [set](T& node, const Entry& v) { (node.*set)(pictures::find(v.text())); },
        Asset::Picture);
}

template <class T>
LayoutKey blendKey() {
    return key<T>("blend", [](T& node, const Entry& v) { node.setBlend(oneOf(v, BLENDS)); });
}

Keys spriteKeys() {
    return {key<Sprite>(
                "img", [](Sprite& s, const Entry& v) { s.setPicture(v.text()); }, Asset::Picture),
            key<Sprite>("slice",
                        [](Sprite& s, const Entry& v) {
                            // An array gives the four borders and true leaves them to setSlice();
                            // false changes nothing, so it doesn't take back an earlier slice.
                            if (v.json().is_array())
                                s.setSlice(borders(v));
                            else if (v.truth(false))
                                s.setSlice();
                        }),
            blendKey<Sprite>()};
}

// Shared by labels and rich texts, so that both keep the same limits: 0 becomes 1 and 1000 becomes
// 400.
double fontSize(const Entry& value) { return std::clamp(value.number(20), 1.0, 400.0); }

// These overloads let styleKeys() serve every widget that shows a label; which one is used is
// settled by T while compiling. A new widget with styled text needs one more of them.
Label& labelOf(Label& label) { return label; }
Label& labelOf(Button& button) { return button.title(); }
Label& labelOf(TextField& field) { return field.label(); }

void applyOutline(Label& label, const Entry& value) {
    if (value.size() != 2) value.fail("[colour, width] is expected");
    label.setOutline(value.at(0).color(), value.at(1).number(1));
}

void applyShadow(Label& label, const Entry& value) {
    // The blur may be left out: a colour and two numbers pass this test, and the fourth value
    // falls back to 0.
    if (value.size() < 3) value.fail("[colour, dx, dy, blur] is expected");
    label.setShadow(value.at(0).color(), {value.at(1).number(0), value.at(2).number(0)},
                    value.at(3).number(0));
}

/// How the text of a widget looks. They come before the text itself, which is then measured once.
template <class T>
Keys styleKeys() {
    // Wraps a function for a Label into a key for T. "textAlign" starts from the present
    // alignment, so "top" alone changes the vertical place and leaves the horizontal one.
    const auto of = [](const char* name, auto apply) {
        return key<T>(name, [apply](T& node, const Entry& v) { apply(labelOf(node), v); });
    };
    return {of("font", [](Label& l, const Entry& v) { l.setFont(v.text()); }),
            of("fontSize", [](Label& l, const Entry& v) { l.setFontSize(fontSize(v)); }),
            of("textColor", [](Label& l, const Entry& v) { l.setTextColor(v.color()); }),
            of("outline", applyOutline),
            of("shadow", applyShadow),
            of("textAlign",
               [](Label& l, const Entry& v) { l.setTextAlign(placeIn(v, l.textAlign())); }),
            of("wrap", [](Label& l, const Entry& v) { l.setWrap(v.number(0)); }),
            of("trim", [](Label& l, const Entry& v) { l.setTrim(v.truth(false)); })};
}

template <class T>
LayoutKey textKey(void (T::*set)(std::string)) {
    // `set` is the widget's own function, not the label's: for a button it is setTitle(), which
    // also calls fitPicture(), where setText() on its label would not.
    return key<T>("text", [set](T& node, const Entry& v) { (node.*set)(layoutText(v.text())); });
}

Keys operator+(Keys keys, const Keys& more) {
    // The left list stays in front and nothing is sorted or merged, so a widget's own keys come
    // after those it takes over, such as the style keys before a button's text.
    keys.insert(keys.end(), more.begin(), more.end());
    return keys;
}

template <class Change>
LayoutKey richKey(const char* name, Change change) {
    return key<RichText>(name, [change](RichText& text, const Entry& value) {
        // The style can only be replaced as a whole, so one field is changed in a copy. Starting
        // from the present style keeps what earlier keys have set.
        TextStyle style = text.style();
        change(style, value);
        text.setStyle(std::move(style));
    });
}

Keys richKeys() {
    return {
        richKey("font", [](TextStyle& s, const Entry& v) { s.font = v.text(); }),
        richKey("fontSize", [](TextStyle& s, const Entry& v) { s.size = fontSize(v); }),
        richKey("textColor", [](TextStyle& s, const Entry& v) { s.color = v.color(); }),
        key<RichText>("space", [](RichText& r, const Entry& v) { r.setLineSpacing(v.number(0)); })};
}

Keys digitKeys() {
    const auto strip = [](DigitStrip& digits, const Entry& value, const Entry& all) {
        // setStrip() wants the picture, the cell and the first character in one call, so "strip"
        // fetches the other two from the entry itself. "first" is a character code, '0' unless
        // given, and its limit of 127 lets it fit any char.
        const Vec2 cell = all["cell"].pair({});
        digits.setStrip(pictures::find(value.text()), {cell.x, cell.y},
                        char(all["first"].whole('0', 0, 127)));
    };
    return {key<DigitStrip>("strip", strip, Asset::Picture), readWith("cell"), readWith("first"),
            textKey(&DigitStrip::setText), blendKey<DigitStrip>()};
}

// ---- widgets -----------------------------------------------------------------------------------

Keys panelKeys() {
    return spriteKeys() +
           Keys{key<Panel>("fill", [](Panel& p, const Entry& v) { p.setFill(v.color()); }),
                key<Panel>("clip", [](Panel& p, const Entry& v) { p.setClip(v.truth(false)); })};
}

Keys buttonKeys() {
    return spriteKeys() + styleKeys<Button>() +
           Keys{pictureKey("pressed", &Button::setPressedPicture),
                pictureKey("disabled", &Button::setDisabledPicture),
                key<Button>("zoom", [](Button& b, const Entry& v) { b.setZoom(v.truth(true)); }),
                textKey(&Button::setTitle)};
}

Keys checkKeys() {
    // The keys made for Button and Sprite work here too, since a CheckBox is both.
    return buttonKeys() + Keys{pictureKey("mark", &CheckBox::setMark),
                               pictureKey("markDisabled", &CheckBox::setDisabledMark),
                               key<CheckBox>("selected", [](CheckBox& c, const Entry& v) {
                                   c.setSelected(v.truth(false));
                               })};
}

Keys barKeys() {
    return spriteKeys() +
           Keys{pictureKey("back", &Bar::setBack),
                key<Bar>("percent", [](Bar& b, const Entry& v) { b.setPercent(v.number(100)); }),
                key<Bar>("from", [](Bar& b, const Entry& v) { b.setFrom(oneOf(v, SIDES)); }),
                key<Bar>("radial", [](Bar& b, const Entry& v) { b.setRadial(v.truth(false)); })};
}

Keys sliderKeys() {
    return spriteKeys() + Keys{pictureKey("fillImg", &Slider::setFillPicture),
                               pictureKey("thumb", &Slider::setThumb),
                               pictureKey("thumbPressed", &Slider::setPressedThumb),
                               pictureKey("thumbDisabled", &Slider::setDisabledThumb),
                               key<Slider>("percent", [](Slider& s, const Entry& v) {
                                   s.setPercent(v.number(0));
                               })};
}

Keys inputKeys() {
    const auto mask = [](TextField& field, const Entry& value, const Entry& all) {
        // "password" alone decides whether a mask is set: true takes the text of "mask", or "*"
        // without one, and false clears it. The key "mask" by itself only reads its text and
        // changes nothing in the field.
        field.setMask(value.truth(false) ? all["mask"].text("*") : "");
    };
    return styleKeys<TextField>() +
           Keys{key<TextField>("max",
                               [](TextField& f, const Entry& v) {
                                   f.setMaxLength(v.whole(-1, -1, 1'000'000));
                               }),
                key<TextField>("mask", [](TextField&, const Entry& v) { v.text(); }),
                key<TextField>("password", mask),
                key<TextField>(
                    "text", [](TextField& f, const Entry& v) { f.setText(layoutText(v.text())); }),
                key<TextField>(
                    "placeholder",
                    [](TextField& f, const Entry& v) { f.setPlaceholder(layoutText(v.text())); }),
                key<TextField>("placeholderColor", [](TextField& f, const Entry& v) {
                    f.setPlaceholderColor(v.color());
                })};
}

Keys scrollKeys() {
    const auto inner = [](ScrollView& view, const Entry& value) {
        // "fit" sets no inner size and leaves the view as it is; other values are read as a width
        // and a height.
        if (value.json() != "fit") view.setInnerSize({value.pair({}).x, value.pair({}).y});
    };
    return panelKeys() + Keys{key<ScrollView>("dir",
                                              [](ScrollView& s, const Entry& v) {
                                                  s.setDirection(oneOf(v, DIRECTIONS));
                                              }),
                              key<ScrollView>("inner", inner),
                              key<ScrollView>("bounce", [](ScrollView& s, const Entry& v) {
                                  s.setBounce(v.truth(true));
                              })};
}

Keys pageKeys() {
    return scrollKeys() + Keys{key<PageView>("threshold", [](PageView& p, const Entry& v) {
               p.setThreshold(v.number(0));
           })};
}

// ---- what moves by itself ----------------------------------------------------------------------

LayoutKey fileKey(Asset asset) {
    // The function that makes the node has already read "file", so the key has nothing to apply.
    // It is there to tell which sort of asset the name stands for.
    LayoutKey key = readWith("file");
    key.asset = asset;
    return key;
}

Keys skeletonKeys() {
    const auto play = [](Skeleton& skeleton, const Entry& value, const Entry& all) {
        // The animation loops unless "loop" says otherwise. "loop" does nothing by itself, as it
        // is read only here.
        skeleton.setAnimation(0, value.text(), all["loop"].truth(true));
    };
    return {fileKey(Asset::Skeleton), readWith("loop"), key<Skeleton>("animation", play),
            blendKey<Skeleton>()};
}

Keys flipBookKeys() {
    const auto play = [](FlipBook& book, const Entry&, const Entry& all) {
        // This hangs on "file" and not on "sequence", so that a book named without a sequence
        // plays as well. The value itself is ignored because fromFile() has passed it to the
        // constructor. play() also steps in when playSequence() returns false.
        const std::string sequence = all["sequence"].text();
        const bool loop = all["loop"].truth(true);
        if (sequence.empty() || !book.playSequence(sequence, loop)) book.play(loop);
    };
    LayoutKey file = key<FlipBook>("file", play, Asset::FlipBook);
    return {file, readWith("sequence"), readWith("loop"),
            key<FlipBook>("additive",
                          [](FlipBook& b, const Entry& v) { b.setAdditive(v.truth(false)); }),
            blendKey<FlipBook>()};
}

Keys colorKeys() {
    const auto fill = [](ColorLayer& layer, const Entry& value) {
        const Color color = value.color();
        // The transparency moves from the colour to the node's opacity: a fill with an alpha of
        // 128 becomes an opaque colour at opacity 128. The common key "opacity" writes the same
        // value, so of the two the one applied last counts.
        layer.setColor({color.r, color.g, color.b, 255});
        layer.setOpacity(color.a);
    };
    return {key<ColorLayer>("fill", fill), blendKey<ColorLayer>()};
}

template <class T>
NodePtr plain(const Entry&) {
    return make<T>();
}

template <class T>
NodePtr fromFile(const Entry& all) {
    // The name goes straight to the constructor of T, so T must have one that takes it.
    return make<T>(all["file"].text());
}

NodePtr embedded(const Entry& all) {
    // Never returns null: when the file can't be had or builds nothing, an empty node takes its
    // place and the layout around it still gets a child.
    const auto file = LayoutFile::get(all["file"].text());
    const NodePtr node = file ? file->build() : nullptr;
    return node ? node : make<Node>();
}

const std::vector<LayoutKind>& kinds() {
    // Built once and never destroyed, as layoutKind() gives out pointers into it. Making the table
    // creates no nodes, only functions that can. applySize() looks up kinds again, but runs only
    // when a key is applied, after the table is complete.
    static const auto* const all = new std::vector<LayoutKind>{
        {"node", plain<Node>, {}},
        {"panel", plain<Panel>, panelKeys(), true},
        {"image", plain<Sprite>, spriteKeys(), false, true},
        {"text", plain<Label>, styleKeys<Label>() + Keys{textKey(&Label::setText)}, false, true},
        {"rich", plain<RichText>, richKeys(), false, true},
        {"digits", plain<DigitStrip>, digitKeys(), false, true},
        {"bmfont",
         fromFile<BitmapText>,
         {readWith("file"), textKey(&BitmapText::setText)},
         false,
         true},
        {"button", plain<Button>, buttonKeys(), false, true},
        {"check", plain<CheckBox>, checkKeys(), false, true},
        {"bar", plain<Bar>, barKeys(), false, true},
        {"slider", plain<Slider>, sliderKeys(), false, true},
        {"input", plain<TextField>, inputKeys(), false, true},
        {"scroll", plain<ScrollView>, scrollKeys(), true},
        {"list", plain<ListView>, scrollKeys(), true},
        {"page", plain<PageView>, pageKeys(), true},
        {"table", plain<TableView>, scrollKeys(), true},
        {"color", plain<ColorLayer>, colorKeys(), true},
        {"layout", embedded, {fileKey(Asset::Layout)}},
        {"skeleton", fromFile<Skeleton>, skeletonKeys()},
        {"flipbook", fromFile<FlipBook>, flipBookKeys()},
        {"particle", fromFile<Particles>, {readWith("file")}},
    };
    return *all;
}

// ---- timelines ---------------------------------------------------------------------------------

using Numbers = LayoutProperty::Numbers;
using Step = LayoutProperty::Step;

// These readers fill as many numbers as the setter beside them in PROPERTIES takes out by index;
// the two must be changed together.
Numbers one(const Entry& value) { return {value.number(0)}; }
Numbers two(const Entry& value) { return {value.pair({}).x, value.pair({}).y}; }
Numbers colour(const Entry& value) {
    // The alpha is dropped, so a timeline for "color" leaves the opacity alone.
    const Color color = value.color();
    return {double(color.r), double(color.g), double(color.b)};
}
uint8_t channel(double value) { return uint8_t(std::clamp(std::lround(value), 0l, 255l)); }

void setPercent(Node& node, const Numbers& v) {
    // A property doesn't know the kind of its node, unlike a key, so the type is asked at run
    // time; a node that is neither a Progress nor a Slider is left alone.
    if (auto* bar = dynamic_cast<Progress*>(&node)) bar->setPercent(v[0]);
    if (auto* slider = dynamic_cast<Slider*>(&node)) slider->setPercent(v[0]);
}

Step showStep(const Entry& value) {
    // The value is read once, when the step is made, and a bad one is reported then. The step
    // keeps just the result and can run on any node, any number of times.
    return [visible = value.truth(true)](Node& n) { n.setVisible(visible); };
}
Step orderStep(const Entry& value) {
    return [z = value.whole(0, -1'000'000, 1'000'000)](Node& n) { n.setZ(z); };
}
Step pictureStep(const Entry& value) {
    // Keeps the name and not the picture, which the sprite is given each time the step runs.
    // Buttons and bars with "img" take part as sprites; other nodes are passed over.
    return [name = value.text()](Node& node) {
        if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setPicture(name);
    };
}

// An entry has either a reader of numbers with a setter, or, after two nulls, a function that
// makes a Step. Whoever uses a property has to check which half is filled before calling it. The
// setters capture nothing, which lets the table be constexpr.
constexpr LayoutProperty PROPERTIES[] = {
    {"pos", two, [](Node& n, const Numbers& v) { n.setPosition(v[0], v[1]); }},
    {"size", two,
     [](Node& n, const Numbers& v) {
         n.forceSize({v[0], v[1]});
     }},
    {"scale", two, [](Node& n, const Numbers& v) { n.setScale(v[0], v[1]); }},
    {"rotation", one, [](Node& n, const Numbers& v) { n.setRotation(v[0]); }},
    {"opacity", one, [](Node& n, const Numbers& v) { n.setOpacity(v[0]); }},
    {"color", colour,
     [](Node& n, const Numbers& v) {
         n.setColor({channel(v[0]), channel(v[1]), channel(v[2])});
     }},
    {"percent", one, setPercent},
    {"visible", nullptr, nullptr, showStep},
    {"img", nullptr, nullptr, pictureStep},
    {"z", nullptr, nullptr, orderStep},
};

template <class All>
auto* named(const All& all, std::string_view name) {
    // Serves the vector of kinds and the plain array of properties alike. The result points into
    // the table itself, so it is valid only as long as the table; of two equal names the first
    // would win.
    const auto found = std::find_if(std::begin(all), std::end(all),
                                    [&](const auto& one) { return one.name == name; });
    return found == std::end(all) ? nullptr : &*found;
}

}  // namespace

// Null for an unknown name, which applySize() treats like a kind without content. Names are
// compared exactly.
const LayoutKind* layoutKind(std::string_view name) { return named(kinds(), name); }
std::span<const LayoutKey> commonLayoutKeys() { return common(); }
const LayoutProperty* layoutProperty(std::string_view name) { return named(PROPERTIES, name); }

}  // namespace engine
