/*
 * Plays draws of eggs and chests from the button to the result and checks money, tokens, requests
 * and screens on the way. A test first enters with a prepared role, then opens a screen and taps;
 * the client sends summon.chou, the local server answers, and watchReveal clicks through the large
 * cards until the result's buttons show. Some tests bend that path by delaying, refusing or
 * dropping the reply, or by closing the screen early. Others bypass it with ask, or open the
 * result screen with drawn things of their own.
 */
#include "app/Guided.h"
#include "app/config/Const.h"
#include "app/config/Function.h"
#include "app/config/FunctionIds.h"
#include "app/config/goods/SaleRules.h"
#include "app/config/goods/Summon.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Character.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/goods/bag/Things.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/goods/summon/Luck.h"
#include "app/module/goods/summon/Rounds.h"
#include "net/Nets.h"
#include "proto/summon.pb.h"
#include "server/game/Answers.h"

namespace game::summon {
namespace {

using enum SummonKind;
using enum SummonExtra;
using common::held;

class Draw : public WithLuck<bag::WithBag<Guided<>>> {
protected:
    pb::SummonReq lastDraw() const { return lastAsked<pb::SummonReq>("summon.chou"); }
    /// A strip of the next seconds, for those who ask for pictures.
    static void film(const std::string& name, int pictures, TimeSpan step) {
        for (int i = 0; i < pictures; ++i) {
            // Counting from 100 keeps the numbers three digits long, so that the names sort in the
            // order of the pictures: hatch100 to hatch119 for twenty.
            picture(name + std::to_string(100 + i));
            wait(step);
        }
    }
    /// Past the screens, straight to the server.
    std::optional<pb::SummonResp> ask(int type, bool free = false) {
        // The handlers write into a local by reference, so settle has to run before the return.
        // The second handler does nothing, which is why a refused draw comes back as nullopt.
        pb::SummonReq req;
        req.set_type(type);
        req.set_is_free(free);
        std::optional<pb::SummonResp> reply;
        nets.ask(
            "summon.chou", req, [&](const pb::SummonResp& resp) { reply = resp; },
            [](const pb::SummonResp&) {});
        settle();
        return reply;
    }
};

// ---- the eggs ----------------------------------------------------------------------------------

TEST_F(Draw, TheFreeEggHatchesAPetWhileNothingElseCanBeDone) {
    enterWithMoney();
    // This takes the coins down to zero, so only the free draw can succeed.
    give(ITEM_COIN_ID, -500'000);
    const size_t pets = ixo.user->pets.list.size();
    int closings = 0;
    ListenerSet listeners(*ixo.evt);
    listeners.add(UPDATE_CHIP_POP, [&] { ++closings; });
    open(SUMMON, {SummonKind::Summon_Orun});
    engine::fingers::tap("btn_one");
    settle();
    // The pet is in the list as soon as the reply is in, before the reveal has been watched.
    EXPECT_EQ(ixo.user->pets.list.size(), pets + 1);
    // Neither this second tap nor the Back key may have an effect while the egg hatches: one
    // request is counted below, and the reveal still shows its card.
    engine::fingers::tap("btn_one");
    engine::fingers::key(engine::Key::Back);
    film("hatch", 20, 0.25s);
    EXPECT_EQ(watchReveal(), 1);
    picture("result");
    EXPECT_EQ(text("gains"), "Companion experience +300 on top");
    EXPECT_EQ(timesAsked("summon.chou"), 1);
    EXPECT_EQ(std::pair(lastDraw().type(), lastDraw().is_free()), std::pair(1L, 1L));

    back();
    EXPECT_THAT(text("waitTime"), testing::StartsWith("Free in 00:09:"));
    tap("Summon.btn_close");
    EXPECT_EQ(closings, 1);
}

TEST_F(Draw, TheCoinEggTurnsFreeByItselfFiveTimesADay) {
    enterWithMoney(freeDrawsTaken);
    open(SUMMON, {SummonKind::Summon_Orun});
    EXPECT_FALSE(shows("btn_one.free"));
    // The role's next free draws lie 300 seconds ahead, so 301 is just past them. No tap follows,
    // because the button has to change by itself.
    skip(301s);
    frames(2);
    EXPECT_TRUE(shows("btn_one.free") && !shows("waitTime"));

    // Each round takes the free draw, is refused a second one at once, and then lets the ten
    // minutes between free draws pass. The refusal after the loop therefore comes from the daily
    // count and not from the waiting time.
    for (int i = 0; i < 5; ++i) {
        EXPECT_TRUE(ask(1, true));
        EXPECT_FALSE(ask(1, true));
        skip(10min);
    }
    EXPECT_FALSE(ask(1, true));
    tap("Summon.btn_close");
    enterAgain();
    open(SUMMON, {SummonKind::Summon_Orun});
    EXPECT_FALSE(shows("btn_one.free") || shows("waitTime"));
    ixo.center->inGame = true;
    // Two seconds before midnight plus a wait of four crosses into the next day, where the count
    // of free draws starts afresh.
    skipTo("23:59:58");
    wait(4s);
    EXPECT_TRUE(shows("btn_one.free"));
    EXPECT_TRUE(ask(1, true));
}

TEST_F(Draw, ADrawThatHasBecomeFreeMeanwhileIsNotPaidFor) {
    enterWithMoney(freeDrawsTaken);
    open(SUMMON, {SummonKind::Summon_Diamond});
    EXPECT_FALSE(shows("btn_one.free"));
    // The screen was opened while the draw still cost diamonds. The request must carry is_free as
    // it stands at the tap, not as it stood at the opening.
    skip(301s);
    wait(2s);
    EXPECT_TRUE(shows("btn_one.free"));
    const int64_t diamonds = player().diamond;
    tap("btn_one");
    EXPECT_EQ(std::pair(lastDraw().type(), lastDraw().is_free()), std::pair(3L, 1L));
    EXPECT_EQ(player().diamond, diamonds);
    watchReveal();
}

TEST_F(Draw, NothingIsSentWithoutTheMoneyAndARefusalLeavesTheButtons) {
    enterWithMoney();
    // The balance becomes 10'000 + 1979 - 10'000 = 1979, one diamond short of the 1980 that ten
    // draws cost.
    give(ITEM_DIAMOND_ID, 1979 - 10'000);
    const Controller& screen = open(SUMMON);
    tap("btn_ten");
    EXPECT_EQ(node<Controller>("DiamondAffirm").arguments(common::DIAMOND_AFFIRM).tp, 2);
    EXPECT_EQ(timesAsked("summon.chou"), 0);
    back();

    // The single draw is still free here, so it reaches the server in spite of the low balance.
    // After the refusal the free mark must still be there and the screen ready for input.
    refuse("summon.chou");
    tap("btn_one");
    ixo.game->hideMsg();
    EXPECT_TRUE(screen.guideReady() && shows("btn_one.free"));
}

TEST_F(Draw, TheDiamondEggMayBeLocked) {
    enterWithMoney();
    const auto& shipped = ixo.data->all<FunctionRow>();
    // The table is handed out as const, so the change is made in a copy that then replaces it. The
    // diamond egg borrows the condition of another function, one that the level 30 role does not
    // meet. Entering again lets the session start with the changed table.
    std::vector<FunctionRow> rows(shipped.begin(), shipped.end());
    std::ranges::find(rows, MODULE_ID::summon_2, &FunctionRow::ID)->Condition =
        ixo.data->get<FunctionRow>(MODULE_ID::role_reborn).Condition;
    ixo.data->put<FunctionRow>(rows);
    enterAgain();
    open(SUMMON);
    tap("btn_one");
    EXPECT_EQ(timesAsked("summon.chou"), 0);
}

TEST_F(Draw, WhatWasDrawnIsKeptWhenTheScreenGoesEarly) {
    enterWithMoney();
    // The reply takes 0.5 seconds. With a patience of 0s the screen closes before it arrives, with
    // 2s after it. Both times the ten whiskers must be credited.
    for (const TimeSpan patience : {0s, 2s}) {
        const int64_t whiskers = held(WHISKER);
        delay("summon.chou", 0.5s);
        open(SUMMON);
        engine::fingers::tap("btn_ten");
        wait(patience);
        ixo.game->closeUI(SUMMON, false);
        wait(1s);
        EXPECT_EQ(held(WHISKER), whiskers + 10);
    }
    open(SUMMON);
    // Long enough for a result left over from the closed screens to turn up, if one were still
    // pending.
    wait(5s);
    EXPECT_FALSE(shows(SUMMON_RESULT));
    tap("Summon.btn_close");
    EXPECT_FALSE(shows(SUMMON));
}

TEST_F(Draw, AChestThatWasLeftWhileItOpenedIsShutTheNextTime) {
    enterWithMoney();
    open(SUMMON_EX);
    engine::fingers::tap("btn_one");
    settle();
    // The reply has arrived by now, so the token counts, but the opening is cut short. The
    // reopened screen must not carry on with it and bring up the result.
    ixo.game->closeUI(SUMMON_EX, false);
    open(SUMMON_EX);
    wait(3s);
    EXPECT_FALSE(shows(SUMMON_RESULT_EX));
    EXPECT_EQ(held(TOKEN), 1);
}

TEST_F(Draw, TheSmelterLeadsToTheChestsAndTheirResultBackToIt) {
    enterWithMoney();
    open(smelt::SMELT, {{"melt"}});
    tap("btn_summon");
    EXPECT_EQ(node<RoundEx>("round").frontEgg(), 2);
    tap("btn_ten");
    watchReveal();
    tap("btn_smelt");
    tap("Smelt.tab_2");
    tap("Smelt.cell_1");
    EXPECT_EQ(text("lab_count"), "Selected: 1");
    tap("Smelt.btn_close");
    tap("SummonEx.btn_close");
    // The way back must not end at the smelter from which the chests were first opened.
    EXPECT_FALSE(shows(smelt::SMELT) || shows(SUMMON_EX));
}

TEST_F(Draw, ADrawWhoseReplyIsLostIsShownAfterTheReconnection) {
    enterWithMoney();
    ixo.center->checkAutoConnect = true;
    open(SUMMON_EX);
    neverAnswer("summon.chou");
    engine::fingers::tap("btn_ten");
    wait(1s);
    // The server has to answer again before the line is cut, or the reconnection would find it as
    // silent as the draw did.
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    watchReveal();
    EXPECT_TRUE(shows("item_10.slab"));
    // The client's balance is compared with the server's own record, then both with the price: ten
    // draws cost 750 diamonds and bring one token each.
    EXPECT_EQ(player().diamond, role().data().wealth().diamond());
    EXPECT_EQ(std::pair(player().diamond, held(TOKEN)), std::pair(10'000L - 750, 10L));
}

TEST_F(Draw, ADrawThatTimesOutIsAskedForAgainAndPaidOnce) {
    enterWithMoney();
    open(SUMMON_EX);
    neverAnswer("summon.chou");
    engine::fingers::tap("btn_ten");
    // Outlasts the client's patience with the request, so that the alert offering another try is
    // up.
    wait(11s);
    mend();
    tap("ConnectAlert.btn_confirm");
    watchReveal();
    EXPECT_EQ(std::pair(player().diamond, held(TOKEN)), std::pair(10'000L - 750, 10L));
    EXPECT_EQ(role().data().wealth().diamond(), 10'000 - 750);
}

TEST_F(Draw, ThePromiseCountsDownToTheTenthDraw) {
    // With eight draws counted, the first tap makes the ninth and the second the tenth, which has
    // to bring a grand companion. The first is free, so only one price of 220 is paid.
    enterWithMoney([](server::Role& role) { role.data().mutable_summon()->set_diamond1_num(8); });
    open(SUMMON);
    EXPECT_EQ(text("one.promise"), "In 1 more, a grand companion is certain");
    tap("btn_one");
    watchReveal();
    tap("btn_ok");
    EXPECT_EQ(text("one.promise"), "A grand companion is certain!");
    tap("btn_one");
    EXPECT_EQ(watchReveal(), 1);
    EXPECT_EQ(player().diamond, 10'000 - 220);
}

// ---- the chests --------------------------------------------------------------------------------

TEST_F(Draw, ADiscountIsShownComparedAndChargedUntilItEnds) {
    enterWithMoney();
    skipToDiscount(Summon_Card);
    // Leaves exactly the lowered price of 784. Were the balance compared with the full 980, the
    // draw would not be sent; were 980 charged, the final balance could not be 0.
    give(ITEM_DIAMOND_ID, 784 - player().diamond);
    open(SUMMON_EX, {SummonExOptions::CARDS});
    EXPECT_EQ(text("btn_ten.full") + " " + text("btn_ten.lower"), "980 784");
    engine::fingers::tap("btn_ten");
    settle();
    film("chest", 12, 0.17s);
    EXPECT_GE(watchReveal(), 1);
    picture("result");
    EXPECT_EQ(player().diamond, 0);
    EXPECT_EQ(text("gains"), "Companion experience +10000, torn corners +10 on top");
    EXPECT_EQ(text("SummonResultEx.lower"), "784");
    EXPECT_FALSE(shows("btn_smelt"));

    skip(7 * 24h);
    wait(1.5s);
    EXPECT_FALSE(shows("lower") || shows("discount"));
}

TEST_F(Draw, TheChestsOpenAtTheEquipmentUnlessToldOtherwise) {
    enterWithMoney();
    const ServerTime now{server.now()};
    // The badge shows only between these two times. Setting them five seconds either side of now
    // lets the test see it and then, after six seconds, see it gone.
    const_cast<Const&>(ixo.data->constants()).CardCommand_Tips = {now.seconds - 5, now.seconds + 5};
    open(SUMMON_EX, {SummonExOptions::CARDS});
    EXPECT_TRUE(shows("cardTips"));
    picture("badge");
    wait(6s);
    EXPECT_FALSE(shows("cardTips"));
    tap("SummonEx.btn_close");
    open(SUMMON_EX);
    EXPECT_EQ(node<RoundEx>("round").frontEgg(), 2);
    tap("btn_score");
    EXPECT_EQ(lastAsked<pb::JiFenShopGetReq>("summon.shop.get").shop_id(), 2);
}

TEST_F(Draw, AGuideLeadsThroughBothChests) {
    enterWithMoney();
    guideScripts(
        scriptOf(GUIDE_ID::CHESTS,
                 R"({"init": {"ui": 110, "btn": "normal_free"}}, {"next": {"ui": 309, "btn": "ok"}},
        {"func": {"ui": 110, "func": "changeEggIndex", "args": [1]}},
        {"next": {"ui": 110, "btn": "normal_free"}}, {"next": {"ui": 313, "btn": "close"}},
        {"next": {"ui": 309, "btn": "ok"}}, {"next": {"ui": 110, "btn": "close"}})"));
    open(SUMMON_EX);
    beginGuide(GUIDE_ID::CHESTS);
    // The script has seven entries, but the one that calls changeEggIndex needs no tap, which
    // leaves six steps to follow.
    EXPECT_EQ(followGuide(GUIDE_ID::CHESTS), 6);
    // Type 7 is the single draw from the cards, so the guide did turn to the other chest. The
    // untouched diamonds show that both draws were free.
    EXPECT_EQ(lastDraw().type(), 7);
    EXPECT_EQ(player().diamond, 10'000);
}

// ---- the results -------------------------------------------------------------------------------

TEST_F(Draw, TheRevealStopsForPetsAndOnlyAfterAChestForCards) {
    enterWithMoney();
    std::vector<Drawn> drawn(8, {{WHETSTONE, 3}});
    // The three special things go in behind the first whetstone, so the reveal has to pass plain
    // items both before and after them.
    drawn.insert(drawn.begin() + 1, {{{NOCTURNE, 1}, Summon_EXTRA_PET},
                                     {{CARD, 1}},
                                     {{petFragment(PUDDING), 25}, Summon_EXTRA_EXCHANGE}});
    const Controller& result = open(SUMMON_RESULT, {Summon_Diamond, false, drawn});
    engine::fingers::key(engine::Key::Back);
    EXPECT_FALSE(result.guideReady());
    // The pet and the pet turned into fragments each stop the reveal. The card does not here, but
    // it does after a chest, hence the 3 further down.
    EXPECT_EQ(watchReveal(), 2);
    EXPECT_EQ(text("gains"), "");
    EXPECT_TRUE(shows("item_10.slab") && !shows("item_0.slab"));
    back();
    EXPECT_FALSE(shows(SUMMON_RESULT));

    open(SUMMON_RESULT_EX, {Summon_Card, false, drawn});
    EXPECT_EQ(watchReveal(), 3);
}

TEST_F(Draw, ANewPetShowsTheBondsThatItCompletes) {
    enterRich();
    const auto& pets = ixo.user->pets.list;
    // The iterator is read at once, so the rich role must own at least one pet that completes a
    // bond.
    const int64_t bonded = std::ranges::find_if(pets, [](const auto& pet) {
                               return ixo.user->pets.checkActiveRelationship(pet.id);
                           })->id;
    // The second argument says that the pet came as fragments: the card then shows their number
    // and no bonds. The same pet opened without it shows its bonds.
    open(SUMMON_SHOW_CARD, {bonded, true});
    wait(0.5s);
    EXPECT_FALSE(shows("PetRelationShip"));
    EXPECT_EQ(text("chipCount"),
              "×" + std::to_string(ixo.data->get<CharacterRow>(bonded).REWARD_PIECE));
    back();
    open(SUMMON_SHOW_CARD, {bonded});
    wait(0.5s);
    EXPECT_TRUE(shows("PetRelationShip"));
}

TEST_F(Draw, DrawingAgainNeedsNoCarousel) {
    enterWithMoney();
    open(SUMMON_EX);
    // The result screen is opened directly with a free equipment draw that never took place, so it
    // brings no token of its own.
    open(SUMMON_RESULT_EX, {Summon_Equip, true, {{{WHETSTONE, 1}}}});
    refuse("summon.chou");
    tap("btn_again");
    ixo.game->hideMsg();
    EXPECT_FALSE(shows("slab"));

    mend();
    tap("btn_again");
    EXPECT_EQ(lastDraw().is_free(), 1);
    EXPECT_TRUE(shows("item_0.slab") && !shows("btn_one.free"));
    tap("btn_again");
    // The first successful repeat was free and the second cost 80, so two tokens stand against one
    // payment.
    EXPECT_EQ(player().diamond, 10'000 - 80);
    EXPECT_EQ(held(TOKEN), 2);
    tap("btn_smelt");
    EXPECT_TRUE(shows(smelt::SMELT) && !shows(SUMMON_RESULT_EX));
}

TEST_F(Draw, AnOddReplyStillEndsAtTheButtons) {
    allowLogged("icon not found");
    enterWithMoney();
    server.answerWith({{"summon.chou", [](const server::Role&, const pb::SummonReq&) {
                            pb::SummonResp resp;
                            // Known flags and an unknown one, 77, are paired with an id for which
                            // no icon is found. The entry added after the loop has no fields set
                            // at all.
                            for (const int flag : {0, 1, 2, 77}) {
                                resp.add_reslist()->set_flag(flag);
                                resp.mutable_reslist()->rbegin()->mutable_item()->set_id(189999999);
                            }
                            resp.add_reslist();
                            return resp;
                        }}});
    open(SUMMON_EX);
    tap("btn_ten");
    // None of the five entries may open a large card or hold up the reveal; the buttons must still
    // come.
    EXPECT_EQ(watchReveal(), 0);
    tap("btn_ok");
    tap("SummonEx.btn_close");
}

// ---- what a pool holds -------------------------------------------------------------------------

TEST_F(Draw, ThePoolsContentsLeadToItsPets) {
    enterWithMoney();
    open(SUMMON, {SummonKind::Summon_Orun});
    tap("btn_info");
    EXPECT_TRUE(says("13 Aptitude") && !says("18 Aptitude"));
    tap("btn_preview");
    // This pool's preview waits for a slot to be chosen, whereas the one from row 1 below opens a
    // pet's page at once.
    EXPECT_FALSE(shows(SUMMON_PET_INFO) || shows("recommended"));
    tap("slot_1");
    EXPECT_EQ(text("SummonPetInfo.name"), "Mudge");
    back();
    back();

    open(SUMMON_SALE_INFO, {&ixo.data->get<SummonRow>(1)});
    tap("btn_preview");
    EXPECT_EQ(text("SummonPetInfo.name"), "Nocturne");
    EXPECT_TRUE(shows("skill_1.combo") && !shows("skill_2.combo"));
}

// ---- the server --------------------------------------------------------------------------------

TEST_F(Draw, TenDrawsHoldWhatThePoolPromises) {
    enterRich();
    const auto isPet = [](const pb::Drawn& result) { return result.flag() != 0; };
    const auto isCard = [](const pb::Drawn& result) {
        return ixo.data->find<CardRow>(result.item().id()) != nullptr;
    };
    const auto isEquip = [](const pb::Drawn& result) {
        return ixo.data->find<EquipRow>(result.item().id()) != nullptr;
    };
    // The even types are the draws of ten. The checks are stored as plain function pointers, so
    // the lambdas above must not capture anything.
    const std::pair<int, bool (*)(const pb::Drawn&)> PROMISES[] = {
        {2, isPet}, {4, isPet}, {6, isPet}, {8, isCard}, {10, isEquip}};
    // Each pool is drawn five times, since a single lucky ten could hide a missing promise.
    for (const auto& [type, promised] : PROMISES)
        for (int i = 0; i < 5; ++i) {
            const pb::SummonResp resp = ask(type).value();
            EXPECT_EQ(resp.reslist_size(), 10) << type;
            EXPECT_TRUE(std::ranges::any_of(resp.reslist(), promised)) << type;
        }
    // Types 0 and 11 lie outside the range. Ten draws are never free, and neither is the single
    // draw of type 5.
    EXPECT_FALSE(ask(0) || ask(11) || ask(2, true) || ask(5, true));
}

TEST_F(Draw, AfterDrawingSellingAndUsingANewLoginFindsTheSameBag) {
    enterWithMoney([](server::Role& role) { server::Trade(role).give(bag::SCROLL_CHEST, 2); });
    open(SUMMON_EX);
    tap("btn_ten");
    watchReveal();
    tap("btn_ok");
    tap("SummonEx.btn_close");

    open(bag::BAG);
    const auto entries = bag::bagEntries(BagTab::COST);
    choose(std::ranges::find_if(entries, [](const auto& entry) {
               return entry.num > 1 && canSell(bag::configOf(entry));
           })->id);
    tap("btn_sale");
    tap("btn_ok");
    back();
    choose(bag::SCROLL_CHEST);
    tap("btn_use");
    tap("btn_ok");
    EXPECT_EQ(timesAsked("item.sale") + timesAsked("item.use"), 2);

    // Coins and tokens are listed besides the bag's entries. As vectors are compared, the new
    // login must also bring the entries in the same order.
    const auto holdings = [] {
        std::vector<ItemCount> all{{ITEM_COIN_ID, player().zcoin}, {TOKEN, held(TOKEN)}};
        for (const auto& entry : bag::bagEntries(BagTab::ALL)) all.push_back({entry.id, entry.num});
        return all;
    };
    const auto before = holdings();
    enterAgain();
    EXPECT_EQ(holdings(), before);
}

}  // namespace
}  // namespace game::summon
