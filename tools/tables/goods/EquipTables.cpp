// How equipment grows: strengthening, stars, blessings, and the bonuses for wearing a set.
#include <algorithm>
#include <cmath>

#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/goods/equip/Equip_Grow.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/heroes/Attribute.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;
using A = Attrib;

namespace {

using Pairs = std::vector<std::vector<int64_t>>;

/// What equipment is good for, in the words of its column Jobside.
enum Side { ANY = 0, GUARD = 1, MIGHT = 2, MIND = 3 };

// The amount is scaled by STRENGTH, which is 1 at quality 2, so the figures in giftsOf can be read
// as those of a quality 2 piece. Gifts without a side keep ANY and aren't weighted by focus.
struct Gift {
    int attribute;
    double amount;  // of a green piece without stars
    Side side = ANY;
};

// The order of the list is the order of the columns: growth writes amounts in it, and blessing
// pairs its Grow values with it by position. Keep to four gifts at most, since the ratio columns
// are written with four values and the checks refuse more. A seat without a case gives an empty
// list.
std::vector<Gift> giftsOf(const EquipRow& equip) {
    const bool magic = equip.Job == Job::MAGE || equip.Job == Job::MINISTER;
    switch (equip.Seat) {
        case Seat::HEAD:
            return {{A::MAXHP, 325, GUARD}, {A::PHYATT, 25, MIGHT}, {A::MAGATT, 25, MIND}};
        case Seat::WING:
            return {{A::MAXHP, 260, GUARD},
                    {A::PHYATT, 20, MIGHT},
                    {A::MAGATT, 20, MIND},
                    {A::DODGE, 4}};
        case Seat::CLOTHES:
            return {{A::MAXHP, 420}, {A::PHYDEF, 30}};
        case Seat::CLOAK:
            return {{A::MAXHP, 360}, {A::MAGDEF, 30}};
        case Seat::WEAPON:
            // The first three grow with a destiny weapon's blessing as well.
            if (equip.Destiny_C)
                return {{magic ? A::MAGATT : A::PHYATT, 60}, {A::VIT, 0.5}, {A::DODGE, 5}};
            if (magic) return {{A::MAGATT, 55}, {A::MAGCRI, 6}, {A::MAGPEN, 10}};
            return {{A::PHYATT, 55}, {A::PHYCRI, 6}, {A::BLOCK, 10}};
        case Seat::SHOES:
            return {{A::MAXHP, 220}, {A::DODGE, 6}, {A::HIT, 4}};
        case Seat::NECKLACE:
            return {{A::PHYATT, 18}, {A::MAGATT, 18}, {A::PHY_ANTICRI, 5}, {A::MAG_ANTICRI, 5}};
        case Seat::RING:
            return {{A::PHYATT, 18}, {A::MAGATT, 18}, {A::CRIFORCE, 6}, {A::HIT, 3}};
    }
    return {};
}

/// A piece made for one side is strong there and weak elsewhere.
double focus(const EquipRow& equip, Side side) {
    // With one side in Jobside its gifts count 1.6 times, with two 1.15 times, with three once; a
    // side that isn't listed counts 0.4. An empty Jobside finds nothing, so the division by its
    // size isn't reached.
    if (side == ANY) return 1;
    const auto& sides = equip.Jobside;
    const bool meant = std::find(sides.begin(), sides.end(), side) != sides.end();
    return meant ? 0.7 + 0.9 / double(sides.size()) : 0.4;
}

// Indexed by quality directly, hence the 0 in front; a quality above 7 would read past the end.
constexpr double STRENGTH[] = {0, 0.6, 1, 2, 4, 7, 11, 16};  // by quality
constexpr int LEVELS = 10;                                   // at each star
// At star 0 the ten levels add 27.3% of the first amount and the step to the next star 48.923%.
// Later stars multiply both by their pace.
constexpr double LEVEL_SHARE = 0.0273;                       // of the green amount, by level
constexpr double STAR_SHARE = 0.48923;                       // and by star
constexpr int64_t FIRST_TITLE = 100000536;

/// Refining takes a scroll of its star, whetstones for what is seen and thread for what isn't, and
/// the dust of the oldest lantern for gold.
Pairs refining(const EquipRow& equip, int star) {
    // Entry star - 2 belongs to a star, because star 1 takes no scroll. Nine entries reach star
    // 10, so a higher Jing_Max needs more scrolls here.
    static constexpr int64_t SCROLLS[] = {162010064, 163010072, 163010065, 164010073, 164010066,
                                          165010074, 165010067, 166010075, 166010068};
    if (star == 0) return {};
    const bool seen =
        equip.Seat == Seat::HEAD || equip.Seat == Seat::WING || equip.Seat == Seat::WEAPON;
    // A weapon of quality 3 at star 2 takes 4 * 2 = 8 whetstones, 3 scrolls of the first kind and
    // 500 * 3 * 2 * 3 = 9000 coins. At quality 7 and star 10 it is 80 whetstones, 7 scrolls, 100
    // dust and 385000 coins.
    Pairs materials = {{seen ? WHETSTONE : THREAD, (equip.Quality + 1) * star}};
    if (star > 1) materials.push_back({SCROLLS[star - 2], equip.Quality});
    if (equip.Quality == 7) materials.push_back({EVERLIGHT_DUST, 10 * star});
    materials.push_back({ITEM_COIN_ID, 500 * equip.Quality * star * (star + 1)});
    return materials;
}

const Maker growth("Equip_Grow", [](const Tables& tables) {
    TableText text({"ID", "EquipID", "Jinglvl", "Jing_Level", "JingMaterial", "Max_lvl", "Title",
                    "AttriType", "Sum_Attri", "AttriBase", "Qiang_Grow", "Attri_Ratio",
                    "Jing_Grow"});
    for (const EquipRow& equip : tables.all<EquipRow>()) {
        std::vector<int> attributes;
        std::vector<double> first, sum;
        for (const Gift& gift : giftsOf(equip)) {
            attributes.push_back(gift.attribute);
            // The factor 100 keeps small amounts through the rounding below: 0.5 at quality 2
            // becomes 50.
            first.push_back(gift.amount * 100 * STRENGTH[equip.Quality] * focus(equip, gift.side));
        }
        sum = first;
        std::vector<int64_t> base;
        for (int star = 0; star <= equip.Jing_Max; ++star) {
            // The steps grow by a tenth of their first size with each star, so at star 10 they are
            // twice as large.
            const double pace = 1 + star / 10.0;
            std::vector<int64_t> now, perLevel, perStar;
            for (size_t i = 0; i < sum.size(); ++i) {
                now.push_back(std::llround(sum[i]));
                perLevel.push_back(std::llround(first[i] * LEVEL_SHARE * pace));
                perStar.push_back(std::llround(first[i] * STAR_SHARE * pace));
                // The next star starts from the rounded numbers that this row shows, so a reader
                // who adds ten levels and the star step lands exactly on the next row. Clothes of
                // quality 2 start with 42000 life, gain 1147 a level and 20548 for the star, and
                // begin star 1 at 42000 + 11470 + 20548 = 74018.
                sum[i] = double(now[i] + LEVELS * perLevel[i] + perStar[i]);
            }
            // AttriBase repeats the amounts of star 0 in the rows of all later stars.
            if (star == 0) base = now;
            text.row(Equip_GrowRow::keyOf(equip.ID, star), equip.ID, star, star > 0 ? 1 : 0,
                     refining(equip, star), LEVELS, star > 0 ? FIRST_TITLE + star - 1 : 0,
                     attributes, now, base, perLevel, std::vector(4, 100), perStar);
        }
    }
    return text;
});

const Maker strengthening("Equip_Qiang", [](const Tables&) {
    constexpr int PRICE[] = {0,   50,  90,   200,
                             450, 900, 1600, 2500};  // of the first steps, by quality
    constexpr int STARS = 10;
    TableText text({"ID", "Hat", "Wing", "Weapon", "Orun", "Quality"});
    for (int quality = 1; quality <= 7; ++quality)
        for (int step = 1; step <= (STARS + 1) * LEVELS; ++step) {
            // Steps run on through the stars, ten for each of stars 0 to 10. The first ten cost
            // the same, and each one after them adds a tenth of that price: quality 2 pays 90 up
            // to step 10, 99 at step 11 and 990 at step 110.
            const int price = PRICE[quality] + std::max(0, step - LEVELS) * PRICE[quality] / 10;
            // Orun costs half, rounded up: 50 where the others cost 99.
            text.row(Equip_QiangRow::keyOf(quality, 0, step), price, price, price, (price + 1) / 2,
                     quality);
        }
    return text;
});

const Maker suits("Equip_Master", [](const Tables&) {
    constexpr int64_t FIRST_NOTE = 100050000;
    constexpr int WORTH[] = {10, 15, 21, 28, 35, 43, 51, 59, 68, 77, 87};  // tenths, by star
    constexpr int SHARE[] = {0, 0, 0, 10, 22, 40, 70, 120};                // tenths, by quality
    std::vector<Equip_MasterRow> rows;
    // Rows of one type must be added one after another and in rising order, because each is linked
    // only to the row right before it. The first row of a type gets no Front, the last no Follow.
    const auto add = [&](int type, int asked, int note, int unit) {
        // Each unit passed below is even, so the integer division loses nothing.
        const double half = unit / 2;
        Equip_MasterRow row{Equip_MasterRow::keyOf(type, asked),
                            type,
                            FIRST_NOTE + note,
                            {{A::MAXHP, 15.0 * unit},
                             {A::PHYATT, 1.0 * unit},
                             {A::MAGATT, 1.0 * unit},
                             {A::PHYDEF, half},
                             {A::MAGDEF, half}}};
        if (!rows.empty() && rows.back().Type == type) {
            row.Front = rows.back().ID;
            rows.back().Follow = row.ID;
        }
        rows.push_back(row);
    };
    // Quality 3 without stars gives 4 * 10 * 10 = 400 units, thus 6000 life, 400 of both attacks
    // and 200 of both defences.
    for (int quality = 3; quality <= 7; ++quality)
        for (int star = 0; star < int(std::size(WORTH)); ++star)
            add(quality, star, quality * 100 + star, 4 * WORTH[star] * SHARE[quality]);
    for (int level = 1; level <= 20; ++level)
        add(int(SuitKind::CARD_LEVEL), level, 2000 + level, 300 * level);
    // The asked number joins grade and count, so six cards of grade 5 are 506. The bonus rises
    // with the square of the grade's distance from 4: three cards give 300 units at grade 5, 1200
    // at grade 6 and 2700 at grade 7.
    for (int grade = 5; grade <= 7; ++grade)
        for (const int count : {3, 6, 9, 11}) {
            const int asked = grade * 100 + count;
            add(int(SuitKind::CARD_GRADE), asked, 3000 + asked,
                100 * count * (grade - 4) * (grade - 4));
        }
    return tableOf(rows);
});

const Maker cardLevels("Card_Qiang", [](const Tables&) {
    TableText text({"ID", "Card_Lvl", "CostNum"});
    for (int level = 1; level <= 10; ++level) text.row(25000 + level, level, level);
    return text;
});

const Maker blessing("Destiny_Grow", [](const Tables& tables) {
    constexpr int THREADS[] = {32, 38, 44, 52, 61, 71, 84, 98, 115, 134};
    constexpr int KNOTS[] = {0, 4, 4, 5, 6, 7, 9, 10, 13, 16};
    TableText text(
        {"Index", "Need", "Extra_Need", "AttriType", "Grow", "Total_Attri", "Attri_Ratio"});
    for (const EquipRow& equip : tables.all<EquipRow>()) {
        if (!equip.Destiny_C) continue;
        std::vector<int> attributes;
        for (const Gift& gift : giftsOf(equip)) attributes.push_back(gift.attribute);
        // A row serves ten blessings and is keyed by the first of them: 1, 11, up to 91. The first
        // band asks for threads in both columns, so the 0 at the front of KNOTS isn't used.
        for (int band = 0; band < 10; ++band) {
            const Pairs need = {{THREAD_OF_FATE, THREADS[band]}};
            text.row(Destiny_GrowRow::keyOf(equip.ID, band * 10 + 1), need,
                     band == 0 ? need : Pairs{{KNOT_OF_FATE, KNOTS[band]}}, attributes,
                     std::vector<int>{180000, 1350, 6600, 0}, std::vector(4, 0),
                     std::vector(4, 28 * (band + 1)));
        }
    }
    return text;
});

// The checks look up a row for each blessing up to DESTINY_MAX_BLESS, so this loop must reach at
// least that far.
const Maker ratio("Destiny_Ratio", [](const Tables&) {
    TableText text({"Lv", "Ratio"});
    for (int level = 1; level <= 100; ++level) text.row(level, 28 * level);
    return text;
});

}  // namespace
