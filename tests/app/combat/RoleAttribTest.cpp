/*
 * Checks calc_role_attrib, which turns a character's config row, its saved record and the owner's
 * account into attributes, power and the lists of equipment and skills. The tests change the
 * fixture's conf, role, account or tables and then recalculate everything from them. The fixture
 * starts from round amounts and few table rows, so an expected number can be worked out by hand as
 * a base plus contributions. Changes pile up within a test: a later expectation includes whatever
 * earlier lines set and did not overwrite.
 */
#include <gmock/gmock.h>

#include "app/combat/CombatError.h"
#include "app/combat/attributes/Power.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/config/Const.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Destiny_Ratio.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/guild/Gh_Equip.h"
#include "app/config/guild/ghupgrade.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/config/heroes/growth/Nature.h"
#include "app/config/heroes/growth/Quality.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/config/heroes/growth/Wakeup.h"
#include "app/config/social/Marriage_Zhufu.h"

using namespace game;
using namespace game::combat;
using testing::ElementsAre;
using A = Attrib;

namespace {

enum : int64_t { HERO = 11010001, PET = 10050001, SWORD = 17, RELIC = 18, CARD = 180, GONE = 404 };
enum : int64_t { COMBO = 25, GREAT_COMBO = 29, PASSIVE = 23, LENT = 24, WAKING = 26 };

/// A warrior with 1000 attack, 10000 life and 100 of both defences, and nothing else.
class RoleAttribTest : public testing::Test {
protected:
    // The raw numbers have different scales. Sum_Attri and Qiang_Grow are in hundredths (10000 is
    // 100 attack), Attri_Ratio is in percent, and the ratio of 2500 is a quarter. CARD_LVL is
    // indexed by the card's level, so a card of level 1 multiplies by 1.5 and one of level 2 by 2.
    RoleAttribTest() {
        tables.put<Const>({{.REINCARNAT_NATURE = {{13, {{A::MAXHP, 1}}}, {18, {{A::MAXHP, 777}}}},
                            .CARD_LVL = {1, 1.5, 2}}});
        tables.put<EquipRow>(
            {{.ID = SWORD, .Quality = 4, .Hole = 1},
             {.ID = RELIC,
              .Destiny_Skill = {
                  {GREAT_COMBO, "combo"}, {LENT, "", true}, {WAKING, "", true, {5, 10, 20}}}}});
        // The sword has a row for star 2 only and the relic one for star 0 only. A sword worn
        // without stars therefore fails, which the test of errors relies on, while a relic without
        // stars gets past this lookup.
        tables.put<Equip_GrowRow>({{.ID = Equip_GrowRow::keyOf(SWORD, 2),
                                    .AttriType = {A::PHYATT, A::STR, A::MAGATT},
                                    .Sum_Attri = {10000, 500, 7000},
                                    .Qiang_Grow = {1000, 0, 0},
                                    .Attri_Ratio = {200, 100}},
                                   {.ID = Equip_GrowRow::keyOf(RELIC, 0)}});
        tables.put<Destiny_GrowRow>(
            {{.Index = RELIC * 1000 + 11, .AttriType = {A::VIT}, .Grow = {20}}});
        tables.put<Destiny_RatioRow>({{12, 2500}});
        tables.put<CardRow>({{.ID = CARD, .Grade = 7, .Attri_Para = {{A::PHYDEF, 10}}}});
        // An ordinary talent gives its base plus the growth for each level after the first: talent
        // 1 at level 4 gives 2 + 3 × 1 = 5 strength. Talents 4 and 5 are shares in thousandths and
        // are meant for Star_Talent.
        tables.put<TalentRow>({{.Talent_ID = 1, .Base_Effect = {A::STR, 2}, .Grow_Effect = 1},
                               {.Talent_ID = 2, .Base_Effect = {A::ATTRIB_SKILL_CD, 50}},
                               {.Talent_ID = 3, .Base_Effect = {31000001, 1}},
                               {.Talent_ID = 4, .Base_Effect = {110, 100}, .Grow_Effect = 50},
                               {.Talent_ID = 5, .Base_Effect = {105, 100}, .Grow_Effect = 100}});
        tables.put<SkillRow>({{.Skill_ID = LENT}, {.Skill_ID = WAKING}});
    }

    // The row is written under role.id at each call, so a test may change conf or role.id at any
    // point and the next calculation sees it. A put replaces the whole table, so no row of an
    // earlier id stays behind.
    RoleAttrib calculate() {
        conf.ID = role.id;
        tables.put<CharacterRow>({conf});
        return calc_role_attrib(tables, role, account);
    }
    // Looks at attrib_list_show, the amounts before any cap for battle; attrib_list can be lower.
    // The tolerance is there for sums of fractions such as 12 × 1.3.
    void expectShown(std::vector<AttrAmount> amounts, const char* when = "") {
        const AttrList shown = calculate().attrib_list_show;
        for (const auto& [id, value] : amounts)
            EXPECT_NEAR(shown[id], value, 1e-9) << "attribute " << id << " " << when;
    }
    // Catches CombatError alone, so another kind of exception still fails the test. The word
    // "none" makes a missing failure readable in the comparison.
    std::string error() {
        try {
            calculate();
        } catch (const CombatError& error) {
            return error.what();
        }
        return "none";
    }
    // Whatever sat in the seat is replaced. The reference stays usable for later changes, as with
    // the relic's bless_level, until that seat is filled again or emptied.
    EquipRecord& wear(EquipRecord equip, Seat seat = Seat::WEAPON) {
        return role.equip_list[seat].emplace(std::move(equip));
    }
    /// The character's first passive skill, with these buffs.
    void learnPassive(int level, std::vector<BuffRow> buffs, int trigger = SkillExt::ALWAYS) {
        // The first buff goes into Buff_ID and the others into Buff_ID2, so both lists get read
        // when there are several. This loop has to run before buffs is moved into the tables. The
        // role's skill_list is overwritten, not extended.
        SkillRow skill{.Skill_ID = PASSIVE, .Ext_Type = {trigger}};
        for (const BuffRow& buff : buffs)
            (skill.Buff_ID.empty() ? skill.Buff_ID : skill.Buff_ID2).push_back({buff.Buff_ID});
        tables.put<SkillRow>({skill});
        tables.put(std::move(buffs));
        conf.Passive_Skill_2 = {{PASSIVE}};
        role.skill_list = {{PASSIVE, level}};
    }

    Tables tables;
    // Second_AD_Base is in ten-thousandths: 1e8 is 10000 life, 1e7 is 1000 attack and 1e6 is 100
    // defence. Qualifications 18 picks the 777 life in REINCARNAT_NATURE and the matching Wakeup
    // rows.
    CharacterRow conf{.AI_Type = AiType::LEADER,
                      .Job_Type = Job::WARRIOR,
                      .Second_AD_Base = {1e8, 1e7, 0, 1e6, 1e6},
                      .Qualifications = 18};
    CharacterRecord role{.id = HERO, .level = 1, .star = 1, .evolve = 1};
    Account account;
};

TEST_F(RoleAttribTest, ANewcomerHasWhatItsRowGives) {
    // Also in ten-thousandths. A warrior gets 20 attack from each point of strength, 11.25 × 20 =
    // 225, and each point of vitality gives 400 life, 29.25 × 400 = 11700.
    conf.Nature_Base = {112500, 60000, 292500, 64000, 71300, 67500};
    conf.Second_AD_Base = {0, 0, 0, 3000000, 1000000};
    conf.SP = {1, 2, 3};
    conf.Att_Dis = 70, conf.Att_SP = 1160, conf.Move_SP = 300;
    conf.K_Base = {4, 0, 0, 0, 0, 0, 0, 0, 5, 6};
    expectShown(
        {{A::STR, 11.25},   {A::VIT, 29.25},      {A::INT, 6.4},        {A::PHYATT, 225},
         {A::MAGATT, 0},    {A::MAXHP, 11700},    {A::PHYDEF, 300},     {A::MAGDEF, 100},
         {A::PHYCRI, 6.75}, {A::MAGCRI, 0},       {A::SP, 1},           {A::SP_RECOVER, 2},
         {A::SP_INIT, 3},   {A::ATTRANGE, 70},    {A::ATTSPEED, 1160},  {A::MOVESPEED, 300},
         {A::NATURAL, 18},  {A::ANTI_TIAOXIN, 4}, {A::ANTI_SHIMING, 5}, {A::ANTI_MOVE_SP, 6}});
    // The job decides which amount feeds the attack. A thief uses the second, 6 × 20 = 120. An
    // archer uses the fifth, 7.13 × 20 = 142.6, which is cut to 142.
    conf.Job_Type = Job::THIEF;
    expectShown({{A::PHYATT, 120}});
    conf.Job_Type = Job::ARCHER;
    expectShown({{A::PHYATT, 142}});
    // A magical attack moves both attack and critical hits to the magic side and leaves zero on
    // the physical one. The attack now comes from intelligence: 6.4 × 20 = 128.
    conf.Att_Type = AttackKind::MAGICAL_FREE;
    expectShown({{A::PHYATT, 0}, {A::PHYCRI, 0}, {A::MAGATT, 128}, {A::MAGCRI, 6.75}});
}

TEST_F(RoleAttribTest, StarsMultiplyWhatLevelsGive) {
    // Per level this gives 1 agility and 100 defence, and every third level 10 agility more. Level
    // 3 thus has 2 × 1 + 10 = 12 agility.
    conf.Nature_Grow[1] = 10000;
    conf.Additional_Grow[1] = 100000;
    conf.Second_AD_Grow[3] = 1000000;
    // The percentages of the stars after the first add up before they multiply: star 3 gives 12 ×
    // 1.30 = 15.6 and star 7 gives 12 × 2.00 = 24. The base of 100 defence isn't multiplied, so
    // star 3 has 100 + 200 × 1.3 = 360. Stars outside 1 to 7 count as the nearest end. The rebirth
    // of 2 acts like two more levels: at 102 that is 101 + 34 × 10 = 441 agility. The 50 of a
    // second rebirth changes nothing here.
    conf.Star_Rise = {15, 15, 15, 15, 20, 20};
    const struct {
        int level, star;
        std::vector<int> rebirths;
        double agility, defence;
    } cases[] = {
        {2, 1, {}, 1, 200},        {3, 1, {}, 12, 300},           {3, 3, {}, 15.6, 360},
        {3, 7, {}, 24, 500},       {3, 99, {}, 24, 500},          {3, -5, {}, 12, 300},
        {100, 1, {2}, 441, 10200}, {100, 1, {2, 50}, 441, 10200},
    };
    for (const auto& one : cases) {
        role.level = one.level, role.star = one.star, role.reincarnat_lev = one.rebirths;
        SCOPED_TRACE(testing::Message() << "level " << one.level << " star " << one.star);
        expectShown({{A::AGI, one.agility}, {A::PHYDEF, one.defence}});
    }
}

TEST_F(RoleAttribTest, PercentagesOfBondsAndArtifactsAreOfQualityAndLevelsAlone) {
    // Evolve 3 takes the first two steps and leaves the one of nines. Life and attack each gain
    // 1000 and magic defence 1 + 2 = 3. The -5 takes nothing from physical defence.
    tables.put<QualityRow>(
        {{0, {{{500, 400, 0, -5, 1}}, {{500, 600, 0, 0, 2}}, {{9, 9, 9, 9, 9}}}}});
    role.evolve = 3;
    expectShown({{A::MAXHP, 11000}, {A::PHYATT, 2000}, {A::PHYDEF, 100}, {A::MAGDEF, 103}});

    role.fate_list.attr_bonus = {.value = {{A::PHYATT, 7}, {A::STR, 50}},
                                 .perct = {{A::PHYATT, 10}, {A::MAXHP, -50}}};
    account.attr_bonus = {.value = {{A::PHYATT, 30}}, .perct = {{A::PHYATT, 5}}};
    // Both percentages are taken of the 2000 attack and not of each other's result: 2000 + 7 + 30
    // + 15 % of 2000 = 2337. The negative share of life is passed over, and strength that comes
    // from a bond is shown but gives no attack.
    expectShown({{A::PHYATT, 2337}, {A::MAXHP, 11000}, {A::STR, 50}});

    tables.put<Gh_EquipRow>({{.ID = 81,
                              .Seat = 2,
                              .Avatar = {901, 902, 903},
                              .fendang = {0, 10, 20},
                              .Attri_Type = {A::PHYATT},
                              .AttriBase = {{15000, 100}},
                              .Qiang_Grow = {{1000, 2}}}});
    // At level 10 the share is 15000 + 10 × 1000 = 25000, a quarter of 2000 = 500, and the flat
    // part is 100 + 10 × 2 = 120.
    account.group.emplace().artifact_list = {{.guid = 5, .id = 81, .level = 10}};
    // A guid that the guild doesn't hold is skipped even when it is marked as shown. The other
    // artifact counts towards attack but stays out of the equips list until is_show is set. Level
    // 10 then reaches the second step of fendang and so the second avatar, 902.
    role.equip_artifact_list = {{.guid = GONE, .is_show = true}, {.guid = 5}};
    expectShown({{A::PHYATT, 2337 + 500 + 120}});
    EXPECT_EQ(calculate().equips[9], 0);
    role.equip_artifact_list[1].is_show = true;
    EXPECT_THAT(calculate().equips, ElementsAre(0, 0, 0, 0, 0, 0, 0, 0, 0, 902, 0));
}

TEST_F(RoleAttribTest, EquipmentAndBlessingGiveMoreWithEachStar) {
    wear({.id = SWORD, .level = 5, .star = 2});          // (100 + 5 × 10) × 200 %, and 5 strength
    wear({.id = RELIC, .bless_level = 12}, Seat::RING);  // 5 vitality
    // Attack is 1000 + 300 from the sword + 5 strength × 20 = 1400. The blessing gives 20 × 2500 /
    // 10000 = 5 vitality, hence 5 × 400 = 2000 life.
    expectShown({{A::PHYATT, 1400}, {A::MAGATT, 0}, {A::MAXHP, 12000}});
    EXPECT_THAT(calculate().equips, ElementsAre(0, 0, 0, 0, SWORD, 0, 0, RELIC, 0, 0, 0));

    // A star talent starts at the star of its column and grows by one level per star from there,
    // its first level included. Talent 4 gives 100 + 50 = 150 thousandths at one star and 300 at
    // four, of the 400 attack that the sword brings with its strength. Talent 5 opens at star 3,
    // so at star 4 it is at 100 + 2 × 100 = 300 thousandths of the 2000 life from the blessing.
    conf.Star_Talent = {{4}, {}, {5}};
    expectShown({{A::PHYATT, 1400 + 60}, {A::MAXHP, 12000}}, "at one star");
    role.star = 4;
    expectShown({{A::PHYATT, 1400 + 120}, {A::MAXHP, 12000 + 600}}, "at four");
}

TEST_F(RoleAttribTest, CardsGrowByTheirLevelAndAFullOutfitIsMastered) {
    // The amounts are powers of ten, so the sum of HIT tells which rows were applied: 111 is the
    // first three.
    tables.put<Equip_MasterRow>({{.ID = 820040002, .Add_Attri = {{A::HIT, 1}}},
                                 {.ID = 820200001, .Add_Attri = {{A::HIT, 10}}},
                                 {.ID = 820210504, .Add_Attri = {{A::HIT, 100}}},
                                 {.ID = 820210704, .Add_Attri = {{A::HIT, 1000}}}});
    for (int seat = 1; seat <= 8; ++seat) {
        wear({.id = SWORD, .star = 2, .cards = {seat}}, Seat(seat));
        account.card_list.push_back({.guid = seat, .id = CARD, .level = seat == 1 ? 1 : 2});
    }
    expectShown({{A::PHYDEF, 100 + 15 + 7 * 20}, {A::HIT, 111}});
    EXPECT_THAT(calculate().equip_suit, ElementsAre(820040002, 820200001, 820210504));

    // Cards are counted per seat, so cards that also sit elsewhere count again: 4 + 7 = 11. That
    // reaches the next row of the third kind.
    role.equip_list[Seat::HEAD]->cards = {1, 2, 3, 4};
    EXPECT_EQ(calculate().equip_suit[2], 820210704) << "eleven cards";
    // One seat without a card ends the second bonus, while the first needs only the equipment
    // itself. The third goes by the number of cards, and seven still earn the same row as eight.
    role.equip_list[Seat::HEAD]->cards = {};
    EXPECT_THAT(calculate().equip_suit, ElementsAre(820040002, 0, 820210504));
    role.equip_list[Seat::HEAD].reset();
    EXPECT_THAT(calculate().equip_suit, ElementsAre(0, 0, 820210504));
}

TEST_F(RoleAttribTest, DestinyEquipmentChangesTheComboAndLendsPassiveSkills) {
    conf.Combo_Skill = {COMBO};
    role.skill_list = {{7, 2}, {COMBO, 9}};
    EquipRecord& relic = wear({.id = RELIC});
    // The relic swaps the combo for the greater one and keeps its level 9. Waking is absent
    // because a bless level of 0 reaches none of its steps 5, 10 and 20.
    EXPECT_THAT(calculate().cur_skill_list,
                ElementsAre(Learned{7, 2}, Learned{GREAT_COMBO, 9}, Learned{LENT, 2001}));

    relic.bless_level = 12;
    tables.put<SkillRow>(
        {{.Skill_ID = LENT, .Buff_ID = {{1}}}, {.Skill_ID = WAKING, .Buff_ID = {{1}}}});
    tables.put<BuffRow>({{.Buff_ID = 1, .Value_Eff = {{A::HIT, {5}}}, .Grow_Para = {1}}});
    // Level 12 has passed the steps 5 and 10, so the skill stands at 2, and 1000 is added to mark
    // it as lent.
    EXPECT_EQ(calculate().cur_skill_list.back(), (Learned{WAKING, 1002}));
    // The mark of 1000 comes off before a buff grows. LENT counts as level 1001 and gives 5 + 1000
    // = 1005, WAKING as level 2 and gives 5 + 1 = 6.
    expectShown({{A::HIT, 1005 + 6}});
}

TEST_F(RoleAttribTest, TalentsAwakeningAndHeirloomsAddTheirAmounts) {
    role.talent_list = {{1, 4}, {2, 1}, {3, 1}};
    expectShown({{A::STR, 5}, {A::PHYATT, 1100}, {A::ATTRIB_SKILL_CD, 0}});

    tables.put<WakeupRow>(
        {{.ID = 1, .Job = Job::MAGE, .Qualifications = 18, .Type = 2, .Para = {{A::DODGE, 9}}},
         {.ID = 2, .Job = Job::WARRIOR, .Qualifications = 18, .Type = 2, .Para = {{A::STR, 2}}},
         {.ID = 3, .Job = Job::WARRIOR, .Qualifications = 18, .Type = 3, .Para = {{A::STR, 9}}}});
    // The row of type 2 is multiplied by the level 3: 5 + 3 × 2 = 11 strength. Attack stays at
    // 1100, so this strength is added after strength has been turned into attack. The row for
    // mages is left out, and a level of -1 takes nothing away.
    role.awakedata = {.lijx_lv = 4, .jingjx_lv = 3, .libz_lv = -1};
    expectShown({{A::STR, 11}, {A::PHYATT, 1100}, {A::DODGE, 0}});

    tables.put<InheritRow>({{.ID = 1, .Type = {A::MAXHP, A::PHYATT, A::HIT, A::HIT, A::HIT}}});
    // Only as many types are used as there are values, so the three entries of HIT stay without
    // effect.
    account.inherit_list = {{.id = 1, .value = {50, 3}}};
    expectShown({{A::MAXHP, 10050}, {A::PHYATT, 1103}, {A::HIT, 0}});
}

TEST_F(RoleAttribTest, PassiveSkillsTakeTheirSharesOfWhatStoodBeforeThemAll) {
    // The shares below are taken of these 1000 and the character's own 1000. The guild's 5000 is
    // in the total of 7000 but not in what the shares are taken of.
    account.attr_bonus.value = {{A::PHYATT, 1000}};
    tables.put<ghupgradeRow>({{.ID = 1, .Jianshi_upgrade_Para = {A::PHYATT, 5000}}});
    account.group.emplace().jianshi_ug.level = 1;
    const std::vector<BuffRow> buffs{
        {.Buff_ID = 1, .Value_Eff = {{A::PHYATT, {10, 100}}}, .Grow_Para = {1, 50}},
        {.Buff_ID = 2, .Value_Eff = {{A::PHYATT, {0, 100}}, {A::ATTRIB_SKILL_CD, {30}}}},
        {.Buff_ID = 3, .Value_Eff = {{1000 + A::PHYATT, {0, 30}}, {A::MAXHP, {-5, -500}}}},
        {.Buff_ID = 4, .Buff_Type = BuffType::BUNDLE, .Value_Eff = {{.member = 31000001}}}};
    // At level 3 the first buff gives 10 + 2 × 1 = 12 and 100 + 2 × 50 = 200 thousandths of 2000 =
    // 400. The second gives 100 thousandths of the same 2000 = 200, so the order of buffs doesn't
    // matter. An attribute plus 1000 uses a smaller base, 30 thousandths of 1000 = 30. Negative
    // amounts are dropped.
    learnPassive(3, buffs);
    expectShown(
        {{A::PHYATT, 7000 + 12 + 400 + 200 + 30}, {A::MAXHP, 10000}, {A::ATTRIB_SKILL_CD, 30}});

    // A learned skill counts here only when it heads its column, but a rebirth column accepts it
    // in second place too.
    conf.Passive_Skill_2 = {{7}, {PASSIVE}};
    expectShown({{A::PHYATT, 7000}}, "second in its column");
    conf.Reincarnat_Skill_4 = conf.Passive_Skill_2;
    expectShown({{A::PHYATT, 7642}}, "a skill of rebirth");
    learnPassive(3, buffs, SkillExt::HITS);
    expectShown({{A::PHYATT, 7000}}, "set off in battle");
}

TEST_F(RoleAttribTest, EachJobHasItsTrainingInTheGuild) {
    // The tens stand for the job and the units for the level, so a mix-up of column and level
    // would give a wrong number. Job 3 at level 3 must get 33.
    std::vector<ghupgradeRow> levels;
    for (int level = 1; level <= 5; ++level)
        levels.push_back({.ID = level,
                          .Jianshi_upgrade_Para = {A::VIT, 10. + level},
                          .Mofashi_upgrade_Para = {A::VIT, 20. + level},
                          .Daozei_upgrade_Para = {A::VIT, 30. + level},
                          .Fushi_upgrade_Para = {A::VIT, 40. + level},
                          .Gongjianshou_upgrade_Para = {A::VIT, 50. + level}});
    tables.put(std::move(levels));
    account.group = {.jianshi_ug = {1},
                     .mofashi_ug = {2},
                     .daozei_ug = {3},
                     .fushi_ug = {4},
                     .gongjianshou_ug = {5}};
    for (int job = 0; job <= 5; ++job) {
        conf.Job_Type = Job(job);
        // Job 0 gets the same training as job 5, 55. This vitality is turned into life as well,
        // 400 for each point.
        const double vitality = job ? job * 11 : 55;
        expectShown({{A::VIT, vitality}, {A::MAXHP, 10000 + 400 * vitality}});
    }
}

TEST_F(RoleAttribTest, PrayersAreForLeadersAndTheGainOfRebirthForPets) {
    tables.put<Marriage_ZhufuRow>({{.Times = 1, .HP = 100, .Patk = 10, .Pdef = 2, .Mdef = 3}});
    // The row for one prayer is multiplied by the number of prayers: 4 × 100 = 400 life.
    account.total_pray_time = 4;
    role.level = 95, role.reincarnat_lev = {10};
    expectShown({{A::MAXHP, 10400}, {A::PHYATT, 1040}, {A::PHYDEF, 108}, {A::MAGDEF, 112}});
    // A pet gets nothing from prayers, but its rebirth of 10 brings the 777 life of its
    // qualification; the leader above had the same rebirth without that gain. A rebirth of 5 is
    // not enough.
    role.id = PET, conf.AI_Type = AiType::FIGHTER;
    expectShown({{A::MAXHP, 10777}, {A::PHYATT, 1000}});
    role.reincarnat_lev = {5};
    expectShown({{A::MAXHP, 10000}});
}

TEST_F(RoleAttribTest, FightsWithCappedDefencesAndPointsButShowsAndCountsThemWhole) {
    // Points are weighed by the step they fall in. Of 10 dodge the first four count 0.25 and the
    // next six 1/6, which makes 1 + 1 = 2. ANTI_KONGJU isn't weighed.
    tables.put<NatureRow>({{1, 1, 0.25}, {2, 5, 1 / 6.0}, {3, 11, 0}});
    // With the 100 of its own the defence is 160000.9, shown as 160000. In battle it is 152500,
    // which is 150000 and a quarter of the rest. The other defence stays below 150000 and is kept
    // whole.
    account.attr_bonus.value = {{A::PHYDEF, 159900.9},
                                {A::MAGDEF, 149899},
                                {A::DODGE, 10},
                                {A::ANTI_MOVE_SP, 4},
                                {A::ANTI_KONGJU, 4}};
    const RoleAttrib result = calculate();
    const auto both = [&](int id) {
        return std::pair(result.attrib_list_show[id], result.attrib_list[id]);
    };
    EXPECT_EQ(both(A::PHYDEF), std::pair(160000., 152500.));
    EXPECT_EQ(both(A::MAGDEF), std::pair(149999., 149999.));
    EXPECT_EQ(both(A::DODGE), std::pair(10., 2.));
    EXPECT_EQ(both(A::ANTI_MOVE_SP), std::pair(4., 1.));
    EXPECT_EQ(both(A::ANTI_KONGJU), std::pair(4., 4.));
    // √(1000 × 10000 × 10000 / 3.5 / (85/245 + 85/234.999) / 2390 / 2.5 / 0.99) = 2610.75
    EXPECT_EQ(result.power, 2610);

    // The product of attack and life still fits a double, but its root is far beyond what an
    // integer can hold, so the conversion has to cope with that.
    account.attr_bonus.value = {{A::PHYATT, 1e150}, {A::MAXHP, 1e150}};
    EXPECT_GT(calculate().power, 0) << "whatever a server sends";
}

TEST_F(RoleAttribTest, NamesWhatIsMissingOrWrong) {
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { role.evolve = 2; }, "all_config.Quality not found, qid:0"},
        {[&] { tables.put<QualityRow>({{}}), role.evolve = 2; }, "Quality 0 has no step 1"},
        {[&] { wear({.id = GONE}); }, "Equip 404 not find"},
        {[&] { wear({.id = SWORD}); }, "EquipGrow 2000000001700 not find"},
        {[&] { wear({.id = RELIC, .cards = {8}}); }, "role 11010001 card 8 not find"},
        {[&] {
             wear({.id = RELIC, .cards = {8}}), account.card_list = {{8, GONE}};
         },
         "card 404 config not find"},
        {[&] { role.equip_artifact_list = {{5}}; }, "not find group artifact_list"},
        {[&] {
             role.equip_artifact_list = {{5}}, account.group = {.artifact_list = {{5, GONE}}};
         },
         "Gh_Equip 404 not find"},
        {[&] { conf.Star_Talent = {{1}}; }, "11010001 start_talent error 1 1 105"},
        {[&] { learnPassive(1, {{.Buff_ID = 3}}), tables.put<BuffRow>({}); },
         "buff_id 3 in skill 11010001 not find"},
        {[&] { learnPassive(1, {{.Buff_ID = 3, .Value_Eff = {{101}}}}); },
         "buff_id 3 Value_Eff.1.1 101 > ATTRIB_MAX"},
    };
    // Only these three are restored between cases; the tables keep what a case put into them. The
    // case without any Quality row therefore has to come before the one that adds an empty row.
    const auto before = std::tuple(conf, role, account);
    for (const auto& [spoil, text] : cases) {
        std::tie(conf, role, account) = before;
        spoil();
        EXPECT_EQ(error(), text);
    }
}

}  // namespace
