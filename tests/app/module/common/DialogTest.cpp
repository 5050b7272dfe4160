/*
 * Drives the game's pop-up dialogs with simulated taps and the back key, and checks what is on the
 * screen and how often a callback has run. A test opens a dialog through ixo.game, lets frames
 * pass so that it can open or close, and then reads the result with shows, says and text. Much of
 * it guards one rule: an asker gets one answer, whichever way the dialog ends. The later tests
 * turn to loading screens, for which a small gallery with a preload list is registered here.
 */
#include "app/Play.h"
#include "app/manager/SceneManager.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/Options.h"
#include "app/module/login/Options.h"
#include "engine/debug/Fingers.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/ui/Bar.h"

using namespace game;
using testing::ElementsAre;

namespace {

class Dialog : public Play {};

/// A screen with pictures to load first.
class Gallery : public Controller {
    // These files give the loader something to wait for, so that a test can see the Loading screen
    // before the gallery comes up.
    std::vector<std::string> preloadList() override {
        return {"View/Common/btn/common_btn_1.png", "View/Common/btn/common_btn_2.png"};
    }
};
// Built at namespace scope, so the name is registered before a test asks for "TestGallery".
const Screens screens{
    {.name = "TestGallery", .path = "test.Gallery", .preload = true, .make = screen<Gallery>}};

}  // namespace

TEST_F(Dialog, AQuestionTellsItsAnswerOnceAndGoes) {
    std::vector<std::string> heard;
    // The name is copied into the inner lambda because that lambda outlives this call. The list is
    // held by reference and must outlast the dialogs.
    const auto note = [&](std::string name) {
        return [&heard, name](bool yes) { heard.push_back(name + (yes ? " yes" : " no")); };
    };
    ixo.game->showQes("", "Leave the game?\nThe lanterns stay lit.", note("first"));
    frames(20);
    EXPECT_TRUE(tells("common.please_note"));
    EXPECT_TRUE(says("The lanterns stay lit."));
    // The new question takes over the box while the first is still open. The first counts as
    // refused, so after one tap on cancel both callers have heard "no", in the order in which they
    // asked.
    ixo.game->showQes("Harbour", "Stay?", note("second"));
    EXPECT_FALSE(says("The lanterns stay lit."));
    tap("btn_cancel");
    EXPECT_THAT(heard, ElementsAre("first no", "second no"));
    EXPECT_FALSE(shows("Alert"));

    // A question that comes up from within the answer stays.
    ixo.game->showQes("", "Sure?", [&](bool) { ixo.game->showQes("", "Really?", note("really")); });
    // This tap runs the callback of "Sure?", which asks "Really?" while its own box is ending. The
    // closing must not take the new question with it.
    tap("btn_confirm");
    EXPECT_TRUE(says("Really?"));
    tap("btn_confirm");
    EXPECT_THAT(heard, ElementsAre("first no", "second no", "really yes"));
    EXPECT_FALSE(shows("Alert"));
}

TEST_F(Dialog, WhoeverOpenedABoxHearsOfItsEndOnceWhateverEndsIt) {
    // Each ending is tried on a question and then on a message. The question expects the answer in
    // agrees; the message expects its callback to run read times. Going to the login is the odd
    // one: the question still hears "no", but the message's callback does not run.
    const struct {
        const char* how;
        std::function<void()> end;
        bool agrees = false;
        int read = 1;
    } endings[] = {
        {"its button", [] { tap("btn_confirm"); }, true},
        {"the back key", [] { back(); }},
        {"impatience",
         [] {
             // The second press comes nine frames after the first, too early for a settled screen,
             // and must not produce a second answer.
             engine::fingers::key(engine::Key::Back);
             frames(9);
             engine::fingers::key(engine::Key::Back);
         }},
        {"whoever asked",
         [] {
             // The same row serves the question and the message, so one of these two calls finds
             // nothing of its kind open.
             ixo.game->hideMsg();
             ixo.game->hideQes();
         }},
        {"the way to the login", [] { ixo.game->openScene(login::LOGIN); }, false, 0},
    };
    for (const auto& ending : endings) {
        std::vector<bool> answers;
        ixo.game->showQes("", "Spend 500 diamonds?", [&](bool yes) { answers.push_back(yes); });
        frames(30);
        ending.end();
        frames(30);
        EXPECT_THAT(answers, ElementsAre(ending.agrees)) << ending.how;

        int read = 0;
        ixo.game->showMsg("", "You are no longer a member.", [&] { ++read; });
        frames(30);
        ending.end();
        frames(30);
        EXPECT_EQ(read, ending.read) << ending.how;
        // Removes what an ending leaves behind, such as the login screen, before the next row
        // starts.
        ixo.game->closeAll();
    }
}

TEST_F(Dialog, AMessageAfterWhichSomethingFollowsIsReadBeforeTheNext) {
    int read = 0;
    ixo.game->showMsg("", "Rain");
    // "Rain" has no callback and may be replaced at once. This message has one, so later messages
    // have to wait until it is read.
    ixo.game->showMsg("", "You were signed out.", [&] { ++read; });
    frames(30);
    EXPECT_FALSE(says("Rain"));
    ixo.game->showMsg("", "Tea");
    ixo.game->showMsg("", "Cake");
    EXPECT_TRUE(says("You were signed out."));
    EXPECT_EQ(read, 0);
    tap("btn_confirm");
    EXPECT_EQ(read, 1);
    // "Tea" and "Cake" both waited, but neither has a callback, so the later one replaced the
    // earlier. One more tap therefore leaves no message.
    EXPECT_TRUE(says("Cake"));
    tap("btn_confirm");
    EXPECT_FALSE(shows(common::MESSAGE));

    ixo.game->showMsg("", "First", [] { ixo.game->showMsg("", "Second"); });
    tap("btn_confirm");
    EXPECT_TRUE(says("Second"));
    back();
    EXPECT_FALSE(shows(common::MESSAGE));
}

TEST_F(Dialog, AQuestionGoesWithTheScreenThatAskedIt) {
    std::vector<bool> given;
    const auto ask = [&] {
        ixo.game->showQes("", "Open it?", [&](Answer answer) { given.push_back(answer.given); });
    };
    ixo.game->openUI(common::CHEST, {.title = "Stars"});
    // Asked with the chest on top, the question belongs to the chest. A single back closes both
    // and gives the answer "no".
    ask();
    back();
    EXPECT_FALSE(shows(common::CHEST));
    EXPECT_FALSE(shows(common::ALERT));
    EXPECT_THAT(given, ElementsAre(false));

    // Asked before the chest opens, the question belongs to what lies beneath. The first back
    // takes the chest alone, the second the question.
    ask();
    ixo.game->openUI(common::CHEST, {.title = "Stars"});
    back();
    EXPECT_FALSE(shows(common::CHEST));
    EXPECT_TRUE(shows(common::ALERT)) << "another screen's question stays";
    back();
    EXPECT_FALSE(shows(common::ALERT));
    EXPECT_THAT(given, ElementsAre(false, false));

    ixo.game->openUI(common::CHEST, {.title = "Stars"});
    // NOBODY ties the question to no screen, so it outlives the chest although the chest was on
    // top when it was asked.
    ixo.game->confirm(
        "The town is attacked. Help?", [] {}, Asker::NOBODY);
    back();
    EXPECT_FALSE(shows(common::CHEST));
    EXPECT_TRUE(shows(common::ALERT)) << "the screen below never asked";
}

TEST_F(Dialog, ASecondTapWhileItClosesIsNoSecondAnswer) {
    int answers = 0;
    ixo.game->showQes("", "Spend 500 diamonds?", [&](bool) { ++answers; });
    frames(30);
    engine::fingers::tap("btn_confirm");
    // Nine frames are fewer than the thirty allowed for closing, so the button may still be there
    // to be hit again.
    frames(9);
    engine::fingers::tap("btn_confirm");
    frames(30);
    EXPECT_EQ(answers, 1);
}

TEST_F(Dialog, TheWaitingDialogIsOneAndMoves) {
    ixo.game->showWaiting("One moment");
    EXPECT_EQ(text("middlePanel.txt_msg"), "One moment");
    ixo.game->showWaiting("Nearly", "top");
    EXPECT_EQ(text("topPanel.txt_msg"), "Nearly");
    EXPECT_FALSE(shows("middlePanel"));
    ixo.game->hideWaiting();
    ixo.game->hideWaiting();
    EXPECT_FALSE(shows("WaitingDialog"));
}

TEST_F(Dialog, TheConnectionAlertLeadsOnOrBack) {
    ixo.game->open_connect_alert(true, -8);
    frames(20);
    EXPECT_FALSE(shows("btn_confirm"));
    // Without a confirm button the cancel button moves to the middle: 1136 / 2 = 568.
    EXPECT_EQ(engine::fingers::Spot("btn_cancel").point.x, 1136 / 2);
    ixo.game->open_connect_alert(false, 0);
    EXPECT_FALSE(shows("btn_confirm"));
    EXPECT_TRUE(says("(Code 0)"));
    // Unlike a question, this alert ignores the back key. Its own button has to be tapped, and
    // that leads to the login.
    engine::fingers::key(engine::Key::Back);
    frames(30);
    EXPECT_TRUE(shows("ConnectAlert"));
    tap("btn_cancel");
    EXPECT_FALSE(shows("ConnectAlert"));
    EXPECT_EQ(ixo.game->currentSceneName(), "Login");

    // To nowhere: the alert comes back.
    ixo.user->user.serverip = "127.0.0.1";
    ixo.user->user.serverport = 1;
    ixo.game->open_connect_alert(false, 0);
    tap("btn_confirm");
    // The failed attempt is reported after an unknown number of frames, hence until and not a
    // fixed wait.
    EXPECT_TRUE(until([] { return shows("btn_confirm"); }));
}

TEST_F(Dialog, WhoIsShortOfSomethingIsShownWhereToGetIt) {
    ixo.game->openUI(common::DIAMOND_AFFIRM);
    EXPECT_TRUE(tells("common.ask_buy_orun"));
    tap("closeButton");
    ixo.game->openUI(common::DIAMOND_AFFIRM, {common::DiamondAffirmOptions::DIAMONDS});
    EXPECT_TRUE(tells("common.ask_buy_diamonds"));
    tap("b_vip");
    EXPECT_FALSE(shows("DiamondAffirm"));
}

TEST_F(Dialog, ATipGoesWithATapBesideIt) {
    const auto tip = std::make_shared<engine::Sprite>("View/Common/tips/common_tips_bg.png");
    // Cloned before the name is set, so a search for "tip" can find the later sprite but not this
    // one.
    const auto earlier = tip->clone();
    tip->setName("tip");
    ixo.game->loadUI(common::TIP, {earlier});
    ixo.game->loadUI(common::TIP, {tip});
    frames(20);
    EXPECT_FALSE(earlier->parent()) << "the later tip takes its place";
    EXPECT_EQ(engine::fingers::Spot("tip").point, engine::director().centre());
    engine::fingers::tap(engine::Vec2{20, 20});
    frames(20);
    EXPECT_FALSE(shows("Tip"));
}

TEST_F(Dialog, TheLoadingScreenGoesWhenAllIsThere) {
    ixo.game->loadUI("TestGallery", {}, {.image_index = 1});
    EXPECT_TRUE(shows("Loading"));
    EXPECT_NE(text("bg").find("loading_scene_1.jpg"), std::string::npos);
    EXPECT_TRUE(text("loading.txt").starts_with(ixo.text("common.did_you_know")));
    EXPECT_TRUE(until([] { return !shows("Loading"); }));
    EXPECT_TRUE(shows("TestGallery"));
    back();
    ixo.game->loadUI("TestGallery");
    // The gallery is popped while its pictures still load. Loading runs to its end, yet the
    // gallery must not appear afterwards.
    EXPECT_TRUE(ixo.game->popTop()) << "the player has changed his mind";
    EXPECT_TRUE(until([] { return !shows("Loading"); }));
    EXPECT_FALSE(shows("TestGallery"));
}

TEST_F(Dialog, TheWayIntoABattleIsCoveredStepByStep) {
    // Three images and two other steps make five equal parts of the way. The images bring it to 3
    // / 5 = 0.6, and one onOtherComplete to 4 / 5 = 0.8.
    const common::SceneLoadingOptions options{
        .images = {"View/Common/btn/common_btn_1.png", "missing.png", "Spine/19010015/19010015"},
        .otherCount = 2};
    auto& cover = dynamic_cast<SceneLoading&>(*ixo.game->loadUI(common::SCENE_LOADING, options));
    const auto way = [] { return engine::fingers::find("loading_point")->position().x / 610; };
    frames(60);
    EXPECT_EQ(way(), 0) << "it waits for the battle";
    int loaded = 0;
    cover.startQueue([&] { ++loaded; });
    ASSERT_TRUE(until([&] { return loaded > 0; }));
    EXPECT_DOUBLE_EQ(way(), 0.6) << "a missing file counts";
    cover.onOtherComplete();
    EXPECT_DOUBLE_EQ(way(), 0.8);
    // One of the two other steps is still open, so the screen stays, and the queue's callback must
    // not run again.
    frames(60);
    EXPECT_EQ(loaded, 1);
    EXPECT_TRUE(shows("SceneLoading"));
}
