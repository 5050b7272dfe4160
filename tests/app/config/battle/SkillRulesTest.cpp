/*
 * Checks which skills a star opens, which numbers a skill's description shows and what one more
 * star adds. The shown numbers fill up to two groups of four: a percentage, a flat value and the
 * growth of each. Damage comes first, then buffs, then the skill that follows. Table values are
 * scaled on the way, so most expectations differ from the raw rows.
 */
#include <gmock/gmock.h>

#include "app/config/battle/Buff.h"
#include "app/config/battle/Raise_Eff.h"
#include "app/config/battle/SkillRules.h"
#include "app/config/heroes/Attribute.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(SkillRules, StarsOpenTheActiveSkillsThenThePassiveColumns) {
    // Stars 1 and 2 open the first two active skills, star 3 the first passive column and star 6
    // the fourth. Stars 4 and 5 open nothing because their columns are empty. Skill 3 belongs to
    // the hero but no star opens it.
    CharacterRow row{.Skill_List = {{1}, {2}, {3}},
                     .Passive_Skill_1 = {{4}, {5}},
                     .Passive_Skill_4 = {{6}},
                     .Reincarnat_Skill_1 = {{7}, {8}},
                     .Reincarnat_Skill_3 = {{9}}};
    const std::vector<int64_t> byStar[] = {{}, {1}, {2}, {4, 5}, {}, {}, {6}, {}};
    for (int star = 0; star < 8; ++star) EXPECT_EQ(skillsOpenedByStar(row, star), byStar[star]);
    // A hero without skills must give an empty list instead of reading past the end.
    EXPECT_THAT(skillsOpenedByStar({}, 2), IsEmpty());
    EXPECT_THAT(skillsOf(row), ElementsAre(1, 2, 3, 4, 5, 6));
    // Rebirth skills are listed apart and must not turn up among the ordinary ones.
    EXPECT_THAT(rebirthSkillsOf(row), ElementsAre(7, 8, 9));
}

TEST(SkillRules, ValuesComeFromDamageBuffsOrTheSkillThatFollows) {
    enum : int64_t { SLOW = 1, MEND, STRIKE, LOCKED, CURSE, UNTOLD = 26010010 };
    const Damage damage{DamageKind::PHYSICAL, 40, 120};
    const Amount growth{8, 250};
    Tables tables;
    // Slowing is stored with negative numbers but shown without the sign. Its flat values are
    // divided by 10, so -200 becomes 20. For healing the first value is divided too, so 100
    // becomes 10 and its growth of 5 becomes 0.5.
    tables.put<BuffRow>({{.Buff_ID = SLOW,
                          .Value_Eff = {{Attrib::MOVESPEED, {-30, -200}}},
                          .Grow_Para = {-2, -5},
                          .Star_Grow = {-10, -50}},
                         {.Buff_ID = MEND,
                          .Value_Eff = {{Attrib::HEALTH2, {100, 0}}},
                          .Grow_Para = {5},
                          .Star_Grow = {20}}});
    tables.put<SkillRow>(
        {{.Skill_ID = STRIKE, .Dam_Type = damage, .Dam_Grow = growth},
         {.Skill_ID = UNTOLD, .Dam_Type = damage, .Dam_Grow = growth},
         {.Skill_ID = LOCKED, .Dam_Type = damage, .Dam_Grow = growth, .Talent_Lock = {3}},
         {.Skill_ID = CURSE, .Buff_ID2 = {{SLOW}}}});
    // Star bonuses replace each other: star 3 gives 120 + 1000 / 100 = 130, star 4 gives 120 +
    // 2500 / 100 = 145 and not 155.
    const SkillRow starred{
        .Dam_Type = damage, .Dam_Grow = growth, .Star_Dam_Grow = {{2, 1000}, {4, 2500}}};
    // The row's values hold once the first listed star is reached. Before it one step is missing,
    // 30 - 10 = 20, and at the second one is added, 40. Stars that only make the buff likelier do
    // not count.
    const SkillRow slows{.Buff_ID2 = {{.id = SLOW, .longerStars = {3, 5}, .likelierStars = {1}}}};
    const auto followedBy = [](int64_t skill) {
        return SkillRow{.Buff_ID2 = {{MEND}}, .Follow_Skill_ID = {{skill}}};
    };
    // With two buffs the stars of the first count for both, so healing shows 12 at star 2 although
    // its own star is 7. When damage and two buffs compete, the second buff finds no room. A
    // locked follower is left out if the skill has values of its own, but shown if it has none.
    const struct {
        const char* what;
        SkillRow skill;
        int star;
        SkillValues values;
    } cases[] = {
        {"damage", starred, 1, {40, 120, 8, 2.5}},
        {"its first bonus", starred, 3, {40, 130, 8, 2.5}},
        {"its last alone", starred, 4, {40, 145, 8, 2.5}},
        {"damage that doesn't grow", {.Dam_Type = damage}, 1, {}},
        {"a buff before its star", slows, 2, {20, 15, 2, 0.5}},
        {"at its star", slows, 4, {30, 20, 2, 0.5}},
        {"at the next", slows, 5, {40, 25, 2, 0.5}},
        {"damage and a buff",
         {.Dam_Type = damage, .Dam_Grow = growth, .Buff_ID2 = {{SLOW}, {MEND}}},
         1,
         {40, 120, 8, 2.5, 30, 20, 2, 0.5}},
        {"two buffs by the stars of the first",
         {.Buff_ID2 = {{.id = SLOW, .stars = {1, 2}}, {.id = MEND, .stars = {7}}}},
         2,
         {40, 25, 2, 0.5, 12, 0, 0.5, 0}},
        {"a buff without a row", {.Buff_ID2 = {{404}}}, 1, {}},
        {"only a follower", {.Follow_Skill_ID = {{LOCKED}}}, 1, {40, 120, 8, 2.5}},
        {"damage follows", followedBy(STRIKE), 1, {10, 0, 0.5, 0, 40, 120, 8, 2.5}},
        {"a buff follows", followedBy(CURSE), 1, {10, 0, 0.5, 0, 30, 20, 2, 0.5}},
        {"a locked follower", followedBy(LOCKED), 1, {10, 0, 0.5}},
        {"the untold follower", followedBy(UNTOLD), 1, {10, 0, 0.5}},
    };
    for (const auto& [what, skill, star, values] : cases)
        EXPECT_EQ(skillValues(tables, skill, star), values) << what;
    // A buff without a row is passed over, but a follower without one is an error that names the
    // ID.
    EXPECT_THAT([&] { skillValues(tables, followedBy(404), 1); },
                testing::ThrowsMessage<std::runtime_error>("not found in SKill_cfg:--->404"));
}

TEST(SkillRules, AStarsGainIsInPercentOrSeconds) {
    enum { CURSE = 1, BURNING, DAZE };
    Tables tables;
    // Star 3 raises the flat value by 150, shown as 15. The other gains go through a second table:
    // BURNING points to 3 ticks, shown as 1.5, DAZE to 25, shown as 0.25, and its chance to 10.
    tables.put<BuffRow>(
        {{.Buff_ID = CURSE, .Star_Grow = {0, -150}},
         {.Buff_ID = BURNING, .Time_Eff = {Lifetime::TICKS, 6, 1}},
         {.Buff_ID = DAZE, .Time_Eff = {.amount = 4, .raise = 2}, .Probably_Eff = 3}});
    tables.put<Raise_EffRow>({{1, 3}, {2, 25}, {3, 10}});
    const SkillRow skill{.Buff_ID = {{.id = BURNING, .longerStars = {4}}},
                         .Buff_ID2 = {{.id = CURSE, .stars = {1, 3}},
                                      {.id = DAZE, .longerStars = {5}, .likelierStars = {7}}}};
    // Star 6 is in none of the lists and gains nothing.
    const std::pair<int, double> gains[] = {{3, 15}, {4, 1.5}, {5, 0.25}, {6, 0}, {7, 10}};
    for (const auto& [star, gain] : gains) EXPECT_EQ(starGain(tables, skill, star), gain) << star;
}
