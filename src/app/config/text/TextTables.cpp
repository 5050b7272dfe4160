/*
 * Instantiates the table readers for texts, login and a few general tables. TableReader.h has the
 * template's body, and the row headers give it complete types whose columns it can list. Each
 * instantiation also puts its type on the list that TableType::all goes through.
 */
#include "app/config/Const.h"
#include "app/config/Function.h"
#include "app/config/activity/Format.h"
#include "app/config/heroes/Name.h"
#include "app/config/login/Notice.h"
#include "app/config/login/ServerList.h"
#include "app/config/login/UpdateServers.h"
#include "app/config/login/kr_agree.h"
#include "app/config/table/TableReader.h"
#include "app/config/text/String.h"
#include "app/config/text/TextNames.h"

namespace game {

// A row type that no source file instantiates fails to link where Tables asks for it.
template const TableType& tableType<Const>();
template const TableType& tableType<FormatRow>();
template const TableType& tableType<FunctionRow>();
template const TableType& tableType<NameRow>();
template const TableType& tableType<NoticeRow>();
template const TableType& tableType<ServerListRow>();
template const TableType& tableType<StringRow>();
template const TableType& tableType<TextNameRow>();
template const TableType& tableType<UpdatePlatformsRow>();
template const TableType& tableType<UpdateServersRow>();
template const TableType& tableType<AgreementRow>();

}  // namespace game
