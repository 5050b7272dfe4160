/*
 * Instantiates tableType for the row types of items, equipment, cards, pets' growth and
 * experience. Nothing runs here: the lines only make the compiler emit one function for each type,
 * from the template and the row's own definition. To add a table, include the header that defines
 * its row and add one line; a type that is already instantiated explicitly in another source file
 * must not be repeated.
 */
#include "app/config/BaoBao_Rising_Star.h"
#include "app/config/Card.h"
#include "app/config/Destiny_Grow.h"
#include "app/config/Destiny_Ratio.h"
#include "app/config/Equip.h"
#include "app/config/Equip_Exchange.h"
#include "app/config/Equip_Grow.h"
#include "app/config/Equip_Master.h"
#include "app/config/Equip_Qiang.h"
#include "app/config/Equip_Recommend.h"
#include "app/config/Evolve.h"
#include "app/config/Exp.h"
#include "app/config/Exp_dui.h"
#include "app/config/Feed_Project.h"
#include "app/config/Inherit.h"
#include "app/config/Inherit_Upgrade.h"
#include "app/config/Item.h"
#include "app/config/Show_Box.h"
#include "app/config/Stamina.h"
#include "app/config/Star_Dsr.h"
#include "app/config/Summon.h"
#include "app/config/TableReader.h"

namespace game {

// BaoBao_ExpRow, Player_ExpRow and the two Zhuan rows have no header of their own name in the list
// above. They reach this file through other headers there, so check these lines before an include
// is dropped.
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
template const TableType& tableType<ItemRow>();
template const TableType& tableType<Player_ExpRow>();
template const TableType& tableType<Show_BoxRow>();
template const TableType& tableType<StaminaRow>();
template const TableType& tableType<Star_DsrRow>();
template const TableType& tableType<SummonRow>();
template const TableType& tableType<Zhuan_ExpRow>();
template const TableType& tableType<Zhuan_PetExpRow>();
// The order of these lines has no effect, so this one may stand outside the alphabet.
template const TableType& tableType<Card_QiangRow>();

}  // namespace game
