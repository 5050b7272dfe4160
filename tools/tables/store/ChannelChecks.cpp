/*
 * Checks the tables of the sales channels: pay events within range, a publisher for each of three
 * regions, hosts with https, and the length of tracking tokens.
 */
#include "app/config/store/ChannelRows.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

const CheckGroup channelChecks([](Check& check) {
    // A region without a slot counts as slot 1 and passes; 0 and 12 are faults.
    for (const PayCodeRow& row : check.rows<PayCodeRow>())
        for (const int slot : {row.TW_HK.value_or(1), row.THA.value_or(1)})
            check.at(row).holds(slot >= 1 && slot <= 11, "Product", "there are eleven pay events");
    for (const auto region : {PublisherRow::TW, PublisherRow::HK, PublisherRow::THA})
        if (!check.rows<PublisherRow>().find(region))
            check.fault(PublisherRow::TABLE, std::to_string(region), "ID",
                        "the code needs this row");
    for (const PublisherRow& row : check.rows<PublisherRow>())
        check.at(row).holds(row.Host.starts_with("https://"), "Host", "passwords travel there");
    // An empty token is allowed; otherwise the length must be exactly six.
    for (const TrackingTokenRow& row : check.rows<TrackingTokenRow>())
        for (const std::string& token : {row.TW, row.HK, row.THA, row.KR_EN})
            check.at(row).holds(token.empty() || token.size() == 6, "Event",
                                "a token has six characters");
});

}  // namespace
