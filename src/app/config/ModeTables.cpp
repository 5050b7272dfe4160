/*
 * Instantiates tableType explicitly for the rows of the game's modes and their shops. Callers in
 * other sources can then link to these functions without compiling the template's body themselves.
 * A row type may be instantiated this way only once in the whole program, so a new table gets its
 * line in a single source.
 */
#include "app/config/Boss_Paiming.h"
#include "app/config/CatRewards.h"
#include "app/config/Difficult_tower.h"
#include "app/config/Eden.h"
#include "app/config/ModeShop.h"
#include "app/config/PVE_Damage_Paiming.h"
#include "app/config/PVE_Damage_Reward.h"
#include "app/config/TableReader.h"
#include "app/config/Team_War.h"
#include "app/config/Tower_buff.h"
#include "app/config/WorldBoss_Damage_Reward.h"

namespace game {

// The function takes no arguments from which the row type could be deduced, so each line names it
// in angle brackets.
template const TableType& tableType<EdenRow>();
template const TableType& tableType<CatOrunRewardRow>();
template const TableType& tableType<CatExpRewardRow>();
template const TableType& tableType<CatDiaRewardRow>();
template const TableType& tableType<CatRunRewardRow>();
template const TableType& tableType<Difficult_towerRow>();
template const TableType& tableType<Tower_buffRow>();
template const TableType& tableType<PVE_Damage_RewardRow>();
template const TableType& tableType<PVE_Damage_PaimingRow>();
template const TableType& tableType<WorldBoss_Damage_RewardRow>();
template const TableType& tableType<Boss_PaimingRow>();
template const TableType& tableType<Team_WarRow>();
template const TableType& tableType<Tower_ShopRow>();
template const TableType& tableType<PVP_ShopRow>();
template const TableType& tableType<Guild_ShopRow>();
template const TableType& tableType<Marriage_ShopRow>();
template const TableType& tableType<zd_shopRow>();
template const TableType& tableType<Leyuan_ShopRow>();
template const TableType& tableType<Tower_DropRow>();
template const TableType& tableType<CatLabRow>();

}  // namespace game
