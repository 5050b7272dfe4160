/*
 * Checks the visual extras that hang on a figure or widget: shakes, speech and smile bubbles,
 * decorations and badges. The tests share one 100 by 50 sprite, run frames to let time pass, and
 * read the results from its position, its children and counters raised by callbacks. A recurring
 * rule is that an effect reports its end once, whether it ran out, was replaced or was disposed
 * of.
 */
#include "app/components/Marks.h"
#include "app/components/ReminderRender.h"
#include "app/components/Shaker.h"
#include "app/components/figures/Bubbles.h"
#include "app/config/text/Language.h"
#include "app/config/text/String.h"
#include "app/extension/Ex.h"
#include "app/frame/Frame.h"
#include "engine/anim/FlipBook.h"
#include "engine/text/DigitStrip.h"

using namespace game;
using namespace engine;

namespace {

class Effects : public Frame {
protected:
    // Member initialisers run before this body, so node exists here although it is declared
    // further down.
    Effects() { director().scene()->add(node); }

    /// The pictures on the node.
    std::vector<std::string> badges() const {
        std::vector<std::string> names;
        for (const NodePtr& child : node->children()) {
            const std::string file = child->describe();
            // Keeps what follows the last slash. Without a slash rfind gives npos, which plus one
            // wraps to 0, so the whole text is kept.
            names.push_back(file.substr(file.rfind('/') + 1));
        }
        return names;
    }

    const ex::Ptr<Sprite> node = ex::sprite(op().size(100, 50).pos(300, 200));
};

}  // namespace

// ---- shaking -----------------------------------------------------------------------------------

TEST_F(Effects, AShakeEndsWhereItBeganAndSaysSoOnce) {
    Shaker shaker;
    int done = 0;
    const ShakeOptions options{.done = [&] { ++done; }};
    const Vec2 place = node->position();
    shaker.shake(node, options);
    for (int i = 0; i < 17; ++i) {
        frames();
        EXPECT_LE(std::abs(node->position().x - place.x), 5);
    }
    // Twenty frames in all: the shake is over, and the place must match exactly, not just within
    // the 5 allowed on the way.
    frames(3);
    EXPECT_EQ(node->position(), place);
    EXPECT_EQ(done, 1);

    shaker.shake(node, options);
    frames(4);
    // One shaker shakes one node at a time. Starting on another node four frames in puts the first
    // back and reports its end at once; dispose then does the same for the second, and the last 30
    // frames show that nothing is reported twice.
    const auto other = ex::node(op().to(director().scene()));
    shaker.shake(other, options);
    EXPECT_EQ(node->position(), place) << "another shake ends this one";
    EXPECT_EQ(done, 2);
    shaker.dispose();
    EXPECT_EQ(done, 3);
    frames(30);
    EXPECT_EQ(done, 3);
}

TEST_F(Effects, QuickJoltsDontMoveAFigureAway) {
    const Vec2 place = node->position();
    // At sixty frames a second a jolt of 0.2 lasts 12 frames, so jolts 5 frames apart overlap. If
    // each took the current position as its home, the offsets would add up and the figure would
    // drift.
    for (int i = 0; i < 5; ++i) {
        Shaker::jitter(*node, 0.2, {8, 0});
        frames(5);
    }
    EXPECT_GT(node->position().x, place.x);
    frames(20);
    EXPECT_NEAR(node->position().x, place.x, 1e-6);
}

// ---- bubbles -----------------------------------------------------------------------------------

TEST_F(Effects, AFigureSaysOneOfItsLines) {
    Tables tables;
    // Both rows hold the same words, so the check below passes whichever line is picked.
    tables.put<StringRow>({{1, "Hm."}, {2, "Hm."}});
    Language language{tables};
    ixo.lan = &language;
    IDialogBubble speaker;
    speaker.showDialogBubble({.msg = {1}});
    speaker.setDialogBubbleBody(*node, {100, 50});
    int gone = 0;
    speaker.showDialogBubble({.msg = {1, 2}, .callback = [&] { ++gone; }});
    const Node& top = *node->children()[0];
    EXPECT_EQ(top.position().y, 70);
    ASSERT_EQ(top.children().size(), 1u);
    const Node& bubble = *top.children()[0];
    const Node& words = *bubble.children()[0]->children()[0]->children().back();
    EXPECT_EQ(words.describe(), "Hm.");
    EXPECT_EQ(bubble.find("r_bg")->width(), 134);
    frames(62);
    EXPECT_EQ(gone, 1);
    EXPECT_TRUE(top.children().empty());
    speaker.showDialogBubble({.callback = [&] { ++gone; }});
    frames(62);
    EXPECT_EQ(gone, 2) << "also without a word";

    node->setPosition(400, 500);
    speaker.showDialogBubble({.msg = {1}});
    // Measures the upper edge of the newest bubble in screen coordinates, so it can be held
    // against fixed limits wherever the figure stands.
    const auto ceiling = [&] {
        const Node& back = top.children().back()->get("r_bg");
        return back.toScreen({0, back.height()}).y;
    };
    EXPECT_LE(ceiling(), 570) << "above it stands the boss' bar";
    node->setPosition(director().screen().width - 120, 500);
    speaker.showDialogBubble({.msg = {1}});
    EXPECT_LE(ceiling(), 524) << "above it stand the battle's switches";
}

TEST_F(Effects, EveryEmotionReportsItsEndOnce) {
    expectLogged("smile not found");
    ISmileBubble bubble;
    std::string heard;
    // The letter is captured by copy because the parameter is gone once note returns, long before
    // the callback runs.
    const auto note = [&](char letter) { return [&, letter] { heard += letter; }; };
    bubble.setSmileBubbleBody(*node, {100, 50});
    bubble.showSmileBubble({.smile = 9999, .complete_callback = note('a')});
    const Node& top = *node->children()[0];
    frames(20);
    EXPECT_EQ(heard, "");
    // The unknown smile has stayed silent until now; being replaced is what ends it, so 'a' is
    // heard inside this call.
    bubble.showSmileBubble({.smile = 1, .loop = 2, .complete_callback = note('b')});
    EXPECT_EQ(heard, "a");
    ASSERT_EQ(top.children().size(), 1u);
    const int frameCount = dynamic_cast<FlipBook&>(*top.children()[0]).frameCount();
    // Two loops of, say, 10 pictures take 20 frames: after 19 the smile still plays, and after 22
    // it must have ended and gone.
    frames(2 * frameCount - 1);
    EXPECT_EQ(heard, "a");
    frames(3);
    EXPECT_EQ(heard, "ab");
    EXPECT_TRUE(top.children().empty());
}

// ---- decorations and badges --------------------------------------------------------------------

TEST_F(Effects, DecorationsStandInTheirPlaces) {
    EXPECT_EQ(component::addPoint(*node)->boundingBox().right(), 100);
    EXPECT_EQ(component::addPoint(*node)->boundingBox().top(), 50);
    EXPECT_EQ(component::addEquipIcon(*node, Badge::EXCHANGE)->position(), (Vec2{0, 15}));
    EXPECT_EQ(component::addEquipIcon(*node, Badge::CARD)->position(), (Vec2{100, 15}));
    EXPECT_EQ(component::createPow()->size(), (Size{14, 30}));
}

TEST_F(Effects, AWidgetShowsTheBadgesOfTheLastAnswer) {
    ReminderRender& render = ReminderRender::of(*node);
    // An action of the widget's own, there to prove that ending the badge's shake doesn't stop
    // everything running on the node.
    node->run(act::delay(100));
    render.check(Badge::SHAKE);
    frames(2);
    EXPECT_NE(node->rotation(), 0);
    render.setPointOffset({5, 6});
    render.setPointScale(0.5);
    render.check(Badge::POINT);
    EXPECT_EQ(node->rotation(), 0);
    EXPECT_EQ(node->runningActions(), 1) << "the widget's own action goes on";
    EXPECT_THAT(badges(), testing::ElementsAre("reward_p.png"));
    // The upper right corner {100, 50} plus the offset {5, 6}. Once the node is flipped below, the
    // corner counts from x 0 instead, which gives {5, 56}.
    EXPECT_EQ(node->children()[0]->position(), (Vec2{105, 56}));
    EXPECT_EQ(node->children()[0]->scaleX(), 0.5);

    // Asking twice for the same badges, through of() or the kept reference, must leave two
    // pictures and not four.
    ReminderRender::of(*node).check({Badge::CHEST, Badge::RUIN});
    render.check({Badge::CHEST, Badge::RUIN});
    EXPECT_THAT(badges(), testing::ElementsAre("module_chest.png", "module_ruin.png"));
    node->setFlip(true, false);
    render.check(Badge::ARROW);
    EXPECT_EQ(node->children()[0]->position(), (Vec2{5, 56}));
    render.check({});
    EXPECT_TRUE(node->children().empty());
}
