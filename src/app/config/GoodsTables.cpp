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

template Table<BaoBao_ExpRow> readTable(std::string_view);
template Table<BaoBao_Rising_StarRow> readTable(std::string_view);
template Table<CardRow> readTable(std::string_view);
template Table<Destiny_GrowRow> readTable(std::string_view);
template Table<Destiny_RatioRow> readTable(std::string_view);
template Table<EquipRow> readTable(std::string_view);
template Table<Equip_ExchangeRow> readTable(std::string_view);
template Table<Equip_GrowRow> readTable(std::string_view);
template Table<Equip_MasterRow> readTable(std::string_view);
template Table<Equip_QiangRow> readTable(std::string_view);
template Table<Equip_RecommendRow> readTable(std::string_view);
template Table<EvolveRow> readTable(std::string_view);
template Table<Exp_duiRow> readTable(std::string_view);
template Table<Feed_ProjectRow> readTable(std::string_view);
template Table<InheritRow> readTable(std::string_view);
template Table<Inherit_UpgradeRow> readTable(std::string_view);
template Table<ItemRow> readTable(std::string_view);
template Table<Player_ExpRow> readTable(std::string_view);
template Table<Show_BoxRow> readTable(std::string_view);
template Table<StaminaRow> readTable(std::string_view);
template Table<Star_DsrRow> readTable(std::string_view);
template Table<SummonRow> readTable(std::string_view);
template Table<Zhuan_ExpRow> readTable(std::string_view);
template Table<Zhuan_PetExpRow> readTable(std::string_view);

}  // namespace game
