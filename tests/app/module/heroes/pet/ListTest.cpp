/*
 * Plays through the pet list and the pet panel against a test server: merging chips into a pet,
 * filtering by job, paging, picking, and what the module's cache remembers between the two
 * screens. Tests enter with an exact set of owned pets, act through taps and drags, then compare
 * what is shown with the client's data or with the requests that were sent. Cells are found by
 * number, so the expectations depend on the order and the row layout of the list.
 */
#include "app/Play.h"
#include "app/Registry.h"
#include "app/StandIn.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/HeroesEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/pet/PetCell.h"
#include "app/module/heroes/pet/UITab.h"
#include "engine/ui/TableView.h"

using namespace game;
using namespace game::pet;

namespace {

class PetList : public Play {
protected:
    void enterWith(std::initializer_list<int64_t> pets) {
        enterAt(30, [&](server::Role& role) { keepPets(role, pets); });
    }
    // Gives exactly the count that the pet's own row asks for, so a merge uses up the lot and
    // leaves 0 held.
    void giveChips(int64_t pet) { give(petFragment(pet), getCharacterRow(pet)->PIECE); }
    static int64_t petIn(const char* cell) { return node<PetCell>(cell).rid(); }
    // Finds the table by its place in the tree, the first child of the first child of `n_view`.
    // Another layer in the layout makes the cast to a reference throw, or picks another node.
    static engine::TableView& table() {
        return dynamic_cast<engine::TableView&>(*node("n_view").children().at(0)->children().at(0));
    }
    // Compares only the beginning, so text that follows the name doesn't matter.
    static bool showsPet(int64_t pet) { return text("t_name").starts_with(characterName(pet)); }
};

TEST_F(PetList, APetIsMadeFromItsChipsAndCompletesABond) {
    enterWith({FRIEND});
    giveChips(SECOND_FRIEND);
    // Taken before the merge: this pet itself doesn't change, so a higher power afterwards can
    // only come from the bond.
    const int64_t alone = getPow(FRIEND);
    open(PET);
    EXPECT_EQ(petIn("cell_1"), SECOND_FRIEND);
    EXPECT_TRUE(shows("i_get"));
    tap("cell_1");
    ASSERT_TRUE(until([] { return shows(PET_RELATION_SHIP); }));
    wait(1s);
    EXPECT_TRUE(shows("s_1"));
    EXPECT_FALSE(shows("s_2"));
    EXPECT_TRUE(says("Life +50"));
    tap("closeButton");
    EXPECT_EQ(text("n_name"), characterName(SECOND_FRIEND));
    tap("p_close");
    EXPECT_FALSE(shows("i_get"));
    EXPECT_EQ(common::held(petFragment(SECOND_FRIEND)), 0);

    const auto powers = [] { return std::pair(getPow(FRIEND), getPow(SECOND_FRIEND)); };
    const auto together = powers();
    EXPECT_GT(together.first, alone);
    // Entering anew must give both powers again, which shows that the bond doesn't rest on what
    // the client worked out at the moment of the merge.
    enterAgain();
    EXPECT_EQ(powers(), together);
}

TEST_F(PetList, ARefusedMergeCostsNothingAndALateOneStillArrives) {
    enterWith({});
    giveChips(FRIEND);
    open(PET);
    refuse("item.merge");
    tap("cell_1");
    ixo.game->hideMsg();
    wait(0.5s);
    EXPECT_TRUE(shows("i_get"));

    mend();
    delay("item.merge", 3s);
    // The place is read once and tapped twice by position, while the reply is still 3s away and
    // the cell still stands there.
    const engine::Vec2 cell = node("cell_1").screenRect().centre();
    tapAt(cell);
    tapAt(cell);
    ixo.game->closeUI(PET);
    settle();
    wait(2s);
    // One request was refused and one was delayed, which makes 2. The second of the quick taps
    // must not add a third.
    EXPECT_EQ(timesAsked("item.merge"), 2);
    EXPECT_TRUE(ixo.user->pets.checkInPetList(FRIEND));
    // The late pet is entered in the data, but with the list closed its reply must not open the
    // bond screen.
    EXPECT_FALSE(shows(PET_RELATION_SHIP));
}

TEST_F(PetList, TheMissingStandBelowALineAndTellWhereChipsAre) {
    enterWith({FRIEND});
    give(petFragment(SECOND_FRIEND), 1);
    open(PET);
    EXPECT_FALSE(shows("cell_2"));
    EXPECT_TRUE(shows("separator"));
    // The numbers go by rows of two, and the separator takes up a row of its own. One owned pet
    // fills cell 1 and leaves 2 blank, the line stands for 3 and 4, and the first missing pet is
    // cell 5.
    tap("cell_5");
    EXPECT_EQ(text("ChipGet.t_name"), characterName(SECOND_FRIEND));
    EXPECT_TRUE(shows("ChipGet.bar"));
    giveChips(SECOND_FRIEND);
    back();
    EXPECT_EQ(petIn("cell_1"), SECOND_FRIEND);

    tap("tab_6");
    // No owned or mergeable pet has this job, so the line of height 36 comes first, in row 0, and
    // the first missing pet moves up to cell 3.
    EXPECT_EQ(table().cell(0)->height(), 36);
    EXPECT_EQ(getCharacterRow(petIn("cell_3"))->Job_Type, Job::ARCHER);
}

TEST_F(PetList, TheSelectedJobTakesNoTaps) {
    enter();
    const StandIn blank(PET);
    std::vector<int> chosen;
    const auto tabs =
        engine::make<UITab>(UITabOptions{.title = {UITabOptions::ALL_JOBS, 1, 2},
                                         .cb = [&](int tab) { chosen.push_back(tab); },
                                         .style = UITabOptions::JOB_STYLE});
    ex::set(*tabs, op().pos(400, 300).to(open(PET).view().content()));
    wait(0.2s);
    tap("tab_3");
    // Tab 3 is already selected here, so it is touched by screen position. The callback must stay
    // silent: the two real changes give 3 and then 1, and the tab selected at the start isn't
    // reported either.
    tapAt(tabs->btnAtIndex(3).toScreen({40, 40}));
    tap("tab_1");
    EXPECT_THAT(chosen, testing::ElementsAre(3, 1));
}

TEST_F(PetList, ItComesBackWhereItWasLeftOrToThePetPagedTo) {
    enterRich();
    open(PET);
    EXPECT_FALSE(shows("separator"));
    table().scrollTo(table().offset() + engine::Vec2{0, 1300});
    const engine::Vec2 offset = table().offset();
    // Remembers the neighbour of cell 23 before leaving, because the arrow in the panel will page
    // to it.
    const int64_t next = petIn("cell_24");
    tap("cell_23");
    EXPECT_FALSE(shows(PET));
    back();
    // Without paging, the way back restores the very offset, not merely the row of the pet.
    EXPECT_EQ(table().offset(), offset);

    tap("cell_23");
    tap("i_nextBtn");
    tap("PetPro.btn_close");
    // After paging to cell 24 the list stands at that pet's row instead. With two cells a row it
    // is row (24 - 1) / 2 = 11 counted from 0, and rows are 135 high.
    EXPECT_EQ(table().offset().y - table().leastOffset().y, 11 * 135);
    auto& list = node<Controller>("Pet");
    const auto pointedAt = [&](const std::string& name) {
        return dynamic_cast<PetCell&>(*list.getGuideButton(name).view).rid();
    };
    EXPECT_EQ(pointedAt("pet_pos_0"), next);
    // An id that isn't in the list, such as 77, gets the same answer as 0: the pet last paged to.
    EXPECT_EQ(pointedAt("pet_pos_0"), pointedAt("pet_pos_77"));
    EXPECT_EQ(pointedAt("pet_pos_" + std::to_string(FRIEND)), FRIEND);
}

TEST_F(PetList, APickHandsAnOwnPetAndForgetsThePlace) {
    enterWith({FRIEND});
    // The chips would be enough for a second pet, yet the table's count stays 1, because picking
    // offers owned pets only.
    giveChips(SECOND_FRIEND);
    // Plants a remembered place by hand, so that the 0 at the end proves that picking has cleared
    // it.
    ixo.module->setCacheData({.id = FRIEND});
    int64_t picked = 0;
    open(PET, {.tp = PetListOptions::PICK, .cb = [&](int64_t pet) { picked = pet; }});
    EXPECT_EQ(table().count(), 1);
    tap("cell_1");
    EXPECT_EQ(picked, FRIEND);
    EXPECT_FALSE(shows(PET));
    EXPECT_EQ(ixo.module->getCacheData().id, 0);
}

TEST_F(PetList, OnlyPagingByArrowMakesThePanelReturnToTheList) {
    enterWith({FRIEND, SECOND_FRIEND});
    // Asks the data for the order rather than presuming it, since the panel pages in formation
    // order and the test needs to know who comes first.
    const auto order = ixo.user->pets.sort({FRIEND, SECOND_FRIEND}, PetListData::Order::FORMATION);
    const int64_t first = order.pets[0], second = order.pets[1];
    open(PET_PRO, {.id = first});
    EXPECT_FALSE(shows("i_preBtn"));
    // A drag to the right asks for the one before, and the first pet has none, so the panel stays.
    // The opposite drag pages on, and neither may count as a tap that opens the attributes.
    drag("i_card_rim", {130, 0});
    EXPECT_TRUE(showsPet(first));
    drag("i_card_rim", {-130, 0});
    EXPECT_TRUE(showsPet(second));
    EXPECT_FALSE(shows(character::CHARACTER_ATTRI));
    EXPECT_FALSE(shows("i_nextBtn"));
    back();
    // Paging by drag doesn't count as paging by arrow: going back doesn't bring up the list.
    // Below, one tap on the arrow is enough to make it appear.
    EXPECT_FALSE(shows(PET));

    open(PET_PRO, {.id = second});
    tap("i_preBtn");
    EXPECT_TRUE(showsPet(first));
    back();
    EXPECT_TRUE(shows(PET));
}

TEST_F(PetList, ThePanelHandsItsFilterOnAndKeepsFewFigures) {
    enterRich();
    open(PET, {.index = Job::MAGE});
    const int64_t mage = petIn("cell_1");
    tap("cell_1");
    tap("btn_py");
    EXPECT_FALSE(shows(PET_PRO) || shows(PET));
    EXPECT_EQ(text("t_hero"), characterName(mage));
    back();
    EXPECT_TRUE(showsPet(mage));
    EXPECT_EQ(node<Controller>("PetPro").arguments(PET_PRO).index, Job::MAGE);
    ixo.game->closeUI(PET_PRO);

    // Starts from an empty cache, so that the size after twelve pages counts only the figures this
    // panel has kept: 2, however far it pages.
    ixo.module->clearCache();
    Controller& panel =
        open(PET_PRO, {.id = mage, .closeTp = PetPanelOptions::TO_LIST, .index = Job::MAGE});
    for (int page = 0; page < 12; ++page) tap("i_nextBtn");
    EXPECT_EQ(ixo.module->getCacheTable().size(), 2u);
    tap(*panel.getGuideButton("equip_ring").button);
    const equip::EquipOptions& equipment = node<Controller>("Equip").arguments(equip::EQUIP);
    // The equipment screen opens for a pet but with the general filter. The mage filter goes back
    // and forth between list and panel and must not leak into it.
    EXPECT_EQ(std::pair(equipment.tp, equipment.index),
              std::pair(equip::EquipOptions::TO_PET, Job::GENERAL));
    EXPECT_FALSE(shows(PET));
    EXPECT_TRUE(ixo.module->getCacheTable().empty());
}

TEST_F(PetList, APanelWithoutAnyPetCloses) {
    enterWith({});
    // The pet asked for isn't owned and there is no other to show, so the panel has to close by
    // itself within the half second.
    ixo.game->openUI(PET_PRO, {.id = FRIEND});
    wait(0.5s);
    EXPECT_FALSE(shows(PET_PRO));
}

}  // namespace
