/*
 * Works out the yields, prices and plunder of the influence war from the config tables, without
 * any state of its own. Bonuses travel as percentage points and are applied where an amount is
 * computed; a missing row mostly counts as no bonus or no yield, while a missing price is returned
 * as nothing. Each faction's feature enters at one place: that of 1 in totalOutput, of 2 in
 * plunder, of 3 in heldMineOutput. Mind the units: stage outputs are for ten minutes, but
 * heldMineOutput returns an hourly figure, as totalOutput expects it.
 */
#include "app/config/InfluenceRules.h"

#include <cmath>

#include "app/config/Influence_Buff.h"
#include "app/config/Influence_Buy.h"
#include "app/config/Influence_Mine.h"
#include "app/config/Influence_Openbox.h"
#include "app/config/Influence_Upgrade.h"

namespace game {

namespace {

constexpr int PER_HOUR = 6;  // outputs are given for ten minutes
// Both influenceTrack and nextTrackStage begin here, so they agree on the first stage.
constexpr int64_t FIRST_TRACK_STAGE = 870'010'001;

int amount(const Tables& tables, WorldRule rule) {
    const auto* row = tables.find<Influence_WorldRow>(int(rule));
    return row ? row->Num : 0;
}

int output(const Tables& tables, int64_t stage) {
    const auto* row = tables.find<Stage_InfluenceRow>(stage);
    return row ? row->Production : 0;
}

}  // namespace

// A rule counts only on the day that has its number; on other days the bonus is 0.
int dayBonus(const Tables& tables, WorldRule rule, int ruleOfTheDay) {
    return int(rule) == ruleOfTheDay ? amount(tables, rule) : 0;
}

int topFactionLevel(const Tables& tables) {
    return int(tables.all<Influence_UpgradeRow>().size()) - 1;
}

// Features are read from row 1 alone, so they do not grow with the faction's level.
int factionFeature(const Tables& tables, int faction) {
    const auto* first = tables.find<Influence_UpgradeRow>(1);
    if (!first) return 0;
    return faction == 1   ? first->Feature1
           : faction == 2 ? first->Feature2
           : faction == 3 ? first->Feature3
                          : 0;
}

// As soon as there are rivals, their number decides and the own one is ignored. Buff is a
// percentage of the normal yield: 120 returns 20, and 80 returns -20.
int worldMineBonus(const Tables& tables, int own, int rivals) {
    constexpr int ALONE = 1, RIVALS = 2;
    const int type = rivals > 0 ? RIVALS : ALONE;
    const int held = rivals > 0 ? rivals : own;
    const auto* row = tables.all<Influence_BuffRow>().first(
        [&](const Influence_BuffRow& buff) { return buff.Type == type && buff.Num == held; });
    return row ? row->Buff - 100 : 0;
}

double heldMineOutput(const Tables& tables, int64_t mine, int faction, int ruleOfTheDay,
                      int worldMineBonus) {
    const auto* row = tables.find<Influence_MineRow>(mine);
    if (!row) return 0;
    const double today = 1 + dayBonus(tables, WorldRule::PRODUCTION, ruleOfTheDay) / 100.0;
    // Added after the percentages, so no bonus raises it. An output of 10 with 20 percent today
    // and 50 for world mines gives 10 * 6 * 1.2 * 1.5 = 108; a feature of 5 adds 30.
    const double feature = faction == 3 ? factionFeature(tables, faction) * PER_HOUR : 0;
    return output(tables, row->Stage_ID) * PER_HOUR * today * (1 + worldMineBonus / 100.0) +
           feature;
}

int totalOutput(const Tables& tables, int basePerHour, int faction,
                const std::vector<int64_t>& stagesTaken, double heldMine) {
    // The hourly base is brought to ten minutes to be summed with the stages. A base of 120, a
    // feature of 5 and a stage of 10 make 35, so 210 an hour; heldMine is hourly already and joins
    // after that.
    double perTenMinutes = double(basePerHour) / PER_HOUR;
    if (faction == 1) perTenMinutes += factionFeature(tables, faction);
    for (const int64_t stage : stagesTaken) perTenMinutes += output(tables, stage);
    return int(std::floor(perTenMinutes * PER_HOUR + heldMine));
}

std::optional<int> attackPrice(const Tables& tables, int used, int free) {
    // Rows count the paid attacks from 1: with 5 free and 7 used, the next is row 3.
    const auto* row = tables.find<Influence_BuyRow>(used - free + 1);
    return row ? std::optional(row->Cost) : std::nullopt;
}

std::optional<int> boxPrice(const Tables& tables, int opened, int free) {
    // Free openings cost 0, which differs from nothing, the answer when no row has a price.
    if (opened < free) return 0;
    const auto* row = tables.find<Influence_OpenboxRow>(opened - free + 1);
    return row ? std::optional(row->Cost) : std::nullopt;
}

Plunder plunder(const Tables& tables, const PlunderCase& attack) {
    constexpr int FAR_STRONGER_BY = 10;
    // The percentages are summed before they are applied: 50 for the day, less 30 for the lead,
    // plus 10 on Sunday give 130 percent. A stock of 1000 at 20 percent then yields 260.
    int percent = dayBonus(tables, WorldRule::PLUNDER, attack.ruleOfTheDay);
    if (attack.levelLead >= FAR_STRONGER_BY) percent -= amount(tables, WorldRule::FAR_STRONGER);
    if (attack.sunday && attack.targetLeads) percent += amount(tables, WorldRule::SUNDAY_LEADER);
    // In whole numbers: a float would lose one where the result comes out even.
    const int64_t ore = int64_t(attack.stock) * attack.basePercent * (100 + percent) / 10'000;
    return {int(ore), attack.faction == 2 ? factionFeature(tables, 2) : 0};
}

std::vector<const Stage_InfluenceRow*> influenceTrack(const Tables& tables) {
    constexpr int OWN_TRACK = 1;
    std::vector<const Stage_InfluenceRow*> track;
    // The first id without a row ends the track, so the ids must have no gap. Rows of another type
    // are skipped but keep the walk going.
    for (int64_t id = FIRST_TRACK_STAGE;; ++id) {
        const auto* row = tables.find<Stage_InfluenceRow>(id);
        if (!row) return track;
        if (row->Type == OWN_TRACK) track.push_back(row);
    }
}

int64_t nextTrackStage(const Tables& tables, int64_t lastTaken) {
    if (lastTaken == 0) return FIRST_TRACK_STAGE;
    const auto* row = tables.find<Stage_InfluenceRow>(lastTaken);
    // An explicit successor goes before the next id. Whether that next id has a row is not
    // checked, so after the last stage the result may name none.
    return row && row->Follow_Stage_ID ? row->Follow_Stage_ID : lastTaken + 1;
}

}  // namespace game
