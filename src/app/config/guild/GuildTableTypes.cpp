/*
 * Instantiates tableType explicitly for the row types of the guild's tables, so that their code is
 * generated in this one unit. A unit that uses tableType for one of these rows without seeing the
 * template's body is linked against what is generated here.
 */
#include "app/config/guild/Fortress_gh.h"
#include "app/config/guild/Gh_Damage.h"
#include "app/config/guild/Gh_Equip.h"
#include "app/config/guild/Gh_qiang.h"
#include "app/config/guild/gh_pvp.h"
#include "app/config/guild/gh_pvp_fuhuo.h"
#include "app/config/guild/ghavatar.h"
#include "app/config/guild/ghbuilding.h"
#include "app/config/guild/ghpvp_reward.h"
#include "app/config/guild/ghupgrade.h"
#include "app/config/table/TableReader.h"

namespace game {

template const TableType& tableType<Fortress_ghRow>();
template const TableType& tableType<gh_costRow>();
template const TableType& tableType<gh_damage_rewardRow>();
template const TableType& tableType<Gh_DamageRow>();
template const TableType& tableType<Gh_EquipRow>();
template const TableType& tableType<Gh_fgRow>();
template const TableType& tableType<gh_pvp_blRow>();
template const TableType& tableType<gh_pvp_fuhuoRow>();
template const TableType& tableType<gh_pvp_jifenRow>();
template const TableType& tableType<gh_pvp_kRow>();
template const TableType& tableType<gh_pvp_xRow>();
template const TableType& tableType<gh_pvp_zjRow>();
template const TableType& tableType<Gh_qiangRow>();
template const TableType& tableType<ghavatarRow>();
template const TableType& tableType<ghbuildingRow>();
template const TableType& tableType<Ghequip_costRow>();
template const TableType& tableType<Ghequip_GrowRow>();
template const TableType& tableType<Ghpve_RewardRow>();
template const TableType& tableType<ghpvp_rewardRow>();
template const TableType& tableType<ghupgradeRow>();

}  // namespace game
