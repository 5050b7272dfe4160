/*
 * Instantiates tableType for the five rows of Lottery.h, whose tables DropRules.cpp draws from in
 * part.
 */
#include "app/config/goods/Lottery.h"
#include "app/config/table/TableReader.h"

namespace game {

template const TableType& tableType<DropRow>();
template const TableType& tableType<Lottery_PoolRow>();
template const TableType& tableType<LotteryRow>();
template const TableType& tableType<HotPointRow>();
template const TableType& tableType<OpenboxRow>();

}  // namespace game
