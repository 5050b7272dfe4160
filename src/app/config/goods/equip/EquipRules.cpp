#include "app/config/goods/equip/EquipRules.h"

#include <algorithm>
#include <cmath>

#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Destiny_Ratio.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/goods/equip/Equip_Recommend.h"

namespace game {

namespace {

constexpr int BAND = 10;  // bless levels that share a row
constexpr int SEATS = 8;
constexpr int ALL_CARDS = 11;  // the holes of eight pieces
constexpr int64_t FIRST_SUIT = 820000000;

int bandStart(int bless) { return (bless - 1) / BAND * BAND + 1; }

double at(const std::vector<double>& values, size_t position, double otherwise) {
    return position < values.size() ? values[position] : otherwise;
}

double ratioAt(const Equip_GrowRow& row, size_t position) {
    if (row.Attri_Ratio.size() == 1) return row.Attri_Ratio.front();
    return at(row.Attri_Ratio, position, 100);
}

int64_t adviceOf(const Equip_RecommendRow& row, Seat seat, Job job) {
    using R = Equip_RecommendRow;
    static constexpr int64_t R::*SEAT[] = {&R::Seat1, &R::Seat2, &R::Seat3, &R::Seat4,
                                           nullptr,   &R::Seat6, &R::Seat7, &R::Seat8};
    static constexpr int64_t R::*WEAPON[] = {&R::Weapon1, &R::Weapon2, &R::Weapon3, &R::Weapon4,
                                             &R::Weapon5};
    if (seat != Seat::WEAPON) return row.*SEAT[int(seat) - 1];
    return job == Job::GENERAL ? 0 : row.*WEAPON[int(job) - 1];
}

int64_t suitIfAny(const Tables& tables, int64_t suit) {
    return tables.find<Equip_MasterRow>(suit) ? suit : 0;
}

std::vector<WornCard> allCards(const std::vector<WornEquip>& worn) {
    std::vector<WornCard> cards;
    for (const WornEquip& piece : worn)
        cards.insert(cards.end(), piece.cards.begin(), piece.cards.end());
    return cards;
}

int64_t qualitySuit(const Tables& tables, const std::vector<WornEquip>& worn) {
    if (worn.size() < SEATS) return 0;
    int quality = 100, star = 100;
    for (const WornEquip& piece : worn) {
        quality = std::min(quality, tables.get<EquipRow>(piece.id).Quality);
        star = std::min(star, piece.star);
    }
    return suitIfAny(tables, FIRST_SUIT + quality * 10000 + star);
}

int64_t cardLevelSuit(const Tables& tables, const std::vector<WornEquip>& worn) {
    if (worn.size() < SEATS) return 0;
    int level = 100;
    for (const WornEquip& piece : worn) {
        if (int(piece.cards.size()) < tables.get<EquipRow>(piece.id).Hole) return 0;
        for (const WornCard& card : piece.cards) level = std::min(level, card.level);
    }
    return level > 0 ? suitIfAny(tables, FIRST_SUIT + int(SuitKind::CARD_LEVEL) * 10000 + level)
                     : 0;
}

int64_t cardGradeSuit(const Tables& tables, const std::vector<WornEquip>& worn) {
    const std::vector<WornCard> cards = allCards(worn);
    const int highest = cards.size() >= ALL_CARDS ? 7 : 5;
    for (int grade = highest; grade >= 5; --grade) {
        const auto fits = [&](const WornCard& card) { return card.grade >= grade; };
        for (int count = int(std::count_if(cards.begin(), cards.end(), fits)); count > 0; --count) {
            const int64_t suit =
                FIRST_SUIT + int(SuitKind::CARD_GRADE) * 10000 + grade * 100 + count;
            if (tables.find<Equip_MasterRow>(suit)) return suit;
        }
    }
    return 0;
}

}  // namespace

const Equip_GrowRow* equipGrowth(const Tables& tables, int64_t equip, int star) {
    return tables.find<Equip_GrowRow>(equipGrowthId(equip, star));
}

int64_t cal_equip_attri(double base, int level, double growth, double ratio) {
    return int64_t(std::floor((base + level * growth) * ratio / 100 + 0.5));
}

std::vector<EquipAttribute> getEquipAttributes(const Tables& tables, int64_t equip, int level,
                                               int star, int bless) {
    std::vector<EquipAttribute> result;
    const Equip_GrowRow* row = equipGrowth(tables, equip, star);
    if (!row) return result;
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
    for (size_t i = 0; i < std::min(result.size(), blessing.size()); ++i)
        result[i].attri = int64_t(std::floor(double(result[i].attri) + blessing[i].value));
    return result;
}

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
    const auto& band = tables.get<Destiny_GrowRow>(equip * 1000 + bandStart(bless));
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
    const int known = std::clamp(star, 0, getEquipMaxStar(tables, equip));
    const Equip_GrowRow* row = equipGrowth(tables, equip, known);
    return row ? row->Max_lvl : 0;
}

TextId getEquipTitle(const Tables& tables, int64_t equip, int star) {
    const Equip_GrowRow* row = star > 0 ? equipGrowth(tables, equip, star) : nullptr;
    return row ? row->Title : TextId();
}

int strengthenCost(const Tables& tables, int quality, Seat seat, int star, int level) {
    const auto& row =
        tables.get<Equip_QiangRow>(190000000 + quality * 10000 + star * 10 + level + 1);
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

StrengthenPlan strengthenPlan(const Tables& tables, int quality, Seat seat, int star, int level,
                              int wanted, int64_t coins) {
    StrengthenPlan plan{0, level};
    for (int step = level; step < wanted; ++step) {
        plan.cost += strengthenCost(tables, quality, seat, star, step);
        if (plan.cost <= coins) plan.reached = step + 1;
    }
    return plan;
}

std::vector<ItemCount> meltReturn(const Tables& tables, const std::vector<GrownEquip>& pieces) {
    std::vector<ItemCount> result;
    int64_t coins = 0;
    for (const GrownEquip& piece : pieces) {
        const auto& row = tables.get<EquipRow>(piece.id);
        coins += row.Price;
        for (int star = piece.star; star >= 0; --star) {
            const int levels =
                star == piece.star ? piece.level : getEquipMaxLv(tables, piece.id, star);
            for (int level = 0; level < levels; ++level)
                coins += strengthenCost(tables, row.Quality, row.Seat, star, level);
            const auto& growth = tables.get<Equip_GrowRow>(equipGrowthId(piece.id, star));
            for (const ItemCount& material : growth.JingMaterial) addItem(result, material);
        }
    }
    addItem(result, {ITEM_COIN_ID, coins});
    return result;
}

std::vector<ItemCount> getDestinyBlessMaterial(const Tables& tables, int64_t equip, int bless) {
    const int next = bless + 1;
    if (next > DESTINY_MAX_BLESS) return {};
    const int first = bandStart(next);
    const auto* band = tables.find<Destiny_GrowRow>(equip * 1000 + first);
    if (!band) return {};
    return next == first ? band->Extra_Need : band->Need;
}

int getMaxDestinyBlessLevel(const Tables& tables, int64_t equip, int bless,
                            const std::function<int64_t(int64_t item)>& held) {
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
    if (skill.levels.empty()) return 2001;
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
        if (found != recommend.end()) priority += int(recommend.end() - found) - 1;
    }
    return priority;
}

EquipAdvice getRecommandEquip(const Tables& tables, int64_t progress, Seat seat, Job job) {
    const auto& rows = tables.all<Equip_RecommendRow>();
    for (size_t i = rows.size(); i-- > 0;) {
        const int64_t equip = rows[i].Stage_ID <= progress ? adviceOf(rows[i], seat, job) : 0;
        if (!equip) continue;
        const std::vector<int64_t>& stages = tables.get<EquipRow>(equip).GET.stage;
        return {equip, stages.empty() ? 0 : stages.front()};
    }
    return {};
}

int64_t betterEquip(const Tables& tables, int quality, Seat seat, Job job) {
    if (quality >= 3) return 0;
    for (const Equip_RecommendRow& row : tables.all<Equip_RecommendRow>())
        if (const int64_t equip = adviceOf(row, seat, job); equip && --quality == 0) return equip;
    return 0;
}

std::array<int64_t, 3> activeSuits(const Tables& tables, const std::vector<WornEquip>& worn) {
    return {qualitySuit(tables, worn), cardLevelSuit(tables, worn), cardGradeSuit(tables, worn)};
}

int64_t getFirstEquipSuit(const Tables& tables, int slot) {
    const auto& rows = tables.all<Equip_MasterRow>();
    const int kind = slot == 2   ? int(SuitKind::CARD_LEVEL)
                     : slot == 3 ? int(SuitKind::CARD_GRADE)
                                 : 0;
    const Equip_MasterRow* row =
        rows.first([&](const Equip_MasterRow& suit) { return kind == 0 || suit.Type == kind; });
    return row ? row->ID : 0;
}

SuitProgress getEquipSuitProgress(const Tables& tables, int64_t suit,
                                  const std::vector<WornEquip>& worn) {
    const auto* row = tables.find<Equip_MasterRow>(suit);
    if (!row) return {};
    const int asked = int(suit % 100);
    const std::vector<WornCard> cards = allCards(worn);
    if (row->Type == int(SuitKind::CARD_LEVEL)) {
        const auto fits = [&](const WornCard& card) { return card.level >= asked; };
        return {int(std::count_if(cards.begin(), cards.end(), fits)), ALL_CARDS};
    }
    if (row->Type == int(SuitKind::CARD_GRADE)) {
        const int grade = int(suit / 100 % 10);
        const auto fits = [&](const WornCard& card) { return card.grade >= grade; };
        return {int(std::count_if(cards.begin(), cards.end(), fits)), asked};
    }
    const auto fits = [&](const WornEquip& piece) {
        return piece.star >= asked && tables.get<EquipRow>(piece.id).Quality >= row->Type;
    };
    return {int(std::count_if(worn.begin(), worn.end(), fits)), SEATS};
}

}  // namespace game
