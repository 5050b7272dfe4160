/*
 * Instantiates readTable explicitly for the rows of the guild and of marriage. The linker finds
 * the readers of these tables here, so removing a line breaks the build wherever that reader is
 * called without the template's body in view. Repeating a line in another source is no option
 * either, since one program may hold only one explicit instantiation for a row type.
 */
#include "app/config/Fortress_gh.h"
#include "app/config/Gh_Equip.h"
#include "app/config/Gh_qiang.h"
#include "app/config/Marriage_BL.h"
#include "app/config/Marriage_HB.h"
#include "app/config/Marriage_Jiezhi.h"
#include "app/config/Marriage_PumoPM.h"
#include "app/config/Marriage_Qi.h"
#include "app/config/Marriage_Zhufu.h"
#include "app/config/TableReader.h"
#include "app/config/gh_pvp_fuhuo.h"
#include "app/config/ghavatar.h"
#include "app/config/ghbuilding.h"
#include "app/config/ghpvp_reward.h"
#include "app/config/ghupgrade.h"

namespace game {

// Table<Fortress_ghRow> as the return type is what selects the row.
template Table<Fortress_ghRow> readTable(std::string_view);
template Table<Gh_EquipRow> readTable(std::string_view);
template Table<Gh_qiangRow> readTable(std::string_view);
template Table<ghbuildingRow> readTable(std::string_view);
template Table<ghupgradeRow> readTable(std::string_view);
template Table<ghavatarRow> readTable(std::string_view);
template Table<gh_pvp_fuhuoRow> readTable(std::string_view);
template Table<ghpvp_rewardRow> readTable(std::string_view);
template Table<Marriage_JiezhiRow> readTable(std::string_view);
template Table<Marriage_HBRow> readTable(std::string_view);
template Table<Marriage_QiRow> readTable(std::string_view);
template Table<Marriage_ZhufuRow> readTable(std::string_view);
template Table<Marriage_BLRow> readTable(std::string_view);
template Table<Marriage_PumoPMRow> readTable(std::string_view);

}  // namespace game
