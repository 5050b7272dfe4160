/*
 * Explicitly instantiates tableType for the row types of the challenge tables, so that code which
 * sees just the template's declaration can link to these copies.
 */
#include "app/config/challenge/Boss_Paiming.h"
#include "app/config/challenge/CatRewards.h"
#include "app/config/challenge/Difficult_tower.h"
#include "app/config/challenge/Eden.h"
#include "app/config/challenge/PVE_Damage_Paiming.h"
#include "app/config/challenge/PVE_Damage_Reward.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/challenge/Tower_buff.h"
#include "app/config/challenge/WorldBoss_Damage_Reward.h"
#include "app/config/table/TableReader.h"

namespace game {

// Each instantiation needs the template's definition and the complete row type in view, hence the
// includes above. The same row type may be explicitly instantiated only once in the whole program.
template const TableType& tableType<Boss_PaimingRow>();
template const TableType& tableType<CatDiaRewardRow>();
template const TableType& tableType<CatExpRewardRow>();
// This row type is declared in Eden.h, beside EdenRow.
template const TableType& tableType<CatLabRow>();
template const TableType& tableType<CatOrunRewardRow>();
template const TableType& tableType<CatRunRewardRow>();
template const TableType& tableType<Difficult_towerRow>();
template const TableType& tableType<EdenRow>();
template const TableType& tableType<PVE_Damage_PaimingRow>();
template const TableType& tableType<PVE_Damage_RewardRow>();
template const TableType& tableType<Team_WarRow>();
template const TableType& tableType<Tower_buffRow>();
template const TableType& tableType<WorldBoss_Damage_RewardRow>();

}  // namespace game
