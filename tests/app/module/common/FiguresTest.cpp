/*
 * Plays animations, a tappable figure and character cards in the running scene, and checks their
 * frames, callbacks and geometry. A test puts a node on the stage with show, lets game time pass
 * with wait or taps it, and then looks into its children. Callbacks write into the shared list
 * heard, so its order is the order of events. Two tests take a node out of the scene and put it
 * back, to see what resumes by itself.
 */
#include "app/Play.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/figures/PetCardCell.h"
#include "app/module/common/figures/RoleAniWithEff.h"
#include "app/module/town/hall/Options.h"
#include "engine/draw/Clip.h"
#include "engine/scene/Director.h"

using namespace game;
using namespace game::common;
using engine::Rect;
using testing::ElementsAre;

namespace {

constexpr int64_t BEAR = 10010046, LION = 10090006;
/// 190 frames, which begin with "drop" and "dropkeep". It has a twin of light.
constexpr const char* BOX = "Effect/Main/drop_box/drop_box.gaf";
// 190 frames at 30 a second, about 6.33 seconds for one pass.
constexpr TimeSpan BOX_TIME{190 / 30.0};

class Figures : public Play {
protected:
    // The scene takes a share in the node, so the returned reference holds as long as the node
    // stays there. A test that detaches a node must keep its own pointer first.
    template <class T, class... Arguments>
    static T& show(Arguments... arguments) {
        const auto node = engine::make<T>(std::move(arguments)...);
        node->setPosition(500, 300);
        engine::director().scene()->add(node);
        return *node;
    }
    // Relies on the card's first child being its clip; the cast to a reference throws if it is
    // something else.
    static Rect window(const CharacterCard& card) {
        return dynamic_cast<engine::Clip&>(*card.children().front()).area().boundingBox();
    }

    std::vector<std::string> heard;
};

}  // namespace

// ---- animation sprites -------------------------------------------------------------------------

TEST_F(Figures, AnAnimationThatPlaysOnceTakesAllOthersWithIt) {
    const auto completed = [this](GAFSprite&) { heard.push_back("complete"); };
    auto& once = show<GAFSprite>(
        GAFOptions{.url = BOX, .loop = false, .has_add = true, .complete_callback = completed});
    // A second animation in the same sprite. It loops, but must vanish when the main one completes
    // and removes the sprite.
    once.createGAF({.url = BOX, .name = "beside"});
    auto& kept = show<GAFSprite>(GAFOptions{.url = BOX, .loop = false, .remove = false});
    auto& looping = show<GAFSprite>(
        GAFOptions{.url = BOX, .nextloop_callback = [this] { heard.push_back("again"); }});
    EXPECT_TRUE(once.isGafRunning());
    // 2.2 passes are about 13.9 seconds: the looping sprite wraps twice, at one and two passes,
    // and the others finish once.
    wait(BOX_TIME * 2.2);
    EXPECT_THAT(heard, ElementsAre("complete", "again", "again"));
    // The main animation can still be fetched from the removed sprite, while the one named
    // "beside" is gone.
    EXPECT_TRUE(once.removed() && once.children().empty() && once.getGAF());
    EXPECT_FALSE(once.isGafVisible() || once.isGafRunning() || once.getGAF("beside"));
    EXPECT_TRUE(kept.isGafVisible() && !kept.isGafRunning());
    EXPECT_TRUE(looping.isGafRunning() && !looping.removed());
}

TEST_F(Figures, ATwinFollowsTheChainBehindItsAnimation) {
    auto& box = show<GAFSprite>(GAFOptions{.url = BOX,
                                           .name = "box",
                                           .sequence = {{"drop"}, {"dropkeep", true}},
                                           .has_add = true,
                                           .add_depth = -1,
                                           .origin = GAFOrigin::CENTER});
    GAFObject &main = *box.getGAF(), &twin = *box.getGAF("box_add");
    main.info.event_callback = [&](const std::string& name) {
        heard.push_back(name + " " + std::to_string(main.frame()));
    };
    // The depth of -1 puts the twin before the main animation among the children, and so behind
    // it.
    EXPECT_EQ(box.children().front().get(), &twin);
    EXPECT_TRUE(twin.info.blend && !main.info.blend);
    EXPECT_EQ(twin.boundingBox(), (Rect{-300, -600, 600, 1200}));
    // Frame 110 is reached after about 3.67 seconds. The extra half second is some 15 frames into
    // the next round of "dropkeep", so a frame above 31 proves that "drop" was not played again.
    wait(TimeSpan(110 / 30.0) + 0.5s);
    EXPECT_THAT(heard, ElementsAre("drop 31", "dropkeep 110"));
    EXPECT_GT(main.frame(), 31);
    EXPECT_EQ(twin.frame(), main.frame());
}

TEST_F(Figures, AnAnimationRestsWhenPausedAndOnlyLoopsSurviveLeavingTheScene) {
    auto& sprite = show<GAFSprite>(GAFOptions{.url = BOX});
    const GAFObject& once = sprite.createGAF({.url = BOX, .loop = false});
    sprite.pauseGAF();
    wait(1s);
    EXPECT_FALSE(sprite.isGafRunning());
    EXPECT_EQ(once.frame(), 1);
    sprite.resumeGAF();
    // Keeps the sprite alive between leaving the scene and coming back.
    const auto held = sprite.shared_from_this();
    sprite.detach();
    engine::director().scene()->add(held);
    // Coming back restarts the looping animation; the one that plays once stays stopped.
    EXPECT_TRUE(sprite.isGafRunning());
    EXPECT_FALSE(once.isPlaying());
}

// ---- the figure that answers taps --------------------------------------------------------------

TEST_F(Figures, ATappedFigureShowsOffAndIdlesAgain) {
    auto& bear = show<RoleAniWithEff>(CharacterLook{.id = BEAR}, RoleAniWithEff::Act::WIN);
    const auto doing = [&] { return bear.skeleton()->action(); };
    EXPECT_EQ(doing(), "win");
    std::set<std::string> seen;
    // Forty taps give the five actions ample chance to come up. The set drops repeats and sorts,
    // so the expected names stand in alphabetical order, and "idle" must not be among them.
    for (int i = 0; i < 40; ++i) {
        tap(bear.get("hit"));
        seen.insert(doing());
    }
    EXPECT_THAT(seen, ElementsAre("attack", "move", "run", "skill1", "win"));
    bear.update({.id = LION}, RoleAniWithEff::Act::ATTACK);
    // Long enough for the attack to end and for idling to begin its loop again.
    wait(8s);
    EXPECT_EQ(doing(), "idle");
    EXPECT_LT(bear.skeleton()->trackTime(0), bear.skeleton()->duration(action::IDLE)) << "it loops";
}

// ---- cards -------------------------------------------------------------------------------------

TEST_F(Figures, ACardShowsItsRegionAndItsMargins) {
    const Rect region{100, 0, 200, 300};
    // The margins widen the region: expand 10 turns 200 by 300 into 220 by 320, starting at -10,
    // and left 725 gives a width of 200 + 725 = 925. An unknown id leaves an empty window.
    const std::pair<CharacterCardOptions, Rect> cases[] = {
        {{.id = BEAR}, {0, 0, 480, 640}},
        {{.id = BEAR, .expand = 10, .rect = region}, {-10, -10, 220, 320}},
        {{.id = BEAR, .left = 725, .rect = region, .fill = true}, {-725, 0, 925, 300}},
        {{.id = 5, .fill = true}, {0, 0, 0, 0}}};
    for (const auto& [options, shown] : cases)
        EXPECT_EQ(window(show<CharacterCard>(options)), shown);

    auto& banner = show<CharacterCard>(CharacterCardOptions{.id = BEAR});
    banner.autoFocus({840, 182});
    EXPECT_EQ(banner.size(), (engine::Size{840, 182}));
    // The picture is 640 high, so 320 is its middle, and the row's offset leads from there to the
    // height to focus on. It is brought to 91, half of the banner's 182.
    const double face = 320 + ixo.data->find<CharacterRow>(BEAR)->Offset[1];
    EXPECT_EQ(banner.children().front()->children().back()->position(),
              (engine::Vec2{360, 91 - face}));
}

TEST_F(Figures, ACardStartsAnewInTheSceneUnlessItsOwnerDecides) {
    for (const bool autoStart : {true, false}) {
        auto& card = show<CharacterCard>(CharacterCardOptions{.id = LION, .autoStart = autoStart});
        // The layers lie in the clip's last child, and the first of them is the flip book under
        // test.
        const auto& layers = card.children().front()->children().back()->children();
        const auto& light = dynamic_cast<engine::FlipBook&>(*layers.front());
        EXPECT_TRUE(light.isPlaying());
        // Paused before it leaves, so that playing after the return can come from autoStart alone.
        card.pauseCard();
        const auto held = card.shared_from_this();
        card.detach();
        engine::director().scene()->add(held);
        EXPECT_EQ(light.isPlaying(), autoStart);
    }
}

TEST_F(Figures, ATapOnAPetCardOpensItsDescriptionOrCallsBack) {
    auto& cell = show<PetCardCell>(
        PetCardOptions{.disableClick = true, .callback = [this] { heard.push_back("tap"); }});
    cell.updateUI({.rid = BEAR, .disableClick = true});
    tap("i_card_rim");
    EXPECT_THAT(heard, ElementsAre("tap"));
    cell.updateUI({.rid = LION});
    // The new pet's card has replaced the old one; a second child would mean that cards pile up.
    EXPECT_EQ(cell.get("n_card").children().size(), 1u);
    tap("i_card_rim");
    EXPECT_EQ(node<Controller>("CardPetDes").arguments(hall::CARD_PET_DES).rid, LION);
}
