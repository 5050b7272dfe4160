/*
 * Checks the player's heroes: the leader, the pets and the lists that hold them, with their
 * artifacts, bonds, names, worn equipment and order on screens. The fixture fills the character
 * and equipment tables, makes HERO the leader and answers for ixo.calculator with stubs, so no
 * attribute tables are needed. Many tests push records in through calls such as sync, up and
 * addPet, then read the shared user or count the events that were heard.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/Relationship.h"
#include "app/config/text/String.h"
#include "app/events/GoodsEvents.h"
#include "app/events/GuildEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/battle/BattleData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "tests/app/model/Player.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int64_t HERO = 11000001, CAT = 10050001, OWL = 10050002, FOX = 10050003, BAT = 10050004;
constexpr int64_t COMBO = 22010001, LENT_COMBO = 22990001, BOLT = 22010002;
constexpr int64_t SWORD = 175610001, HAT = 171300003;

CharacterRow character(int64_t id, int star, int pieces = 0) {
    CharacterRow row;
    row.ID = id;
    row.AI_Type = id == HERO ? AiType::LEADER : AiType::FIGHTER;
    row.Show = true;
    row.Star_Level = star;
    row.PIECE = pieces;
    row.Combo_Skill.id = COMBO;
    return row;
}

CharacterRecord pet(int64_t id, int64_t power = 0) {
    CharacterRecord record;
    record.id = id;
    record.power = power;
    return record;
}

}  // namespace

class Heroes : public Player, AttribCalculator {
protected:
    Heroes() {
        ixo.calculator = this;
        std::vector<CharacterRow> rows{character(HERO, 3), character(CAT, 2, 30),
                                       character(OWL, 3, 50), character(FOX, 3, 50),
                                       character(BAT, 1, 30)};
        rows[0].Destiny = SWORD;
        rows[0].Relationship_ID = {56010001};
        rows[1].Relationship_ID = {56010002, 56020001, 56030001};
        tables.put(std::move(rows));

        EquipRow sword;
        sword.ID = SWORD;
        sword.Seat = Seat::WEAPON;
        sword.Destiny_Skill = {{LENT_COMBO, "combo"}};
        tables.put(std::vector{sword});

        user.leader.id = HERO;
    }

    void bonds(std::vector<std::pair<int64_t, std::vector<int64_t>>> list) {
        std::vector<RelationshipRow> rows;
        for (auto& [id, members] : list) rows.push_back({.ID = id, .ID_List = std::move(members)});
        tables.put(std::move(rows));
    }

private:
    RoleAttrib calc_role_attrib(const CharacterRecord& hero, const Account&) const override {
        return {.power = 100 * hero.level};
    }
    MonsterAttrib mcalculate(int64_t, std::span<const double>) const override { return {}; }
};

TEST_F(Heroes, TellWhatHasChangedOnceForEachGroup) {
    const int &money = heard(UPDATE_MONEY), &name = heard(UPDATE_NICKNAME),
              &vip = heard(UPDATE_VIP), &exp = heard(UPDATE_EXP);
    user.role.up({.zcoin = 500, .diamond = 20});
    // Two updates carry a vip level, yet UPDATE_VIP is expected once, while the level itself still
    // ends at 3.
    user.role.up({.vip_level = 2, .vip_score = 70});
    user.role.up({.vip_level = 3});
    user.leader.up(12);
    EXPECT_THAT((std::vector{money, name, vip, exp}), ElementsAre(1, 0, 1, 1));
    EXPECT_EQ(user.role.zcoin, 500);
    EXPECT_EQ(user.role.diamond, 20);
    EXPECT_EQ(user.role.vip_level, 3);
    EXPECT_EQ(user.leader.exp, 12);
}

TEST_F(Heroes, WearArtifactsUntilTheyExpire) {
    const int64_t now = 1'700'000'000;
    // An offset of 7 hours must not shift the expiry, which the test sets one second to either
    // side of now.
    time.setTimezoneDiff(7 * 3600);
    time.set({now});
    EXPECT_FALSE(user.role.hasArtifact());

    user.role.syncGroupArtifactInfo({.guid = 1, .equiped_charid = HERO, .expire = {now + 1}});
    EXPECT_TRUE(user.role.hasArtifact());
    EXPECT_FALSE(user.role.hasUnequipArtifact());
    EXPECT_FALSE(user.role.checkNewArtifact());

    // The same guid replaces the entry. Without an equiped_charid it counts as not worn, and with
    // is_check set it counts as new.
    user.role.syncGroupArtifactInfo({.guid = 1, .is_check = true, .expire = {now + 1}});
    ASSERT_EQ(user.role.group_data.artifact_list.size(), 1u);
    EXPECT_TRUE(user.role.hasUnequipArtifact());
    EXPECT_TRUE(user.role.checkNewArtifact());

    // An expired artifact counts neither as owned nor as waiting to be worn.
    user.role.syncGroupArtifactInfo({.guid = 1, .expire = {now - 1}});
    EXPECT_FALSE(user.role.hasArtifact());
    EXPECT_FALSE(user.role.hasUnequipArtifact());
}

TEST_F(Heroes, BorrowTheComboOfTheirDestinyWeaponWhileTheyWearIt) {
    HeroRecord hero;
    hero.id = HERO;
    hero.skill_list = {{BOLT, 3}, {COMBO, 5}};
    hero.equip_list[Seat::WEAPON] = EquipRecord{.guid = 7, .id = SWORD};
    const int& updates = heard(UPDATE_LEADER);
    // The sword is HERO's Destiny, so the sync puts LENT_COMBO in the place of COMBO and keeps its
    // level 5, with a single event.
    user.leader.sync(hero);
    EXPECT_EQ(updates, 1);

    const std::vector<Learned> armed{{BOLT, 3}, {LENT_COMBO, 5}};
    EXPECT_EQ(user.leader.skill_list, armed);
    // Running it again must change nothing, or the lent combo would be swapped a second time.
    user.leader.syncDestiny();
    EXPECT_EQ(user.leader.skill_list, armed);

    user.leader.equip_list[Seat::WEAPON].reset();
    // Clearing the seat directly doesn't touch the skills; it takes this call to bring COMBO back.
    user.leader.syncDestiny();
    EXPECT_EQ(user.leader.skill_list, hero.skill_list);
    EXPECT_EQ(user.leader.destiny, 0);
}

TEST_F(Heroes, CountLevelsThroughRebirths) {
    CharacterRecord hero = pet(CAT);
    hero.level = 60;
    EXPECT_THAT((std::vector{hero.rebornLv(), hero.showLv(), hero.totalLv()}),
                ElementsAre(0, 60, 60));
    hero.level = 100;
    // Two entries mean two rebirths. The last one, 35, is the level shown, and the total is 100 +
    // 100 + 35 = 235.
    hero.reincarnat_lev = {100, 35};
    EXPECT_THAT((std::vector{hero.rebornLv(), hero.showLv(), hero.totalLv()}),
                ElementsAre(2, 35, 235));
}

TEST_F(Heroes, AreKnownByTheIdOfTheirCalling) {
    struct Case {
        int64_t id;
        bool female;
        int form;
    };
    for (const Case& each : {Case{10000000, true, 0}, Case{10100000, false, 0},
                             Case{11100001, false, 2}, Case{15000000, true, 1}}) {
        EXPECT_EQ(isFemale(each.id), each.female) << each.id;
        EXPECT_EQ(getChangeJob(each.id), each.form) << each.id;
    }
    EXPECT_EQ(getChangeJob(CAT), 0);
}

TEST_F(Heroes, KeepASecondCopyOfWhatDecidesAFight) {
    BattleData fighter(50, {{11, 900}, {16, 100}});
    fighter.setatt(11, 250);
    fighter.setatt(12, 1);
    fighter.setatt(16, 1);
    EXPECT_EQ(fighter.getatt(11), 250);
    EXPECT_FALSE(fighter.getatt(12));
    EXPECT_FALSE(fighter.getatt(16));
}

TEST_F(Heroes, KeepALevelUpForTheNextResultScreen) {
    user.leader.levelUp(8, 3, LeaderData::LevelUp{7, 8});
    // No LevelUp comes with this one, so the level moves to 9 while the kept record still says 8.
    // clearLevelUpData hands that over once and is empty afterwards.
    user.leader.levelUp(9, 0);
    const auto shown = user.leader.clearLevelUpData();
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->curLv, 8);
    EXPECT_FALSE(user.leader.clearLevelUpData());
    EXPECT_EQ(user.leader.level, 9);
}

TEST_F(Heroes, GoByTheirNamesAndTheLeaderByTheNickname) {
    tables.put<StringRow>({{7, "Ember"}});
    CharacterRow cat = character(CAT, 2);
    cat.NAME_ID = 7;
    // OWL has a row without a NAME_ID and FOX isn't in this list; both get the fallback name.
    tables.put<CharacterRow>({cat, character(OWL, 3)});
    user.role.nickname = "Mabel";
    EXPECT_EQ(getRoleName(user.leader.id), "Mabel");
    EXPECT_EQ(getRoleName(CAT), "Ember");
    EXPECT_EQ(getRoleName(OWL), "no name") << "without a text";
    EXPECT_EQ(getRoleName(FOX), "no name");
}

TEST_F(Heroes, AreFoundByIdAndTheLeaderStandsAmongThem) {
    user.pets.addPet(pet(CAT, 10));
    user.pets.addPet(pet(OWL, 20));
    // A known id updates its entry in place, so the list keeps two pets and CAT stays first.
    user.pets.addPet(pet(CAT, 30));
    ASSERT_EQ(user.pets.list.size(), 2u);
    EXPECT_EQ(user.pets.list[0].power, 30);

    // Addresses are compared, so LEADER and HERO must both lead to the leader object itself and
    // not to a copy.
    EXPECT_EQ(user.pets.getPet(LEADER), &user.leader);
    EXPECT_EQ(user.pets.getPet(HERO), &user.leader);
    EXPECT_EQ(user.pets.getPet(OWL)->power, 20);
    EXPECT_FALSE(user.pets.getPet(FOX));
    // This lookup leaves the leader out, unlike getPet, and syncPet turns down a pet that isn't
    // owned.
    EXPECT_FALSE(user.pets.getPetDataById(HERO));
    EXPECT_FALSE(user.pets.syncPet(pet(FOX)));

    // Called on the leader, but the id decides whose fates change: OWL gets them and the leader's
    // stay empty.
    user.leader.syncFate(OWL, {.fates = {{56010001, true}}});
    EXPECT_EQ(user.pets.getPet(OWL)->fate_list.fates.size(), 1u);
    EXPECT_THAT(user.leader.fate_list.fates, IsEmpty());
}

TEST_F(Heroes, HaveTheirEquipmentReplacedWhereverItIsWorn) {
    user.pets.addPet(pet(CAT));
    user.pets.getPet(CAT)->equip_list[Seat::HEAD] = EquipRecord{.guid = 1, .id = HAT, .cards = {9}};
    user.leader.equip_list[Seat::HEAD] = EquipRecord{.guid = 2, .id = HAT, .cards = {8}};

    const int &onPet = heard(GROW_PET_EQUIP_SYNCED), &onLeader = heard(GROW_LEADER_EQUIP_SYNCED);
    // Both pieces share the id HAT, so the guid decides which one is replaced and which event is
    // sent. The new record carries its cards too, which the lookups by card rely on.
    EXPECT_TRUE(user.pets.syncEquipOn({.guid = 1, .id = HAT, .level = 4, .cards = {9}}));
    EXPECT_TRUE(user.pets.syncEquipOn({.guid = 2, .id = HAT, .level = 5, .cards = {8}}));
    EXPECT_FALSE(user.pets.syncEquipOn({.guid = 3, .id = HAT}));
    EXPECT_THAT((std::vector{onPet, onLeader}), ElementsAre(1, 1));
    EXPECT_EQ(user.pets.getEquipOn(CAT, HAT)->level, 4);
    EXPECT_EQ(user.pets.getEquipOn(LEADER, HAT)->level, 5);

    EXPECT_EQ(user.pets.findEquipByCard(9).wearer->id, CAT);
    EXPECT_EQ(user.pets.findEquipByCard(8).wearer->id, HERO);
    EXPECT_FALSE(user.pets.findEquipByCard(7));
    // A wearer of 0 means whoever has it on.
    EXPECT_TRUE(user.pets.findEquipOnById(0, HAT));
    EXPECT_FALSE(user.pets.findEquipOnById(OWL, HAT));
}

TEST_F(Heroes, StandInTheOrderThatAScreenAsksFor) {
    user.pets.addPet(pet(CAT, 5));
    user.pets.addPet(pet(OWL, 9));
    const std::vector<int64_t> all{CAT, OWL, FOX, BAT};
    using Order = PetListData::Order;

    // No formation is set, so power decides, 9 before 5; pets that aren't owned are left out.
    EXPECT_THAT(user.pets.sort(all, Order::FORMATION).pets, ElementsAre(OWL, CAT));
    user.formation.pve.role_list = {0, LEADER, CAT};
    // CAT stands in the formation and so goes before the stronger OWL; the 0 and LEADER add no
    // pets.
    EXPECT_THAT(user.pets.sort(all, Order::FORMATION).pets, ElementsAre(CAT, OWL));
    EXPECT_THAT(user.pets.sort(all, Order::STAR).pets, ElementsAre(FOX, OWL, CAT, BAT));

    auto collection = user.pets.sort(all, Order::COLLECTION);
    EXPECT_THAT(collection.pets, ElementsAre(CAT, OWL, FOX, BAT));
    EXPECT_EQ(collection.have, 2);

    // 30 fragments match the PIECE of BAT's row, so BAT moves to the front and counts in have,
    // which goes from 2 to 3.
    user.items.addItem({.id = petFragment(BAT), .num = 30});
    collection = user.pets.sort(all, Order::COLLECTION);
    EXPECT_THAT(collection.pets, ElementsAre(BAT, CAT, OWL, FOX));
    EXPECT_EQ(collection.have, 3);

    EXPECT_THAT(user.pets.getPetListByType(Job::GENERAL), ElementsAre(CAT, OWL, FOX, BAT));
    EXPECT_THAT(user.pets.getPetListByType(Job::MAGE), IsEmpty());
}

TEST_F(Heroes, SeeWhichOfTheirBondsAreThere) {
    bonds({{56010001, {CAT, OWL}}, {56010002, {HERO, OWL}}, {56020001, {}}, {56030001, {HAT}}});
    user.pets.addPet(pet(CAT));
    user.pets.getPet(CAT)->equip_list[Seat::HEAD] = EquipRecord{.guid = 1, .id = HAT};

    const auto states = user.pets.getRelationshipState(CAT);
    // CAT names three bonds, but the one without members is dropped. In the first the leader is
    // there and OWL is missing; the second asks for the hat that CAT wears.
    ASSERT_EQ(states.size(), 2u);
    EXPECT_THAT(states[0].state, ElementsAre(true, false));
    EXPECT_THAT(states[1].state, ElementsAre(true));
    EXPECT_THAT(user.pets.getRelationshipState(BAT), IsEmpty());

    // OWL's own row names no bonds, so the answer comes from the bonds that have OWL as a member;
    // owning it completes those of HERO and CAT.
    EXPECT_FALSE(user.pets.checkActiveRelationship(OWL));
    user.pets.addPet(pet(OWL));
    EXPECT_TRUE(user.pets.checkActiveRelationship(OWL));
}
