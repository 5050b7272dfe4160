/*
 * Explicitly instantiates tableType for the row types of the login tables, which puts the
 * definitions here for other translation units to link to.
 */
#include "app/config/login/Notice.h"
#include "app/config/login/ServerList.h"
#include "app/config/login/UpdateServers.h"
#include "app/config/login/kr_agree.h"
#include "app/config/table/TableReader.h"

namespace game {

template const TableType& tableType<AgreementRow>();
template const TableType& tableType<NoticeRow>();
template const TableType& tableType<ServerListRow>();
template const TableType& tableType<UpdatePlatformsRow>();
template const TableType& tableType<UpdateServersRow>();

}  // namespace game
