/*
 * Holds the vocabulary of layout files: for each type how its node is made, which keys it takes
 * and what they do. The tables are built once; LayoutFile picks from them the keys that a node was
 * given and applies them in table order, so a key that relies on another must stand behind it.
 * Most keys turn the value into the type that a setter takes, others run a function of their own.
 * Sizes and positions that depend on other nodes are not worked out here but noted in LayoutRules.
 */
#include "engine/layout/LayoutKeys.h"

#include <algorithm>

#include "engine/anim/FlipBook.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Skeleton.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/LayoutFile.h"
#include "engine/layout/LayoutRules.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/DigitStrip.h"
#include "engine/text/RichText.h"
#include "engine/ui/Bar.h"
#include "engine/ui/CheckBox.h"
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
using Place = LayoutRules::Place;

// ---- values ------------------------------------------------------------------------------------

/// A value of the type that a setter takes.
template <class Value>
Value as(const Entry& value);

// The template above has no body, so a key for a setter whose type has no version here fails to
// build. Add new versions before the first key that needs them.
template <>
double as(const Entry& value) {
    return value.number(0);
}
template <>
bool as(const Entry& value) {
    return value.truth(false);
}
template <>
int as(const Entry& value) {
    return value.whole(0, -1'000'000'000, 1'000'000'000);
}
// For setters that can also take "nothing". A key that is given passes a value; to leave the
// setting alone, the key is left out.
template <>
std::optional<int> as(const Entry& value) {
    return as<int>(value);
}
template <>
std::string as(const Entry& value) {
    return value.text();
}
template <>
Color as(const Entry& value) {
    return value.color();
}
template <>
Vec2 as(const Entry& value) {
    return value.pair({});
}
// Written as a pair like a Vec2, [width, height].
template <>
Size as(const Entry& value) {
    const Vec2 size = value.pair({});
    return {size.x, size.y};
}
template <>
Picture as(const Entry& value) {
    return pictures::find(value.text());
}
template <>
Place as(const Entry& value) {
    return value.oneOf<Place>(
        {{"row", Place::Row}, {"column", Place::Column}, {"grid", Place::Grid}});
}
template <>
Direction as(const Entry& value) {
    return value.oneOf<Direction>({{"none", Direction::None},
                                   {"vertical", Direction::Vertical},
                                   {"horizontal", Direction::Horizontal},
                                   {"both", Direction::Both}});
}
template <>
Progress::From as(const Entry& value) {
    return value.oneOf<Progress::From>({{"left", Progress::From::Left},
                                        {"right", Progress::From::Right},
                                        {"top", Progress::From::Top},
                                        {"bottom", Progress::From::Bottom}});
}
template <>
Swallow as(const Entry& value) {
    return value.oneOf<Swallow>(
        {{"auto", Swallow::Auto}, {"yes", Swallow::Yes}, {"no", Swallow::No}});
}
template <>
std::optional<Effect> as(const Entry& value) {
    return value.oneOf<Effect>({{"none", Effect::None},
                                {"grey", Effect::Grey},
                                {"blur", Effect::Blur},
                                {"outline", Effect::Outline}});
}
template <>
Blend as(const Entry& value) {
    return value.blend({});
}
template <>
std::optional<Blend> as(const Entry& value) {
    return as<Blend>(value);
}

/// "left top", "bottom", "center" …: a place in a box. "center" is for an axis that no other word
/// names, the horizontal one first.
Vec2 placeIn(const Entry& value, Vec2 otherwise = anchor::CENTER) {
    // x runs from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the top. An axis
    // that no word names takes its value from the second argument, so "top" alone changes only y.
    std::optional<double> x, y;
    int centres = 0;
    // The added space ends the last word like the others, so the loop needs no extra step for it.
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
    // Settled after all words are read, so that their order doesn't matter: in "center left" x is
    // already 0 and the centre goes to y. In "center center" the first goes to x and the second to
    // y.
    for (; centres > 0; --centres) (x ? y : x) = 0.5;
    return {x.value_or(otherwise.x), y.value_or(otherwise.y)};
}

/// "50%" as 0.5; nothing when the value is no text.
std::optional<double> share(const Entry& value) {
    if (!value.json().is_string()) return {};
    const std::string text = value.text();
    char* end = nullptr;
    const double percent = std::strtod(text.c_str(), &end);
    // Behind the number exactly "%" must be left, so the texts "50" and "50 %" are refused. The
    // comparison is turned round so that it refuses "nan%" as well, for which every comparison is
    // false.
    if (end == text.c_str() || std::string_view(end) != "%" || !(std::abs(percent) <= 1e4))
        value.fail("a number or a share like \"50%\" is expected");
    return percent / 100;
}

// The result is the part of the free room that lies before the children.
double alignment(const Entry& value) {
    return value.oneOf<double>({{"start", 0}, {"center", 0.5}, {"end", 1}});
}

// ---- keys --------------------------------------------------------------------------------------

/// A key that calls a setter.
template <class T, class Value>
LayoutKey key(const char* name, void (T::*set)(Value), Asset asset = Asset::None) {
    // The cast is not checked. Such a key may only stand in the table of a kind whose nodes are a
    // T or derived from it.
    return {name,
            [set](Node& node, const Entry& value, const Entry&) {
                (static_cast<T&>(node).*set)(as<Value>(value));
            },
            asset};
}

/// A key that does more: `apply` takes the node, the value and, if it wants, the other keys.
template <class T = Node, class Apply>
LayoutKey special(const char* name, Apply apply, Asset asset = Asset::None) {
    return {name,
            [apply](Node& node, const Entry& value, const Entry& all) {
                // Decided when compiling: a function that can take the other keys gets them, any
                // other gets the node and the value alone.
                if constexpr (std::is_invocable_v<Apply, T&, const Entry&, const Entry&>)
                    apply(static_cast<T&>(node), value, all);
                else
                    apply(static_cast<T&>(node), value);
            },
            asset};
}

/// A key that another one reads.
LayoutKey readWith(const char* name, Asset asset = Asset::None) {
    // Applying it does nothing, but without an entry in the table the reader would log the name as
    // unknown. The asset still marks what the value names.
    return {name, [](Node&, const Entry&, const Entry&) {}, asset};
}

template <class T>
LayoutKey pictureKey(const char* name, void (T::*set)(Picture)) {
    return key(name, set, Asset::Picture);
}

template <class T>
LayoutKey textKey(const char* name, void (T::*set)(std::string)) {
    // The written text goes through layoutText first, and the setter gets the result.
    return special<T>(
        name, [set](T& node, const Entry& value) { (node.*set)(layoutText(value.text())); });
}

/// A rule for the children of a node, which a scrolling widget keeps in its inner part.
template <class Value>
LayoutKey childrenKey(const char* name, Value LayoutRules::*rule,
                      Value (*read)(const Entry&) = as<Value>) {
    // The member pointer says which rule is set and read how the value is understood. "align" and
    // "justify" pass alignment for it, as they are written in words while the rule is a number.
    return special(name, [rule, read](Node& node, const Entry& value) {
        layoutRules(node.holder()).*rule = read(value);
    });
}

// Keys of the right-hand list go behind those of the left and so apply after them.
Keys operator+(Keys keys, const Keys& more) {
    keys.insert(keys.end(), more.begin(), more.end());
    return keys;
}

// ---- every node --------------------------------------------------------------------------------

void applyAnchor(Node& node, const Entry& value) {
    // A text names a place, like "top"; anything else is read as a pair of numbers.
    node.setAnchor(value.json().is_string() ? placeIn(value) : value.pair({}));
}

// A number yields the plain default and is read by the caller. "fit" means the widget's own
// picture or text where the kind has such content, and otherwise a size that fits around what is
// in the node. Any other text must be a share, so "50%" gives 0.5.
LayoutRules::Length lengthOf(const Entry& value, bool hasContent) {
    if (!value.json().is_string()) return {};
    if (value.text() == "fill") return {Measure::Fill};
    if (value.text() == "fit") return {hasContent ? Measure::Content : Measure::Fit};
    return {Measure::Share, *share(value)};
}

void applySize(Node& node, const Entry& value, const Entry& all) {
    const bool both = value.json().is_array();
    if (both && value.size() != 2) value.fail("[width, height] is expected");
    // One value counts for both directions: 50 is the same as [50, 50], and "fill" the same as
    // ["fill", "fill"].
    const Entry width = both ? value.at(0) : value, height = both ? value.at(1) : value;
    // The reader has put a type into the keys even where the file names none, so an image known
    // only by its "img" is found here as well.
    const LayoutKind* kind = layoutKind(all["type"].text("node"));
    const bool hasContent = kind && kind->size == LayoutKind::Size::Content;
    const LayoutRules::Length w = lengthOf(width, hasContent), h = lengthOf(height, hasContent);
    // With "fit" in both directions the widget keeps the size that its content gives it; forcing
    // one would override that.
    if (w.measure == Measure::Content && h.measure == Measure::Content) return;
    // A direction that isn't a number is forced to 0 for now and left to the rules. ["50%", 40]
    // forces 0 by 40 and notes a share of 0.5 for the width.
    node.forceSize({w.measure == Measure::Own ? width.number(0) : 0,
                    h.measure == Measure::Own ? height.number(0) : 0});
    // Two plain numbers are final, so no rules are attached for them.
    if (w.measure == Measure::Own && h.measure == Measure::Own) return;
    layoutRules(node).width = w;
    layoutRules(node).height = h;
}

void applyPosition(Node& node, const Entry& value) {
    if (value.size() != 2) value.fail("[x, y] is expected");
    // Each axis is decided by itself. ["50%", 20] sets the position to 0, 20 and leaves a share of
    // 0.5 for x in the rules; two numbers need no rules.
    const auto x = share(value.at(0)), y = share(value.at(1));
    node.setPosition(x ? 0 : value.at(0).number(0), y ? 0 : value.at(1).number(0));
    if (x) layoutRules(node).x = x;
    if (y) layoutRules(node).y = y;
}

void applyScale(Node& node, const Entry& value) {
    // "cover" is no factor but a rule, so the scale itself is left untouched here.
    if (value.json() == "cover") {
        layoutRules(node).cover = true;
        return;
    }
    const Vec2 scale = value.pair({});
    node.setScale(scale.x, scale.y);
}

void applyFlip(Node& node, const Entry& value) {
    const std::string axes = value.text();
    // An empty text passes this check and flips neither axis.
    if (axes.find_first_not_of("xy") != axes.npos) value.fail("\"x\", \"y\" or \"xy\" is expected");
    node.setFlip(axes.find('x') != axes.npos, axes.find('y') != axes.npos);
}

void applyDock(Node& node, const Entry& value) { layoutRules(node).dock = placeIn(value); }

void applyMargin(Node& node, const Entry& value) {
    // Reads the dock, so "margin" must stand behind "dock" in the table. With the dock "top",
    // which is 0.5, 1, a margin of 20 loses its x and keeps y. A pair like [5, 20] is kept as
    // written, even along the middle.
    LayoutRules& rules = layoutRules(node);
    rules.margin = value.pair({});
    if (!value.json().is_number() || !rules.dock) return;
    // One number is the distance from the edges; there is none along the middle.
    if (rules.dock->x == 0.5) rules.margin.x = 0;
    if (rules.dock->y == 0.5) rules.margin.y = 0;
}

// These apply after the keys of the kind, so "size" finds pictures and texts already set. Within
// the list "dock" must stay before "margin".
const Keys& commonKeys() {
    static const auto* const keys =
        new Keys{key("tag", &Node::setTag),
                 key("data", &Node::setData),
                 special("anchor", applyAnchor),
                 special("size", applySize),
                 special("pos", applyPosition),
                 special("scale", applyScale),
                 key("rotation", &Node::setRotation),
                 special("flip", applyFlip),
                 key("color", &Node::setColor),
                 key("opacity", &Node::setOpacity),
                 key("visible", &Node::setVisible),
                 key("z", &Node::setZ),
                 special("dock", applyDock),
                 special("margin", applyMargin),
                 childrenKey("place", &LayoutRules::place),
                 childrenKey("gap", &LayoutRules::gap),
                 childrenKey("pad", &LayoutRules::pad),
                 childrenKey("align", &LayoutRules::align, alignment),
                 childrenKey("justify", &LayoutRules::justify, alignment),
                 childrenKey("cols", &LayoutRules::columns),
                 childrenKey("cell", &LayoutRules::cell),
                 key("touch", &Node::setTouch),
                 key("enabled", &Node::setEnabled),
                 key("swallow", &Node::setSwallow),
                 key("effect", &Node::setEffect)};
    return *keys;
}

// ---- pictures and texts ------------------------------------------------------------------------

void applySlice(Sprite& sprite, const Entry& value) {
    // True cuts the picture without given borders, and false does nothing. An array gives the
    // borders.
    if (!value.json().is_array()) {
        if (value.truth(false)) sprite.setSlice();
        return;
    }
    // The region serves only to read four numbers; they are passed on in the written order as
    // borders, not as a rectangle.
    const Rect r = value.region();
    sprite.setSlice(Borders{r.x, r.y, r.width, r.height});
}

Keys spriteKeys() {
    // The picture stands first, so that it is there when "slice" applies to it.
    return {pictureKey("img", &Sprite::setPicture), special<Sprite>("slice", applySlice),
            key("blend", &Sprite::setBlend)};
}

// These three let one set of style keys serve a label itself, the title of a button and the text
// of an input field. Another widget with a text needs its own version here before styleKeys can be
// used for it.
Label& labelOf(Label& label) { return label; }
Label& labelOf(Button& button) { return button.title(); }
Label& labelOf(TextField& field) { return field.label(); }

void applyOutline(Label& label, const Entry& value) {
    if (value.size() != 2) value.fail("[colour, width] is expected");
    label.setOutline(value.at(0).color(), std::clamp(value.at(1).number(1), 0.0, 10.0));
}

void applyShadow(Label& label, const Entry& value) {
    if (value.size() < 3) value.fail("[colour, dx, dy, blur] is expected");
    // The blur may be left out, which makes it 0; larger values end at 50.
    label.setShadow(value.at(0).color(), {value.at(1).number(0), value.at(2).number(0)},
                    std::clamp(value.at(3).number(0), 0.0, 50.0));
}

void applyTextAlign(Label& label, const Entry& value) {
    // The present alignment stands in for an axis that isn't named, so "top" leaves the horizontal
    // alignment as it was.
    label.setTextAlign(placeIn(value, label.textAlign()));
}

/// How the text of a widget looks. They come before the text itself, which is then measured once.
template <class T>
Keys styleKeys() {
    // Takes a key written for a Label and has it act on the label inside the widget. The keys
    // themselves are thus written once for all widgets.
    const auto ofLabel = [](LayoutKey key) {
        // The old function is copied into the new one before the assignment replaces it.
        key.apply = [apply = key.apply](Node& node, const Entry& value, const Entry& all) {
            apply(labelOf(static_cast<T&>(node)), value, all);
        };
        return key;
    };
    return {ofLabel(key("font", &Label::setFont)),
            ofLabel(key("fontSize", &Label::setFontSize)),
            ofLabel(key("textColor", &Label::setTextColor)),
            ofLabel(special<Label>("outline", applyOutline)),
            ofLabel(special<Label>("shadow", applyShadow)),
            ofLabel(special<Label>("textAlign", applyTextAlign)),
            ofLabel(key("wrap", &Label::setWrap)),
            ofLabel(key("trim", &Label::setTrim))};
}

Keys richKeys() {
    return {key("font", &RichText::setFont), key("fontSize", &RichText::setFontSize),
            key("textColor", &RichText::setTextColor), key("space", &RichText::setLineSpacing)};
}

void applyStrip(DigitStrip& digits, const Entry& value, const Entry& all) {
    // Takes in "cell" and "first" too, which is why these do nothing in the digits' own list.
    // "first" is a character code from 0 to 127, and without it the strip begins at "0", whose
    // code is 48.
    digits.setStrip(as<Picture>(value), as<Size>(all["cell"]),
                    char(all["first"].whole('0', 0, 127)));
}

Keys digitKeys() {
    return {special<DigitStrip>("strip", applyStrip, Asset::Picture), readWith("cell"),
            readWith("first"), textKey("text", &DigitStrip::setText),
            key("blend", &DigitStrip::setBlend)};
}

// ---- widgets -----------------------------------------------------------------------------------

Keys panelKeys() {
    return spriteKeys() + Keys{key("fill", &Panel::setFill), key("clip", &Panel::setClip)};
}

Keys buttonKeys() {
    // The title comes last, behind the style keys, so that it is measured with its final font and
    // size. Check boxes take over this whole list and so must remain buttons.
    return spriteKeys() + styleKeys<Button>() +
           Keys{pictureKey("pressed", &Button::setPressedPicture),
                pictureKey("disabled", &Button::setDisabledPicture), key("zoom", &Button::setZoom),
                textKey("text", &Button::setTitle)};
}

Keys checkKeys() {
    return buttonKeys() + Keys{pictureKey("mark", &CheckBox::setMark),
                               pictureKey("markDisabled", &CheckBox::setDisabledMark),
                               key("selected", &CheckBox::setSelected)};
}

void applyRadial(Bar& bar, const Entry& value) { bar.setRadial(value.truth(false)); }

Keys barKeys() {
    return spriteKeys() + Keys{pictureKey("back", &Bar::setBack), key("percent", &Bar::setPercent),
                               key("from", &Bar::setFrom), special<Bar>("radial", applyRadial)};
}

Keys sliderKeys() {
    return spriteKeys() + Keys{pictureKey("fillImg", &Slider::setFillPicture),
                               pictureKey("thumb", &Slider::setThumb),
                               pictureKey("thumbPressed", &Slider::setPressedThumb),
                               pictureKey("thumbDisabled", &Slider::setDisabledThumb),
                               key("percent", &Slider::setPercent)};
}

void applyPassword(TextField& field, const Entry& value, const Entry& all) {
    // "mask" is looked at only when "password" is true; without it the sign is "*".
    field.setMask(value.truth(false) ? all["mask"].text("*") : "");
}

Keys inputKeys() {
    // Mask and greatest length are set before the text, so both are in force when it arrives.
    return styleKeys<TextField>() + Keys{special<TextField>("password", applyPassword),
                                         readWith("mask"),
                                         key("max", &TextField::setMaxLength),
                                         textKey("text", &TextField::setText),
                                         textKey("placeholder", &TextField::setPlaceholder),
                                         key("placeholderColor", &TextField::setPlaceholderColor)};
}

void applyInner(ScrollView& view, const Entry& value) {
    // For "fit" no inner size is set here, and the view keeps the one it has.
    if (value.json() != "fit") view.setInnerSize(as<Size>(value));
}

Keys scrollKeys() {
    return panelKeys() + Keys{key("dir", &ScrollView::setDirection),
                              special<ScrollView>("inner", applyInner),
                              key("bounce", &ScrollView::setBounce)};
}

Keys pageKeys() { return scrollKeys() + Keys{key("threshold", &PageView::setThreshold)}; }

void applyFill(ColorLayer& layer, const Entry& value) {
    // The alpha is split off into the opacity: a colour with alpha 128 becomes a full colour at
    // opacity 128. An "opacity" key applies later, being a common one, and replaces this value.
    const Color color = value.color();
    layer.setColor({color.r, color.g, color.b, 255});
    layer.setOpacity(color.a);
}

Keys colorKeys() {
    return {special<ColorLayer>("fill", applyFill), key("blend", &ColorLayer::setBlend)};
}

// ---- what moves by itself ----------------------------------------------------------------------

void playAnimation(Skeleton& skeleton, const Entry& value, const Entry& all) {
    // Repeats unless "loop" is false. The skeleton itself was loaded from "file" when the node was
    // made.
    skeleton.setAnimation(0, value.text(), all["loop"].truth(true));
}

Keys skeletonKeys() {
    return {readWith("file", Asset::Skeleton), readWith("loop"),
            special<Skeleton>("animation", playAnimation), key("blend", &Skeleton::setBlend)};
}

// The value goes unused, as the constructor has already taken the file. The key is there to start
// the book, which needs no other key for that.
void playFlipBook(FlipBook& book, const Entry&, const Entry& all) {
    const std::string sequence = all["sequence"].text();
    const bool loop = all["loop"].truth(true);
    // Without a sequence, or when the book can't play the named one, it falls back to the plain
    // play, with the same choice of looping.
    if (sequence.empty() || !book.playSequence(sequence, loop)) book.play(loop);
}

Keys flipBookKeys() {
    return {special<FlipBook>("file", playFlipBook, Asset::FlipBook), readWith("sequence"),
            readWith("loop"), key("additive", &FlipBook::setAdditive),
            key("blend", &FlipBook::setBlend)};
}

// ---- the types ---------------------------------------------------------------------------------

template <class T>
NodePtr plain(const Entry&) {
    return make<T>();
}

template <class T>
NodePtr fromFile(const Entry& all) {
    // The constructor needs the file, so "file" is read here, before any key applies, and its
    // entry in the table has nothing left to load.
    return make<T>(all["file"].text());
}

NodePtr embedded(const Entry& all) {
    const auto file = LayoutFile::get(all["file"].text());
    const NodePtr node = file ? file->build() : nullptr;
    // A file that is missing, broken or embedded in itself leaves an empty node in its place. The
    // layout around it is still built, and keys like "pos" have a node to act on.
    return node ? node : make<Node>();
}

// Each row pairs a maker with keys that cast to its class or to a base of it: "list" and "table"
// take the keys of ScrollView, so their classes must derive from it. The last entry says where the
// size comes from when the file gives none, the parent or the content.
const std::vector<LayoutKind>& kinds() {
    using Size = LayoutKind::Size;
    // Items keep pointers to these rows and to the keys in them, so the list must not change once
    // it is made, and it is never freed.
    static const auto* const all = new std::vector<LayoutKind>{
        {"node", plain<Node>, {}},
        {"panel", plain<Panel>, panelKeys(), Size::Parent},
        {"image", plain<Sprite>, spriteKeys(), Size::Content},
        {"text", plain<Label>, styleKeys<Label>() + Keys{textKey("text", &Label::setText)},
         Size::Content},
        {"rich", plain<RichText>, richKeys(), Size::Content},
        {"digits", plain<DigitStrip>, digitKeys(), Size::Content},
        {"bmfont", fromFile<BitmapText>,
         Keys{readWith("file"), textKey("text", &BitmapText::setText)}, Size::Content},
        {"button", plain<Button>, buttonKeys(), Size::Content},
        {"check", plain<CheckBox>, checkKeys(), Size::Content},
        {"bar", plain<Bar>, barKeys(), Size::Content},
        {"slider", plain<Slider>, sliderKeys(), Size::Content},
        {"input", plain<TextField>, inputKeys(), Size::Content},
        {"scroll", plain<ScrollView>, scrollKeys(), Size::Parent},
        {"list", plain<ListView>, scrollKeys(), Size::Parent},
        {"page", plain<PageView>, pageKeys(), Size::Parent},
        {"table", plain<TableView>, scrollKeys(), Size::Parent},
        {"color", plain<ColorLayer>, colorKeys(), Size::Parent},
        {"layout", embedded, {readWith("file", Asset::Layout)}},
        {"skeleton", fromFile<Skeleton>, skeletonKeys()},
        {"flipbook", fromFile<FlipBook>, flipBookKeys()},
        {"particle", fromFile<Particles>, {readWith("file")}},
    };
    return *all;
}

}  // namespace

// Null for an unknown name, which the reader logs before it falls back to "node". That row must
// therefore stay in the table.
const LayoutKind* layoutKind(std::string_view name) {
    const auto kind = std::ranges::find(kinds(), name, &LayoutKind::name);
    return kind == kinds().end() ? nullptr : &*kind;
}

// The span only looks into the static list, which stays in place, so it may be kept.
std::span<const LayoutKey> commonLayoutKeys() { return commonKeys(); }

}  // namespace engine
