#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/extension/Call.h"
#include "engine/anim/ParticleStyle.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"

namespace engine {
class Slider;
struct SkeletonEvent;
}  // namespace engine

namespace game {

/// The anchors by their bare names: `op().anchor(LEFT_CENTER)`.
using namespace engine::anchor;

namespace ex {

struct Outline {
    double size = 1;
    engine::Color color = engine::WHITE;
};
struct Shadow {
    engine::Color color = engine::WHITE;
    engine::Vec2 offset{1, 1};
    double radius = 1;
};
struct Animation {
    std::string name;
    int track = 0;
    bool loop = false;
    // Only of a layout:
    engine::Ease ease = {};
    std::function<void(const std::string& event)> onEvent = {};
};
/// Seconds in which one animation of a figure fades into another.
struct Mix {
    std::string fr, to;
    double dt = 0;
};
/// A child of a parallax node.
struct Layer {
    engine::NodePtr node;
    int z = 0;
    engine::Vec2 ratio, offset;
};

/// What a node is made of, how it looks and what it does: options in any order, from which the
/// builders of the kit make a node and with which `ex::set` changes one.
///
///     const Op gold = op().fontSize(24).strColor({255, 210, 90});
///     ex::label(gold.with(op().str(price).pos(40, 12).to(panel)));
///
/// Every kind of node takes the options that it knows and leaves the others.
class Op {
public:
    // ---- every node ----------------------------------------------------------------------------

    Op& pos(engine::Vec2 position);
    Op& pos(double x, double y) { return pos({x, y}); }
    Op& x(double x);
    Op& y(double y);
    Op& anchor(engine::Vec2 anchor);
    /// Stretches pictures, wraps texts, lays panels out; 0 leaves a side to the content.
    Op& size(engine::Size size);
    Op& size(double width, double height) { return size({width, height}); }
    Op& scale(double scale);
    Op& scaleX(double scale);
    Op& scaleY(double scale);
    /// Degrees, clockwise.
    Op& dir(double degrees);  ///< unused
    Op& z(int z);
    /// A tint; of text fields the colour of the text.
    Op& color(engine::Color color);  ///< unused
    Op& opacity(double opacity);
    Op& visible(bool visible);
    Op& effect(engine::Effect effect);  ///< unused
    Op& name(std::string name);
    Op& tag(int tag);  ///< unused
    /// The parent; a node that has one stays where it is.
    Op& to(engine::Node& parent);
    Op& to(const engine::NodePtr& parent) { return to(*parent); }

    // ---- what can be touched -------------------------------------------------------------------

    /// Buttons and all that scrolls take touches by themselves; anything else needs this beside its
    /// handler.
    Op& touchable(bool touchable);
    Op& enable(bool enabled);  ///< unused
    /// Hides touches also from the lists around it, or from nothing.
    Op& swallow(bool swallow);                 ///< unused
    Op& propagateTouchEvents(bool propagate);  ///< unused
    Op& highlight(bool highlighted);           ///< unused
    /// Dimmed, but still there for the finger.
    Op& gray(bool gray);
    /// Dimmed and not touchable.
    Op& disable(bool disabled);
    /// As large as the content, whatever size was set.
    Op& ignoreSize(bool ignore);

    Op& onTouch(Call<engine::TouchPhase, const engine::Touch&> touched);  ///< unused
    /// Released inside, unless it was held for `onPress`.
    Op& onClick(Call<engine::Node&> clicked);
    /// Held for a second; `released` follows when the finger goes.
    Op& onPress(Call<engine::Node&> pressed, Call<engine::Node&> released = {});  ///< unused

    // ---- texts: labels, digits, the titles of buttons, text fields -----------------------------

    Op& str(std::string text);
    template <std::integral Number>
    Op& str(Number number) {
        return str(std::to_string(number));
    }
    Op& strColor(engine::Color color);
    Op& font(std::string file);
    Op& fontSize(double points);
    Op& outline(Outline outline);
    Op& shadow(Shadow shadow);
    /// Leaves out the empty margins above and below the letters.
    Op& clipMargin(bool clip);

    // ---- rich texts: see RichLabelText and RichText --------------------------------------------

    /// Between wrapped lines.
    Op& space(double points);
    Op& onLinkClick(Call<int> clicked);  ///< unused
    /// Of the icons of items.
    Op& icon_gap(double points);
    Op& icon_width(double points);
    Op& linkClick(Call<engine::Node&> clicked);  ///< unused
    Op& onItemButton(Call<int64_t> clicked);

    // ---- pictures ------------------------------------------------------------------------------

    /// The folder in which all names of this record are looked up.
    Op& path(std::string folder);
    /// One picture for all states.
    Op& img(std::string picture);
    Op& texture(engine::TexturePtr texture);  ///< unused
    Op& scale9Enabled(bool enabled);
    /// Borders of the nine-slice.
    Op& insets(engine::Borders borders);  ///< unused
    Op& blend(engine::Blend blend);
    Op& flipX(bool flip);  ///< unused
    Op& flipY(bool flip);  ///< unused

    // ---- buttons, check boxes, sliders ---------------------------------------------------------

    /// The button, the box of a check box, or the thumb of a slider.
    Op& imgNormal(std::string picture);
    Op& imgSelect(std::string picture);
    Op& imgDisable(std::string picture);
    Op& pressedActionEnabled(bool enabled);

    /// Of a check box: the pressed box, the mark, and both when it is disabled.
    Op& imgNormalSelect(std::string picture) { return imgSelect(std::move(picture)); }  ///< unused
    Op& imgActive(std::string picture);                                                 ///< unused
    /// Unused.
    Op& imgNormalDisable(std::string picture) { return imgDisable(std::move(picture)); }
    Op& imgActiveDisable(std::string picture);  ///< unused
    Op& selected(bool selected);
    Op& onCheck(Call<bool> toggled);

    /// Of a slider: what is laid over the track as far as the thumb.
    Op& imgProcess(std::string picture);  ///< unused
    Op& onSlide(Call<double> dragged);    ///< unused

    // ---- bars: ex::process, ex::bar and sliders ------------------------------------------------

    /// 0 to 100.
    Op& percent(double percent);
    Op& radial(bool radial);  ///< unused
    /// Where it grows from, 0 to 1 each way, and along which axes.
    Op& midpoint(engine::Vec2 point);      ///< unused
    Op& barChangeRate(engine::Vec2 axes);  ///< unused
    Op& reverse(bool reverse);             ///< unused

    // ---- text fields ---------------------------------------------------------------------------

    Op& password(bool password, std::string passwordChar = "*");  ///< unused
    /// In characters, -1 for any.
    Op& maxLen(int characters);                                        ///< unused
    Op& placeholder(std::string text);                                 ///< unused
    Op& placeholderColor(engine::Color color);                         ///< unused
    Op& onEvent(std::function<void(engine::TextField::Event)> heard);  ///< unused

    // ---- panels and all that scrolls -----------------------------------------------------------

    Op& bgImg(std::string picture);
    Op& bgColor(engine::Color color);  ///< unused
    Op& clipping(bool clip);

    Op& direction(engine::Direction direction);  ///< unused
    Op& bounce(bool bounce);
    Op& innerSize(engine::Size size);  ///< unused
    /// Percent of the way, from the left and from the top.
    Op& scrollTo(engine::Vec2 percent);                ///< unused
    Op& onScroll(Call<engine::ScrollView&> scrolled);  ///< unused
    /// The slider shows where the view is, and moves it. At 100 it is at the top, or at the left.
    Op& bindVertical(const std::shared_ptr<engine::Slider>& slider);    ///< unused
    Op& bindHorizental(const std::shared_ptr<engine::Slider>& slider);  ///< unused

    Op& pages(std::vector<engine::NodePtr> pages);  ///< unused
    Op& page(int index);                            ///< unused
    /// How far a drag must go to turn the page.
    Op& threshold(double points);  ///< unused
    Op& onTurn(Call<int> turned);  ///< unused

    Op& items(std::vector<engine::NodePtr> items);  ///< unused
    /// So many copies of one item.
    Op& model(const engine::NodePtr& item, int count);                          ///< unused
    Op& margin(double gap);                                                     ///< unused
    Op& onSelect(std::function<void(engine::Node& item, int index)> selected);  ///< unused

    Op& children(std::vector<Layer> layers);  ///< unused

    // ---- figures, effects, particles and whatever else comes from a file -----------------------

    Op& file(std::string file);
    /// Of a picture cut into digits: the size of a cell.
    Op& width(double width);
    Op& height(double height);
    /// The character code in the first cell of digits; the frame from which an effect plays on.
    Op& start(int first);  ///< unused

    Op& animation(Animation animation);
    Op& mix(std::vector<Mix> mixes);
    Op& speed(double factor);  ///< unused
    /// What a leader wears, by the names of its looks.
    Op& weapon(std::string look);                                  ///< unused
    Op& subweapon(std::string look);                               ///< unused
    Op& wing(std::string look);                                    ///< unused
    Op& head(std::string look);                                    ///< unused
    Op& debug(bool showBones);                                     ///< unused
    Op& onStart(Call<const engine::SkeletonEvent&> started);       ///< unused
    Op& onComplete(Call<const engine::SkeletonEvent&> completed);  ///< unused
    Op& onEnd(Call<const engine::SkeletonEvent&> ended);           ///< unused

    Op& sequence(std::string name);
    Op& frame(int frame);  ///< unused
    Op& loop(bool loop);
    Op& reversed(bool reversed);  ///< unused
    Op& additive(bool additive);
    Op& onFrame(Call<int> played);  ///< unused
    Op& onNextLoop(Call<> looped);
    /// Not told when the effect removes itself.
    Op& onFinish(Call<> finished);
    /// A keyed event of a figure or an effect was reached.
    Op& onEvent(Call<const std::string&> reached);  ///< unused
    Op& autoRemoveOnFinish(bool remove);

    Op& sourcePosition(engine::Vec2 source);                     ///< unused
    Op& positionType(engine::ParticleStyle::Movement movement);  ///< unused

    // ---- for the builders ----------------------------------------------------------------------

    /// This record with another one laid over it: what both name is as the other one says.
    Op with(const Op& other) const;
    void apply(engine::Node& node) const;

    /// What a node is made from; builders read it before there is a node.
    struct Source {
        std::optional<std::string> path, file;
        std::optional<double> width, height;
        std::optional<int> start;
        std::optional<engine::Size> size;
    };
    const Source& source() const { return source_; }

private:
    using Change = std::function<void(engine::Node& node, const Op& all)>;
    /// Which options wait for others, in whatever order they were written.
    enum class Turn : uint8_t { First, Second, Last };
    struct Option {
        std::string_view key;
        Turn turn;
        Change change;
    };

    Op& add(std::string_view key, Change change, Turn turn = Turn::First);

    std::vector<Option> options_;  ///< in the order in which they apply
    Source source_;
};

/// Begins a record.
inline Op op() { return {}; }

/// Changes a node that exists, also one from a layout, and answers it.
template <class Kind>
#if __has_cpp_attribute(gnu::no_dangling)
[[gnu::no_dangling]]  // it answers the node, not the options
#endif
Kind& set(Kind& node, const Op& options) {
    options.apply(node);
    return node;
}

}  // namespace ex

using ex::op;

}  // namespace game
