/*
 * Opens two payment screens on their own, with no purchase behind them, for pictures.
 */
#include "app/module/store/sdk/Options.h"
#include "shots/Shot.h"

using namespace game;

SHOT(MarquPay, partly) {
    open(sdk::MARQU_PAY,
         {.order = "20260506140000123456", .name = "6600 Diamonds", .amount = 3300, .money = 125});
}

SHOT(PayAgree, terms) { open(sdk::PAY_AGREE); }
