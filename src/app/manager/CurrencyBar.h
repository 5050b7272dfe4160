#pragma once

namespace game {

class View;

/// Gives life to a bar of coins, diamonds and stamina: "addGoldButton", "addDiamondButton" and
/// "addPowerButton" buy more; "orunTipButton", "diamondTipButton" and "powerTipButton" show their
/// call-outs while they are held.
void bindCurrencyBar(View& bar);

}  // namespace game
