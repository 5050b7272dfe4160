/*
 * Runs the player's bag through small tables: stacking and spending of items, counting by id, seat
 * and job, the choice of equipment for a pet, and the price of strengthening a piece. The Bag
 * fixture puts rows for equipment, cards, items and two pets into the tables first; the tests then
 * change the shared user and ask its lists. Some answers are guids, which depend on the order in
 * which pieces go into the bag.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/heroes/Character.h"
#include "app/events/GoodsEvents.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "tests/app/model/Player.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int64_t CAT = 10050001, OWL = 10050002;
constexpr int64_t FISH = 164010001, CARD_DUST = 166050001, EYE = 180500001, TOOTH = 180500002;

/// Ids of equipment; the last digits tell what they are.
enum : int64_t {
    FELT_HAT = 171200001,
    SILK_HAT = 171400001,
    SILK_CAP = 171400002,
    TOP_HAT = 171500001,
    CAT_HAT = 171500009,
    MAGE_ROD = 175410001,
    STICK = 175200001,
};

EquipRow equip(int64_t id, int quality, Seat seat = Seat::HEAD, std::vector<int> sides = {}) {
    EquipRow row;
    row.ID = id;
    row.Seat = seat;
    row.Quality = quality;
    row.Jobside = std::move(sides);
    return row;
}

}  // namespace

class Bag : public Player {
protected:
    Bag() {
        std::vector<EquipRow> rows{equip(FELT_HAT, 2),
                                   equip(SILK_HAT, 4, Seat::HEAD, {1, 2}),
                                   equip(SILK_CAP, 4, Seat::HEAD, {3}),
                                   equip(TOP_HAT, 5),
                                   equip(CAT_HAT, 3),
                                   equip(MAGE_ROD, 4, Seat::WEAPON),
                                   equip(STICK, 2, Seat::WEAPON)};
        // The indices follow the order of the list above: 3 is the top hat, 4 the cat hat and 5
        // the rod. A row added in between would move these settings to another piece.
        rows[3].Equip_Level = 50;
        rows[4].Destiny_C = 1;
        rows[5].Job = Job::MAGE;
        tables.put(std::move(rows));

        CharacterRow cat;
        cat.ID = CAT;
        cat.Job_Type = Job::WARRIOR;
        // Together with Destiny_C on the hat's row this makes the hat the cat's own piece, which
        // the test of the best pieces expects to beat a higher quality.
        cat.Destiny = CAT_HAT;
        cat.Equip_Recommend = {3, 1, 2};
        CharacterRow owl;
        owl.ID = OWL;
        owl.Job_Type = Job::MAGE;
        owl.Equip_Recommend = {1, 3, 2};
        tables.put(std::vector{cat, owl});

        CardRow eye{.ID = EYE, .Seat = {Seat::HEAD, Seat::RING}};
        CardRow tooth{.ID = TOOTH, .Seat = {Seat::WEAPON}};
        tables.put(std::vector{eye, tooth});

        ItemRow dust;
        dust.ID = CARD_DUST;
        dust.KIND = ItemKind::CARD_FRAGMENT;
        dust.C_ID = EYE;
        tables.put(std::vector{dust});

        for (const int64_t id : {CAT, OWL}) {
            CharacterRecord pet;
            pet.id = id;
            pet.level = 10;
            user.pets.addPet(pet);
        }
    }

    CharacterRecord& pet(int64_t id) { return *user.pets.getPet(id); }
    /// Puts pieces in the bag whose guids count from 1.
    void fill(const std::vector<EquipRecord>& pieces) {
        // Guids go on counting from one call to the next within a test, so a second fill after
        // five pieces starts at 6.
        for (EquipRecord piece : pieces) {
            piece.guid = ++lastGuid_;
            user.equips.addEquip(piece);
        }
    }

private:
    int64_t lastGuid_ = 0;
};

TEST_F(Bag, StacksThingsAndSaysSo) {
    const int& changes = heard(BAG_ITEM_CHANGED);
    user.items.addItem({.id = FISH, .num = 3});
    user.items.addItem({.id = FISH, .num = 2});
    EXPECT_EQ(user.items.getItemNum(FISH), 5);
    // The second argument is the number left and wins over subtraction: 5 less 1 would be 4, yet 9
    // remain.
    user.items.costItem({.id = FISH, .num = 1}, 9);
    EXPECT_EQ(user.items.getItemNum(FISH), 9);
    user.items.costItem({.id = FISH, .num = 9});
    EXPECT_FALSE(user.items.getItem(FISH));
    EXPECT_EQ(changes, 4);
    // Spending what isn't there changes nothing, so the count of events stays at 4: two additions
    // and two costs.
    user.items.costItem({.id = FISH, .num = 9});
    user.cards.costCard(1);
    user.equips.costEquip(1);
    EXPECT_EQ(changes, 4);
}

TEST_F(Bag, CountsWhateverHasAnId) {
    user.role.zcoin = 1;
    user.role.diamond = 2;
    user.role.pet_exp_pool = 3;
    user.role.phypower.val = 4;
    user.role.talent_val = 5;
    user.pvp.ladderData.badge = 6;
    user.cards.addCard({.guid = 1, .id = EYE});
    user.cards.addCard({.guid = 2, .id = EYE, .used = true});
    // Guid 2 comes again, now unused; two eyes are expected, not three.
    user.cards.addCard({.guid = 2, .id = EYE});
    fill({{.id = FELT_HAT}, {.id = FELT_HAT}, {.id = FELT_HAT}});

    std::vector<int64_t> counts;
    for (const int64_t id : {ITEM_COIN_ID, ITEM_DIAMOND_ID, PET_EXP_ID, ITEM_PHYPOWER_ID,
                             ITEM_TALENT_ID, ITEM_PVPBADGE_ID, EYE, int64_t(FELT_HAT), FISH})
        counts.push_back(user.items.getItemNum(id));
    EXPECT_THAT(counts, ElementsAre(1, 2, 3, 4, 5, 6, 2, 3, 0));

    user.cards.costCard(1);
    user.equips.costEquip(3);
    EXPECT_EQ(user.items.getItemNum(EYE), 1);
    EXPECT_EQ(user.items.getItemNum(FELT_HAT), 2);
}

TEST_F(Bag, KnowsWhereCardsFit) {
    user.cards.addCard({.guid = 1, .id = EYE, .level = 2});
    user.cards.addCard({.guid = 2, .id = EYE, .level = 2});
    user.cards.addCard({.guid = 3, .id = EYE, .level = 3, .used = true});
    user.cards.addCard({.guid = 4, .id = TOOTH, .used = true});

    EXPECT_EQ(user.cards.getUnusedCards().size(), 2u);
    EXPECT_EQ(user.cards.getUnusedCards(Seat::RING).size(), 2u);
    EXPECT_TRUE(user.cards.hasUnusedCard(Seat::HEAD));
    EXPECT_FALSE(user.cards.hasUnusedCard(Seat::WEAPON));
    // Takes the tooth off by its guid, which frees a card for the weapon seat; an unknown guid
    // such as 5 gives false.
    EXPECT_TRUE(user.cards.unusedCard(4));
    EXPECT_TRUE(user.cards.hasUnusedCard(Seat::WEAPON));
    EXPECT_FALSE(user.cards.unusedCard(5));

    // Piles are keyed by level. The two free eyes of level 2 make one pile, and the eye of level 3
    // is in use and left out.
    const auto piles = user.cards.getUnusedCardPiles(EYE);
    ASSERT_EQ(piles.size(), 1u);
    EXPECT_EQ(piles.at(2).count, 2);

    user.items.addItem({.id = CARD_DUST, .num = 1});
    EXPECT_TRUE(user.items.hasCardFragment());
    EXPECT_TRUE(user.items.hasCardFragment(Seat::HEAD));
    EXPECT_FALSE(user.items.hasCardFragment(Seat::WEAPON));
}

TEST_F(Bag, CountsEquipmentBySeatAndJob) {
    fill({{.id = FELT_HAT}, {.id = MAGE_ROD}, {.id = STICK}});
    EXPECT_EQ(user.equips.getEquipCount(), 3);
    // For the head seat the hat counts for a mage although its row names no job. Weapons must
    // match the job, so the stick doesn't count for a mage, and without a seat just the rod does.
    EXPECT_EQ(user.equips.getEquipCount(Seat::HEAD, Job::MAGE), 1);
    EXPECT_EQ(user.equips.getEquipCount(Seat::WEAPON), 2);
    EXPECT_EQ(user.equips.getEquipCount(Seat::WEAPON, Job::MAGE), 1);
    EXPECT_EQ(user.equips.getEquipCount({}, Job::MAGE), 1);
    EXPECT_EQ(user.equips.getEquipCount(Seat::WEAPON, Job::GENERAL), 1) << "a novice's";
}

TEST_F(Bag, OffersTheBestPieceForEachSeat) {
    EXPECT_THAT(user.equips.getBestEquips(pet(CAT)), IsEmpty());

    // The rod is for mages, and the top hat for those of level 50.
    fill({{.id = FELT_HAT}, {.id = SILK_HAT}, {.id = TOP_HAT}, {.id = MAGE_ROD}, {.id = STICK}});
    // Guids stand in the order head, weapon. At level 10 the top hat is out of reach, so the silk
    // hat, guid 2, beats the felt hat by quality 4 to 2, and the stick, guid 5, is left as the
    // cat's weapon.
    EXPECT_THAT(user.equips.getBestEquips(pet(CAT)), ElementsAre(2, 5));
    EXPECT_THAT(user.equips.getBestEquips(pet(OWL)), ElementsAre(2, 4));
    pet(OWL).level = 50;
    EXPECT_THAT(user.equips.getBestEquips(pet(OWL)), ElementsAre(3, 4));
    // Back to level 10, or the top hat would win the comparisons that follow.
    pet(OWL).level = 10;

    // At one quality it counts what a piece is good for: the cat prefers 3 to 1 and 2.
    fill({{.id = SILK_CAP}});
    EXPECT_THAT(user.equips.getBestEquips(pet(CAT)), ElementsAre(6, 5));
    EXPECT_THAT(user.equips.getBestEquips(pet(OWL)), ElementsAre(2, 4));

    // Then its stars and its level; but a piece made for the wearer goes before all.
    fill({{.id = SILK_CAP, .star = 1}, {.id = SILK_CAP, .level = 9}});
    // Guid 7 has a star and guid 8 nine levels; 7 wins, so stars are compared before levels.
    EXPECT_THAT(user.equips.getBestEquips(pet(CAT)), ElementsAre(7, 5));
    fill({{.id = CAT_HAT}});
    EXPECT_THAT(user.equips.getBestEquips(pet(CAT)), ElementsAre(9, 5));
    EXPECT_THAT(user.equips.getBestEquips(pet(OWL)), ElementsAre(2, 4));
}

TEST_F(Bag, LeavesOnWhatIsAsGood) {
    fill({{.id = SILK_CAP, .star = 1}});
    EXPECT_TRUE(user.equips.hasBetterEquipBelowLevel(pet(CAT)));
    EXPECT_TRUE(user.equips.hasBetterEquipBelowLevel(pet(CAT), Seat::HEAD));
    EXPECT_FALSE(user.equips.hasBetterEquipBelowLevel(pet(CAT), Seat::WEAPON));

    auto& worn = pet(CAT).equip_list[Seat::HEAD];
    worn = EquipRecord{.guid = 100, .id = SILK_CAP};
    EXPECT_TRUE(user.equips.hasBetterEquipBelowLevel(pet(CAT)));
    worn->star = 1;
    EXPECT_FALSE(user.equips.hasBetterEquipBelowLevel(pet(CAT)));
    // With the star gone the cap in the bag would be better again, so the last answer depends on
    // its removal alone.
    worn->star = 0;
    user.equips.costEquip(1);
    EXPECT_FALSE(user.equips.hasBetterEquipBelowLevel(pet(CAT)));
}

TEST_F(Bag, KnowsWhatIsFinerWhoeverWearsIt) {
    fill({{.id = SILK_HAT}, {.id = TOP_HAT}, {.id = MAGE_ROD}});
    const EquipRecord cap{.id = SILK_CAP}, stick{.id = STICK};
    const auto finer = [&](const EquipListData::Place& place) {
        return user.equips.hasBetterEquipBelowLevel(place);
    };
    EXPECT_TRUE(finer({.seat = Seat::HEAD, .level = 1}));
    EXPECT_FALSE(finer({.seat = Seat::RING}));
    // The silk hat shares quality 4 with the worn cap and so isn't finer, which leaves the top hat
    // as the one that decides.
    EXPECT_FALSE(finer({.worn = &cap, .level = 49})) << "the top hat is for level 50";
    EXPECT_TRUE(finer({.worn = &cap, .level = 50}));
    EXPECT_FALSE(finer({.worn = &stick})) << "the rod is for mages";
    EXPECT_TRUE(finer({.seat = Seat::WEAPON, .job = Job::MAGE}));
}

TEST_F(Bag, TellsWhatThePlayerCanAfford) {
    // The key is built from the equipment's id: 2000000000000 + 171200001 * 100 = 2017120000100,
    // and the row for one star follows at 2017120000101. FELT_HAT has a 64-bit type, so the
    // product fits.
    Equip_GrowRow plain{.ID = 2000000000000 + FELT_HAT * 100, .EquipID = FELT_HAT, .Max_lvl = 3};
    Equip_GrowRow starred{.ID = plain.ID + 1,
                          .EquipID = FELT_HAT,
                          .Jinglvl = 1,
                          .Jing_Level = 5,
                          .JingMaterial = {{FISH, 2}}};
    tables.put(std::vector{plain, starred});
    std::vector<Equip_QiangRow> costs;
    for (int level = 1; level <= 3; ++level) costs.push_back({190020000 + level, 10 * level});
    tables.put(std::move(costs));

    EquipRecord hat{.guid = 1, .id = FELT_HAT};
    user.role.zcoin = 30;
    // Below Max_lvl there is no answer about the upgrade at all, while at level 3 it's the
    // strengthening that has none.
    EXPECT_FALSE(checkEquipUpgradeCondition(hat));
    EXPECT_TRUE(checkEquipStrengthenCondition(hat)->affordable);
    // All three levels cost 10 + 20 + 30 = 60. With 30 coins the first two can be paid, so reached
    // is 2.
    const auto all = checkEquipStrengthenAllCondition(hat);
    EXPECT_FALSE(all->affordable);
    EXPECT_EQ(all->cost, 60);
    EXPECT_EQ(all->reached, 2);

    hat.level = 3;
    EXPECT_FALSE(checkEquipStrengthenCondition(hat));
    user.items.addItem({.id = FISH, .num = 2});
    EXPECT_FALSE(checkEquipUpgradeCondition(hat)->met);
    user.leader.level = 5;
    EXPECT_TRUE(checkEquipUpgradeCondition(hat)->met);
}
