#include "app/config/Const.h"
#include "app/config/Function.h"
#include "app/config/table/TableReader.h"
#include "app/config/text/String.h"
#include "app/config/text/TextNames.h"

namespace game {

template const TableType& tableType<Const>();
template const TableType& tableType<FunctionRow>();
template const TableType& tableType<StringRow>();
template const TableType& tableType<TextNameRow>();

}  // namespace game
