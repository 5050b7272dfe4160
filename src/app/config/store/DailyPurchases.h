#pragma once

#include <algorithm>

#include "app/config/table/Table.h"

/// Coins and stamina for diamonds: the more bought in a day, the dearer.
namespace game {

/// The n-th purchase of coins on a day.
struct Buy_MoneyRow {
    static constexpr const char* TABLE = "Buy_Money";
    int Times = 0;
    int Cost = 0;
    int Min = 0;  ///< the server draws the coins between these
    int Max = 0;
    COLUMNS(Buy_MoneyRow, Times, Cost, Min, Max)
};

/// The n-th purchase of stamina on a day.
struct Buy_StaminaRow {
    static constexpr const char* TABLE = "Buy_Stamina";
    int Times = 0;
    int Cost = 0;
    int Stamina = 0;
    COLUMNS(Buy_StaminaRow, Times, Cost, Stamina)
};

/// Calls with the row of each purchase after those made today; the last row holds for all after it.
template <class Row, class Visit>
void eachPurchase(const Table<Row>& table, int madeToday, int count, Visit&& visit) {
    if (table.empty()) return;
    for (int i = madeToday; i < madeToday + count; ++i)
        visit(table[std::min<size_t>(i, table.size() - 1)]);
}

}  // namespace game
