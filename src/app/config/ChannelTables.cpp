/*
 * Explicitly instantiates tableType for three row types, so that other sources can link to it.
 */
#include "app/config/ChannelRows.h"
#include "app/config/TableReader.h"

namespace game {

template const TableType& tableType<PayCodeRow>();
template const TableType& tableType<PublisherRow>();
template const TableType& tableType<TrackingTokenRow>();

}  // namespace game
