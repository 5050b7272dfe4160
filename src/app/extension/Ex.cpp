/*
 * Makes nodes of the engine's and the game's kinds from recorded options. The work is done in
 * build(), which lays the options over a preset, makes the node from the record's source and then
 * applies the changes to it. What a constructor needs, such as a file, has to be in the source,
 * since the changes run on a finished node. Figures and flip-books take their assets from the
 * shared caches.
 */
#include "app/extension/Ex.h"

#include <stdexcept>

#include "app/config/Folders.h"
#include "app/extension/AssetCache.h"
#include "app/extension/OptionCache.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/extension/ui/RichText.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Skeleton.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Parallax.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/DigitStrip.h"
#include "engine/ui/Bar.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/Slider.h"

namespace game::ex {

using namespace engine;

namespace {

/// Makes a node from the options, laid over the preset if there is one of that name.
template <class Make>
auto build(const char* kind, const Op& options, Preset preset, Make make) {
    // The record is used twice: its source for the constructor, then its changes on the new node.
    // Both come from the same merged record, or a file named by the preset would be lost.
    const auto finish = [&make](const Op& all) {
        auto node = make(all.source());
        all.apply(*node);
        return node;
    };
    const Op* const below = presets().get(kind, preset);
    // The caller's options win key by key: a preset with fontSize 20 and a red strColor, under
    // fontSize 24, gives 24 and red.
    return below ? finish(below->with(options)) : finish(options);
}

template <class Kind>
std::shared_ptr<Kind> build(const char* kind, const Op& options, Preset preset) {
    return build(kind, options, preset, [](const Op::Source&) { return make<Kind>(); });
}

const std::string& fileOf(const Op::Source& source, const char* kind) {
    // Throws before a node is made; `kind` serves the message.
    if (!source.file) throw std::logic_error(std::string("a file is required for a ") + kind);
    return *source.file;
}

/// A button of a fixed look, whose title keeps its font and size.
Ptr<Button> fixedButton(const char* picture, Size size, double fontSize, const Op& options) {
    // Laid in three steps: the look, the caller's options, then font and size on top. So button2
    // with fontSize(40) still gets 24, while a size or picture of the caller's replaces the fixed
    // one.
    return button(op().img(picture).path(UI_PATH).scale9Enabled(true).size(size).with(options).with(
        op().font("").fontSize(fontSize)));
}

}  // namespace

// ---- pictures and texts ------------------------------------------------------------------------

Ptr<Node> node(const Op& options, Preset preset) { return build<Node>("node", options, preset); }
Ptr<Sprite> sprite(const Op& options, Preset preset) {
    return build<Sprite>("sprite", options, preset);
}
Ptr<Label> label(const Op& options, Preset preset) {
    return build<Label>("label", options, preset);
}
Ptr<RichLabelText> richLabel(const Op& options, Preset preset) {
    // Shares the presets of plain labels, as the kind asked for is "label".
    return build<RichLabelText>("label", options, preset);
}
Ptr<RichText> text(const Op& options, Preset preset) {
    return build<RichText>("text", options, preset);
}
Ptr<DigitStrip> cmlabel(const Op& options, Preset preset) {
    return build("cmlabel", options, preset, [](const Op::Source& source) {
        // Width and height fall back to 0 and the first character to '0'; start(65) would make it
        // 'A'.
        return make<DigitStrip>(pictures::find(source.file.value_or(""), FONT_PATH),
                                Size{source.width.value_or(0), source.height.value_or(0)},
                                char(source.start.value_or('0')));
    });
}
Ptr<BitmapText> bmlabel(const Op& options, Preset preset) {
    return build("bmlabel", options, preset, [](const Op::Source& source) {
        return make<BitmapText>(FONT_PATH + fileOf(source, "bmlabel"));
    });
}
Ptr<Progress> process(const Op& options, Preset preset) {
    return build<Progress>("process", options, preset);
}
Ptr<Bar> bar(const Op& options, Preset preset) { return build<Bar>("bar", options, preset); }

Label& set(Label& label, Preset preset) {
    // Without such a preset the label stays as it is.
    if (const Op* options = presets().get("label", preset)) options->apply(label);
    return label;
}

// ---- buttons and inputs ------------------------------------------------------------------------

Ptr<Button> button(const Op& options, Preset preset) {
    return build<Button>("button", options, preset);
}
Ptr<Button> button2(const Op& options) {
    return fixedButton("Common/btn/common_btn_1.png", {170, 65}, 24, options);
}
Ptr<Button> button3(const Op& options) {
    return fixedButton("Common/btn/common_btn_tab.png", {150, 30}, 18, options);
}
Ptr<Button> opacitybutton(double width, double height) { return button(op().size(width, height)); }
void delayEnable(Button& button, double seconds) {
    button.setTouch(false);
    // The timer may fire when the button is gone, and the callback has only a reference; weakly()
    // ties it to the button.
    timers::once(seconds, weakly(&button, [&button] { button.setTouch(true); }));
}
void gray(Node& widget, bool gray) {
    // Goes further than Op::gray, which changes the brightness alone.
    widget.setBright(!gray);
    widget.setEnabled(!gray);
}

Ptr<CheckBox> check(const Op& options, Preset preset) {
    return build<CheckBox>("check", options, preset);
}
Ptr<Slider> slider(const Op& options, Preset preset) {
    return build<Slider>("slider", options, preset);
}
Ptr<TextField> input(const Op& options, Preset preset) {
    return build<TextField>("input", options, preset);
}

// ---- containers --------------------------------------------------------------------------------

Ptr<Panel> layout(const Op& options, Preset preset) {
    return build<Panel>("layout", options, preset);
}
Ptr<PageView> page(const Op& options, Preset preset) {
    return build<PageView>("page", options, preset);
}
Ptr<ScrollView> scroll(const Op& options, Preset preset) {
    return build<ScrollView>("scroll", options, preset);
}
Ptr<ListView> list(const Op& options, Preset preset) {
    return build<ListView>("list", options, preset);
}
Ptr<Parallax> parallax(const Op& options, Preset preset) {
    return build<Parallax>("parallax", options, preset);
}
Ptr<View> view(const Op& options, Preset preset) {
    // The size goes to the constructor because Op::size passes views over when the changes are
    // applied.
    return build("view", options, preset, [](const Op::Source& source) {
        return make<View>(source.path.value_or(RES_PATH) + fileOf(source, "view"),
                          source.size.value_or(Size()));
    });
}

// ---- figures and effects -----------------------------------------------------------------------

Ptr<Skeleton> skeleton(const Op& options, Preset preset) {
    // The name serves as folder and as file: "hero" asks for SPINE_PATH + "hero/hero".
    return build("skeleton", options, preset, [](const Op::Source& source) {
        const std::string& file = fileOf(source, "skeleton");
        return make<Skeleton>(
            skeletonAssets().cache(source.path.value_or(SPINE_PATH) + file + "/" + file));
    });
}
Ptr<FlipBook> effect(const Op& options, Preset preset) {
    return build("effect", options, preset, [](const Op::Source& source) {
        const std::string file = source.path.value_or(EFFECT_PATH) + fileOf(source, "effect");
        const auto effect = make<FlipBook>(gafAssets().cache(file));
        effect->setAdditive(isLight(file));
        // Plays before the options are applied, so frame() can still stop it and additive() can
        // overrule what the file's name decided.
        effect->play();
        return effect;
    });
}
Ptr<Particles> particle(const Op& options, Preset preset) {
    // The name is passed on as given; path() plays no part here.
    return build("particle", options, preset, [](const Op::Source& source) {
        return make<Particles>(fileOf(source, "particle"));
    });
}

}  // namespace game::ex
