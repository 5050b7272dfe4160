/*
 * Plays the equipment screen, its pickers and its result windows by taps on named nodes, with a
 * game server answering in the same program. A test first builds the role on the server (enterAt,
 * enterWearing, enterRich), then opens a screen, taps, and compares three things: the texts on the
 * screen, the client's records under ixo.user, and the requests the server was sent. Replies can
 * be slowed, refused or replaced, which must be arranged before the tap that asks for them. The
 * last tests cover the pure text function for growing skills, the suit window and a tutorial
 * script.
 */
#include "app/Guided.h"
#include "app/StandIn.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/EquipSets.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/model/RoleData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/Options.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/module/goods/equip/Dressed.h"
#include "app/module/goods/equip/EquipUIController.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/town/main/Options.h"
#include "app/services/social/ChatManager.h"
#include "engine/debug/Fingers.h"
#include "proto/equip.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"

using namespace game;
using namespace game::equip;
using common::held;

namespace {

// Fixture for the tests of this screen. It adds shortcuts for reading the client's side, plus a
// tap that leaves its request unanswered for a while, so that a test can close the screen or look
// at it in between.
class Equipment : public Dressed<> {
protected:
    // Zero means that no hero is selected, as after opening the screen without options.
    static int64_t selectedHero() { return node<EquipUIController>("Equip").ownerId(); }
    // Coins for the one step up from the given level, read from the tables the client uses. The
    // fixed arguments fit a PURPLE_HAT without stars, so a test can hand out an exact purse:
    // stepCost(0) - 1 is one coin short of the first step.
    static int64_t stepCost(int level) {
        return strengthenCost(*ixo.data, 4, Seat::HEAD, 0, level);
    }
    // The guid must belong to a card the role still holds, because the result is dereferenced at
    // once. Looking it up anew for each check shows the record as it is after the latest reply.
    static const CardRecord& card(int64_t guid) { return *ixo.user->cards.getCard(guid); }
    /// A tap whose reply is still on its way when this returns.
    void tapSlowly(const char* keyword, const std::string& button) {
        // The delay goes by the request's name and has to be set first; once the tap has sent the
        // request it would be too late to slow it.
        delay(keyword, 2s);
        tapAt(node(button).screenRect().centre());
    }
};

// ---- wearing

TEST_F(Equipment, ThePickerListsTheBestFirstAndRefusesWhatIsTooHigh) {
    // A Piece lists id, level, star, blessing and cards, so {BLUE_HAT, 0, 1} is a blue hat at
    // level 0 with one star. Five of the six pieces are hats; the cloak belongs to another slot,
    // which is why the picker must have no sixth cell.
    enterAt(8, [](server::Role& role) {
        for (const Piece& piece : {Piece{PLAIN_HAT},
                                   {BLUE_HAT},
                                   {PURPLE_HAT},
                                   {BLUE_HAT, 0, 1},
                                   {171500008},
                                   {PURPLE_CLOAK}})
            pack(role, piece);
    });
    openOn(Seat::HEAD);
    EXPECT_EQ(idIn("cell_1.icon"), PURPLE_HAT);
    EXPECT_EQ(idIn("cell_3.icon"), 171500008);
    EXPECT_EQ(idIn("cell_5.icon"), PLAIN_HAT);
    EXPECT_FALSE(shows("table.cell_6"));
    // The role is level 8, too low for the best hat. It is still listed first, but choosing it is
    // refused by the client itself, so the server gets no request.
    tap("cell_1.btn_select");
    EXPECT_TRUE(tells("equip.level_too_low"));
    EXPECT_EQ(timesAsked("equip.change"), 0);

    // The starred blue hat ranks above the hat 171500008, and the same blue hat without a star
    // comes after it.
    tap("cell_2.btn_select");
    EXPECT_FALSE(shows(EQUIP_SELECT));
    EXPECT_EQ(worn(Seat::HEAD).star, 1);
    EXPECT_EQ(text("lab_name"), "Polished Saucepan Helmet");

    // Six pieces again: putting a hat on takes it out of the bag list and removing it puts it
    // back.
    tap("btn_remove");
    EXPECT_TRUE(shows("ui_empty"));
    EXPECT_EQ(ixo.user->equips.list.size(), 6u);
}

TEST_F(Equipment, AllIsPutOnAndTakenOffWithOneRequestEach) {
    enterRich();
    open(EQUIP);
    tap("btn_equip_all");
    EXPECT_TRUE(tells("equip.choose_piece_first"));

    // Of these three taps one sends a request. Undressing a bare hero changes nothing, and neither
    // does dressing him a second time when he already wears the best.
    tap("heroes.cell_1");
    tap("btn_unequip_all");
    tap("btn_equip_all");
    tap("btn_equip_all");
    EXPECT_EQ(timesAsked("equip.change"), 1);
    EXPECT_EQ(idIn("equip_5"), DESTINY_SWORD);
    // The client works out the power on its own, so it has to agree with the number the server
    // keeps.
    EXPECT_EQ(getPow(LEADER), role().data().leader().power());

    tap("btn_unequip_all");
    // A single request carries the guids of all slots, instead of one request for each piece.
    EXPECT_EQ(lastAsked<pb::EquipReq>("equip.change").guids_size(), EquipSlots::COUNT);
    EXPECT_EQ(idIn("equip_5"), 0);
}

TEST_F(Equipment, ADoubleTapDoesNotTakeThePieceOffAgain) {
    enterAt(60, [](server::Role& role) { pack(role, {PURPLE_HAT}); });
    Controller& screen = open(EQUIP, {.selectChar = LEADER});
    delay("equip.change", 2s);
    // Taken as a copy, since wearing the hat removes its record from this list and a reference
    // would no longer name it for the second call.
    const EquipRecord hat = ixo.user->equips.list[0];
    // Both calls are made while the first reply is held back. The second must not act as a toggle,
    // which would leave the slot empty after settle().
    for (int taps = 0; taps < 2; ++taps) static_cast<EquipUIController&>(screen).wear(hat);
    settle();
    EXPECT_EQ(worn(Seat::HEAD).guid, hat.guid);
}

TEST_F(Equipment, TheSlotStaysFromHeroToHeroAndLeavingReturnsToThePanel) {
    enterWearing({PURPLE_HAT}, [](server::Role& role) { dress(role, BRISTLE, {PLAIN_HAT}); });
    // The last two options describe the way back. The screen has to hand them on to the pet panel
    // when it closes.
    open(EQUIP, {.selectChar = BRISTLE,
                 .selectEquip = Seat::HEAD,
                 .tp = EquipOptions::TO_PET,
                 .index = Job::WARRIOR});
    wait(0.5s);
    EXPECT_EQ(text("lab_name"), "Paper Hat");
    tap("heroes.cell_1");
    EXPECT_EQ(text("lab_name"), "Candle Crown");
    tap("heroes.cell_2");
    EXPECT_TRUE(shows("ui_empty"));
    tap("heroes.cell_1");
    // The hero in cell_1 is selected at this moment, yet the panel must come back with BRISTLE,
    // the one the screen was opened for. Browsing through other heroes does not change where the
    // player returns to.
    back();
    const pet::PetPanelOptions& panel = node<Controller>("PetPro").arguments(pet::PET_PRO);
    EXPECT_EQ(std::tuple(panel.id, panel.closeTp, panel.index),
              std::tuple(BRISTLE, pet::PetPanelOptions::TO_LIST, Job::WARRIOR));

    // A new opening without options starts with nobody, whatever was selected before.
    open(EQUIP);
    EXPECT_EQ(selectedHero(), 0);
    EXPECT_TRUE(shows("ui_empty"));
}

TEST_F(Equipment, AHeroWhoOvertakesOthersStaysWhereHeIsSeen) {
    int64_t pet = 0;
    enterRich([&](server::Role& role) { pet = role.data().pet_list(40).id(); });
    open(EQUIP, {.selectChar = pet});
    // The list itself is needed here, as the test compares a hero's index in the items with the
    // place of his cell on the screen.
    auto& list = *common::childOf<common::CellList<int64_t>>(node("heroes"));
    const auto row = [&] {
        return int(std::ranges::find(list.items(), pet) - list.items().begin());
    };
    const int before = row();
    const double y = list.cellAt(before)->screenRect().y;
    tap("btn_equip_all");
    // The hero must really have moved up, or the comparison of positions below would prove
    // nothing.
    ASSERT_LT(row(), before);
    // His index has changed but his cell may differ by at most one unit in height, so the list has
    // to scroll along with him.
    EXPECT_NEAR(list.cellAt(row())->screenRect().y, y, 1);
}

TEST_F(Equipment, AnEmptySlotLeadsToAStageAndBackToTheSameHero) {
    enterAt(60, trainParty);
    // Takes the place of the level screen and records the options it is opened with, so the test
    // can read the stage and trigger the return without playing it.
    const StandIn level(campaign::PVE_LEVEL);
    open(EQUIP, {.selectChar = FRIEND});
    tap("btn_unequip_all");
    // Emptying the client's bag leaves the picker with nothing to list, and it then shows the
    // advice with the button that leads to a stage.
    ixo.user->equips.list.clear();
    tap("equip_1");
    tap("btn_go");
    const campaign::LevelOptions stage = level.openings.at(0);
    EXPECT_EQ(stage.task->item.id, idIn("advice.icon"));

    // Returning changes the scene and reopens the screen over several frames, so both conditions
    // are awaited together before the hero is checked.
    stage.turnBack();
    ASSERT_TRUE(until([] { return ixo.game->inScene(town::MAIN) && shows(EQUIP); }));
    EXPECT_EQ(selectedHero(), FRIEND);
}

TEST_F(Equipment, ANoviceHasNoWeaponToChooseAndAStageTooFarOpensNothing) {
    // The two slots behave differently for a new role. With no weapon to offer, the picker stays
    // closed and a tip appears; for the hat it opens with advice, but the stage is not open yet
    // and the button answers with a tip.
    enter(server::unlockFunctions);
    openOn(Seat::WEAPON);
    EXPECT_TRUE(tells("equip.nothing_fits"));
    EXPECT_FALSE(shows(EQUIP_SELECT));
    tap("equip_1");
    EXPECT_TRUE(tells("common.not_open_yet"));
    tap("btn_go");
    EXPECT_TRUE(tells("common.cannot_go_there_yet"));

    // The picker is still open. A hat that arrives now has to appear in it within two frames,
    // without a new tap.
    give(PLAIN_HAT);
    frames(2);
    EXPECT_EQ(idIn("cell_1.icon"), PLAIN_HAT);
}

// ---- levels and stars

TEST_F(Equipment, StrengtheningGoesAsFarAsTheCoinsReach) {
    enterWearing({PURPLE_HAT});
    have(ITEM_COIN_ID, stepCost(0) - 1);
    Controller& screen = openOn(Seat::HEAD);
    tap("btn_strengthen_all");
    EXPECT_TRUE(tells("common.cannot_afford"));

    // Exactly enough for four steps. The single button takes the first, from 0 to 1, and the other
    // button spends the rest on the steps to 4, which leaves no coins. The guide's status must
    // change with the second button, not with the first.
    have(ITEM_COIN_ID, stepCost(0) + stepCost(1) + stepCost(2) + stepCost(3));
    tap("btn_strengthen");
    EXPECT_FALSE(screen.guide().getGuideStatus(GuideStatus::EQUIP_ONEKEY_UP));
    tap("btn_strengthen_all");
    EXPECT_TRUE(screen.guide().getGuideStatus(GuideStatus::EQUIP_ONEKEY_UP));
    EXPECT_EQ(text("lab_level"), "Level 4/10");
    EXPECT_EQ(player().zcoin, 0);
    // The flash of a strengthening has to remove its own nodes, or they would pile up with every
    // tap.
    wait(1s);
    EXPECT_TRUE(node("flashes").children().empty());
    EXPECT_EQ(text("lab_p1"),
              "Life:" + std::to_string(getEquipAttributes(*ixo.data, PURPLE_HAT, 4)[0].attri));

    // With coins to spare the level stops at 10, the limit without a star, and the upgrade button
    // takes over.
    have(ITEM_COIN_ID, 1'000'000);
    tap("btn_strengthen_all");
    EXPECT_EQ(worn(Seat::HEAD).level, 10);
    EXPECT_TRUE(shows("btn_upgrade"));
}

TEST_F(Equipment, DiamondsStandInForMaterialsButNotForCoins) {
    // The upgrade takes five whetstones. Two are held, so three are missing, and at two diamonds
    // each they cost 6.
    constexpr int64_t COINS = 4000, FOR_THREE_STONES = 6;
    enterWearing({PURPLE_HAT, 10});
    have(WHETSTONE, 2);
    // One coin short. Coins are checked before the offer to pay with diamonds, so that window must
    // not open.
    have(ITEM_COIN_ID, COINS - 1);
    Controller& screen = openOn(Seat::HEAD);
    tap("btn_upgrade");
    EXPECT_TRUE(tells("common.lacks_orun"));
    EXPECT_FALSE(shows(EQUIP_ALERT));

    have(ITEM_COIN_ID, COINS);
    // One diamond short. The window opens and names its price, and the refusal comes on
    // confirming, before a request is sent.
    have(ITEM_DIAMOND_ID, FOR_THREE_STONES - 1);
    tap("btn_upgrade");
    EXPECT_TRUE(says("for 6 diamonds"));
    tap("btn_confirm");
    EXPECT_TRUE(tells("common.lacks_diamonds_guild_equip_resets"));
    EXPECT_EQ(timesAsked("equip.up.star"), 0);

    have(ITEM_DIAMOND_ID, FOR_THREE_STONES);
    tap("btn_upgrade");
    tap("btn_confirm");
    EXPECT_EQ(text("panel_nxt.lab_name"), "Polished Candle Crown");
    EXPECT_TRUE(screen.guide().getGuideStatus(GuideStatus::EQUIP_REFINE));
    // One sum checks that coins, diamonds and whetstones are all used up, as none of the amounts
    // can be negative.
    EXPECT_EQ(player().zcoin + player().diamond + held(WHETSTONE), 0);
    tap("EquipUpgradeResult.btn_close");
    EXPECT_EQ(text("lab_level"), "Level 0/10");
}

TEST_F(Equipment, TheLastStarIsFinalAndTheButtonsLeadToBetterPieces) {
    // Three stars are the most for this hat. The upgrade button is dimmed but can still be tapped,
    // and it then explains itself.
    enterWearing({PLAIN_HAT, 10, 3}, [](server::Role& role) { dress(role, LEADER, {RED_SWORD}); });
    openOn(Seat::HEAD);
    EXPECT_FALSE(node("btn_upgrade").bright());
    tap("btn_upgrade");
    EXPECT_TRUE(tells("equip.fully_refined"));
    tap("btn_confirm");
    tap("btn_change");
    EXPECT_TRUE(tells("equip.nothing_fits"));
    tap("btn_confirm");

    // The same button leads to different places: for the hat to the window with its sources, for
    // the red sword to the smelting screen.
    tap("btn_recommand");
    EXPECT_TRUE(shows(common::DROP_DETAIL));
    back();
    tap("equip_5");
    tap("btn_recommand");
    EXPECT_TRUE(shows(smelt::SMELT));
    back();
    tap("btn_share");
    EXPECT_EQ(ixo.chat->getData()->guid, worn(Seat::WEAPON).guid);
}

TEST_F(Equipment, ARefusalOrAStrangeReplyLeavesThePieceAndALateOneStillCounts) {
    enterWearing({PURPLE_HAT, 8});
    give(ITEM_COIN_ID, 100'000);
    give(WHETSTONE, 5);
    openOn(Seat::HEAD);
    // A refused request must leave the client able to go on: after mend() the same piece is
    // strengthened from 8 to 10, which the upgrade below depends on.
    refuse("equip.up.level");
    tap("btn_strengthen");
    tap("btn_confirm");
    mend();
    tap("btn_strengthen_all");

    // The screen is closed while the reply is on its way. The star must still reach the client's
    // record, but no result window may pop up over whatever is open by then.
    tapSlowly("equip.up.star", "btn_upgrade");
    ixo.game->closeUI(EQUIP, false);
    settle();
    EXPECT_EQ(worn(Seat::HEAD).star, 1);
    EXPECT_FALSE(shows(EQUIP_UPGRADE_RESULT));

    // The reply names the right guid but another id. The piece must keep its name. The plus sign
    // turns the lambda into a plain function pointer, whose parameter types tell which request it
    // answers.
    server.answerWith({{"equip.up.level", +[](server::Role&, const pb::EquipLevelUpReq& req) {
                            pb::EquipLevelUpResp resp;
                            resp.mutable_equip()->set_guid(req.guid());
                            resp.mutable_equip()->set_id(179999999);
                            return resp;
                        }}});
    openOn(Seat::HEAD);
    tap("btn_strengthen");
    EXPECT_EQ(text("lab_name"), "Polished Candle Crown");
}

TEST_F(Equipment, AnUnknownLeaderInAReplyKeepsHisFace) {
    enterWearing({PURPLE_HAT});
    const int64_t leader = ixo.user->leader.id;
    // The reply is the server's true leader with just the id exchanged, so the id is the one thing
    // the client has to leave alone.
    server.answerWith({{"equip.change", +[](server::Role& role, const pb::EquipReq&) {
                            pb::EquipResp resp;
                            *resp.mutable_leader() = role.data().leader();
                            resp.mutable_leader()->set_id(987654321);
                            return resp;
                        }}});
    openOn(Seat::HEAD);
    tap("btn_remove");
    EXPECT_EQ(ixo.user->leader.id, leader);
}

TEST_F(Equipment, TheLockedCardTabOpensOnlyByOption) {
    enterAt(60);
    lock(MODULE_ID::equip_card);
    open(EQUIP, {.selectChar = LEADER});
    tap("tab_2");
    EXPECT_FALSE(shows("card"));
    // Tapping the locked tab does nothing, but an opening that asks for the card tab by name still
    // gets there.
    open(EQUIP, {.selectTab = "card"});
    tap("card.btn_change");
    EXPECT_TRUE(tells("equip.no_free_card"));
}

TEST_F(Equipment, AfterALostLineTheScreenShowsWhatTheServerHas) {
    enterWearing({PURPLE_HAT});
    openOn(Seat::HEAD);
    // The server has counted the step when the line breaks, though its reply has not arrived.
    // After reconnecting, the screen must show level 1 and the server's coins, not the state from
    // before.
    tapSlowly("equip.up.level", "btn_strengthen");
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    wait(2s);
    // The message may or may not appear after the reconnect, so it is closed only if it is there.
    if (shows(common::MESSAGE)) tap("btn_confirm");
    EXPECT_EQ(text("lab_level"), "Level 1/10");
    EXPECT_EQ(player().zcoin, role().data().wealth().z());
}

// ---- cards

TEST_F(Equipment, CardsGoInCloseUpAndComeOut) {
    int64_t red = 0;
    enterWearing({PURPLE_HAT}, [&](server::Role& role) { red = addCard(role, RED_CARD); });
    const int64_t bare = getPow(LEADER);
    openOn(Seat::HEAD, "card");
    tap("card_2");
    tap("EquipCardSelect.btn_return");
    EXPECT_FALSE(shows(common::MESSAGE));
    tap("ui.btn_change");
    back();
    EXPECT_TRUE(tells("equip.choose_card_first"));
    tap("btn_confirm");

    // The picker is opened from the second slot, yet the card lands in the first, since cards fill
    // a piece from the front. The second slot stays selected and still reads as empty until card_1
    // is tapped.
    tap("card_2");
    tap("table.cell_1");
    EXPECT_FALSE(shows(EQUIP_CARD_SELECT));
    EXPECT_TRUE(shows("txt_no_card"));
    tap("card_1");
    EXPECT_EQ(text("card.lab_name"), "Madame Damp");
    EXPECT_TRUE(card(red).used);
    EXPECT_GT(getPow(LEADER), bare);
    EXPECT_EQ(getPow(LEADER), role().data().leader().power());
    // The one card the role has is in use now, so there is nothing free to offer for the second
    // slot.
    tap("card_2");
    EXPECT_TRUE(tells("equip.no_free_card"));

    tap("ui.btn_remove");
    EXPECT_FALSE(card(red).used);
    EXPECT_TRUE(shows("txt_no_card"));
}

TEST_F(Equipment, ACardMovesOverFromAnotherPieceAfterAQuestion) {
    // Four cards in four situations: orange in the worn hat, red in a hat in the bag, gold in the
    // hat of another hero, and one that is free.
    enterWearing({.id = PURPLE_HAT, .cards = {ORANGE_CARD}}, [](server::Role& role) {
        pack(role, {.id = BLUE_HAT, .cards = {RED_CARD}});
        dress(role, BRISTLE, {.id = PLAIN_HAT, .cards = {GOLD_CARD}});
        addCard(role, 180010019);
    });
    const int64_t orange = worn(Seat::HEAD).cards.at(0);
    openOn(Seat::HEAD, "card");
    tap("ui.btn_change");
    // At first the picker lists just the free card. With the box ticked it adds those in other
    // pieces, three in all, because the card being replaced is left out.
    EXPECT_FALSE(shows("table.cell_2"));
    tap("chk_inlaid");
    EXPECT_FALSE(shows("table.cell_4"));
    tap("table.cell_2");
    tap("btn_confirm");
    // Replacing sends the unload request with the source piece in it. That piece lies in the bag,
    // so the request names its guid and leaves the owner unset.
    const auto replaced = lastAsked<pb::CardUnloadReq>("equip.card.unload");
    EXPECT_EQ(replaced.src_equip_guid(), ixo.user->equips.list[0].guid);
    EXPECT_FALSE(replaced.has_src_equip_ownerid());
    EXPECT_TRUE(ixo.user->equips.list[0].cards.empty());
    EXPECT_FALSE(card(orange).used);

    // The second slot is empty, so this goes out as an inlay instead, and since the source is
    // worn, the request must name its owner.
    tap("card_2");
    tap("chk_inlaid");
    tap("table.cell_1");
    tap("btn_confirm");
    EXPECT_EQ(lastAsked<pb::CardInlayReq>("equip.card.inlay").src_equip_ownerid(), BRISTLE);
    EXPECT_TRUE(worn(Seat::HEAD, BRISTLE).cards.empty());
    EXPECT_EQ(std::pair(idIn("card_1"), idIn("card_2")), std::pair(RED_CARD, GOLD_CARD));
}

TEST_F(Equipment, ThePickerMakesACardOfFragmentsAndOffersAFreeOneOfAGroup) {
    int64_t free = 0;
    enterAt(60, [&](server::Role& role) {
        pack(role, {.id = BLUE_HAT, .cards = {GOLD_CARD}});
        free = addCard(role, GOLD_CARD);
    });
    // The fragments are found by the card they make, through C_ID, so the test needs no fragment
    // id of its own.
    const int64_t fragment =
        ixo.data->all<ItemRow>()
            .first([](const ItemRow& item) {
                return item.KIND == ItemKind::CARD_FRAGMENT && item.C_ID == RED_CARD;
            })
            ->ID;
    // One fragment short of the 50 a card takes. The cell then leads to the sources with 50 as the
    // wanted number; one more fragment below and it makes the card.
    give(fragment, 49);
    std::optional<CardChoice> chosen;
    open(EQUIP_CARD_SELECT, {.seat = Seat::HEAD, .onSelect = [&](auto&, auto c) { chosen = c; }});
    tap("table.cell_2");
    EXPECT_EQ(node<Controller>("DropDetail").arguments(common::DROP_DETAIL).num, 50);
    back();

    give(fragment, 1);
    tap("table.cell_1");
    tap("okButton");
    EXPECT_EQ(text("cell_2.lab_name"), "Madame Damp");
    // There are two gold cards, one free and one in the blue hat, shown as a group. Choosing it
    // must yield the free one, with piece 0 for a card that comes out of no piece.
    tap("chk_inlaid");
    tap("table.cell_1");
    EXPECT_EQ(std::pair(chosen->card, chosen->piece), std::pair(free, int64_t(0)));
}

TEST_F(Equipment, ACardWithoutFoodLeadsToTheChestsAndFindsWhatCameMeanwhile) {
    enterWearing({.id = PURPLE_HAT, .cards = {ORANGE_CARD}});
    openOn(Seat::HEAD, "card");
    tap("ui.btn_strengthen");
    tap("btn_worldboss");
    // The card arrives while the summoning window covers the screen. Closing that window has to
    // refresh the food list, so the button for having none gives way to a cell.
    give(ORANGE_CARD);
    tap("SummonEx.btn_close");
    EXPECT_TRUE(shows("materials.cell_1") && !shows("btn_worldboss"));
}

TEST_F(Equipment, ACardTakesOverTheLevelsOfItsFoodUpToItsLimit) {
    enterWearing({.id = PURPLE_HAT, .cards = {ORANGE_CARD}}, [](server::Role& role) {
        for (const int level : {2, 10, 0}) addCard(role, ORANGE_CARD, level);
    });
    const int64_t guid = worn(Seat::HEAD).cards.at(0);
    // Reads the level from the card on the screen, which follows its animation and can lag behind
    // the record in the client's list.
    const auto shownLevel = [] {
        return common::childOf<common::EquipCard>(node("card_1"))->record().level;
    };
    openOn(Seat::HEAD, "card");
    tap("ui.btn_strengthen");
    tap("ui_strengthen.btn_strengthen");
    EXPECT_TRUE(tells("equip.choose_card_to_feed"));
    tap("btn_confirm");

    // Food is listed from the highest level down: 10, 2, 0. The second card gives its level plus
    // one, so the target goes from 0 to 0 + 2 + 1 = 3.
    tap("materials.cell_2");
    tap("ui_strengthen.btn_strengthen");
    tapSlowly("equip.card.up.lv", "btn_confirm");
    ASSERT_TRUE(until([&] { return card(guid).level == 3; }));
    frames(5);
    EXPECT_EQ(shownLevel(), 0);
    wait(1s);
    EXPECT_EQ(shownLevel(), 3);
    mend();

    // The level 10 card would bring 3 + 10 + 1 = 14, but the limit is 12. As levels would be lost,
    // a second question follows; cancelling it leaves the choice as it was, so the player can
    // confirm again.
    tap("materials.cell_1");
    tap("ui_strengthen.btn_strengthen");
    EXPECT_TRUE(text("panel_nxt.lab_name").ends_with("+12"));
    tap("btn_confirm");
    tap("Alert.btn_cancel");
    tap("btn_confirm");
    tap("Alert.btn_confirm");
    EXPECT_EQ(card(guid).level, 12);
    EXPECT_EQ(ixo.user->cards.list.size(), 2u);
    wait(1s);
    tap("materials.cell_1");
    tap("ui_strengthen.btn_strengthen");
    EXPECT_TRUE(tells("equip.card_at_highest_level"));
}

// ---- destiny

TEST_F(Equipment, ADestinyWeaponIsForgedFromTheWornSwordAndKeepsWhatItHad) {
    enterAt(60, [](server::Role& role) { pack(role, {RED_SWORD, 4, 2, 0, {RED_CARD}}); });
    open(EQUIP, {.selectChar = LEADER, .selectTab = "destiny"});
    tap("btn_build");
    EXPECT_TRUE(tells("common.cannot_afford"));
    // Everything but the sword itself, which the role already has. The shortage is reported first;
    // once it is gone, the complaint is that the sword lies in the bag instead of being worn.
    for (const auto& [id, count] : ixo.data->get<EquipRow>(DESTINY_SWORD).Need)
        if (id != RED_SWORD) give(id, count);
    tap("btn_build");
    EXPECT_TRUE(tells("equip.wear_pieces_first"));

    tap("btn_equip_all");
    tap("btn_build");
    tap("btn_confirm");
    tap("okButton");
    wait(1s);
    tap("btn_equip");
    // Copied, to be compared after the new login. Level 4, two stars and the card pass from the
    // old sword to the new weapon, and the old one must not turn up in the bag.
    const EquipRecord weapon = worn(Seat::WEAPON);
    EXPECT_EQ(std::tuple(weapon.id, weapon.level, weapon.star), std::tuple(DESTINY_SWORD, 4, 2));
    EXPECT_TRUE(card(weapon.cards.at(0)).used);
    EXPECT_TRUE(ixo.user->equips.list.empty());
    EXPECT_EQ(held(BLESS_KNOT), 0);
    enterAgain();
    EXPECT_EQ(worn(Seat::WEAPON), weapon);
}

TEST_F(Equipment, BlessingCrossesATierAndWorksInTheBagToo) {
    enterWearing({DESTINY_SWORD, 0, 0, 9});
    // Exactly enough for the four steps from blessing 9 to 13. The first is made while the weapon
    // is worn, the rest in one go from the bag.
    give(BLESS_THREAD, 32 + 38 + 38);
    give(BLESS_KNOT, 4);
    openOn(Seat::WEAPON, "destiny");
    tap("btn_bless");
    EXPECT_EQ(lastAsked<pb::EquipBlessReq>("equip.bless").id(), LEADER);
    tap("EquipDestinyResult.btn_close");
    wait(0.5s);

    tap("btn_unequip");
    tap("btn_bless_all");
    const auto all = lastAsked<pb::EquipBlessReq>("equip.bless");
    // A weapon in the bag has no wearer, so the request leaves the id unset. The target of 13 is
    // worked out by the client from what the player holds.
    EXPECT_EQ(std::pair(all.has_id(), all.to_lv()), std::pair(false, int64_t(13)));
    ASSERT_TRUE(until([] { return shows(EQUIP_DESTINY_RESULT); }));
    EXPECT_EQ(text("panel_cur.lab_bless_lv"), "Blessing 10");
    EXPECT_EQ(text("panel_nxt.lab_bless_lv"), "Blessing 13");
    EXPECT_EQ(held(BLESS_THREAD) + held(BLESS_KNOT), 0);
}

TEST_F(Equipment, ClosingDuringTheBlessingsLightLosesNothing) {
    enterWearing({DESTINY_SWORD});
    give(BLESS_THREAD, 64);
    openOn(Seat::WEAPON, "destiny");
    tapSlowly("equip.bless", "btn_bless");
    ASSERT_TRUE(until([] { return worn(Seat::WEAPON).bless_level == 1; }));
    // The record already says 1 and 32 of the 64 threads are gone, but the text waits for the
    // light to finish. Closing right here must neither undo the step nor bring up its result
    // later.
    frames(5);
    EXPECT_EQ(text("lab_bless"), "Blessing 0");
    EXPECT_EQ(held(BLESS_THREAD), 32);
    back();

    mend();
    openOn(Seat::WEAPON, "destiny");
    wait(1s);
    EXPECT_FALSE(shows(EQUIP_DESTINY_RESULT));
    EXPECT_EQ(text("lab_bless"), "Blessing 1");
    tap("btn_bless");
    EXPECT_EQ(worn(Seat::WEAPON).bless_level, 2);
}

TEST(GrowingSkill, ItsValuesAreFlatPercentOrBoth) {
    Tables tables;
    BuffRow buff{.Buff_ID = 1};
    // Each value pairs a flat part with a part in thousandths, and Grow_Para adds to both for each
    // blessing. At 10 blessings, {20, 75} becomes 20 + 1 * 10 = 30 and 75 + 5 * 10 = 125, written
    // as 30+12.5%. A part that comes to zero, such as -10 + 10, is left out, and with both at zero
    // the text is empty.
    buff.Value_Eff = {{11, {20, 75}}, {12, {-10, 75}}, {13, {20, -50}}, {14, {-10, -50}}};
    buff.Grow_Para = {1, 5};
    tables.put<BuffRow>({buff});
    SkillRow skill;
    skill.Buff_ID2 = {{.id = 1}};
    EXPECT_THAT(common::blessedGains(tables, skill, 10),
                testing::ElementsAre("30+12.5%", "12.5%", "30", ""));
}

// ---- suits

TEST_F(Equipment, TheSuitScreenOpensOnTheCompleteSuitAndLeavesOutTheUselessAttack) {
    enterAt(60, trainParty);
    const int64_t suit = activeSuits(*ixo.data, wornEquips(ixo.user->leader.equip_list))[0];
    const std::string name = ixo.string(ixo.data->get<Equip_MasterRow>(suit).Note);
    // The row follows from the last two digits of the suit's id, counted from one: an id ending in
    // 04 is in cell_5.
    const std::string row = "cell_" + std::to_string(suit % 100 + 1);
    open(EQUIP, {.selectChar = LEADER});
    tap("btn_suit");
    EXPECT_EQ(text("suit_1.lab_status"), "(Active)");
    EXPECT_EQ(text("suit_2.lab_status"), "(0/11)");
    EXPECT_EQ(text(row + ".lab_name"), name);
    EXPECT_TRUE(shows(row + ".img_active"));
    EXPECT_THAT(text("suit_1.lab_attr"),
                testing::ContainsRegex("Life [0-9]+ Physical attack [0-9]+ "));
    EXPECT_THAT(text("suit_1.lab_attr"), testing::Not(testing::HasSubstr("Magic attack")));

    // At the end of the range the arrow must no longer be usable; either its touch or its enabled
    // state may say so.
    tap("btn_right");
    EXPECT_FALSE(node("btn_right").touch() && node("btn_right").enabled());
    // Opens the menu of qualities. A tap beside it closes it without a choice, and the next tap on
    // the same button opens it again.
    tap("btn_left");
    tapAt({900, 100});
    EXPECT_FALSE(shows("btn_type_7"));
    tap("btn_left");
    tap("btn_type_7");
    EXPECT_EQ(text("btn_left"), ixo.text("equip.set_of_quality_7"));
    EXPECT_EQ(text("cell_1.lab_name"), "Gold Set");
}

// ---- tutorials

class EquipmentGuide : public Dressed<Guided<>> {};

TEST_F(EquipmentGuide, TheHandLeadsFromAnEmptySlotToTheFirstStar) {
    enterAt(60, [](server::Role& role) { pack(role, {PURPLE_HAT}); });
    // Four steps: the slot, strengthening to the limit, the star, and closing the result. The
    // count that followGuide returns must match, so a button that the guide cannot find shows up
    // as a lower number.
    guideScripts(scriptOf(GUIDE_ID::HAT, R"({"init": {"ui": 301, "btn": "equip_pos_1"}},
        {"next": {"ui": 201, "btn": "all_levelup"}},
        {"next": {"ui": 201, "btn": "refine", "status": 201}},
        {"next": {"ui": 303, "btn": "close"}})"));
    // Given before the guide starts, so that its steps for levels and the star can be paid for.
    give(ITEM_COIN_ID, 100'000);
    give(WHETSTONE, 5);
    openOn(Seat::HEAD);
    beginGuide(GUIDE_ID::HAT);
    EXPECT_EQ(followGuide(GUIDE_ID::HAT), 4);
    EXPECT_EQ(worn(Seat::HEAD).star, 1);
}

}  // namespace
