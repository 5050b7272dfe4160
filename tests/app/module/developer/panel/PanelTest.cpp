/*
 * Drives the developer panel as a player in town would, by its row buttons and by typed commands.
 * The first test raises the leader, picks a job, opens functions and moves to a late campsite,
 * checking the client's state after the steps. The second sends commands and compares the number
 * of items held.
 */
#include "app/config/Function.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/town/TownRules.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/developer/panel/Options.h"
#include "app/module/town/main/InTown.h"

using namespace game;

namespace {

class DeveloperPanel : public InTown<> {
protected:
    // Each choice is expected to close the panel by itself, so the next call opens it anew. The
    // pause gives level-up windows time to appear; they are closed in a loop because several may
    // follow one another and would cover the next tap.
    static void choose(const char* row, int index) {
        open(developer::ASSIST);
        tap(item(row, index).get("button"));
        settle();
        EXPECT_FALSE(shows(developer::ASSIST));
        wait(3s);
        while (shows("BattleLevelUp")) tap("btn_close");
    }
};

TEST_F(DeveloperPanel, AFewTapsOpenEveryFunctionAndTheLastChapter) {
    enter();
    visit();
    choose("funcNode", 4);
    choose("funcNode", 4);
    EXPECT_EQ(ixo.user->leader.level, 100);
    choose("jobNode", 13);
    EXPECT_EQ(ixo.user->leader.id, requests::getJob(Job::MINISTER) + 2);
    choose("eventNode", 15);
    for (const FunctionRow& function : ixo.data->all<FunctionRow>())
        EXPECT_TRUE(ixo.module->checkOpen(function.ID).open) << function.ID;
    choose("campNode", 15);
    EXPECT_TRUE(until([] { return !shows(common::SCENE_LOADING) && shows("menuHand"); }));
    // Button 15 of the row is expected to lead to the default campsite of 16.
    EXPECT_EQ(player().campsite, defaultCampsite(*ixo.data, 16));
}

TEST_F(DeveloperPanel, ACommandGivesAnItemAndNonsenseIsRefused) {
    enter();
    const auto send = [](const std::string& command) {
        open(developer::ASSIST);
        type("cmdInput", command);
        tap("cmdButton");
    };
    const int64_t before = common::held(ITEM_STRENGTHEN_ID);
    for (const char* nonsense : {"//additem=1", "//additem=163010007,-1", "//additem", "//x=1"}) {
        send(nonsense);
        EXPECT_TRUE(shows(common::MESSAGE)) << nonsense;
        ixo.game->hideMsg();
        wait(0.5s);
    }
    send("");
    EXPECT_TRUE(says("输入命令"));
    // The blank after the comma must not spoil the command: 25 pieces arrive.
    send("//additem=163010007, 25");
    EXPECT_EQ(common::held(ITEM_STRENGTHEN_ID), before + 25);
}

}  // namespace
