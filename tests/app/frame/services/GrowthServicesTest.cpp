/*
 * Checks the rules by which characters grow: skills, talents, quality steps, power and names. The
 * functions in skill and qua take little more than ids and read the rest from the player and the
 * tables, so each fixture fills these first. The first half works on a few rows written by hand,
 * whose numbers can be followed; the second half loads the shipped tables and demands that every
 * playable character, skill or talent keeps a general rule. There a failure points at the data as
 * often as at the code, so the messages carry the row's id or name.
 */
#include "app/combat/Veteran.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/config/Resources.h"
#include "app/config/battle/Monster.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/BondRules.h"
#include "app/config/heroes/Joblevel_task.h"
#include "app/config/heroes/Name.h"
#include "app/config/heroes/NameRules.h"
#include "app/config/table/TableFiles.h"
#include "app/model/Player.h"
#include "app/model/PlayerRules.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MarriageData.h"
#include "app/services/battle/Calculator.h"
#include "app/services/heroes/QualityManager.h"
#include "app/services/heroes/SkillManager.h"
#include "engine/files/Files.h"
#include "tests/app/NamedTexts.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// CAT can be owned as a pet, but in the skill tests has only a row and no record; OWL has no row
// in any table written here.
enum : int64_t { NOVICE = 10000000, WARRIOR = 11000001, CAT = 10050001, OWL = 10050002 };

class Skills : public Player {
protected:
    Skills() {
        // The warrior has one skill in each group, which makes the order of the groups visible in
        // a list: combo 1, skills 2 and 3, passive 4, and 5 for a rebirth.
        tables.put<CharacterRow>({{.ID = WARRIOR,
                                   .Skill_List = {{2}, {3}},
                                   .Combo_Skill = {1},
                                   .Passive_Skill_1 = {{4}},
                                   .Reincarnat_Skill_2 = {{5}}},
                                  {.ID = CAT, .Skill_List = {{2}}}});
        tables.put<SkillRow>(
            {{.Skill_ID = 1, .Skill_Name = 7, .Skill_Type = SkillType::COMBO, .Skill_Star = 105},
             {.Skill_ID = 2, .Buff_ID2 = {{22}, {27}, {11}, {22}}, .Skill_Star = 106},
             {.Skill_ID = 3, .Buff_ID2 = {{23}, {22}}, .Skill_Star = 112},
             {.Skill_ID = 4,
              .Upgrade_Dsr = {{{8, 9}}},
              .Dam_Type = {DamageKind::MAGICAL, 10, 100},
              .Dam_Grow = Amount{12.75, 250},
              .Star_Dam_Grow = {{3, 1000}},
              .Buff_ID2 = {{11}},
              .Skill_Star = 113}});
        // Skill 2 leaves fear twice, skill 3 weakness and then fear. 27 makes use of fear, and 11
        // only raises an attribute and is no mark.
        tables.put<BuffRow>({{.Buff_ID = 11, .Value_Eff = {{Attrib::HIT}}, .Grow_Para = {0.5, 5}},
                             {22, BuffType::FEAR},
                             {23, BuffType::WEAKNESS},
                             {27, BuffType::USES_FEAR}});
        putTexts(tables,
                 {{"common.skill_type_3", "Combo"},
                  {"common.skill_amount", "+%.2f"},
                  {"common.skill_percent", "+%.1f%%"}},
                 {{7, "Ember"}, {8, "Damage +{1}"}, {9, "Share +{1}"}});
        user.leader.id = WARRIOR;
        user.leader.level = 12;
        user.leader.star = 3;
        // At leader level 12, skill 1 at 11 can still rise and skill 2 at 12 can't. Skill 3 is
        // left out, so it isn't learned.
        user.leader.skill_list = {{1, 11}, {2, 12}};
    }
};

TEST_F(Skills, ADestinySkillLeadsTheListInPlaceOfTheCombo) {
    EXPECT_THAT(skill::getSkillList(WARRIOR), ElementsAre(1, 2, 3, 4));
    // Only the combo at the head of the list gives way; checkIsCombo goes on answering by the
    // character's row.
    user.leader.destiny = 9;
    EXPECT_THAT(skill::getSkillList(LEADER), ElementsAre(9, 2, 3, 4));
    EXPECT_TRUE(skill::checkIsCombo(WARRIOR, 1));
    EXPECT_FALSE(skill::checkIsCombo(WARRIOR, 9));
    EXPECT_THAT(skill::getSkillList(CAT), ElementsAre(2));
    EXPECT_EQ(skill::getNormalComboID(CAT), std::nullopt);
    EXPECT_THAT(skill::getSkillList(OWL), IsEmpty());
    // The rebirth skill is kept out of the usual list and has to be asked for separately.
    EXPECT_THAT(skill::getReincarnatSkillList(), ElementsAre(5));
}

TEST_F(Skills, OpenByStarsAndLevelsAndRiseUpToTheLeader) {
    EXPECT_THAT(skill::getOpenSkill(WARRIOR, 105), ElementsAre(2, 3));
    EXPECT_THAT(skill::getOpenSkill(WARRIOR, 100), IsEmpty());
    EXPECT_THAT(skill::getOpenSkill(CAT, 1), ElementsAre(2));
    EXPECT_THAT(skill::getOpenSkill(CAT, 101), IsEmpty()) << "not owned";
    // Without a record of CAT there is no learned skill to return, although her row names skill 2.
    EXPECT_EQ(skill::getSkill(2, CAT), nullptr);
    // Without an id the question is whether at least one skill can rise, and skill 1 is enough.
    EXPECT_TRUE(skill::checkLvlUp());
    EXPECT_FALSE(skill::checkLvlUp(2));
    EXPECT_FALSE(skill::checkLvlUp(3)) << "not learned";
    // Skill 5 is named by the warrior but has no row of its own, and that is an error, unlike a
    // skill not yet learned.
    EXPECT_THROW(skill::checkLvlUp(5), std::out_of_range);
}

TEST_F(Skills, SayWhatTheyAreAndWhatTheNextLevelAdds) {
    EXPECT_EQ(skill::getSkillCName(1), "Ember");
    // Skill 1 has no description, so its id is shown instead.
    EXPECT_EQ(skill::getSkillDes(1), "1");
    EXPECT_EQ(skill::getSkillTypeCName(1), "Combo");
    EXPECT_THROW(skill::getSkillCName(404), std::runtime_error);
    // The leader has star 3, for which Star_Dam_Grow lifts the 100 to 110. CAT isn't owned, has no
    // such star and keeps the 100.
    EXPECT_EQ(skill::getSkillAttri(4, WARRIOR).bp, 110);
    EXPECT_EQ(skill::getSkillAttri(4, CAT).bp, 100);
    // 12.75 is cut to 12 and 250 reads as 2.5%, both set into the skill's own sentences. The last
    // two come from buff 11 and the common patterns, and there 5 reads as 0.5%, so the two tables
    // use different scales.
    EXPECT_THAT(skill::getSkillAdd(4), ElementsAre("Damage +12", "Share +2.5%", "+0.50", "+0.5%"));
    EXPECT_THAT(skill::getSkillAdd(1), IsEmpty());
}

TEST_F(Skills, LeaveMarksAndExploitThem) {
    using enum BuffType;
    using enum skill::MarkKind;
    // One skill's marks keep their repeats, while the list for a whole character names each mark
    // once, in the order first met.
    EXPECT_THAT(skill::getSkillMark(2, INFLICTS), ElementsAre(FEAR, FEAR));
    EXPECT_THAT(skill::getSkillMarkAll(WARRIOR, INFLICTS), ElementsAre(FEAR, WEAKNESS));
    EXPECT_THAT(skill::getSkillMarkAll(WARRIOR, EXPLOITS), ElementsAre(USES_FEAR));
    // A mark and what exploits it share a picture: USES_WEAKNESS gives the 1 of weakness. STUN is
    // no mark and has none.
    for (const auto& [mark, image] : {std::pair{FEAR, 2}, {USES_WEAKNESS, 1}, {STUN, 0}})
        EXPECT_EQ(skill::getSkillMarkImage(mark), image);
}

using Talents = Player;

TEST_F(Talents, AreThoseOfTheCharactersRecord) {
    user.pets.list.add({.id = CAT, .level = 30, .evolve = 4, .talent_list = {{7, 3}}});
    EXPECT_EQ(getTalent(7, CAT)->level, 3);
    // The leader has a record without this talent, and OWL has no record at all; both give null.
    EXPECT_EQ(getTalent(7, LEADER), nullptr);
    EXPECT_EQ(getTalent(7, OWL), nullptr);
    const TalentPupil pupil = talentPupil(*getBaseData(CAT));
    EXPECT_EQ(std::tuple(pupil.character, pupil.level, pupil.evolve, pupil.levelOf(7)),
              std::tuple(CAT, 30, 4, 3));
}

using Qualities = Player;

TEST_F(Qualities, AreNamedAndColouredByTheirTier) {
    putTexts(tables, {{"common.quality_white", "White"},
                      {"common.quality_green", "Green"},
                      {"common.quality_blue", "Blue"},
                      {"common.quality_purple", "Purple"},
                      {"common.quality_orange", "Orange"},
                      {"common.quality_red", "Red"},
                      {"common.quality_gold", "Gold"}});
    // The tiers begin at steps 1, 2, 4, 7, 11, 16 and 21, and the number after the plus is the
    // distance from there: step 10 is purple, 10 - 7 = 3. Steps 0 and 32 lie outside, so they have
    // a colour but no name.
    const std::pair<int, const char*> cases[] = {
        {0, "#FFFFFF"},          {1, "#FFFFFFWhite"},  {3, "#65C410Green+1"},
        {4, "#2A76E1Blue"},      {6, "#2A76E1Blue+2"}, {10, "#9532E9Purple+3"},
        {15, "#DE5712Orange+4"}, {20, "#D62C23Red+4"}, {21, "#CEAF4CGold"},
        {31, "#CEAF4CGold+10"},  {32, "#CEAF4C"}};
    for (const auto& [step, text] : cases)
        EXPECT_EQ(qua::getColor(step) + qua::getCDes(step), text);
    EXPECT_EQ(qua::getCQua(32), "");
    EXPECT_EQ(qua::getColorRGB(16), (engine::Color{214, 44, 35}));
    // The closing mark sets the text back to white, so words that follow aren't coloured.
    EXPECT_EQ(qua::getCDesWithColor(1), "{{ffffff}}White{{ffffff}}");
    EXPECT_EQ(qua::getCDesWithColor(5), "{{2A76E1}}Blue+1{{ffffff}}");
}

TEST_F(Qualities, RiseWithLevelAndMaterialsUnlessATaskOrTheCapIsInTheWay) {
    constexpr int64_t GEM = 163000001;
    tables.put<CharacterRow>({{.ID = NOVICE, .Qualifications = 18},
                              {.ID = WARRIOR, .Job_Type = Job::WARRIOR, .Qualifications = 18},
                              {.ID = CAT, .Job_Type = Job::MAGE, .Qualifications = 18}});
    // The first row asks for nothing, unlike those added below. An id holds the 18 of
    // Qualifications and then the step, so 622218005 is what CAT needs at step 5.
    std::vector<EvolveRow> steps{{622218006}};
    for (const int64_t id : {621018002, 621018003, 621118003, 621118004, 622218005, 622218031})
        steps.push_back({id, {{ITEM_COIN_ID, 500}, {GEM, 2}}, EvolveCondition{10}});
    tables.put(std::move(steps));
    tables.put<Joblevel_taskRow>({{630010402, 1}});
    // CAT isn't owned yet: she counts as step 1 and can't rise.
    EXPECT_EQ(qua::getQua(CAT), 1);
    EXPECT_FALSE(qua::checkHasImprove(CAT));

    // The first case has exactly what is needed, and the next three lack one level, one coin and
    // one gem. At 6 the row is bare, at 7 there is none, and 31 is the last step although it has a
    // row. NOVICE at 3 and WARRIOR at 4 could pay but are held back, while WARRIOR at 3 isn't.
    const struct {
        int64_t id;
        int evolve, level, coins, gems;
        bool can;
    } cases[] = {{CAT, 5, 10, 500, 2, true},     {CAT, 5, 9, 500, 2, false},
                 {CAT, 5, 10, 499, 2, false},    {CAT, 5, 10, 500, 1, false},
                 {CAT, 6, 10, 500, 2, false},    {CAT, 7, 10, 500, 2, false},
                 {CAT, 31, 10, 500, 2, false},   {NOVICE, 2, 10, 500, 2, true},
                 {NOVICE, 3, 10, 500, 2, false}, {WARRIOR, 3, 10, 500, 2, true},
                 {WARRIOR, 4, 10, 500, 2, false}};
    for (const auto& one : cases) {
        const CharacterRecord record{.id = one.id, .level = one.level, .evolve = one.evolve};
        // Each case replaces the record of the one before. For the leader only the CharacterRecord
        // part is overwritten, and the rest of his data stays.
        if (one.id == CAT)
            user.pets.list.assign({record});
        else
            static_cast<CharacterRecord&>(user.leader) = record;
        user.role.zcoin = one.coins;
        user.items.list.assign({{GEM, one.gems}});
        EXPECT_EQ(qua::checkHasImprove(one.id), one.can) << "case " << &one - cases;
    }
}

/// With the tables, texts and icons that ship.
class ShippedGrowth : public Player {
protected:
    // The services find the calculator through ixo, so it must point at the fixture's own before
    // any power is asked for.
    ShippedGrowth() {
        useResources();
        tables = Tables(tableFiles(resourceFolders()));
        ixo.calculator = &calculator;
    }

    // Everyone who is shown, and the leaders, who count even without Show. The pointers lead into
    // tables and are good only while those stay unchanged.
    std::vector<const CharacterRow*> playable() const {
        std::vector<const CharacterRow*> rows;
        for (const CharacterRow& row : tables.all<CharacterRow>())
            if (row.Show || row.AI_Type == AiType::LEADER) rows.push_back(&row);
        return rows;
    }

    Calculator calculator;
};

TEST_F(ShippedGrowth, EverybodyHasAPowerFromTheFirstDayToTheLast) {
    for (const CharacterRow* row : playable()) {
        const Veteran veteran(tables, *row);
        const int64_t first = calculator.calculate({.id = row->ID, .level = 1, .star = 1}).power;
        EXPECT_GT(first, 0) << row->ID;
        // The veteran has to be more than ten times as strong as the beginner, which catches
        // growth that gets lost on the way.
        EXPECT_GT(calculator.calc_role_attrib(veteran.role, veteran.account).power, 10 * first);
    }
    for (const MonsterRow& row : tables.all<MonsterRow>())
        EXPECT_GT(calculator.mcalculate(row.ID).attrib_list[Attrib::MAXHP], 0) << row.ID;
}

TEST_F(ShippedGrowth, ThePlayersOwnGetWhatGuildHeirloomsCardsAndMarriageAdd) {
    // Any warrior leader will do. His account is copied piece by piece into the player's own
    // stores below, so that both ways of reckoning start from the same things.
    Veteran hero(tables, *tables.all<CharacterRow>().first([](const CharacterRow& row) {
        return row.AI_Type == AiType::LEADER && row.Job_Type == Job::WARRIOR;
    }));
    static_cast<CharacterRecord&>(user.leader) = hero.role;
    user.role.attr_bonus.total = hero.account.attr_bonus;
    user.role.group_data = *hero.account.group;
    user.role.inherit_list.inherit = hero.account.inherit_list;
    user.cards.list.assign(hero.account.card_list);
    user.marriage.data.total_pray_time = hero.account.total_pray_time;
    // Taken before the status is set, so that the marriage is all that separates it from the next
    // number.
    const int64_t single = getPow(LEADER);

    user.marriage.data.status = MarriageRecord::WED;
    // Reckoned from the veteran's account alone. getPow and the calculator, which gather the same
    // from the player's stores, must arrive at exactly this number; a store they forget would show
    // here.
    const int64_t married = combat::calc_role_attrib(tables, hero.role, hero.account).power;
    EXPECT_LT(single, married);
    EXPECT_EQ(getPow(LEADER), married);
    EXPECT_EQ(calculator.calc_role_attrib(user.leader, playerAccount()).power, married);
}

/// Whoever strikes with magic has no use for what strengthens a blow, nor the other way round.
TEST_F(ShippedGrowth, EverybodysWeaponsTalentsAndVowsDoSomethingForHim) {
    // Adds both kinds of attack, so one check serves those who strike with magic and those who
    // don't.
    const auto attackOf = [&](const CharacterRecord& hero) {
        const AttrList shown = calculator.calculate(hero).attrib_list_show;
        return shown[Attrib::PHYATT] + shown[Attrib::MAGATT];
    };
    for (const CharacterRow* row : playable()) {
        SCOPED_TRACE(row->CN_NAME);
        CharacterRecord hero{.id = row->ID, .level = 60, .star = 1};
        const double bare = attackOf(hero);
        // A weapon with Destiny_C is tried only on the character whose Destiny it is, and the
        // others on everybody who can wear them at level 60. Each takes the seat of the last, so
        // the gains don't add up and every weapon is measured against bare hands.
        for (const EquipRow* weapon : tables.all<EquipRow>().having<&EquipRow::Seat>(Seat::WEAPON))
            if (canWear(*weapon, row->Job_Type, hero.level) &&
                (!weapon->Destiny_C || weapon->ID == row->Destiny)) {
                hero.equip_list[Seat::WEAPON] = {.id = weapon->ID};
                EXPECT_GT(attackOf(hero), bare) << weapon->ID;
            }

        const Veteran veteran(tables, *row);
        const AttrList grown =
            calculator.calc_role_attrib(veteran.role, veteran.account).attrib_list_show;
        // A talent must raise something that is shown for this character. For a bond, below, one
        // useful attribute among its raises is enough.
        for (const Learned& talent : veteran.role.talent_list)
            EXPECT_GT(grown[int(tables.get<TalentRow>(talent.id).Base_Effect.target)], 0)
                << talent.id;
        for (const RelationshipRow* bond : bondsOf(tables, row->ID))
            EXPECT_TRUE(std::ranges::any_of(bond->Attribute_Raise, [&](const BondRaise& raise) {
                return grown[raise.attribute] > 0;
            })) << bond->ID;
        if (!row->Destiny) continue;
        // The vow is the second destiny skill of the weapon, and at makes the test fail by an
        // exception if it or its buff is absent.
        const int64_t vow = tables.get<EquipRow>(row->Destiny).Destiny_Skill.at(1).id;
        const auto& buff = tables.get<BuffRow>(tables.get<SkillRow>(vow).Buff_ID2.at(0).id);
        EXPECT_TRUE(std::ranges::any_of(buff.Value_Eff, [&](const BuffEffect& effect) {
            return grown[effect.kind] > 0;
        })) << vow;
    }
}

/// Else they are never critical.
TEST_F(ShippedGrowth, EverybodysSkillsDoTheKindOfDamageThatHeIsGoodAt) {
    for (const CharacterRow* row : playable()) {
        // The kind he isn't good at. Comparing with this one lets skills pass whose damage is of
        // neither kind.
        const DamageKind other =
            isMagical(row->Att_Type) ? DamageKind::PHYSICAL : DamageKind::MAGICAL;
        // A copy, since the combo is added to it. An entry without a row is passed over by find
        // below, where get would throw.
        std::vector<SkillEntry> skills = row->Skill_List;
        skills.push_back(row->Combo_Skill);
        for (const SkillEntry& entry : skills)
            if (const SkillRow* skill = tables.find<SkillRow>(entry.id))
                EXPECT_NE(skill->Dam_Type.kind, other) << row->CN_NAME << ": " << entry.id;
    }
}

TEST_F(ShippedGrowth, EverySkillAndTalentCanBeShown) {
    using testing::ContainsRegex, testing::Each, testing::Not;
    // A set, because characters share skills and each needs checking only once.
    std::set<int64_t> skills;
    for (const CharacterRow* row : playable())
        for (const Learned& learned : Veteran(tables, *row).role.skill_list)
            skills.insert(learned.id);
    for (const EquipRow& weapon : tables.all<EquipRow>())
        if (!weapon.Destiny_Skill.empty()) skills.insert(weapon.Destiny_Skill.front().id);
    for (const int64_t id : skills) {
        SCOPED_TRACE(id);
        // A name or description that is missing falls back to the id, so text equal to the id
        // means there is none.
        EXPECT_NE(skill::getSkillCName(id), std::to_string(id));
        EXPECT_NE(skill::getSkillDes(id), std::to_string(id));
        // A description has a place for its numbers, and none that stays unfilled.
        const SkillValues v = skill::getSkillAttri(id);
        // Counts the effects, each a fixed amount, a share or both. With one, {1} must be there
        // and {2} must not; with none, neither may be; with two, {2} is allowed but not required.
        const int effects = (v.ba + v.bp > 0) + (v.eba + v.ebp > 0);
        const std::string description = skill::getSkillDes(id);
        EXPECT_EQ(description.find("{1}") != std::string::npos, effects > 0) << description;
        EXPECT_TRUE(effects == 2 || description.find("{2}") == std::string::npos);
        const std::vector<std::string> gains = skill::getSkillAdd(id);
        EXPECT_FALSE(gains.empty());
        // Refuses places left unfilled, missing texts, doubled or misplaced percent signs, and
        // gains of nothing such as "+0%" or "1.00". "+10" passes, because the plus has to stand
        // right before the zero.
        EXPECT_THAT(gains, Each(Not(ContainsRegex("[{]|not found|%%|[a-z]%|[+]0%?$|[.]00%?$"))));
    }
    for (const TalentRow& row : tables.all<TalentRow>())
        EXPECT_TRUE(engine::files::exists(getImagePath(tables, row.Talent_ID))) << row.Talent_ID;
}

TEST_F(ShippedGrowth, TheDiceGiveNamesThatAreAccepted) {
    // Every name has to be valid by itself, and EXPECT lists all that aren't.
    for (const NameRow& row : tables.all<NameRow>())
        EXPECT_EQ(validateNameString(row.Name), NameCheck::VALID) << row.Name;
    // Guild names are put together by chance, so many are drawn; the first bad one ends the test
    // and is printed.
    for (int i = 0; i < 500; ++i) {
        const std::string guild = randomGuild(tables);
        ASSERT_EQ(validateNameString(guild), NameCheck::VALID) << guild;
    }
}

}  // namespace
