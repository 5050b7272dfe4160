/*
 * Checks the small builders for labels, buttons, sliders, views and effects: how option records
 * and named presets combine, and how the nodes behave once frames run and fingers touch them.
 * Options are gathered in a record first and applied together, so precedence depends on the key
 * and not on the order of the calls. Tests that need files put them into a GameFiles of their own
 * before they load anything. Time is counted in frames, 60 to a second.
 */
#include "app/extension/AssetCache.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/frame/Frame.h"
#include "engine/anim/FlipBook.h"
#include "engine/debug/Fingers.h"
#include "engine/text/DigitStrip.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Slider.h"

using namespace game;
using namespace engine;
using testing::ElementsAre;

namespace {

class KitTest : public Frame {
protected:
    KitTest() { director().scene()->add(panel); }

    const std::shared_ptr<Panel> panel = ex::layout(op().size(400, 300));
};

}  // namespace

TEST_F(KitTest, OptionsComeInAnyOrder) {
    // The narrower option wins wherever it stands: x(7) over the 40 of pos, though pos comes
    // later, and scaleX(3) over scale(2).
    const auto label = ex::label(
        op().x(7).to(panel).scaleX(3).pos(40, 12).scale(2).str(1200).anchor(LEFT_CENTER).z(5));
    EXPECT_EQ(label->position(), (Vec2{7, 12}));
    EXPECT_EQ(label->scaleX(), 3);
    EXPECT_EQ(label->scaleY(), 2);
    EXPECT_EQ(label->text(), "1200");
    EXPECT_EQ(label->parent(), panel.get());

    const auto other = ex::node();
    ex::set(*label, op().to(other));
    EXPECT_EQ(label->parent(), panel.get()) << "a node that has a parent stays there";
}

TEST_F(KitTest, APresetLiesBelowTheOptionsAndStaysAsItIs) {
    // The size of the record beats that of the preset, and the outline, which the record leaves
    // open, comes from the preset.
    const auto label =
        ex::label(op().fontSize(30).shadow({.color = WHITE, .offset = {3, 3}}), "LABEL_MAP");
    EXPECT_EQ(label->style().size, 30);
    EXPECT_EQ(label->style().outline, 1);
    EXPECT_EQ(label->style().shadowColor, WHITE);
    EXPECT_EQ(label->style().shadowBlur, 1) << "a shadow is replaced as a whole";
    // Still 20 after the label of size 30, so options must never be written into the shared
    // preset. An unknown preset name changes nothing.
    EXPECT_EQ(ex::label({}, "LABEL_MAP")->style().size, 20);
    EXPECT_EQ(ex::label(op().fontSize(30), "no such")->style(), (TextStyle{.size = 30}));

    const auto power = ex::cmlabel(op().str(1234), "CMLABEL_RANK_POW");
    // Four digits of 19 each, so the label is 76 wide.
    EXPECT_EQ(power->size(), (Size{4 * 19, 33}));
}

TEST_F(KitTest, ARecordLaidOverAnotherWinsKeyByKey) {
    const ex::Op small = op().fontSize(12).strColor(BLACK).x(5);
    // x and pos are separate keys, so the x of 5 survives the later pos(1, 2) and still beats its
    // 1. The colour is the same key in both, so white replaces black and only the size differs
    // from the default style.
    const auto label = ex::label(small.with(op().strColor(WHITE).pos(1, 2)));
    EXPECT_EQ(label->style(), (TextStyle{.size = 12}));
    EXPECT_EQ(label->position(), (Vec2{5, 2}));
}

TEST_F(KitTest, TextsOfALayoutGetTheLookThatTheyName) {
    const GameFiles own;
    // The title lies inside a scroll view, so names and looks have to be found below the first
    // level, too. "quest" names no preset and leaves the text plain.
    own.put("View/KitTest.json", R"({"children": [
        {"type": "scroll", "children": [{"name": "title", "text": "Bag", "data": "LABEL_TEXT_BOLD"}]},
        {"name": "other", "text": "Bag", "data": "quest"}]})");
    const View view("View/KitTest.csb");
    EXPECT_EQ(view.get<Label>("title").style().outline, 1);
    EXPECT_EQ(view.get<Label>("other").style().outline, 0);
    EXPECT_EQ(ex::set(view.get<Label>("other"), "LABEL_EXPBAR").style().size, 14);
}

TEST_F(KitTest, AnAnimationOfALayoutSwingsAndTellsItsEvents) {
    const GameFiles own;
    own.put("View/Kite.json", R"({"children": [{"name": "kite", "text": "Kite"}], "timelines": {
        "rise": {"length": 1, "events": [[0.5, "half"]],
                 "tracks": [{"node": "kite", "prop": "opacity", "keys": [[0, 0], [1, 200]]}]}}})");
    std::vector<std::string> heard;
    const auto view =
        ex::view(op().file("View/Kite.csb")
                     .to(panel)
                     .animation({.name = "rise", .ease = "in:2", .onEvent = [&](const auto& event) {
                                     heard.push_back(event);
                                 }}));
    // Halfway through the second, "in:2" gives 0.5 squared, a quarter of the track: 200 / 4 = 50.
    // The event at 0.5 follows the eased time, so it comes only after about 0.71 s, or 43 frames.
    frames(30);
    EXPECT_NEAR(view->get("kite").opacity(), 50, 5);
    EXPECT_TRUE(heard.empty());
    frames(30);
    EXPECT_THAT(heard, ElementsAre("half"));
}

TEST_F(KitTest, ALongPressIsNoClick) {
    std::vector<std::string> heard;
    const auto note = [&](const std::string& what) { return [&, what] { heard.push_back(what); }; };
    const auto button = ex::button(op().size(100, 50).pos(200, 150).to(panel));
    // Handlers can be added to a button that already exists, as set applies a new record to it.
    ex::set(*button, op().onClick(note("click")).onPress(note("press"), note("release")));

    fingers::tap(*button);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("click"));
    fingers::hold(*button, 1.1);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("press", "release"));
    // Both rounds hold for 70 frames, longer than a long press needs. Moved by 10 it still counts
    // as one; moved by 11 the press is given up, and letting go is a click again.
    for (const double way : {10, 11}) {
        fingers::press(*button);
        frames(30);
        fingers::move(Vec2{200 + way, 150});
        frames(40);
        fingers::release();
    }
    EXPECT_THAT(heard, ElementsAre("press", "release", "click"));
}

TEST_F(KitTest, AButtonThatAskedTakesNoSecondTap) {
    int clicks = 0;
    const auto button = ex::button2(
        op().fontSize(30).str("Buy").pos(200, 150).to(panel).onClick([&](Node&) { ++clicks; }));
    // The title has 24 although 30 was asked for, so this kind of button does not take over the
    // font size as it is.
    EXPECT_EQ(button->title().style().size, 24);
    EXPECT_EQ(button->size(), (Size{170, 65}));
    ex::delayEnable(*button);
    // Stopping the button's actions must not end the wait early, nor keep the button from waking
    // up within the next 60 frames.
    button->stopActions();
    fingers::tap(*button);
    EXPECT_EQ(clicks, 0);
    frames(60);
    fingers::tap(*button);
    EXPECT_EQ(clicks, 1);
}

TEST_F(KitTest, TwoSlidersShareThePlaceOfAView) {
    const auto down = ex::slider(op().size(20, 100).pos(300, 10).to(panel));
    const auto across = ex::slider(op().size(100, 20).pos(10, 200).to(panel));
    const auto view = ex::scroll(op().bindVertical(down)
                                     .bindHorizental(across)
                                     .direction(Direction::Both)
                                     .innerSize({300, 400})
                                     .size(100, 100)
                                     .to(panel));
    // The upright slider counts against the view: at the top the view is at 0 percent and the
    // slider at 100.
    EXPECT_THAT((std::vector{down->percent(), across->percent()}), ElementsAre(100, 0));
    view->scrollToPercent({25, 100});
    EXPECT_THAT((std::vector{down->percent(), across->percent()}), ElementsAre(0, 25));
    // A tap on the middle of the slider sets it to 50 and moves the view along that axis; the
    // other one stays at 100.
    fingers::tap(*across);
    EXPECT_EQ(view->percent(), (Vec2{50, 100}));
}

TEST_F(KitTest, ASequenceLoopsInWhateverOrderThatIsSaid) {
    const GameFiles own;
    own.put("Effect/Wave.gaf.json",
            R"({"size": [20, 10], "frames": 3, "sequences": {"wave": [1, 2]}})");
    // The loop is said before the sequence and the file, so neither may reset it when the options
    // are applied.
    const auto effect = ex::effect(op().loop(true).sequence("wave").file("Wave.gaf").to(panel));
    frames(60);
    EXPECT_TRUE(effect->isPlaying());
}

TEST_F(KitTest, AnAssetStaysWhileItIsShownAndUntilTheCachesAreCleared) {
    const GameFiles own;
    own.put("Effect/KitTest.gaf.json", R"({"size": [200, 100], "frames": 3})");
    const std::string file = "Effect/KitTest.gaf";
    std::vector<std::shared_ptr<FlipBookAsset>> loaded;
    for (int i = 0; i < 2; ++i)
        ex::gafAssets().cacheAsync(file, [&](auto asset) { loaded.push_back(asset); });
    // Nothing is reported within the call while the file is still to be loaded. Two requests for
    // one file end in the same asset.
    EXPECT_TRUE(loaded.empty());
    frames(2);
    ASSERT_EQ(loaded.size(), 2u);
    EXPECT_EQ(loaded[0], loaded[1]);
    ex::gafAssets().cacheAsync(file, [&](auto asset) { loaded.push_back(asset); });
    EXPECT_EQ(loaded.size(), 3u) << "one that is there is reported at once";

    const std::weak_ptr<FlipBookAsset> asset = loaded[0];
    // Drops the test's own owners; from here on the cache and the effects decide how long the
    // asset lives.
    loaded.clear();
    auto effect = ex::effect(op().file("KitTest.gaf").loop(true).to(panel));
    EXPECT_EQ(effect->asset(), asset.lock());
    EXPECT_TRUE(effect->isPlaying());
    // Reaches the effect that is already playing, as it shares the asset.
    ex::gafAssets().setFPS(file, 12);
    EXPECT_EQ(effect->fps(), 12);
    EXPECT_EQ(ex::effect(op().loop(true).reversed(true).file("KitTest.gaf"))->frame(), 3);
    // The effect still holds the asset, so asking again gives the same one instead of a second
    // copy. That puts it back into the cache, which is why the cache is cleared once more at the
    // end.
    ex::gafAssets().clear();
    EXPECT_EQ(ex::gafAssets().cache(file), effect->asset());
    effect->remove();
    effect.reset();
    frames(2);
    ex::gafAssets().clear();
    EXPECT_TRUE(asset.expired());
}
