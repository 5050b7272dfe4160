/*
 * Tries the common bases of screens through small screens derived from them: the navigation bar
 * with its amounts, title, help and close button, and the pop-up with its transition and ways to
 * close. The fixture supplies player, tables and a tiny layout, then opens screens by name and
 * taps them through the touch system as a finger would. Frames are run after a tap or an opening
 * because the screens move before they are ready or gone. The shortening of amounts is checked at
 * the end without any screen.
 */
#include "app/BuildConfig.h"
#include "app/config/table/TableFiles.h"
#include "app/extension/mvc/PopupBaseView.h"
#include "app/frame/Frame.h"
#include "app/manager/SubController.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/developer/sandbox/Options.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "engine/scene/Touches.h"
#include "engine/text/Label.h"

using namespace game;

namespace {

class Bag : public SubController {
public:
    Bag()
        : SubController({.title = "View/Common/txt/common_txt_navi_bag.png", .show_help = true}) {}
    int helped = 0;
    void onBtnHelpClick() override { ++helped; }
};

class Offer : public PopupBaseView {
    // Lets a tap beside the pop-up close it, which the plain TestPop isn't asked to do.
    void viewDidLoad() override { setBlankCloseCtrl(); }
};

const Screens baseScreens{
    {.name = developer::TEST_BAG, .path = "test.Bag", .fullScreen = true, .make = screen<Bag>},
    {.name = "TestPop",
     .path = "test.Pop",
     .layout = "View/Test/Pop.csb",
     .make = screen<PopupBaseView>},
    {.name = "TestOffer",
     .path = "test.Offer",
     .layout = "View/Test/Pop.csb",
     .make = screen<Offer>},
};

class ScreenBases : public Frame {
protected:
    ScreenBases() {
        ixo.data = &tables;
        ixo.user = &user;
        // The screens name their layout as Pop.csb, and this JSON is what gets loaded for it. The
        // button's name is the one the pop-up's base looks for.
        files.put("View/Test/Pop.json", R"({"children": [
            {"name": "closeButton", "type": "panel", "size": [100, 100], "touch": true}]})");
        engine::files::addRoot(files.path());
    }
    // Press and release fall on the same point, the button's middle, and the frames after it leave
    // time for a screen to close.
    void tap(engine::Node& button) {
        engine::touches::began(0, button.screenRect().centre());
        engine::touches::ended(0, button.screenRect().centre());
        frames(20);
    }

    TempFolder files;
    Tables tables{gameTables()};
    UserInfoCache user;
};

}  // namespace

TEST_F(ScreenBases, TheNavigationBarShowsWhatThePlayerHasAlsoWhileItIsKept) {
    user.role.up({.zcoin = 1500, .diamond = 20});
    auto& bag = static_cast<Bag&>(*game.loadUI(developer::TEST_BAG));
    const auto [bar, close] = bag.getGuideButton("close");
    EXPECT_EQ(bag.getGuideButton("help").button, nullptr);
    // The pointer is copied by name because not every compiler lets a lambda capture a structured
    // binding.
    const auto text = [bar = bar](const char* name) {
        return bar->get<engine::Label>(name).text();
    };
    EXPECT_EQ(text("goldTxt"), "1.5K");
    EXPECT_EQ(text("powerTxt"), "60/60");
    // The bar is still on its way in, so a guide must not point at its buttons until it rests at
    // the origin.
    EXPECT_FALSE(bag.guideReady());
    frames(20);
    EXPECT_TRUE(bag.guideReady());
    EXPECT_EQ(bar->position(), engine::Vec2());
    tap(bar->get("help"));
    EXPECT_EQ(bag.helped, 1);

    // Keeps the closed screen alive, so that bag and bar stay valid and loadUI can hand back the
    // same object.
    const auto kept = bag.shared_from_this();
    tap(*close);
    EXPECT_FALSE(bag.inScene());
    // The amount changes while the bar is out of the scene, so coming back has to bring it up to
    // date.
    user.role.up({.zcoin = 7});
    EXPECT_EQ(game.loadUI(developer::TEST_BAG), &bag);
    EXPECT_EQ(text("goldTxt"), "7");
}

TEST_F(ScreenBases, WhatFollowsTheTitleStandsBehindIt) {
    auto& bag = static_cast<Bag&>(*game.loadUI(developer::TEST_BAG));
    View& bar = *bag.getGuideButton("close").view;
    engine::Node &title = bar.get("img_title"), &help = bar.get("help");
    // The title stands with its left edge at its position, so this is its right edge.
    const double end = title.position().x + title.width();
    EXPECT_EQ(help.position().x, end + 5);
    // The help button is centred on its position: half its width leads to its edge, and 20 more to
    // the amounts.
    EXPECT_EQ(bar.get("info").position().x, end + 5 + help.width() / 2 + 20);
    bag.hideInfo(2);
    EXPECT_FALSE(bar.get("info2").visible());
    EXPECT_TRUE(bar.get("info1").visible());
}

TEST_F(ScreenBases, APopUpGrowsOutOfTheDarkHoweverItIsOpened) {
    // The caller asks for a fade, but the base class puts its own transition and dark background
    // in its place.
    Controller* pop = game.loadUI("TestPop", {}, {.viewTransition = ViewTransition::OPACITY});
    EXPECT_EQ(pop->options().viewTransition, ViewTransition::SCALE);
    EXPECT_EQ(pop->options().bgFilter, BgFilter::BLACK);
    frames(30);
    tap(pop->view().get("closeButton"));
    EXPECT_FALSE(pop->inScene());
    // The old pointer is used again after this, so the test relies on the closed pop-up being kept
    // and shown again.
    game.loadUI("TestPop");
    frames(30);
    tap(pop->view().get("closeButton"));
    EXPECT_FALSE(pop->inScene()) << "a kept pop-up still has its button";
}

TEST_F(ScreenBases, APopUpMayCloseByATapBesideIt) {
    Controller* pop = game.loadUI("TestOffer");
    frames(30);
    engine::touches::began(0, {900, 500});
    engine::touches::ended(0, {900, 500});
    frames(20);
    EXPECT_FALSE(pop->inScene());
}

TEST(Amounts, AreCutToFewLetters) {
    // Digits are cut and not rounded: 999,999 stays 999.9K instead of becoming 1000K, and 1050
    // gives 1.0, whose zero is dropped. M is the largest unit, so three thousand million is 3000M.
    const std::pair<int64_t, const char*> cases[] = {
        {0, "0"},
        {999, "999"},
        {1000, "1K"},
        {1050, "1K"},
        {1500, "1.5K"},
        {12'345, "12.3K"},
        {999'999, "999.9K"},
        {1'234'000, "1.2M"},
        {25'000'000, "25M"},
        {3'000'000'000, "3000M"},
    };
    for (const auto& [amount, text] : cases) EXPECT_EQ(formatNumber(amount), text);
}
