// The guild's campaign, its buildings, its artifacts and its war for territory.
#include <algorithm>
#include <cmath>

#include "app/config/goods/ItemIds.h"
#include "app/config/guild/Fortress_gh.h"
#include "app/config/guild/Gh_Damage.h"
#include "app/config/guild/Gh_Equip.h"
#include "app/config/guild/Gh_qiang.h"
#include "app/config/guild/gh_pvp.h"
#include "app/config/guild/gh_pvp_fuhuo.h"
#include "app/config/guild/ghpvp_reward.h"
#include "app/config/guild/ghupgrade.h"
#include "tools/tables/Rows.h"
#include "tools/tables/battle/StageMonsters.h"
#include "tools/tables/campaign/Stages.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

/// The bosses of the campaign again, this time with all their friends: a guild wears them down in
/// many fights, each of which ends with the party's fall.
StageRow guardedStage(const Tables& tables, size_t number) {
    constexpr size_t STAGES = 19;
    // The level rises from 30 by 3.5 with each stage, to 93 for number 18. The fights together
    // last 60 * 35 = 2100 seconds.
    constexpr double FIRST_LEVEL = 30, LEVELS_APART = 3.5, FIGHTS = 60, SECONDS = 35, ARMOUR = 10;
    struct Opening {
        double life, attack;  // percent
        Waves waves;
    };
    const Opening OPENINGS[] = {{45'400,
                                 2'200,
                                 {{40010002, 40010002, 40010003},
                                  {40010007, 40010007, 40010005},
                                  {40010007, 40010002, 40020001}}},
                                {56'000,
                                 2'450,
                                 {{40010002, 40010003, 40010005},
                                  {40010004, 40010007, 40010003},
                                  {40010004, 40010005, 40020002}}},
                                {70'000,
                                 2'700,
                                 {{40010002, 40010007, 40010003},
                                  {40010004, 40010007, 40010005},
                                  {40010004, 40010003, 40020003}}}};
    StageRow stage;
    // The first three stages have waves and percentages of their own, the later ones borrow from
    // the road. A life of 45'400 percent is 454 times the plain one.
    if (number < std::size(OPENINGS)) {
        const auto& [life, attack, waves] = OPENINGS[number];
        placeMonsters(tables, stage, waves);
        stage.Att_Aid = {life, attack, attack, 0, 0, 100, 100, 7};
    } else {
        std::vector<const StageRow*> bosses = theRoad(tables);
        std::erase_if(bosses, [](const StageRow* other) { return !other->Boss_Image.boss; });
        // Spreads the stages evenly over the bosses in the order of the road: with 40 bosses,
        // number 3 takes index 6 and number 18 takes index 37. The index stays inside as long as
        // there is a boss and number is below STAGES; with fewer bosses than stages some appear
        // twice.
        copyMonsters(stage, *bosses[number * bosses.size() / STAGES]);
        fitMonsters(tables, stage,
                    {FIRST_LEVEL + LEVELS_APART * double(number), FIGHTS * SECONDS, FIGHTS, 7});
    }
    // Has to come after both branches, as it replaces the zeros of the openings and whatever
    // fitting the monsters left in these two places.
    stage.Att_Aid[3] = stage.Att_Aid[4] = ARMOUR;
    return stage;
}

const Maker guildStageTable("Stage_gh", [](const Tables& tables) {
    constexpr int64_t FIRST_NAME = 100'070'101;
    constexpr int64_t SHOWN[] = {EVERLIGHT_DUST, HAMMER, CRATE, VIOLET_ORE, SCROLL_CHEST};
    constexpr int64_t FOR_ALL[] = {ITEM_COIN_ID, PET_EXP_ID, ITEM_CONTRIBUTION_ID};
    constexpr int LOOKS = 3;
    constexpr int HEATH = 2, WORKS = 5, GROTTO = 4, MAPS[] = {HEATH, WORKS, GROTTO};
    std::vector<Stage_ghRow> rows;
    // Moves on by one with each area, so Fortress_gh may hold no more areas than MAPS has entries.
    const int* map = MAPS;
    for (const Fortress_ghRow& area : tables.all<Fortress_ghRow>()) {
        for (const int64_t id : area.STAGE_LIST) {
            // Counts on across the areas, so strength, name and look continue from one area to the
            // next. Together the areas may list at most the 19 stages that guardedStage spreads
            // its bosses over.
            const int number = int(rows.size());
            Stage_ghRow stage{guardedStage(tables, size_t(number))};
            stage.Stage_ID = id;
            stage.Stage_Name = FIRST_NAME + number;
            stage.Belong_Fortress = area.ID;
            stage.jianzhu = 2 + number % LOOKS;
            for (const int64_t item : SHOWN) stage.Show_Drop.push_back({item});
            stage.Canyu_Reward.assign(std::begin(FOR_ALL), std::end(FOR_ALL));
            stage.Map = *map;
            rows.push_back(stage);
        }
        ++map;
        // The second argument is the index of this area's first stage, which is right only once
        // all its stages have been added.
        chainStages(rows, rows.size() - area.STAGE_LIST.size());
    }
    return stageTable(rows);
});

const Maker points("Gh_Damage", [](const Tables& tables) {
    constexpr double FIRST_POINTS = 400, LAST_POINTS = 579'125;
    const Table<Stage_ghRow>& stages = tables.all<Stage_ghRow>();
    std::vector<Gh_DamageRow> rows;
    for (const Stage_ghRow& stage : stages) {
        // Runs from 0 at the first stage to 1 at the last, which takes at least two stages; a
        // single one would divide by zero.
        const double way = double(rows.size()) / double(stages.size() - 1);
        // The third value climbs evenly from 10 to 200 in tens, the fourth with the cube of the
        // way, slowly at first and steeply at the end. Halfway they are 110 and 72'741, far below
        // the middle of 400 and 579'125.
        rows.push_back(
            {int(rows.size()) + 1, stage.Stage_ID, 10 * int(std::lround(1 + 19 * way)),
             int(std::lround(FIRST_POINTS + (LAST_POINTS - FIRST_POINTS) * way * way * way))});
    }
    return tableOf(rows);
});

/// A fight pays what its stage shows for taking part.
const Maker fightRewards("gh_damage_reward", [](const Tables& tables) {
    constexpr Range BANDS[] = {{0, 1}, {2, 3}, {4, 6}, {7, 10}, {11, 20}, {21, -1}};
    std::vector<gh_damage_rewardRow> rows;
    for (const Gh_DamageRow& stage : tables.all<Gh_DamageRow>()) {
        // Raised before its first use, so the bands pay 2 to 7 shares. At the first stage that is
        // 10'000 coins in the lowest band and 35'000 in the highest. The contribution is halved,
        // so the lowest band gets canyu_cent itself.
        int share = 1;
        for (const Range& band : BANDS) {
            ++share;
            rows.push_back({int(rows.size()) + 1,
                            stage.StageID,
                            band,
                            {{ITEM_COIN_ID, 1'000 * share * (4 + stage.ID)},
                             {PET_EXP_ID, 100 * share * (4 + stage.ID)},
                             {ITEM_CONTRIBUTION_ID, stage.canyu_cent * share / 2}}});
        }
    }
    return tableOf(rows);
});

const Maker wingLevels("Ghequip_cost", [](const Tables&) {
    std::vector<Ghequip_costRow> rows;
    // The minimum matters for level 1 alone, which would cost 900; level 2 already costs 1'200 and
    // level 50 costs 15'600.
    for (int level = 1; level <= 50; ++level)
        rows.push_back({level, std::max(1'000, 600 + 300 * level)});
    return tableOf(rows);
});

/// A guild meets those of its own class, or of a neighbouring one.
const Maker matches("Gh_fg", [](const Tables&) {
    constexpr int CLASSES = 19;
    // The division rounds down: 5 members in class 1, 7 in class 2, 47 in class 18. The formula
    // would end at 49, so the last class is set to 50.
    const auto mostMembers = [](int n) {
        return n == CLASSES ? 50 : 5 + (n - 1) * 42 / (CLASSES - 2);
    };
    std::vector<Gh_fgRow> rows;
    for (int n = 1; n <= CLASSES; ++n) {
        // At both ends the neighbour is the class itself, so its weight is added there: class 1
        // meets its own with 20 + 60 and class 2 with 20. The weights of either list still sum to
        // 100.
        const int below = std::max(1, n - 1), above = std::min(CLASSES, n + 1);
        // Each class begins one above the end of the one before, so the member ranges have neither
        // gaps nor overlaps: 1 to 5, 6 to 7, and finally 48 to 50.
        rows.push_back({n,
                        {n == 1 ? 1 : mostMembers(n - 1) + 1, mostMembers(n)},
                        {n, n},
                        {{below, 20}, {n, 60}, {above, 20}},
                        {{n, 70}, {above, 30}}});
    }
    return tableOf(rows);
});

const Maker artifactLevels("Gh_qiang", [](const Tables& tables) {
    constexpr int TOP_LEVEL = 100;
    std::vector<Gh_qiangRow> rows;
    // The level takes the last two digits of the ID and the artifact's last three digits stand
    // before it: an artifact ending in 012 has 810'001'207 at level 7. More than 100 levels, or
    // two artifacts with the same ending, would produce equal IDs.
    for (const Gh_EquipRow& artifact : tables.all<Gh_EquipRow>())
        for (int level = 0; level < TOP_LEVEL; ++level)
            rows.push_back({810'000'000 + artifact.ID % 1000 * 100 + level, artifact.ID, level,
                            800 * (level + 1)});
    return tableOf(rows);
});

/// The costs of a level stand in the row of the next; those in the first row open an attribute.
const Maker upgrades("ghupgrade", [](const Tables&) {
    constexpr int TOP = 50, SMALL_TOP = 30;
    // Gives 0 once the level left behind has reached the top. With SMALL_TOP the last cost stands
    // in row 30, and rows 31 to 50 hold 0.
    const auto until = [](int top, int level, int cost) { return level < top ? cost : 0; };
    std::vector<ghupgradeRow> rows;
    for (int row = 1; row <= TOP; ++row) {
        const int from = row - 1;  // the level that is left behind
        // Rises faster and faster: 50, 70, 110, 170 in the first four rows.
        const int job = 50 + 20 * from + 10 * from * std::max(0, from - 1);
        const double strength = 1 + 0.15 * from;
        // Two pairs of attribute and amount, for life and attack, then a fiftieth of the life. In
        // row 3 the strength is 1.3, so 25'000'000 life becomes 32'500'000 and the last value
        // 650'000.
        const auto gate = [&](double life, double attack) {
            return std::vector{11.0, std::round(life * strength), 12.0,
                               std::round(attack * strength), std::round(life / 50 * strength)};
        };
        const auto bonus = [&](double attribute) { return std::vector{attribute, 5.0 * row}; };
        ghupgradeRow r{.ID = row};
        // Row 1 costs nothing, row 2 costs 3'000, row 3 costs 9'000 and row 50 costs 3'675'000.
        r.Gh_level = 1'500 * from * (from + 1);
        r.Gh_people = until(SMALL_TOP, from, 3'000 * from);
        r.Jianshi_upgrade = r.Mofashi_upgrade = r.Daozei_upgrade = r.Fushi_upgrade =
            r.Gongjianshou_upgrade = job;
        r.shenqi_discount = 1'000 + 2'000 * from;
        r.jianzhu_yl_discount = r.shouwei_yl_discount = until(SMALL_TOP, from, 7'500 * from);
        r.jianzhu_ad_discount = r.jianzhu_lj_discount = r.shouwei_ad_discount =
            r.shouwei_lj_discount = until(SMALL_TOP, from, 5'000 * from);
        r.Shop_discount = until(SMALL_TOP, from, 500 + 2'500 * from);
        r.Welfare_level = 500 + 250 * from + 100 * from * std::max(0, from - 1);

        // From here on the values belong to the level of the row itself, no longer to the one left
        // behind. They are filled in for all 50 rows, also where the cost has become 0.
        r.Gh_level_Para = {double(row)};
        r.Gh_people_Para = {19.0 + row};
        r.Jianshi_upgrade_Para = bonus(3);
        r.Mofashi_upgrade_Para = bonus(4);
        r.Daozei_upgrade_Para = bonus(2);
        r.Fushi_upgrade_Para = bonus(4);
        r.Gongjianshou_upgrade_Para = bonus(5);
        r.shenqi_discount_Para = {0.4 * row};
        r.jianzhu_yl_discount_Para = gate(25'000'000, 36'000);
        r.jianzhu_ad_discount_Para = r.jianzhu_lj_discount_Para = gate(15'000'000, 30'000);
        // A team of level 30 outlasts a fight with a new guild's guardians.
        r.shouwei_yl_discount_Para = gate(4'500'000, 8'000);
        r.shouwei_ad_discount_Para = r.shouwei_lj_discount_Para = gate(3'000'000, 6'000);
        r.Shop_discount_Para = {0.005 * row};
        r.Welfare_level_Para = {48.0 + 2 * row};
        // Copies the cost set above, so it must stay behind that assignment.
        r.Adventure_level = r.Gh_level;
        r.Adventure_level_Para = row;
        rows.push_back(r);
    }
    return tableOf(rows);
});

const Maker revivals("gh_pvp_fuhuo", [](const Tables&) {
    constexpr int LAST = 30;
    std::vector<gh_pvp_fuhuoRow> rows;
    // Each revival costs 100 diamonds more than the one before, from 50 up to 2'950. The last row
    // ends at -1 instead of its own number, as the open band of the fight rewards does.
    for (int n = 1; n <= LAST; ++n)
        rows.push_back({n, {n, n < LAST ? n : -1}, {ITEM_DIAMOND_ID, 50 + 100 * (n - 1)}});
    return tableOf(rows);
});

/// The worth is in percent of what the first of the smallest guilds wins.
std::vector<ItemCount> warReward(int worth, int percent) {
    constexpr int64_t ORE = 163010026;
    // Rounds down twice and then lifts the result to 1, so even the smallest prize isn't empty:
    // ore at worth 20 and 50 percent goes from 8 to 1 to 0 and ends as 1. Coins are multiplied
    // afterwards and thus come in whole thousands.
    const auto part = [&](int whole) { return std::max(1, whole * worth / 100 * percent / 100); };
    return {{ITEM_DIAMOND_ID, part(100)},
            {ITEM_COIN_ID, 1'000 * part(200)},
            {EVERLIGHT_DUST, part(10)},
            {ORE, part(8)}};
}

const Maker warRewards("ghpvp_reward", [](const Tables&) {
    constexpr Range GUILDS[] = {{3, 10}, {11, 20}, {21, 30}, {31, 50}};
    constexpr std::pair<Range, int> RANKS[] = {{{1}, 100},     {{2}, 85},      {{3}, 75},
                                               {{4, 10}, 60},  {{11, 20}, 50}, {{21, 30}, 42},
                                               {{31, 40}, 35}, {{41, 50}, 30}, {{51, 100}, 20}};
    std::vector<ghpvp_rewardRow> rows;
    int guild = 0;
    for (const Range& levels : GUILDS) {
        // Numbers the brackets from 1 to 4 and multiplies the share of a rank, so the worth runs
        // from 20 to 400. The first rank of the largest guilds wins 40 dust, and 20 in the second
        // list, which pays half.
        ++guild;
        for (const auto& [ranks, share] : RANKS)
            rows.push_back({int(rows.size()) + 1, levels, ranks, warReward(guild * share, 100),
                            warReward(guild * share, 50)});
    }
    return tableOf(rows);
});

}  // namespace
