/*
 * Plays the smelting screen: forging pieces, melting pieces and cards, and setting a pet back to
 * its start. The main check is a comparison: the preview's rewards are added to what the player
 * holds, and after confirming, the holdings must equal that sum. Two tests call the rules for a
 * pet's return directly, to check the amounts and the completeness of the tables. The last one
 * walks through both screens and compares the belongings before and after a new login.
 */
#include <map>

#include "app/config/battle/Skill.h"
#include "app/config/goods/MeltingRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/heroes/growth/SkillUpgradeRules.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/model/RoleData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/FreshStart.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/goods/equip/Dressed.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/pet/Options.h"
#include "proto/smelt.pb.h"

using namespace game;
using namespace game::smelt;
using namespace game::equip;
using common::held;

namespace {

// Fixture that turns a preview into expected holdings, so the tests need not repeat the melting
// rules.
class Smelter : public Dressed<> {
protected:
    using Amounts = std::map<int64_t, int64_t>;

    /// What the player will hold when the open preview comes true.
    static Amounts promised() {
        // Has to be called while the preview is open and before it is confirmed, as it adds the
        // shown rewards to the present holdings. With 10 held and 4 promised, the entry is 14.
        Amounts amounts;
        for (const IconData& item : common::childOf<common::RewardGrid>(node("items"))->rewards())
            amounts[item.id] = held(item.id) + *item.num;
        return amounts;
    }
    // Takes the expected amounts for their ids alone and overwrites the counts with the present
    // ones, so the comparison covers exactly the promised items.
    static Amounts holdings(Amounts of) {
        for (auto& [id, count] : of) count = held(id);
        return of;
    }
    void choosePet(int64_t pet) {
        tap("btn_choose_1");
        // Calls the picker's callback directly instead of tapping a cell, which lets a test pass
        // in a pet without searching for its cell, or 0 for nobody.
        node<Controller>("Pet").arguments(pet::PET).cb(pet);
        back();
    }
};

// ---- the forge

TEST_F(Smelter, TheForgeMakesThePieceThatWasChosen) {
    // Left over on purpose: afterwards exactly this much of each material must remain, which shows
    // that the price was taken once and in full.
    constexpr int64_t SPARE = 1234;
    enterAt(60);
    Controller& smelter = open(SMELT);
    tap("btn_forge");
    EXPECT_TRUE(tells("smelt.choose_forging_first"));

    bool guideHeard = false;
    smelter.guide().setGuideCallback([&] { guideHeard = true; });
    // The tag names the piece the guide wants. It is set before the picker opens, so that the
    // picker's guide button leads to that piece.
    ixo.game->setGuideTag(std::to_string(PURPLE_CLOAK));
    tap(*smelter.getGuideButton("select_icon").button);
    EXPECT_TRUE(guideHeard);
    tap(*node<Controller>("SmeltEquipSelect").getGuideButton("blue_1").button);
    EXPECT_EQ(idIn("nod_icon"), PURPLE_CLOAK);
    EXPECT_FALSE(shows("btn_preview"));
    tap(*smelter.getGuideButton("forge_btn").button);
    EXPECT_TRUE(tells("common.cannot_afford"));

    const std::vector<ItemCount>& need = ixo.data->get<EquipRow>(PURPLE_CLOAK).Need;
    for (const auto& [id, count] : need) give(id, count + SPARE);
    // The open screen has to notice the new materials by itself and show them as held/needed.
    frames(2);
    EXPECT_EQ(text("m1.count"),
              std::to_string(need[0].count + SPARE) + "/" + std::to_string(need[0].count));
    tap("btn_forge");
    tap("okButton");
    EXPECT_EQ(ixo.user->equips.getEquipNum(PURPLE_CLOAK), 1);
    for (const auto& [id, count] : need) EXPECT_EQ(held(id), SPARE);

    tap("nod_icon");
    EXPECT_EQ(idIn("cell_1.icon"), 173300003);
}

TEST_F(Smelter, ThePickerRemembersItsFiltersAndOnlyOwnWeaponsAreTriedOn) {
    enterAt(60);
    open(SMELT, {{"forge", 175540005}});
    EXPECT_FALSE(shows("btn_preview"));
    // The filters are set and the picker is closed without a choice. On reopening they still
    // apply, so the first cell is a red sword.
    tap("nod_icon");
    tap("qualities.tab_3");
    tap("slots.tab_2");
    back();
    tap("nod_icon");
    tap("cell_1.btn_select");
    EXPECT_EQ(idIn("nod_icon"), RED_SWORD);
    tap("btn_preview");
    EXPECT_TRUE(shows(SMELT_EQUIP_PREVIEW));

    // The chosen piece, unlike the filters, is forgotten when the screen is opened anew.
    open(SMELT);
    EXPECT_EQ(idIn("nod_icon"), 0);
}

TEST_F(Smelter, ALockedTabLeavesTheForgeInFront) {
    enterAt(60);
    lock(MODULE_ID::smelt_melt);
    // A locked tab must not be reached through the options or by a tap; both leave the forge
    // showing.
    open(SMELT, {{"melt"}});
    EXPECT_TRUE(shows("btn_forge"));
    tap("tab_2");
    EXPECT_TRUE(shows("btn_forge"));
}

// ---- melting

TEST_F(Smelter, MeltingGivesWhatThePreviewPromisedAndFreesTheCards) {
    enterAt(60, [](server::Role& role) {
        pack(role, {RED_SWORD, 3, 2, 0, {RED_CARD, GOLD_CARD}});
        pack(role, {DESTINY_SWORD});
        pack(role, {PURPLE_HAT, 7, 1});
        pack(role, {BLUE_HAT});
    });
    open(SMELT, {{"melt"}});
    // Four pieces are in the bag but three are listed: the destiny sword cannot be melted. It is
    // also why the list is empty at the end while the sword remains.
    EXPECT_FALSE(shows("cell_4"));
    tap("btn_melt");
    EXPECT_TRUE(tells("smelt.choose_melting_first"));

    tap("cell_1");
    tap("btn_melt");
    Amounts expected = promised();
    EXPECT_EQ(expected, (Amounts{{ITEM_COIN_ID, player().zcoin + 400}}));
    tap("btn_ok");
    tap("okButton");
    EXPECT_EQ(holdings(expected), expected);

    // The second rate costs 200 diamonds. With 199 the purchase window opens and nothing is
    // melted; with 200 it goes through and leaves none.
    have(ITEM_DIAMOND_ID, 199);
    tap("cell_2");
    tap("cell_1");
    tap("btn_melt");
    tap("btn_confirm");
    tap("rate_2");
    tap("btn_ok");
    EXPECT_TRUE(shows(common::DIAMOND_AFFIRM));
    back();
    have(ITEM_DIAMOND_ID, 200);
    // Computed again, because the diamonds were just changed and the preview is still open.
    expected = promised();
    const int64_t sword = ixo.user->equips.list[0].guid;
    tap("btn_ok");
    EXPECT_EQ(lastAsked<pb::SmeltReq>("smelt.smelt").equip_guids(0), sword);
    EXPECT_EQ(holdings(expected), expected);
    EXPECT_EQ(player().diamond, 0);
    // The two cards from the sword are not lost with it but return to the player unused.
    EXPECT_EQ(ixo.user->cards.getUnusedCards().size(), 2u);
    EXPECT_FALSE(shows("cell_1"));
}

TEST_F(Smelter, ABatchReplacesTheSelectionAndARefusalKeepsIt) {
    enterAt(60, [](server::Role& role) {
        for (const int64_t id : {RED_SWORD, PLAIN_HAT, PURPLE_HAT, BLUE_HAT}) pack(role, {id});
    });
    open(SMELT, {{"melt"}});
    // This selection is to be dropped: the batch picks two pieces by quality, and the count must
    // read 2, not 3.
    tap("cell_4");
    tap("btn_batch");
    tap("quality_5");
    tap("quality_3");
    tap("btn_ok");
    EXPECT_EQ(text("lab_count"), "Selected: 2");

    refuse("smelt.smelt");
    tap("btn_melt");
    tap("btn_ok");
    tap("btn_confirm");
    EXPECT_EQ(text("lab_count"), "Selected: 2");

    // Lifts the refusal before the delay is set. The screen is then closed with the reply still on
    // its way, and the two melted pieces must leave the bag all the same.
    mend();
    delay("smelt.smelt", 3s);
    tap("btn_melt");
    tapAt(node("btn_ok").screenRect().centre());
    ixo.game->closeUI(SMELT);
    settle();
    EXPECT_EQ(ixo.user->equips.list.size(), 2u);
}

TEST_F(Smelter, AStackOfCardsMeltsInParts) {
    enterWearing({.id = PURPLE_HAT, .cards = {RED_CARD}}, [](server::Role& role) {
        addCard(role, GOLD_CARD);
        for (int i = 0; i < 3; ++i) addCard(role, RED_CARD, 2);
    });
    // Declared before the listeners, which refer to it, so that it outlives them.
    int melts = 0;
    ListenerSet listeners(*ixo.evt);
    listeners.add(SMELT_CARD_SUCCESS, [&] { ++melts; });
    open(SMELT, {{"meltcard"}});
    // The three equal red cards form one stack. Neither the red card in the worn hat nor the gold
    // one may appear beside it.
    EXPECT_FALSE(shows("cell_2"));
    tap("btn_melt");
    EXPECT_TRUE(tells("smelt.choose_card_first"));

    tap("cell_1");
    tap("btn_melt");
    EXPECT_TRUE(says("Lv.2 Madame Damp"));
    // Holding the button raises the amount to two of the three cards. At three dust each that
    // gives 6 and leaves one, so the window stays open; melting the last card closes it.
    hold("btn_plus", 1s);
    tap("btn_ok");
    tap("okButton");
    EXPECT_EQ(held(ITEM_CARD_DUST_ID), 6);
    EXPECT_EQ(text("lab_num"), "In your bag: 1");
    tap("btn_ok");
    tap("okButton");
    EXPECT_FALSE(shows(SMELT_CARD) || shows("cell_1"));
    EXPECT_EQ(melts, 2);
}

// ---- starting afresh

TEST_F(Smelter, ThePreviewOfAPetAddsUpItsGrowth) {
    enter();
    const Tables& tables = *ixo.data;
    const auto& row = tables.get<CharacterRow>(BRISTLE);
    const TalentRow& talent = tables.all<TalentRow>()[0];
    const UpgradeCost& combo = tables.get<SkillRow>(row.Combo_Skill.id).Cost_Type;
    int64_t fourLevels = 0;
    for (int level = 1; level <= 4; ++level)
        fourLevels += getPetUpExp(tables, level, row.Qualifications).NEXT_LEVEL;

    CharacterRecord pet{.id = BRISTLE, .level = 1, .evolve = 1};
    pet.skill_list = {{row.Combo_Skill.id, 1}};
    // A pet as it was received has nothing to give back. A learned talent at level 0, however,
    // already brings entries for coins and talent points, with amounts of zero.
    EXPECT_TRUE(freshStartReturn(tables, pet).empty());
    pet.talent_list = {{talent.Talent_ID, 0}};
    EXPECT_EQ(freshStartReturn(tables, pet),
              (std::vector<ItemCount>{{ITEM_COIN_ID, 0}, {ITEM_TALENT_ID, 0}}));

    // From level 5 come the costs of levels 1 to 4 plus the 30 points of the current one. Skill
    // level 3 returns the prices paid at levels 1 and 2, and talent level 2 returns its price
    // twice. The destiny weapon adds nothing to the list.
    pet.level = 5;
    pet.exp = 30;
    pet.skill_list[0].level = 3;
    pet.talent_list[0].level = 2;
    pet.equip_list[Seat::WEAPON] = EquipRecord{.guid = 1, .id = row.Destiny};
    pet.syncDestiny();
    const int64_t coins =
        skillPrice(tables, combo, 1) + skillPrice(tables, combo, 2) + 2 * talent.Upgrade_Need.coins;
    EXPECT_EQ(freshStartReturn(tables, pet),
              (std::vector<ItemCount>{{PET_EXP_ID, 30 + fourLevels},
                                      {ITEM_COIN_ID, coins},
                                      {ITEM_TALENT_ID, 2 * talent.Upgrade_Need.points}}));

    constexpr int64_t SCROLL = 162010064;
    // The rate applies to the coins, where 7 become 4, but not to the scrolls, which all come
    // back.
    EXPECT_EQ(returnedAt(tables, {{ITEM_COIN_ID, 7}, {SCROLL, 7}}, FRESH_START_RATES[0]),
              (std::vector<ItemCount>{{ITEM_COIN_ID, 4}, {SCROLL, 7}}));
}

TEST_F(Smelter, TheTablesHaveEveryPriceThatAFullyGrownPetHasPaid) {
    enterRich([](server::Role& role) {
        server::setLevel(role, CHARACTER_MAX_LEVEL);
        // The ids are collected first, so the training does not run while the list is being
        // walked.
        std::vector<int64_t> pets;
        for (const pb::Pet& pet : role.data().pet_list()) pets.push_back(pet.id());
        server::train(role, pets, 1);
    });
    // The return looks up a price for every step of growth, so a gap in the tables would end in an
    // exception. The id in the message tells which pet it was.
    for (const CharacterRecord& pet : ixo.user->pets.list)
        EXPECT_NO_THROW(freshStartReturn(*ixo.data, pet)) << pet.id;
}

TEST_F(Smelter, OnlyAGrownPetThatWasNeverReincarnatedStartsAfresh) {
    enterAt(60, [](server::Role& role) {
        trainParty(role);
        server::setTotalLevel(server::petOf(role, SECOND_FRIEND), 105);
        server::Trade(role).give(BRISTLE);
    });
    have(ITEM_DIAMOND_ID, 150);
    open(SMELT, {{"reborn"}});
    // Three reasons for a refusal: nobody chosen, a pet just received that has not grown, and one
    // whose total level of 105 means that it has already been reincarnated.
    for (const auto& [pet, tip] : {std::pair<int64_t, TextName>{0, "smelt.choose_companion_first"},
                                   {BRISTLE, "smelt.nothing_to_give_back"},
                                   {SECOND_FRIEND, "smelt.reborn_cannot_start_over"}}) {
        choosePet(pet);
        tap("btn_reborn");
        EXPECT_TRUE(tells(tip)) << tip.name;
    }

    const int stars = getBaseData(FRIEND)->star;
    choosePet(FRIEND);
    tap("btn_reborn");
    // The third rate costs more than the 150 diamonds held, so the purchase window opens; the
    // second costs 100 and leaves 50.
    tap("rate_3");
    tap("btn_ok");
    EXPECT_TRUE(shows(common::DIAMOND_AFFIRM));
    EXPECT_FALSE(shows(SMELT_GAIN_EX));
    back();

    tap("btn_reborn");
    tap("rate_2");
    const Amounts expected = promised();
    tap("btn_ok");
    EXPECT_EQ(holdings(expected), expected);
    EXPECT_EQ(player().diamond, 50);
    // Fetched after the reply. Level and evolve are back at 1 but the stars stay, and the pieces
    // the pet wore are in the bag, one for each slot.
    const CharacterRecord& pet = *getBaseData(FRIEND);
    EXPECT_EQ(std::tuple(pet.level, pet.evolve, pet.star), std::tuple(1, 1, stars));
    EXPECT_TRUE(freshStartReturn(*ixo.data, pet).empty());
    EXPECT_EQ(ixo.user->equips.list.size(), size_t(EquipSlots::COUNT));
}

// ---- the whole road

TEST_F(Smelter, AfterADaysWorkANewLoginFindsTheSameBag) {
    enterRich(trainParty);
    // Without fragments, the first cell of the card picker is sure to be a finished card, which
    // the list of taps below counts on.
    for (const ItemRow& item : ixo.data->all<ItemRow>())
        if (item.KIND == ItemKind::CARD_FRAGMENT) have(item.ID, 0);
    open(EQUIP, {.selectChar = LEADER});
    for (const char* button : {"btn_equip_all", "equip_5", "btn_strengthen_all", "btn_upgrade",
                               "EquipUpgradeResult.btn_close", "tab_2", "card_1", "table.cell_1",
                               "tab_3", "btn_bless_all", "EquipDestinyResult.btn_close"})
        tap(button);
    back();
    open(SMELT, {{"melt"}});
    for (const char* button :
         {"btn_batch", "quality_6", "btn_ok", "btn_melt", "btn_confirm", "btn_ok", "okButton",
          "tab_3", "btn_choose_2", "Pet.cell_1", "btn_reborn", "btn_ok", "okButton"})
        tap(button);

    // Everything is put in a map by item id or guid, so a different order of the lists after the
    // login does not count as a difference. The weapon, the power and the money are compared
    // beside it.
    const auto belongings = [] {
        std::map<int64_t, std::tuple<int64_t, int, int, std::vector<int64_t>>> all;
        for (const ItemData& item : ixo.user->items.list) all[item.id] = {item.num, 0, 0, {}};
        for (const EquipRecord& piece : ixo.user->equips.list)
            all[piece.guid] = {piece.id, piece.level, piece.bless_level, piece.cards};
        for (const CardRecord& card : ixo.user->cards.list)
            all[card.guid] = {card.id, card.level, card.used, {}};
        return std::tuple(all, worn(Seat::WEAPON), getPow(LEADER), player().zcoin,
                          player().diamond);
    };
    const auto before = belongings();
    // Make sure that the taps really brought a star, a card and blessings. If they had done
    // nothing, the comparison after the login would pass without proving much.
    EXPECT_EQ(worn(Seat::WEAPON).star, 1);
    EXPECT_EQ(worn(Seat::WEAPON).cards.size(), 1u);
    EXPECT_GT(ixo.user->equips.getDestinyEquipForCharacter(ixo.user->leader.id)->bless_level, 1);
    enterAgain();
    EXPECT_TRUE(belongings() == before);
}

}  // namespace
