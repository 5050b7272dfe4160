/*
 * Computes seven tables about heroes and their growth from formulas and constants. Each Maker at
 * namespace scope ties a table's name to a function that takes the other tables and returns a
 * TableText, filled row by row under its header. Quality and Talent_Project read the characters
 * through that argument; the other five ignore it. Cells are matched to columns by position, so
 * header and row calls must change together. Where ids are counted with ++id, the order of the
 * loops decides them.
 */
#include <cmath>

#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/Skill_Upgrade.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/town/Handbook.h"
#include "tools/tables/Rows.h"
#include "tools/tables/heroes/Growth.h"

using namespace game;

namespace {

constexpr int TOP_LEVEL = 100;
// Wakeup numbers its rows while walking this list, so a new order here would give existing rows
// other ids.
const std::vector<Job> JOBS = {Job::WARRIOR, Job::MAGE, Job::THIEF, Job::MINISTER, Job::ARCHER};

/// Evolution steps: life grows by a fixed share from step to step, the rest follows from it, and
/// the last steps are worth nearly two of those before.
const Maker quality("Quality", [](const Tables& tables) {
    constexpr int STEPS = 30, FIRST_LATE_STEP = 25;
    constexpr int64_t NOVICES_ID = 70006129;
    const auto steps = [](double weight, bool magical) {
        std::vector<std::vector<double>> rows;
        for (int step = 1; step <= STEPS; ++step) {
            // Steps 25 to 30 get the factor 1.8 on top of the steady growth: with weight 1, life
            // goes from 5730 at step 24 to 10932 at step 25.
            const double late = step >= FIRST_LATE_STEP ? 1.8 : 1;
            const double life = std::round(1500 * weight * std::pow(1.06, step - 1) * late);
            // Both derive from the life already rounded: step 2 of weight 1 has life 1590, so
            // attack is 26.5 rounded to 27 and defence 114.
            const double attack = std::round(life / 60), defence = std::round(life / 14);
            // The attack goes into the second cell for physical heroes and the third for magical
            // ones, with 0 in the other.
            rows.push_back({life, magical ? 0 : attack, magical ? attack : 0, defence, defence});
        }
        return rows;
    };
    TableText text({"ID", "Nature_Quality", "C_ID", "NAME_ID"});
    const auto add = [&](int64_t id, double weight, bool magical) {
        // The first character with this quality lends its ID and name; a quality that nobody has
        // gets 0 for both.
        const auto owners = tables.all<CharacterRow>().having<&CharacterRow::QUALITY_ID>(id);
        text.row(id, steps(weight, magical), owners.empty() ? 0 : owners[0]->ID,
                 owners.empty() ? 0 : owners[0]->NAME_ID.id);
    };
    for (const int64_t id : {70001001, 70001002, 70001003}) add(id, 1, false);
    // Aptitude 15 has weight 1, so aptitude 20 starts with a life of 1500 * 20 / 15 = 2000. The id
    // joins job and aptitude.
    for (const Job job : JOBS)
        for (const int aptitude : APTITUDES)
            add(70000000 + 1000 * int(job) + aptitude, aptitude / 15.0,
                job == Job::MAGE || job == Job::MINISTER);
    add(NOVICES_ID, 1, false);
    return text;
});

const Maker nature("Nature", [](const Tables&) {
    constexpr int POINTS = 100;
    TableText text({"Nature_Pro", "Nature_Lv", "Nature_Add"});
    int64_t rating = 1;
    for (int point = 1; point <= POINTS; ++point) {
        // Integer division makes the widths 4, 6, 9, 12 and so on, which puts the first points at
        // ratings 1, 5, 11, 20 and 32.
        const int64_t width = int64_t((point + 3) / 2) * ((point + 4) / 2);
        // The share gained per unit of rating, so that crossing the whole width adds one point: 4
        // * 1/4 from rating 1 to 5. The last point has no successor and gets 0, which also stops
        // the growth there.
        text.row(point, rating, point < POINTS ? 1.0 / double(width) : 0.0);
        rating += width;
    }
    return text;
});

const Maker defence("Damage_Derate", [](const Tables&) {
    TableText text({"ID", "Defence", "K"});
    for (int row = 1; row <= 45; ++row) text.row(row, 500 * row, 20);
    return text;
});

/// What one level of an awakening gives: the second attribute only from aptitude 14 on.
struct Awakening {
    int64_t title, note, noteOfLeast;
    int first, second;
    // Values for aptitudes from 18, from 14 to 17, and below 14. They pair by position with
    // `first` and `second`; a list with one value leaves `second` out.
    std::vector<double> great, small, least;
};

/// In the order of their `Type`, from 1.
std::vector<Awakening> awakeningsOf(Job job) {
    const bool magical = job == Job::MAGE || job == Job::MINISTER;
    // The job changes just the first kind of awakening; the other three are the same for all
    // callings.
    const int attack = magical ? Attrib::MAGATT : Attrib::PHYATT;
    const int through = magical ? Attrib::MAGPEN : Attrib::BLOCK;
    return {{100008203, 100008214, 100008215, attack, through, {140, 80}, {30, 16}, {8}},
            {100008204,
             100008216,
             100008217,
             Attrib::MAXHP,
             Attrib::PHYMIT,
             {2700, 10},
             {540, 2},
             {135}},
            {100008205,
             100008218,
             100008217,
             Attrib::MAXHP,
             Attrib::MAGMIT,
             {2700, 10},
             {540, 2},
             {135}},
            {100008206,
             100008219,
             100008219,
             Attrib::PHYDEF,
             Attrib::MAGDEF,
             {160, 160},
             {32, 32},
             {8, 8}}};
}

const Maker wakeup("Wakeup", [](const Tables&) {
    TableText text({"ID", "Job", "Qualifications", "Type", "Title", "String", "Para"});
    // The first pass over the aptitudes takes ids 1 to 100 (5 jobs, 4 kinds, 5 aptitudes) and the
    // second 101 to 120. Merging the passes would renumber the rows.
    int id = 0;
    const auto add = [&](Job job, int type, const Awakening& kind, int aptitude) {
        const auto& values = aptitude >= 18 ? kind.great : aptitude >= 14 ? kind.small : kind.least;
        // A warrior's first kind gives PHYATT 30 and BLOCK 16 at aptitude 16, but PHYATT 8 alone
        // at 13.
        std::vector<std::pair<int, double>> gains = {{kind.first, values[0]}};
        if (values.size() > 1) gains.emplace_back(kind.second, values[1]);
        text.row(++id, int(job), aptitude, type, kind.title,
                 aptitude == 13 ? kind.noteOfLeast : kind.note, gains);
    };
    // Those of aptitude 16 came later.
    for (const std::vector<int>& aptitudes : {std::vector{20, 18, 15, 14, 13}, std::vector{16}})
        for (const Job job : JOBS) {
            int type = 0;
            for (const Awakening& kind : awakeningsOf(job)) {
                ++type;
                for (const int aptitude : aptitudes) add(job, type, kind, aptitude);
            }
        }
    return text;
});

/// Prices by the kind of skill: attacks, combos and passive skills; those of the rebirth cost an
/// item as well.
const Maker skillUpgrade("Skill_Upgrade", [](const Tables&) {
    constexpr int ACTIVE = 1, COMBO = 2, PASSIVE = 3, REINCARNATION = 5;
    constexpr int64_t HUNTERS_PAW = 165020404;
    // Level 1 costs 500 and level 26 costs 1750. After that the 1300 above the base of 450 grows
    // by 5% a level, so level 27 costs 1815.
    const auto price = [](int level) {
        constexpr int STEADY = 26;  // from here on a level costs a twentieth more than the last
        return 450 + 50 * std::min(level, STEADY) * std::pow(1.05, std::max(0, level - STEADY));
    };
    TableText text({"Index", "Skill_Level", "Type", "Need_Amount", "Material"});
    // The map is walked by ascending key, so rows are sorted by type and then by level.
    for (const auto& [type, factor] :
         std::map<int, double>{{ACTIVE, 1}, {COMBO, 1.5}, {PASSIVE, 0.8}, {REINCARNATION, 3}})
        for (int level = 1; level <= TOP_LEVEL; ++level) {
            // Rounded to the nearest 50 after the factor: a passive skill at level 2 comes to 550
            // * 0.8 = 440 and costs 450.
            const int64_t coins = std::llround(price(level) * factor / 50) * 50;
            const int64_t index = Skill_UpgradeRow::keyOf(type, level);
            if (type == REINCARNATION)
                text.row(index, level, type, coins,
                         std::vector<int64_t>{HUNTERS_PAW, 2 + level / 5});
            else
                text.row(index, level, type, coins);
        }
    return text;
});

/// The outer lines of every tree are the same; the middle one belongs to the calling. Leaders of
/// the last ranks have a fourth page.
const Maker talentProject("Talent_Project", [](const Tables& tables) {
    constexpr int PAGES = 4, MASTER_RANK = 2;
    constexpr int PREVIOUS_LEVEL = 5;
    constexpr int EVOLVE[PAGES][3] = {{1, 2, 3}, {4, 5, 6}, {7, 8, 10}, {14, 17, 20}};
    const auto talent = [](Job job, int page, int line, int place) -> int64_t {
        if (line != 1) return 120020137 + 6 * page + 3 * (line / 2) + place;
        if (job == Job::GENERAL) return 120010001 + 3 * page + place;
        return 120010000 + 100 * int64_t(job) + 10 * (page + 1) + place + 1;
    };
    // The header comes from the row type itself, so the cells pushed below must keep the order in
    // which its columns are declared.
    rows::ColumnNames<Talent_ProjectRow> columns;
    Talent_ProjectRow::columns(columns);
    TableText text(columns.names);
    for (const CharacterRow& character : tables.all<CharacterRow>()) {
        if (character.AI_Type != AiType::LEADER && !character.Show) continue;
        std::vector<nlohmann::json> row = {character.ID};
        // The last digit of a leader's ID serves as the rank: 2 and above get all four pages, or
        // 12 cells after the ID instead of 9.
        const bool master = character.AI_Type == AiType::LEADER && character.ID % 10 >= MASTER_RANK;
        for (int page = 0; page < (master ? PAGES : PAGES - 1); ++page)
            for (int line = 0; line < 3; ++line) {
                nlohmann::json cells;
                for (int place = 0; place < 3; ++place) {
                    // A cell holds the talent, 0, the level asked of the previous talent (0 for
                    // the first place) and the evolution. The last place of the middle line has
                    // two more 5s before the evolution, as in {id, 0, 5, 5, 5, 3} on page 0.
                    std::vector<int64_t> cell = {talent(character.Job_Type, page, line, place), 0,
                                                 place > 0 ? PREVIOUS_LEVEL : 0};
                    if (line == 1 && place == 2) cell.insert(cell.end(), 2, PREVIOUS_LEVEL);
                    cell.push_back(EVOLVE[page][place]);
                    cells.push_back(cell);
                }
                row.push_back(cells);
            }
        text.add(row);
    }
    return text;
});

/// Companions make the team strike harder, equipment makes it harder to hurt.
const Maker handbook("Handbook", [](const Tables&) {
    constexpr int LEVELS = 15, BONUS = 50;
    TableText text({"ID", "Type", "Level", "Next_Num", "Patk", "Matk", "Pdef", "Mdef", "Hit",
                    "Dodge", "An_Crit", "Crit"});
    int id = 0;
    for (const AlbumKind album : {AlbumKind::PETS, AlbumKind::EQUIPMENT})
        for (int level = 0; level <= LEVELS; ++level) {
            const int attack = album == AlbumKind::PETS ? BONUS * level : 0;
            // What is left of the bonus goes to defence, so at level 3 PETS give attack 150 and
            // defence 0, EQUIPMENT the reverse.
            const int defence = BONUS * level - attack;
            // Next_Num runs 0, 1, 10, 20 and so on up to 140. Level 0 has a row too, which makes
            // 16 rows an album.
            text.row(++id, int(album), level, level < 2 ? level : 10 * (level - 1), attack, attack,
                     defence, defence, 0, 0, 0, 0);
        }
    return text;
});

}  // namespace
