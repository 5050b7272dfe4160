#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// The stamina potions in the bag: a tap on one drinks it.
class ExchangePowerUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onLoginSuccess() override { init(); }
    void use(int64_t potion);
};

}  // namespace game::common
