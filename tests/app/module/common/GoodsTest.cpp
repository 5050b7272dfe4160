/*
 * Checks how goods are shown, paid for, found and used, from single widgets up to whole screens
 * that talk to the test server. The fixture enters the game first, so player, tables and layers
 * are ready in each test. Widgets are put into a holder node and read back through their icons or
 * texts, while screens are opened, tapped and compared with the player's record. Some tests
 * refuse, delay or cut the server's replies to see that a potion is neither lost nor drunk twice.
 */
#include <set>

#include "ChangeRow.h"
#include "app/Play.h"
#include "app/StandIn.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/Attribute.h"
#include "app/extension/Ex.h"
#include "app/manager/CallOut.h"
#include "app/manager/LayerManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/AmountStepper.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/goods/ItemSources.h"
#include "app/module/common/goods/MaterialRow.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/story/Options.h"
#include "engine/debug/Fingers.h"
#include "server/game/Role.h"
#include "server/game/campaign/Stages.h"
#include "server/game/roles/RaisedRoles.h"

using namespace game;
using namespace game::common;
using engine::make;
using testing::ElementsAre;

namespace {

constexpr int64_t SMALL_POTION = 164010024, HAT = 171300003, HAT_STAGE = 50020003, PET = 10050001;

class Goods : public Play {
protected:
    Goods() { enter(); }

    // The layer owns the node. Repeated calls add further nodes of the same name and do not reuse
    // the first.
    static engine::Node& holder(double width = 0, double height = 0) {
        return *ex::node(
            op().name("holder").size(width, height).pos(300, 200).to(*ixo.layers->uiLayer));
    }
    // Ids run on from the first one, so a test can tell by id which icons have scrolled away.
    static std::vector<IconData> things(int count) {
        std::vector<IconData> list;
        for (int i = 0; i < count; ++i) list.push_back({164010076 + i, 1});
        return list;
    }
    /// The ids of the icons that show below a node.
    static std::vector<int64_t> iconsIn(const engine::Node& node) {
        // A hidden node hides its whole branch, so icons below it do not count.
        if (!node.visible()) return {};
        // The search stops at an icon and does not look inside it. An empty slot is an icon too
        // and reports the id 0.
        if (const auto* icon = dynamic_cast<const BaseIcon*>(&node)) return {icon->record().id};
        std::vector<int64_t> ids;
        for (const auto& child : node.children())
            for (const int64_t id : iconsIn(*child)) ids.push_back(id);
        return ids;
    }
};

}  // namespace

// ---- the pieces --------------------------------------------------------------------------------

TEST_F(Goods, ARowOfRewardsHoldsPetsAndEmptySlotsAndScrollsWhenItMust) {
    engine::Node& box = holder(400, 100);
    // Two rewards with at least three places leave one empty slot, the 0 at the end.
    rewardsIn(box, {{PET}, {HAT}}, {.least = 3});
    EXPECT_THAT(iconsIn(box), ElementsAre(PET, HAT, 0));
    rewardsIn(box, {{HAT}, {PET}});
    EXPECT_THAT(iconsIn(box), ElementsAre(HAT, PET, 0));

    rewardsIn(box, things(30));
    // Thirty rewards do not fit into a width of 400, and icons exist just for the part in view.
    // After the drag the first id is therefore gone from the tree, not merely out of sight.
    EXPECT_LE(iconsIn(box).size(), 5u);
    frames(10);
    drag(item("holder", 2), {-200, 0});
    EXPECT_THAT(iconsIn(box), testing::Not(testing::Contains(164010076)));
    // The finger went down on an icon, but a drag must not count as a tap on it.
    EXPECT_FALSE(shows(TIP));
}

TEST_F(Goods, AnItemTableIsAsLargeAsItsCells) {
    const auto row = make<ItemTable>(ItemTableOptions{things(3), 0.8, 4});
    // At a scale of 0.8 a cell measures 80, so three in a row make 240 by 80.
    EXPECT_EQ(row->size(), (engine::Size{240, 80}));
    row->updateSource(things(5));
    EXPECT_EQ(iconsIn(*row).size(), 5u);
    row->updateSource({});
    EXPECT_THAT(iconsIn(*row), ElementsAre());

    const auto grid = make<ItemTable>(ItemTableOptions{.items = things(7), .item_single = false});
    // Five columns of 94 make 470. Seven items need two rows, 2 * 94 = 188.
    EXPECT_EQ(grid->size(), (engine::Size{470, 188}));
    EXPECT_EQ(iconsIn(*grid).size(), 7u);
}

TEST_F(Goods, PricesAndMaterialsKeepUpWithWhatThePlayerHolds) {
    // One coin more than the player holds, so the gift of a single coin below is enough to turn
    // the price white.
    const PriceTag& tag = priceIn(holder(), {ITEM_COIN_ID, player().zcoin + 1});
    materialsIn(holder(), {{SMALL_POTION, 4}});
    EXPECT_NE(tag.amount().style().color, engine::WHITE);
    EXPECT_TRUE(says("0/4"));
    give(ITEM_COIN_ID, 1);
    give(SMALL_POTION, 3);
    EXPECT_EQ(tag.amount().style().color, engine::WHITE);
    EXPECT_TRUE(says("3/4"));

    tap("m1.btn");
    // The number passed on is the 4 that are needed, not the one still lacking.
    EXPECT_EQ(node<Controller>("DropDetail").arguments(DROP_DETAIL).num, 4);
}

TEST_F(Goods, WhoCannotPayLearnsWhatIsShort) {
    // Records the options with which the screen is opened, so the test can count the openings.
    const StandIn affirm(DIAMOND_AFFIRM);
    give(SMALL_POTION, 3);
    EXPECT_TRUE(canPay({{ITEM_COIN_ID, player().zcoin}, {SMALL_POTION, 3}}));
    // Entries for the same item are added up: 2 + 2 = 4 is more than the 3 held, though either
    // would pass alone.
    EXPECT_FALSE(canPay({{SMALL_POTION, 2}, {SMALL_POTION, 2}}));
    EXPECT_TRUE(checkPrice({SMALL_POTION, 3}));
    EXPECT_FALSE(checkPrice({SMALL_POTION, 4}));
    frames(10);
    EXPECT_TRUE(says("Not enough: " + itemName(SMALL_POTION)));
    EXPECT_FALSE(checkPrice({ITEM_DIAMOND_ID, player().diamond + 1}));
    // The missing potion brought a message, the missing diamond this screen; hence a single
    // opening.
    ASSERT_EQ(affirm.openings.size(), 1u);
    EXPECT_EQ(affirm.openings[0].tp, 2);
}

TEST_F(Goods, TheStepperSpeedsUpWhileHeldAndKeepsToItsRange) {
    const auto stepper = make<AmountStepper>();
    holder().add(stepper);
    std::vector<int64_t> told;
    stepper->onChange = [&](int64_t amount) { told.push_back(amount); };
    stepper->setRange(30);
    frames(10);
    // The amount already stands at its lowest, 1, so nothing changes and nothing is told.
    tap("btn_minus");
    hold("btn_plus", 0.4s);  // neither a tap nor long enough for a step
    tap("btn_plus");
    hold("btn_plus", 3s);
    frames(60);
    tap("btn_min");
    tap("btn_max");
    stepper->setRange(24);
    // The tap gives 2. The long hold adds 5 three times, to 17, then 10, to 27, and the next step
    // is cut to 30. The two end buttons give 1 and 30, and the smaller range pulls the amount down
    // to 24.
    EXPECT_THAT(told, ElementsAre(2, 7, 12, 17, 27, 30, 1, 30, 24));
}

TEST_F(Goods, AttributeLinesPairWhatIsWithWhatWillBe) {
    const std::string life = attributeName(Attrib::MAXHP), hit = attributeName(Attrib::HIT);
    // Fractions are cut, not rounded, so 10.9 reads "10". The unknown attribute 9999 is left out,
    // and one that is not there yet starts from "0". Lines follow the present attributes first,
    // then the new ones.
    EXPECT_THAT(
        attributeLines({{Attrib::MAXHP, 10.9}, {9999, 1}}, {{Attrib::HIT, 3}, {Attrib::MAXHP, 12}}),
        ElementsAre(AttributeLine{life, "10", "12"}, AttributeLine{hit, "0", "3"}));
}

// ---- where to find it --------------------------------------------------------------------------

TEST_F(Goods, SourcesStandInTheOrderOfTheirKinds) {
    const int64_t ruinStage = ixo.data->all<Stage_YijiRow>()[0].Stage_ID;
    std::vector<int64_t> ids;
    // One source of each kind, written in another order than the expected one, so the result must
    // come from sorting by kind.
    for (const ItemSource& source : searchSources({.stage = {HAT_STAGE},
                                    .stage_yiji = {ruinStage},
                                    .func = {580000016},
                                    .string = {502},
                                    .unknown = {7}}))
        ids.push_back(source.source);
    EXPECT_THAT(ids, ElementsAre(7, ruinStage, HAT_STAGE, 580000016, 502));
}

TEST_F(Goods, AStageThatDropsItOpensOnceThePlayerHasComeSoFar) {
    const StandIn level(campaign::PVE_LEVEL);
    // Leaves the hat a single source, so that "btn" can mean just one row of the dialog.
    changeRow<EquipRow>(HAT, [](EquipRow& hat) { hat.GET = {.stage = {HAT_STAGE}}; });
    open(DROP_DETAIL, {{HAT}, 2});
    EXPECT_EQ(text("lab_status"), ixo.text("common.not_open_yet"));
    tap("btn");
    EXPECT_TRUE(tells("common.cannot_go_there_yet"));
    tap("btn_close");

    enterAgain([](server::Role& role) {
        server::setLevel(role, 30);
        server::skipToStage(role, HAT_STAGE);
    });
    open(DROP_DETAIL, {{HAT}, 2});
    tap("btn");
    ASSERT_EQ(level.openings.size(), 1u);
    EXPECT_EQ(level.openings[0].stage, HAT_STAGE);
    // The stage is told what the player came for: the hat, and the 2 that were asked for.
    EXPECT_EQ(level.openings[0].task->item, (ItemCount{HAT, 2}));
}

TEST_F(Goods, EveryFeatureThatAnItemNamesAsItsSourceOpens) {
    enterAgain([](server::Role& role) { server::raise(role, server::ALL_OPEN_LEVEL); });
    // Many items name the same feature; the set opens it once.
    std::set<int64_t> features;
    for (const ItemRow& row : ixo.data->all<ItemRow>())
        features.insert(row.GET.func.begin(), row.GET.func.end());
    const Controller& screens = *ixo.layers->uiLayer;
    for (const int64_t feature : features) {
        goToSource({.type = ItemSource::FUNCTION, .source = feature, .available = true}, {});
        EXPECT_TRUE(until([&] { return !screens.order().empty(); }, 60)) << feature;
        wait(1s);
        // The next round waits for a screen to be present, so one left over from this round would
        // let it pass without opening anything.
        ixo.layers->clearAll();
        frames(10);
    }
}

TEST_F(Goods, AChestIsClaimedOnlyWhenEarned) {
    int claimed = 0;
    // The callback adds the result of popSelf, so claimed counts the claims that really closed the
    // screen. The last value disables the chest.
    ChestOptions chest{
        "Stars", {{HAT, 1}}, [&](Controller& screen) { claimed += screen.popSelf(); }, true};
    open(CHEST, chest);
    tap("btn_get");
    EXPECT_TRUE(says("条件未满足"));
    tap("btn_close");
    frames(30);

    chest.disabled = false;
    chest.drop.assign(7, {SMALL_POTION, 2});
    const Controller& screen = open(CHEST, chest);
    EXPECT_EQ(iconsIn(screen), std::vector<int64_t>(7, SMALL_POTION));
    tap("btn_get");
    EXPECT_EQ(claimed, 1);
}

// ---- currencies --------------------------------------------------------------------------------

TEST_F(Goods, TheStaminaCallOutCountsDownWithTheRecord) {
    PhyPower& power = player().phypower;
    // A time that has already come leaves nothing to count, and both texts show dashes.
    power.next_free_time = ixo.time->nowtime();
    ex::CallOut::show(holder(), PHY_POWER_TIP, {.size = engine::Size{240, 120}});
    EXPECT_EQ(text("phy_nextText") + " " + text("phy_allText"), "--:--:-- --:--:--");

    give(ITEM_PHYPOWER_ID, -20);
    // 3700 seconds are 1 hour, 1 minute and 40 seconds, hence "01:01:" after about a second of
    // frames. Nothing announces the change, so the open call-out must read the record again by
    // itself.
    power.next_free_time.seconds = ixo.time->nowtime().seconds + 3700;
    frames(70);
    EXPECT_THAT(text("phy_nextText"), testing::StartsWith("00:0"));
    EXPECT_THAT(text("phy_allText"), testing::StartsWith("01:01:"));
}

TEST_F(Goods, ATapDrinksOnePotionAndTheLastLeavesAGreyIcon) {
    give(SMALL_POTION);
    const int before = player().phypower.val;
    open(EXCHANGE_POWER);
    tap("icon_2.btn");
    // The second potion is not held, so the tap must not reach the server.
    EXPECT_EQ(timesAsked("item.use"), 0);

    refuse("item.use");
    tap("icon_1.btn");
    tap("btn_confirm");
    // A refused request leaves the potion with the player.
    EXPECT_EQ(held(SMALL_POTION), 1);

    mend();
    tap("icon_1.btn");
    EXPECT_EQ(player().phypower.val, before + 30);
    tap("okButton");
    EXPECT_TRUE(childOf<ItemIcon>(node("icon_1"))->gray());
}

TEST_F(Goods, ADoubleTapOnASlowLineDrinksOnce) {
    give(SMALL_POTION, 2);
    open(EXCHANGE_POWER);
    // The slow reply leaves room for the second tap while the first is still unanswered. Two
    // potions are held, so a second one could really be drunk.
    delay("item.use", 2s);
    const engine::Vec2 potion = node("icon_1").screenRect().centre();
    for (int i = 0; i < 2; ++i) {
        engine::fingers::tap(potion);
        frames(15);
    }
    frames(400);
    EXPECT_EQ(held(SMALL_POTION), 1);
}

TEST_F(Goods, ALineThatClosesWhileAReplyIsAwaitedIsToldAtOnce) {
    give(SMALL_POTION, 1);
    open(EXCHANGE_POWER);
    delay("item.use", 3s);
    tapAt(node("icon_1").screenRect().centre());
    cutLine();
    // Checked without waiting: the alert must not be held back until the delayed reply would have
    // come.
    EXPECT_TRUE(shows("ConnectAlert"));
}

TEST_F(Goods, APotionCountsThoughItsScreenHasClosed) {
    give(SMALL_POTION, 2);
    const int before = player().phypower.val;
    Controller& screen = open(EXCHANGE_POWER);
    delay("item.use", 3s);
    const engine::Vec2 potion = node("icon_1").screenRect().centre();
    // Closes the screen after one second, while the reply takes three. The potion's effect and the
    // reward screen must not depend on the screen that sent the request.
    screen.once(1, [&] { screen.close(); });
    tapAt(potion);
    frames(300);
    EXPECT_FALSE(shows(EXCHANGE_POWER));
    EXPECT_EQ(player().phypower.val, before + 30);
    EXPECT_TRUE(shows(story::SHOW_REWARD));
}
