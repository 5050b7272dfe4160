/*
 * Checks the tables of the game modes for broken references and for ladders with holes: cat gates,
 * tower, bosses, hunting, arena, influence, mode shops and team fights. Each group is a constant
 * that wraps a lambda; the lambda walks the rows of the Check it is given and reports through
 * at(row) or fault. The templates checkSteps and checkBrackets compare a row with the one read
 * just before it, so the order of rows in a table is part of what they test. The groups share no
 * state beyond the Check passed to them.
 */
#include <algorithm>

#include "app/config/arena/LadderRules.h"
#include "app/config/arena/PVP_Reward.h"
#include "app/config/arena/Pvp_refresh.h"
#include "app/config/arena/Robot.h"
#include "app/config/arena/Team_Fight_Date.h"
#include "app/config/arena/Team_Fight_Goal.h"
#include "app/config/arena/Team_Fight_Reward.h"
#include "app/config/arena/Team_Fight_Skill.h"
#include "app/config/arena/War.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/challenge/Boss_Paiming.h"
#include "app/config/challenge/CatRewards.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/challenge/HuntingRules.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/challenge/Tower_buff.h"
#include "app/config/challenge/WorldBoss_Damage_Reward.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ModeShop.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/Influence_Buff.h"
#include "app/config/influence/Influence_Buy.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Openbox.h"
#include "app/config/influence/Influence_Reward.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

/// Readers stop at the first step that is out of reach, so the steps of a gate must rise.
template <class Row>
void checkSteps(Check& check) {
    // Null until the first row is done. The condition below tests it before anything else, so the
    // first row of a table passes.
    const Row* last = nullptr;
    for (const Row& row : check.rows<Row>()) {
        // Neighbours are compared, and a new Eden_ID starts a new ladder. Within a gate 100, 250,
        // 250 fails at the third row, because equal damage is no step up. The rows of a gate have
        // to stand together to be seen as one ladder.
        check.at(row).holds(!last || last->Eden_ID != row.Eden_ID || last->Damage < row.Damage,
                            "Damage", "must rise within a gate");
        last = &row;
    }
}

const CheckGroup edenChecks([](Check& check) {
    checkSteps<CatOrunRewardRow>(check);
    checkSteps<CatExpRewardRow>(check);
    checkSteps<CatDiaRewardRow>(check);
    checkSteps<CatRunRewardRow>(check);
    constexpr int TOP_LEVEL = 100;
    for (const EdenRow& row : check.rows<EdenRow>()) {
        const auto at = check.at(row);
        at.refers<StageRow>("Stage_ID", row.Stage_ID);
        // The gate is tried with the difficulty one under its own and with TOP_LEVEL. One that
        // isn't OPEN even then is reported as never opening.
        const int below = difficultyOfGate(row.Eden_ID) - 1;
        at.holds(gateState(check.tables, row.Eden_ID, below, TOP_LEVEL) == GateState::OPEN,
                 "Stage_ID", "never opens");
        at.holds(fullCatDamage(check.tables, row.Eden_ID) > 0, "Eden_ID", "pays nothing");
    }
    for (const CatLabRow& row : check.rows<CatLabRow>())
        check.at(row).refers<Stage_CatlabRow>("Stage_ID", row.Stage_ID);
});

const CheckGroup towerChecks([](Check& check) {
    // The difficulty is the row's place in the table, from 1, and not a column. Reordering the
    // rows would make towerStage look for other stages; towerStages counts in the same way when it
    // hands out the ids.
    int difficulty = 0;
    for (const Difficult_towerRow& row : check.rows<Difficult_towerRow>()) {
        ++difficulty;
        const auto at = check.at(row);
        at.refers<ItemRow>("Drop", row.Drop);
        for (int floor = 1; floor <= towerFloors(row); ++floor)
            at.refers<StageRow>("Floor", towerStage(check.tables, difficulty, floor));
    }
    for (const Tower_buffRow& row : check.rows<Tower_buffRow>()) {
        const auto at = check.at(row);
        at.refers<BuffRow>("BUFF_ID", row.BUFF_ID);
        // Emptiness is tested first, so that element 0 is read from a list that has one. Later
        // effects aren't compared with BUFF_TYPE.
        at.holds(!row.Value_Eff.empty() && row.Value_Eff[0].kind == row.BUFF_TYPE, "Value_Eff",
                 "not what BUFF_TYPE says");
    }
});

/// A rank or a damage in no bracket would earn nothing.
template <class Row>
void checkBrackets(Check& check, const char* column, Range Row::*bracket, auto&& group) {
    const Row* last = nullptr;
    for (const Row& row : check.rows<Row>()) {
        const Range& range = row.*bracket;
        const bool first = !last || group(*last) != group(row);
        // A new group has no bracket before it, so a default Range stands in. With both its ends
        // at 0, the first bracket must start from 1.
        const Range before = first ? Range() : last->*bracket;
        // A bracket whose to is 0 covers one value and ends at its from. After 2 to 5 the next
        // must start from 6; after a lone 6 it must start from 7. A gap and an overlap both fail.
        const int64_t end = before.to ? before.to : before.from;
        check.at(row).holds(range.from == end + 1, column, "doesn't join the bracket before");
        last = &row;
    }
}

const CheckGroup bossChecks([](Check& check) {
    // One key for all rows makes the whole table a single ladder, while the lambdas below that
    // return a stage start a new ladder at each change of stage.
    const auto together = [](const auto&) { return 0; };
    checkBrackets(check, "Paiming", &PVE_Damage_PaimingRow::Paiming, together);
    checkBrackets(check, "Paiming", &Boss_PaimingRow::Paiming,
                  [](auto& row) { return row.Stage_ID; });
    checkBrackets(check, "damage", &WorldBoss_Damage_RewardRow::damage,
                  [](auto& row) { return row.StageID; });
    for (const Boss_PaimingRow& row : check.rows<Boss_PaimingRow>())
        check.at(row).refers<StageRow>("Stage_ID", row.Stage_ID);
    for (const WorldBoss_Damage_RewardRow& row : check.rows<WorldBoss_Damage_RewardRow>())
        check.at(row).refers<StageRow>("StageID", row.StageID);

    const PVE_Damage_RewardRow* last = nullptr;
    for (const PVE_Damage_RewardRow& row : check.rows<PVE_Damage_RewardRow>()) {
        // Also guards the comparison after it: with no row before, first is true and last isn't
        // read. For one Difficult 0, 500, 900 passes, while a ladder that starts at 500 or repeats
        // it is reported.
        const bool first = !last || last->Difficult != row.Difficult;
        check.at(row).holds(first ? row.DAMAGE == 0 : row.DAMAGE > last->DAMAGE, "DAMAGE",
                            "a ladder rises from 0");
        last = &row;
    }
    for (const Team_WarRow& row : check.rows<Team_WarRow>())
        check.at(row).refers<StageRow>("Stage_ID", row.Stage_ID);
});

const CheckGroup huntingChecks([](Check& check) {
    // The count of rows sets the range of levels to try. With three rows, levels 1, 2 and 3 have
    // to be found, so a table numbered 1, 2, 4 shows up as a fault for level 3.
    const int levels = int(check.rows<Stage_LeyuanRow>().size());
    for (int level = 1; level <= levels; ++level)
        if (!huntingLevel(check.tables, level))
            check.fault("Stage_Leyuan", std::to_string(level), "Stage_ID", "levels have no gaps");
});

const CheckGroup ladderChecks([](Check& check) {
    const auto together = [](const auto&) { return 0; };
    checkBrackets(check, "RANK", &PVP_RewardRow::RANK, together);
    checkBrackets(check, "RANGE", &Sprobot_RefreshRow::RANGE, together);
    for (const Sprobot_RefreshRow& row : check.rows<Sprobot_RefreshRow>())
        check.at(row).refers<SprobotRow>("LIBRARY", row.LIBRARY);
    constexpr int64_t THE_LEADER = 1;
    for (const SprobotRow& row : check.rows<SprobotRow>()) {
        const auto at = check.at(row);
        at.refers<CharacterRow>("LEAD", row.LEAD);
        // A 1 in ROBOT_LIST is a mark for the leader and no character id, so it is left out of the
        // lookup; LEAD has been checked by itself above.
        for (const int64_t member : row.ROBOT_LIST)
            if (member != THE_LEADER) at.refers<CharacterRow>("ROBOT_LIST", member);
        // The last number of an EQUIP entry isn't looked up as equipment, so refers gets a view of
        // all but that one. Empty entries are skipped first, since size() - 1 would wrap around to
        // a huge count.
        for (const auto& worn : row.EQUIP)
            if (!worn.empty()) at.refers<EquipRow>("EQUIP", std::span(worn).first(worn.size() - 1));
    }
});

const CheckGroup influenceChecks([](Check& check) {
    for (const Influence_MineRow& row : check.rows<Influence_MineRow>())
        check.at(row).refers<Stage_InfluenceRow>("Stage_ID", row.Stage_ID);
    for (const Influence_UpgradeRow& row : check.rows<Influence_UpgradeRow>())
        check.at(row).holds(row.Donate_Num.size() == 3, "Donate_Num", "three kinds of donation");
    // A missing track belongs to no single row, so it goes through fault with a blank row and
    // column instead of at(row).
    if (influenceTrack(check.tables).empty())
        check.fault("Stage_Influence", "", "", "Stage_Influence: no track to dig along");
});

template <class Row>
void checkShop(Check& check) {
    for (const Row& row : check.rows<Row>()) {
        const auto at = check.at(row);
        // The word template is needed because the type of at depends on Row. Goods of these shops
        // may come from any of the three tables.
        at.template refers<ItemRow, EquipRow, CardRow>("Item", row.Item);
        at.holds(row.Price > 0 && row.Number > 0, "Price", "nothing is free");
    }
}

const CheckGroup modeShopChecks([](Check& check) {
    checkShop<Tower_ShopRow>(check);
    checkShop<PVP_ShopRow>(check);
    checkShop<Guild_ShopRow>(check);
    checkShop<Marriage_ShopRow>(check);
    checkShop<zd_shopRow>(check);
    // Not run through checkShop: Item is looked up among items alone, and neither price nor number
    // is tested here.
    for (const Leyuan_ShopRow& row : check.rows<Leyuan_ShopRow>())
        check.at(row).refers<ItemRow>("Item", row.Item);
});

const CheckGroup competitionChecks([](Check& check) {
    for (const Team_Fight_SkillRow& row : check.rows<Team_Fight_SkillRow>())
        check.at(row).refers<SkillRow>("Skill", row.Skill);
    // Pointers to the six lists spare copying them into the braces. Whichever list is too short,
    // the fault names the column Rank.
    for (const Team_Fight_GoalRow& row : check.rows<Team_Fight_GoalRow>())
        for (const auto* points : {&row.QT, &row.BY, &row.HJ, &row.BJ, &row.ZS, &row.WZ})
            check.at(row).holds(points->size() >= 2, "Rank", "points for a win and a loss");
});

}  // namespace
