/*
 * Checks the town's main menu: folding and unfolding, its buttons, the figures and dots it shows,
 * and the notices that come and go. Tests enter the game, visit the town and then change the
 * client's records or the server's answers. Some changes reach the menu through a posted event,
 * others only when it next looks at the time, which is why many checks wait a little over a
 * second. A further visit() shows what a newly entered town makes of the changed state.
 */
#include <gmock/gmock.h>

#include "app/BuildConfig.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/StoreEvents.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/activity/Options.h"
#include "app/module/campaign/Options.h"
#include "app/module/developer/panel/Options.h"
#include "app/module/goods/bag/Options.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/main/InTown.h"
#include "app/module/town/main/Notices.h"
#include "app/module/town/main/menu/MenuUIController.h"
#include "app/services/PointUtils.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"
#include "server/game/guild/Guilds.h"

using namespace game;
using testing::ElementsAre;

namespace {

class Menu : public InTown<> {
protected:
    using State = town::MenuUIController::NavState;

    void arrive() {
        enterAt(9);
        visit();
        wait(0.5s);
    }
    // Asked for anew at each use, so that no test holds on to a menu from before a visit(). The
    // cast throws if the scene has some other menu.
    static town::MenuUIController& menu() {
        return dynamic_cast<town::MenuUIController&>(*scene().menu());
    }
    static engine::Vec2 place(const char* item) { return menu().view().get(item).position(); }
};

TEST_F(Menu, ItStartsUnfoldedAndTellsAGuideOfEveryMove) {
    arrive();
    EXPECT_TRUE(menu().guide().getGuideStatus(GuideStatus::MAIN_MENU_OPENED));
    EXPECT_EQ(node("HLine_Image").width(), 900);
    EXPECT_EQ(node("VLine_Image").height(), 430);
    // Places are 85 apart: the seventh to the left is at -595, the third upwards at 255.
    EXPECT_EQ(place("pveNode").x, -85 * 7);
    EXPECT_EQ(place("characterNode").y, 85 * 3);
    EXPECT_EQ(menu().getGuideButton("pve2").button, &node("pve2Node.button"));
    // A name the menu has no guide button for gives null, not an error.
    EXPECT_EQ(menu().getGuideButton("bag").button, nullptr);

    std::vector<State> heard;
    menu().setMenuHandle([&](State state) { heard.push_back(state); });
    menu().onMenuHandClick();
    // Ignored while the fold is still running. Were it obeyed or queued, the list of states below
    // would hold more than one CLOSED and one OPENED.
    menu().onMenuHandClick();  // too early
    wait(0.6s);
    EXPECT_FALSE(shows("guildNode.button"));
    EXPECT_FALSE(shows("HLine"));
    // Chat stays outside the fold, unlike the guild button.
    EXPECT_TRUE(shows("chatNode.button"));

    menu().onMenuHandClick();
    // Unfolding holds one lock on the interface and gives it back within 1.1 seconds.
    EXPECT_EQ(ixo.layers->uiLocks(), 1);
    wait(1.1s);
    EXPECT_EQ(ixo.layers->uiLocks(), 0);
    EXPECT_EQ(node("pveNode.button").scaleX(), 1);
    EXPECT_TRUE(menu().guide().getGuideStatus(GuideStatus::MAIN_MENU_OPENED));
    tap("menuHand");
    EXPECT_THAT(heard, ElementsAre(State::CLOSED, State::OPENED));

    menu().onMenuHandClick();
    visit();  // in the middle of the unfold
    // Leaving halfway must give the lock back as well, or the next screen would not react to
    // touches.
    EXPECT_EQ(ixo.layers->uiLocks(), 0);
}

TEST_F(Menu, AFeatureFoldsWhatAGuideHasUnfoldedButChatDoesNot) {
    arrive();
    // Stands in for a guide that unfolded the menu. Opening the bag then folds it, while chat
    // leaves it as it was.
    menu().autoclose = true;
    tap("chatNode.button");
    EXPECT_TRUE(shows(chat::CHAT));
    back();
    EXPECT_EQ(menu().nav_state(), State::OPENED);
    tap("bagNode.button");
    EXPECT_EQ(menu().nav_state(), State::CLOSED);
    EXPECT_TRUE(shows(bag::BAG));
}

TEST_F(Menu, TheGuildButtonAsksFirstWhetherThereIsOne) {
    enterAt(20);
    visit();
    wait(0.5s);
    tap("guildNode.button");
    EXPECT_TRUE(shows(guild::GUILD_LIST));
    back();
    // The guild is founded on the server, behind the client's back, so the button has to ask there
    // and can't go by what it learned at the first tap.
    server::foundGuild(role(), "Moths", 1);
    tap("guildNode.button");
    until([] { return shows("btn_notice"); });
    EXPECT_TRUE(ixo.game->inScene(guild::GUILD));
}

TEST_F(Menu, TheJourneyButtonOpensTheCampaign) {
    arrive();
    tap("pveNode.button");
    EXPECT_TRUE(until([] { return ixo.game->inScene(campaign::PVE); }));
}

TEST_F(Menu, ANewlyOpenedFunctionFliesToItsPlaceOnce) {
    arrive();
    const engine::Vec2 home = place("smeltNode");
    static const ScreenRow LOCKED{
        .name = smelt::SMELT, .path = "locked", .functionId = MODULE_ID::role_reborn};
    {
        // The locked row counts only inside this block. updateData() notes the function as closed
        // meanwhile; when the block ends the usual row is back, and the next visit finds the
        // function newly opened.
        const Screens::Substitute locked(LOCKED);
        ixo.module->updateData();
    }
    visit();
    EXPECT_FALSE(shows("smeltNode.button"));
    // During the flight a guide isn't told that the menu is open, so it doesn't point at a button
    // that is still moving.
    EXPECT_FALSE(menu().guide().getGuideStatus(GuideStatus::MAIN_MENU_OPENED));
    EXPECT_TRUE(
        until([] { return menu().guide().getGuideStatus(GuideStatus::MAIN_MENU_OPENED, true); }));
    EXPECT_NEAR(place("smeltNode").x, -300, 0.01);
    // Seven places of 100, where the ordinary menu has 85 and pveNode at -595. The next visit
    // returns the row to its usual spacing.
    EXPECT_NEAR(place("pveNode").x, -700, 0.01);
    visit();
    // Shown at once this time, because the opening has been celebrated already.
    EXPECT_TRUE(shows("smeltNode.button"));
    EXPECT_EQ(place("smeltNode"), home);
}

TEST_F(Menu, FaceMoneyAndDotsFollowTheRecords) {
    arrive();
    // Gives just the difference, so the total is 1500 whatever the player started with.
    give(ITEM_COIN_ID, 1500 - player().zcoin);
    EXPECT_EQ(text("goldTxt"), "1.5K");
    player().up({.nickname = "Mabel", .vip_level = 3});
    EXPECT_EQ(text("nameTxt"), "Mabel");
    EXPECT_TRUE(says("V3"));
    requests::changeJob(requests::getJob(Job::MAGE));
    settle();
    EXPECT_THAT(text("headImage"), testing::HasSubstr(std::to_string(ixo.user->leader.id)));

    const std::string before = text("powerTxt");
    requests::takeFreePhyPower();
    settle();
    wait(0.5s);
    // The new power isn't shown at once: the old text still stands half a second after the reply.
    // By 1.1 seconds it has changed, and the text is caught while still enlarged.
    EXPECT_EQ(text("powerTxt"), before);
    wait(0.6s);
    EXPECT_NE(text("powerTxt"), before);
    EXPECT_GT(node("powerTxt").scaleX(), 1);

    EXPECT_TRUE(node("chatNode.point").children().empty());
    // Forces the chat dot on. The two frames after the update let the menu redraw it.
    const DotRule news{Dot::Chat, [] { return true; }};
    ixo.point->updateChatFlag();
    frames(2);
    EXPECT_FALSE(node("chatNode.point").children().empty());
}

TEST_F(Menu, TheLevelAfterARebirthKeepsOffTheVipBadge) {
    enterAt(200);
    player().up({.vip_level = 15});
    visit();
    const auto words = [](const char* holder) {
        return node(holder).children().front()->screenRect();
    };
    // Compares edges on the screen, since the two labels hang in different holders. Level 200 and
    // VIP 15 make the badge and the level text wide.
    EXPECT_GT(words("lvNode").x, words("vipNode").right());
}

TEST_F(Menu, NoticesLineUpCountDownAndGo) {
    arrive();
    for (const char* item : {"mailNode", "inviteNode", "mysteryshop", "marriageNode"})
        EXPECT_FALSE(shows(item)) << item;
    raiseAllNotices();
    frames();
    EXPECT_EQ(place("onlineNode").y, -150);
    EXPECT_EQ(place("marriageNode").y, -350);
    // 30 of 120 seconds are done, which leaves 90. A second may tick by before the text is read,
    // so two values are allowed.
    EXPECT_THAT(text("onlineNode.clock.countdown"), testing::AnyOf("00:01:30", "00:01:29"));
    // Hours run past 24 and aren't turned into days.
    EXPECT_THAT(text("mysteryshop.clock.countdown"), testing::AnyOf("26:00:00", "25:59:59"));

    // Leaves two seconds of the 120 at most, so three seconds' wait brings the reward due: the
    // clock goes and the picture changes.
    ixo.user->activity.info->mutable_online_reward()->set_total_time(118);
    wait(3s);
    EXPECT_THAT(text("onlineNode.button"), testing::HasSubstr("online_2"));
    EXPECT_FALSE(shows("onlineNode.clock"));
    ixo.user->activity.info->mutable_online_reward()->add_got_indexs(1);
    ixo.evt->post(UPDATE_ONLINE_REWARD);
    // With its only reward taken the online notice goes, and the shop moves up into its place.
    EXPECT_EQ(place("mysteryshop").y, -150);

    // Ages the letter by a day and brings the shop's end back to now. No event is posted, so the
    // menu must notice both by itself within 1.1 seconds.
    ixo.user->marriage.data.messages[0].timestamp.seconds -= 86400;
    ixo.user->mysteryshop.data.stop_time.seconds -= 26 * 3600;
    wait(1.1s);
    EXPECT_FALSE(shows("marriageNode"));
    EXPECT_FALSE(shows("mysteryshop"));
}

TEST_F(Menu, FeaturedActivitiesAreAskedForAndTheirButtonComesAndGoesWithoutTheRow) {
    pb::ActivityListResp resp;
    *resp.mutable_activity_list() = featured({298, 201, 202});
    // The handler holds resp by reference, so clearing the list further down changes what the
    // server answers while the client still has the old one.
    server.answerWith({{"activity.get.list", [&](server::Session&) { return resp; }}});
    arrive();
    const double x = place("scoreRankNode").x;
    parseActivityList(resp.activity_list());
    ixo.evt->post(UPDATE_MAIN_MENU_ACTIVITY);
    EXPECT_EQ(place("actGuideNode").x, x + 95) << "where it covers none";
    tap("actGuideNode.button");
    std::vector<int> kinds;
    for (const Activity& each :
         node<Controller>("ActivityTop").arguments(activity::ACTIVITY_TOP).list)
        kinds.push_back(each.kind());
    // Sorted by kind, though the server sent 298 first.
    EXPECT_THAT(kinds, ElementsAre(201, 202, 298));

    back();
    resp.clear_activity_list();
    tap("actGuideNode.button");
    // The tap asks the server again and gets an empty list. The button goes, and scoreRankNode
    // stays at x as it did when the button came.
    EXPECT_TRUE(tells("activity.is_over"));
    EXPECT_FALSE(shows("actGuideNode"));
    EXPECT_EQ(place("scoreRankNode").x, x);
}

TEST_F(Menu, TheFirstChargeButtonLeadsThroughItsStepsAndGoes) {
    arrive();
    pb::ActivityState state;
    state.mutable_first_recharge()->set_status(2);
    parseActivity(state);
    player().vip_reward_flags = {5};
    ixo.evt->post(UPDATE_FIRST_REWARD);
    tap("vipsNode.button");
    // With 5 taken, the window is opened for 7. Once 5, 7, 11 and 21 are all taken there is no
    // step left and the button goes.
    EXPECT_EQ(node<Controller>("ActivityFirstC").arguments(activity::ACTIVITY_FIRST_C).id, 7);
    player().vip_reward_flags = {5, 7, 11, 21};
    ixo.evt->post(UPDATE_VIP_REWARD);
    EXPECT_FALSE(shows("vipsNode"));
}

TEST_F(Menu, AStandardPackageHasNoDeveloperPanel) {
    arrive();
    hold("detailButton", 0.5s);
    EXPECT_TRUE(shows(developer::ASSIST));
    EXPECT_FALSE(shows(town::USER_DETAIL));
    build.PACK_TYPE = PackType::STANDARD;
    // Visited again, so that the menu is set up under the changed package type.
    visit();
    hold("detailButton", 0.5s);
    EXPECT_FALSE(shows(developer::ASSIST));
}

}  // namespace
