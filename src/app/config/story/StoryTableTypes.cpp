/*
 * Instantiates the table types of four kinds of row, and reads idle talk only from a list, so that
 * a cell of 0 leaves it absent.
 */
#include "app/config/story/NPC.h"
#include "app/config/story/Talk.h"
#include "app/config/story/TalkLines.h"
#include "app/config/table/TableReader.h"

namespace game {

void MaybeIdleTalk::read(const CellValue& value) {
    if (value.isList()) cells::read(value, emplace());
}

template const TableType& tableType<Bar_TalkRow>();
template const TableType& tableType<Fighting_TalkRow>();
template const TableType& tableType<NPCRow>();
template const TableType& tableType<TalkRow>();

}  // namespace game
