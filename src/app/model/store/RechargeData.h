#pragma once

#include <string>
#include <vector>

#include "app/model/RecordList.h"
#include "app/model/TimeData.h"

namespace game {

/// How often something was bought for money.
struct RechargeProduct {
    int64_t product = 0;  ///< a row of Recharge
    int num = 0;          ///< unused
    int total = 0;
    ServerTime last_time;  ///< unused
};

/// One purchase.
struct RechargeRecord {
    int64_t product = 0;  ///< unused
    std::string order;    ///< unused
    int64_t amount = 0;   ///< unused
    int64_t diamond = 0;  ///< unused
    ServerTime time;      ///< unused
    ServerTime stime;     ///< unused
};

/// What the player has bought for money.
class RechargeData {
public:
    RecordList<RechargeProduct, &RechargeProduct::product> products;
    std::vector<RechargeRecord> records;

    int getRechargeTimes() const { return int(records.size()); }  ///< unused
    const RechargeProduct* getProduct(int64_t product) const { return products.find(product); }
    void addProduct(const RechargeProduct& product) {
        if (!products.replace(product)) products.add(product);
    }
    void addRecord(RechargeRecord record) { records.push_back(std::move(record)); }
};

}  // namespace game
