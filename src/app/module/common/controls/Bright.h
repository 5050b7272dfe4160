#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace game::common {

/// Keeps a button bright while its deed can be done, and grey otherwise. The grey one still takes
/// taps: its handler says what is missing.
///
///     brightWhile(view().get("btn_buy"), [this] { return canPay(price()); });
void brightWhile(engine::Node& button, std::function<bool()> possible);

}  // namespace game::common
