/*
 * Explicitly instantiates tableType for the row types of the mail and marriage tables.
 * TableReader.h is included here, while the row headers get by with Values.h. The definitions
 * emitted here are what other translation units link to when they use tableType for these rows.
 */
#include "app/config/social/MailTemp.h"
#include "app/config/social/Marriage_BL.h"
#include "app/config/social/Marriage_HB.h"
#include "app/config/social/Marriage_Jiezhi.h"
#include "app/config/social/Marriage_PumoPM.h"
#include "app/config/social/Marriage_Qi.h"
#include "app/config/social/Marriage_Zhufu.h"
#include "app/config/table/TableReader.h"

namespace game {

template const TableType& tableType<MailTempRow>();
template const TableType& tableType<Marriage_BLRow>();
template const TableType& tableType<Marriage_HBRow>();
template const TableType& tableType<Marriage_JiezhiRow>();
template const TableType& tableType<Marriage_PumoPMRow>();
template const TableType& tableType<Marriage_PumoRow>();
template const TableType& tableType<Marriage_QiRow>();
template const TableType& tableType<Marriage_ZhufuRow>();

}  // namespace game
