/*
 * Reads the cell of shown drops and instantiates the table types of the campaign's rows here, so
 * that other sources can link to them.
 */
#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/campaign/Stage.h"
#include "app/config/campaign/Yiji_Refresh.h"
#include "app/config/table/TableReader.h"

namespace game {

void ShownDrops::read(const CellValue& value) {
    if (value.isNothing()) return;
    // A bare value is a single drop of which just the id is known.
    if (!value.isList()) return cells::read(value, emplace_back().id);
    CellParts drops(value);
    for (CellValue drop; drops.next(drop);)
        if (drop.isList())
            cells::read(drop, emplace_back());
        else
            cells::read(drop, emplace_back().id);
}

template const TableType& tableType<Fortress_YijiRow>();
template const TableType& tableType<FortressRow>();
template const TableType& tableType<Influence_StageRow>();
template const TableType& tableType<Stage_CatlabRow>();
template const TableType& tableType<Stage_ghRow>();
template const TableType& tableType<Stage_InfluenceRow>();
template const TableType& tableType<Stage_LeyuanRow>();
template const TableType& tableType<Stage_YijiRow>();
template const TableType& tableType<StageRow>();
template const TableType& tableType<Yiji_RefreshRow>();

}  // namespace game
