/*
 * Tests the bag from its entries up to its dialogs for selling, using, choosing and merging,
 * against the local game server. A test usually enters with a fixed set of things, acts through
 * the screen and then compares three views: the texts shown, the items held and the requests sent.
 * Refusals and delays set on a request name stay in force for the steps that follow, so they are
 * placed just before the tap they concern. Names such as DUST or CRATE stand for item ids shared
 * with the shots.
 */
#include "app/config/goods/ItemIds.h"
#include "app/events/GoodsEvents.h"
#include "app/extension/ui/TableNode.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/activity/Options.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/tips/BaseTip.h"
#include "app/module/goods/bag/BagUseHelper.h"
#include "app/module/goods/bag/Things.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/social/marriage/Options.h"
#include "engine/debug/Fingers.h"
#include "net/Nets.h"
#include "proto/bag.pb.h"
#include "server/game/GameServer.h"
#include "server/game/roles/RaisedRoles.h"

namespace game::bag {
namespace {

using common::held;
using testing::ElementsAre;
using testing::IsEmpty;

class Bag : public WithBag<Play> {
protected:
    static std::vector<int64_t> ids(BagTab tab) {
        std::vector<int64_t> ids;
        for (const BagEntry& entry : bagEntries(tab)) ids.push_back(entry.id);
        return ids;
    }
    // Waits for the reward window and gives it 2 s before going back, then lets the screen beneath
    // return. A failed assertion here leaves this helper but not the test that called it.
    static void dismissRewards() {
        ASSERT_TRUE(until([] { return shows("ShowReward"); }));
        wait(2s);
        back();
        wait(0.5s);
    }
    // The table must hold at least one row with Destiny_C above zero, since the result of the
    // search is used unchecked.
    static int64_t destinyWeapon() {
        const auto& rows = ixo.data->all<EquipRow>();
        return std::ranges::find_if(rows, [](const auto& row) { return row.Destiny_C > 0; })->ID;
    }
};

// ---- the list ----------------------------------------------------------------------------------

TEST_F(Bag, ListsThingsByKindAndHidesWhatIsInUse) {
    constexpr int64_t PET_PIECE = 160010048, HAT_PIECE = 161200002, OTHER_HAT = 171200002;
    // Eleven things go in, in roughly the reverse of the order expected out, so the list has to
    // sort them. The destiny weapon, the used card and the talent item added below must stay out,
    // which leaves ten.
    enterWith({{DUST, 1},
               {ERRAND, 1},
               {PET_PIECE, 1},
               {HAT_PIECE, 1},
               {CARD_PIECE, 1},
               {CARD, 1},
               {WINGS, 1},
               {OTHER_HAT, 1},
               {HAT, 1},
               {ORE, 1},
               {destinyWeapon(), 1}},
              30, [](server::Role& role) { addCard(role, CARD + 1, 0, true); });
    ixo.user->items.addItem({ITEM_TALENT_ID, 5});
    EXPECT_THAT(ids(BagTab::ALL), ElementsAre(ORE, OTHER_HAT, HAT, WINGS, CARD, CARD_PIECE,
                                              HAT_PIECE, PET_PIECE, ERRAND, DUST));
    EXPECT_THAT(ids(BagTab::COST), ElementsAre(ORE));
    EXPECT_THAT(ids(BagTab::EQUIP), ElementsAre(OTHER_HAT, HAT, WINGS));
    EXPECT_THAT(ids(BagTab::CARD), ElementsAre(CARD));
    EXPECT_THAT(ids(BagTab::FRAG), ElementsAre(CARD_PIECE, HAT_PIECE, PET_PIECE));
    EXPECT_THAT(ids(BagTab::TASK), ElementsAre(ERRAND));

    // The expected log line is announced before the item is added. The unknown id is logged and
    // skipped, so the list still has ten entries.
    expectLogged("unknown thing 169999999");
    ixo.user->items.addItem({169999999, 1});
    EXPECT_EQ(ids(BagTab::ALL).size(), 10u);
}

TEST_F(Bag, PilesUpPiecesThatAreAlike) {
    // Two plain hats and one with a star, three plain cards and one of level 2: likeness takes in
    // star and level as well as id, so seven pieces make four piles. The improved pile of each
    // kind comes before the plain one.
    enterWith({{HAT, 2}, {CARD, 3}}, 30, [](server::Role& role) {
        pack(role, {.id = HAT, .star = 1});
        addCard(role, CARD, 2);
    });
    std::vector<std::pair<std::string, size_t>> piles;
    for (const BagEntry& entry : bagEntries(BagTab::ALL)) {
        EXPECT_EQ(entry.num, std::ssize(entry.guids));
        piles.emplace_back(nameOf(entry), entry.guids.size());
    }
    // Stops the test here if the number is wrong, as the lines below index into the piles.
    ASSERT_EQ(piles.size(), 4u);
    EXPECT_THAT(piles[0].first, testing::EndsWith(" Beekeeper's Brim"));
    EXPECT_THAT(std::vector(piles.begin() + 1, piles.end()),
                ElementsAre(std::pair<std::string, size_t>{"Beekeeper's Brim", 2},
                            std::pair<std::string, size_t>{"+2 The Sock Baron", 1},
                            std::pair<std::string, size_t>{"The Sock Baron", 3}));
}

TEST_F(Bag, TheButtonsFollowTheKind) {
    enterWith({{ORE, 1}, {PURSE, 1}, {ERRAND, 1}, {HAT, 1}});
    open(BAG);
    // Each row gives an id, whether it can be sold and whether it can be used. The price line has
    // to appear and vanish together with the sale button.
    for (const auto& [id, sell, use] :
         {std::tuple{ORE, true, true}, {PURSE, false, true}, {ERRAND, false, false}}) {
        choose(id);
        EXPECT_EQ(node("btn_sale").bright(), sell) << id;
        EXPECT_EQ(shows("priceLine"), sell) << id;
        EXPECT_EQ(node("btn_use").bright(), use) << id;
    }
    choose(HAT);
    EXPECT_FALSE(shows("btn_sale") || shows("btn_use"));
    tap("btn_melt");
    EXPECT_TRUE(shows("btn_batch"));
}

TEST_F(Bag, ABoxShowsWhatItHoldsAtTheLeadersLevel) {
    enterWith({{SCROLL_CHEST, 1}});
    open(BAG);
    choose(SCROLL_CHEST);
    EXPECT_EQ(text("gainHint"), "For levels 28 to 34");
    EXPECT_TRUE(shows("gain_1") && !shows("gain_2"));

    // Level 0 falls in none of the chest's ranges, so the hint shows zeros and no gain is listed.
    ixo.user->leader.level = 0;
    choose(SCROLL_CHEST);
    EXPECT_EQ(text("gainHint"), "For levels 0 to 0");
    EXPECT_FALSE(shows("gain_1"));
}

TEST_F(Bag, ARedrawKeepsChoiceAndPlaceAndAnotherTabDropsBoth) {
    enterRich();
    open(BAG);
    // The rich bag holds valuables, so their offer opens on top and must be closed before a cell
    // can be tapped.
    tap("BagSaleValuable.closeButton");
    choose(DUST);
    const engine::TableView& table = list().table().table();
    const engine::Vec2 place = table.offset();
    int fills = 0;
    // Wraps the list's own fill function, keeping the old one in the capture, and counts the fills
    // of the DUST cell alone. Twenty changes made without a frame between them must end in one
    // redraw, so the count is 1 and not 20.
    list().fill = [&, fill = list().fill](View& cell, const BagEntry& entry, int index) {
        fills += entry.id == DUST;
        fill(cell, entry, index);
    };
    for (int i = 0; i < 20; ++i) ixo.user->items.addItem({DUST, 1});
    frames(3);
    EXPECT_EQ(fills, 1);
    EXPECT_EQ(text("detail.count"), "In your bag: " + std::to_string(held(DUST)));
    EXPECT_EQ(table.offset(), place);

    tap("tab_2");
    EXPECT_FALSE(shows("detail"));
    // The first cell exists again, which shows that the new tab starts at its top and not at the
    // old offset.
    EXPECT_TRUE(list().cellAt(0));
    tap("Bag.btn_close");
}

// ---- selling -----------------------------------------------------------------------------------

TEST_F(Bag, OneThingIsSoldAtOnceAndARefusalChangesNothing) {
    enterWith({{DUST, 1}});
    const int64_t coins = player().zcoin;
    open(BAG);
    choose(DUST);
    // The server's refusal must leave the item in place and show no success; after mend the same
    // tap goes through and brings 3000 coins.
    refuse("item.sale");
    tap("btn_sale");
    EXPECT_FALSE(says("Sold!"));
    EXPECT_EQ(held(DUST), 1);
    ixo.game->hideMsg();

    mend();
    tap("btn_sale");
    EXPECT_TRUE(says("Sold!"));
    EXPECT_EQ(player().zcoin, coins + 3000);
    EXPECT_FALSE(shows("detail") || shows("ShowReward"));
}

TEST_F(Bag, CardsAreSoldFromTheEndOfTheirPile) {
    enterWith({{CARD, 5}});
    // Taken before the sale, because the pile shrinks afterwards and the order of its guids is
    // what the request is checked against.
    const std::vector<int64_t> guids = bagEntries(BagTab::CARD).at(0).guids;
    open(BAG);
    choose(CARD);
    tap("btn_sale");
    // The amount starts at 1, so two taps make 3, and 90000 means 30000 a card.
    tap("btn_plus");
    tap("btn_plus");
    EXPECT_TRUE(says("90000"));
    tap("btn_ok");
    // Nothing is sent at the moment of the tap; the request goes out within the next half second,
    // so both moments are checked.
    EXPECT_EQ(timesAsked("item.sale"), 0);
    wait(0.5s);
    // Of guids 0 to 4 the last three are sold. Two cards remain and the amount falls back to 1.
    EXPECT_THAT(lastAsked<pb::ItemSellReq>("item.sale").card_guids(),
                ElementsAre(guids[2], guids[3], guids[4]));
    EXPECT_EQ(text("BagSaleAdjust.count"), "In your bag: 2");
    EXPECT_EQ(text("BagSaleAdjust.amount"), "1");

    tap("btn_max");
    tap("btn_ok");
    wait(0.5s);
    EXPECT_FALSE(shows(BAG_SALE_ADJUST));
    EXPECT_EQ(role().data().card_list_size(), 0);
}

TEST_F(Bag, ASaleGoesThroughThoughTheBagClosesAtOnce) {
    enterWith({{DUST, 150}});
    open(BAG);
    choose(DUST);
    tap("btn_sale");
    tap("btn_max");
    // Holds the sale back for 1 s, so that the bag is closed while it is still under way. All 150
    // must be gone even so.
    delay("item.sale", 1s);
    engine::fingers::tap("btn_ok");
    ixo.game->closeUI(BAG);
    wait(1s);
    settle();
    EXPECT_EQ(held(DUST), 0);
}

TEST_F(Bag, ValuablesAreOfferedUntilTheyAreSold) {
    enterWith({{VALUABLE, 3}, {163010026, 1}, {DUST, 1}});
    const int64_t coins = player().zcoin;
    open(BAG);
    // Closing the offer sells nothing, so it has to come up again when the bag is next opened.
    tap("BagSaleValuable.closeButton");
    tap("Bag.btn_close");
    open(BAG);
    tap("BagSaleValuable.btn_ok");
    // Three valuables and the single 163010026 bring 6800 together; DUST isn't part of the offer
    // and is the one entry left.
    EXPECT_EQ(player().zcoin, coins + 6800);
    EXPECT_FALSE(shows(BAG_SALE_VALUABLE));
    EXPECT_EQ(list().items().size(), 1u);
}

TEST_F(Bag, TheServerBuysOnlyWhatTheBagOffers) {
    enterWith({{PURSE, 1}, {DUST, 2}});
    // Asks the server directly, since the screen would not let these through: a thing not for
    // sale, 3 where 2 are held, a negative number, and the coin itself.
    for (const auto& [id, count] :
         {ItemCount{PURSE, 1}, {DUST, 3}, {DUST, -1}, {ITEM_COIN_ID, 1}}) {
        pb::ItemSellReq req;
        req.add_items()->set_id(id);
        req.mutable_items(0)->set_num(count);
        bool refused = false;
        nets.ask(
            "item.sale", req, [](const pb::ItemSellResp&) {},
            [&](const pb::ItemSellResp&) { refused = true; });
        settle();
        EXPECT_TRUE(refused) << id << " " << count;
    }
}

// ---- using -------------------------------------------------------------------------------------

TEST_F(Bag, UsingLeadsToWhereAThingIsSpent) {
    enterWith({{10010050, 1}}, 60, server::unlockFunctions);
    // Closes a screen that shows, and answers its options.
    const auto openedWith = []<class Options>(Screen<Options> screen) -> std::optional<Options> {
        // The options are copied out before the screen is closed, as closing may end the
        // controller that holds them. An empty result means that the screen isn't open.
        if (!shows(screen)) return {};
        const Options options = node<Controller>(std::string(screen.name)).arguments(screen);
        ixo.game->closeUI(screen);
        return options;
    };
    constexpr const char* TABS[] = {"quality", "level", "skills", "stars", "talents", "rebirth"};
    // Uses one thing and describes in words the screens that open. The parts are joined, so a
    // second screen opened by mistake would show up in the text, and an empty text means that none
    // of the known screens came.
    const auto wayOf = [&](int64_t id) {
        use({id, 1});
        wait(0.5s);
        std::string way;
        if (const auto to = openedWith(pet::PET_FOSTER))
            way += formatText("pet {1} {2}", to->rid, TABS[int(to->tab)]);
        if (const auto to = openedWith(character::FOSTER))
            way += formatText("leader {1}", TABS[int(to->tab)]);
        if (const auto to = openedWith(equip::EQUIP)) way += "equip " + to->selectTab;
        if (const auto to = openedWith(smelt::SMELT))
            way += formatText("{1} {2}", to->target.name, to->target.id);
        if (openedWith(pet::PET)) way += "pets";
        if (openedWith(heirlooms::INHERIT)) way += "heirlooms";
        if (openedWith(marriage::MARRIAGE_RING_BUY)) way += "rings";
        if (openedWith(activity::ACTIVITY_FRAME)) way += "activities";
        return way;
    };
    // Each id is paired with its expected description. The fragment of pet 10010050, which the
    // player was given, leads to that pet's stars, while the fragment of 10090006 leads to the
    // list of pets. "equip " ends in a blank because no tab is selected, and 0 after a target
    // means that no particular thing is named.
    const std::pair<int64_t, const char*> WAYS[] = {
        {CARD, "equip card"},
        {ORE, "pet 0 quality"},
        {162010121, "pet 0 level"},
        {petFragment(10010050), "pet 10010050 stars"},
        {petFragment(10090006), "pets"},
        {ITEM_CHIP_LEADER, "leader stars"},
        {164010047, "leader rebirth"},
        {163010007, "equip "},
        {163010072, "equip strengthen"},
        {164010046, "equip destiny"},
        {163010025, "reborn 0"},
        {164010031, "forge 0"},
        {161500005, "forge 171500005"},
        {ITEM_INHERIT_ID, "heirlooms"},
        {167100052, "rings"},
        {167100017, "activities"},
        {DUST, ""},
        {164010034, ""},
    };
    for (const auto& [id, way] : WAYS) EXPECT_EQ(wayOf(id), way) << id;
}

TEST_F(Bag, FoodForPetsLeavesAPlayerWithoutAnyAWayBack) {
    // Both the pets and the formation are emptied, so that no pet is left in either for the food
    // to go to.
    enterWith({{ORE, 1}}, 30, [](server::Role& role) {
        role.data().clear_pet_list();
        role.data().clear_zhenxing_list();
    });
    useFromBag(ORE);
    wait(1s);
    // Whether the pet screen opens is left open here; what counts is that the bag can be worked
    // again afterwards.
    if (shows(pet::PET_FOSTER)) back();
    choose(ORE);
    EXPECT_TRUE(shows("btn_use"));
}

TEST_F(Bag, ADoubleTapSellsOnePartAndCountsOne) {
    enterWith({{ORE, 5}});
    open(BAG);
    choose(ORE);
    tap("btn_sale");
    // The answer takes 0.3 s, so the second tap lands while the first sale is still waiting. One
    // request may go out, and the count drops from 5 to 4.
    delay("item.sale", 0.3s);
    engine::fingers::tap("btn_ok");
    engine::fingers::tap("btn_ok");
    wait(1s);
    EXPECT_EQ(timesAsked("item.sale"), 1);
    EXPECT_EQ(text("BagSaleAdjust.count"), "In your bag: 4");
}

TEST_F(Bag, AWeaponChestWaitsForAJob) {
    enter();
    use({WEAPON_CHEST, 1});
    frames(5);
    EXPECT_TRUE(says("Choose a calling first."));
    EXPECT_FALSE(shows(ITEM_SELECTOR));
}

TEST_F(Bag, ABoxWithoutAChoiceIsUsedNinetyNineAtATime) {
    enterWith({{SCROLL_CHEST, 150}});
    useFromBag(SCROLL_CHEST);
    tap("btn_ok");
    dismissRewards();
    // The first use takes 99 of the 150 chests and the dialog stays with the remaining 51. The
    // second use empties the pile and closes it; one scroll a chest makes 150.
    EXPECT_EQ(text("BagSaleAdjust.amount"), "51");
    tap("btn_ok");
    dismissRewards();
    EXPECT_EQ(held(163010065), 150);
    EXPECT_FALSE(shows(BAG_SALE_ADJUST));
}

TEST_F(Bag, ASetIsNamedByItsPlaceAmongAllSets) {
    enterWith({{CRATE, 150}});
    useFromBag(CRATE);
    // Confirming without a chosen row must end in a hint and no use.
    tap("btn_ok");
    EXPECT_TRUE(says("Choose a row first."));

    tap(node("BagUseSelector.cell_2").get("check"));
    tap(node("BagUseSelector.cell_1").get("check"));
    refuse("item.useselect");
    tap("btn_ok");
    ixo.game->hideMsg();
    EXPECT_EQ(text("BagUseSelector.count"), "In your bag: 150");

    mend();
    tap("btn_ok");
    dismissRewards();
    // The last check was made on cell_1, yet the request carries 2: it is the set's own index that
    // is sent, not the number of the cell.
    EXPECT_EQ(lastAsked<pb::ItemUseSelectReq>("item.useselect").select_idx(), 2);
    // One round uses 99 crates, so 99 pieces arrive and 51 crates remain for the next.
    EXPECT_EQ(held(164010076), 99);
    EXPECT_EQ(text("BagUseSelector.amount"), "51");
    tap("btn_ok");
    dismissRewards();
    EXPECT_FALSE(shows(BAG_USE_SELECTOR));
}

TEST_F(Bag, AChoiceIsMadeByATapAndNotByALookAtItsTip) {
    enterWith({{WEAPON_CHEST, 30}});
    useFromBag(WEAPON_CHEST);
    // A held finger opens the tip. Letting go must not count as a choice, which the hint after
    // btn_ok proves.
    engine::fingers::press("ItemSelector.cell_2");
    wait(0.5s);
    EXPECT_TRUE(says("Physical attack") || says("Magic attack"));
    engine::fingers::release();
    tap("btn_ok");
    EXPECT_TRUE(says("Choose one first."));

    tap("ItemSelector.cell_3");
    tap("btn_max");
    tap("btn_ok");
    EXPECT_EQ(held(175530005), 24);
    EXPECT_FALSE(shows(ITEM_SELECTOR));
}

TEST_F(Bag, CardsAreMadeWhileThePiecesLast) {
    enterWith({{CARD_PIECE, 120}});
    useFromBag(CARD_PIECE);
    for (int i = 0; i < 2; ++i) {
        tap("btn_merge");
        dismissRewards();
    }
    EXPECT_EQ(held(CARD), 2);
    // Two merges use 100 of the 120 pieces, 50 a card. The remaining 20 are too few for a third,
    // so the button goes dim, while the way to more pieces stays open.
    EXPECT_EQ(text("BagFragMerge.has"), "20");
    EXPECT_FALSE(node("btn_merge").bright());
    tap("btn_drop");
    EXPECT_TRUE(shows(common::DROP_DETAIL));
}

}  // namespace
}  // namespace game::bag
