/*
 * Instantiates tableType explicitly for the row types of the influence tables, so that its code
 * for them is generated in this translation unit. That takes the complete row types, which is why
 * each of their headers is included here.
 */
#include "app/config/influence/Influence_Buff.h"
#include "app/config/influence/Influence_Buy.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Openbox.h"
#include "app/config/influence/Influence_Reward.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "app/config/influence/Influence_World.h"
#include "app/config/table/TableReader.h"

namespace game {

template const TableType& tableType<Influence_BuffRow>();
template const TableType& tableType<Influence_BuyRow>();
template const TableType& tableType<Influence_MineRow>();
template const TableType& tableType<Influence_OpenboxRow>();
template const TableType& tableType<Influence_RewardRow>();
template const TableType& tableType<Influence_UpgradeRow>();
template const TableType& tableType<Influence_WorldRow>();

}  // namespace game
