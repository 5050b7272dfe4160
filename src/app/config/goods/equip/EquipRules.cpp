/*
 * Turns rows of the equipment tables into attributes, costs, limits and advice for a piece at a
 * given star, level and blessing. Strengthening and star attributes come from a growth row for
 * piece and star, while blessing comes from rows shared by ten levels and is added on top. The
 * planning functions repeat the cost of a single step and compare the running sum with what is
 * held. Nothing is spent or stored here; callers pass in the present state and get a result.
 */
#include "app/config/goods/equip/EquipRules.h"

#include <algorithm>
#include <cmath>

#include "app/config/Const.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Destiny_Ratio.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/goods/equip/Equip_Recommend.h"

namespace game {

namespace {

constexpr int BAND = 10;  // bless levels that share a row

// Levels 1 to 10 give 1 and 11 to 20 give 11, the first level by which Destiny_Grow is keyed.
int bandStart(int bless) { return (bless - 1) / BAND * BAND + 1; }

double at(const std::vector<double>& values, size_t position, double otherwise) {
    return position < values.size() ? values[position] : otherwise;
}

// A single ratio holds for all attributes of the row; in a longer or empty list a missing place
// means 100 percent.
double ratioAt(const Equip_GrowRow& row, size_t position) {
    if (row.Attri_Ratio.size() == 1) return row.Attri_Ratio.front();
    return at(row.Attri_Ratio, position, 100);
}

int64_t adviceOf(const Equip_RecommendRow& row, Seat seat, Job job) {
    using R = Equip_RecommendRow;
    // Seats have one column each except the weapon, whose column depends on the job. Its null
    // place is never read because weapons take the other list.
    static constexpr int64_t R::*SEAT[] = {&R::Seat1, &R::Seat2, &R::Seat3, &R::Seat4,
                                           nullptr,   &R::Seat6, &R::Seat7, &R::Seat8};
    static constexpr int64_t R::*WEAPON[] = {&R::Weapon1, &R::Weapon2, &R::Weapon3, &R::Weapon4,
                                             &R::Weapon5};
    if (seat != Seat::WEAPON) return row.*SEAT[int(seat) - 1];
    return job == Job::GENERAL ? 0 : row.*WEAPON[int(job) - 1];
}

}  // namespace

const Equip_GrowRow* equipGrowth(const Tables& tables, int64_t equip, int star) {
    return tables.find<Equip_GrowRow>(Equip_GrowRow::keyOf(equip, star));
}

// Adding 0.5 before the floor rounds halves up: base 10, level 5, growth 1.5 and ratio 110 make
// 19.25, shown as 19.
int64_t cal_equip_attri(double base, int level, double growth, double ratio) {
    return int64_t(std::floor((base + level * growth) * ratio / 100 + 0.5));
}

std::vector<EquipAttribute> getEquipAttributes(const Tables& tables, int64_t equip, int level,
                                               int star, int bless) {
    std::vector<EquipAttribute> result;
    const Equip_GrowRow* row = equipGrowth(tables, equip, star);
    if (!row) return result;
    // The summed values take precedence, and AttriBase serves only where a row has none. Both are
    // hundredths, as is the growth, hence the divisions below.
    const std::vector<double>& base = row->Sum_Attri.empty() ? row->AttriBase : row->Sum_Attri;
    for (size_t i = 0; i < row->AttriType.size(); ++i) {
        EquipAttribute& a = result.emplace_back();
        a.id = row->AttriType[i];
        a.base = at(base, i, 0) / 100;
        a.lvGrow = at(row->Qiang_Grow, i, 0) / 100;
        a.ratio = ratioAt(*row, i);
        a.attri = cal_equip_attri(a.base, level, a.lvGrow, a.ratio);
    }
    // Screens show the blessing beside the piece's own attributes, place by place.
    const std::vector<AttrAmount> blessing = blessAttributes(tables, equip, bless);
    // Matching goes by position and not by attribute id, so both tables have to list the
    // attributes in the same order. The own amount is already rounded; the floor only cuts the
    // fraction of the blessing.
    for (size_t i = 0; i < std::min(result.size(), blessing.size()); ++i)
        result[i].attri = int64_t(std::floor(double(result[i].attri) + blessing[i].value));
    return result;
}

// Only attri becomes a difference; base, growth and ratio stay those of the state afterwards.
// Without a growth row for the state before, the full amounts count as gained. Blessing is left
// out on both sides.
std::vector<EquipAttribute> getEquipAttriAdd(const Tables& tables, int64_t equip, int levelBefore,
                                             int levelAfter, int starBefore, int starAfter) {
    const auto before = getEquipAttributes(tables, equip, levelBefore, starBefore);
    auto after = getEquipAttributes(tables, equip, levelAfter, starAfter);
    for (size_t i = 0; i < std::min(before.size(), after.size()); ++i)
        after[i].attri -= before[i].attri;
    return after;
}

std::vector<AttrAmount> blessAttributes(const Tables& tables, int64_t equip, int bless) {
    std::vector<AttrAmount> result;
    if (bless <= 0) return result;
    // Level 23 reads the row starting at 21 but its own ratio: a growth of 500 with a ratio of
    // 3000 adds 150.
    const auto& band = tables.get<Destiny_GrowRow>(Destiny_GrowRow::keyOf(equip, bandStart(bless)));
    const double ratio = tables.get<Destiny_RatioRow>(bless).Ratio;
    for (size_t i = 0; i < band.AttriType.size(); ++i)
        result.push_back({band.AttriType[i], at(band.Grow, i, 0) * ratio / 10000});
    return result;
}

int getEquipMaxStar(const Tables& tables, int64_t equip) {
    const EquipRow* row = tables.find<EquipRow>(equip);
    return row ? row->Jing_Max.value_or(EQUIP_MAX_STAR) : EQUIP_MAX_STAR;
}

int getEquipMaxLv(const Tables& tables, int64_t equip, int star) {
    // The star is brought into the piece's range first, so one above the highest gives the limit
    // of the highest.
    const int known = std::clamp(star, 0, getEquipMaxStar(tables, equip));
    const Equip_GrowRow* row = equipGrowth(tables, equip, known);
    return row ? row->Max_lvl : 0;
}

TextId getEquipTitle(const Tables& tables, int64_t equip, int star) {
    const Equip_GrowRow* row = star > 0 ? equipGrowth(tables, equip, star) : nullptr;
    return row ? row->Title : TextId();
}

int strengthenCost(const Tables& tables, int quality, Seat seat, int star, int level) {
    // Rows are keyed by the level that the step leads to, hence the 1.
    const auto& row = tables.get<Equip_QiangRow>(Equip_QiangRow::keyOf(quality, star, level + 1));
    switch (seat) {
        case Seat::HEAD:
            return row.Hat;
        case Seat::WING:
            return row.Wing;
        case Seat::WEAPON:
            return row.Weapon;
        default:
            return row.Orun;
    }
}

// The sum goes on past the coins, as the cost covers the whole way. With steps of 100, 200 and 300
// from level 5 to 8 and 350 coins, cost is 600 and reached is 7. A wanted level not above the
// present one costs nothing.
StrengthenPlan strengthenPlan(const Tables& tables, int quality, Seat seat, int star, int level,
                              int wanted, int64_t coins) {
    StrengthenPlan plan{0, level};
    for (int step = level; step < wanted; ++step) {
        plan.cost += strengthenCost(tables, quality, seat, star, step);
        if (plan.cost <= coins) plan.reached = step + 1;
    }
    return plan;
}

StarBill starBill(const Tables& tables, const std::vector<ItemCount>& materials,
                  const Holdings& held) {
    const std::vector<ItemCount>& prices = tables.constants().EQUIP_STARUP_ITEM_TO_DIAMOND;
    StarBill bill;
    for (const auto& [id, needed] : materials) {
        // What is held beyond the need isn't listed. With 7 held of 10 and a price of 20, the item
        // appears with 7 and 60 diamonds are added.
        const int64_t has = std::min(held(id), needed);
        bill.items.push_back({id, has});
        if (has == needed) continue;
        const auto price = std::ranges::find(prices, id, &ItemCount::id);
        if (price == prices.end())
            bill.lacking.push_back(id);
        else
            bill.diamonds += (needed - has) * price->count;
    }
    return bill;
}

std::vector<ItemCount> getDestinyBlessMaterial(const Tables& tables, int64_t equip, int bless) {
    const int next = bless + 1;
    if (next > DESTINY_MAX_BLESS) return {};
    const int first = bandStart(next);
    const auto* band = tables.find<Destiny_GrowRow>(Destiny_GrowRow::keyOf(equip, first));
    if (!band) return {};
    // The step onto the first level of a row has its own price: from 20 to 21 takes Extra_Need,
    // from 21 to 22 takes Need.
    return next == first ? band->Extra_Need : band->Need;
}

int getMaxDestinyBlessLevel(const Tables& tables, int64_t equip, int bless, const Holdings& held) {
    // Needs add up over all levels climbed so far, because the same stock has to pay for them
    // together.
    std::vector<ItemCount> spent;
    for (; bless < DESTINY_MAX_BLESS; ++bless) {
        for (const ItemCount& material : getDestinyBlessMaterial(tables, equip, bless))
            addItem(spent, material);
        const auto covered = [&](const ItemCount& item) { return held(item.id) >= item.count; };
        if (!std::all_of(spent.begin(), spent.end(), covered)) break;
    }
    return bless;
}

int destinySkillLevel(const DestinySkill& skill, int bless) {
    // Without thresholds the blessing plays no part.
    if (skill.levels.empty()) return 2001;
    // Thresholds must ascend. With 10 and 30, a blessing of 9 gives 0, 10 gives 1001 and 30 gives
    // 1002.
    const auto above = std::find_if(skill.levels.begin(), skill.levels.end(),
                                    [&](int threshold) { return threshold > bless; });
    const int reached = int(above - skill.levels.begin());
    return reached > 0 ? 1000 + reached : 0;
}

bool canWear(const EquipRow& equip, Job job, int level) {
    return (equip.Job == Job::GENERAL || equip.Job == job) && equip.Equip_Level <= level;
}

int recommendPriority(const EquipRow& equip, const std::vector<int>& recommend) {
    int priority = 0;
    for (const int side : equip.Jobside) {
        const auto found = std::find(recommend.begin(), recommend.end(), side);
        // Earlier sides weigh more: in a list of three they add 2, 1 and 0, so the last counts no
        // more than one that is absent.
        if (found != recommend.end()) priority += int(recommend.end() - found) - 1;
    }
    return priority;
}

EquipAdvice getRecommandEquip(const Tables& tables, int64_t progress, Seat seat, Job job) {
    const auto& rows = tables.all<Equip_RecommendRow>();
    // Goes from the last row back, so the furthest stage already reached wins; a row without
    // advice for this seat and job gives way to the one before.
    for (size_t i = rows.size(); i-- > 0;) {
        const int64_t equip = rows[i].Stage_ID <= progress ? adviceOf(rows[i], seat, job) : 0;
        if (!equip) continue;
        const std::vector<int64_t>& stages = tables.get<EquipRow>(equip).GET.stage;
        return {equip, stages.empty() ? 0 : stages.front()};
    }
    return {};
}

// Quality 1 gets the first advised piece in table order and quality 2 the second. Rows without
// advice don't count, since the countdown runs only when a piece was found.
int64_t betterEquip(const Tables& tables, int quality, Seat seat, Job job) {
    if (quality >= 3) return 0;
    for (const Equip_RecommendRow& row : tables.all<Equip_RecommendRow>())
        if (const int64_t equip = adviceOf(row, seat, job); equip && --quality == 0) return equip;
    return 0;
}

}  // namespace game
