/*
 * Holds the explicit instantiations of tableType for this group of row types, so that other source
 * files can link to them.
 */
#include "app/config/Const.h"
#include "app/config/Format.h"
#include "app/config/Function.h"
#include "app/config/Name.h"
#include "app/config/Notice.h"
#include "app/config/ServerList.h"
#include "app/config/String.h"
#include "app/config/TableReader.h"
#include "app/config/UpdateServers.h"
#include "app/config/kr_agree.h"

namespace game {

// A row type may be explicitly instantiated only once in the whole program, so a type listed here
// must not be listed in another source file.
template const TableType& tableType<Const>();
template const TableType& tableType<FormatRow>();
template const TableType& tableType<FunctionRow>();
template const TableType& tableType<NameRow>();
template const TableType& tableType<NoticeRow>();
template const TableType& tableType<ServerListRow>();
template const TableType& tableType<StringRow>();
template const TableType& tableType<UpdatePlatformsRow>();
template const TableType& tableType<UpdateServersRow>();
template const TableType& tableType<AgreementRow>();

}  // namespace game
