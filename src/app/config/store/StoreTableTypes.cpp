/*
 * Defines how a ShopCondition cell is read and instantiates the table types of the store's rows.
 * The Form specialisation must come before the instantiations, because a row type with such a
 * column needs it as soon as its reading code is instantiated.
 */
#include "app/config/store/ChannelRows.h"
#include "app/config/store/DailyPurchases.h"
#include "app/config/store/Exp_dui.h"
#include "app/config/store/Recharge.h"
#include "app/config/store/Spshop.h"
#include "app/config/store/VIP.h"
#include "app/config/table/TableReader.h"

namespace game {

/// [2, "g", "h", 0, 500]: a count, so many letters, and the range.
template <>
struct cells::Form<ShopCondition> {
    static void read(const CellValue& value, ShopCondition& result) {
        std::vector<std::string> parts;
        cells::read(value, parts);
        // At least four parts are needed, and checking that first keeps the unsigned subtraction
        // from wrapping. [2, "g", "h", 0, 500] has five parts, and 5 - 3 matches the leading 2.
        if (parts.size() < 4 || parts[0] != std::to_string(parts.size() - 3))
            wrong(value, "a count, as many letters and two numbers");
        // Stops before the last two parts, which are the range: the example gives "gh", from 0 to
        // 500.
        for (size_t i = 1; i + 2 < parts.size(); ++i) result.figures += parts[i];
        cells::read(CellValue(parts[parts.size() - 2]), result.range.from);
        cells::read(CellValue(parts.back()), result.range.to);
    }
};

template const TableType& tableType<Buy_MoneyRow>();
template const TableType& tableType<Buy_StaminaRow>();
template const TableType& tableType<Exp_duiRow>();
template const TableType& tableType<PayCodeRow>();
template const TableType& tableType<PublisherRow>();
template const TableType& tableType<RechargeRow>();
template const TableType& tableType<Spshop_GoodRow>();
template const TableType& tableType<Spshop_RuleRow>();
template const TableType& tableType<TrackingTokenRow>();
template const TableType& tableType<VIP_GIFTRow>();
template const TableType& tableType<VIP_rewardRow>();
template const TableType& tableType<VIP_ShopRow>();
template const TableType& tableType<VIPRow>();

}  // namespace game
