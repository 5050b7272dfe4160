/*
 * Words a price by the store: Android has a text of its own, and the other stores share the
 * second.
 */
#include "app/module/common/goods/MoneyText.h"

#include "app/Registry.h"
#include "app/manager/sdk/PayService.h"

namespace game::common {

std::string moneyText(double price) {
    return ixo.text(PayService::store() == StoreSystem::ANDROID ? "goods.credits_android"
                                                                : "goods.credits_elsewhere",
                    price);
}

}  // namespace game::common
