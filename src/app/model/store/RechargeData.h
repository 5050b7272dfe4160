#pragma once

#include <string>
#include <vector>

#include "app/model/RecordList.h"
#include "app/model/TimeData.h"

namespace game {

/// How often something was bought for money.
struct RechargeProduct {
    int64_t product = 0;  ///< a row of Recharge
    int num = 0;
    int total = 0;
    ServerTime last_time;  ///< unused
};

/// One purchase.
struct RechargeRecord {
    int64_t product = 0;
    std::string order;
    int64_t amount = 0;
    int64_t diamond = 0;
    ServerTime time;
    ServerTime stime;  ///< unused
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
