/*
 * Reads battle numbers off tables or short lists: two curves, for ratings and for defence, the
 * scales by body size and the length of a round. Both curves are summed stretch by stretch in
 * table order, so their rows must rise.
 */
#include "app/config/battle/CombatRules.h"

#include <algorithm>
#include <map>

#include "app/config/battle/Damage_Derate.h"
#include "app/config/battle/Time.h"
#include "app/config/heroes/growth/Nature.h"

namespace game {

namespace {

/// The rows of Time; battles that have none last as long as most.
const std::map<BattleType, int> TIME_ROWS = {
    {BattleType::PVE, 1},        {BattleType::PVP, 3},          {BattleType::CLIMB_TOWER, 4},
    {BattleType::WORLD_BOSS, 5}, {BattleType::DEVIL_TRIALS, 6}, {BattleType::CAT_COIN, 7},
    {BattleType::CAT_EXP, 8},    {BattleType::FORM_TEAM, 9},    {BattleType::CAT_RUN, 10},
    {BattleType::GUILD_PVE, 11}, {BattleType::PUMO_ACT, 13},
};

}  // namespace

double calc_nature(const Tables& tables, double rating) {
    const Table<NatureRow>& curve = tables.all<NatureRow>();
    double points = 0, from = 0;
    // The last row only ends the curve: a higher rating earns nothing more. With fewer than two
    // rows the result is 0.
    for (size_t i = 0; i + 1 < curve.size(); ++i) {
        // A slope holds to one below the next row's level. With levels 1, 101, 201 and slopes 2
        // and 1, a rating of 150 gives 100 * 2 + 50 * 1 = 250.
        const double to = curve[i + 1].Nature_Lv - 1;
        if (rating <= to) return points + (rating - from) * curve[i].Nature_Add;
        points += (to - from) * curve[i].Nature_Add;
        from = to;
    }
    return points;
}

double calc_k(const Tables& tables, double defence) {
    double held = 0, rest = defence, last = 0;
    for (const Damage_DerateRow& stretch : tables.all<Damage_DerateRow>()) {
        const double slope = stretch.K / 100;
        // The endless stretch takes all the rest without reducing it, so it must be the last row.
        // With 50% up to 1000 and 20% beyond, a defence of 1500 holds off 500 + 100 = 600.
        if (stretch.Defence == 0) {
            held += rest * slope;
            continue;
        }
        const double width = stretch.Defence - last;
        last = stretch.Defence;
        if (width >= rest) return held + rest * slope;
        held += width * slope;
        rest -= width;
    }
    return held;
}

double shadowScale(int bodySize) { return bodySize <= 2 ? 0.66 : 1; }

double effectScale(int bodySize) {
    constexpr double SCALES[] = {0.8, 1, 1.2, 1.5};
    return SCALES[std::clamp(bodySize, 1, 4) - 1];
}

double roundTime(const Tables& tables, BattleType type) {
    const auto place = TIME_ROWS.find(type);
    // A type without an entry and an entry without a row both end at BATTLE_TIME.
    const TimeRow* row = place == TIME_ROWS.end() ? nullptr : tables.find<TimeRow>(place->second);
    return row ? row->Time : BATTLE_TIME;
}

}  // namespace game
