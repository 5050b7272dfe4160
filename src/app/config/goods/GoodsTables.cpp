/*
 * Instantiates tableType for the rows of items, equipment and summons, of the growth of heroes,
 * and of Exp_dui from the store. It has no logic of its own: what a table is called and which
 * columns it has comes from the TABLE and column list in each row's header. A change to a row's
 * columns is therefore made in that header, not here.
 */
#include "app/config/goods/Item.h"
#include "app/config/goods/Show_Box.h"
#include "app/config/goods/Summon.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Destiny_Ratio.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/goods/equip/Equip_Exchange.h"
#include "app/config/goods/equip/Equip_Grow.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/goods/equip/Equip_Recommend.h"
#include "app/config/heroes/growth/BaoBao_Rising_Star.h"
#include "app/config/heroes/growth/Evolve.h"
#include "app/config/heroes/growth/Exp.h"
#include "app/config/heroes/growth/Feed_Project.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/config/heroes/growth/Inherit_Upgrade.h"
#include "app/config/heroes/growth/Stamina.h"
#include "app/config/heroes/growth/Star_Dsr.h"
#include "app/config/store/Exp_dui.h"
#include "app/config/table/TableReader.h"

namespace game {

// Not every row has a header of its own name: this one, Player_ExpRow, Zhuan_ExpRow,
// Zhuan_PetExpRow and Card_QiangRow come in with other headers above. The order of the lines has
// no effect.
template const TableType& tableType<BaoBao_ExpRow>();
template const TableType& tableType<BaoBao_Rising_StarRow>();
template const TableType& tableType<CardRow>();
template const TableType& tableType<Destiny_GrowRow>();
template const TableType& tableType<Destiny_RatioRow>();
template const TableType& tableType<EquipRow>();
template const TableType& tableType<Equip_ExchangeRow>();
template const TableType& tableType<Equip_GrowRow>();
template const TableType& tableType<Equip_MasterRow>();
template const TableType& tableType<Equip_QiangRow>();
template const TableType& tableType<Equip_RecommendRow>();
template const TableType& tableType<EvolveRow>();
template const TableType& tableType<Exp_duiRow>();
template const TableType& tableType<Feed_ProjectRow>();
template const TableType& tableType<InheritRow>();
template const TableType& tableType<Inherit_UpgradeRow>();
// The types of its columns GET and FUNCTION only declare their read() in Item.h; the bodies are in
// GoodsTableTypes.cpp.
template const TableType& tableType<ItemRow>();
template const TableType& tableType<Player_ExpRow>();
template const TableType& tableType<Show_BoxRow>();
template const TableType& tableType<StaminaRow>();
template const TableType& tableType<Star_DsrRow>();
template const TableType& tableType<SummonRow>();
template const TableType& tableType<Zhuan_ExpRow>();
template const TableType& tableType<Zhuan_PetExpRow>();
template const TableType& tableType<Card_QiangRow>();

}  // namespace game
