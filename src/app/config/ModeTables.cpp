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

template Table<EdenRow> readTable(std::string_view);
template Table<CatOrunRewardRow> readTable(std::string_view);
template Table<CatExpRewardRow> readTable(std::string_view);
template Table<CatDiaRewardRow> readTable(std::string_view);
template Table<CatRunRewardRow> readTable(std::string_view);
template Table<Difficult_towerRow> readTable(std::string_view);
template Table<Tower_buffRow> readTable(std::string_view);
template Table<PVE_Damage_RewardRow> readTable(std::string_view);
template Table<PVE_Damage_PaimingRow> readTable(std::string_view);
template Table<WorldBoss_Damage_RewardRow> readTable(std::string_view);
template Table<Boss_PaimingRow> readTable(std::string_view);
template Table<Team_WarRow> readTable(std::string_view);
template Table<Tower_ShopRow> readTable(std::string_view);
template Table<PVP_ShopRow> readTable(std::string_view);
template Table<Guild_ShopRow> readTable(std::string_view);
template Table<Marriage_ShopRow> readTable(std::string_view);
template Table<zd_shopRow> readTable(std::string_view);
template Table<Leyuan_ShopRow> readTable(std::string_view);
template Table<Tower_DropRow> readTable(std::string_view);

}  // namespace game
