#pragma once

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

/// What stamina costs from the n-th purchase of a day on.
struct Buy_StaminaRow {
    static constexpr const char* TABLE = "Buy_Stamina";
    int Times = 0;
    int Cost = 0;
    int Stamina = 0;
    COLUMNS(Buy_StaminaRow, Times, Cost, Stamina)
};

}  // namespace game
