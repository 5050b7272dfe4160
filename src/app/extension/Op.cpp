/*
 * Records what is to be done to a node and does it later. An option that changes the node goes
 * through add(), which keeps one change per key, sorted by turn; apply() then runs them in that
 * order. A change finds out by dynamic_cast which kind of node it has and passes over kinds it
 * doesn't suit. Beside the changes stands the source, with the file, folder and measures needed
 * before there is a node; its folder also serves pictures looked up during apply(). Laying one
 * record over another with with() leaves both as they were.
 */
#include "app/extension/Op.h"

#include <algorithm>

#include "app/config/Folders.h"
#include "app/extension/KitPress.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/extension/ui/RichText.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Skeleton.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Progress.h"
#include "engine/scene/Parallax.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/DigitStrip.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/Slider.h"

namespace game::ex {

using namespace engine;

namespace {

// The kind and the extra arguments are read off the call's operator(). It therefore has to be
// const, return void and name its node type: a generic or mutable lambda doesn't match. The result
// says whether the node was of that kind.
template <class Call, class Kind, class... More>
bool offer(const Call& call, void (Call::*)(Kind&, More...) const, Node& node,
           const More&... more) {
    Kind* const fitting = dynamic_cast<Kind*>(&node);
    if (fitting) call(*fitting, more...);
    return fitting;
}

/// A change for some kinds of nodes: the first of the calls that takes the node is made.
template <class... Calls>
auto on(Calls... calls) {
    // The || stops at the first call that fits, so a narrow kind has to stand before a wider one:
    // behind Node& a call is never reached. A node that fits none stays unchanged.
    return [=](Node& node, const Op&) { (offer(calls, &Calls::operator(), node) || ...); };
}

/// The same with a picture; one that is missing changes nothing.
template <class... Calls>
auto onPicture(std::string name, Calls... calls) {
    return [=, name = std::move(name)](Node& node, const Op& all) {
        // Looked up when applied, not when recorded, so path() may follow img() in the chain, and
        // a folder from a preset counts as well.
        if (const Picture picture = pictures::find(name, all.source().path.value_or(RES_PATH)))
            (offer(calls, &Calls::operator(), node, picture) || ...);
    };
}

template <class TextCall, class Text>
void changeText(const TextCall& call, Text& text) {
    // A call that takes a Label&, such as the one of clipMargin(), can't be made with an unrelated
    // type of text; the test turns it into nothing where it otherwise wouldn't compile.
    if constexpr (std::is_invocable_v<const TextCall&, Text&>) call(text);
}

/// The same for the text that a node shows.
template <class TextCall>
auto onText(TextCall call) {
    return on([call](Label& label) { call(label); },
              [call](engine::RichText& text) { changeText(call, text); },
              [call](Button& button) {
                  call(button.title());
                  button.setTitle(button.title().text());  // without a picture it fits its title
              },
              [call](TextField& field) { call(field.label()); });
}

auto onSkeleton(SkeletonEvent::Kind event, Call<const SkeletonEvent&> call) {
    return on([=](Skeleton& figure) { figure.on(event, call); });
}

/// The looks of leaders hang in slots; each has an atlas of its own, whose picture is named like
/// it.
auto wear(std::string slot, std::string look) {
    // A look "sword" asks for AVATAR_PATH + "sword/sword.atlas" and the picture "sword" in it.
    return on([=](Skeleton& figure) {
        figure.setLook(slot, AVATAR_PATH + look + "/" + look + ".atlas", look);
    });
}

/// Hangs on a view that shares its place with sliders.
struct BoundSliders {
    // Weak, so the view doesn't keep its sliders alive; one that is gone, or was never bound, is
    // skipped by show() and move().
    std::weak_ptr<Slider> vertical, horizontal;

    void show(const ScrollView& view) const {
        // The vertical slider runs the other way: a view at 30 puts it at 70, and move() turns 70
        // back into 30.
        if (const auto slider = vertical.lock()) slider->setPercent(100 - view.percent().y);
        if (const auto slider = horizontal.lock()) slider->setPercent(view.percent().x);
    }
    void move(ScrollView& view) const {
        // Begins with where the view is, so an axis without a slider keeps its place.
        Vec2 percent = view.percent();
        if (const auto slider = vertical.lock()) percent.y = 100 - slider->percent();
        if (const auto slider = horizontal.lock()) percent.x = slider->percent();
        view.scrollToPercent(percent);
    }
};

auto bind(std::weak_ptr<Slider> BoundSliders::*side, const std::shared_ptr<Slider>& slider) {
    return on([=](ScrollView& view) {
        // Both sides share one record on the view: binding the horizontal slider after the
        // vertical one has to find the first, not replace it.
        BoundSliders* const known = view.attached<BoundSliders>();
        BoundSliders& bound = known ? *known : view.attach<BoundSliders>();
        bound.*side = slider;
        // The slider may outlive the view, to which the callback holds references; weakly() ties
        // it to the view.
        slider->onDragged(weakly(&view, [&](double) { bound.move(view); }));
        view.onScroll([&] { bound.show(view); });
        bound.show(view);
    });
}

}  // namespace

// ---- the record --------------------------------------------------------------------------------

Op& Op::add(std::string_view key, Change change, Turn turn) {
    // An option given again replaces the old one and moves to the end of its turn, so the last
    // value wins and runs after its neighbours.
    std::erase_if(options_, [key](const Option& option) { return option.key == key; });
    // Goes in before the first option of a later turn, which keeps the order of calls within a
    // turn: x(5), pos({40, 12}), z(1) are kept as pos, z, x.
    const auto later =
        std::ranges::find_if(options_, [turn](const Option& option) { return option.turn > turn; });
    options_.insert(later, {key, turn, std::move(change)});
    return *this;
}

Op Op::with(const Op& other) const {
    Op result = *this;
    for (const Option& option : other.options_) result.add(option.key, option.change, option.turn);
    const auto lay = [&](auto field) {
        // Only fields that are set cover those below: a preset's path survives options that name
        // just a file.
        if (other.source_.*field) result.source_.*field = other.source_.*field;
    };
    lay(&Source::path);
    lay(&Source::file);
    lay(&Source::width);
    lay(&Source::height);
    lay(&Source::start);
    lay(&Source::size);
    return result;
}

void Op::apply(Node& node) const {
    // Each change gets the whole record, since some read its source, as pictures do for the
    // folder. Nothing is used up, so one record can dress several nodes.
    for (const Option& option : options_) option.change(node, *this);
}

// ---- every node --------------------------------------------------------------------------------

Op& Op::pos(Vec2 position) {
    return add("pos", on([=](Node& node) { node.setPosition(position); }));
}
Op& Op::x(double x) {
    // In the second turn, so that it corrects one half of pos(): pos({40, 12}) and x(5) give (5,
    // 12) in either order. scaleX() and scaleY() stand to scale() in the same way.
    return add("x", on([=](Node& node) { node.setX(x); }), Turn::Second);
}
Op& Op::y(double y) {
    return add("y", on([=](Node& node) { node.setY(y); }), Turn::Second);
}
Op& Op::anchor(Vec2 anchor) {
    return add("anchor", on([=](Node& node) { node.setAnchor(anchor); }));
}
Op& Op::size(Size size) {
    // Kept in the source as well, since a view is given its size when made and ignoreSize() asks
    // whether there is one.
    source_.size = size;
    // The empty call catches views before Node& does: no size is forced on them here, not even on
    // one that already exists.
    return add("size", on([](View&) {}, [=](Node& node) { node.forceSize(size); }));
}
Op& Op::scale(double scale) {
    return add("scale", on([=](Node& node) { node.setScale(scale); }));
}
Op& Op::scaleX(double scale) {
    return add("scaleX", on([=](Node& node) { node.setScaleX(scale); }), Turn::Second);
}
Op& Op::scaleY(double scale) {
    return add("scaleY", on([=](Node& node) { node.setScaleY(scale); }), Turn::Second);
}
Op& Op::dir(double degrees) {
    return add("dir", on([=](Node& node) { node.setRotation(degrees); }));
}
Op& Op::z(int z) {
    return add("z", on([=](Node& node) { node.setZ(z); }));
}
Op& Op::color(Color color) {
    return add("color", on([=](TextField& field) { field.label().setTextColor(color); },
                           [=](Node& node) { node.setColor(color); }));
}
Op& Op::opacity(double opacity) {
    return add("opacity", on([=](Node& node) { node.setOpacity(opacity); }));
}
Op& Op::visible(bool visible) {
    return add("visible", on([=](Node& node) { node.setVisible(visible); }));
}
Op& Op::effect(Effect effect) {
    return add("effect", on([=](Node& node) { node.setEffect(effect); }));
}
Op& Op::name(std::string name) {
    return add("name", on([=](Node& node) { node.setName(name); }));
}
Op& Op::tag(int tag) {
    return add("tag", on([=](Node& node) { node.setTag(tag); }));
}
// Comes last, so that the node joins its parent with the earlier turns done. `keep` holds a parent
// that has an owner for as long as this record lives; without an owner the bare pointer counts,
// and the record has to be applied while the parent exists.
Op& Op::to(Node& parent) {
    // A parent that is still being constructed has no owner to share.
    return add("to", on([parent = &parent, keep = parent.weak_from_this().lock()](Node& node) {
                   // A node that already hangs somewhere stays there, so applying the record again
                   // doesn't move it.
                   if (!node.parent()) parent->add(node.shared_from_this());
               }),
               Turn::Last);
}

// ---- what can be touched -----------------------------------------------------------------------

Op& Op::touchable(bool touchable) {
    // After disable(), which sets the touch too: disable(true) with touchable(true) gives a dimmed
    // node that still takes the finger.
    return add("touchable", on([=](Node& node) { node.setTouch(touchable); }), Turn::Second);
}
Op& Op::enable(bool enabled) {
    return add("enable", on([=](Node& node) { node.setEnabled(enabled); }));
}
Op& Op::swallow(bool swallow) {
    return add("swallow",
               on([=](Node& node) { node.setSwallow(swallow ? Swallow::Yes : Swallow::No); }));
}
Op& Op::propagateTouchEvents(bool propagate) {
    return add("propagateTouchEvents", on([=](Node& node) { node.setTellParent(propagate); }));
}
Op& Op::highlight(bool highlighted) {
    return add("highlight", on([=](Node& node) { node.setHighlighted(highlighted); }));
}
Op& Op::gray(bool gray) {
    // Also after disable(), so gray(false) keeps a disabled node bright.
    return add("gray", on([=](Node& node) { node.setBright(!gray); }), Turn::Second);
}
Op& Op::disable(bool disabled) {
    // Switches off the touch, not setEnabled() as ex::gray does, so enable() remains a matter of
    // its own.
    return add("disable", on([=](Node& node) {
                   node.setBright(!disabled);
                   node.setTouch(!disabled);
               }));
}
Op& Op::ignoreSize(bool ignore) {
    const auto force = [=](Node& node, const Op& all) {
        // False pins the node to the size it has by then, unless size() has pinned it already;
        // true forces an empty size, even over size(). img() runs in the same turn, so it has to
        // be called first if its picture is to count for the pinned size.
        if (ignore || !all.source().size) node.forceSize(ignore ? Size() : node.size());
    };
    return add("ignoreSize", force, Turn::Second);
}
Op& Op::onTouch(Call<TouchPhase, const Touch&> touched) {
    // The touch, click and press handlers of a node lie in one KitPress, so separate options can
    // set them, and each replaces only its own.
    return add("onTouch", on([=](Node& node) { KitPress::of(node).touched = touched; }));
}
Op& Op::onClick(Call<Node&> clicked) {
    return add("onClick", on([=](Node& node) { KitPress::of(node).clicked = clicked; }));
}
Op& Op::onPress(Call<Node&> pressed, Call<Node&> released) {
    return add("onPress", on([=](Node& node) {
                   KitPress::of(node).pressed = pressed;
                   KitPress::of(node).released = released;
               }));
}

// ---- texts -------------------------------------------------------------------------------------

Op& Op::str(std::string text) {
    // Texts come after the fonts, gaps and link handlers of the first turn, so a rich text is put
    // together with these in place.
    return add("str",
               on([=](Label& label) { label.setText(text); },
                  [=](Button& button) { button.setTitle(text); },
                  [=](DigitStrip& digits) { digits.setText(text); },
                  [=](BitmapText& letters) { letters.setText(text); },
                  [=](RichLabelText& label) { label.setRichText(text); },
                  [=](RichText& rich) { rich.parseFromFormatString(text); },
                  [=](TextField& field) { field.setText(text); }),
               Turn::Second);
}
Op& Op::strColor(Color color) {
    return add("strColor", onText([=](auto& text) { text.setTextColor(color); }));
}
Op& Op::font(std::string file) {
    return add("font", onText([=](auto& text) { text.setFont(file); }));
}
Op& Op::fontSize(double points) {
    return add("fontSize", onText([=](auto& text) { text.setFontSize(points); }));
}
Op& Op::outline(Outline outline) {
    return add("outline",
               onText([=](auto& text) { text.setOutline(outline.color, outline.size); }));
}
Op& Op::shadow(Shadow shadow) {
    return add("shadow", onText([=](auto& text) {
                   text.setShadow(shadow.color, shadow.offset, shadow.radius);
               }));
}
Op& Op::clipMargin(bool clip) {
    return add("clipMargin", onText([=](Label& text) { text.setTrim(clip); }));
}

// ---- rich texts --------------------------------------------------------------------------------

Op& Op::space(double points) {
    // `engine::` has to be written out: RichText alone means the one of game::ex here, which hides
    // the engine's.
    return add("space", on([=](engine::RichText& text) { text.setLineSpacing(points); }));
}
Op& Op::icon_gap(double points) {
    return add("icon_gap", on([=](RichLabelText& label) { label.icon_gap = points; }));
}
Op& Op::icon_width(double points) {
    return add("icon_width", on([=](RichLabelText& label) { label.icon_width = points; }));
}
Op& Op::linkClick(Call<Node&> clicked) {
    return add("linkClick", on([=](RichLabelText& label) { label.linkClick = clicked; }));
}
Op& Op::onLinkClick(Call<int> clicked) {
    return add("onLinkClick", on([=](RichText& text) { text.onLinkClick = clicked; }));
}
Op& Op::onItemButton(Call<int64_t> clicked) {
    return add("onItemButton", on([=](RichLabelText& label) { label.onItemButton = clicked; }));
}

// ---- pictures ----------------------------------------------------------------------------------

Op& Op::path(std::string folder) {
    // No change of the node, just the folder for making it and for the pictures of this record.
    // There is one for all: the last path() counts even for an img() called before it.
    source_.path = std::move(folder);
    return *this;
}
Op& Op::img(std::string picture) {
    // A button loses its pressed and disabled pictures here, and img() runs after imgSelect() and
    // imgDisable(). A button with a picture for each state therefore needs imgNormal(), which
    // leaves the other two alone.
    return add("img",
               onPicture(
                   std::move(picture),
                   [](Button& button, Picture picture) {
                       button.setPicture(picture);
                       button.setPressedPicture({});
                       button.setDisabledPicture({});
                   },
                   [](Sprite& sprite, Picture picture) { sprite.setPicture(picture); }),
               Turn::Second);
}
Op& Op::texture(TexturePtr texture) {
    return add("texture", on([=](Sprite& sprite) { sprite.setPicture(Picture::whole(texture)); }),
               Turn::Second);
}
Op& Op::scale9Enabled(bool enabled) {
    // Slices without naming borders; insets() follows in the second turn and has the last word,
    // even over scale9Enabled(false).
    return add("scale9Enabled",
               on([=](Sprite& sprite) { enabled ? sprite.setSlice() : sprite.removeSlice(); }));
}
Op& Op::insets(Borders borders) {
    return add("insets", on([=](Sprite& sprite) { sprite.setSlice(borders); }), Turn::Second);
}
Op& Op::blend(Blend blend) {
    return add("blend", on([=](Sprite& sprite) { sprite.setBlend(blend); },
                           [=](FlipBook& effect) { effect.setBlend(blend); },
                           [=](Skeleton& figure) { figure.setBlend(blend); },
                           [=](DigitStrip& digits) { digits.setBlend(blend); }));
}
Op& Op::flipX(bool flip) {
    // setFlip() takes both axes, so the other one is read back and kept; flipX(true) and
    // flipY(true) add up.
    return add("flipX", on([=](Node& node) { node.setFlip(flip, node.flipY()); }));
}
Op& Op::flipY(bool flip) {
    return add("flipY", on([=](Node& node) { node.setFlip(node.flipX(), flip); }));
}

// ---- buttons, check boxes, sliders -------------------------------------------------------------

Op& Op::imgNormal(std::string picture) {
    return add(
        "imgNormal",
        onPicture(
            std::move(picture), [](Slider& slider, Picture picture) { slider.setThumb(picture); },
            [](Button& button, Picture picture) { button.setPicture(picture); }));
}
Op& Op::imgSelect(std::string picture) {
    return add("imgSelect",
               onPicture(
                   std::move(picture),
                   [](Slider& slider, Picture picture) { slider.setPressedThumb(picture); },
                   [](Button& button, Picture picture) { button.setPressedPicture(picture); }));
}
Op& Op::imgDisable(std::string picture) {
    return add("imgDisable",
               onPicture(
                   std::move(picture),
                   [](Slider& slider, Picture picture) { slider.setDisabledThumb(picture); },
                   [](Button& button, Picture picture) { button.setDisabledPicture(picture); }));
}
Op& Op::pressedActionEnabled(bool enabled) {
    return add("pressedActionEnabled", on([=](Button& button) { button.setZoom(enabled); }));
}
Op& Op::imgActive(std::string picture) {
    return add("imgActive", onPicture(std::move(picture), [](CheckBox& box, Picture picture) {
                   box.setMark(picture);
               }));
}
Op& Op::imgActiveDisable(std::string picture) {
    return add("imgActiveDisable",
               onPicture(std::move(picture),
                         [](CheckBox& box, Picture picture) { box.setDisabledMark(picture); }));
}
Op& Op::selected(bool selected) {
    return add("selected", on([=](CheckBox& box) { box.setSelected(selected); }));
}
Op& Op::onCheck(Call<bool> toggled) {
    return add("onCheck", on([=](CheckBox& box) { box.onToggled(toggled); }));
}
Op& Op::imgProcess(std::string picture) {
    return add("imgProcess", onPicture(std::move(picture), [](Slider& slider, Picture picture) {
                   slider.setFillPicture(picture);
               }));
}
Op& Op::onSlide(Call<double> dragged) {
    return add("onSlide", on([=](Slider& slider) { slider.onDragged(dragged); }));
}

// ---- bars --------------------------------------------------------------------------------------

Op& Op::percent(double percent) {
    return add("percent", on([=](Progress& bar) { bar.setPercent(percent); },
                             [=](Slider& slider) { slider.setPercent(percent); }));
}
Op& Op::radial(bool radial) {
    // Reads the midpoint from the bar, so it waits for midpoint() of the first turn; otherwise it
    // would pass on the old one.
    return add("radial", on([=](Progress& bar) { bar.setRadial(radial, bar.midpoint()); }),
               Turn::Second);
}
Op& Op::midpoint(Vec2 point) {
    return add("midpoint", on([=](Progress& bar) { bar.setMidpoint(point); }));
}
Op& Op::barChangeRate(Vec2 axes) {
    // Just the sign counts: (1, 0) and (0.5, 0) both let the bar grow along x alone.
    return add("barChangeRate",
               on([=](Progress& bar) { bar.setGrowth(bar.midpoint(), axes.x > 0, axes.y > 0); }));
}
Op& Op::reverse(bool reverse) {
    return add("reverse", on([=](Progress& bar) { bar.setReversed(reverse); }));
}

// ---- text fields -------------------------------------------------------------------------------

Op& Op::password(bool password, std::string passwordChar) {
    return add("password",
               on([=](TextField& field) { field.setMask(password ? passwordChar : ""); }));
}
Op& Op::maxLen(int characters) {
    return add("maxLen", on([=](TextField& field) { field.setMaxLength(characters); }));
}
Op& Op::placeholder(std::string text) {
    return add("placeholder", on([=](TextField& field) { field.setPlaceholder(text); }));
}
Op& Op::placeholderColor(Color color) {
    return add("placeholderColor", on([=](TextField& field) { field.setPlaceholderColor(color); }));
}
Op& Op::onEvent(std::function<void(TextField::Event)> heard) {
    return add("onEvent", on([=](TextField& field) { field.onEvent(heard); }));
}

// ---- panels and all that scrolls ---------------------------------------------------------------

Op& Op::bgImg(std::string picture) {
    return add("bgImg", onPicture(std::move(picture), [](Panel& panel, Picture picture) {
                   panel.setPicture(picture);
               }));
}
Op& Op::bgColor(Color color) {
    return add("bgColor", on([=](Panel& panel) { panel.setFill(color); }));
}
Op& Op::clipping(bool clip) {
    return add("clipping", on([=](Panel& panel) { panel.setClip(clip); }));
}
Op& Op::direction(Direction direction) {
    return add("direction", on([=](ScrollView& view) { view.setDirection(direction); }));
}
Op& Op::bounce(bool bounce) {
    return add("bounce", on([=](ScrollView& view) { view.setBounce(bounce); }));
}
Op& Op::innerSize(Size size) {
    return add("innerSize", on([=](ScrollView& view) { view.setInnerSize(size); }));
}
Op& Op::scrollTo(Vec2 percent) {
    // A percent means something only once innerSize() and direction() have been set, hence the
    // last turn.
    return add("scrollTo", on([=](ScrollView& view) { view.scrollToPercent(percent); }),
               Turn::Last);
}
Op& Op::onScroll(Call<ScrollView&> scrolled) {
    return add("onScroll",
               on([=](ScrollView& view) { view.onScroll([scrolled, &view] { scrolled(view); }); }));
}
Op& Op::bindVertical(const std::shared_ptr<Slider>& slider) {
    // After the first turn, when innerSize() is set, so the percent first shown on the slider fits
    // the content. The record itself holds the slider for as long as it lives.
    return add("bindVertical", bind(&BoundSliders::vertical, slider), Turn::Second);
}
Op& Op::bindHorizental(const std::shared_ptr<Slider>& slider) {
    return add("bindHorizental", bind(&BoundSliders::horizontal, slider), Turn::Second);
}
Op& Op::pages(std::vector<NodePtr> pages) {
    // The pages are shared, not copied, so a record with them suits one view; the same holds for
    // items() and children().
    return add("pages", on([=](PageView& view) {
                   for (const NodePtr& page : pages) view.addPage(page);
               }));
}
Op& Op::page(int index) {
    // Last, because a page has to be added before it can be turned to.
    return add("page", on([=](PageView& view) { view.scrollToPage(index); }), Turn::Last);
}
Op& Op::threshold(double points) {
    return add("threshold", on([=](PageView& view) { view.setThreshold(points); }));
}
Op& Op::onTurn(Call<int> turned) {
    return add("onTurn", on([=](PageView& view) { view.onTurned(turned); }));
}
Op& Op::items(std::vector<NodePtr> items) {
    return add("items", on([=](ListView& list) {
                   for (const NodePtr& item : items) list.append(item);
               }));
}
Op& Op::model(const NodePtr& item, int count) {
    return add("model", on([=](ListView& list) {
                   list.setTemplate(item);
                   list.setCount(count);
               }));
}
Op& Op::margin(double gap) {
    return add("margin", on([=](ListView& list) { list.setGap(gap); }));
}
Op& Op::onSelect(std::function<void(Node&, int)> selected) {
    return add("onSelect", on([=](ListView& list) { list.onItem(selected); }));
}
Op& Op::children(std::vector<Layer> layers) {
    return add("children", on([=](Parallax& scenery) {
                   for (const Layer& layer : layers)
                       scenery.addLayer(layer.node, layer.z, layer.ratio, layer.offset);
               }));
}

// ---- figures, effects, particles ---------------------------------------------------------------

Op& Op::file(std::string file) {
    // Read when a node is made; on a node that exists it changes nothing. width() and height()
    // work the same way.
    source_.file = std::move(file);
    return *this;
}
Op& Op::width(double width) {
    source_.width = width;
    return *this;
}
Op& Op::height(double height) {
    source_.height = height;
    return *this;
}
Op& Op::start(int first) {
    // Serves two kinds: for a digit strip it is the code of the first character, 48 for '0'; a
    // flip-book starts to play at that frame.
    source_.start = first;
    return add("start", on([=](FlipBook& effect) { effect.gotoAndPlay(first); }), Turn::Second);
}
Op& Op::animation(Animation animation) {
    // In the second turn, so mix() and the handlers for start, complete and end are in place
    // before the animation is set. The track counts for figures only, the event handler and the
    // easing for views only.
    return add("animation",
               on(
                   [=](Skeleton& figure) {
                       figure.setAnimation(animation.track, animation.name, animation.loop);
                   },
                   [=](View& view) {
                       view.play(animation.name, animation.loop, animation.onEvent, animation.ease);
                   }),
               Turn::Second);
}
Op& Op::mix(std::vector<Mix> mixes) {
    return add("mix", on([=](Skeleton& figure) {
                   for (const Mix& mix : mixes) figure.setMix(mix.fr, mix.to, mix.dt);
               }));
}
Op& Op::speed(double factor) {
    return add("speed", on([=](Skeleton& figure) { figure.setTimeScale(factor); }));
}
Op& Op::weapon(std::string look) { return add("weapon", wear("weapon", std::move(look))); }
Op& Op::subweapon(std::string look) {
    return add("subweapon", wear("weapon_sub", std::move(look)));
}
Op& Op::wing(std::string look) { return add("wing", wear("wing", std::move(look))); }
Op& Op::head(std::string look) { return add("head", wear("hat", std::move(look))); }
Op& Op::debug(bool showBones) {
    return add("debug", on([=](Skeleton& figure) { figure.setDrawBones(showBones); }));
}
Op& Op::onStart(Call<const SkeletonEvent&> started) {
    return add("onStart", onSkeleton(SkeletonEvent::Start, std::move(started)));
}
Op& Op::onComplete(Call<const SkeletonEvent&> completed) {
    return add("onComplete", onSkeleton(SkeletonEvent::Complete, std::move(completed)));
}
Op& Op::onEnd(Call<const SkeletonEvent&> ended) {
    return add("onEnd", onSkeleton(SkeletonEvent::End, std::move(ended)));
}
Op& Op::sequence(std::string name) {
    return add("sequence", on([=](FlipBook& effect) { effect.playSequence(name); }), Turn::Second);
}
Op& Op::frame(int frame) {
    // Stops a flip-book that ex::effect or reversed() has set playing, as it runs after both.
    return add("frame", on([=](FlipBook& effect) { effect.gotoAndStop(frame); }), Turn::Second);
}
Op& Op::loop(bool loop) {
    return add("loop", on([=](FlipBook& effect) { effect.setLoop(loop); }), Turn::Last);
}
Op& Op::reversed(bool reversed) {
    return add("reversed", on([=](FlipBook& effect) {
                   effect.setReversed(reversed);
                   effect.play();  // from its other end
               }));
}
Op& Op::additive(bool additive) {
    // Overrules what ex::effect chose by the file's name: additive(false) takes the light from an
    // "_Add.gaf" as well.
    return add("additive", on([=](FlipBook& effect) { effect.setAdditive(additive); }));
}
Op& Op::onFrame(Call<int> played) {
    return add("onFrame", on([=](FlipBook& effect) { effect.onFrame(played); }));
}
Op& Op::onNextLoop(Call<> looped) {
    return add("onNextLoop", on([=](FlipBook& effect) { effect.onNextLoop(looped); }));
}
Op& Op::onFinish(Call<> finished) {
    return add("onFinish", on([=](FlipBook& effect) { effect.onFinished(finished); }));
}
Op& Op::onEvent(Call<const std::string&> reached) {
    // Shares its key with the onEvent() of text fields, so a record holds one of the two. Of a
    // figure's keyed event only the name is passed on, to suit the handler.
    return add("onEvent", on([=](FlipBook& effect) { effect.onEvent(reached); },
                             [=](Skeleton& figure) {
                                 figure.on(SkeletonEvent::Keyed, [=](const SkeletonEvent& event) {
                                     reached(event.name);
                                 });
                             }));
}
Op& Op::autoRemoveOnFinish(bool remove) {
    return add("autoRemoveOnFinish",
               on(
                   [=](FlipBook& effect) {
                       effect.setRemoveWhenFinished(remove);
                       // With true the finish handler is emptied, and one from onFinish() goes
                       // too, as that was set in the first turn.
                       if (remove) effect.onFinished({});
                   },
                   [=](Particles& particles) { particles.setRemoveWhenFinished(remove); }),
               Turn::Second);
}
Op& Op::sourcePosition(Vec2 source) {
    return add("sourcePosition", on([=](Particles& particles) {
                   // The style is read, changed in one place and set again, so the other settings
                   // stay; positionType() does the same.
                   ParticleStyle style = particles.style();
                   style.source.value = source;
                   particles.setStyle(style);
               }));
}
Op& Op::positionType(ParticleStyle::Movement movement) {
    return add("positionType", on([=](Particles& particles) {
                   ParticleStyle style = particles.style();
                   style.movement = movement;
                   particles.setStyle(style);
               }));
}

}  // namespace game::ex
