/*
 * Explicitly instantiates tableType for the channel and publisher rows, for other translation
 * units to link to.
 */
#include "app/config/store/ChannelRows.h"
#include "app/config/table/TableReader.h"

namespace game {

template const TableType& tableType<PayCodeRow>();
template const TableType& tableType<PublisherRow>();
template const TableType& tableType<TrackingTokenRow>();

}  // namespace game
