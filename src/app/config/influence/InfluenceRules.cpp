/*
 * Computes the amounts of the influence war from its tables: donations, mine outputs, attack and
 * box prices, plunder and the player's track of stages. Bonuses that depend on the day pass
 * through dayBonus, which compares a rule with the rule of the day given by the caller. What a
 * faction is special for comes from factionFeature and is applied where it belongs: faction 1 in
 * totalOutput, faction 2 in plunder, faction 3 in heldMineOutput. Missing rows mostly count as 0,
 * while a missing price row means that nothing more is sold.
 */
#include "app/config/influence/InfluenceRules.h"

#include <cmath>

#include "app/config/Const.h"
#include "app/config/influence/Influence_Buff.h"
#include "app/config/influence/Influence_Buy.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Openbox.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "app/config/text/FormatText.h"

namespace game {

namespace {

constexpr int64_t FIRST_TRACK_STAGE = 870'010'001;

int amount(const Tables& tables, WorldRule rule) {
    const auto* row = tables.find<Influence_WorldRow>(int(rule));
    return row ? row->Num : 0;
}

int output(const Tables& tables, int64_t stage) {
    const auto* row = tables.find<Stage_InfluenceRow>(stage);
    return row ? row->Production : 0;
}

int ofKind(const std::vector<int>& amounts, int kind) {
    // Kinds count from 1; one outside the list gives 0.
    return kind >= 1 && kind <= std::ssize(amounts) ? amounts[size_t(kind) - 1] : 0;
}

}  // namespace

std::string influenceWorldId(int64_t world, int faction) {
    // Zero padding keeps the parts at fixed places: world 12 and faction 3 give "10001203".
    return formatText("1%05d%02d", world, faction);
}

int dayBonus(const Tables& tables, WorldRule rule, int ruleOfTheDay) {
    return int(rule) == ruleOfTheDay ? amount(tables, rule) : 0;
}

int topFactionLevel(const Tables& tables) {
    return int(tables.all<Influence_UpgradeRow>().size()) - 1;
}

int factionFeature(const Tables& tables, int faction) {
    // The features are read from the row of level 1, whatever level the faction has.
    const auto* first = tables.find<Influence_UpgradeRow>(1);
    if (!first) return 0;
    return faction == 1   ? first->Feature1
           : faction == 2 ? first->Feature2
           : faction == 3 ? first->Feature3
                          : 0;
}

int donationOre(const Tables& tables, int level, int kind) {
    const auto* row = tables.find<Influence_UpgradeRow>(level);
    return row ? ofKind(row->Donate_Num, kind) : 0;
}

int donationPoints(const Tables& tables, int kind) {
    const std::vector<int>& points = tables.constants().INFLUENCE_DONATEPOINT;
    // These points stand in when the constant is empty.
    return ofKind(points.empty() ? std::vector{5, 3, 2} : points, kind);
}

int dailyDonationPoints(const Tables& tables, int ruleOfTheDay) {
    return tables.constants().INFLUENCE_DONATETIME +
           dayBonus(tables, WorldRule::DONATIONS, ruleOfTheDay);
}

const Stage_InfluenceRow* guardStageOf(const Tables& tables, int64_t mine) {
    const auto* row = tables.find<Influence_MineRow>(mine);
    return row ? tables.find<Stage_InfluenceRow>(row->Stage_ID) : nullptr;
}

bool mayAttackMine(const Tables& tables, int64_t mine, int64_t holder, int64_t faction,
                   int64_t level) {
    const auto* row = tables.find<Influence_MineRow>(mine);
    // The faction's level must reach that of the mine, and its own mine is no target. A mine still
    // held by its guard has holder 0, which differs from a real faction.
    return row && row->Influence_lv <= level && holder != faction;
}

int worldMineBonus(const Tables& tables, int own, int rivals) {
    constexpr int ALONE = 1, RIVALS = 2;
    // As soon as rivals hold a mine, their number alone picks the row and the faction's own count
    // is ignored.
    const int type = rivals > 0 ? RIVALS : ALONE;
    const int held = rivals > 0 ? rivals : own;
    const auto* row = tables.all<Influence_BuffRow>().first(
        [&](const Influence_BuffRow& buff) { return buff.Type == type && buff.Num == held; });
    // The table holds the whole percentage, so 120 becomes a change of 20.
    return row ? row->Buff - 100 : 0;
}

double heldMineOutput(const Tables& tables, int64_t mine, int faction, int ruleOfTheDay,
                      int worldMineBonus) {
    const Stage_InfluenceRow* stage = guardStageOf(tables, mine);
    if (!stage) return 0;
    // Divided last, so that an even result is exact.
    const double percents =
        (100 + dayBonus(tables, WorldRule::PRODUCTION, ruleOfTheDay)) * (100 + worldMineBonus);
    const int feature = faction == 3 ? factionFeature(tables, faction) : 0;
    // With a production of 50, a day bonus of 10 and a mine bonus of 20, this is 50 * 6 * 110 *
    // 120 / 10,000 = 396 an hour. The feature is added afterwards, so the percentages don't raise
    // it.
    return stage->Production * OUTPUTS_PER_HOUR * percents / 10'000 + feature * OUTPUTS_PER_HOUR;
}

int totalOutput(const Tables& tables, int basePerHour, int faction,
                const std::vector<int64_t>& stagesTaken, double heldMine) {
    int perTenMinutes = faction == 1 ? factionFeature(tables, faction) : 0;
    for (const int64_t stage : stagesTaken) perTenMinutes += output(tables, stage);
    // Stages and the feature are per ten minutes and get multiplied; the base and the held mine
    // are per hour already.
    return basePerHour + perTenMinutes * OUTPUTS_PER_HOUR + int(std::floor(heldMine));
}

int freeAttacks(const Tables& tables, int ruleOfTheDay) {
    return tables.constants().INFLUENCE_FREEROB +
           dayBonus(tables, WorldRule::ATTACKS, ruleOfTheDay);
}

std::optional<int> attackPrice(const Tables& tables, int used, int free) {
    // Rows count the paid attacks from 1: with 5 free ones, 5 used lead to row 1 and 7 used to row
    // 3.
    const auto* row = tables.find<Influence_BuyRow>(used - free + 1);
    return row ? std::optional(row->Cost) : std::nullopt;
}

std::optional<int> boxPrice(const Tables& tables, int opened, int free) {
    if (opened < free) return 0;
    const auto* row = tables.find<Influence_OpenboxRow>(opened - free + 1);
    return row ? std::optional(row->Cost) : std::nullopt;
}

Plunder plunder(const Tables& tables, const PlunderCase& attack) {
    constexpr int FAR_STRONGER_BY = 10;
    int percent = dayBonus(tables, WorldRule::PLUNDER, attack.ruleOfTheDay);
    // The changes are summed into one percentage before they are applied, so their order doesn't
    // matter.
    if (attack.levelLead >= FAR_STRONGER_BY) percent -= amount(tables, WorldRule::FAR_STRONGER);
    if (attack.sunday && attack.targetLeads) percent += amount(tables, WorldRule::SUNDAY_LEADER);
    // In whole numbers: a float would lose one where the result comes out even.
    const int64_t ore = int64_t(attack.stock) * attack.basePercent * (100 + percent) / 10'000;
    return {int(ore), attack.faction == 2 ? factionFeature(tables, 2) : 0};
}

std::vector<const Stage_InfluenceRow*> influenceTrack(const Tables& tables) {
    constexpr int OWN_TRACK = 1;
    std::vector<const Stage_InfluenceRow*> track;
    // Ids are taken one by one until the first gap. Stages of another type are left out but don't
    // end the walk.
    for (int64_t id = FIRST_TRACK_STAGE;; ++id) {
        const auto* row = tables.find<Stage_InfluenceRow>(id);
        if (!row) return track;
        if (row->Type == OWN_TRACK) track.push_back(row);
    }
}

int64_t nextTrackStage(const Tables& tables, int64_t lastTaken) {
    if (lastTaken == 0) return FIRST_TRACK_STAGE;
    const auto* row = tables.find<Stage_InfluenceRow>(lastTaken);
    // Without a follower in the table the next id is assumed, and not looked up, so after the last
    // stage it may name none.
    return row && row->Follow_Stage_ID ? row->Follow_Stage_ID : lastTaken + 1;
}

}  // namespace game
